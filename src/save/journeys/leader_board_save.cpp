#include "save/journeys/leader_board_save.h"

#include <algorithm>

#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/positions.h"
#include "core/record.h"
#include "platform/random.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/user_save.h"
#include "tables/config.h"
#include "tables/names.h"

RECORD(LeaderBoardNormalSave)
RECORD(LeaderBoardSpecialSave)

void UserFarmSave::IncreaseCoin(double value) {
    Coin = MathExtension::AddCapped(Coin, value);
}

void LeaderBoardSave::Init() {
    if (!Users.empty()) return;
    Users.emplace_back();
    while (static_cast<int>(Users.size()) < Config().CountUses) Users.push_back({RandomName(), 0, {}, 0});
}

void LeaderBoardSave::Fix() {
    if (!LastTimeBot.Set()) LastTimeBot = DateTimeStatic::UtcNow();
    for (UserFarmSave& user : Users) user.Coin = MathExtension::AddCapped(0, user.Coin);
}
void LeaderBoardSave::FixClock(DateTime) {
    LastTimeBot = std::min(LastTimeBot, DateTimeStatic::UtcNow());
}

void LeaderBoardSave::Clear() {
    Users.clear();
    DicMission.Clear();
    NotiLeaderBoar = 0;
    OldAllCurrency = 0;
    OpenLeaderBoard = false;
    Save();
}

void LeaderBoardSave::SetLeaderBoard(bool value) {
    OpenLeaderBoard = value;
    Save();
}
void LeaderBoardSave::SetReceivedReward(bool value) {
    ReceivedReward = value;
    Save();
}
void LeaderBoardSave::SetNotiLeaderBoard() {
    if (NotiLeaderBoar > Config().CountNotiLeaderBoard) return;
    NotiLeaderBoar++;
    Save();
}
void LeaderBoardSave::UpdateName() {
    if (!Users.empty()) Users.front().Name = DataManager::Save->User.ShownName();
}

void LeaderBoardSave::Update(double sumMachine) {
    if (Users.empty()) return;
    CalculatorBot(sumMachine);
    for (size_t bot = 1; bot < Users.size(); bot++)
        if (Users[bot].Coin == 0) Users[bot].IncreaseCoin(Random::IntBelow(0, 1000));
    Save();
}

TimeSpan LeaderBoardSave::TimeBot() const {
    return DateTimeStatic::UtcNow() - LastTimeBot;
}
void LeaderBoardSave::CalculatorBot(double sumMachine) {
    OldAllCurrency = sumMachine;
    const double minutes = std::min<double>(TimeBot().TotalSeconds() / 60, Config().MaxMinuteOfflineBot),
                 own = Users.front().Coin;
    LastTimeBot = DateTimeStatic::UtcNow();
    if (minutes <= 1 || own <= 0) return;
    for (size_t bot = 1; bot < Users.size(); bot++) {
        const double share = Random::Number(Config().ValueByProcess_B),
                     pace = Random::Number(Config().OfflineTimeValue_B);
        Users[bot].IncreaseCoin(Config().BaseBot + own * share + pace * sumMachine * minutes);
    }
}

void LeaderBoardSave::Calculator(double value) {
    if (!OpenLeaderBoard || Users.empty()) return;
    Users.front().IncreaseCoin(value);
    Own().Rank().SetComplete(Users.front().Coin);
}

void LeaderBoardSave::Earned(CurrencyType type, double value) {
    if (type != Own().Coin) return;
    Calculator(value);
    StackSave(0.2f);
}

std::vector<int> LeaderBoardSave::Order(const std::vector<UserFarmSave>& users) {
    std::vector<int> order = Positions(users.size());
    std::ranges::stable_sort(order, std::greater{},
                             [&](int user) { return users[static_cast<size_t>(user)].Coin; });
    return order;
}

int LeaderBoardSave::PlaceIn(const std::vector<UserFarmSave>& users) {
    const std::vector<int> order = Order(users);
    const auto place = std::ranges::find(order, 0);
    return place == order.end() ? -1 : static_cast<int>(place - order.begin());
}

void LeaderBoardSave::SetRank(bool endEvent) {
    DataManager::Save->User.SetRank(PlaceIn(endEvent ? Own().Old.Users : Users), Slot());
}

TimeSpan LeaderBoardSave::TimeLeaderBoard() const {
    return Own().Event.Ends() - DateTimeStatic::UtcNow().AddDays(Config().DayLeaderBoard);
}
