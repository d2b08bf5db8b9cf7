/*
 * Advances two ladders, each fed through Earned() by its own currency of the slot. The coin ladder
 * only adds up to its last step, reports to the rank and announces once that it is full. The
 * clover ladder fills a meter, and each full step empties it by that step's cost. Gifts there are
 * taken one at a time, with CanClaim() asked before Claim(). The steps come from the current
 * level, so both Fix() methods adjust the stored state to them.
 */
#include "save/journeys/milestone_universe_save.h"

#include <algorithm>

#include "core/math_extension.h"
#include "core/observer.h"
#include "core/record.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/user_save.h"
#include "tables/database_manager.h"

RECORD(MilestoneUniverseNormalSave)
RECORD(MilestoneUniverseSpecialSave)
RECORD(FrenzyMilestoneNormalSave)
RECORD(FrenzyMilestoneSpecialSave)

void MilestoneUniverseSave::Clear() {
    DicMilestone.Clear();
    Milestone = Paid = 0;
    Max = false;
}

void MilestoneUniverseSave::Fix() {
    // Without steps Max stays as it was. Stored 500 of 500 is full; if the last step is now 800,
    // it opens again.
    if (const double last = Last(); last > 0) Max = Milestone >= last;
}

double MilestoneUniverseSave::Last() const {
    double last = 0;
    // Takes the largest, so the order of the table doesn't matter.
    for (const auto& [id, step] : Own().Level().Milestone) last = std::max(last, step.Milestone);
    return last;
}

void MilestoneUniverseSave::IncreaseCurrencyMilestoneUniverse(double value) {
    if (Max) Own().Rank().SetMilestone(Milestone);  // the rank may have been stored before it
    const double last = Last();
    // Coins may also come late, when the slot has another event and the steps still wait to be paid.
    if (Max || last == 0 || !Own().Event.IsCurrentEventOpening()) return;
    // Stops at the last step: 480 and 50 more, with the last at 500, gives 500. Max then ends
    // later calls early, so the event below goes out once.
    Milestone = std::min(MathExtension::AddCapped(Milestone, value), last);
    Max = Milestone >= last;
    Own().Rank().SetMilestone(Milestone);
    if (Max) PostEvent<EventID::MaxMilestoneUniverse>();
    StackSave(0.2f);
}

void MilestoneUniverseSave::Earned(CurrencyType type, double value) {
    if (type == Own().Coin) IncreaseCurrencyMilestoneUniverse(value);
}

void FrenzyMilestoneSave::Fix() {
    // A level without steps leaves the list alone, or the gifts already taken would be forgotten.
    if (const size_t steps = Own().Level().FrenzyMilestone.size()) List.resize(steps);
    Milestone = std::clamp(Milestone, 0, std::max(static_cast<int>(List.size()) - 1, 0));
    Point = std::max(Point, 0);
}
void FrenzyMilestoneSave::Clear() {
    List.clear();
    Point = Milestone = 0;
}

void FrenzyMilestoneSave::ReciveLeafClover(int value) {
    const auto& steps = Own().Level().FrenzyMilestone;
    Point += value;
    // The grand prize takes nothing from the meter: it waits until the meter holds all of it.
    while (Milestone + 1 < static_cast<int>(steps.size())) {
        // At least 1, so that an empty meter cannot pass a step that costs nothing.
        const int cost = std::max(steps[static_cast<size_t>(Milestone)].Point, 1);
        if (Point < cost) break;
        Point -= cost;
        // With steps of 10, 20 and 50, a meter at 5 that gets 30 more goes 35, 25, 5, and
        // Milestone ends at 2, the grand prize.
        Milestone++;
        PostEvent<EventID::UpMilestonFrenzy>();
    }
    Save();
}

void FrenzyMilestoneSave::Earned(CurrencyType type, double value) {
    if (type == Own().Clover) ReciveLeafClover(static_cast<int>(value));
}

std::optional<int> FrenzyMilestoneSave::Next() const {
    const auto open = std::ranges::find(List, false);
    return open == List.end() ? std::nullopt : std::optional(static_cast<int>(open - List.begin()));
}

bool FrenzyMilestoneSave::CanClaim(int mile) const {
    const auto& steps = Own().Level().FrenzyMilestone;
    const auto at = static_cast<size_t>(mile);
    if (mile < 0 || at >= List.size() || at >= steps.size() || List[at]) return false;
    // Ordinary steps can be claimed in any order once they are full.
    if (at + 1 < steps.size()) return mile < Milestone;
    // The grand prize needs all earlier gifts taken and its whole cost in the meter.
    return Next() == mile && Point >= steps[at].Point;
}

// Call it only after CanClaim(), since the index is not checked here.
void FrenzyMilestoneSave::Claim(int mile) {
    const int cost = Own().Level().FrenzyMilestone[static_cast<size_t>(mile)].Point;
    List[static_cast<size_t>(mile)] = true;
    // Only the grand prize still has its cost in the meter: 60 clovers at a cost of 50 leave 10.
    // Earlier steps were taken off when they filled up, while the purse pays for each step only
    // now.
    if (mile == Milestone) Point = std::max(Point - cost, 0);
    DataManager::Save->User.SubtractCurrency(Own().Clover, cost, "Frenzy", "Reward");
}
