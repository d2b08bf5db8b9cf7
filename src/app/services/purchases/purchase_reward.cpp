#include "app/services/purchases/purchase_reward.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "app/blocks/ui_item.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/services/analytics/analytics.h"
#include "app/services/analytics/events.h"
#include "app/services/audio_manager.h"
#include "app/services/purchases/purchase_service.h"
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

// --- The kinds of products.

class GemPurchaseReward : public PurchaseReward {
  public:
    explicit GemPurchaseReward(const GemEntity& row) : PurchaseReward({row.Diamonds()}) {}

  protected:
    void OnCollect() override { AudioManager::Play("Expense_Coin"); }
};

class PackagePurchaseReward : public PurchaseReward {
  public:
    explicit PackagePurchaseReward(const PackageEntity& row)
        : PurchaseReward(DataManager::Save->Shop.Rewards(row.Type),
                         "Name_Package/" + std::string(EnumName(row.Type))),
          type(row.Type) {
        // Sold from half full on, so never less.
        if (const auto pot = ShopSave::PotOf(type))
            Rewards = {CurrencyData{CurrencyType::Diamond,
                                    std::max(Rewards.front().GetValue(), UserSave::MostOf(*pot) / 2)}};
    }

  protected:
    void OnCollect() override {
        DatasaveManager& records = *DataManager::Save;
        records.Shop.Packages[type].Buy();
        records.Shop.Save();
        if (const auto pot = ShopSave::PotOf(type)) {  // what has come into it since stays
            records.User.SetCurrency(*pot,
                                     std::max(records.User.Balance(*pot) - Rewards.front().GetValue(), 0.));
            records.User.Save();
        }
        if (type == PackageType::RemoveAllAds) {
            records.General.Reward = false;
            records.General.Save();
        }
    }

  private:
    PackageType type;
};

class OfferPurchaseReward : public PurchaseReward {
  public:
    explicit OfferPurchaseReward(const OfferEntity& row)
        : PurchaseReward(row.Rewards, std::string(EnumName(row.Type))), type(row.Type) {}

  protected:
    void OnCollect() override {
        DataManager::Save->Shop.Offers[type].Count++;
        DataManager::Save->Shop.Save();
    }

  private:
    OfferType type;
};

class MerchantLottoPurchaseReward : public PurchaseReward {
  public:
    explicit MerchantLottoPurchaseReward(const MerchantLottoEntity& row)
        : PurchaseReward(row.Rewards),
          index(static_cast<int>(&row - DataManager::Base->MerchantLotto.List.data())) {}

  protected:
    void OnCollect() override {
        DataManager::Save->MerchantLotto.Buy(index);
        DataManager::Save->MerchantLotto.Save();
    }

  private:
    int index;
};

// A track of the growth pass, for the country that he looked at. Who has paid twice has it in the next one,
// too.
class GrowthPurchaseReward : public PurchaseReward {
  public:
    GrowthPurchaseReward(int zone, bool AreaSave::*track)
        : PurchaseReward({}, "Growth Pass"), zone(std::max(zone, 0)), track(track) {}

  protected:
    void OnCollect() override {
        GrowthPackSave& growth = DataManager::Save->GrowthPack;
        while (growth.DicArea[zone].*track) zone++;
        growth.DicArea[zone].*track = true;
        growth.Save();
    }

  private:
    int zone;
    bool AreaSave::*track;
};

// The first card of a special; whoever is on offer when none was asked for.
class CharacterPurchaseReward : public PurchaseReward {
  public:
    explicit CharacterPurchaseReward(int special)
        : PurchaseReward(ShopSave::WithCard(special >= 0 ? special : 18)) {}
};
class CharacterHelperPurchaseReward : public CharacterPurchaseReward {
  public:
    using CharacterPurchaseReward::CharacterPurchaseReward;
};

class AllProfitPurchaseReward : public PurchaseReward {
  public:
    AllProfitPurchaseReward() : PurchaseReward({}, "Name_Package/X2Profit") {}

  protected:
    void OnCollect() override {
        DataManager::Save->Shop.CountAllProfit++;
        DataManager::Save->Shop.Save();
    }
};

// Those that no table sells.
std::unique_ptr<PurchaseReward> SoldAlone(const PurchaseOrder& order) {
    using enum PurchaseProductKey;
    if (order.Product == IdOf(Allprofit)) return std::make_unique<AllProfitPurchaseReward>();
    if (order.Product == IdOf(Growth_normal_0))
        return std::make_unique<GrowthPurchaseReward>(order.Wanted, &AreaSave::BoughtNormal);
    if (order.Product == IdOf(Growth_vip_0))
        return std::make_unique<GrowthPurchaseReward>(order.Wanted, &AreaSave::BoughtVip);
    if (order.Product == IdOf(Character_pack)) return std::make_unique<CharacterPurchaseReward>(order.Wanted);
    if (order.Product == IdOf(Character_helper))
        return std::make_unique<CharacterHelperPurchaseReward>(order.Wanted);
    return nullptr;
}

std::vector<PurchaseRewardFactory::Maker>& Makers() {
    using namespace PurchaseRewardFactory;
    static std::vector<Maker> makers{
        [](const auto& order) { return FromRow<GemPurchaseReward>(DataManager::Base->Gem.List, order); },
        [](const auto& order) {
            return FromRow<PackagePurchaseReward>(DataManager::Base->Package.Dictionary, order);
        },
        [](const auto& order) {
            return FromRow<OfferPurchaseReward>(DataManager::Base->Offer.Dictionary, order);
        },
        [](const auto& order) {
            return FromRow<MerchantLottoPurchaseReward>(DataManager::Base->MerchantLotto.List, order);
        },
        &SoldAlone};
    return makers;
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

}  // namespace

void PurchaseRewardFactory::Offer(Maker maker) {
    Makers().push_back(std::move(maker));
}

std::unique_ptr<PurchaseReward> PurchaseRewardFactory::CreateReward(const PurchaseOrder& order) {
    if (order.Product.empty()) return nullptr;
    for (const Maker& make : Makers())
        if (auto reward = make(order)) {
            reward->ProductId = order.Product;
            if (!order.Rewards.empty()) reward->Rewards = order.Rewards;  // as he saw them
            return reward;
        }
    return nullptr;
}

std::string PurchaseReward::Name() const {
    if (Terms::Has(term)) return Terms::Translate(term);
    std::string all;
    for (const LootData& reward : Rewards)
        all += (all.empty() ? "" : ", ") + AmountOf(reward) + " " + ::NameOf(reward);
    return all;
}

void PurchaseReward::Collect(const std::function<void()>& also) {
    std::vector<LootData> given;
    {
        Store::Batch all;
        UserAnalyticSave& analytic = DataManager::Save->UserAnalytic;
        analytic.AddPurchaseCount(1);
        analytic.AddPurchaseRevenue(
            static_cast<float>(PurchaseService::S()->GetProductData(ProductId).Dollars()));
        analytic.Save();
        TrackingBuyResource(Rewards, ProductId);  // beside what the player had before
        OnCollect();
        KeepLateTickets(Rewards);
        if (!Rewards.empty()) given = Loot::Reward(Rewards, "Purchase", ProductId, {.Skip = true});
        if (also) also();
    }
    if (MainGameScene* scene = MainGameScene::S()) {
        if (given.empty())
            Toast("Bought");
        else
            scene->Show<UILoot>({given});
    }
    PostEvent<EventID::PurchaseRewardSuccess>(ProductId);
    Analytics::Log(FirebaseTracking::in_app_purchase{ProductId});
}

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
