#include "features/rewards/ui_button_chest.h"

#include "app/screens/main_game_scene.h"
#include "app/services/ads_manager.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "features/rewards/ui_chest.h"
#include "features/rewards/ui_collection.h"
#include "features/rewards/ui_infor_equipment.h"
#include "features/rewards/ui_loot.h"
#include "platform/devices/store.h"
#include "platform/screen/terms.h"
#include "save/datasave_manager.h"

// --- The free chest.

void UIButtonFreeChest::OnCreate() {
    UIButton::OnCreate();
    Host().SetActive(false);
    if (DataManager::Save->Mode != GameMode::Normal) return;
    Tutorials::S().RegisterInit(Lesson::Chest, {this, &UIButtonFreeChest::ShowHand});
    RegisterListener<EventID::StartGameSuccess>({this, &UIButtonFreeChest::OnStartGameSuccess});
    RegisterListener<EventID::ChangeKey>({this, &UIButtonFreeChest::UpdateIcon});
}
void UIButtonFreeChest::OnStartGameSuccess() {
    tick.RegisterTick();
    if (!Tutorials::S().IsComplete(Lesson::Chest))
        MainGameScene::S()->WhenClear({this, &UIButtonFreeChest::Teach});
}
// After the chests that he has won.
void UIButtonFreeChest::Teach() {
    if (DataManager::Save->Chest.GetReward())
        MainGameScene::S()->WhenClear({this, &UIButtonFreeChest::Teach});
    else
        Tutorials::S().Init(Lesson::Chest);
}

bool UIButtonFreeChest::IsFree() const {
    return Tutorials::S().Current() == Lesson::Chest ||
           DataManager::Save->Chest.LastOpenTime <= DateTimeStatic::UtcNow();
}

void UIButtonFreeChest::UpdateIcon() {
    if (!Tutorials::S().IsComplete(Lesson::Chest) && Tutorials::S().Current() != Lesson::Chest) return;
    const ChestsSave& chests = DataManager::Save->Chest;
    const double keys = DataManager::Save->User.Keys[KeyType::Wooden];
    const bool ad = chests.Ads >= 1 && chests.LastOpenAdsTime <= DateTimeStatic::UtcNow();
    Host().SetActive(IsFree() || keys >= 1 || ad);
    Host().Get<Button>()->SetLabel(IsFree()    ? Terms::Translate("Free")
                                   : keys >= 1 ? "🗝️ " + MathExtension::Show(keys)
                                               : "🎬 " + Terms::Translate("Free"));
}

void UIButtonFreeChest::OnClick() {
    if (MainGameScene::S()->IsShow<UIChest>()) return;
    DatasaveManager& records = *DataManager::Save;
    bool free = IsFree();
    if (!free && records.User.Keys[KeyType::Wooden] < 1)
        return AdsManager::S().ShowRewardedAd({this, &UIButtonFreeChest::OpenWithAds}, "R_UnlockChest");
    {
        Store::Batch all;
        if (!free) records.User.DecreaseKey(KeyType::Wooden, 1);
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
    MainGameScene::S()->Show<UIChest>(ChestRequest{ChestType::Wooden});
    UpdateIcon();
}

// --- The collection.

void UIButtonCollection::OnCreate() {
    UIButton::OnCreate();
    Tutorials::S().RegisterInit(Lesson::Collection, {this, &UIButtonCollection::ShowHand});
    RegisterListener<EventID::StartGameSuccess>({this, &UIButtonCollection::OnStartGameSuccess});
    evtOpenChestSuccess.AddListener({this, &UIButtonCollection::OnStartGameSuccess});
}
void UIButtonCollection::OnStartGameSuccess() {
    bool known = Tutorials::S().IsComplete(Lesson::Collection);
    Host().SetActive(known);
    if (!known) MainGameScene::S()->WhenClear({this, &UIButtonCollection::Teach});
}
void UIButtonCollection::Teach() {
    Tutorials::S().Init(Lesson::Collection);
}
void UIButtonCollection::OnClick() {
    Tutorials::S().Next(Lesson::Collection, {1});
    CollectionSave& collection = *DataManager::Save->Collection;
    if (collection.NewEquipment) collection.SetNew(false);
    if (auto* badge = Host().Get<UINotiCollection>()) badge->UpdateNoti();
    MainGameScene::S()->Show<UICollection>();
}

void UINotiCollection::OnCreate() {
    RegisterListener<EventID::ChangeCurrency>({this, &UINoti::UpdateNoti});
    evtLevelUpEquip.AddListener({this, &UINoti::UpdateNoti});
    evtLootReward.AddListener({this, &UINoti::UpdateNoti});
    evtOpenChestSuccess.AddListener({this, &UINoti::UpdateNoti});
}
bool UINotiCollection::HasNoti() {
    const CollectionSave& collection = *DataManager::Save->Collection;
    return collection.NewEquipment ||
           std::ranges::any_of(collection.Equipment.Keys(), &UIInforEquipment::CanLevelUp);
}
