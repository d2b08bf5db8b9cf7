/*
 * Defines two HUD buttons, mostly through the settings they pass to UIButton. The free chest
 * button gets a wooden chest through WoodenChest and shows the chest screen when that calls back.
 * The collection button clears the mark for new equipment and opens the collection.
 */
#include "features/rewards/ui_button_chest.h"

#include "app/blocks/wooden_chest.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "features/rewards/ui_chest.h"
#include "features/rewards/ui_collection.h"
#include "features/rewards/ui_infor_equipment.h"
#include "save/datasave_manager.h"
#include "save/purse/user_save.h"
#include "save/shop/chests_save.h"
#include "save/staff/collection_save.h"

// --- The free chest.

UIButtonFreeChest::UIButtonFreeChest()
    : UIButton(
          {.Icon = "Chest/Wooden",
           .Side = HudSide::Right,
           .Rank = 2,
           .Paint = Theme::Yellow,
           .Modes = {GameMode::Normal},
           .Lesson = Lesson::Chest,
           .Hands = {Lesson::Chest},
           .Says = "A free chest comes here again and again!",
           .Teach = [] { return !DataManager::Save->Chest.GetReward(); },  // chests that were won go first
           .Condition = [] { return WoodenChest::Now() != WoodenChest::Way::None; },
           .Tells = &WoodenChest::Label,
           .Looks = {EventID::ChangeKey}}) {}

void UIButtonFreeChest::OnClick() {
    // UIChest::Show returns at once while it is on screen, so a chest taken now would not be
    // shown.
    if (MainGameScene::S()->IsShow<UIChest>()) return;
    WoodenChest::Take({this, &UIButtonFreeChest::Open});
    EndHand();
}

// Runs as the callback of Take and not straight from the tap, because the chest may first cost a
// key or an ad.
void UIButtonFreeChest::Open() {
    MainGameScene::S()->Show<UIChest>({ChestType::Wooden});
    Look();
}

// --- The collection.

namespace {
// Either sign is enough. The flag goes out when the collection is opened, but a piece that can
// level up keeps the news alight until it no longer can.
bool HasNews() {
    const CollectionSave& collection = *DataManager::Save->Collection;
    return collection.NewEquipment ||
           std::ranges::any_of(collection.Equipment.Keys(), &UIInforEquipment::CanLevelUp);
}
}  // namespace

UIButtonCollection::UIButtonCollection()
    : UIButton({.Icon = "📖",
                .Label = "Collection",
                .Side = HudSide::Below,
                .Rank = 1,
                .Paint = Theme::Cream,
                .Lesson = Lesson::Collection,
                .Hands = {Lesson::Collection},
                .Says = "Your kitchen things are in here!",
                .Teach = [] { return true; },
                .News = &HasNews,
                .NewsAt = {EventID::ChangeCurrency, EventID::ReciveEquipment, evtLevelUpEquip, evtLootReward,
                           evtOpenChestSuccess},
                .Open =
                    [] {
                        CollectionSave& collection = *DataManager::Save->Collection;
                        // The test spares a call to SetNew when there is no mark to clear.
                        if (collection.NewEquipment) collection.SetNew(false);
                        MainGameScene::S()->Show<UICollection>();
                    }}) {}
