#pragma once
// What the player digs up at Easter and in summer: a board of 36 plots, one of which hides the thing to find.
#include "save/events/event_save.h"

struct LandPlotSave {
    static constexpr int Nothing = -1, Diamond = -2;  // the latter for a beginner
    int Id = 0;
    LandPlotType Type = LandPlotType::Lock;
    int Egg = -1;          // hidden here; -1: nothing
    bool MarkEgg = false;  // it lies beside
    int Reward = Nothing;  // else of the board's rewards

    void OpenLand() { Type = LandPlotType::Open; }
};
MEMBERS(LandPlotSave, Id, Type, Egg, MarkEgg, Reward)

class MiniGamePointSave : public EventShopSave, public INextDay, public IClock {
  public:
    static constexpr int Plots = 36;
    ::Dictionary<int, LandPlotSave> Dictionary;  // empty: the next look lays out another board
    std::vector<int> ListEggs;                   // found for this basket
    int Milestone = 0;                           // the basket
    DateTime TimeAddShovel;                      // the next one comes back
    DateTime LastOpenTimeShop;                   // stored, but nobody asks for it

    void Fix() override;
    void FixClock(DateTime left) override;
    void Clear() override;
    void NextDay() override;
    int Hidden() const;  // on the board; -1: nothing

    void OpenEgg(int egg);                // into the basket; its board is done
    void Reset() { Dictionary.Clear(); }  // the board
    void NextMilestone(int last);         // the basket is full: an empty one
    void SetLastTime(double seconds);     // until the next shovel comes back
};
class MiniGameEasterSave : public MiniGamePointSave {
  public:
    struct Stored;
};
// A thing of the beach is one of six kinds in one of three colours; to the game it is a single number.
class MiniGameHelloSummerSave : public MiniGamePointSave {
  public:
    static constexpr int Colors = 3;
    struct Stored;
};
MEMBERS(MiniGameEasterSave)
MEMBERS(MiniGameHelloSummerSave, Dictionary, ListEggs)
