#pragma once
// All of the player's records, found from everywhere:
//
//     auto& user = DataManager::Save->User;
//     user.AddCurrency(CurrencyType::Coin, 10, "CustomerTip", "Payment");
//     user.Save();
//
// Records with a variant for each kind of game are reached by pointers, which follow the mode.
#include "core/save_service.h"
#include "save/boost_save.h"
#include "save/chests_save.h"
#include "save/collection_save.h"
#include "save/general_save.h"
#include "save/helper_save.h"
#include "save/humans_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/remote_config_save.h"
#include "save/special_save.h"
#include "save/tasks_save.h"
#include "save/time_save.h"
#include "save/tutorial_save.h"
#include "save/upgrades_save.h"
#include "save/user_analytic_save.h"
#include "save/user_save.h"
#include "tables/data_manager.h"

class DatasaveManager : public Owner {
  public:
    // Opens the store, unless it is open, and loads the records. Tables and tuning values are there already.
    // Sets DataManager::Save.
    static void Init();

    RemoteConfigSave RemoteConfig;
    GeneralSave General;
    TutorialSave Tutorial;
    UserSave User;
    MapSave Map;
    HelperSave Helper;
    ChestsSave Chest;
    DailySave DailyLotto;
    UserAnalyticSave UserAnalytic;
    EventLoopSave EventLoop;
    EventLoopSpecialSave EventLoopSpecial;
    OperationSave Operation;
    TasksMainSave TasksMain;

    // Those of the mode.
    HumansSave* Human = &human;
    SpecialSave* Special = &special;
    CollectionSave* Collection = &collection;
    UpgradesSave* Upgrade = &upgrade;
    MachinesSave* Machine = &machine;
    MultiplierSave* Multiplier = &multiplier;
    TimeSave* Time = &time;

    // The kind of game that runs, and the one from which the player entered the merge board.
    GameMode Mode = GameMode::Normal, LastMode = GameMode::Normal;

    // All records, stored or new.
    void Load();
    void Save();
    // Repairs all records, and makes up for the day that turned while the game was closed.
    void Fix();
    // Forgets everything that is stored; the records themselves stay as they are until the next Load.
    void Clear();

    // --- Rollovers. What they change is stored at once.
    void NextDay();
    void NextMap();  // after MapSave::NextLevel
    void ClearUniverse();
    void NextUniverse();
    void ClearUniverseSpecial();
    void NextUniverseSpecial();

    // --- A change of mode: ChangeMode, then Mode, then UpdateGameMode.
    void ChangeMode();      // takes leave of the old one
    void UpdateGameMode();  // the pointers above follow

    // --- A record's text for the cloud copy. Empty when it can't be written.
    static std::string GetFileRawData(const BaseDataSave& record);
    // What can't be read changes nothing.
    void LoadFromRawData(BaseDataSave& record, const std::string& text);

  private:
    friend class BaseDataSave;
    DatasaveManager();
    void Open();
    void Remember();  // what lies in the store beside the records
    void Load(SaveService& from);
    void Write(const BaseDataSave& record) { service->Save(record.key, record); }
    // Takes a step with all records that have a mark, and saves each of them.
    template <class Mark>
    void Roll(void (Mark::*step)(), bool repair = false);
    void OnFocus(bool focus);
    void OnPause(bool pause);

    std::vector<BaseDataSave*> data;  // in the order in which they are loaded, repaired and rolled over
    std::unique_ptr<SaveService> service;
    // Under which the records lie, and the letters that hide them from a curious eye. No secret, but every
    // player has his own.
    std::string path, password;

    HumansNormalSave human;
    HumansUniverseSave humanUniverse;
    HumansUniverseSpecialSave humanUniverseSpecial;
    SpecialNormalSave special;
    SpecialUniverseSave specialUniverse;
    SpecialUniverseSpecialSave specialUniverseSpecial;
    CollectionNormalSave collection;
    CollectionUniverseSave collectionUniverse;
    CollectionUniverseSpecialSave collectionUniverseSpecial;
    UpgradesNormalSave upgrade;
    UpgradesUniverseSave upgradeUniverse;
    UpgradesUniverseSpecialSave upgradeUniverseSpecial;
    MachinesNormalSave machine;
    MachinesUniverseSave machineUniverse;
    MachinesUniverseSpecialSave machineUniverseSpecial;
    MultiplierSave multiplier;
    MultiplierUniverseSave multiplierUniverse;
    MultiplierUniverseSpecialSave multiplierUniverseSpecial;
    TimeNormalSave time;
    TimeUniverseSave timeUniverse;
    TimeUniverseSpecialSave timeUniverseSpecial;
};
