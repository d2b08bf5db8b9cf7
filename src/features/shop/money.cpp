#include "features/shop/money.h"

#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/services/ads_manager.h"
#include "core/date_time.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/shop_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
const GameConfig& Config() {
    return DataManager::Live->GameConfig;
}
bool Normal() {
    return DataManager::Save->Mode == GameMode::Normal;
}
}  // namespace

// --- Packages.

void UIPackage::OnCreate() {
    RegisterListener<EventID::PurchaseRewardSuccess>({this, &UIPackage::OnBought});
}

std::vector<OnOffer> UIPackage::Now() {
    using enum PackageType;
    const ShopSave& shop = DataManager::Save->Shop;
    std::vector<OnOffer> now;
    now.push_back(PackageOffer::OfStart());
    if (shop.CountAllProfit == 0) now.push_back(X2Profit);
    for (PackageType type : {ClosetPack, RemoveAllAds})
        if (shop.CanBuy(type)) now.push_back(type);
    for (OfferType box : {OfferType::SmallBox, OfferType::BigBox}) now.push_back(box);
    return now;
}

bool UIPackage::Offers() const {
    return Normal() && Tutorials::S().IsComplete(Lesson::Shop);
}

void UIPackage::Fill() {
    sc->Set(Now());
}

void UIPackage::OnBought(const std::string&) {
    if (Host().ActiveInScene()) Fill();
}

// --- Diamonds.

void UIGemItem::Set(const GemEntity& gem) {
    imgIcon->Set("Gem", std::to_string(gem.Index));
    txtQuantity->Set(std::to_string(gem.Quantity));
    btnBuy->SellProduct(gem.Product);
}

void UIGem::Fill() {
    items->Set(DataManager::Base->Gem.List);
}

void UIPopupGem1::Init() {
    RegisterListener<EventID::PurchaseRewardSuccess>({this, &UIPopupGem1::OnBought});
}

void UIPopupGem1::Fill() {
    const GemEntity& gem = DataManager::Base->Gem.List.front();
    imgGem->Set("Gem", "0");
    txtGem->Set(std::to_string(gem.Quantity));
    btnBuy->SellProduct(gem.Product);
}

void UIPopupGem1::OnBought(const std::string&) {
    Hide();
}

void UIPopupGem1::GotoShop() {
    if (!Tutorials::S().IsComplete(Lesson::Shop)) return Toast("Please unlock Shop");
    Hide();
    MainGameScene::S()->Show<UIShop>({ShopStatus::Gem});
}

// --- Gifts for those who have bought ads away.

void UIItemPremiumExclusive::Set(const PremiumGift& gift) {
    imgIcon->Set("Currency", "Diamond");
    txtAmount->Set(std::to_string(Config().DiamonRewardsShops[static_cast<size_t>(gift.Id)]));
    objLock->SetActive(DataManager::Save->General.Reward);
    objComplete->SetActive(gift.Id < DataManager::Save->Shop.CountPremiumExclusive);
}

bool UIPremiumExclusive::Offers() const {
    return Tutorials::S().IsComplete(Lesson::Shop) && !Config().DiamonRewardsShops.empty();
}

void UIPremiumExclusive::Fill() {
    const ShopSave& shop = DataManager::Save->Shop;
    const bool bought = !DataManager::Save->General.Reward;
    const int limit = std::min(Config().LimitPremium, static_cast<int>(Config().DiamonRewardsShops.size()));
    const bool left =
        shop.CountPremiumExclusive<limit, waits = shop.LastClaimAdTime> DateTimeStatic::UtcNow();
    std::vector<PremiumGift> gifts;
    for (int i = 0; i < limit; i++) gifts.push_back({i});
    items->Set(std::move(gifts));
    txtDesc->SetTerm(bought ? "Premium Ads Desc" : "Buy ads away, and these are yours every day.");
    GetButton->SetActive(!bought);
    ClaimButton->SetActive(bought && left && !waits);
    timeText->SetActive(bought && left && waits);
    if (bought && left && waits) timeText->Run(shop.LastClaimAdTime, {this, &UIPremiumExclusive::Fill});
}

void UIPremiumExclusive::Claim() {
    AdsManager::S().IsShowRewardedAd({this, &UIPremiumExclusive::Watched}, "R_PremiumExclusive");
}

void UIPremiumExclusive::Watched() {
    ShopSave& shop = DataManager::Save->Shop;
    const auto gift = static_cast<size_t>(shop.CountPremiumExclusive);
    if (gift >= Config().DiamonRewardsShops.size()) return;
    {
        Store::Batch all;
        shop.OpenAdsPremiumExclusive();
        shop.Save();
        Loot::Fly(Loot::Give(
            {CurrencyData{CurrencyType::Diamond, static_cast<double>(Config().DiamonRewardsShops[gift])}},
            "PremiumExclusive", "Ads"));
    }
    Fill();
}

void UIPremiumExclusive::Get() {
    MainGameScene::S()->Show<UIPackageItem>({PackageType::RemoveAllAds});
}
