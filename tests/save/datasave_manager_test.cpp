/*
 * Tests the records of the player through what they promise across a restart, a new map, a new
 * journey, a damaged file and a kill in the middle of writing. The usual pattern is to change
 * records, call Start() to read them again and compare. A value seen after Start() was therefore
 * really stored, while one seen before may live in memory alone. Time comes from Now, which the
 * tests move by hand. The last test records the state of the store after its writes and starts the
 * game from each of them.
 */
#include "save/datasave_manager.h"

#include <sqlite3.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <set>

#include "core/observer.h"
#include "core/save_service.h"
#include "platform/devices/crypto.h"
#include "platform/devices/files.h"
#include "save/events/daily_save.h"
#include "save/events/event_slot.h"
#include "save/fixture.h"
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
#include "save/shop/shop_save.h"
#include "save/staff/collection_save.h"
#include "save/staff/humans_save.h"
#include "save/staff/special_save.h"
#include "save/tasks_save.h"
#include "save/time_save.h"
#include "save/tutorial_save.h"
#include "save/upgrades_save.h"
#include "tables/settings.h"

using Registry = RecordsTest;

// Close the game at noon, open it again at some later moment.
TEST_F(Registry, TheDayTurnsOnceHoweverLongThePlayerWasAway) {
    // The day ends after midnight, not at it: 0:00:00 still belongs to the old day and one second
    // later the new one has begun. An absence of weeks counts as a single turn.
    const std::pair<DateTime, bool> cases[] = {
        {DateTime::Utc(2026, 12, 23, 23, 59, 59), false},
        {DateTime::Utc(2026, 12, 24), false},
        {DateTime::Utc(2026, 12, 24, 0, 0, 1), true},
        {DateTime::Utc(2026, 12, 25, 15), true},
        {DateTime::Utc(2027, 2, 1), true},
    };
    int turns = 0;
    RegisterListener<EventID::NextDay>(Callback<>(&owner, [&turns] { turns++; }));
    for (auto [later, turned] : cases) {
        // The listener stays for the whole loop, but each case begins with an empty store at noon.
        Store::EraseAll();
        Now = DateTime::Utc(2026, 12, 23, 12);
        Start();
        Records().DailyLotto.Recive();
        // Set back here, because the first start and the gift are only preparation.
        turns = 0;
        Now = later;
        Start();
        // The bool counts as 0 or 1, so a day that turns twice fails too.
        EXPECT_EQ(turns, turned) << later.Split().Day;
        EXPECT_EQ(Records().DailyLotto.Rewarded, !turned);
        Start();  // and it stays so
        EXPECT_EQ(turns, turned);
        EXPECT_EQ(Records().DailyLotto.Rewarded, !turned);
        // Moves the two cases that have not turned past midnight without a new start. Later
        // moments stay as they are.
        Now = std::max(Now, DateTime::Utc(2026, 12, 24, 0, 0, 1));
        EXPECT_EQ(Records().General.IsDayOver(), !turned);  // for who is playing by then
    }
}

TEST_F(Registry, TheNextMapBeginsAnewAndIsStoredWithTheMove) {
    Records().User.Init(1.5);
    // The base of the first map is 100, times 1.5.
    EXPECT_EQ(Records().User.Currency[CurrencyType::Coin], 150);
    EXPECT_TRUE(Records().Map.InitLevel());
    // The first call uses up the mark of a new map, so a second one must say no.
    EXPECT_FALSE(Records().Map.InitLevel());
    Records().User.AddCurrency(CurrencyType::Diamond, 7, "", "");
    Records().Machine->Get(0).Open();
    Records().Human->GetHuman(HumanType::Staff, "Ann");
    Records().Special->AddRend(1, 5);
    Records().TasksMain.Complete();
    Records().TasksMain.SetProgress(3);
    Records().Upgrade->Init();
    Records().Upgrade->Buy(0);
    Records().Save();

    ASSERT_TRUE(Records().Map.NextLevel());
    // NextLevel() moves the map and NextMap() clears what belonged to the old one. Nothing is
    // saved by hand afterwards, so the new start shows what these calls have stored themselves.
    Records().NextMap();
    Start();
    EXPECT_EQ(Player().CurrentMap().Level, 1);
    EXPECT_TRUE(Records().Map.InitLevel());
    // -1 stands for coins not yet given out; Init() fills them in for the new map. Diamonds and
    // cards belong to the player and stay.
    EXPECT_EQ(Records().User.Currency[CurrencyType::Coin], -1);
    EXPECT_EQ(Records().User.Currency[CurrencyType::Diamond], 7);
    EXPECT_TRUE(Records().Machine->Dictionary.Empty());
    EXPECT_EQ(Records().Human->CountHuman(HumanType::Staff), 0);
    EXPECT_EQ(Records().Special->Rend[1], 5);
    EXPECT_EQ(Records().TasksMain.Milestone + Records().TasksMain.Progress, 0);
    EXPECT_EQ(Records().Upgrade->First, -1);
}

TEST_F(Registry, MapsFollowOneAnotherUntilTheLastOpenOne) {
    MapSave& map = Records().Map;
    int maps = 1;
    // NextLevel() moves the map in place, so the check in the body is about the map just reached.
    // The count starts at 1 for the map the player begins on.
    for (; map.NextLevel(); maps++)
        EXPECT_TRUE(DataManager::Base->ZoneB.FindLevel(map.Zone, map.Level)->Open);
    EXPECT_GT(map.Zone, 0);
    EXPECT_GT(maps, 7);
    int zone = map.Zone, level = map.Level;
    // A refused move must leave zone and level untouched.
    EXPECT_FALSE(map.NextLevel());
    EXPECT_TRUE(map.Zone == zone && map.Level == level);
}

TEST_F(Registry, EachKindOfGameHasItsOwnRestaurant) {
    HumanSave& ann = Records().Human->GetHuman(HumanType::Staff, "Ann");
    EXPECT_EQ(ann.Identity, "Ann");
    Records().Human->GetHuman(HumanType::Staff, "Guest").SetPet();
    Now = Now.AddSeconds(60);
    Enter(GameMode::Universe);
    EXPECT_EQ(Records().Human->CountHuman(HumanType::Staff), 0);
    Records().Machine->Get(3000).Open();
    Records().Special->AddRend(0, 2);
    Now = Now.AddSeconds(60);
    Records().NextUniverse();
    EXPECT_TRUE(Records().Machine->Dictionary.Empty());
    EXPECT_EQ(Records().Special->Rend[0], 2);  // cards stay for the whole event
    Records().ClearUniverse();
    EXPECT_EQ(Records().Special->Rend[0], -1);

    Enter(GameMode::MiniGame);
    // The same address, not just an equal name: the board game uses the records of the normal
    // restaurant, and the reference taken at the start is still good.
    EXPECT_EQ(&Records().Human->GetHuman(HumanType::Staff, "Ann"), &ann);
    EXPECT_EQ(Records().Human->CountHuman(HumanType::Staff), 1);  // the pet has left
    // The normal restaurant was left at second 60 and it is now 120. Entering the board game does
    // not stamp the time, so the return at 180 finds 120 seconds.
    EXPECT_EQ(Records().Time->TimeOut().TotalSeconds(), 60);
    Now = Now.AddSeconds(60);
    Enter(GameMode::Normal);
    EXPECT_EQ(Records().Time->TimeOut().TotalSeconds(), 120);  // who plays on the board is away
}

// What the player has won stays for the whole journey, and for no other one.
TEST_F(Registry, ANewJourneyFindsNothingOfTheLastOne) {
    Records().EventLoop.CurrentEvent = static_cast<int>(EventType::Moon);
    Records().EventLoopSpecial.CurrentEvent = static_cast<int>(EventType::Farm);
    for (bool special : {false, true}) {
        const UniverseSlot& slot = UniverseSlot::Of(special);
        Enter(slot.Mode);
        slot.Progress.SetZoneUniverse();
        const auto moveOn = [&] { special ? Records().NextUniverseSpecial() : Records().NextUniverse(); };
        const auto end = [&] { special ? Records().ClearUniverseSpecial() : Records().ClearUniverse(); };
        // One empty round of moving on and ending comes before the snapshot, so that what these
        // calls write by themselves belongs to the state compared with.
        moveOn();
        end();
        std::map<std::string, std::string> before;
        for (const auto& record : Records().All())
            before[record->key] = DatasaveManager::GetFileRawData(*record);
        // Compares the raw text of the records with the snapshot and returns the keys that differ.
        // A change that is undone later does not show up.
        const auto changed = [&] {
            std::set<std::string> keys;
            for (const auto& record : Records().All())
                if (DatasaveManager::GetFileRawData(*record) != before[record->key]) keys.insert(record->key);
            return keys;
        };
        // Leaves a trace in each record that a journey uses, so that a record forgotten while
        // clearing shows up by its key.
        const auto play = [&] {
            Records().Machine->Get(0).Open();
            Records().Upgrade->Bought = {true};
            Records().Human->GetHuman(HumanType::Staff, "Ann");
            Records().Multiplier->AddBoostTime(60);
            Records().Special->ReciveReward({5, 1, {}}, "", "");
            Records().Collection->ReciveReward({Records().Collection->Equipment.Keys().front(), 1, {}});
            slot.Progress.Wellcome();
            slot.Progress.InitLevel();
            slot.LeaderBoard.SetLeaderBoard(true);
            slot.LeaderBoard.Init();
            slot.Milestones.Milestone = 5;
            slot.Tasks.Init();
            slot.Tasks.SetActiveTaskAmplifier(true);
            slot.Race.Init();
            slot.Frenzy.ReciveLeafClover(3);
            // The currencies of this slot, with the piggy bank that goes with it. They share the
            // User record, which is why that one is expected among the changed.
            for (CurrencyType type :
                 {slot.Coin, slot.Ticket, slot.Clover,
                  special ? CurrencyType::Piggy_UniverseSpecial : CurrencyType::Piggy_Universe})
                Records().User.Currency[type] = 7;
            Records().Tutorial.Complete.insert(Records().Tutorial.Complete.end(),
                                               {slot.Lessons.SlotMachine, slot.Lessons.Offer});
        };
        play();
        moveOn();
        std::set<std::string> kept{"CollectionUniverse", "SpecialUniverse", "FrenzyMilestone"};
        if (special) kept = {"CollectionUniverseSpecial", "SpecialUniverseSpecial", "FrenzyMilestoneSpecial"};
        // User keeps the currencies, and Tutorial the lesson about the slot machine.
        kept.insert({"Tutorial", "User"});
        EXPECT_EQ(changed(), kept);
        EXPECT_EQ(std::ranges::count(Records().Tutorial.Complete, slot.Lessons.Offer), 0);  // one a house
        // Played again, because moving on has already cleared part of it. Ending has to clear a
        // house in use and also what was kept, down to the very text of the snapshot.
        play();
        end();
        EXPECT_EQ(changed(), std::set<std::string>{});
    }
}

TEST_F(Registry, AJourneyOfTheNormalSlotSellsItsBoxesAnew) {
    // A reference into the shop, so that the later checks read the live count. Ending the special
    // journey must leave it at 3, as the box belongs to the other slot.
    int& sold = Records().Shop.Offers[OfferType::SmallBoxMoon].Count = 3;
    Records().ClearUniverseSpecial();
    EXPECT_EQ(sold, 3);
    // Uses up the free pack first; otherwise LastOpenTime might equal Now without any work of
    // ClearUniverse().
    Records().Shop.NextOpenTime();
    Records().ClearUniverse();
    EXPECT_EQ(sold, 0);
    EXPECT_EQ(Records().Shop.LastOpenTime, Now);  // and has its free pack ready
}

TEST_F(Registry, ManyChangesAreWrittenAtOnceAndThenOnceInAWhile) {
    // Reads the store itself, past the record in memory.
    auto stored = [] { return Store::GetText("com.tavrin.zestoria/Save/TasksMain"); };
    // Small steps, so that a delayed write comes at its time and not at the end of one long step.
    auto pass = [](double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.01) Engine::Step(0.01);
    };
    std::string before = stored();
    Records().TasksMain.SetProgress(1);
    std::string first = stored();
    EXPECT_NE(first, before);
    // The first change was written at once. These eight wait together and must appear as one write
    // within the next quarter of a second; after that there is nothing left to write.
    for (int i = 2; i < 10; i++) Records().TasksMain.SetProgress(i);
    EXPECT_EQ(stored(), first);
    pass(0.25);
    std::string second = stored();
    EXPECT_NE(second, first);
    pass(0.5);
    EXPECT_EQ(stored(), second);

    Records().TasksMain.SetProgress(20);
    Records().TasksMain.SetProgress(21);
    // The second of the two changes is still waiting. Pausing has to write it, since the game may
    // be ended while it is in the background.
    Engine::SetPaused(true);  // nothing may come after this
    Start();
    EXPECT_EQ(Records().TasksMain.Progress, 21);

    // Whatever is written meanwhile takes along what is put off, also within one step.
    Records().TasksMain.SetProgress(30);
    Records().TasksMain.SetProgress(31);
    // Saving another record must write the waiting 31 as well, or the store would hold a new map
    // beside old tasks.
    Records().Map.Save();
    Start();
    EXPECT_EQ(Records().TasksMain.Progress, 31);
    {
        // Here the change comes after the save but before the batch ends with its scope, and still
        // has to go along.
        Store::Batch both;
        Records().Map.Save();
        Records().TasksMain.SetProgress(32);
    }
    Start();
    EXPECT_EQ(Records().TasksMain.Progress, 32);
}

TEST_F(Registry, StampsWhenThePlayerLeaves) {
    Now = Now.AddSeconds(100);
    Records().TimeOut();
    Now = Now.AddSeconds(3600);
    Start();
    EXPECT_EQ(Records().Time->TimeOut().TotalSeconds(), 3600);
    // The clock now stands 3600 seconds before the stamp, and the time away still reads 3600
    // instead of turning negative.
    Now = Now.AddSeconds(-7200);  // the clock was moved back
    EXPECT_EQ(Records().Time->TimeOut().TotalSeconds(), 3600);
}

TEST_F(Registry, ForgetsEverythingOnlyWhenAsked) {
    Records().Map.SetLevel(3);
    Records().Map.Save();
    Records().TasksMain.SetProgress(1);
    // This second change may still be waiting to be written. It must not come back into the store
    // after Clear().
    Records().TasksMain.SetProgress(2);
    Records().Clear();
    // Clear() empties what is stored and leaves the records in memory alone until Load() reads
    // them again.
    EXPECT_EQ(Records().Map.Level, 3);
    Records().Load();
    EXPECT_EQ(Records().Map.Level, 0);
    EXPECT_EQ(Records().TasksMain.Progress, 0);
    Start();
    EXPECT_EQ(Records().Map.Level, 0);
}

TEST_F(Registry, ADamagedRecordStartsAnewAloneAndIsSetAside) {
    const std::string user = "com.tavrin.zestoria/Save/User";
    Records().Map.SetLevel(3);
    Records().Map.Save();
    Store::Set(user, "damaged");
    Start();
    EXPECT_NE(Log::Errors().find("User"), std::string_view::npos);
    Log::ClearErrors();
    EXPECT_EQ(Records().Map.Level, 3);
    EXPECT_EQ(Records().User.name, "You");
    // The unreadable text is kept under a second key, so the new record does not overwrite it.
    EXPECT_EQ(Store::GetText(user + ".unreadable"), "damaged");
}

// The money of a new restaurant is spent, and then the record of its stations is lost.
TEST_F(Registry, WithoutAnyStationThereIsMoneyForTheFirst) {
    // Without a station 0 coins are raised to the 100 of the first map, while a player who has
    // more keeps exactly that.
    for (auto [left, has] : {std::pair{0., 100.}, {1e6, 1e6}}) {
        Records().User.SetCurrency(CurrencyType::Coin, left);
        Records().User.Init(1);
        EXPECT_EQ(Records().User.Currency[CurrencyType::Coin], has);
    }
}

TEST_F(Registry, RecordsGoIntoTheCloudCopyAndBack) {
    Records().User.AddCurrency(CurrencyType::Diamond, 7, "", "");
    std::string text = Records().GetFileRawData(Records().User);
    EXPECT_EQ(text.find("$type"), text.npos);
    // The text now claims to be another record. Loading has to take its values but keep the
    // record's own key, or the next save would go to the wrong place.
    text.replace(text.find("\"key\":\"User\""), 12, "\"key\":\"Map\"");
    Records().User.SetCurrency(CurrencyType::Diamond, 0);
    Records().LoadFromRawData(Records().User, text);
    EXPECT_EQ(Records().User.Currency[CurrencyType::Diamond], 7);
    EXPECT_EQ(Records().User.key, "User");

    // Broken text must leave the record as it was, here with the 7 diamonds loaded before.
    Records().LoadFromRawData(Records().User, "{");
    Log::ClearErrors();
    EXPECT_EQ(Records().User.Currency[CurrencyType::Diamond], 7);
    // The map takes over this level in the load below, so it has to be set first.
    Records().User.Level = 4;
    Records().LoadFromRawData(Records().Map, "");
    EXPECT_EQ(Records().Map.Level, 4);
}

TEST_F(Registry, OtherReadersFindTheMapAsTheyKnowIt) {
    MapSave map;
    map.key = "Map";
    // The text starts with its opening brace, so ends_with() admits no further field: Guests may
    // be written only once it is set. The spelling FirtsMap belongs to the stored form and must
    // stay.
    const std::string known =
        R"({"Zone":0,"Level":0,"OldZone":0,"OldLevel":-1,"FirtsMap":false,"key":"Map"})";
    EXPECT_TRUE(DatasaveManager::GetFileRawData(map).ends_with(known));
    map.Guests = 3;
    EXPECT_NE(DatasaveManager::GetFileRawData(map).find("\"Guests\":3"), std::string::npos);
}

// A newcomer gets the letters that the settings give, so that files written with them can be read.
TEST_F(Registry, OldFilesAreReadWithTheLettersOfTheSettings) {
    // The process number keeps test runs at the same time out of each other's folders. The
    // exchange points the settings there and remembers the shipped folder, which has to be put
    // back at the end for the tests that follow.
    const std::string folder = testing::TempDir() + "letters" + std::to_string(getpid()),
                      shipped = std::exchange(Settings::Folder, folder + "/settings/");
    setenv("ZESTORIA_DATA", folder.c_str(), 1);
    const std::string map = "{\"Zone\":1,\"Level\":2,\"key\":\"Map\"}";
    // The old form is Base64 first and the letters over it, so a reader has to undo them the other
    // way round.
    Files::Write(folder + "/Save/Map", SimpleEncoder("OLD").Encode(Crypto::ToBase64(
                                           {reinterpret_cast<const uint8_t*>(map.data()), map.size()})));
    // The file stays the same and only the settings change. In the first round it cannot be read,
    // so the zone is 0 and an error is logged; in the second it gives zone 1 without one.
    for (bool known : {false, true}) {
        Files::Write(Settings::PathOf("SaveSettings"), known ? "Password: OLD" : "Password: \"\"");
        // Opened after the settings are written, since a new store takes its letters from them.
        Store::Open("");
        Start();
        EXPECT_EQ(Records().Map.Zone, known);
        EXPECT_EQ(Log::Errors().find("Old progress") == std::string::npos, known);
        Log::ClearErrors();
        // Takes the report away, so that the next round begins without it.
        Recovery::TakeReport();
    }
    Settings::Folder = shipped;
    unsetenv("ZESTORIA_DATA");
    std::filesystem::remove_all(folder);
}

// Files of an old installation are taken over once, even when the player starts anew later.
TEST_F(Registry, ImportsOldFilesOnce) {
    std::string folder = testing::TempDir() + "import" + std::to_string(getpid());
    setenv("ZESTORIA_DATA", folder.c_str(), 1);
    // Encodes with the letters that this store already has, as the import will decode with them.
    SimpleEncoder encoder(Store::GetText("SavePassword"));
    auto write = [&](const std::string& key, const std::string& text) {
        auto bytes = reinterpret_cast<const uint8_t*>(text.data());
        Files::Write(folder + "/Save/" + key, encoder.Encode(Crypto::ToBase64({bytes, text.size()})));
    };
    write("Map", "{\"Zone\":1,\"Level\":2,\"key\":\"Map\"}");
    // Can be decoded but holds no record. It must cost an error for User and not hinder the import
    // of the map.
    Files::Write(folder + "/Save/User", encoder.Encode("no record"));

    Start();
    EXPECT_EQ(Records().Map.Zone, 0);  // this player was here before
    // Without this mark the player counts as new on this device, and the next start looks for old
    // files.
    Store::Remove("IsOldUser");
    Start();
    EXPECT_NE(Log::Errors().find("User"), std::string_view::npos);
    Log::ClearErrors();
    EXPECT_EQ(Records().Map.Zone, 1);
    // The level now comes from the store, where the import has put it.
    Start();
    EXPECT_EQ(Records().Map.Level, 2);
    // The files are still in the folder, so a second import would bring zone 1 back.
    Records().Clear();
    Start();
    EXPECT_EQ(Records().Map.Zone, 0);
    unsetenv("ZESTORIA_DATA");
    std::filesystem::remove_all(folder);
}

namespace {
// Also the level at which Play() leaves a map, since a payment raises the station by one.
constexpr int PaymentsPerMap = 3;

// What the store holds after each single write: all that a game killed at any moment may leave.
struct Moment {
    Store::Entries Stored;
    double Paid;  // diamonds that the game has told to be there
};
// Globals, because the callbacks are registered without a context to pass them in.
std::vector<Moment> moments;
double paid = 0;

// A statement has run: another program looks into the file.
int Written(unsigned, void*, void* statement, void*) {
    // Reading changes nothing. This also ends the matter for the second connection opened below:
    // it is traced as well, and its SELECT would otherwise call this function without end.
    if (sqlite3_stmt_readonly(static_cast<sqlite3_stmt*>(statement))) return 0;
    const char* file = sqlite3_db_filename(sqlite3_db_handle(static_cast<sqlite3_stmt*>(statement)), "main");
    Moment moment{{}, paid};
    sqlite3* other = nullptr;
    // A connection of its own sees what is committed and nothing of an open transaction, which is
    // just what would be found after a kill.
    sqlite3_open(file, &other);
    sqlite3_exec(
        other, "SELECT key, value FROM entry",
        [](void* entries, int, char** row, char**) {
            (*static_cast<Store::Entries*>(entries))[row[0]] = std::string(row[1]);
            return 0;
        },
        &moment.Stored, nullptr);
    sqlite3_close(other);
    // Statements inside a transaction leave the view from outside as it was, so equal neighbours
    // are dropped.
    if (moments.empty() || moment.Stored != moments.back().Stored) moments.push_back(std::move(moment));
    return 0;
}
// SQLite calls this for each connection that is opened while it is registered, and it hooks
// Written() to the end of statements.
int Watch(sqlite3* database, char**, const void*) {
    return sqlite3_trace_v2(database, SQLITE_TRACE_PROFILE, &Written, nullptr);
}

// Earns, buys, takes the day's gift, and moves on. Diamonds count the payments.
void Play(DateTime& now) {
    DatasaveManager& records = *DataManager::Save;
    records.User.Init(1);
    double base = DataManager::Base->ZoneB.Level().Base;
    while (records.Machine->Get(0).Level < PaymentsPerMap) {
        // Coins go between base and base + 10: earned here, spent in the payment below. No other
        // amount is ever saved on this map.
        if (records.User.Currency[CurrencyType::Coin] == base)
            records.User.AddCurrency(CurrencyType::Coin, 10, "CustomerTip", "Payment");
        records.User.Save();
        {
            // Price, diamond and level have to reach the store together. Stored one by one, a kill
            // in between could leave a player who has paid and got nothing.
            Store::Batch payment;
            records.User.SubtractCurrency(CurrencyType::Coin, 10, "MachineInMap", "0");
            records.User.AddCurrency(CurrencyType::Diamond, 1, "", "");
            records.Machine->Get(0).LevelUp();
            records.User.Save();
            records.Machine->Save();
        }
        // Raised after the batch has closed. From here on a moment with fewer diamonds means a
        // payment that was shown and then lost.
        paid = records.User.Currency[CurrencyType::Diamond];
    }
    records.DailyLotto.Recive();
    now = now.AddDays(1);
    records.NextDay();
    ASSERT_TRUE(records.Map.NextLevel());
    records.NextMap();
}
}  // namespace

TEST_F(Registry, SurvivesAKillAtAnyMoment) {
    const std::string folder = testing::TempDir() + "kill" + std::to_string(getpid());
    std::vector<MapPlace> maps;
    // Notes the order of the maps before the watched run, so that a number of moves can be turned
    // into the map it must have led to.
    do maps.push_back(Player().Map());
    while (Records().Map.NextLevel());

    auto watch = reinterpret_cast<void (*)()>(&Watch);
    // Registered before the store is opened, since connections that exist already are not
    // affected.
    sqlite3_auto_extension(watch);
    Store::Open(folder + "/progress.db");
    Start();
    for (int map = 0; map < 2; map++) Play(Now);
    Start();
    // Ends the recording before the replay. The stores opened there would otherwise add to moments
    // while the loop runs over it.
    sqlite3_cancel_auto_extension(watch);

    EXPECT_GT(moments.size(), 4u * PaymentsPerMap);
    for (const Moment& moment : moments) {
        Store::Open("");
        for (auto& [key, value] : moment.Stored) Store::Set(key, std::get<std::string>(value));
        // The rebuilt store belongs to a player who was here before, so no old files are looked
        // for.
        Store::Set("IsOldUser", 1);
        // Far enough ahead that the day has turned for each moment, whether the gift was taken or
        // not.
        Now = Now.AddDays(1000);
        Start();
        double diamonds = Records().User.Currency[CurrencyType::Diamond],
               coins = Records().User.Currency[CurrencyType::Coin];
        int level = Records().Machine->Get(0).Level;
        EXPECT_GE(diamonds, moment.Paid);
        // A payment gives one diamond and one level, and a move sets the level back to 0. With 4
        // diamonds and level 1 there are 3 payments on earlier maps, so one move and maps[1]. The
        // next check fails when the division leaves a remainder, as it does when diamonds and
        // level were stored apart.
        auto moves = (static_cast<size_t>(diamonds) - static_cast<size_t>(level)) / PaymentsPerMap;
        EXPECT_EQ(moves * PaymentsPerMap + static_cast<size_t>(level), diamonds);
        EXPECT_EQ(Records().Map.Zone, maps[moves].Zone);
        EXPECT_EQ(Records().Map.Level, maps[moves].Level);
        double base = DataManager::Base->ZoneB.Level().Base;
        // Between two steps of Play() there are base coins or 10 more. After a move and before
        // Init() it is -1, and then the station must be gone too.
        EXPECT_TRUE(coins == base || coins == base + 10 || (coins == -1 && level == 0)) << coins;
        EXPECT_FALSE(Records().DailyLotto.Rewarded);
    }
    // Records() still holds the last moment here: two maps with three payments each make 6.
    EXPECT_EQ(Records().User.Currency[CurrencyType::Diamond], 2 * PaymentsPerMap);  // none is missing
    std::filesystem::remove_all(folder);
}
