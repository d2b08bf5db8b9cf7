#include "features/rewards/ui_fill_chest_wooden.h"

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "platform/screen/terms.h"
#include "save/chests_save.h"
#include "save/datasave_manager.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

void UIFillChestWooden::Set() {
    const ChestsSave& chests = DataManager::Save->Chest;
    const int needed = DataManager::Live->GameConfig.MilestoneChestWooden;
    bool max = chests.Level >= static_cast<int>(DataManager::Base->Chest.List.size()) - 1;
    fill->SetText(max ? Terms::Translate("Max")
                      : Format("Lv.{0}    {1}/{2}", {chests.Level + 1, chests.Count, needed}));
    fill->Set(max ? 1 : static_cast<float>(chests.Count) / static_cast<float>(needed));
}

void UIFillChestWooden::ShowPopupInfor() {
    MainGameScene::S()->Show<UIInforChest>({ChestType::Wooden});
}
