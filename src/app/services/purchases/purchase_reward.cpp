#include "app/services/purchases/purchase_reward.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <stdexcept>

#include "app/blocks/ui_item.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/services/analytics/analytics.h"
#include "app/services/analytics/events.h"
#include "core/observer.h"
#include "platform/devices/store.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/growth_pack_save.h"
#include "save/lotto_save.h"
#include "save/shop_save.h"
#include "save/user_analytic_save.h"
#include "save/user_save.h"
#include "tables/database_manager.h"

namespace {
struct Goods {
    std::vector<LootData> Rewards{};
    std::function<void()> Change{};  // what else it brings
};

void BuyPackage(PackageType type) {
    DatasaveManager& records = *DataManager::Save;
    records.Shop.Packages[type].Buy();
    records.Shop.Save();
    if (const auto pot = ShopSave::PotOf(type)) {
        records.User.SetCurrency(*pot, 0);
        records.User.Save();
    }
    if (type == PackageType::RemoveAllAds) {
        records.General.Reward = false;
        records.General.Save();
    }
}

void BuyOffer(OfferType type) {
    DataManager::Save->Shop.Offers[type].Count++;
    DataManager::Save->Shop.Save();
}

void BuyTickets(int offer) {
    DataManager::Save->MerchantLotto.Buy(offer);
    DataManager::Save->MerchantLotto.Save();
}

// Of the growth pass, for the country that he looked at. Who has paid twice has it in the next one, too.
void BuyTrack(bool AreaSave::*track) {
    GrowthPackSave& growth = DataManager::Save->GrowthPack;
    int zone = growth.Buying;
    while (growth.DicArea[zone].*track) zone++;
    growth.DicArea[zone].*track = true;
    growth.Save();
}

void RaiseAllProfit() {
    DataManager::Save->Shop.CountAllProfit++;
    DataManager::Save->Shop.Save();
}

// Told before they are his.
void Track(const std::vector<LootData>& rewards, const std::string& product) {
    for (const LootData& reward : rewards) {
        const auto* currency = reward.As<CurrencyData>();
        const double held = currency ? DataManager::Save->User.Balance(currency->Type) : 0;
        auto rounded = [](double value) {
            return static_cast<int>(std::clamp(std::nearbyint(value), 0., 2e9));
        };
        Analytics::Log(Tracking::buy_resource{
            {std::string(EnumName(reward.Type)), IconOf(reward).Name,
             currency ? std::to_string(static_cast<int>(currency->Type)) : "-1",
             product.substr(product.rfind('.') + 1), product, rounded(reward.GetValue()), rounded(held)}});
    }
}

std::optional<Goods> ByName(std::string_view name) {
    if (name == "allprofit") return Goods{.Change = &RaiseAllProfit};
    if (name == "growth_normal_0") return Goods{.Change = [] { BuyTrack(&AreaSave::BoughtNormal); }};
    if (name == "growth_vip_0") return Goods{.Change = [] { BuyTrack(&AreaSave::BoughtVip); }};
    const int character = DataManager::Save->Shop.Character;
    if ((name == "character_pack" || name == "character_helper") && character >= 0)
        return Goods{ShopSave::WithCard(character)};
    return std::nullopt;
}

std::optional<Goods> GoodsOf(const std::string& product) {
    if (product.empty()) return std::nullopt;
    const DatabaseManager& tables = *DataManager::Base;
    for (const GemEntity& gem : tables.Gem.List)
        if (gem.Product == product)
            return Goods{{CurrencyData{CurrencyType::Diamond, static_cast<double>(gem.Quantity)}}};
    for (const auto& [type, package] : tables.Package.Dictionary)
        if (package.Product == product)
            return Goods{DataManager::Save->Shop.Rewards(type), [type] { BuyPackage(type); }};
    for (const auto& [type, offer] : tables.Offer.Dictionary)
        if (offer.Product == product) return Goods{offer.Rewards, [type] { BuyOffer(type); }};
    const auto& merchant = tables.MerchantLotto.List;
    for (int i = 0; i < static_cast<int>(merchant.size()); i++)
        if (const MerchantLottoEntity& tickets = merchant[static_cast<size_t>(i)]; tickets.Product == product)
            return Goods{tickets.Rewards, [i] { BuyTickets(i); }};
    return ByName(std::string_view(product).substr(product.rfind('.') + 1));
}
}  // namespace

bool PurchaseReward::Knows(const std::string& product) {
    return GoodsOf(product).has_value();
}

void PurchaseReward::Collect(const std::string& product, double dollars, const std::function<void()>& also) {
    const std::optional<Goods> goods = GoodsOf(product);
    if (!goods) throw std::invalid_argument("Invalid Product Id " + product);
    Track(goods->Rewards, product);
    std::vector<LootData> given;
    {
        Store::Batch all;
        UserAnalyticSave& analytic = DataManager::Save->UserAnalytic;
        analytic.AddPurchaseCount(1);
        analytic.AddPurchaseRevenue(static_cast<float>(dollars));
        analytic.Save();
        if (goods->Change) goods->Change();
        if (!goods->Rewards.empty())
            given = Loot::Reward(goods->Rewards, "Purchase", product, {.Skip = true});
        if (also) also();
    }
    if (MainGameScene::S() && !given.empty()) MainGameScene::S()->Show<UILoot>({given});
    PostEvent<EventID::PurchaseRewardSuccess>(product);
    Analytics::Log(Tracking::in_app_purchase{product});
}
