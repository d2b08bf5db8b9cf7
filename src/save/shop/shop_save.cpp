/*
 * Keeps the shop's lasting state: how often packages and offers were bought, when sales and waits
 * end, and which orders and receipts are remembered. Fix fills the tables for each type, and the
 * lookups in CanBuy and OnSale rely on that. Order notes what is about to be paid, OrderOf finds
 * what a payment is for, Buy counts it and Forget drops the order, while KeepReceipt and IsGiven
 * together recognise a payment told again. NextDay resets the daily limits and moves the closet
 * pack on.
 */
#include "save/shop/shop_save.h"

#include <algorithm>

#include "core/constant.h"
#include "core/date_time.h"
#include "core/observer.h"
#include "core/record.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/journeys/universe_slot.h"
#include "save/shop/event_goods.h"
#include "save/shop/package.h"
#include "save/waits.h"
#include "tables/config.h"
#include "tables/database_manager.h"

RECORD(ShopSave)

namespace {
using enum PackageType;

const PackageEntity* RowOf(PackageType type) {
    return DataManager::Base->Package.Dictionary.Find(type);
}
}  // namespace

// Open makes this work once, so a later Fix does not start the sale anew. A CountDown of -1 is
// raised to 0 and the end is now, which does not matter because OnSale ignores LastTime when
// CountDown is negative.
void PackageSave::SetLastTime(double seconds) {
    if (Open) return;
    Open = true;
    LastTime = In(std::max(seconds, 0.));
}

void PackageSave::Buy() {
    Count++;
    BuySuccess = true;
}

void ShopSave::Fix() {
    for (PackageType type : EnumValues<PackageType>()) Packages.Add(type, {});
    for (OfferType type : EnumValues<OfferType>()) Offers.Add(type, {});
    for (int i = 0; i < static_cast<int>(DataManager::Base->Boost.List.size()); i++) Boosts.Add(i, {});
    for (const auto& [type, row] : DataManager::Base->Package.Dictionary)
        Packages[type].SetLastTime(static_cast<double>(row.CountDown));
    ClosetIndex =
        std::clamp(ClosetIndex, 0, std::max(0, static_cast<int>(Config().SpecialClosetpack.size()) - 1));
    UpdateCloset();
    Packages[Daily].LastTime = DataManager::Save->General.NextDayTime;
    if (Ads == -1) Ads = Config().TimeAdsOpen;
    // The old ticket count moves into Late and is then zeroed, so the next Fix does not add it a
    // second time.
    if (LateTickets > 0) Late.push_back({EventType::Lotto, {CurrencyType::Ticket, LateTickets}});
    LateTickets = 0;
    // Two records know that ads are bought away: when one of them is lost, the other brings it back.
    GeneralSave& general = DataManager::Save->General;
    // With Reward false and Count 0, Count becomes 1; with Count 1 and Reward true, Reward becomes
    // false and General is saved. With Count 0 and Reward true nothing was bought, and both stay.
    int& away = Packages[RemoveAllAds].Count;
    if (!general.Reward) away = std::max(away, 1);
    if (away > 0 && std::exchange(general.Reward, false)) general.Save();
    CountPremiumExclusive = std::max(CountPremiumExclusive, 0);
    CountAllProfit = std::clamp(CountAllProfit, 0, 99);  // each is multiplied in
    for (DateTime* time : {&LastOpenTime, &LastClaimAdTime, &LastOpenResourceAdTime})
        if (*time == DateTime{}) *time = DateTimeStatic::UtcNow();
}

void ShopSave::NextDay() {
    Packages[Daily].Count = Packages[ClosetPack].Count = 0;
    Packages[Daily].LastTime = DataManager::Save->General.NextDayTime;
    CheckNoti_X2Profit = CheckNoti_NoAds = true;
    ShowBooster = ShowPiggyBank = ShowOffer = false;
    if (++ClosetIndex >= static_cast<int>(Config().SpecialClosetpack.size())) ClosetIndex = 0;
    UpdateCloset();
    CountPremiumExclusive = 0;
}

// Cuts each wait to its full length counted from now, so a clock that was set back cannot stretch
// it. Packages without a positive CountDown are passed over, and the time of an order may not lie
// in the future.
void ShopSave::FixClock(DateTime left) {
    const std::vector<BoostEntity>& rows = DataManager::Base->Boost.List;
    for (size_t row = 0; row < rows.size(); row++)
        Boosts[static_cast<int>(row)].FixClock(left, rows[row].Time);
    for (const auto& [type, row] : DataManager::Base->Package.Dictionary)
        if (row.CountDown > 0)
            Packages[type].LastTime =
                std::min(Packages[type].LastTime, In(static_cast<double>(row.CountDown)));
    for (PurchaseOrder& order : Orders) order.Time = std::min(order.Time, DateTimeStatic::UtcNow());
    LastOpenTime = std::min(LastOpenTime, In(WaitOfWooden()));
    LastOpenResourceAdTime = std::min(LastOpenResourceAdTime, In(Config().CountDownResourceAd));
    LastClaimAdTime = std::min(LastClaimAdTime, In(Config().CooldownShowAdsPremium));
}

void ShopSave::ClearUniverse() {
    for (auto& offer : Offers)
        if (offer.Key >= OfferType::SmallBoxMoon && offer.Key <= OfferType::SmallBoxNoel_New)
            offer.Value.Count = 0;
    LastOpenTime = LastOpenResourceAdTime = {};
}

void ShopSave::BeginEvent(EventType event) {
    // None is also what EventOf gives for packages that are always sold, so without this return
    // their counts would be reset too.
    if (event == EventType::None) return;
    for (auto& [type, package] : Packages)
        if (Package::EventOf(type) == event) package.Count = 0, package.BuySuccess = false;
    const Universe* world = Constant::Event2Universe.Find(event);
    if (const OfferType* box = world ? Constant::Universe2Offer.Find(*world) : nullptr)
        Offers[*box].Count = 0;
}

bool& ShopSave::NotiOf(PackageType type) {
    return type == X2Profit       ? CheckNoti_X2Profit
           : type == RemoveAllAds ? CheckNoti_NoAds
                                  : Packages[type].Noti;
}

void ShopSave::SetNoti(PackageType type, bool noti) {
    if (std::exchange(NotiOf(type), noti) != noti) Save();
}
void ShopSave::SetShowBooster(bool shown) {
    ShowBooster = shown;
    Save();
}
void ShopSave::SetShowPiggyBank(bool shown) {
    ShowPiggyBank = shown;
    Save();
}
void ShopSave::BuyAllProFit() {
    CountAllProfit++;
    Save();
}

void ShopSave::Buy(PackageType type, DateTime ordered) {
    Packages[type].Buy();
    // Today began one day before NextDayTime. If the day turns at 00:00, an order of 23:50 paid at
    // 00:05 takes Count from 0 to 1 and back to 0, while BuySuccess stays true. An order without a
    // time counts for today.
    const DateTime today = DataManager::Save->General.NextDayTime.AddDays(-1);
    if ((type == Daily || type == ClosetPack) && ordered.Set() && ordered <= today) Packages[type].Count--;
    Save();
}

void ShopSave::Order(PurchaseOrder order) {
    constexpr size_t kept = 20;
    order.Time = DateTimeStatic::UtcNow();
    // Numbers grow from the last order kept, so they stay unique within the list: after 4 and 5
    // comes 6. Once the list is empty they start at 1 again, which leaves 0 for no order. The 21st
    // order pushes out the oldest.
    order.Number = Orders.empty() ? 1 : Orders.back().Number + 1;
    Orders.push_back(std::move(order));
    if (Orders.size() > kept) Orders.erase(Orders.begin());
    Save();
}

// Each match overwrites found, so the last one wins unless the loop stops at a deferred one. If
// order 1 is deferred and order 2 is not, asking gives 2 and not asking gives 1. Without a match
// Number stays 0 and the rewards come from PaidBefore.
PurchaseOrder ShopSave::OrderOf(const std::string& product, bool asking) const {
    PurchaseOrder found{.Product = product, .Rewards = PaidBefore(product)};
    for (const PurchaseOrder& order : Orders)
        if (order.Product == product) {
            found = order;
            if (!asking && order.Deferred) break;
        }
    return found;
}

// An earlier version remembered for whom and on which journey these were bought, and no more.
std::vector<LootData> ShopSave::PaidBefore(const std::string& product) const {
    for (const auto& [type, row] : DataManager::Base->Package.Dictionary) {
        // A PaidCloset of -1 means that no special was noted, so the closet pack is then skipped.
        // Packages of universes are skipped while UniverseSlot::IsAway is true.
        const bool closet = type == ClosetPack && PaidCloset >= 0;
        if (row.Product != product || !(closet || (Package::OfUniverses(type) && !UniverseSlot::IsAway())))
            continue;
        std::vector<LootData> rewards = Package::Rewards(type);
        for (LootData& reward : rewards) {
            if (auto* card = reward.As<SpecialRwData>(); card && closet) card->Id = PaidCloset;
            if (auto* goods = reward.As<CurrencyData>())
                goods->Type = EventGoods::InSlot(goods->Type, PaidInSpecial);
        }
        return rewards;
    }
    return {};
}

void ShopSave::Defer(const std::string& product) {
    // Goes from the newest order back and marks just the first match. The i-- in the condition
    // lets the unsigned index reach 0 without running below it inside the loop.
    for (size_t i = Orders.size(); i-- > 0;)
        if (Orders[i].Product == product) {
            Orders[i].Deferred = true;
            return Save();
        }
}

bool ShopSave::IsDeferred(const std::string& product, int wanted) const {
    const DateTime yesterday = DateTimeStatic::UtcNow().AddDays(-1);
    return std::ranges::any_of(Orders, [&](const PurchaseOrder& order) {
        return order.Deferred && order.Product == product && order.Wanted == wanted && order.Time > yesterday;
    });
}

void ShopSave::Forget(const PurchaseOrder& order) {
    if (std::erase_if(Orders, [&](const auto& old) { return old.Number == order.Number; })) Save();
}

void ShopSave::KeepReceipt(const std::string& transaction) {
    constexpr size_t kept = 50;
    Receipts.push_back(transaction);
    if (Receipts.size() > kept) Receipts.erase(Receipts.begin());
    Save();
}

bool ShopSave::IsGiven(const std::string& transaction) const {
    return std::ranges::count(Receipts, transaction) > 0;
}

bool ShopSave::CanBuy(PackageType type) const {
    const PackageEntity* row = RowOf(type);
    return row && Packages.Find(type)->Count < row->Limit;
}

bool ShopSave::OnSale(PackageType type) const {
    return CanBuy(type) &&
           (RowOf(type)->CountDown < 0 || Packages.Find(type)->LastTime > DateTimeStatic::UtcNow());
}

void ShopSave::NextOpenTime() {
    Ads = Config().TimeAdsOpen;
    LastOpenTime = In(WaitOfWooden());
}

void ShopSave::OpenAds() {
    Ads--;
    LastOpenResourceAdTime = In(Config().CountDownResourceAd);
}

void ShopSave::OpenAdsPremiumExclusive() {
    if (CountPremiumExclusive >= Config().LimitPremium) return;
    CountPremiumExclusive++;
    LastClaimAdTime = In(Config().CooldownShowAdsPremium);
    PostEvent<EventID::SeeAdsPremiumExclusive>();
}

// The same all day, however often the game starts.
void ShopSave::UpdateCloset() {
    closet = Package::InCloset(ClosetIndex);
}
