/*
 * Offers the cheat window and a HUD button that opens it; being on DeviceManager's InBlackList is
 * what makes the button available here, not what forbids it.
 */
#include "features/developer/developer.h"

#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "app/services/device_manager.h"
#include "features/developer/ui_tool_cheat.h"

void OfferDeveloper() {
    UIMainGame::Offer("btnTool", {.Icon = "🛠️",
                                  .Side = HudSide::Right,
                                  .Rank = 100,
                                  .Condition = [] { return DeviceManager::S()->InBlackList; },
                                  .Open = [] { MainGameScene::S()->Show<UIToolCheat>(); }});
    MainGameScene::Offer<UIToolCheat>();
}
