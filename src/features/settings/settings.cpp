/*
 * Offers the gear button and the settings windows at program start, and listens for upgraded
 * machines and opened dishes. Those two moments decide when to ask for a rating or to show the
 * Discord window, and both requests wait until the scene is clear.
 */
#include "features/settings/settings.h"

#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "app/services/links.h"
#include "core/channels.h"
#include "core/constant.h"
#include "core/tutorials.h"
#include "features/settings/ui_button_setting.h"
#include "features/settings/ui_language.h"
#include "features/settings/ui_rate.h"
#include "features/settings/ui_setting.h"
#include "features/settings/ui_update.h"
#include "restaurant/floor/records.h"
#include "restaurant/floor/registries.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "tables/datalive_manager.h"

namespace {
void AskForRating(MainGameScene* scene) {
    if (Tutorials::S().IsComplete(Lesson::Rate) || Links::Get().Store.empty()) return;
    // The player's finger may still lie on a button.
    scene->WhenClear({scene, [scene] {
                          // Tested again, since the lesson may have been completed between the
                          // request and the moment the scene is clear.
                          if (Tutorials::S().IsComplete(Lesson::Rate)) return;
                          Tutorials::S().Mark(Lesson::Rate);
                          scene->Show<UIRate>();
                      }});
}

// Moments at which the player is likely to be content.
void OnUpgrade(const MachineData& station) {
    const MapSave& map = DataManager::Save->Map;
    // The level is compared for equality, so only the upgrade that reaches NotiRate counts, not
    // the later ones. Other stations count when all machines are at their highest level, on the
    // levels in ShowRateLevel.
    const bool favourite = map.Zone == 0 && map.Level == 1 && station.Dish.Id == 2 &&
                           station.Level == DataManager::Live->GameConfig.NotiRate;
    if (favourite || (Constant::ShowRateLevel.Has(map.Level) && Registry::Machines.CheckAllLevelMax()))
        AskForRating(MainGameScene::S());
}
void OnOpen(int) {
    const DatasaveManager& records = *DataManager::Save;
    // The two requests exclude each other: the rating needs CountOpen() to be at most 1, the
    // Discord window needs more.
    const bool second = records.Machine->CountOpen() > 1;
    if (!second && records.Map.Level == 0 && records.Map.Zone > 0) AskForRating(MainGameScene::S());
    if (second && records.Mode == GameMode::Normal && records.Map.Zone == 1 && records.Map.Level == 1 &&
        !records.General.Discord)
        MainGameScene::S()->WhenClear(
            {MainGameScene::S(), [] { MainGameScene::S()->Show<UIDiscordJoin>(); }});
}
}  // namespace

void OfferSettings() {
    MainGameScene::OfferPart([](MainGameScene& scene) {
        evtUpgradeMachine.AddListener({&scene, &OnUpgrade});
        evtOpenDish.AddListener({&scene, &OnOpen});
    });
    UIMainGame::Offer<UIButtonSetting>("btnSetting");
    MainGameScene::Offer<UISetting, UILanguage, UIPause, UIRate, UIDiscordJoin, UIUpdate, UIATT>();
}
