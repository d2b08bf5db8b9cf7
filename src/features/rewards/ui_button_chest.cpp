#include "features/rewards/ui_button_chest.h"

#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/services/ads_manager.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "features/rewards/ui_chest.h"
#include "features/rewards/ui_collection.h"
#include "features/rewards/ui_infor_equipment.h"
#include "platform/devices/store.h"
#include "platform/screen/terms.h"
#include "save/chests_save.h"
#include "save/collection_save.h"
#include "save/datasave_manager.h"
#include "save/user_save.h"

// --- The free chest.

namespace {
enum class Way { None, Free, Key, Ad };

// The cheapest way to a wooden chest at the moment; in its lesson it is free.
Way ToChest() {
    const ChestsSave& chests = DataManager::Save->Chest;
    const DateTime now = DateTimeStatic::UtcNow();
    return Tutorials::S().Current() == Lesson::Chest || chests.LastOpenTime <= now ? Way::Free
           : DataManager::Save->User.Keys[KeyType::Wooden] >= 1                    ? Way::Key
           : chests.Ads >= 1 && chests.LastOpenAdsTime <= now                      ? Way::Ad
                                                                                   : Way::None;
}
}  // namespace

UIButtonFreeChest::UIButtonFreeChest()
    : UIButton({.Icon = "Chest/Wooden",
                .Side = HudSide::Right,
                .Rank = 2,
                .Paint = Theme::Yellow,
                .Modes = {GameMode::Normal},
                .Lesson = Lesson::Chest,
                .Hands = {Lesson::Chest},
                .Teach = [] { return !DataManager::Save->Chest.GetReward(); },  // after those he has won
                .Condition = [] { return ToChest() != Way::None; },
                .Looks = {EventID::ChangeKey}}) {}

void UIButtonFreeChest::Look() {
    UIButton::Look();
    switch (ToChest()) {
        case Way::Key:
            return SetLabel("🗝️ " + MathExtension::Show(DataManager::Save->User.Keys[KeyType::Wooden]));
        case Way::Ad:
            return SetLabel("🎬 " + Terms::Translate("Free"));
        default:
            SetLabel(Words::Term("Free"));
    }
}

void UIButtonFreeChest::OnClick() {
    if (MainGameScene::S()->IsShow<UIChest>()) return;
    const Way way = ToChest();
    if (way == Way::None) return;
    if (way == Way::Ad)
        return AdsManager::S().ShowRewardedAd({this, &UIButtonFreeChest::OpenWithAds}, "R_UnlockChest");
    DatasaveManager& records = *DataManager::Save;
    {
        Store::Batch all;
        if (way == Way::Key) records.User.DecreaseKey(KeyType::Wooden, 1);
        records.User.Save();
        records.Chest.NextOpenTime();
        records.Chest.ReciveChest();
        Open();
    }
    Tutorials::S().Next(Lesson::Chest, {1});
}
void UIButtonFreeChest::OpenWithAds() {
    Store::Batch all;
    DataManager::Save->Chest.OpenAds();
    Open();
}
void UIButtonFreeChest::Open() {
    DataManager::Save->Chest.ReciveReward({ChestType::Wooden, 1});
    MainGameScene::S()->Show<UIChest>({ChestType::Wooden});
    Look();
}

// --- The collection.

UIButtonCollection::UIButtonCollection()
    : UIButton({.Icon = "📖",
                .Label = "Collection",
                .Side = HudSide::Below,
                .Rank = 1,
                .Paint = Theme::Cream,
                .Lesson = Lesson::Collection,
                .Hands = {Lesson::Collection},
                .Teach = [] { return true; },
                .Open =
                    [] {
                        CollectionSave& collection = *DataManager::Save->Collection;
                        if (collection.NewEquipment) collection.SetNew(false);
                        MainGameScene::S()->Show<UICollection>();
                    }}) {}

UINotiCollection::UINotiCollection()
    : UINoti(
          [] {
              const CollectionSave& collection = *DataManager::Save->Collection;
              return collection.NewEquipment ||
                     std::ranges::any_of(collection.Equipment.Keys(), &UIInforEquipment::CanLevelUp);
          },
          {EventID::ChangeCurrency, evtLevelUpEquip, evtLootReward, evtOpenChestSuccess}) {}
