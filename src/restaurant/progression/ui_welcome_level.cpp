/*
 * Greets the player in a restaurant with its picture and name, and on closing hands out a chest
 * that is due before it asks for the start popup. Open and the tutorial both lead to Hide.
 */
#include "restaurant/progression/ui_welcome_level.h"

#include "app/views/main_game_scene.h"
#include "core/tutorials.h"
#include "platform/store.h"
#include "save/datasave_manager.h"
#include "tables/database_manager.h"

void UIWelcomeLevel::Show(std::any obj) {
    UIView::Show(std::move(obj));
    const MapSave& map = DataManager::Save->Map;
    ShowRestaurant(*imgHouse, map.Zone, map.Level);
    txtLevel->Set(RestaurantName(map.Zone, map.Level));
    dishs->Set(DataManager::Base->ZoneB.Level());
    Tutorials::S().Init(95);
    Tutorials::S().Next(95, {1});
    Tutorials::S().RegisterNext(1, 1, {this, &UIWelcomeLevel::Hide});
}

void UIWelcomeLevel::Open() {
    Hide();
}

void UIWelcomeLevel::Hide() {
    // A second call must not ask for the start popup again.
    if (!IsShow()) return;
    UIView::Hide();
    MapSave& map = DataManager::Save->Map;
    // Clearing the flag before the save keeps the chest from being given twice.
    if (std::exchange(map.ChestDue, false)) {
        Store::Batch both;
        map.Save();
        MainGameScene::S()->Loot->Loot(map.Chest(), "Renovate", "Chest");
    }
    MainGameScene::S()->ShowStartPopup();
}
