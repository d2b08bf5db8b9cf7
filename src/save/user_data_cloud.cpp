/*
 * Gathers the player's records into one copy, writes that copy as a JSON object of texts, reads it
 * back and puts it in place of the records. Names pass through MemberOf on the way in and on each
 * lookup, so the rest of the code can ask by the key of the store. Belongings turns a copy into
 * named lists of numbers, the common measure behind IsBehind, which compares two of them, and
 * Mark, which hashes one. Coins are left out of that measure and judged apart by LacksCoins.
 */
#include "save/user_data_cloud.h"

#include <algorithm>
#include <cmath>

#include "core/device_clock.h"
#include "core/json_serializer.h"
#include "platform/devices/crypto.h"
#include "platform/devices/store.h"
#include "save/creative_save.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/journeys/universe_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/purse/user_save.h"
#include "save/recovery.h"
#include "save/shop/chests_save.h"
#include "save/shop/growth_pack_save.h"
#include "save/shop/shop_save.h"
#include "save/staff/collection_save.h"
#include "save/staff/humans_save.h"
#include "save/staff/special_save.h"
#include "save/time_save.h"
#include "save/upgrades_save.h"
#include "tables/database_manager.h"

namespace {
// Most records are called there as in the store.
std::string MemberOf(const std::string& key) {
    // Both writing and lookup go through this list, so the two agree: "TasksMain" is written as
    // "TaskMain", and TextOf("TasksMain") looks for "TaskMain" too. A key that is not listed
    // passes unchanged.
    constexpr std::pair<const char*, const char*> others[] = {
        {"MilestoneUniverseNormal", "MilestoneUniverse"},
        {"LeaderBoardNormal", "LeaderBoard"},
        {"OldUniverseSave", "OldUniverse"},
        {"RaceEventNormal", "RaceEvent"},
        {"RaceEventSpecialSave", "RaceEventSpecial"},
        {"TasksMain", "TaskMain"},
    };
    for (auto [stored, member] : others)
        if (key == stored) return member;
    return key;
}

// A record has to be an object with at least one member, so "{}" counts as damaged, just like text
// that doesn't parse.
bool IsRecord(const std::string& text) {
    const auto json = Json::Parse(text);
    const auto* members = json ? json->As<JsonValue::Object>() : nullptr;
    return members && !members->empty();
}

// Lasts no longer than a restaurant, or comes back with time.
bool ComesAndGoes(CurrencyType type) {
    using C = CurrencyType;
    // Belongings passes over these, so gaining or spending them changes neither the Mark nor the
    // verdict of IsBehind.
    constexpr C all[] = {C::Coin,  C::Universe,      C::UniverseSpecial,
                         C::Water, C::Shovel_Easter, C::Shovel_HelloSummer};
    return std::ranges::count(all, type) > 0;
}
}  // namespace

// --- Between the records and the copy.

UserDataCloud DatasaveManager::GetNewUserDataCloud() const {
    UserDataCloud copy;
    for (const auto& record : data) copy.records[MemberOf(record->key)] = GetFileRawData(*record);
    return copy;
}

void DatasaveManager::OverwriteCurrentUserData(const UserDataCloud& copy) {
    Store::Batch all;
    Recovery::BeginRestaurant();
    for (const auto& record : data) {
        // The key is kept before Reset and put back after it, so the loading below finds the
        // record under its own key whatever Reset leaves there.
        const std::string key = record->key;
        // What it holds here belongs to the progress that goes.
        if (!copy.records.Has(MemberOf(key))) RecordType::Of(*record).Reset(*record);
        record->key = key;
        LoadFromRawData(*record, copy.TextOf(key));
    }
    // Ends of boosts were written by the clock of another computer. Where it was ahead, they are put right as
    // after a clock that was set back.
    DeviceClock::Tell(
        std::max({time.LastTimeOut, timeUniverse.LastTimeOut, timeUniverseSpecial.LastTimeOut}));
    // Both are set before UpdateGameMode and Save, so these run in the normal mode whatever the
    // player was in before.
    Mode = LastMode = GameMode::Normal;
    UpdateGameMode();
    Save();
}

// --- The copy as a text.

std::string UserDataCloud::Text() const {
    // Each record is JSON already, but goes in as a quoted string, which Read expects. A length
    // above 1 means that a member stands behind the brace, so the first one gets no comma.
    std::string text = "{";
    for (const auto& [name, record] : records) {
        if (text.size() > 1) text += ',';
        Json::AppendText(text, name);
        text += ':';
        Json::AppendText(text, record);
    }
    return text + "}";
}

std::optional<UserDataCloud> UserDataCloud::Read(const std::string& text) {
    const auto json = Json::Parse(text);
    const auto* members = json ? json->As<JsonValue::Object>() : nullptr;
    if (!members) return std::nullopt;
    UserDataCloud copy;
    // Members that are no strings are left out here. If one bears the name of a known record, the
    // next loop finds it in the JSON but without a text in the copy, and refuses the whole copy.
    for (const auto& [name, value] : *members)
        if (const auto* record = value.As<std::string>()) copy.records[name] = *record;
    for (const auto& record : DataManager::Save->All())
        if (json->Find(MemberOf(record->key)) && !IsRecord(copy.TextOf(record->key))) return std::nullopt;
    // Older versions had fewer records. The first ones had none of the map: the purse's record said where the
    // player was. Today it always says the first restaurant, so only another one proves such a copy.
    if (!json->Find("User")) return std::nullopt;
    // A copy without "Map" passes with zone 0 and level 2 in the purse's record, but not with zone
    // 0 and level 0.
    const auto user = copy.Get<UserSave>("User");
    return json->Find("Map") || user.Zone > 0 || user.Level > 0 ? std::optional(copy) : std::nullopt;
}

std::string UserDataCloud::TextOf(const std::string& key) const {
    const std::string* text = records.Find(MemberOf(key));
    return text ? *text : "";
}

template <class Record>
Record UserDataCloud::Get(const std::string& key) const {
    // A record that the copy lacks comes back as a newly made one, so callers can count its
    // contents without asking whether it was there.
    Record record;
    if (std::string text = TextOf(key); !text.empty()) JsonSerializer(false).Deserialize(text, record);
    return record;
}

// --- What it is worth.

std::map<std::string, std::vector<double>> UserDataCloud::Belongings() const {
    // Each name is a kind and an id, and its numbers stand in order of weight, because vectors
    // compare from the front. A number further back only matters where those before it are equal.
    std::map<std::string, std::vector<double>> all;
    const auto add = [&all](const std::string& kind, auto id, std::vector<double> much) {
        if constexpr (DescribedEnum<decltype(id)>)
            all[kind + std::string(EnumName(id))] = std::move(much);
        else
            all[kind + std::to_string(id)] = std::move(much);
    };
    // Whoever has come further misses nothing of an earlier restaurant.
    const auto map = Get<MapSave>("Map");
    double stations = 0, staff = 0;
    for (const auto& [id, station] : Get<MachinesNormalSave>("Machine").Dictionary)
        stations += station.IsOpen + station.Level;
    // Powers of two keep the sum the same through a merge: two humans of level 2 count 4 + 4 = 8,
    // as does one of level 3.
    for (const auto& [type, people] : Get<HumansNormalSave>("Human").Dictionary)
        for (const auto& [id, human] : people)
            if (!human.Helper) staff += std::exp2(human.Level);  // two of a level merge into one
    const double upgrades = std::ranges::count(Get<UpgradesNormalSave>("Upgrade").Bought, true);
    // Zone and level lead, so {2, 0, 3} outranks {1, 5, 40}. Within the same restaurant each of
    // the three has its own entry; in a single list, more stations would hide a loss of staff or
    // upgrades.
    for (int i = 0; double much : {stations, staff, upgrades})
        add("Restaurant", i++, {double(map.Zone), double(map.Level), much});

    const auto user = Get<UserSave>("User");
    // Amounts of zero get no entry. IsBehind takes a name missing from the copy for a loss, and
    // having none of something is no loss. Keys, chests and potions below follow the same rule.
    for (const auto& [type, amount] : user.Currency)
        if (amount > 0 && !ComesAndGoes(type)) add("Currency", type, {amount});
    for (const auto& [type, amount] : user.Keys)
        if (amount > 0 && type != KeyType::Wooden)
            add("Key", type, {amount});  // each day brings a wooden one
    for (const auto& [type, chest] : Get<ChestsSave>("Chest").Rewards)
        if (chest.Value > 0) add("Chest", type, {chest.Value});
    for (const auto& [type, amount] : Get<CreativeSave>("Creative").Currency)
        if (amount > 0) add("Potion", type, {amount});

    // Level comes before the number of cards, so {3, 0, 0, 2} outranks {2, 0, 0, 50}. A level of
    // -1 gets no entry, here as for equipment and dishes.
    for (const auto& [id, card] : Get<SpecialNormalSave>("Special").Dictionary)
        if (card.Level != -1)
            add("Special", id,
                {double(card.Level), double(card.MilestoneStar), double(card.Star), double(card.Count)});
    for (const auto& [id, piece] : Get<CollectionNormalSave>("Collection").Equipment)
        if (piece.Level != -1) add("Equipment", id, {double(piece.Level), double(piece.Count)});
    for (const auto& [id, dish] : Get<CollectionDishSave>("CollectionDish").Dish)
        if (dish.Level != -1) add("Dish", id, {double(dish.Level)});

    // The zone is part of the name, so journeys to different zones are never measured against each
    // other: a copy with another zone lacks this journey, however high its level.
    const auto travel = [&](const UniverseSave& journey, GameModeUniverse slot) {
        const RankDataSave* rank = user.Ranks.Find(slot);
        const double milestone = rank ? rank->Milestone : 0;
        if (journey.Level > 0 || milestone > 0)
            add("Journey", journey.Zone, {double(journey.Level), milestone});
    };
    travel(Get<UniverseNormalSave>("Universe"), GameModeUniverse::Event1);
    travel(Get<UniverseSpecialSave>("UniverseSpecial"), GameModeUniverse::Event2);

    // Bought for good, each for itself.
    const auto general = Get<GeneralSave>("General");
    // Ads and Reward count 1 when they are false. All four entries are there even at 0, on both
    // sides, so a zero is compared with the copy's number and never taken for a missing name.
    double tracks = 0;
    for (const auto& [zone, area] : Get<GrowthPackSave>("GrowthPack").DicArea)
        tracks += area.BoughtNormal + area.BoughtVip;
    for (int i = 0; double much : {double(!general.Ads), double(!general.Reward),
                                   double(Get<ShopSave>("Shop").CountAllProfit), tracks})
        add("Bought", i++, {much});
    return all;
}

bool UserDataCloud::IsBehind() const {
    // Only what the player has now is looked up in the copy; whatever the copy has beyond that
    // doesn't matter. An entry of {2, 5} in the copy is behind {2, 7}, and so is no entry at all.
    const auto copied = Belongings();
    return std::ranges::any_of(DataManager::Save->GetNewUserDataCloud().Belongings(), [&](const auto& now) {
        const auto found = copied.find(now.first);
        return found == copied.end() || found->second < now.second;
    });
}

double UserDataCloud::Coins() const {
    return Get<UserSave>("User").Balance(CurrencyType::Coin);
}

bool UserDataCloud::LacksCoins(double common) const {
    constexpr double many = 10;
    // Only the first is a reference to the live record; the second is a value of its own, read
    // from the copy.
    const MapSave &here = DataManager::Save->Map, there = Get<MapSave>("Map");
    // Pairs compare zone first, then level. A copy from further on is never said to lack coins,
    // since those here belong to an earlier restaurant.
    if (std::pair(there.Zone, there.Level) > std::pair(here.Zone, here.Level)) return false;
    // The base of the current level is the least to measure by, so a few coins don't count when
    // copy and common past had none. The current zone and level must be in the table. With 100 in
    // the copy, 500 in common and a base of 50, the player needs more than 5000.
    const double start = DataManager::Base->ZoneB.FindLevel(here.Zone, here.Level)->Base;
    return DataManager::Save->User.Balance(CurrencyType::Coin) > many * std::max({Coins(), common, start});
}

std::string UserDataCloud::Mark() const {
    // The map is sorted by name, so equal belongings give the same text and hash, in whatever
    // order the records list them.
    std::string text;
    for (const auto& [name, much] : Belongings()) {
        text += name;
        for (double number : much) text += ' ' + Json::NumberText(number);
    }
    return Crypto::Sha256(text);
}
