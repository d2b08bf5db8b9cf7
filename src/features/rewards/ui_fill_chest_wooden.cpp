#include "features/rewards/ui_fill_chest_wooden.h"

#include "app/blocks/wooden_chest.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"

void UIFillChestWooden::Set() {
    WoodenChest::ShowLevel(*fill);
}

void UIFillChestWooden::ShowPopupInfor() {
    MainGameScene::S()->Show<UIInforChestWooden>();
}
