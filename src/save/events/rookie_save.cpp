/*
 * Keeps a new player's mission progress, check-in days and points for a programme that runs for a
 * configured number of days. Open() starts it once, and InitMission() takes over what the save
 * already shows. From then on deeds and spent diamonds come in through Happened() and Spent() and
 * end in Tracking(), which counts only while Enable() holds. CheckDay() feeds the same path when a
 * new day has begun. Receive() turns a mission into points and notes the day, so that it pays once
 * for each.
 */
#include "save/events/rookie_save.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/record.h"
#include "platform/devices/store.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/map_save.h"
#include "save/staff/collection_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

RECORD(RookieSave)

namespace {
using enum RookieMissionType;
constexpr const char* AB_7_DAYS_KEY = "ab_7_days_key";
constexpr int Zone = 10000;  // a map of the next zone counts so much more

// Rounds down, also below zero: 36 hours ago gives 1, 12 hours ahead gives -1.
int WholeDays(DateTime from) {
    return static_cast<int>(std::floor((DateTimeStatic::UtcNow() - from).TotalSeconds() / 86400));
}
}  // namespace

std::string RookieSave::Ab_7_Days_Value() {
    return Store::GetText(AB_7_DAYS_KEY);
}
void RookieSave::TestAB(const std::string& variant) {
    Store::Set(AB_7_DAYS_KEY, variant);
}

void RookieSave::Fix() {
    // CheckDay() counts from CheckInTime, so an unset one falls back to the beginning of the
    // programme.
    if (!CheckInTime.Set()) CheckInTime = OpenTime;
    for (auto& [type, reached] : Mission) reached = MathExtension::AddCapped(0, reached);
    if (Store::Has(AB_7_DAYS_KEY)) return;
    // The variant is chosen once and stays in the store under its own key. A programme that is
    // already open gets "a"; otherwise the remote config decides.
    Store::Set(AB_7_DAYS_KEY, IsOpen ? "a" : DataManager::Save->RemoteConfig.Rookie7Day());
    InitMission();
}

void RookieSave::FixClock(DateTime) {
    const DateTime now = DateTimeStatic::UtcNow();
    for (DateTime* past : {&OpenTime, &CheckInTime}) *past = std::min(*past, now);
    // The end may lie no further ahead than that of a programme opened this moment.
    LastTime = std::min(LastTime, now.AddDays(DataManager::Live->GameConfig.TimeRookie));
}

bool RookieSave::Enable() const {
    return IsOpen && LastTime > DateTimeStatic::UtcNow();
}

void RookieSave::Open() {
    // exchange() sets the flag and returns the old one, so a second call leaves times and progress
    // alone.
    if (std::exchange(IsOpen, true)) return;
    CheckInTime = OpenTime = DateTimeStatic::UtcNow();
    // Must be set before InitMission(), whose check-in goes through Tracking() and would be
    // dropped while Enable() is false.
    LastTime = OpenTime.AddDays(DataManager::Live->GameConfig.TimeRookie);
    InitMission();
    Save();
}

// What the player has reached before the programme begins counts, too. May run again at any time.
void RookieSave::InitMission() {
    const DatabaseManager& tables = *DataManager::Base;
    Dictionary<int, int> levels;
    for (const auto& [type, row] : tables.RookieMission.Dictionary) {
        if (type != UpgradeEquipment) {
            // Zones count from 0, so 0 would already say that the first one is done; -1 stands for
            // none.
            Mission.Add(type, type == CompleteLevelInZone || type == CompleteZone ? -1 : 0);
            continue;
        }
        // The last four digits of a target are the equipment level: 30005 asks for level 5. -1 is
        // no target.
        for (int64_t target : row.Target)
            if (target != -1) levels.Add(static_cast<int>(target % Zone), 0);
    }

    const MapSave& map = DataManager::Save->Map;
    // The map holds the zone and level being played, so one less is finished: zone 2, level 3
    // gives 1 here and 20002 below.
    if (map.Zone > 0) Mission[CompleteZone] = map.Zone - 1;
    if (map.Level > 0)
        Mission[CompleteLevelInZone] = map.Zone * Zone + map.Level - 1;
    else if (map.Zone > 0)
        Mission[CompleteLevelInZone] =
            (map.Zone - 1) * Zone + static_cast<int>(tables.ZoneB.FindZone(map.Zone - 1)->Dictionary.Count());

    Dictionary<RookieMissionType, double> owned;
    for (const auto& [id, piece] : DataManager::Save->Collection->Equipment) {
        const RarityEntity* rarity = piece.Level == -1 ? nullptr : CollectionSave::RarityOf(id);
        if (!rarity) continue;
        if (rarity->Rarity == Rarity::Rare) owned[HaveRareEquipment]++;
        if (rarity->Rarity == Rarity::Epic) owned[HaveEpicEquipment]++;
        // The comparison adds 0 or 1: a piece at level 7 counts for the targets 3 and 5, but not
        // for 8.
        for (auto& [level, pieces] : levels) pieces += piece.Level >= level;
    }
    // The larger number wins, so a further run cannot lower what Tracking() has counted.
    for (const auto& [type, pieces] : owned) Mission[type] = std::max(Mission[type], pieces);
    for (const auto& [level, pieces] : levels) Equipment[level] = std::max(Equipment[level], pieces);
    Tracking(Checkin, 1);
}

// What value means depends on the type: an amount to add for most, the level just reached for
// UpgradeEquipment, where a level that no target asks for is ignored. The two map missions don't
// use it and store the map's present place as finished, without the minus one of InitMission().
void RookieSave::Tracking(RookieMissionType type, double value) {
    if (!Enable()) return;
    const MapSave& map = DataManager::Save->Map;
    if (type == CompleteLevelInZone)
        Mission[type] = map.Zone * Zone + map.Level;
    else if (type == CompleteZone)
        Mission[type] = map.Zone;
    else if (type != UpgradeEquipment)
        Mission[type] += value;
    else if (int* pieces = Equipment.Find(static_cast<int>(value)))
        ++*pieces;
    // Sent after the count has changed, so that listeners read the new state.
    PostEvent<EventID::TrackingRookie>(type);
    StackSave(1);
}

void RookieSave::Happened(Deed deed, double count) {
    static const std::map<Deed, RookieMissionType> missions{
        {Deed::Serve, Customer},
        {Deed::BuyUpgrade, Upgrade},
        {Deed::WatchAd, Ads},
        {Deed::OpenGoldenChest, OpenGoldenChest},
        {Deed::OpenSeasonChest, OpenSeasonChest},
        {Deed::FindRareEquipment, HaveRareEquipment},
        {Deed::FindEpicEquipment, HaveEpicEquipment},
        {Deed::ImproveEquipment, UpgradeEquipment},
        {Deed::FinishRestaurant, CompleteLevelInZone},
        {Deed::FinishCountry, CompleteZone},
    };
    // A deed without an entry counts for no mission.
    if (auto mission = missions.find(deed); mission != missions.end()) Tracking(mission->second, count);
}

void RookieSave::Spent(CurrencyType type, double value) {
    if (type == CurrencyType::Diamond) Tracking(Diamond, value);
}

void RookieSave::CheckDay() {
    if (!OpenTime.Set()) return;
    Day = WholeDays(OpenTime);
    const int passed = WholeDays(CheckInTime);
    if (passed <= 0) return;
    // Moves on by whole days only, so the day keeps turning at the hour of the opening. Last
    // check-in Monday 10:00, back on Wednesday 12:00: passed is 2, the new time is Wednesday
    // 10:00, and one check-in is counted, not two.
    CheckInTime = CheckInTime.AddDays(passed);
    Tracking(Checkin, 1);
}

// Doesn't look at the progress and doesn't save; both are up to the caller. The day is also the
// index into the mission's points, so it must lie within them.
bool RookieSave::Receive(const RookieMissionEntity& mission, int day) {
    std::vector<int>& days = Received[mission.Type];
    if (std::ranges::count(days, day)) return false;
    days.push_back(day);
    Point += mission.Point[static_cast<size_t>(day)];
    return true;
}
