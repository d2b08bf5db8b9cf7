/*
 * Makes the player's records, loads, repairs, rolls over and stores them, and answers the tables'
 * questions about the player. Init sets DataManager::Save and then opens the store, which finds
 * the records, loads them or takes them over from old files, and repairs them. Steps that concern
 * only some records find these by their mark interface, in the order of declaration. The pointers
 * to the variants are valid for one mode at a time, so Follow has to run after each change of
 * Mode.
 */
#include "save/datasave_manager.h"

#include <filesystem>

#include "core/date_time.h"
#include "core/device_clock.h"
#include "core/observer.h"
#include "core/save_service.h"
#include "platform/devices/crypto.h"
#include "platform/devices/files.h"
#include "platform/devices/store.h"
#include "platform/world/engine.h"
#include "save/base_data_save.h"
#include "save/creative_save.h"
#include "save/deeds.h"
#include "save/events/daily_save.h"
#include "save/events/event_dig_save.h"
#include "save/events/event_save.h"
#include "save/events/lotto_save.h"
#include "save/events/remote_config_save.h"
#include "save/events/rookie_save.h"
#include "save/events/spend_gem_save.h"
#include "save/events/thanksgiving_save.h"
#include "save/general_save.h"
#include "save/journeys/leader_board_save.h"
#include "save/journeys/milestone_universe_save.h"
#include "save/journeys/race_event_save.h"
#include "save/journeys/tasks_universe_save.h"
#include "save/journeys/universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/purse/boost_save.h"
#include "save/purse/user_save.h"
#include "save/recovery.h"
#include "save/remote_values.h"
#include "save/shop/chests_save.h"
#include "save/shop/growth_pack_save.h"
#include "save/shop/rewards_ads_save.h"
#include "save/shop/shop_save.h"
#include "save/staff/collection_save.h"
#include "save/staff/helper_save.h"
#include "save/staff/humans_save.h"
#include "save/staff/special_save.h"
#include "save/tasks_save.h"
#include "save/time_save.h"
#include "save/tutorial_save.h"
#include "save/upgrades_save.h"
#include "save/user_analytic_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"
#include "tables/player_view.h"
#include "tables/settings.h"

namespace {
// The tables ask the records where the player is.
struct Answers : PlayerView {
    // Looked up anew with each question, so an answer needs DataManager::Save to be set.
    const DatasaveManager& Records() const { return *DataManager::Save; }
    GameMode Mode() const override { return Records().Mode; }
    MapPlace Map() const override { return {Records().Map.Zone, Records().Map.Level}; }
    UniversePlace Universe(GameModeUniverse id) const override {
        const UniverseSlot& slot = UniverseSlot::Of(id);
        // Who is there stays there, whatever the calendar says meanwhile.
        const int zone = Mode() == slot.Mode ? slot.Progress.Zone : 0;
        // A player in zone 3 of the running journey gets WorldOf(3), even if slot.Theme() has
        // moved on. Zone 0 means that the calendar's theme counts.
        const auto theme = zone > 0 ? WorldOf(zone) : slot.Theme();
        return {theme, theme == ::Universe::None ? 0 : slot.Progress.Level};
    }
    UniversePlace OldUniverse(GameModeUniverse id) const override {
        const UniverseSlot& slot = UniverseSlot::Of(id);
        return {slot.OldTheme(), slot.Old.Level};
    }
    double MilestonePoints(GameModeUniverse slot) const override {
        // A slot without a rank entry yet counts as 0 points.
        const RankDataSave* rank = Records().User.Ranks.Find(slot);
        return rank ? rank->Milestone : 0;
    }
    bool Owns(int special) const override {
        const HumanSave* card = Records().Special->Dictionary.Find(special);
        // A card can be listed without being owned; its level is then -1.
        return card && card->Level != -1;
    }
    std::optional<int> SeasonSpecial() const override {
        int special = DataManager::Save->Chest.GetSeason().Id;
        return special == -1 ? std::nullopt : std::optional(special);
    }
};

// Records of a version that kept them as files. Their text is wrapped once more.
class JsonSerializer2 : public JsonSerializer {
  public:
    bool Deserialize(std::string_view data, Owner& record) const override {
        // Text that isn't valid Base64 is refused before the record is touched.
        auto bytes = Crypto::FromBase64(data);
        return bytes && JsonSerializer::Deserialize(
                            {reinterpret_cast<const char*>(bytes->data()), bytes->size()}, record);
    }
};

template <class Member, class Called>
void Listen(std::vector<Called>& list, DatasaveManager* records, Member member) {
    Called listener(records, member);
    // An equal listener is taken out first, so a second Init doesn't make the records hear each
    // event twice.
    std::erase(list, listener);
    list.push_back(listener);
}
}  // namespace

void DataManager::Init() {
    DataliveManager::Init();
    DatabaseManager::Init();
    // The records come last: their repair reads the tables, as FixClock of the dig games does with
    // DataManager::Live.
    DatasaveManager::Init();
}

// The type of the reference being initialised in the header picks Record, so each line there makes
// exactly the class that it declares. The order of those lines becomes the order of data.
template <class Record>
DatasaveManager::New::operator Record&() const {
    auto record = std::make_unique<Record>();
    record->key = key;
    // The record lives on the heap, so this reference stays valid while the vector grows and moves
    // its pointers.
    Record& made = *record;
    records.data.push_back(std::move(record));
    // Decided at compile time. The list only borrows the record; data owns it.
    if constexpr (std::is_base_of_v<ICounts, Record>) records.counting.push_back(&made);
    return made;
}

DatasaveManager::DatasaveManager() {
    // The variant pointers have no initial value. Here they get the normal records, as Mode starts
    // as Normal.
    Follow();
}
// Defined here because deleting the service needs the whole SaveService, which the header only
// declares.
DatasaveManager::~DatasaveManager() = default;

void DatasaveManager::Init() {
    static const Answers answers;
    // Static like the answers, so that DataManager::Save, the player view and the listeners never
    // point to something that is gone.
    static DatasaveManager records;
    // Must be set before Open, since the tables may ask for the player's place during loading, and
    // Answers goes through this pointer.
    DataManager::Save = &records;
    SetPlayerView(&answers);
    RemoteValues::Load();
    Listen(Engine::App().Focus, &records, &DatasaveManager::OnFocus);
    Listen(Engine::App().Paused, &records, &DatasaveManager::OnPause);
    // One record alone, say the purse without what was bought, would not fit to the others.
    Store::SetCompanion([] {
        for (auto& record : records.data) record->Flush();
    });
    records.Open();
}

void DatasaveManager::Open() {
    if (!Store::IsOpen()) Store::Open(Store::DefaultPath());
    DeviceClock::Begin();
    Mode = LastMode = GameMode::Normal;
    const Recovery::Place found = Recovery::FindRecords();
    path = found.Path;
    password = found.Password;
    service = std::make_unique<SaveService>(std::make_unique<PlayerPrefsSaver>(path),
                                            std::make_unique<JsonSerializer>(),
                                            std::make_unique<SimpleEncoder>(password));
    Store::Batch batch;
    const std::string folder = std::filesystem::path(Store::DefaultPath()).parent_path().string();
    // Old files are taken over only if the store has no mark of an earlier start, there is no copy
    // to recover from, and the folder holds something. Remember sets the mark below, so this
    // happens once.
    if (Store::GetInt("IsOldUser") == 0 && Store::ReadCopy().empty() && Files::HasEntries(folder + "/Save")) {
        // Only the reading uses the old format. The Save below goes through service and so writes
        // the new one.
        SaveService files(std::make_unique<IOSaver>(folder), std::make_unique<JsonSerializer2>(),
                          std::make_unique<SimpleEncoder>(password));
        if (!Recovery::Load(files, data))
            Log::Error("Old progress in " + folder + "/Save can't be read, at least in part. Does " +
                       Settings::PathOf("SaveSettings") + " hold the letters with which it was written?");
        UpdateGameMode();
        // Stores what could be read even if a part failed, as the folder is not asked again once
        // the mark is set.
        Save();
    } else {
        Load();
    }
    Remember();
    Fix();
    DeviceClock::Seen();
}

void DatasaveManager::Remember() {
    Store::Set("SavePath", path);
    Store::Set("SavePassword", password);
    Store::Set("IsOldUser", 1);
}

void DatasaveManager::Load() {
    Recovery::Load(*service, data);
    UpdateGameMode();
}

void DatasaveManager::Save() {
    Store::Batch batch;
    for (auto& record : data) record->Save();
}

void DatasaveManager::MakeCopy() {
    if (Store::Path().empty()) return;
    {
        // The block ends the batch before the copy is made, so that the copy holds what was just
        // saved.
        Store::Batch batch;
        Save();  // also what was damaged in the meantime is sound again
        Remember();
    }
    Store::MakeCopy();
}

void DatasaveManager::Clear() {
    Store::Batch batch;
    // Comes before the deletion, so that a write still owed can't bring a record back afterwards.
    for (auto& record : data) record->DropOwed();
    service->DeleteAll();
    // Written again after the deletion. With IsOldUser at 1, the next Open doesn't take the old
    // files over once more.
    Remember();
}

void DatasaveManager::Fix() {
    Store::Batch batch;
    // The clock goes first, so that the repairs and the question whether the day is over work with
    // corrected times.
    FixClock();
    for (auto& entry : data) {
        BaseDataSave& record = *entry;
        // Each record is guarded by itself and reported under its real class, as typeid looks
        // through the reference.
        Log::Guard(typeid(record), [&] { record.Fix(); });
    }
    // Only after the loop, so that the new day starts from repaired records.
    if (General.IsDayOver()) NextDay();
}

void DatasaveManager::FixClock() {
    // Without a known time there is nothing to measure against, so the stored times stay as they
    // are.
    if (!DateTimeStatic::IsKnown()) return;
    // Taken once, before the loop, so that all records are corrected against the same moment.
    const DateTime left = DeviceClock::TakeLast();
    Store::Batch batch;
    for (auto& record : data)
        if (auto* marked = dynamic_cast<IClock*>(record.get())) {
            // The record's text before and after tells whether anything changed; one that was
            // already right isn't stored again.
            const std::string before = GetFileRawData(*record);
            marked->FixClock(left);
            if (GetFileRawData(*record) != before) record->Save();
        }
}

// Mark is an interface beside BaseDataSave, so the dynamic_cast finds the records that have it and
// skips the others. A new record takes part by inheriting the mark, without a change here.
template <class Mark>
void DatasaveManager::Roll(void (Mark::*step)(), bool repair) {
    Store::Batch batch;
    // Any step but the change of day concerns the restaurant itself, and Recovery hears of it
    // before the first record changes.
    if constexpr (!std::is_same_v<Mark, INextDay>) Recovery::BeginRestaurant();
    for (auto& record : data)
        if (auto* marked = dynamic_cast<Mark*>(record.get()))
            Log::Guard(typeid(*marked), [&] {
                (marked->*step)();
                // Repaired before it is saved, so that the stored state is the repaired one. The
                // four universe steps ask for this; a new day and a new map don't.
                if (repair) record->Fix();
                record->Save();
            });
}

void DatasaveManager::Happened(Deed deed, double count) {
    for (ICounts* record : counting) record->Happened(deed, count);
}
void DatasaveManager::Earned(CurrencyType type, double value) {
    for (ICounts* record : counting) record->Earned(type, value);
}
void DatasaveManager::Spent(CurrencyType type, double value) {
    for (ICounts* record : counting) record->Spent(type, value);
}

void DatasaveManager::NextDay() {
    Roll(&INextDay::NextDay);
    // Posted after Roll has returned, so listeners find all records in the new day.
    PostEvent<EventID::NextDay>();
}
void DatasaveManager::NextMap() {
    Roll(&INextMap::NextMap);
}
void DatasaveManager::ClearUniverse() {
    Roll(&IUniverse::ClearUniverse, true);
}
void DatasaveManager::NextUniverse() {
    Roll(&IUniverse::NextUniverse, true);
}
void DatasaveManager::ClearUniverseSpecial() {
    // The steps are named as in IUniverse; it is the mark that keeps the two journeys apart.
    Roll(&IUniverseSpecial::ClearUniverse, true);
}
void DatasaveManager::NextUniverseSpecial() {
    Roll(&IUniverseSpecial::NextUniverse, true);
}

// Who plays on the merge board is away from the restaurant.
void DatasaveManager::TimeOut() {
    Store::Batch both;
    DeviceClock::Seen();
    // The time was already taken when the player left for the board. Taking it again would cut
    // short how long the restaurant earned by itself.
    if (Mode == GameMode::MiniGame) return;
    Time->SetLastTimeOut();
    Time->Save();
}

void DatasaveManager::ChangeMode() {
    Store::Batch batch;
    // Time, Human and Special still point to the old mode's records here, which is why ChangeMode
    // must run before Mode is set.
    TimeOut();
    Human->Synchronized(*Special);
    // All three staffs are cleared, not only the one that is left. The list names its type because
    // the three pointers have different classes.
    for (HumansSave* staff :
         std::initializer_list<HumansSave*>{&human, &humanUniverse, &humanUniverseSpecial})
        staff->ClearHuman();
}

void DatasaveManager::UpdateGameMode() {
    // First the pointers, then the repair, since a record's Fix may reach others through them.
    Follow();
    Fix();
}

void DatasaveManager::Follow() {
    // Record is deduced from the pointer alone; type_identity_t lets the three variants convert to
    // that common base.
    auto point = [this]<class Record>(Record*& at, std::type_identity_t<Record>& normal,
                                      std::type_identity_t<Record>& universe,
                                      std::type_identity_t<Record>& universeSpecial) {
        // MiniGame falls to the normal variant too: on the merge board Human is the normal staff,
        // even if the player came from a universe.
        at = Mode == GameMode::Universe          ? &universe
             : Mode == GameMode::UniverseSpecial ? &universeSpecial
                                                 : &normal;
    };
    point(Human, human, humanUniverse, humanUniverseSpecial);
    point(Special, special, specialUniverse, specialUniverseSpecial);
    point(Collection, collection, collectionUniverse, collectionUniverseSpecial);
    point(Upgrade, upgrade, upgradeUniverse, upgradeUniverseSpecial);
    point(Machine, machine, machineUniverse, machineUniverseSpecial);
    point(Multiplier, multiplier, multiplierUniverse, multiplierUniverseSpecial);
    point(Time, time, timeUniverse, timeUniverseSpecial);
    // From here on there are only two variants, so the normal slot's record is given twice and
    // serves Normal and Universe alike.
    point(Universe, universe, universe, universeSpecial);
    point(LeaderBoard, LeaderBoardNormal, LeaderBoardNormal, LeaderBoardSpecial);
    point(MilestoneUniverse, MilestoneUniverseNormal, MilestoneUniverseNormal, MilestoneUniverseSpecial);
    point(TasksUniverse, tasksUniverseNormal, tasksUniverseNormal, tasksUniverseSpecial);
    point(FrenzyMilestone, frenzyMilestoneNormal, frenzyMilestoneNormal, frenzyMilestoneSpecial);
    point(RaceEvent, raceEventNormalSave, raceEventNormalSave, raceEventSpecialSave);
}

void DatasaveManager::Write(const BaseDataSave& record) {
    service->Save(record.key, record);
}

std::string DatasaveManager::GetFileRawData(const BaseDataSave& record) {
    return JsonSerializer(false).Serialize(record);
}

void DatasaveManager::LoadFromRawData(BaseDataSave& record, const std::string& text) {
    if (text.empty()) {
        // Copies of old versions have no map of their own.
        if (&record == &Map) Map.FixOldDataMap();
        return;
    }
    // The key is part of the text. Without putting it back, a copy that carries another name would
    // make Write store this record in the wrong place.
    std::string key = record.key;
    JsonSerializer(false).Deserialize(text, record);
    record.key = key;
}

void DatasaveManager::OnFocus(bool focus) {
    // On return the device's clock may have been changed, so the times are checked again.
    focus ? FixClock() : UserAnalytic.Save();
}

void DatasaveManager::OnPause(bool pause) {
    if (pause) UserAnalytic.Save();  // and with it whatever is still owed
}
