#include "save/shop/shop_save.h"

#include <algorithm>

#include "core/constant.h"
#include "core/date_time.h"
#include "core/observer.h"
#include "core/record.h"
#include "save/datasave_manager.h"
#include "save/events/event_slot.h"
#include "save/general_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"
#include "save/waits.h"
#include "tables/config.h"
#include "tables/database_manager.h"

RECORD(ShopSave)

namespace {
using enum PackageType;

const PackageEntity* RowOf(PackageType type) {
    return DataManager::Base->Package.Dictionary.Find(type);
}
bool OfUniverses(PackageType type) {
    return type == FrontRunner || type == SkillUpgrade || type == CharacterUpgrade;
}

// The event without which a currency is worth nothing; None: any journey.
std::optional<EventType> EventOf(CurrencyType currency, ::Point points) {
    switch (currency) {
        case CurrencyType::Ticket:
            return EventType::Lotto;
        case CurrencyType::Sock:
            return EventType::Noel_New;
        case CurrencyType::Shovel_Easter:
            return EventType::Easter;
        case CurrencyType::Shovel_HelloSummer:
            return EventType::HelloSummer;
        case CurrencyType::TicketMachine:
        case CurrencyType::TicketMachine_UniverseSpecial:
            return EventType::None;
        case CurrencyType::Point:
        case CurrencyType::Point2:
            if (points == Point::None) return std::nullopt;
            return EnumParse<EventType>(EnumName(points));
        default:
            return std::nullopt;
    }
}
// Each slot counts some of them by a name of its own.
CurrencyType InSlot(CurrencyType currency, bool special) {
    switch (currency) {
        case CurrencyType::TicketMachine:
        case CurrencyType::TicketMachine_UniverseSpecial:
            return UniverseSlot::Of(special).Ticket;
        case CurrencyType::Point:
        case CurrencyType::Point2:
            return EventSlot::Of(special).Points;
        default:
            return currency;
    }
}
bool IsMeant(EventType event, EventType now) {
    return event == EventType::None ? Constant::Event2Universe.Has(now) : event == now;
}
// It runs there, or is still to open.
bool RunsIn(bool special, EventType event) {
    const EventLoopSave& slot = UniverseSlot::Of(special).Event;
    return IsMeant(event, slot.CurrentEventType()) && slot.Ends() > DateTimeStatic::UtcNow();
}

// The staff of the events of now, as long as one of them is open; else the one whose turn it is.
std::vector<int> StaffOfCloset(int turn) {
    std::vector<int> staff = EventSlot::Staff();
    if (staff.empty() && turn < static_cast<int>(Config().SpecialClosetpack.size()))
        staff.push_back(Config().SpecialClosetpack[static_cast<size_t>(turn)]);
    std::erase_if(staff, [](int id) { return !DataManager::Base->Special.Dictionary.Has(id); });
    return staff;
}
}  // namespace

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
    if (LateTickets > 0) Late.push_back({EventType::Lotto, {CurrencyType::Ticket, LateTickets}});
    LateTickets = 0;
    // Two records know that ads are bought away: when one of them is lost, the other brings it back.
    GeneralSave& general = DataManager::Save->General;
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

void ShopSave::FixClock(DateTime left) {
    const std::vector<BoostEntity>& rows = DataManager::Base->Boost.List;
    for (size_t row = 0; row < rows.size(); row++)
        Boosts[static_cast<int>(row)].FixClock(left, rows[row].Time);
    for (const auto& [type, row] : DataManager::Base->Package.Dictionary)
        if (row.CountDown > 0)
            Packages[type].LastTime =
                std::min(Packages[type].LastTime, In(static_cast<double>(row.CountDown)));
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

std::optional<CurrencyType> ShopSave::PotOf(PackageType type) {
    if (type == PiggyBank) return CurrencyType::Piggy;
    if (type == PiggyBank_Universe) return CurrencyType::Piggy_Universe;
    if (type == PiggyBank_UniverseSpecial) return CurrencyType::Piggy_UniverseSpecial;
    return std::nullopt;
}
float ShopSave::FullnessOf(CurrencyType pot) {
    return static_cast<float>(DataManager::Save->User.Balance(pot) / UserSave::MostOf(pot));
}

PackageType ShopSave::PotHere() {
    const GameMode mode = Utils::GetGameMode();
    return mode == GameMode::Universe          ? PiggyBank_Universe
           : mode == GameMode::UniverseSpecial ? PiggyBank_UniverseSpecial
                                               : PiggyBank;
}

std::vector<LootData> ShopSave::Rewards(PackageType type) const {
    const PackageEntity* row = RowOf(type);
    if (!row) return {};
    std::vector<LootData> rewards = row->Rewards;
    const auto pot = PotOf(type);
    const Point points = PointsOf(type);
    for (LootData& reward : rewards) {
        if (auto* special = reward.As<SpecialRwData>(); special && type == ClosetPack && closet != -1)
            special->Id = closet;
        auto* currency = reward.As<CurrencyData>();
        if (!currency) continue;
        if (pot) currency->Value = DataManager::Save->User.Currency[*pot];
        if (currency->Type == CurrencyType::TicketMachine && OfUniverses(type))
            currency->Type = UniverseSlot::Played().Ticket;
        if (currency->Type == CurrencyType::Point) currency->Type = Utils::GetPointType(points);
    }
    return rewards;
}

::Point ShopSave::PointsOf(PackageType type) {
    return type >= Heart_Bundle_1 && type <= Heart_Bundle_3             ? Point::Valentine
           : type >= Carrot_Bundle_1 && type <= Carrot_Bundle_3         ? Point::Easter
           : type >= Watermelon_Bundle_1 && type <= Watermelon_Bundle_3 ? Point::HelloSummer
                                                                        : Point::None;
}

std::vector<LootData> ShopSave::WithCard(int special) {
    return {SpecialRwData{special, 1}, KeyData{KeyType::Golden, 1}, CurrencyData{CurrencyType::Diamond, 100}};
}

void ShopSave::Buy(PackageType type, DateTime ordered) {
    Packages[type].Buy();
    const DateTime today = DataManager::Save->General.NextDayTime.AddDays(-1);
    if ((type == Daily || type == ClosetPack) && ordered.Set() && ordered <= today) Packages[type].Count--;
    Save();
}

void ShopSave::Order(PurchaseOrder order) {
    constexpr size_t kept = 20;
    order.Time = DateTimeStatic::UtcNow();
    order.Number = Orders.empty() ? 1 : Orders.back().Number + 1;
    Orders.push_back(std::move(order));
    if (Orders.size() > kept) Orders.erase(Orders.begin());
    Save();
}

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
        const bool closet = type == ClosetPack && PaidCloset >= 0;
        if (row.Product != product || !(closet || (OfUniverses(type) && !UniverseSlot::IsAway()))) continue;
        std::vector<LootData> rewards = Rewards(type);
        for (LootData& reward : rewards) {
            if (auto* card = reward.As<SpecialRwData>(); card && closet) card->Id = PaidCloset;
            if (auto* goods = reward.As<CurrencyData>()) goods->Type = InSlot(goods->Type, PaidInSpecial);
        }
        return rewards;
    }
    return {};
}

void ShopSave::Defer(const std::string& product) {
    for (size_t i = Orders.size(); i-- > 0;)
        if (Orders[i].Product == product) {
            Orders[i].Deferred = true;
            return Save();
        }
}

void ShopSave::Forget(const PurchaseOrder& order) {
    if (std::erase_if(Orders, [&](const auto& old) { return old.Number == order.Number; })) Save();
}

std::vector<LootData> ShopSave::KeepLate(std::vector<LootData> rewards, ::Point points) {
    std::erase_if(rewards, [&](LootData& reward) {
        auto* goods = reward.As<CurrencyData>();
        const auto event = goods ? EventOf(goods->Type, points) : std::nullopt;
        if (!event) return false;
        const bool second = goods->Type == InSlot(goods->Type, true);
        for (bool special : {second, !second})
            if (RunsIn(special, *event)) {
                goods->Type = InSlot(goods->Type, special);
                return false;
            }
        Late.push_back({*event, *goods});
        // All others lie in the purse until their event begins anew. Points would become those of another
        // one.
        return goods->Type == CurrencyType::Point || goods->Type == CurrencyType::Point2;
    });
    return rewards;
}

void ShopSave::GiveLate(EventType begun, bool special) {
    UserSave& user = DataManager::Save->User;
    for (const LateReward& late : Late) {
        if (!IsMeant(late.Event, begun)) continue;
        const CurrencyType type = InSlot(late.Goods.Type, special);
        if (user.Currency[type] == -1) user.Currency[type] = Config().BaseCurrencyShovel;
        user.IncreaseCurrency(type, late.Goods.Value);
    }
    if (std::erase_if(Late, [&](const LateReward& late) { return IsMeant(late.Event, begun); })) Save();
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
    const std::vector<int> staff = StaffOfCloset(ClosetIndex);
    closet = staff.empty() ? -1 : staff[static_cast<size_t>(ClosetIndex) % staff.size()];
}
