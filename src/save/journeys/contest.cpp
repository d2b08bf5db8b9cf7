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

template <class Rival>
void Contest<Rival>::Fix() {
    if (!LastTimeBot.Set()) LastTimeBot = DateTimeStatic::UtcNow();
    for (Rival& one : All()) one.*Rival::Points = MathExtension::AddCapped(0, one.*Rival::Points);
}
template <class Rival>
void Contest<Rival>::FixClock(DateTime) {
    LastTimeBot = std::min(LastTimeBot, DateTimeStatic::UtcNow());
}

template <class Rival>
void Contest<Rival>::Join(int count) {
    while (static_cast<int>(All().size()) < count) All().emplace_back().Name = RandomName();
}
template <class Rival>
void Contest<Rival>::UpdateName() {
    if (!All().empty()) All().front().Name = DataManager::Save->User.ShownName();
}

template <class Rival>
std::vector<int> Contest<Rival>::Order(const std::vector<Rival>& all) {
    std::vector<int> order = Positions(all.size());
    std::ranges::stable_sort(order, std::greater{},
                             [&](int who) { return all[static_cast<size_t>(who)].*Rival::Points; });
    return order;
}
template <class Rival>
int Contest<Rival>::PlaceIn(const std::vector<Rival>& all) {
    const std::vector<int> order = Order(all);
    const auto place = std::ranges::find(order, 0);
    return place == order.end() ? -1 : static_cast<int>(place - order.begin());
}

template <class Rival>
std::span<Rival> Contest<Rival>::Rivals() {
    return std::span(All()).subspan(All().empty() ? 0 : 1);
}
template <class Rival>
TimeSpan Contest<Rival>::TimeBot() const {
    return DateTimeStatic::UtcNow() - LastTimeBot;
}
template <class Rival>
double Contest<Rival>::TakeMinutes() {
    const double minutes = std::min<double>(TimeBot().TotalSeconds() / 60, Config().MaxMinuteOfflineBot);
    LastTimeBot = DateTimeStatic::UtcNow();
    return minutes > 1 ? minutes : 0;
}

template class Contest<UserFarmSave>;
template class Contest<UserRaceEvent>;
