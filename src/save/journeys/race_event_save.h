#pragma once
// A race of spaceships: every pull of the slot machine drives the player's on.
#include "save/journeys/contest.h"

struct UserRaceEvent {
    std::string Name;
    int Rank = 0;  // 0: the first
    double Score = 0;

    void IncreaseScore(double value);
};
MEMBERS(UserRaceEvent, Name, Rank, Score)

class RaceEventSave : public Contest<UserRaceEvent, &UserRaceEvent::Score>, public INextDay {
  public:
    DateTime LastTime;                          // its end
    std::vector<UserRaceEvent> UserRaceEvents;  // the first is the player
    bool IsHelloRateEvent = false;              // the player was welcomed
    int DifferenceScore = 0;                    // what the player gained since the rivals caught up

    void Init();  // whoever is missing joins
    void FixClock(DateTime left) override;
    void NextDay() override;
    void Clear() override;

    TimeSpan TimeCoolDown() const;  // left
    bool IsTimePlayEvent() const;   // the journey lasts long enough for one
    void InitOpenTime(int64_t seconds);
    void InitScoreUsers();  // saves
    void UpdateRank();
    void CalculatorBotOnline();
    void CalculatorBotOffLine();  // the rivals catch up
    void CalculatorYou(double value);
    int FinalPlace();  // of the player, whose prize is still due; -1: the player took no part
    void ResetRank();  // saves
    void SetWelCome(bool init) { IsHelloRateEvent = init; }

  private:
    std::vector<UserRaceEvent>& All() override { return UserRaceEvents; }
    TimeSpan TimeBot() const override;  // nobody flies on after the end
};
MEMBERS(RaceEventSave, LastTime, LastTimeBot, UserRaceEvents, IsHelloRateEvent, DifferenceScore, key)

class RaceEventNormalSave : public OfSlot<RaceEventSave, GameModeUniverse::Event1> {};
class RaceEventSpecialSave : public OfSlot<RaceEventSave, GameModeUniverse::Event2> {};
MEMBERS_OF(RaceEventNormalSave, RaceEventSave)
MEMBERS_OF(RaceEventSpecialSave, RaceEventSave)
