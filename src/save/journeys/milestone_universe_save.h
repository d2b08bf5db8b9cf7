#pragma once
// The two ladders of a journey: the coins that were earned there, and the clovers of the slot machine.
#include "save/deeds.h"
#include "save/journeys/universe_record.h"

struct MilestoneSave {
    int Open = -1;
    bool Normal = false, Premium = false;
};
MEMBERS(MilestoneSave, Open, Normal, Premium)

// Its gifts are paid together, when the journey or its level ends.
class MilestoneUniverseSave : public UniverseRecord, public ICounts {
  public:
    ::Dictionary<int, MilestoneSave> DicMilestone;
    double Milestone = 0;  // coins
    bool Max = false;      // all steps are reached
    double Paid = 0;  // the steps up to so many coins are paid: the player has claimed the level and stayed

    void Fix() override;  // an update may have brought further steps
    void Clear() override;
    void IncreaseCurrencyMilestoneUniverse(double value);
    void Earned(CurrencyType type, double value) override;

  private:
    double Last() const;  // coins of the last step; 0: there are none
};
MEMBERS(MilestoneUniverseSave, DicMilestone, Milestone, Max, Paid, key)

class MilestoneUniverseNormalSave : public OfSlot<MilestoneUniverseSave, GameModeUniverse::Event1> {};
class MilestoneUniverseSpecialSave : public OfSlot<MilestoneUniverseSave, GameModeUniverse::Event2> {};
MEMBERS_OF(MilestoneUniverseNormalSave, MilestoneUniverseSave)
MEMBERS_OF(MilestoneUniverseSpecialSave, MilestoneUniverseSave)

// It runs on through all levels.
class FrenzyMilestoneSave : public UniverseRecord, public ICounts {
  public:
    std::vector<bool> List;  // by step: its gift is taken
    int Point = 0;           // clovers towards the next one
    int Milestone = 0;       // steps that are full; the last one, the grand prize, stays open

    void Fix() override;  // one entry a step
    void Clear() override;
    void ReciveLeafClover(int value);  // saves
    void Earned(CurrencyType type, double value) override;
    // The step whose gift is next, in order. None: all are taken.
    std::optional<int> Next() const;
    bool CanClaim(int mile) const;
    // Takes its clovers out of the purse. Saves neither.
    void Claim(int mile);
};
MEMBERS(FrenzyMilestoneSave, List, Point, Milestone, key)

template <GameModeUniverse slot>
class FrenzyOfSlot : public OfSlot<FrenzyMilestoneSave, slot> {
  public:
    void NextUniverse() override {}
};
class FrenzyMilestoneNormalSave : public FrenzyOfSlot<GameModeUniverse::Event1> {};
class FrenzyMilestoneSpecialSave : public FrenzyOfSlot<GameModeUniverse::Event2> {};
MEMBERS_OF(FrenzyMilestoneNormalSave, FrenzyMilestoneSave)
MEMBERS_OF(FrenzyMilestoneSpecialSave, FrenzyMilestoneSave)
