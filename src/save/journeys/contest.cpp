/*
 * Implements what the player and the made-up rivals share, whatever member holds the score. The
 * list comes from All(), with the player at index 0, and ranking and catching up rely on that.
 * Join() fills the list with rivals; later a derived class asks TakeMinutes() how long they have
 * earned and pays them through Rivals(). LastTimeBot is the only clock for this.
 */
#include "save/journeys/contest.h"

#include <algorithm>

#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/positions.h"
#include "save/datasave_manager.h"
#include "save/journeys/leader_board_save.h"
#include "save/journeys/race_event_save.h"
#include "save/purse/user_save.h"
#include "tables/config.h"
#include "tables/names.h"

template <class Rival, double Rival::*score>
void Contest<Rival, score>::Fix() {
    // Without a start, the first catch-up would reckon from an empty date.
    if (!LastTimeBot.Set()) LastTimeBot = DateTimeStatic::UtcNow();
    for (Rival& one : All()) one.*score = MathExtension::AddCapped(0, one.*score);
}
template <class Rival, double Rival::*score>
void Contest<Rival, score>::FixClock(DateTime) {
    LastTimeBot = std::min(LastTimeBot, DateTimeStatic::UtcNow());
}

template <class Rival, double Rival::*score>
void Contest<Rival, score>::Join(int count) {
    // Names are drawn only for the places still free.
    for (int name : RandomNames(count - static_cast<int>(All().size())))
        All().emplace_back().Name = NameAt(name);
}
template <class Rival, double Rival::*score>
void Contest<Rival, score>::UpdateName() {
    if (!All().empty()) All().front().Name = DataManager::Save->User.ShownName();
}

template <class Rival, double Rival::*score>
std::vector<int> Contest<Rival, score>::Order(const std::vector<Rival>& all) {
    std::vector<int> order = Positions(all.size());
    // Equal scores keep their positions, so the player wins a tie: scores 5, 9, 5 give the order
    // 1, 0, 2, and PlaceIn() answers 1.
    std::ranges::stable_sort(order, std::greater{},
                             [&](int who) { return all[static_cast<size_t>(who)].*score; });
    return order;
}
template <class Rival, double Rival::*score>
int Contest<Rival, score>::PlaceIn(const std::vector<Rival>& all) {
    const std::vector<int> order = Order(all);
    const auto place = std::ranges::find(order, 0);
    return place == order.end() ? -1 : static_cast<int>(place - order.begin());
}

template <class Rival, double Rival::*score>
std::span<Rival> Contest<Rival, score>::Rivals() {
    // An empty list has nothing to skip, and subspan(1) on it would be undefined. The span is void
    // once All() grows.
    return std::span(All()).subspan(All().empty() ? 0 : 1);
}
template <class Rival, double Rival::*score>
TimeSpan Contest<Rival, score>::TimeBot() const {
    return DateTimeStatic::UtcNow() - LastTimeBot;
}
template <class Rival, double Rival::*score>
double Contest<Rival, score>::TakeMinutes() {
    // A long absence counts only up to the configured maximum.
    const double minutes = std::min<double>(TimeBot().TotalSeconds() / 60, Config().MaxMinuteOfflineBot);
    // The clock starts anew even if the answer is 0, so a span of up to a minute is not carried
    // over.
    LastTimeBot = DateTimeStatic::UtcNow();
    return minutes > 1 ? minutes : 0;
}

// The bodies stand in this source file, so each kind of contest needs its line here, or it will
// not link.
template class Contest<UserFarmSave, &UserFarmSave::Coin>;
template class Contest<UserRaceEvent, &UserRaceEvent::Score>;
