#include "features/shop/sections.h"

#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/shop.h"
#include "core/math_extension.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "save/chests_save.h"
#include "save/currency_utils.h"
#include "save/datasave_manager.h"
#include "tables/database_manager.h"

namespace {
const ChestEntity& RowOf(ChestType type) {
    return *DataManager::Base->Chest.Dictionary.Find(type);
}
bool Normal() {
    return DataManager::Save->Mode == GameMode::Normal;
}
Deal Chest(ChestType type, LootData price) {
    return {.Price = std::move(price),
            .Rewards = {ChestData{type, 1}},
            .Location = type == ChestType::Season ? "Recruitment" : "Chest",
            .LocationId = type == ChestType::Season ? "" : std::string(EnumName(type))};
}
}  // namespace

void ShopSection::Open(ChestType type) {
    MainGameScene* scene = MainGameScene::S();
    scene->Hide<UIShop>();
    const ShopStatus status = Status;
    scene->Show<UIChest>({type, {scene, [scene, status] {
                                     // After his first special he meets him, not the shop.
                                     if (Tutorials::S().IsComplete(Lesson::UseRecruit))
                                         scene->Show<UIShop>({status});
                                 }}});
}

// --- The season.

bool UIRecruitmentSeason::Teaching() {
    return Tutorials::S().Current() == Lesson::Recruit;
}

bool UIRecruitmentSeason::Offers() const {
    return Normal() && (Tutorials::S().IsComplete(Lesson::Recruit) || Teaching()) &&
           DataManager::Save->Chest.GetSeason().Id != -1;
}

void UIRecruitmentSeason::Fill() {
    ChestsSave& chests = DataManager::Save->Chest;
    chests.InitSeasonTime();
    const std::string special = std::to_string(chests.GetSeason().Id),
                      name = Terms::Translate(Utils::OfMode("Name_Special/" + special));
    txtName->Set(name);
    figure->Set(chests.GetSeason().Id);
    txtTime->Run(chests.LastSeasonTime, {this, &UIRecruitmentSeason::NextSeason});
    txtDesc->Set(Terms::Translate("Desc Season Chest", {chests.CountRewardSeason}));
    txtDesc2->Set(Terms::Translate("Desc Season Chest 2", {chests.CountSpecialSeason, name}));
    btnFree->SetActive(Teaching());
    const Callback<> open(this, &UIRecruitmentSeason::OpenSeason);
    buttonKey->Sell(Chest(ChestType::Season, KeyData{KeyType::Season, 1}), open);
    btnBuy->Sell(Chest(ChestType::Season, *RowOf(ChestType::Season).Own.Price), open);
    btnBuy->SetActive(!Teaching());
    if (Teaching()) buttonKey->SetActive(false);
}

void UIRecruitmentSeason::NextSeason() {
    DataManager::Save->Chest.NextSeasonTime();
    Fill();
}

void UIRecruitmentSeason::BuyFree() {
    if (!Teaching()) return;
    Store::Batch all;  // the chest is opened, or the lesson goes on
    DataManager::Save->Chest.ReciveReward({ChestType::Season, 1});
    Tutorials::S().Next(Lesson::Recruit, {1, 2, 3});
    OpenSeason();
}

void UIRecruitmentSeason::Infor() {
    MainGameScene::S()->Show<UIInforChest>({ChestType::Season});
}

// --- All other chests.

bool UIChests::Offers() const {
    return Normal();
}

void UIChests::Fill() {
    txtDesc->Set(Terms::Translate("Desc Golden Chest", {DataManager::Save->Chest.CountEquipmentGolden}));
    items->Set({{ChestType::Silver}, {ChestType::Golden}});
}

void UIChestItem::Set(const ChestOnSale& chest) {
    type = chest.Type;
    const std::string name(EnumName(type));
    txtName->SetTerm("Name_Chest/" + name);
    imgIcon->Set("Chest", name);
    txtItem->Set(std::to_string(RowOf(type).Amount) + " " + Terms::Translate("Item"));
    const Callback<> open(this, &UIChestItem::Open);
    buttonKey->Sell(Chest(type, KeyData{static_cast<KeyType>(type), 1}), open);
    btnBuy->Sell(Chest(type, *RowOf(type).Own.Price), open);
    btnBuy->SetActive(!buttonKey->Host().ActiveSelf());
}

void UIChestItem::Open() {
    Above<UIChests>()->Open(type);
}

void UIChestItem::OnClick() {
    MainGameScene::S()->Show<UIInforChest>({type});
}

// --- Boosts.

bool UIBoosts::Offers() const {
    return Tutorials::S().IsComplete(Lesson::Shop) || Tutorials::S().Current() == Lesson::Shop;
}

void UIBoosts::Fill() {
    btnFree->SetActive(!Tutorials::S().IsComplete(Lesson::Shop));
    const CurrencyData gift = UIBoostItem::PileOfCoins();
    btnFree->SetPrice("Currency", Utils::GetCurrency(gift.Type), "+" + MathExtension::Show(gift.Value));
    items->Set({{BoostGood::Coins, true}, {BoostGood::BoosterX2, true}, {BoostGood::BoosterX5, true}});
}

void UIBoosts::BuyFree() {
    if (Tutorials::S().Current() != Lesson::Shop) return;
    const CurrencyData coins = UIBoostItem::PileOfCoins();
    Store::Batch all;  // the coins are his and the lesson is over, or neither
    Loot::Give({coins}, "Boost", "0");
    MainGameScene::S()->Fix->Fly(coins, {.Start = &btnFree->Host()});
    Tutorials::S().Next(Lesson::Shop, {1, 2, 3});
    Fill();
}
