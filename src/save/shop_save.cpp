/*
 * Runs the shop's record and works out what a package brings now. Rewards copies the rewards of a
 * table row and fits them to the moment: the special of the closet pack, the content of a piggy
 * bank, the tickets and points of the running event. UpdateCloset picks that special by
 * ClosetIndex, so Fix and NextDay bring the index into range before they call it. Order, OrderOf
 * and Forget handle purchases under way, KeepReceipt and IsGiven those handed over.
 */
#include "save/shop_save.h"

#include <algorithm>

#include "core/constant.h"
#include "core/date_time.h"
#include "core/observer.h"
#include "core/record.h"
#include "save/currency_utils.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/remote_config_save.h"
#include "save/universe_slot.h"
#include "save/user_save.h"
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
::Point PointsOf(PackageType type) {
    // Each test is a range over the enum, so the bundles of one event must stay next to each other
    // and in order.
    return type >= Heart_Bundle_1 && type <= Heart_Bundle_3             ? Point::Valentine
           : type >= Carrot_Bundle_1 && type <= Carrot_Bundle_3         ? Point::Easter
           : type >= Watermelon_Bundle_1 && type <= Watermelon_Bundle_3 ? Point::HelloSummer
                                                                        : Point::None;
}

// The staff of the events of now, as long as one of them is open; else the one whose turn it is.
std::vector<int> StaffOfCloset(int turn) {
    const RemoteConfigSave& remote = DataManager::Save->RemoteConfig;
    const auto *normal = Constant::SpecialEvent.Find(remote.CurrentEvent()),
               *special = Constant::SpecialEvent.Find(remote.CurrentEventSpecial());
    std::vector<int> staff;
    // One enabled event is enough, and then the lists of both are joined, the normal one first.
    // Otherwise a turn past the end of SpecialClosetpack adds nobody.
    if ((normal && remote.EnableEvent()) || (special && remote.EnableEventSpecial())) {
        for (const auto* of : {normal, special})
            if (of) staff.insert(staff.end(), of->begin(), of->end());
    } else if (turn < static_cast<int>(Config().SpecialClosetpack.size())) {
        staff.push_back(Config().SpecialClosetpack[static_cast<size_t>(turn)]);
    }
    // Runs after both branches, so that UpdateCloset can pick only specials that have a row in the
    // table.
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
    // The inner max keeps the upper bound at 0 when SpecialClosetpack is empty; size minus 1 would
    // be -1 there, and std::clamp needs a low bound no greater than the high one.
    ClosetIndex =
        std::clamp(ClosetIndex, 0, std::max(0, static_cast<int>(Config().SpecialClosetpack.size()) - 1));
    UpdateCloset();
    // Comes after the loop over the table, so the daily package ends with the day and not after
    // its CountDown.
    Packages[Daily].LastTime = DataManager::Save->General.NextDayTime;
    if (Ads == -1) Ads = Config().TimeAdsOpen;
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

// The minimum can only shorten a wait: with a full length of 1 hour, 2 hours left become 1, and 10
// minutes left stay.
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
        // A piggy bank brings what is in it now, so the value from the table is replaced for each
        // currency of the package.
        if (pot) currency->Value = DataManager::Save->User.Currency[*pot];
        if (currency->Type == CurrencyType::TicketMachine && OfUniverses(type))
            currency->Type = UniverseSlot::Played().Ticket;
        // Points turn into Point2 only when the package's own points are those that PointSpecial
        // names; otherwise they stay Point.
        if (currency->Type == CurrencyType::Point && points != Point::None &&
            DataManager::Save->RemoteConfig.PointSpecial() == points)
            currency->Type = CurrencyType::Point2;
    }
    return rewards;
}

std::vector<LootData> ShopSave::WithCard(int special) {
    return {SpecialRwData{special, 1}, KeyData{KeyType::Golden, 1}, CurrencyData{CurrencyType::Diamond, 100}};
}

void ShopSave::Order(PurchaseOrder order) {
    order.Number = Orders.empty() ? 1 : Orders.back().Number + 1;
    Orders.push_back(std::move(order));
    Save();
}

// When asking, each match overwrites the one before and the latest order is left; otherwise the
// loop stops at the oldest. With orders 3 and 5 of one product that gives 5 or 3. Without a match
// only Product is filled in.
PurchaseOrder ShopSave::OrderOf(const std::string& product, bool asking) const {
    PurchaseOrder found{.Product = product};
    for (const PurchaseOrder& order : Orders)
        if (order.Product == product) {
            found = order;
            if (!asking) break;
        }
    return found;
}

void ShopSave::Forget(const PurchaseOrder& order) {
    // An order that is not in the list, such as the one OrderOf makes up when it finds none,
    // removes nothing, but the record is saved all the same.
    const auto found = std::ranges::find(Orders, order.Number, &PurchaseOrder::Number);
    if (found != Orders.end()) Orders.erase(found);
    Save();
}

void ShopSave::KeepReceipt(const std::string& transaction) {
    constexpr size_t kept = 50;
    // An empty transaction is not kept, or IsGiven would take each later empty one for handed
    // over. The 51st receipt pushes out the oldest, which IsGiven then no longer knows.
    if (!transaction.empty()) Receipts.push_back(transaction);
    if (Receipts.size() > kept) Receipts.erase(Receipts.begin());
    Save();
}

bool ShopSave::IsGiven(const std::string& transaction) const {
    return std::ranges::count(Receipts, transaction) > 0;
}

bool ShopSave::CanBuy(PackageType type) const {
    // Limit is the count at which it is sold out: with Limit 1, a Count of 0 can be bought and 1
    // cannot. A package without a row cannot be bought.
    const PackageEntity* row = RowOf(type);
    return row && Packages.Find(type)->Count < row->Limit;
}

bool ShopSave::OnSale(PackageType type) const {
    // CanBuy comes first because it makes sure that the row exists. A negative CountDown means no
    // end, so LastTime is not asked then.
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
    // With ClosetIndex 4 and three specials, 4 % 3 picks position 1. A list made from the turn
    // holds at most one entry, so its remainder is 0. The empty list is caught first, as a
    // remainder by 0 is undefined.
    closet = staff.empty() ? -1 : staff[static_cast<size_t>(ClosetIndex) % staff.size()];
}
