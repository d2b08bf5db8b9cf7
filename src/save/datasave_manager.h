#pragma once
// All of the player's records, found from everywhere:
//
//     auto& user = DataManager::Save->User;
//     user.AddCurrency(CurrencyType::Coin, 10, "CustomerTip", "Payment");
//     user.Save();
//
// Records with a variant for each kind of game are reached by pointers, which follow the mode.
#include <memory>
#include <string>
#include <vector>

#include "core/enums.h"
#include "platform/owner.h"
#include "tables/data_manager.h"

class BaseDataSave;
enum class Deed;
class ICounts;
class SaveService;

class DatasaveManager : public Owner {
    std::vector<std::unique_ptr<BaseDataSave>> data;  // the records below
    std::vector<ICounts*> counting;                   // those of them that count what the player does

  public:
    // Opens the store, unless it is open, and loads the records. Tables and tuning values are there already.
    // Sets DataManager::Save.
    static void Init();

    // All records, each with its name in the store. In this order they are loaded, repaired and rolled over,
    // so each may ask those above it. A new one takes a line here, and its header in datasave_manager.cpp.
    class RemoteConfigSave& RemoteConfig = Stored("RemoteConfig");
    class GeneralSave& General = Stored("General");
    class TimeNormalSave& time = Stored("Time");
    class TimeUniverseSave& timeUniverse = Stored("TimeUniverse");
    class TimeUniverseSpecialSave& timeUniverseSpecial = Stored("TimeUniverseSpecial");
    class TutorialSave& Tutorial = Stored("Tutorial");
    class UniverseNormalSave& universe = Stored("Universe");
    class UniverseSpecialSave& universeSpecial = Stored("UniverseSpecial");
    class UserSave& User = Stored("User");
    class MapSave& Map = Stored("Map");
    class MultiplierSave& multiplier = Stored("Multiplier");
    class MultiplierUniverseSave& multiplierUniverse = Stored("MultiplierUniverse");
    class MultiplierUniverseSpecialSave& multiplierUniverseSpecial = Stored("MultiplierUniverseSpecial");
    class HumansNormalSave& human = Stored("Human");
    class HumansUniverseSave& humanUniverse = Stored("HumanUniverse");
    class HumansUniverseSpecialSave& humanUniverseSpecial = Stored("HumanUniverseSpecial");
    class SpecialNormalSave& special = Stored("Special");
    class SpecialUniverseSave& specialUniverse = Stored("SpecialUniverse");
    class SpecialUniverseSpecialSave& specialUniverseSpecial = Stored("SpecialUniverseSpecial");
    class CollectionNormalSave& collection = Stored("Collection");
    class CollectionUniverseSave& collectionUniverse = Stored("CollectionUniverse");
    class CollectionUniverseSpecialSave& collectionUniverseSpecial = Stored("CollectionUniverseSpecial");
    class UpgradesNormalSave& upgrade = Stored("Upgrade");
    class UpgradesUniverseSave& upgradeUniverse = Stored("UpgradeUniverse");
    class UpgradesUniverseSpecialSave& upgradeUniverseSpecial = Stored("UpgradeUniverseSpecial");
    class MachinesNormalSave& machine = Stored("Machine");
    class MachinesUniverseSave& machineUniverse = Stored("MachineUniverse");
    class MachinesUniverseSpecialSave& machineUniverseSpecial = Stored("MachineUniverseSpecial");
    class AchievementLottoSave& AchievementLotto = Stored("AchievementLotto");
    class MerchantLottoSave& MerchantLotto = Stored("MerchantLotto");
    class DailySave& DailyLotto = Stored("DailyLotto");
    class RookieSave& Rookie = Stored("Rookie");
    class HelperSave& Helper = Stored("Helper");
    class ShopSave& Shop = Stored("Shop");
    class ChestsSave& Chest = Stored("Chest");
    class RewardsAdsSave& RewardsAds = Stored("RewardsAds");
    class GrowthPackSave& GrowthPack = Stored("GrowthPack");
    class SpinLottoSave& SpinLotto = Stored("SpinLotto");
    class CreativeSave& Creative = Stored("Creative");
    class CollectionDishSave& CollectionDish = Stored("CollectionDish");
    class MilestoneUniverseNormalSave& MilestoneUniverseNormal = Stored("MilestoneUniverseNormal");
    class MilestoneUniverseSpecialSave& MilestoneUniverseSpecial = Stored("MilestoneUniverseSpecial");
    class LeaderBoardSpecialSave& LeaderBoardSpecial = Stored("LeaderBoardSpecial");
    class LeaderBoardNormalSave& LeaderBoardNormal = Stored("LeaderBoardNormal");
    class TasksUniverseNormalSave& tasksUniverseNormal = Stored("TasksUniverse");
    class TasksUniverseSpecialSave& tasksUniverseSpecial = Stored("TasksUniverseSpecial");
    class FrenzyMilestoneNormalSave& frenzyMilestoneNormal = Stored("FrenzyMilestone");
    class FrenzyMilestoneSpecialSave& frenzyMilestoneSpecial = Stored("FrenzyMilestoneSpecial");
    class RaceEventNormalSave& raceEventNormalSave = Stored("RaceEventNormal");
    class RaceEventSpecialSave& raceEventSpecialSave = Stored("RaceEventSpecialSave");
    class UserAnalyticSave& UserAnalytic = Stored("UserAnalytic");
    class EventLoopSave& EventLoop = Stored("EventLoop");
    class EventLoopSpecialSave& EventLoopSpecial = Stored("EventLoopSpecial");
    class SpendGem1Save& SpendGem1 = Stored("SpendGem1");
    class ThanksGivingSave& ThanksGiving = Stored("ThanksGiving");
    class HollyJollySave& HollyJolly = Stored("HollyJolly");
    class ValentineSave& Valentine = Stored("Valentine");
    class OldUniverseSave& OldUniverse = Stored("OldUniverseSave");
    class OldUniverseSpecialSave& OldUniverseSpecial = Stored("OldUniverseSpecial");
    class EasterSave& Easter = Stored("Easter");
    class MiniGameEasterSave& MiniGameEaster = Stored("MiniGameEaster");
    class HelloSummerSave& HelloSummer = Stored("HelloSummer");
    class MiniGameHelloSummerSave& MiniGameHelloSummer = Stored("MiniGameHelloSummer");
    class OperationSave& Operation = Stored("Operation");
    class TasksMainSave& TasksMain = Stored("TasksMain");

    // These have a variant for each kind of game; here is the one of the mode.
    class HumansSave* Human;
    class SpecialSave* Special;
    class CollectionSave* Collection;
    class UpgradesSave* Upgrade;
    class MachinesSave* Machine;
    class MultiplierSave* Multiplier;
    class TimeSave* Time;
    // The records of the journey to another world that is played; elsewhere the normal slot's. UniverseSlot
    // knows a journey as a whole, and also from the merge board.
    class UniverseSave* Universe;
    class LeaderBoardSave* LeaderBoard;
    class MilestoneUniverseSave* MilestoneUniverse;
    class TasksUniverseSave* TasksUniverse;
    class FrenzyMilestoneSave* FrenzyMilestone;
    class RaceEventSave* RaceEvent;

    // The kind of game that runs, and the one from which the player entered the merge board.
    GameMode Mode = GameMode::Normal, LastMode = GameMode::Normal;

    const std::vector<std::unique_ptr<BaseDataSave>>& All() const { return data; }

    // All records, stored or new.
    void Load();
    void Save();
    // Stores and copies all records, for the day when the store is damaged.
    void MakeCopy();
    // Repairs all records, and makes up for the day that turned while the game was closed.
    void Fix();
    void FixClock();  // see IClock
    // Forgets everything that is stored; the records themselves stay as they are until the next Load.
    void Clear();

    // --- What the player does, told to all records that count it (save/deeds.h).
    void Happened(Deed deed, double count = 1);
    void Earned(CurrencyType type, double value);
    void Spent(CurrencyType type, double value);

    // --- Rollovers. What they change is stored at once.
    void NextDay();
    void NextMap();  // after MapSave::NextLevel
    void ClearUniverse();
    void NextUniverse();
    void ClearUniverseSpecial();
    void NextUniverseSpecial();

    // The player leaves the restaurant that runs: from now on it earns by itself. Saves.
    void TimeOut();

    // --- A change of mode: ChangeMode, then Mode, then UpdateGameMode.
    void ChangeMode();      // takes leave of the old one
    void UpdateGameMode();  // the pointers above follow

    // --- The copy on the game's server. The first makes one of all records, the second puts one in their
    // place and stores it: close the restaurant first.
    class UserDataCloud GetNewUserDataCloud() const;
    void OverwriteCurrentUserData(const UserDataCloud& copy);
    // A record's text there. Empty when it can't be written.
    static std::string GetFileRawData(const BaseDataSave& record);
    // What can't be read changes nothing.
    void LoadFromRawData(BaseDataSave& record, const std::string& text);

  private:
    friend class BaseDataSave;
    DatasaveManager();
    ~DatasaveManager() override;
    // A record is made, of whatever class the line above asks for.
    struct New {
        DatasaveManager& records;
        const char* key;
        template <class Record>
        operator Record&() const;
    };
    New Stored(const char* key) { return {*this, key}; }
    void Follow();  // the mode
    void Open();
    void Remember();  // what lies in the store beside the records
    void Write(const BaseDataSave& record);
    // Takes a step with all records that have a mark, and saves each of them.
    template <class Mark>
    void Roll(void (Mark::*step)(), bool repair = false);
    void OnFocus(bool focus);
    void OnPause(bool pause);

    std::unique_ptr<SaveService> service;
    // The path under which the records lie, and the letters that hide them from a curious eye. No secret, but
    // every player has different ones.
    std::string path, password;
};
