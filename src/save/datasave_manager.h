#pragma once
// All of the player's records, found from everywhere:
//
//     auto& user = DataManager::Save->User;
//     user.AddCurrency(CurrencyType::Coin, 10, "CustomerTip", "Payment");
//     user.Save();
//
// Records with a variant for each kind of game are reached by pointers, which follow the mode.
#include "save/boost_save.h"
#include "save/general_save.h"
#include "save/helper_save.h"
#include "save/humans_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/remote_config_save.h"
#include "save/special_save.h"
#include "save/tasks_save.h"
#include "save/time_save.h"
#include "save/upgrades_save.h"
#include "save/user_analytic_save.h"
#include "save/user_save.h"
#include "tables/data_manager.h"

class DatasaveManager {
  public:
    RemoteConfigSave RemoteConfig;
    GeneralSave General;
    UserSave User;
    MapSave Map;
    HelperSave Helper;
    DailySave DailyLotto;
    UserAnalyticSave UserAnalytic;
    EventLoopSave EventLoop;
    EventLoopSpecialSave EventLoopSpecial;
    OperationSave Operation;
    TasksMainSave TasksMain;

    // Those of the mode.
    HumansSave* Human = &human;
    SpecialSave* Special = &special;
    UpgradesSave* Upgrade = &upgrade;
    MachinesSave* Machine = &machine;
    MultiplierSave* Multiplier = &multiplier;
    TimeSave* Time = &time;

    // The kind of game that runs, and the one from which the player entered the merge board.
    GameMode Mode = GameMode::Normal, LastMode = GameMode::Normal;

  private:
    HumansNormalSave human;
    HumansUniverseSave humanUniverse;
    HumansUniverseSpecialSave humanUniverseSpecial;
    SpecialNormalSave special;
    SpecialUniverseSave specialUniverse;
    SpecialUniverseSpecialSave specialUniverseSpecial;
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
