#pragma once
#include "tables/data_manager.h"
#include "tables/dish_table.h"
#include "tables/event_tables.h"
#include "tables/general_table.h"
#include "tables/item_rows.h"
#include "tables/look_tables.h"
#include "tables/shop_tables.h"
#include "tables/special_table.h"
#include "tables/world_rows.h"
#include "tables/zone_table.h"
#include "tables/zone_universe_table.h"

// All configuration tables. Loaded once: rows never change and stay where they are, so anybody may keep them.
class DatabaseManager : public ShopTables, public EventTables {
  public:
    // Sets DataManager::Base. Throws one clear sentence when a table is missing.
    static void Init();

    // --- Restaurants and who comes there.
    ZoneTable ZoneB;
    TitleUpgradeTable TitleUpgrade;
    CustomerTable Customer;
    VehicleTable Vehicle;
    VipTable Vip;
    OutSideTable OutSide;
    ChatTable Chat;

    // --- Staff and what is collected.
    SpecialTable Special;
    HelperTable Helper;
    DishTable Dish;
    RarityTable Rarity;
    ChestTable Chest;
    KeyedTable<DB_Chest_Resource, ChestEntity, &ChestEntity::Type> Chest_Resource;  // of the universes
    ResourceTable Resource;
    ZoneUniverseTable ZoneUniverse;

    // --- Texts and settings.
    NotificationTable Notification;
    GeneralTable General;

    DatabaseManager();  // reads all tables; throws one clear sentence when the game can't do without a cell
};
