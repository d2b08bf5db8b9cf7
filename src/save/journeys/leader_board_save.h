#pragma once
// The board of a journey: whoever earns more of its coins stands higher.
#include "save/deeds.h"
#include "save/journeys/contest.h"

struct UserFarmSave {
    std::string Name;
    float Complete = 0;
    DateTime TimeComplete;
    double Coin = 0;

    void IncreaseCoin(double value);
};
MEMBERS(UserFarmSave, Name, Complete, TimeComplete, Coin)

struct MissionFarmSave {
    int Mission = -1;
    bool Normal = false, Premium = false;
};
MEMBERS(MissionFarmSave, Mission, Normal, Premium)

class LeaderBoardSave : public Contest<UserFarmSave, &UserFarmSave::Coin>, public ICounts {
  public:
    std::vector<UserFarmSave> Users;  // the first is the player
    ::Dictionary<int, MissionFarmSave> DicMission;
    int NotiLeaderBoar = 0;        // how often it was pointed out
    bool OpenLeaderBoard = false;  // from then on the player scores
    bool ReceivedReward = false;   // the prizes of the last journey are paid
    double OldAllCurrency = 0;     // income at the last look

    void Init();                         // whoever is missing joins
    void Clear() override;               // saves
    void SetLeaderBoard(bool value);     // saves
    void SetReceivedReward(bool value);  // saves
    void SetNotiLeaderBoard();           // saves when it counts
    void Update(double sumMachine);      // the rivals catch up; saves
    void Calculator(double value);       // the player earns
    void Earned(CurrencyType type, double value) override;
    void SetRank(bool endEvent);       // the player's place, now or at the end of the last journey
    TimeSpan TimeLeaderBoard() const;  // until it closes

  private:
    std::vector<UserFarmSave>& All() override { return Users; }
    void CalculatorBot(double sumMachine);
};
MEMBERS(LeaderBoardSave, Users, DicMission, NotiLeaderBoar, OpenLeaderBoard, ReceivedReward, OldAllCurrency,
        LastTimeBot, key)

class LeaderBoardNormalSave : public OfSlot<LeaderBoardSave, GameModeUniverse::Event1> {};
class LeaderBoardSpecialSave : public OfSlot<LeaderBoardSave, GameModeUniverse::Event2> {};
MEMBERS_OF(LeaderBoardNormalSave, LeaderBoardSave)
MEMBERS_OF(LeaderBoardSpecialSave, LeaderBoardSave)
