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
    KeyedTable<std::string, TitleUpgradeEntity> TitleUpgrade;  // by UpgradeTarget::Key
    CustomerTable Customer;
    VehicleTable Vehicle;
    KeyedTable<TypeVip, VipEntity> Vip;
    KeyedTable<OutSideType, OutSideEntity> OutSide;
    KeyedTable<ChatType, ChatEntity> Chat;

    // --- Staff and what is collected.
    SpecialTable Special;
    ListTable<HelperEntity> Helper;
    ListTable<RandomNameEntity> RandomName;
    DishTable Dish;
    KeyedTable<::Rarity, RarityEntity> Rarity;
    ChestTable Chest;
    KeyedTable<ChestType, ChestEntity> Chest_Resource;  // chests of the universes
    ListTable<ResourceEntity> Resource;
    ZoneUniverseTable ZoneUniverse;

    // --- Texts and settings.
    KeyedTable<int, TitleNotificationEntity> Notification;  // by TitleNotificationEntity::KeyOf
    GeneralTable General;

    DatabaseManager();  // reads all tables; throws one clear sentence when the game can't do without a cell
};
