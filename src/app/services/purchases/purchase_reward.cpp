#include "app/services/purchases/purchase_reward.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <stdexcept>

#include "app/blocks/ui_item.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/services/analytics/analytics.h"
#include "app/services/analytics/events.h"
#include "app/services/audio_manager.h"
#include "core/date_time.h"
#include "core/observer.h"
#include "platform/devices/store.h"
#include "platform/screen/terms.h"
#include "save/chests_save.h"
#include "save/collection_save.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/growth_pack_save.h"
#include "save/lotto_save.h"
#include "save/remote_config_save.h"
#include "save/shop_save.h"
#include "save/special_save.h"
#include "save/user_analytic_save.h"
#include "save/user_save.h"
#include "tables/database_manager.h"

namespace {
using PurchaseReward::Goods;

std::vector<PurchaseReward::Seller>& Sellers() {
    static std::vector<PurchaseReward::Seller> sellers;
    return sellers;
}

void BuyPackage(PackageType type) {
    DatasaveManager& records = *DataManager::Save;
    records.Shop.Packages[type].Buy();
    if (type == PackageType::ClosetPack) records.Shop.PaidCloset = -1;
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

// The store may answer late: a piggy bank is sold from half full on, but may be empty by then, and another
// special in the closet.
std::vector<LootData> RewardsOf(PackageType type) {
    const ShopSave& shop = DataManager::Save->Shop;
    std::vector<LootData> rewards = shop.Rewards(type);
    const auto pot = ShopSave::PotOf(type);
    for (LootData& reward : rewards) {
        if (auto* diamonds = reward.As<CurrencyData>(); diamonds && pot)
            diamonds->Value = std::max(diamonds->Value, UserSave::MostOf(*pot) / 2);
        if (auto* card = reward.As<SpecialRwData>();
            card && type == PackageType::ClosetPack && shop.PaidCloset >= 0)
            card->Id = shop.PaidCloset;
    }
    return rewards;
}

// The next lotto begins with none but these.
void KeepLateTickets(const std::vector<LootData>& rewards) {
    const auto runs = [](const EventLoopSave& slot) {  // or is still to open
        return slot.CurrentEventType() == EventType::Lotto && slot.Ends() > DateTimeStatic::UtcNow();
    };
    if (runs(DataManager::Save->EventLoop) || runs(DataManager::Save->EventLoopSpecial)) return;
    for (const LootData& reward : rewards)
        if (const auto* currency = reward.As<CurrencyData>();
            currency && currency->Type == CurrencyType::Ticket)
            DataManager::Save->Shop.LateTickets += currency->Value;
    DataManager::Save->Shop.Save();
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

// How analytics know a thing, and how many of it he has.
struct Thing {
    std::string Name;
    int Id = -1;
    double Held = 0;
};
template <class T>
Thing ThingOf(const T&) {
    return {};
}
template <class Entry>
double HeldOf(const Entry* entry) {
    return entry ? entry->Count : 0;
}
Thing ThingOf(const SpecialRwData& card) {
    const auto* row = DataManager::Base->Special.Dictionary.Find(card.Id);
    return {row ? row->Name : "", card.Id, HeldOf(DataManager::Save->Special->Dictionary.Find(card.Id))};
}
Thing ThingOf(const EquipmentData& card) {
    const auto* row = DataManager::Base->ZoneUniverse.LevelMode().Equipment.Find(card.Id);
    return {row ? row->Name : "", card.Id, HeldOf(DataManager::Save->Collection->Equipment.Find(card.Id))};
}
Thing ThingOf(const ChestData& chest) {
    const ChestData* held = DataManager::Save->Chest.Rewards.Find(chest.Type);
    return {std::string(EnumName(chest.Type)), static_cast<int>(chest.Type), held ? held->Value : 0};
}
Thing ThingOf(const KeyData& key) {
    return {std::string(EnumName(key.Type)), static_cast<int>(key.Type),
            DataManager::Save->User.Keys[key.Type]};
}
Thing ThingOf(const CurrencyData& currency) {
    return {std::string(EnumName(currency.Type)), static_cast<int>(currency.Type),
            DataManager::Save->User.Balance(currency.Type)};
}

int Rounded(double value) {
    return static_cast<int>(std::clamp(std::nearbyint(value), 0., double{std::numeric_limits<int>::max()}));
}

std::optional<Goods> ByName(std::string_view name) {
    if (name == "allprofit") return Goods{.Change = &RaiseAllProfit, .Name = "Name_Package/X2Profit"};
    if (name == "growth_normal_0")
        return Goods{.Change = [] { BuyTrack(&AreaSave::BoughtNormal); }, .Name = "Growth Pass"};
    if (name == "growth_vip_0")
        return Goods{.Change = [] { BuyTrack(&AreaSave::BoughtVip); }, .Name = "Growth Pass"};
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
            return Goods{{gem.Diamonds()}, [] { AudioManager::Play("Expense_Coin"); }};
    for (const auto& [type, package] : tables.Package.Dictionary)
        if (package.Product == product)
            return Goods{RewardsOf(type), [type] { BuyPackage(type); },
                         "Name_Package/" + std::string(EnumName(type))};
    for (const auto& [type, offer] : tables.Offer.Dictionary)
        if (offer.Product == product)
            return Goods{offer.Rewards, [type] { BuyOffer(type); }, std::string(EnumName(type))};
    const auto& merchant = tables.MerchantLotto.List;
    for (int i = 0; i < static_cast<int>(merchant.size()); i++)
        if (const MerchantLottoEntity& tickets = merchant[static_cast<size_t>(i)]; tickets.Product == product)
            return Goods{tickets.Rewards, [i] { BuyTickets(i); }};
    for (const auto& seller : Sellers())
        if (auto goods = seller(product)) return goods;
    return ByName(std::string_view(product).substr(product.rfind('.') + 1));
}
}  // namespace

void PurchaseReward::TrackingBuyResource(const std::vector<LootData>& rewards, const std::string& product,
                                         const std::string& id) {
    for (const LootData& reward : rewards) {
        const Thing thing = std::visit([](const auto& entry) { return ThingOf(entry); }, reward.Data);
        Analytics::Log(FirebaseTracking::buy_resource{{std::string(EnumName(reward.Type)), thing.Name,
                                                       id.empty() ? std::to_string(thing.Id) : id,
                                                       product.substr(product.rfind('.') + 1), product,
                                                       Rounded(reward.GetValue()), Rounded(thing.Held)}});
    }
}

void PurchaseReward::Offer(Seller seller) {
    Sellers().push_back(std::move(seller));
}

bool PurchaseReward::Knows(const std::string& product) {
    return GoodsOf(product).has_value();
}

std::string PurchaseReward::NameOf(const std::string& product) {
    const Goods goods = GoodsOf(product).value_or(Goods{});
    if (Terms::Has(goods.Name)) return Terms::Translate(goods.Name);
    std::string all;
    for (const LootData& reward : goods.Rewards)
        all += (all.empty() ? "" : ", ") + AmountOf(reward) + " " + ::NameOf(reward);
    return all;
}

void PurchaseReward::Collect(const std::string& product, double dollars, const std::function<void()>& also) {
    const std::optional<Goods> goods = GoodsOf(product);
    if (!goods) throw std::invalid_argument("Invalid Product Id " + product);
    std::vector<LootData> given;
    {
        Store::Batch all;
        UserAnalyticSave& analytic = DataManager::Save->UserAnalytic;
        analytic.AddPurchaseCount(1);
        analytic.AddPurchaseRevenue(static_cast<float>(dollars));
        analytic.Save();
        TrackingBuyResource(goods->Rewards, product);  // beside what the player had before
        if (goods->Change) goods->Change();
        KeepLateTickets(goods->Rewards);
        if (!goods->Rewards.empty())
            given = Loot::Reward(goods->Rewards, "Purchase", product, {.Skip = true});
        if (also) also();
    }
    if (MainGameScene* scene = MainGameScene::S()) {
        if (given.empty())
            Toast("Bought");
        else
            scene->Show<UILoot>({given});
    }
    PostEvent<EventID::PurchaseRewardSuccess>(product);
    Analytics::Log(FirebaseTracking::in_app_purchase{product});
}
