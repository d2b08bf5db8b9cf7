#include "features/rewards/ui_unlock_chest.h"

#include "app/screens/main_game_scene.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "features/rewards/ui_chest.h"
#include "platform/screen/terms.h"
#include "save/chests_save.h"
#include "save/datasave_manager.h"

void UIUnlockChest::Show(std::any obj) {
    const ChestData* chest = DataManager::Save->Chest.GetReward();
    if (!chest) return;
    UIView::Show(std::move(obj));
    PostEvent<EventID::HideLeanUI>();
    type = chest->Type;
    std::string name(EnumName(type));
    txtName->SetTerm("Name_Chest/" + name);
    imgChest->Set("Chest", name);
    txtItem->Set(MathExtension::Show(chest->Value) + " " +
                 Terms::Translate(chest->Value <= 1 ? "Box" : "Boxes"));
}

void UIUnlockChest::Unlock() {
    if (!IsShow()) return;
    Hide();
    MainGameScene::S()->Show<UIChest>(ChestRequest{type, {this, &UIUnlockChest::CheckReward}});
}

void UIUnlockChest::CheckReward() {
    Show();
    if (!IsShow()) MainGameScene::S()->ShowStartPopup();
}
