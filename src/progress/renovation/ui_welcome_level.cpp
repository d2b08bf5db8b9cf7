#include "progress/renovation/ui_welcome_level.h"

#include <algorithm>

#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "save/datasave_manager.h"
#include "save/granting.h"
#include "save/map_save.h"
#include "tables/database_manager.h"

void UIWelcomeLevel::CheckWellcome(MainGameScene& scene) {
    const MapSave& map = DataManager::Save->Map;
    // He may have left before he got what is due.
    bool due = std::ranges::any_of(map.Due, &Granting::Keeps);
    if (DataManager::Save->Mode == GameMode::Normal && !map.IsFirst() && (map.FirtsMap || due))
        scene.Show<UIWelcomeLevel>();
}

void UIWelcomeLevel::Show() {
    UIView::Show();
    Tutorials::S().Mark(Lesson::EventsSpecial);
    Tutorials::S().RegisterNext(Lesson::OpenStation, 1, {this, &UIWelcomeLevel::Hide});
}

void UIWelcomeLevel::Fill() {
    const MapSave& map = DataManager::Save->Map;
    ShowRestaurant(*imgHouse, map.Zone, map.Level);
    txtLevel->Set(RestaurantName(map.Zone, map.Level));
    dishs->Set(DataManager::Base->ZoneB.Level());
}

void UIWelcomeLevel::Open() {
    Hide();
}

// Chests wait until there is a place to keep them.
void UIWelcomeLevel::GiveDue() {
    MapSave& map = DataManager::Save->Map;
    auto given = std::ranges::partition(map.Due, [&](auto& reward) { return !Granting::Keeps(reward); });
    std::vector<LootData> rewards(given.begin(), given.end());
    map.Due.erase(given.begin(), given.end());
    Store::Batch both;
    map.Save();
    Loot::Fly(Loot::Give(rewards, "Renovate", "Chest"));
}

void UIWelcomeLevel::Hide() {
    if (!IsShow()) return;
    UIView::Hide();
    GiveDue();
}
