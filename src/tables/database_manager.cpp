#include "tables/database_manager.h"

#include "tables/names.h"

void DatabaseManager::Init() {
    static const DatabaseManager tables;
    DataManager::Base = &tables;
}

DatabaseManager::DatabaseManager() {
    ZoneB.GetDatabase();
    LoadTable("TitleUpgrade", TitleUpgrade.Dictionary, &TitleUpgradeEntity::Key);
    Customer.GetDatabase();
    Vehicle.GetDatabase();
    LoadTable("Vip", Vip.Dictionary, &VipEntity::Type);
    LoadTable("OutSide", OutSide.Dictionary, &OutSideEntity::Type);
    LoadTable("Chat", Chat.Dictionary, &ChatEntity::Type);

    Special.GetDatabase();
    LoadTable("Helper", Helper.List);
    LoadTable("Dish", Dish.Dictionary, &DishEntity::Id);
    LoadTable("Rarity", Rarity.Dictionary, &RarityEntity::Rarity);
    LoadTable("Chest", Chest.Dictionary, &ChestEntity::Type);
    LoadTable("Gacha", Chest.List);
    LoadTable("Chest_Resource", Chest_Resource.Dictionary, &ChestEntity::Type);
    LoadTable("Resource", Resource.List);
    ZoneUniverse.GetDatabase();

    LoadTable("Notification", Notification.Dictionary, &TitleNotificationEntity::Key);
    General.GetDatabase();
    DB_Language();
    DB_RandomName();
}
