/*
 * Holds the player's balances, ranks and account, and keeps amounts within their bounds.
 * AddCurrency and SubtractCurrency change the balance through IncreaseCurrency and
 * DecreaseCurrency, then report amounts above 0 with their place. Starting amounts go round in a
 * circle: Reset marks them with -1, and Init replaces the mark when a map opens. Changes of
 * balances and keys stay in memory until someone calls Save.
 */
#include "save/purse/user_save.h"

#include <cmath>
#include <cstdio>

#include "core/constant.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/record.h"
#include "platform/devices/store.h"
#include "platform/screen/terms.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/universe_slot.h"
#include "save/machines_save.h"
#include "save/purse/currency_utils.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

RECORD(UserSave)

namespace {
using C = CurrencyType;

double RoundUp(double value) {
    // The cast to float drops the tiny excess left by double arithmetic: 12.0000000001 stays 12
    // instead of becoming 13, while 12.3 does become 13.
    return value < 1000 ? std::ceil(static_cast<float>(value)) : value;
}
// Mends a stored amount, whatever wrote it. What is no number counts as nothing.
double Sound(double amount, double least) {
    // NaN is tested first, since clamp would let it through; infinity ends at Constant::Max.
    return std::isnan(amount) ? least : std::clamp(amount, least, Constant::Max);
}
}  // namespace

double UserSave::MostOf(CurrencyType type) {
    const GameConfig& config = DataManager::Live->GameConfig;
    return type == C::Piggy                                                ? config.MaxPiggyBank
           : type == C::Piggy_Universe || type == C::Piggy_UniverseSpecial ? config.MaxPiggyUniverse
                                                                           : Constant::Max;
}

void RankDataSave::SetRank(int value) {
    // Ranks count from 0, so with a CountUses of 100 the last is 99.
    Rank = value == -1 ? DataManager::Live->GameConfig.CountUses - 1 : value;
}
void RankDataSave::SetComplete(double value) {
    Complete = std::min(value, Constant::Max);
}
void RankDataSave::SetMilestone(double value) {
    Milestone = std::min(value, Constant::Max);
}

void UserSave::Fix() {
    // Every slot, currency and key needs an entry before the amounts are mended. The coins and
    // water begin at -1 so that Init gives their start, the rest at 0.
    for (auto slot : EnumValues<GameModeUniverse>()) Ranks.Add(slot, {});
    for (auto type : EnumValues<CurrencyType>())
        Currency.Add(type,
                     type == C::Coin || type == C::Universe || type == C::UniverseSpecial || type == C::Water
                         ? -1
                         : 0);
    for (auto type : EnumValues<KeyType>()) Keys.Add(type, 0);
    // Exactly -1 is kept as the mark of a start still due; any other negative amount, such as -7,
    // becomes 0.
    for (auto& [type, amount] : Currency) amount = Sound(amount, amount == -1 ? -1 : 0);
    for (auto& [type, amount] : Keys) amount = Sound(amount, 0);
    CloudPost = 0;
}

// Types in `pending` wait for Init to fill them, those in `none` really begin with nothing. It
// saves, so other changes that belong to the same step must come before it.
void UserSave::Reset(std::initializer_list<CurrencyType> pending, std::initializer_list<CurrencyType> none) {
    for (CurrencyType type : pending) Currency[type] = -1;
    for (CurrencyType type : none) Currency[type] = 0;
    Save();
}

void UserSave::Clear() {
    Reset({C::Coin, C::Universe, C::UniverseSpecial},
          {C::TicketMachine, C::LeafClover, C::TicketMachine_UniverseSpecial, C::LeafClover_UniverseSpecial});
}
void UserSave::NextMap() {
    Reset({C::Coin}, {});
}
// The socks of Christmas stay while it runs in the other slot.
void UserSave::ClearUniverse() {
    // The socks are one balance for both slots, hence the look at the other one.
    if (DataManager::Save->RemoteConfig.UniverseSpecial() != ::Universe::Noel_New) Currency[C::Sock] = 0;
    Reset({C::Universe}, {C::TicketMachine, C::LeafClover, C::Piggy_Universe});
}
void UserSave::ClearUniverseSpecial() {
    if (DataManager::Save->RemoteConfig.Universe() != ::Universe::Noel_New) Currency[C::Sock] = 0;
    Reset({C::UniverseSpecial},
          {C::TicketMachine_UniverseSpecial, C::LeafClover_UniverseSpecial, C::Piggy_UniverseSpecial});
}

void UserSave::Init(float capital) {
    const GameConfig& config = DataManager::Live->GameConfig;
    CurrencyType coin = Utils::SetCurrency();
    const double start = DataManager::Base->ZoneB.Level().Base * capital;
    // Without any station nothing is earned: a damaged record may have lost them after the money was spent.
    const bool stuck = DataManager::Save->Machine->CountOpen() == 0 && Currency[coin] < start;
    // Only the coin of the running mode is filled; the others keep their -1 until their own mode
    // opens. The amount is set, not added: a stuck player with 30 left and a start of 100 ends
    // with 100, not 130.
    if (Currency[coin] == -1 || stuck) SetCurrency(coin, start);
    if (Currency[C::Water] == -1) Currency[C::Water] = config.BaseCurrencyWater;
    // Fix starts shovels at 0, so they are given here after ClearEaster or ClearHelloSummer has
    // put them at -1.
    for (CurrencyType shovel : {C::Shovel_HelloSummer, C::Shovel_Easter})
        if (Currency[shovel] == -1) Currency[shovel] = config.BaseCurrencyShovel;
    Save();
}

std::string UserSave::ShownName() const {
    // Compared with a fresh record, so the default name is written in one place only. A player who
    // chose that very name sees it translated too.
    return name == UserSave().name ? Terms::Translate("You") : name;
}

double UserSave::Balance(CurrencyType type) const {
    // A missing entry and the mark -1 both read as 0, so screens never show the mark.
    const double* held = Currency.Find(type);
    return held ? std::max(*held, 0.0) : 0;
}

// Neither Earned nor the analytics hear of this, so what Init gives does not count as earned.
void UserSave::SetCurrency(CurrencyType type, double value) {
    Currency[type] = std::max(RoundUp(value), 0.0);
    PostEvent<EventID::ChangeCurrency>(type);
}

void UserSave::AddCurrency(CurrencyType type, double value, const std::string& location,
                           const std::string& locationId) {
    IncreaseCurrency(type, value);
    if (value > 0) PostEvent<EventID::EarnResource>(EarnResourceEvent{type, value, location, locationId});
}

void UserSave::IncreaseCurrency(CurrencyType type, double value) {
    // What exceeds the limit is lost: with a limit of 100, adding 20 to 90 leaves 100. Earned is
    // still told the full 20.
    Currency[type] = std::min(MathExtension::AddCapped(Currency[type], value), MostOf(type));
    DataManager::Save->Earned(type, value);
    PostEvent<EventID::ChangeCurrency>(type);
}

void UserSave::SubtractCurrency(CurrencyType type, double value, const std::string& location,
                                const std::string& locationId) {
    DecreaseCurrency(type, value);
    if (value > 0) PostEvent<EventID::SpendResource>(SpendResourceEvent{type, value, location, locationId});
}

void UserSave::DecreaseCurrency(CurrencyType type, double value) {
    // Rounded before the subtraction, so a price of 12.3 takes 13 and Spent hears 13. A balance
    // too small just ends at 0; whether the player can pay has to be asked before, as Deal::Close
    // does.
    value = RoundUp(value);
    Currency[type] = std::max(Currency[type] - value, 0.0);
    DataManager::Save->Spent(type, value);
    PostEvent<EventID::ChangeCurrency>(type);
}

void UserSave::IncreaseKey(KeyType type, double value) {
    // Keys are neither rounded nor reported to Earned, and have no limit of their own from MostOf.
    Keys[type] = MathExtension::AddCapped(Keys[type], value);
    PostEvent<EventID::ChangeKey>(type);
}

void UserSave::DecreaseKey(KeyType type, double value) {
    Keys[type] = std::max(Keys[type] - value, 0.0);
    PostEvent<EventID::ChangeKey>(type);
}

std::vector<int>& UserSave::PointRewards(::Point type) {
    return Utils::GetPointType(type) == CurrencyType::Point2 ? Point2 : Point;
}

// Purchases and points go together, so the next event starts without either. The caller has to
// save.
void UserSave::ClearPoint(bool special) {
    (special ? Point2 : Point).clear();
    Currency[EventSlot::Of(special).Points] = 0;
}

void UserSave::NextUniverse() {
    // The coin is picked by the current mode, so this must run before the mode changes.
    Currency[Utils::SetCurrency()] = -1;
    if (UniverseSlot::IsAway()) UniverseSlot::Played().Rank().ResetUniverse();
    Save();
}

void UserSave::SetRank(int value, GameModeUniverse slot) {
    Ranks[slot].SetRank(value);
    Save();
}

void UserSave::ResetRank(GameModeUniverse slot) {
    // ClearUniverse and ClearUniverseSpecial save by themselves, and the end saves again; the
    // batch keeps these together with the rank's reset.
    Store::Batch batch;
    Ranks[slot].ResetUniverse();
    if (slot == GameModeUniverse::Event1) {
        ClearUniverse();
        DataManager::Save->RemoteConfig.TargerUniverse();
    } else if (slot == GameModeUniverse::Event2) {
        ClearUniverseSpecial();
        DataManager::Save->RemoteConfig.TargerUniverseSpecial();
    }
    Save();
}

// Stored as 5/1/2024 1:02:03 PM.
void UserSave::StartDelete() {
    auto [year, month, day, hour, minute, second] = DateTimeStatic::UtcNow().Split();
    char text[64];
    // Hours turn into those of a 12-hour clock: 0 gives 12 AM, 12 gives 12 PM and 13 gives 1 PM.
    std::snprintf(text, sizeof(text), "%d/%d/%d %d:%02d:%02d %s", month, day, year, (hour + 11) % 12 + 1,
                  minute, second, hour < 12 ? "AM" : "PM");
    TimeStartDelete = text;
    Save();
}

bool UserSave::IsDeleteAccountDone() const {
    int month = 0, day = 0, year = 0, hour = 0, minute = 0, second = 0;
    char half = 0;
    // All seven fields must be read. An empty or damaged text yields fewer, and the account then
    // counts as not yet due.
    if (std::sscanf(TimeStartDelete.c_str(), "%2d/%2d/%4d %2d:%2d:%2d %cM", &month, &day, &year, &hour,
                    &minute, &second, &half) != 7)
        return false;
    // The remainder undoes the 12-hour clock: 12 AM becomes 0, 12 PM becomes 0 + 12 = 12, and 1 PM
    // becomes 13.
    DateTime start = DateTime::Utc(year, month, day, hour % 12 + (half == 'P' ? 12 : 0), minute, second);
    return DateTimeStatic::UtcNow() - start > TimeSpan{TimeSpan::Minute};
}
