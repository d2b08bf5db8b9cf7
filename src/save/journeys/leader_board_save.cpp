/*
 * Runs the board on which the player's coins compete with those of the rivals. Init() fills it
 * once, Earned() adds the player's coins through Calculator(), and Update() lets the rivals catch
 * up for the time since the last look. SetRank() then turns the order into a place for the user
 * record.
 */
#include "save/journeys/leader_board_save.h"

#include <algorithm>

#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/record.h"
#include "platform/random.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/user_save.h"
#include "tables/config.h"

RECORD(LeaderBoardNormalSave)
RECORD(LeaderBoardSpecialSave)

void UserFarmSave::IncreaseCoin(double value) {
    Coin = MathExtension::AddCapped(Coin, value);
}

void LeaderBoardSave::Init() {
    if (!Users.empty()) return;
    // The player must come first; the rivals join behind.
    Users.emplace_back();
    Join(Config().CountUses);
    Save();
}

void LeaderBoardSave::Clear() {
    Users.clear();
    // ReceivedReward is left as it is, since it speaks of the last journey.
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

void LeaderBoardSave::Update(double sumMachine) {
    if (Users.empty()) return;
    CalculatorBot(sumMachine);
    // Rivals earn nothing while the player has no coins, so those still at 0 get a random start.
    // It comes after CalculatorBot(), which would otherwise add to it in the same call.
    for (UserFarmSave& rival : Rivals())
        if (rival.Coin == 0) rival.IncreaseCoin(Random::IntBelow(0, 1000));
    Save();
}

void LeaderBoardSave::CalculatorBot(double sumMachine) {
    OldAllCurrency = sumMachine;
    // Called before the check of the player's coins, so the time without any is used up and not
    // paid later.
    const double minutes = TakeMinutes(), own = Users.front().Coin;
    if (minutes <= 0 || own <= 0) return;
    for (UserFarmSave& rival : Rivals()) {
        const double share = Random::Number(Config().ValueByProcess_B),
                     pace = Random::Number(Config().OfflineTimeValue_B);
        // With a base of 100, 1000 own coins, a share of 0.1, a pace of 0.5, an income of 20 and
        // 10 minutes, the rival gets 100 + 100 + 100 = 300. Both factors are drawn anew for each
        // rival, which spreads them out.
        rival.IncreaseCoin(Config().BaseBot + own * share + pace * sumMachine * minutes);
    }
}

void LeaderBoardSave::Calculator(double value) {
    if (!OpenLeaderBoard || Users.empty()) return;
    Users.front().IncreaseCoin(value);
    // Reports the total, not what was just added.
    Own().Rank().SetComplete(Users.front().Coin);
}

void LeaderBoardSave::Earned(CurrencyType type, double value) {
    if (type != Own().Coin) return;
    Calculator(value);
    StackSave(0.2f);
}

void LeaderBoardSave::SetRank(bool endEvent) {
    // An empty list gives the place -1, which is passed on as it is.
    DataManager::Save->User.SetRank(PlaceIn(endEvent ? Own().Old.Users : Users), Slot());
}

TimeSpan LeaderBoardSave::TimeLeaderBoard() const {
    // The board closes DayLeaderBoard days before the event: 5 days left and a setting of 2 give 3
    // days. Negative once it is closed.
    return Own().Event.Ends() - DateTimeStatic::UtcNow().AddDays(Config().DayLeaderBoard);
}
