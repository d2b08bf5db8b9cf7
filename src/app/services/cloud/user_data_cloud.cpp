/*
 * Turns the game's records into one JSON text for the server and back. Each record is stored as a
 * string inside the outer object, so reading takes two parses: Read does the outer one and checks
 * the records for user and map, Get and OverwriteCurrentUserData unpack single records. MemberOf
 * gives the names on both ways, so writing and reading agree. Standing condenses either side into
 * a few figures, by which IsBehind tells whether the copy would cost something.
 */
#include "app/services/cloud/user_data_cloud.h"

#include <algorithm>

#include "core/json_serializer.h"
#include "platform/devices/store.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/growth_pack_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/shop_save.h"
#include "save/special_save.h"
#include "save/user_save.h"

namespace {
// Most records are called there as in the store.
std::string MemberOf(const std::string& key) {
    constexpr std::pair<const char*, const char*> others[] = {
        {"MilestoneUniverseNormal", "MilestoneUniverse"},
        {"LeaderBoardNormal", "LeaderBoard"},
        {"OldUniverseSave", "OldUniverse"},
        {"RaceEventNormal", "RaceEvent"},
        {"RaceEventSpecialSave", "RaceEventSpecial"},
        {"TasksMain", "TaskMain"},
    };
    // "TasksMain" becomes "TaskMain", while a key outside the table, such as "Map", stays as it
    // is.
    for (auto [stored, member] : others)
        if (key == stored) return member;
    return key;
}

// What nobody wants to lose.
struct Standing {
    // Arrays compare from the first entry on, so zone 2, level 1 is ahead of zone 1, level 9, and
    // stations matter only when both are equal.
    std::array<int, 3> Place;  // zone, level, and how far its stations are
    double Diamonds;
    int Staff;
    std::array<int, 4> Bought;  // for good, each for itself

    Standing(const MapSave& map, const MachinesSave& stations, const UserSave& user,
             const SpecialSave& special, const GeneralSave& general, const ShopSave& shop,
             const GrowthPackSave& growth)
        : Place{map.Zone, map.Level, 0},
          Staff(0),
          Bought{!general.Ads, !general.Reward, shop.CountAllProfit, 0} {
        const double* diamonds = user.Currency.Find(CurrencyType::Diamond);
        Diamonds = diamonds ? *diamonds : 0;
        // An open station at level 25 adds 1 for being open and 2 for its tens, so 3.
        for (const auto& [id, station] : stations.Dictionary) Place[2] += station.IsOpen + station.Level / 10;
        // A card at level -1 does not count.
        for (const auto& [id, card] : special.Dictionary) Staff += card.Level != -1;
        for (const auto& [zone, area] : growth.DicArea) Bought[3] += area.BoughtNormal + area.BoughtVip;
    }
    // One figure below the other side's is enough. Purchases are compared entry by entry: 1, 0, 2,
    // 0 lacks something against 0, 1, 2, 0, though the sums are equal.
    bool Lacks(const Standing& other) const {
        return Place < other.Place || Diamonds < other.Diamonds || Staff < other.Staff ||
               !std::ranges::equal(Bought, other.Bought, std::greater_equal{});
    }
};
}  // namespace

std::string UserDataCloud::GetNewUserDataCloud() {
    std::string text = "{";
    for (const auto& record : DataManager::Save->All()) {
        // Only the opening brace is there before the first record, so no comma precedes it.
        if (text.size() > 1) text += ',';
        Json::AppendText(text, MemberOf(record->key));
        text += ':';
        // Appended as a JSON string, which escapes the quotes within the record.
        Json::AppendText(text, DatasaveManager::GetFileRawData(*record));
    }
    return text + "}";
}

std::optional<UserDataCloud> UserDataCloud::Read(const std::string& text) {
    auto json = Json::Parse(text);
    if (!json) return std::nullopt;
    UserDataCloud copy(std::move(*json));
    const auto record = [&copy](const char* key) {
        // A record that is missing or does not parse becomes an empty value, which then fails the
        // test for an object.
        return Json::Parse(copy.TextOf(key)).value_or(JsonValue{});
    };
    const JsonValue user = record("User");
    // Old versions had no record of the map: the player's own said where he was.
    const bool placed = copy.records.Find("Map") ? record("Map").As<JsonValue::Object>() != nullptr
                                                 : user.Find("Zone") != nullptr;
    return user.As<JsonValue::Object>() && placed ? std::optional(std::move(copy)) : std::nullopt;
}

std::string UserDataCloud::TextOf(const std::string& key) const {
    // A member that is missing and one that is not a string both give the empty text.
    const JsonValue* member = records.Find(MemberOf(key));
    const auto* text = member ? member->As<std::string>() : nullptr;
    return text ? *text : "";
}

template <class Record>
Record UserDataCloud::Get(const std::string& key) const {
    Record record;
    // A record that the copy lacks keeps its defaults, and is compared as such.
    if (std::string text = TextOf(key); !text.empty()) JsonSerializer(false).Deserialize(text, record);
    return record;
}

bool UserDataCloud::IsBehind() const {
    const DatasaveManager& now = *DataManager::Save;
    return Standing(Get<MapSave>("Map"), Get<MachinesNormalSave>("Machine"), Get<UserSave>("User"),
                    Get<SpecialNormalSave>("Special"), Get<GeneralSave>("General"), Get<ShopSave>("Shop"),
                    Get<GrowthPackSave>("GrowthPack"))
        .Lacks({now.Map, now.machine, now.User, now.special, now.General, now.Shop, now.GrowthPack});
}

void UserDataCloud::OverwriteCurrentUserData() const {
    DatasaveManager& now = *DataManager::Save;
    Store::Batch all;
    now.NextMap();  // what the copy lacks of its restaurant must not come from another one
    // Records that the copy lacks are loaded too, from an empty text, rather than skipped.
    for (const auto& record : now.All()) now.LoadFromRawData(*record, TextOf(record->key));
    now.Mode = now.LastMode = GameMode::Normal;
    now.UpdateGameMode();
    now.Save();
}
