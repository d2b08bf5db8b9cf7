/*
 * Works out and pays what a journey brings: milestones, the place on the board and the race. The
 * state picks the source: End reads the result kept in slot.Old, the other states read the current
 * level and progress. Claim turns Rewards into a payment and then sets the marks that keep it from
 * being paid again, and Leave adds the race to it before the next level.
 */
#include "features/universe/journey.h"

#include <algorithm>

#include "app/services/analytics/analytics.h"
#include "core/tutorials.h"
#include "features/universe/ui_space_race.h"
#include "platform/devices/store.h"
#include "restaurant/floor/registries.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/leader_board_save.h"
#include "save/journeys/milestone_universe_save.h"
#include "save/journeys/race_event_save.h"
#include "save/journeys/universe_save.h"
#include "save/machines_save.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"
#include "save/staff/special_save.h"
#include "tables/database_manager.h"

namespace {
// Logs how far the restaurant has come: each station with its level.
void Tell(const UniverseSlot& slot, bool end) {
    // A station 4 at level 2 adds "4.2_" to the text.
    std::string stations;
    for (const auto& [id, station] : slot.Stations.Dictionary)
        stations += Format("{0}.{1}_", {id, station.Level});
    Analytics::Log(FirebaseTracking::end_event_universe{
        std::string(EnumName(end ? slot.OldTheme() : slot.Theme())),
        std::to_string(end ? slot.Old.Level : slot.Progress.Level), stations});
}
}  // namespace

const LeaderBoardEntity* Journey::PrizeOf(const LevelUniverseEntity& level, int place) {
    // Places count from zero. Places 0 to 2 have a row each, 3 to 100 share row 3, and everything
    // beyond takes row 4. A negative place is refused before the row is used, and so is a row that
    // the table lacks.
    const auto row = static_cast<size_t>(place <= 3 ? place : place <= 100 ? 3 : 4);
    return place >= 0 && row < level.LeaderBoard.size() ? &level.LeaderBoard[row] : nullptr;
}

const LeaderBoardEntity* Journey::Prize(const UniverseSlot& slot, JourneyState state) {
    const bool end = state == JourneyState::End;
    if (!(end ? slot.Old.OpenLeaderBoard : slot.LeaderBoard.OpenLeaderBoard)) return nullptr;
    // A second claim on the same level can still bring milestones, but not the board's prize
    // again.
    if (state == JourneyState::NextLevel && slot.Progress.ClaimedLeaderboard()) return nullptr;
    return PrizeOf(end ? slot.LevelOld() : slot.Level(), slot.Rank().Rank);
}

std::vector<LootData> Journey::Rewards(const UniverseSlot& slot, JourneyState state) {
    if (state == JourneyState::Running) return slot.Level().MergeRewards();
    const LevelUniverseEntity& level = state == JourneyState::End ? slot.LevelOld() : slot.Level();
    // Passes on what was paid before, so that a repeated claim covers only what came after it.
    std::vector<LootData> rewards =
        level.MergeRewardsEnd(slot.Id, state == JourneyState::End ? slot.Old.Paid : slot.Milestones.Paid);
    if (const LeaderBoardEntity* prize = Prize(slot, state))
        rewards.insert(rewards.end(), prize->Rewards.begin(), prize->Rewards.end());
    // A race whose end the player has not seen pays its diamonds; its tickets are worth nothing any more.
    if (const int place = slot.Old.RacePlace; state == JourneyState::End && place >= 0)
        if (const LeaderBoardEntity* prize = SpaceRace::PrizeOf(level, place))
            std::ranges::copy_if(prize->Rewards, std::back_inserter(rewards), [](const LootData& reward) {
                const auto* currency = reward.As<CurrencyData>();
                return currency && currency->Type == CurrencyType::Diamond;
            });
    return Utils::Merge(rewards);
}

int Journey::Reached(const LevelUniverseEntity& level, double coins) {
    int reached = 0;
    // Counts every milestone met, so the order of the table does not matter, and an exact hit
    // counts: 500 coins against 100, 500 and 2000 give 2.
    for (const auto& [id, step] : level.Milestone) reached += coins >= step.Milestone;
    return reached;
}

bool Journey::BoardCalls(const UniverseSlot& slot) {
    return slot.Event.IsCurrentEventOpening() && slot.LeaderBoard.OpenLeaderBoard &&
           !Tutorials::S().IsComplete(slot.Lessons.Ranks);
}

void Journey::FollowRanks(const UniverseSlot& slot) {
    LeaderBoardSave& board = slot.LeaderBoard;
    board.UpdateName();
    // The machines are asked only while the player is away. At home the sum noted last stands in
    // for the player's earnings.
    if (UniverseSlot::IsAway()) board.OldAllCurrency = Registry::Machines.AllCurrency();
    if (board.TimeLeaderBoard() >= TimeSpan{} && slot.Event.IsCurrentEventOpening())
        board.Update(board.OldAllCurrency);
    // Done even when the board's time is up or the event is closed.
    board.SetRank(false);
}

bool Journey::IsDue(const UniverseSlot& slot) {
    return !slot.LeaderBoard.ReceivedReward && !slot.Old.Users.empty();
}

std::vector<Given> Journey::Claim(const UniverseSlot& slot, JourneyState state) {
    const bool end = state == JourneyState::End;
    if (state == JourneyState::Running || (end && !IsDue(slot))) return {};
    DatasaveManager& records = *DataManager::Save;
    Store::Batch all;
    // Has to come before the marks below: at the end it reads slot.Old, which is cleared there. A
    // repeated claim on a running level is not logged again.
    if (end || !slot.Progress.ClaimedLeaderboard()) Tell(slot, end);
    // The list must be complete before anything is marked. After the marks, slot.Old would be
    // cleared, and a level marked as claimed would no longer yield its board prize.
    const std::vector<LootData> rewards = Granting::Prepare(Rewards(slot, state));
    const std::vector<Given> given = Granting::Give(rewards, "Universe", "Reward");
    Granting::KeepAtHome(rewards, "Universe", "Reward");
    if (end) {
        slot.LeaderBoard.SetReceivedReward(true);
        slot.Old.Clear();
        records.User.ResetRank(slot.Id);
    } else {
        slot.Progress.ClaimLeaderboard(slot.Progress.Level);
        slot.Progress.Save();
        // The starting point for the next claim on this level.
        slot.Milestones.Paid = slot.Rank().Milestone;
        slot.Milestones.Save();
    }
    return given;
}

std::vector<Given> Journey::Leave(const UniverseSlot& slot) {
    if (!slot.Progress.IsNextOpen()) return {};
    Store::Batch all;
    std::vector<Given> given = Claim(slot, JourneyState::NextLevel);
    // Read before the race is cleared below; a negative place means no prize. The prize comes from
    // the current level's table, so Leave must run before the level moves on.
    const int place = slot.Race.FinalPlace();
    if (const LeaderBoardEntity* prize = place < 0 ? nullptr : SpaceRace::PrizeOf(slot.Level(), place)) {
        const std::vector<LootData> rewards = Utils::ConvertListCurrencyUniverse(prize->Rewards);
        std::ranges::move(Granting::Give(rewards, "Universe", "RaceEvent"), std::back_inserter(given));
    }
    // Cleared even when there was no prize, so the next level starts without the old race.
    slot.Race.Clear();
    slot.Race.Save();
    return given;
}
