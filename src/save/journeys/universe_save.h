#pragma once
// How far the player is on a journey, and how the last one ended.
#include "save/journeys/leader_board_save.h"
#include "save/journeys/universe_record.h"

class UniverseSave : public UniverseRecord {
  public:
    int Zone = 0, Level = 0;  // of its map; the zone is a hundred times the theme
    std::vector<bool> Complete;
    std::vector<bool> CompleteLeaderboard;  // by level: its prizes are taken
    bool IsInit = false;                    // the map was entered before
    bool IsWellcome = true;                 // the player is still to be welcomed

    void Fix() override;
    void Clear() override;

    bool InNextLevel() const;  // there is one
    bool IsNextOpen() const;   // there is one, and the player may move there
    bool NextLevel();          // moves on to it, if it is open. DatasaveManager::NextUniverse saves that
    void Wellcome() { IsWellcome = false; }
    bool ClaimedLeaderboard() const;   // of this level
    void ClaimLeaderboard(int level);  // does not save
    bool InitLevel();                  // a restaurant opens: whether for the first time. Saves then
    void SetZoneUniverse();            // follows the calendar; saves

  protected:
    // The purse and the lessons go with the player.
    void ClearPlayer();
    void NextPlayer();

  private:
    void InitLeaderBoard();
};
MEMBERS(UniverseSave, Zone, Level, Complete, CompleteLeaderboard, IsInit, IsWellcome, key)

template <GameModeUniverse slot>
class UniverseOfSlot : public OfSlot<UniverseSave, slot> {
  public:
    void ClearUniverse() override {
        this->Clear();
        this->ClearPlayer();
    }
    void NextUniverse() override {
        this->IsInit = false;
        this->IsWellcome = true;
        this->NextPlayer();
    }
};
class UniverseNormalSave : public UniverseOfSlot<GameModeUniverse::Event1> {};
class UniverseSpecialSave : public UniverseOfSlot<GameModeUniverse::Event2> {};
MEMBERS_OF(UniverseNormalSave, UniverseSave)
MEMBERS_OF(UniverseSpecialSave, UniverseSave)

class OldUniverseSave : public UniverseRecord {
  public:
    bool Max = false;                 // the last milestone was reached
    std::vector<UserFarmSave> Users;  // the final board
    bool OpenLeaderBoard = false;     // the player took part in the board, and its prize is not paid yet
    int Level = 0;
    int RacePlace = -1;  // in a race of spaceships whose prize is not taken yet
    double Paid = 0;     // coins whose milestones were paid when the level was claimed

    void Fix() override;
    void Clear() override;                                  // saves
    void Override(const std::vector<UserFarmSave>& users);  // the journey ends; saves
};
MEMBERS(OldUniverseSave, Max, Users, OpenLeaderBoard, Level, RacePlace, Paid, key)

class OldUniverseSpecialSave : public OldUniverseSave {
  public:
    GameModeUniverse Slot() const override { return GameModeUniverse::Event2; }
};
MEMBERS_OF(OldUniverseSpecialSave, OldUniverseSave)
