/*
 * Offers the next chest that waits in the save, and does not appear without one. Unlock opens it
 * and passes Show as the callback, so the window returns for the chest after it.
 */
#include "features/rewards/ui_unlock_chest.h"

#include "core/math_extension.h"
#include "core/observer.h"
#include "platform/screen/terms.h"
#include "save/datasave_manager.h"
#include "save/shop/chests_save.h"

void UIUnlockChest::Show() {
    const ChestsSave& chests = DataManager::Save->Chest;
    const ChestData* chest = chests.GetReward();
    if (!chest) chest = chests.Rewards.Find(ChestType::Season);  // these come last
    if (!chest || chest->Value < 1) return;
    UIView::Show();
    PostEvent<EventID::HideLeanUI>();
    type = chest->Type;
    std::string name(EnumName(type));
    txtName->SetTerm("Name_Chest/" + name);
    imgChest->Set("Chest", name);
    txtItem->Set(MathExtension::Show(chest->Value) + " " +
                 Terms::Translate(chest->Value <= 1 ? "Box" : "Boxes"));
}

void UIUnlockChest::Unlock() {
    // Once the window is hidden, a further tap must not open another chest.
    if (!IsShow()) return;
    Hide();
    MainGameScene::S()->Show<UIChest>({type, {this, &UIUnlockChest::Show}});
}
