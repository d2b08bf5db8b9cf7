/*
 * Tracks the player's chests: the stock of won ones, the waits for the next, the level of the
 * wooden one, the season and the countdowns to a sure prize. Waits are kept as end times, reckoned
 * from now. Countdowns stay at -1 until Fix fills them from Config. The season is an index into a
 * list that is built anew on each use, from event staff or else from remote text. Some methods
 * save the record; others only change it and leave saving to the caller.
 */
#include "save/shop/chests_save.h"

#include <algorithm>

#include "core/constant.h"
#include "core/date_time.h"
#include "core/fields.h"
#include "core/observer.h"
#include "core/record.h"
#include "core/specials.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/purse/user_save.h"
#include "save/staff/special_save.h"
#include "save/waits.h"
#include "tables/config.h"
#include "tables/database_manager.h"

RECORD(ChestsSave)

namespace {
// True once in so many calls.
bool Counted(int& left, int anew) {
    // A count of 3 answers false, false, true, and then starts again from the given number.
    if (left-- != 1) return false;
    left = anew;
    return true;
}

std::vector<SeasonData> SeasonsOfEvents() {
    std::vector<SeasonData> seasons;
    for (int id : EventSlot::Staff()) seasons.push_back({id, 0.2f});
    return seasons;
}

// "5,0.3|7,0.2", and whom the player has from past events.
std::vector<SeasonData> SeasonsOfText() {
    const RemoteConfigSave& remote = DataManager::Save->RemoteConfig;
    std::string text = remote.SeasonConfigValue();
    std::vector<SeasonData> seasons;
    for (std::string_view part : Split(text, '|')) {
        // In "5,0.3" the comma is at 1, which gives 5 and 0.3. Without a comma both positions stop
        // at the end, so that substr can't throw.
        size_t comma = std::min(part.find(','), part.size());
        auto id = ReadNumber<int>(part.substr(0, comma));
        auto rate = ReadNumber<float>(part.substr(std::min(comma + 1, part.size())));
        if (id && rate && (id != SpecialStaff::Niklas || remote.CheckEnableEvent(EventType::Noel)))
            seasons.push_back({*id, *rate});
    }
    for (const auto& [id, card] : DataManager::Save->Special->Dictionary)
        if (card.Level != -1 && Constant::SpecialEventId.Has(id) &&
            std::ranges::find(seasons, id, &SeasonData::Id) == seasons.end())
            seasons.push_back({id, 0.02f});
    return seasons;
}

std::vector<SeasonData> Seasons() {
    std::vector<SeasonData> seasons = SeasonsOfEvents();
    // Decided before unknown ids are dropped: event staff that are all missing from the table
    // leave no season, not those of the text.
    if (seasons.empty()) seasons = SeasonsOfText();
    std::erase_if(seasons, [](const SeasonData& season) {
        return !DataManager::Base->Special.Dictionary.Has(season.Id);
    });
    return seasons;
}
}  // namespace

void ChestsSave::Fix() {
    // The best one comes first, so that they are opened in this order.
    std::vector<ChestType> types = DataManager::Base->Chest.Dictionary.Keys();
    for (size_t i = types.size(); i-- > 0;) Rewards.Add(types[i], {types[i], 0});
    // Only a negative number means not set yet. A 0 stays: in Ads it is a day with none left.
    for (auto [count, start] : {std::pair{&CountEquipmentGolden, Config().EquipmentGolden},
                                {&CountSpecialGolden, Config().SpecialGolden},
                                {&CountRewardSeason, Config().RewardSeason},
                                {&CountSpecialSeason, Config().SpecialSeason},
                                {&Ads, Config().TimeAdsOpen}})
        if (*count < 0) *count = start;
    // The table needs at least one chest, since clamp demands an upper bound not below the lower.
    Level = std::clamp(Level, 0, static_cast<int>(DataManager::Base->Chest.List.size()) - 1);
    for (int* count : {&Count, &NotiChest, &Season}) *count = std::clamp(*count, 0, 1'000'000'000);
    // Comes last because it may save, and then writes the mended fields.
    if (LastSeasonTime.Set()) FollowSeason();
}

void ChestsSave::FixClock(DateTime) {
    // After the clock was set back an end may lie too far ahead, so each is cut to one full wait
    // from now. With a DateSeason of 7 that is 604800 seconds.
    for (auto [end, longest] : {std::pair{&LastOpenTime, WaitOfWooden()},
                                {&LastOpenAdsTime, Config().SecondsAdsOpenCountDown * 1.0},
                                {&LastSeasonTime, Config().DateSeason * 86400.0}})
        *end = std::min(*end, In(longest));
}

void ChestsSave::NextDay() {
    Ads = Config().TimeAdsOpen;
    UserSave& user = DataManager::Save->User;
    user.IncreaseKey(KeyType::Wooden, 1);
    user.Save();
}

void ChestsSave::InitOpenTime() {
    if (!LastOpenTime.Set()) LastOpenTime = In(WaitOfWooden());
    if (!LastOpenAdsTime.Set()) LastOpenAdsTime = In(0);
}
void ChestsSave::NextOpenTime() {
    Ads = Config().TimeAdsOpen;
    LastOpenTime = In(WaitOfWooden());
}
void ChestsSave::SetLastOpenTime(int64_t seconds) {
    LastOpenTime = In(static_cast<double>(seconds));
}
void ChestsSave::SetLastOpenAdsTime(int64_t seconds) {
    LastOpenAdsTime = In(static_cast<double>(seconds));
}
// Neither the ads left nor the wait is tested here; that is up to the caller. ReciveChest comes
// last, as its save covers these changes too.
void ChestsSave::OpenAds() {
    Ads = std::max(Ads - 1, 0);
    SetLastOpenAdsTime(Config().SecondsAdsOpenCountDown);
    ReciveChest();
}
void ChestsSave::ReciveChest() {
    Count++;
    // With a milestone of 10 the tenth chest raises the level and the count begins at 0 again. On
    // the last level it just goes on counting.
    if (Level < static_cast<int>(DataManager::Base->Chest.List.size()) - 1 &&
        Count >= Config().MilestoneChestWooden) {
        Level++;
        Count = 0;
    }
    Save();
}

void ChestsSave::InitSeasonTime() {
    if (LastSeasonTime.Set()) return;
    LastSeasonTime = In(Config().DateSeason * 86400.0);
    Season = 0;
}
void ChestsSave::FollowSeason() {
    const DateTime before = LastSeasonTime;
    // Must come first: an unset end could pass for a season that is over, and the first one would
    // be skipped.
    InitSeasonTime();
    if (LastSeasonTime <= DateTimeStatic::UtcNow()) NextSeasonTime();
    if (LastSeasonTime != before) Save();
}
void ChestsSave::SetLastSeasonTime(int64_t seconds) {
    LastSeasonTime = In(static_cast<double>(seconds));
}
void ChestsSave::NextSeasonTime() {
    // Counted from now, not from the old end, so a long absence moves on by one season only.
    LastSeasonTime = In(Config().DateSeason * 86400.0);
    if (++Season >= static_cast<int>(Seasons().size())) Season = 0;
    PostEvent<EventID::NextSeasonTime>();
}
SeasonData ChestsSave::GetSeason() const {
    std::vector<SeasonData> seasons = Seasons();
    if (seasons.empty()) return {};
    // The list may have shrunk since: index 4 with three seasons left gives the last one.
    return seasons[std::min(static_cast<size_t>(Season), seasons.size() - 1)];
}

// To be called once for each chest opened, since asking already lowers the count. Nothing is saved
// here.
bool ChestsSave::OpenEquipmentGoldren() {
    return Counted(CountEquipmentGolden, Config().EquipmentGolden);
}
bool ChestsSave::OpenSpecialGoldren() {
    return Counted(CountSpecialGolden, Config().SpecialGolden);
}
bool ChestsSave::OpenRewardSeason() {
    return Counted(CountRewardSeason, Config().RewardSeason);
}
bool ChestsSave::OpenSpecialSeason() {
    return Counted(CountSpecialSeason, Config().SpecialSeason);
}
void ChestsSave::ResetSpecialGoldren() {
    CountSpecialGolden = Config().SpecialGolden;
}
void ChestsSave::ResetRewardSeason() {
    CountRewardSeason = Config().RewardSeason;
}
void ChestsSave::ResetSpecialSeason() {
    CountSpecialSeason = Config().SpecialSeason;
}

void ChestsSave::ReciveReward(const ChestData& reward) {
    ChestData& stock = Rewards[reward.Type];
    stock.Type = reward.Type;
    stock.Value += reward.Value;
    Save();
}
bool ChestsSave::OpenReward(ChestType type) {
    ChestData* stock = Rewards.Find(type);
    if (!stock || stock->Value < 1) return false;
    stock->Value--;
    return true;
}
const ChestData* ChestsSave::GetReward() const {
    // The answer points into Rewards, so it should be used before the stock changes.
    for (const auto& stock : Rewards)
        if (stock.Key != ChestType::Season && stock.Value.Value >= 1) return &stock.Value;
    return nullptr;
}
