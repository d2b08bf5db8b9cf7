/*
 * Turns a paid order into a reward and gives it to the player. The factory asks its makers in
 * turn, and the first that knows the product builds the reward. Collect then records the purchase,
 * lets the kind of reward do its own part through OnCollect and grants the loot, all within one
 * Store::Batch. Only after that does it show the loot and tell the rest of the game.
 */
#include "app/services/purchases/purchase_reward.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/services/analytics/analytics.h"
#include "app/services/analytics/events.h"
#include "app/services/audio_manager.h"
#include "app/services/purchases/purchase_service.h"
#include "core/observer.h"
#include "core/specials.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "platform/screen/terms.h"
#include "save/datasave_manager.h"
#include "save/events/lotto_save.h"
#include "save/general_save.h"
#include "save/purse/granting.h"
#include "save/purse/user_save.h"
#include "save/shop/chests_save.h"
#include "save/shop/event_goods.h"
#include "save/shop/growth_pack_save.h"
#include "save/shop/package.h"
#include "save/shop/shop_save.h"
#include "save/staff/collection_save.h"
#include "save/staff/helper_save.h"
#include "save/staff/special_save.h"
#include "save/user_analytic_save.h"
#include "tables/database_manager.h"

namespace {
// --- The kinds of products.

class GemPurchaseReward : public PurchaseReward {
  public:
    explicit GemPurchaseReward(const GemEntity& row) : PurchaseReward({row.Diamonds()}) {}

  protected:
    void OnCollect() override { AudioManager::Play("Expense_Coin"); }
};

// A package from the tables. For one with a pot the rewards become a single amount of diamonds: if
// the pot holds at most 1000, a reward of 300 is raised to 500 and one of 800 stays. Such a
// package must come with at least one reward, since the first is read.
class PackagePurchaseReward : public PurchaseReward {
  public:
    explicit PackagePurchaseReward(const PackageEntity& row)
        : PurchaseReward(Package::Rewards(row.Type), "Name_Package/" + std::string(EnumName(row.Type))),
          type(row.Type) {
        Points = Package::PointsOf(type);
        // A piggy bank is sold from half full on, so it never brings less.
        if (const auto pot = Package::PotOf(type))
            Rewards = {CurrencyData{CurrencyType::Diamond,
                                    std::max(Rewards.front().GetValue(), UserSave::MostOf(*pot) / 2)}};
    }

  protected:
    void OnCollect() override {
        DatasaveManager& records = *DataManager::Save;
        records.Shop.Buy(type, Ordered);
        if (const auto pot = Package::PotOf(type)) {  // what has come into the piggy bank since stays
            // Takes off what is paid out, not the whole balance: 620 less 500 leaves 120. A payout
            // larger than the balance, 500 from 400, leaves 0 and not a debt.
            records.User.SetCurrency(*pot,
                                     std::max(records.User.Balance(*pot) - Rewards.front().GetValue(), 0.));
            records.User.Save();
        }
        if (type == PackageType::RemoveAllAds) {
            // Cleared for this package alone, whereas Collect calls SetAds(false) after every
            // purchase.
            records.General.Reward = false;
            records.General.Save();
        }
    }
    void BuySuccess() override { evtBuyPackageSuccess.Raise(type); }

  private:
    PackageType type;
};

class OfferPurchaseReward : public PurchaseReward {
  public:
    explicit OfferPurchaseReward(const OfferEntity& row)
        : PurchaseReward(row.Rewards, std::string(EnumName(row.Type))), type(row.Type) {}

  protected:
    void OnCollect() override {
        DataManager::Save->Shop.Offers[type].Buy();
        DataManager::Save->Shop.Save();
    }
    void BuySuccess() override { evtBuyOfferSuccess.Raise(type); }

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

// As many diamonds as are sold for the price of a product.
CurrencyData WorthOf(PurchaseProductKey product) {
    const auto price = [](const std::string& id) {
        return GetService<IPurchaseService>()->GetProductData(id).Dollars();
    };
    CurrencyData worth{CurrencyType::Diamond, 0};
    // The last row that is not dearer wins, which relies on the table rising in price. With rows
    // at 1, 5 and 10 dollars, a product at 7 is worth the row at 5. If every row is dearer, the
    // worth stays 0.
    for (const GemEntity& row : DataManager::Base->Gem.List)
        if (price(row.Product) <= price(IdOf(product))) worth = row.Diamonds();
    return worth;
}

// A track of the growth pass, in the country that was ordered. When the player has it there, another reached
// country gets it; who has it everywhere is paid its price in diamonds.
class GrowthPurchaseReward : public PurchaseReward {
  public:
    // The track is a pointer to a member of AreaSave, so one class serves both the normal and the
    // VIP track.
    GrowthPurchaseReward(PurchaseProductKey product, int wanted, bool AreaSave::*track)
        : PurchaseReward({}, "Growth Pass"), track(track) {
        GrowthPackSave& growth = DataManager::Save->GrowthPack;
        // A negative number means that the order names no country, so the one noted in the save is
        // taken.
        if (wanted < 0) wanted = growth.Buying;
        // The first open country without the track is taken, and after that only the wanted one
        // can replace it. With 1, 2 and 3 open and 2 wanted, 1 is taken, then 2, and 3 is passed
        // over. If 2 has the track already, 1 remains.
        for (auto& [zone, area] : growth.DicArea)
            if (area.Open == 1 && !(area.*track) && (!country || zone == wanted)) country = &area;
        if (!country) Rewards = {WorthOf(product)};
    }

  protected:
    void OnCollect() override {
        // Without a country the player is paid through Rewards, which Collect grants, so there is
        // nothing to mark.
        if (!country) return;
        country->*track = true;
        DataManager::Save->GrowthPack.Save();
    }

  private:
    // Points into the save, so the area must stay where it is from the constructor until
    // OnCollect.
    AreaSave* country = nullptr;
    bool AreaSave::*track;
};

// The card of a special. A payment that nobody knows the order of brings the helper who was invited last.
class CharacterPurchaseReward : public PurchaseReward {
  public:
    explicit CharacterPurchaseReward(int special) : PurchaseReward(Package::WithCard(Sold(special))) {}

  private:
    static int Sold(int special) {
        const auto& helper = DataManager::Save->Helper.Helper;
        // The order's own special comes first, then the one noted in the shop, then the helper's.
        // Ids that the table does not have, such as -1, are passed over.
        for (int id : {special, DataManager::Save->Shop.Character, helper ? helper->Special : -1})
            if (DataManager::Base->Special.Dictionary.Has(id)) return id;
        return SpecialStaff::Pumpling;
    }
};
// Behaves exactly like its base and differs only in type.
class CharacterHelperPurchaseReward : public CharacterPurchaseReward {
  public:
    using CharacterPurchaseReward::CharacterPurchaseReward;
};

// Has no loot of its own: what is bought is recorded in OnCollect.
class AllProfitPurchaseReward : public PurchaseReward {
  public:
    AllProfitPurchaseReward() : PurchaseReward({}, "Name_Package/X2Profit") {}

  protected:
    void OnCollect() override { DataManager::Save->Shop.BuyAllProFit(); }
    void BuySuccess() override { evtBuyPackageSuccess.Raise(PackageType::X2Profit); }
};

// Products that no table sells.
std::unique_ptr<PurchaseReward> SoldAlone(const PurchaseOrder& order) {
    using enum PurchaseProductKey;
    if (order.Product == IdOf(Allprofit)) return std::make_unique<AllProfitPurchaseReward>();
    if (order.Product == IdOf(Growth_normal_0))
        return std::make_unique<GrowthPurchaseReward>(Growth_normal_0, order.Wanted, &AreaSave::BoughtNormal);
    if (order.Product == IdOf(Growth_vip_0))
        return std::make_unique<GrowthPurchaseReward>(Growth_vip_0, order.Wanted, &AreaSave::BoughtVip);
    if (order.Product == IdOf(Character_pack)) return std::make_unique<CharacterPurchaseReward>(order.Wanted);
    if (order.Product == IdOf(Character_helper))
        return std::make_unique<CharacterHelperPurchaseReward>(order.Wanted);
    // Null tells the factory to ask the next maker.
    return nullptr;
}

// The list is built at the first call, so Offer can add to it at any time. The tables are read
// only when a maker runs, not when the list is built.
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

// How analytics know a thing, and how many of it the player has.
struct Thing {
    std::string Name;
    int Id = -1;
    double Held = 0;
};
// Catches every kind of loot without an overload of its own below. It is reported with no name, id
// -1 and 0 held.
template <class T>
Thing ThingOf(const T&) {
    return {};
}
template <class Entry>
double HeldOf(const Entry* entry) {
    // No entry means that the player has none of this card yet.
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

// Limits the value before the cast, since casting a double that does not fit an int is undefined:
// 3e9 becomes 2147483647 and -5 becomes 0.
int Rounded(double value) {
    return static_cast<int>(std::clamp(std::nearbyint(value), 0., double{std::numeric_limits<int>::max()}));
}

}  // namespace

// Added behind the makers already there, so a new one is asked only about products that all of
// those have refused.
void PurchaseRewardFactory::Offer(Maker maker) {
    Makers().push_back(std::move(maker));
}

std::unique_ptr<PurchaseReward> PurchaseRewardFactory::CreateReward(const PurchaseOrder& order) {
    if (order.Product.empty()) return nullptr;
    for (const Maker& make : Makers())
        if (auto reward = make(order)) {
            // These are set after the reward has been built, so constructors can't use them, but
            // OnCollect can.
            reward->ProductId = order.Product;
            reward->Ordered = order.Time;
            if (!order.Rewards.empty()) reward->Rewards = order.Rewards;  // as the player saw them
            return reward;
        }
    return nullptr;
}

// The inner block ends the batch before anything is shown or announced. What the caller passes as
// "also" runs inside it, so its changes belong to the same batch as the goods.
void PurchaseReward::Collect(const std::function<void()>& also) {
    std::vector<LootData> now, given;
    {
        Store::Batch all;
        UserAnalyticSave& analytic = DataManager::Save->UserAnalytic;
        analytic.AddPurchaseCount(1);
        analytic.AddPurchaseRevenue(
            static_cast<float>(GetService<IPurchaseService>()->GetProductData(ProductId).Dollars()));
        analytic.Save();
        TrackingBuyResource(Rewards, ProductId);  // reported with what the player had before
        OnCollect();
        // Whoever has bought something sees no more ads between screens.
        DataManager::Save->General.SetAds(false);
        DataManager::Save->General.Save();
        // Returns what can be given now. When that is less than Rewards, say two of three, the
        // player is told below that something is kept for later.
        now = EventGoods::KeepLate(Rewards, Points);
        DataManager::Save->Shop.Save();
        if (!now.empty()) given = Loot::Reward(now, "Purchase", ProductId, {.Skip = true});
        Granting::KeepAtHome(given, "Purchase", ProductId);
        if (also) also();
    }
    // Without a main scene only the showing is left out. The goods have been given by then, and
    // the events below are still sent.
    if (MainGameScene* scene = MainGameScene::S()) {
        // Captures copies and not this reward, because the callback may wait for the end of a
        // lesson and run long after Collect has returned.
        const Callback<> show(scene, [scene, given, late = now.size() < Rewards.size()] {
            if (given.empty())
                Toast("Bought");
            else
                scene->Show<UILoot>({given});
            if (late) Toast("It is kept until its event comes back.");
        });
        // What arrives during a lesson is the player's at once, and seen afterwards.
        if (Tutorials::S().Current() == 0)
            show();
        else
            scene->WhenClear(show);
    }
    // Sent after the batch, so listeners find the goods in the save. The loot may not have been
    // shown yet if a lesson is running.
    PostEvent<EventID::PurchaseRewardSuccess>(ProductId);
    BuySuccess();
    Analytics::Log(FirebaseTracking::in_app_purchase{ProductId});
}

// Logs one event for each piece of loot. It must run before the loot is granted, because the
// amount held is read from the save at this moment.
void PurchaseReward::TrackingBuyResource(const std::vector<LootData>& rewards, const std::string& product,
                                         const std::string& id) {
    for (const LootData& reward : rewards) {
        const Thing thing = std::visit([](const auto& entry) { return ThingOf(entry); }, reward.Data);
        // The part after the last dot is the short name, "a.b.gem_0" giving "gem_0". Without a
        // dot, rfind gives npos, and adding 1 wraps to 0, so the whole text is kept. An empty id
        // is replaced by the thing's own number.
        Analytics::Log(FirebaseTracking::buy_resource{{std::string(EnumName(reward.Type)), thing.Name,
                                                       id.empty() ? std::to_string(thing.Id) : id,
                                                       product.substr(product.rfind('.') + 1), product,
                                                       Rounded(reward.GetValue()), Rounded(thing.Held)}});
    }
}
