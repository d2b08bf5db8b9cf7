/*
 * Counts the player's deeds towards the goals of the fair and keeps the state of its merchant and
 * wheel. Happened and Spent translate what took place into a mission type and pass it to Tracking,
 * which drops it if there is no such goal, the fair is closed or all steps are paid. CanClaim and
 * Claim then turn progress into paid steps. Fix must run first, and again after Clear, since
 * CanClaim relies on an entry for each goal. Claim and Buy leave saving to the caller.
 */
#include "save/events/lotto_save.h"

#include <algorithm>
#include <map>

#include "core/date_time.h"
#include "core/observer.h"
#include "core/record.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

RECORD(AchievementLottoSave)
RECORD(MerchantLottoSave)
RECORD(SpinLottoSave)

namespace {
const auto& Goals() {
    return DataManager::Base->AchievementLotto.Dictionary;
}
bool IsOpen() {
    return DataManager::Save->RemoteConfig.CheckEnableEvent(EventType::Lotto);
}
}  // namespace

void AchievementLottoSave::Fix() {
    // Rebuilt from the table, so goals that are gone drop out and new ones start at 0. A Milestone
    // equal to Steps() means that all are paid.
    Dictionary<LottoMissionType, int> steps;
    Dictionary<LottoMissionType, double> progress;
    for (const auto& [type, row] : Goals()) {
        steps[type] = std::clamp(Milestone[type], 0, row.Steps());
        progress[type] = Mission[type] > 0 ? Mission[type] : 0;
    }
    Milestone = std::move(steps);
    Mission = std::move(progress);
    // Online time counts from here on; the span since the stored LastTimeOut is not credited.
    LastTimeOut = DateTimeStatic::UtcNow();
}

void AchievementLottoSave::Clear() {
    Milestone.Clear();
    Mission.Clear();
    IsCheckOnline = true;
    Minute = 0;
}

void AchievementLottoSave::Tracking(LottoMissionType type, double value) {
    const AchievementLottoEntity* row = Goals().Find(type);
    if (!row || !IsOpen() || Milestone[type] >= row->Steps()) return;
    // The value passed in is ignored for Online, as CheckOnline measures the time itself.
    if (type == LottoMissionType::Online)
        CheckOnline();
    else
        Mission[type] += value;
    StackSave(1);
    PostEvent<EventID::TrackingAchievementLotto>(type);
}

void AchievementLottoSave::Happened(Deed deed, double count) {
    static const std::map<Deed, LottoMissionType> goals{
        {Deed::Serve, LottoMissionType::Customer},
        {Deed::BuyUpgrade, LottoMissionType::Upgrade},
        {Deed::WatchAd, LottoMissionType::Ads},
        {Deed::OpenChest, LottoMissionType::OpenChest},
        {Deed::FindEquipment, LottoMissionType::OpenEquipment},
    };
    // Deeds without a goal are ignored.
    if (auto goal = goals.find(deed); goal != goals.end()) Tracking(goal->second, count);
}

void AchievementLottoSave::Spent(CurrencyType type, double value) {
    if (type == CurrencyType::Diamond) Tracking(LottoMissionType::Diamond, value);
    if (type == CurrencyType::Ticket) Tracking(LottoMissionType::Ticket, value);
}

void AchievementLottoSave::CheckOnline() {
    const AchievementLottoEntity* row = Goals().Find(LottoMissionType::Online);
    if (!row || !IsCheckOnline) return;
    const DateTime now = DateTimeStatic::UtcNow();
    // Reads the old time and sets the new one in one go, so no span counts twice: 90 seconds add
    // 1.5 minutes. The maximum keeps a clock that was set back from taking minutes away.
    Minute += std::max(0.0, (now - std::exchange(LastTimeOut, now)).TotalSeconds() / 60);
    // Once all steps are paid, Milestone is one past the last row, so the last row is used.
    const int step = std::min(Milestone[row->Type], row->Steps() - 1);
    if (Minute >= row->Online[static_cast<size_t>(step)].Minute) {
        Mission[row->Type]++;
        Minute = 0;
        // Stops the count until Claim, so a step is reached only once.
        IsCheckOnline = false;
    }
    Save();
}

bool AchievementLottoSave::CanClaim(const AchievementLottoEntity& row) const {
    const int step = *Milestone.Find(row.Type);
    // The step is checked first, because Target has no row for a finished goal.
    return step < row.Steps() && *Mission.Find(row.Type) >= row.Target(step);
}

void AchievementLottoSave::Claim(const AchievementLottoEntity& row) {
    int& step = Milestone[row.Type];
    double& progress = Mission[row.Type];
    if (row.Type == LottoMissionType::Online) {
        progress = 0;
        IsCheckOnline = true;
    } else {
        // Taken off before step rises, as the target is that of the step being paid: 12 of 10
        // leaves 2. Nothing is checked here, so CanClaim must hold.
        progress -= row.Target(step);
    }
    step++;
}

void MerchantLottoSave::NextDay() {
    // Only position 0 is renewed; the other counts last until Clear.
    if (IsOpen()) Count[0] = 0;
}

int MerchantLottoSave::GetCount(int id) const {
    const int* count = Count.Find(id);
    return count ? *count : 0;
}

void SpinLottoSave::ReciveSpin() {
    Count++;
    // At the highest level Count just goes on rising. Below it, a milestone of 10 means that the
    // tenth turn raises Level and starts again at 0.
    if (Level < static_cast<int>(DataManager::Base->SpinLotto.ListGacha.size()) &&
        Count >= DataManager::Live->GameConfig.MilestoneRewardLotto) {
        Level++;
        Count = 0;
        PostEvent<EventID::UpLevelLotto>();
    }
    Save();
}
