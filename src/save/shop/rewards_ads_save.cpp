/*
 * Counts the ads watched in a day and the gifts taken for them, and holds the time from which the
 * offer to remove ads may come back. Receive counts nothing until the lesson AdGifts is complete,
 * and NextDay empties both lists of the day.
 */
#include "save/shop/rewards_ads_save.h"

#include <algorithm>

#include "core/date_time.h"
#include "core/observer.h"
#include "core/record.h"
#include "core/tutorials.h"
#include "save/datasave_manager.h"
#include "save/waits.h"

RECORD(RewardsAdsSave)

void RewardsAdsSave::Fix() {
    if (!LastTimeShowRemoveAds.Set()) LastTimeShowRemoveAds = DateTimeStatic::UtcNow();
}

void RewardsAdsSave::FixClock(DateTime) {
    // A wait of more than 300 seconds from now is cut to 300; a shorter one stays.
    LastTimeShowRemoveAds = std::min(LastTimeShowRemoveAds, In(300));
}

void RewardsAdsSave::NextDay() {
    Point = 0;
    Rewarded.clear();
}

TimeSpan RewardsAdsSave::TimeCoolDown() const {
    return LastTimeShowRemoveAds - DateTimeStatic::UtcNow();
}

bool RewardsAdsSave::Enable() const {
    return Tutorials::S().IsComplete(Lesson::AdGifts);
}

void RewardsAdsSave::Receive() {
    if (!Enable()) return;
    Point++;
    Save();
    PostEvent<EventID::TrackingRewardsAds>();
}

void RewardsAdsSave::Reward(int id) {
    // A gift already listed is not listed twice, but the event goes out either way.
    if (!std::ranges::count(Rewarded, id)) Rewarded.push_back(id);
    PostEvent<EventID::TrackingRewardsAds>();
}

void RewardsAdsSave::ShowFirts() {
    if (!std::exchange(isOpen, true)) Save();
}

void RewardsAdsSave::SetLastTimeShowRemoveAds(int64_t seconds) {
    LastTimeShowRemoveAds = In(static_cast<double>(seconds));
    Save();
}
