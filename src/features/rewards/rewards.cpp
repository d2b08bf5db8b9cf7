/*
 * Registers two HUD buttons and the popups for chests, equipment and gifts with the main game's
 * HUD and scene, which then create and show them by type.
 */
#include "features/rewards/rewards.h"

#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "features/rewards/ui_button_chest.h"
#include "features/rewards/ui_chest.h"
#include "features/rewards/ui_collection.h"
#include "features/rewards/ui_gift_infomation.h"
#include "features/rewards/ui_infor_chest.h"
#include "features/rewards/ui_infor_equipment.h"
#include "features/rewards/ui_loot.h"
#include "features/rewards/ui_unlock_chest.h"

void OfferRewards() {
    UIMainGame::Offer<UIButtonFreeChest>("btnFreeChest");
    UIMainGame::Offer<UIButtonCollection>("btnCollection");
    MainGameScene::Offer<UILoot, UIChest, UILootOpen, UIUnlockChest, UIInforChest, UIInforChestWooden,
                         UICollection, UIInforEquipment, UIGiftInfomation>();
    // Only the function's address is handed over here; the check itself belongs to the Reward step
    // of the scene's start.
    MainGameScene::OfferStart(MainGameScene::Start::Reward, &UIUnlockChest::CheckReward);
}
