// What the game asks its tables, against the shipped ones where any will do, and against small ones where the
// rows matter.
#include "tables/database_manager.h"

#include <gmock/gmock.h>

#include <cstring>
#include <set>
#include <sstream>

#include "platform/random.h"
#include "tables/datalive_manager.h"
#include "tables/fixture.h"
#include "tables/names.h"
#include "tables/player_view.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
// Stands in for the player whom the tables ask about mode, place and possessions. It registers
// itself for its own lifetime, so a test needs just one at a time, and changes its fields to
// change the answers.
struct Visitor : PlayerView {
    Visitor() { SetPlayerView(this); }
    ~Visitor() override { SetPlayerView(nullptr); }
    GameMode Mode() const override { return At; }
    MapPlace Map() const override { return {0, 3}; }
    // Event1 is always Farm 1, which is zone 200; the other slots follow Special, at first Magic 2
    // in zone 300.
    UniversePlace Universe(GameModeUniverse slot) const override {
        return slot == GameModeUniverse::Event1 ? UniversePlace{Universe::Farm, 1} : Special;
    }
    double MilestonePoints(GameModeUniverse) const override { return Points; }
    bool Owns(int special) const override { return Owned.contains(special); }
    std::optional<int> SeasonSpecial() const override { return Season; }

    GameMode At = GameMode::Normal;
    UniversePlace Special{Universe::Magic, 2};
    double Points = 0;
    std::set<int> Owned;
    std::optional<int> Season;
};

// The columns must stay in the order in which Station writes its cells.
constexpr std::string_view zoneHeader =
    "Zone\tLevel\tId\tUnlock\tUpgrade\tTime\tPrice\tRateUpgrade\tRatePrice\tMilestone\tReward\tBase\tMerge\t"
    "Renovate\tBuy\tPositionY\tTip\tCustomerSpeed\tWorkerSpeed\tOffline\tIncreOffline\tBaseOffline\tCountChat"
    "\t"
    "OutSide\tSpecial\tScaleCamera\tOpen\tChest\tCost\n";
// start fills the first three columns, Zone, Level and Id, and base the column Base; all other
// cells are the same for each row.
std::string Station(const std::string& start, const std::string& base) {
    return start + "\t50\t20\t2\t10\t1.2\t1.1\t[4,9]\t[\"Profit;2,Machine;1\",\"Diamond;2\"]\t" + base +
           "\t1\t9\t[0,0,1]\t0\t0\t1\t1\t0\t0\t0\t2\t[\"Bus\",\"Tractor\"]\t0.5\t9.6\ttrue\tKey;Wooden;1\n";
}
}  // namespace

TEST(Database, TheShippedTablesLoadWithoutComplaint) {
    Log::ClearErrors();
    DatabaseManager::Init();
    EXPECT_EQ(Log::Errors(), "");
    const DatabaseManager* first = DataManager::Base;
    DatabaseManager::Init();
    EXPECT_EQ(DataManager::Base, first);  // whoever kept a row still has it
}

TEST_F(TablesTest, LevelsAreBuiltFromFiveTables) {
    Write("ZoneB", std::string(zoneHeader) + Station("0\t3\t1", "7") + Station("0\t3\t0", "8") +
                       Station("0\t3\t0", "9") + Station("300\t2\t5", "1"));
    // The second row belongs to level 0.4, which has no station in ZoneB, so it is reported and
    // left out.
    Write("Order", "Zone\tLevel\tAmount\tMax\n0\t3\t1\t1\n0\t4\t1\t1\n");
    Write("MaxOrder", "Zone\tLevel\tAmount\tType\tMax\n0\t3\t1\t0\t[1,2]\n0\t3\t2\t0\t[3]\n");
    // The last row gives its type as a number instead of a name and is dropped, which leaves three
    // upgrades.
    Write("Upgrade_B",
          "Zone\tLevel\tType\tDesc\tValue\tPrice\tPiggy\n0\t3\tAllProfit\tSoda\t2\t5\t1\n"
          "0\t3\tHuman\tStaff\t1\t5\t1\n0\t3\tOpen\tBigTable\t1\t5\t1\n0\t3\t6\tSoda\t1\t5\t1\n");
    Write("TasksMain", "Id\tComplete\tMilestone\tZone\tLevel\tIncreReward\n0\tUpgrade;Soda\t10\t0\t3\t2\n");
    ZoneTable zones;
    zones.GetDatabase();
    Visitor visitor;

    const LevelEntity& level = zones.Level();
    EXPECT_EQ(level.Base, 7);  // the first row describes the level
    EXPECT_THAT(level.Machine.Keys(), ElementsAre(1, 0));
    EXPECT_EQ(level.Machine.Find(0)->Reward[0][1].Type, UpgradeMachineType::Machine);
    // The cell names Bus and Tractor; the second comes back as Taxi, so the entry keeps its place
    // in the list.
    EXPECT_THAT(level.OutSide, ElementsAre(OutSideType::Bus, OutSideType::Taxi));
    EXPECT_THAT(level.Order.Find(1)->Type.Find(0)->Max, ElementsAre(1, 2));
    ASSERT_EQ(level.Upgrade.size(), 3u);
    EXPECT_EQ(level.Upgrade[0].Key, "AllProfit-0");
    EXPECT_EQ(level.Upgrade[1].Key, "Human-Staff");
    EXPECT_EQ(level.Upgrade[2].Key, "Open-BigTable");
    EXPECT_EQ(level.TasksMain.Find(0)->Complete.Dish, DishType::Soda);
    for (const char* complaint : {"Table ZoneB, line 4", "Table Order, line 3", "Table Upgrade_B, line 5"})
        EXPECT_THAT(std::string(Log::Errors()), HasSubstr(complaint));

    // Now Special decides: Magic 2 is level 2 of zone 300, where the only station is 5. In the
    // mode after it, Farm asks for zone 200, which was not written.
    visitor.At = GameMode::UniverseSpecial;
    EXPECT_EQ(zones.Zone().Zone, 300);
    EXPECT_THAT(zones.Level().Machine.Keys(), ElementsAre(5));
    visitor.At = GameMode::Universe;
    EXPECT_THROW(zones.Level(), std::out_of_range);
}

// The game would fail much later, when it asks for what such a cell took away.
TEST_F(TablesTest, ABrokenCellThatTheGameCannotDoWithoutStopsTheStart) {
    struct {
        const char *table, *sound, *broken, *complaint;
    } cases[] = {
        {"Chest", "Ads;10800", "Ads;3 h", "The table Chest has no sound row for Wooden"},
        {"Rarity", "Epic\t5", "Epic\tfive", "The table Rarity has no sound row for Epic"},
        {"Order", "0\t0\t2\t1", "0\t0\t2\tx", "The table Order has no sound row for 2 dishes in level 0.0"}};
    for (auto [table, sound, broken, complaint] : cases) {
        // Copies all tables afresh for each case and overwrites the one broken before, so that a
        // complaint can come from the present case alone.
        std::filesystem::copy(
            "content/tables", Table::Folder,
            std::filesystem::copy_options::recursive | std::filesystem::copy_options::overwrite_existing);
        std::stringstream text;
        text << std::ifstream(Table::Folder + table + ".tsv").rdbuf();
        std::string changed = text.str();
        // Without this check, replacing at a position that was not found would throw and hide
        // which table has changed.
        ASSERT_NE(changed.find(sound), changed.npos) << table;
        Write(table, changed.replace(changed.find(sound), std::strlen(sound), broken));
        EXPECT_THAT([] { DatabaseManager(); },
                    testing::ThrowsMessage<std::runtime_error>(HasSubstr(complaint)));
    }
}

TEST_F(TablesTest, WhatTheGameCannotDoWithoutIsMissedAtTheStart) {
    // Builds a whole manager and returns what it complains of, or an empty text when it starts.
    const auto complaint = []() -> std::string {
        try {
            DatabaseManager();
        } catch (const std::runtime_error& error) {
            return error.what();
        }
        return "";
    };
    std::filesystem::copy("content/tables", Table::Folder, std::filesystem::copy_options::recursive);
    DataliveManager live;
    DataManager::Live = &live;
    EXPECT_EQ(complaint(), "");
    live.GameConfig.RandomSpecialHelper = {4, 999};
    EXPECT_THAT(complaint(), HasSubstr("names 999"));
    // The first fault must go before the next one is made, or the start might stop at the helpers
    // again.
    live.GameConfig.RandomSpecialHelper.clear();
    live.GameConfig.MilestoneChestWooden = 0;
    EXPECT_THAT(complaint(), HasSubstr("MilestoneChestWooden"));
    // Live points at a local variable, so it must be let go before the test ends.
    DataManager::Live = nullptr;
    // EasterPack is not refilled for the second turn, so SpinLotto must be named even while both
    // are empty.
    for (const std::string table : {"EasterPack", "SpinLotto"}) {
        std::ifstream file(Table::Folder + table + ".tsv");
        std::string header;
        std::getline(file, header);
        Write(table, header + "\n");
        EXPECT_THAT(complaint(), HasSubstr("The table " + table + " has no sound row"));
    }
}

// The first row describes the level, so its unreadable Base must stop the load; quietly taking the
// 8 from the next station would hide the mistake.
TEST_F(TablesTest, ALevelIsNotDescribedByItsSecondStation) {
    Write("ZoneB", std::string(zoneHeader) + Station("0\t3\t0", "many") + Station("0\t3\t1", "8"));
    EXPECT_THAT([] { ZoneTable().GetDatabase(); },
                testing::ThrowsMessage<std::runtime_error>(HasSubstr("level 0.3: column Base: 'many'")));
}

TEST(Database, EquipmentFollowsTheMode) {
    DatabaseManager::Init();
    const ZoneUniverseTable& universes = DataManager::Base->ZoneUniverse;
    Visitor visitor;
    // A running event must not lend its equipment to the normal game.
    EXPECT_EQ(&universes.LevelMode(), universes.FindLevel(-1, 0));
    // Level follows the special universe in any mode, while LevelMode goes by the mode being
    // played.
    EXPECT_EQ(&universes.Level(), universes.FindLevel(300, 0));
    visitor.At = GameMode::Universe;
    EXPECT_EQ(&universes.LevelMode(), universes.FindLevel(200, 0));
    visitor.At = GameMode::UniverseSpecial;
    // Without a special universe the lookup falls back to the normal game's zone.
    visitor.Special = {};
    EXPECT_EQ(universes.Zone(), universes.FindZone(-1));
}

TEST(Database, MilestonesPayUpToTheFirstThatIsNotReached) {
    LevelUniverseEntity level;
    // The last threshold is lower than the one before it on purpose: at 60 points the first two
    // pay, 100 stops the count, and the 20 behind it is not paid although it is exceeded.
    double thresholds[] = {50, 60, 100, 20};
    for (int i = 0; i < 4; i++)
        level.Milestone.Add(
            i, {i, CurrencyData{i == 1 ? CurrencyType::Diamond : CurrencyType::Coin, 10}, thresholds[i]});
    Visitor visitor;
    EXPECT_TRUE(level.MergeRewardsEnd(GameModeUniverse::Event1).empty());
    visitor.Points = 60;
    EXPECT_EQ(level.MergeRewardsEnd(GameModeUniverse::Event1).size(), 2u);
    // Merging takes all four milestones, whatever the points, and adds up equal currencies: three
    // times 10 coins make 30, and the diamonds stay apart.
    ASSERT_EQ(level.MergeRewards().size(), 2u);
    EXPECT_EQ(level.MergeRewards()[0].GetValue(), 30);
}

TEST_F(TablesTest, SpecialStaffAreDrawnByWhatThePlayerOwnsNow) {
    // Bob has true in the column Owen and can be drawn without being in Owned; Ann and Cid cannot.
    Write("Special",
          "name\tId\tMoveSpeed\tWorkingSpeed\tRarity\tOwen\tExitTimeSkill\tCooldownSkill\tProfit\n"
          "Ann\t0\t1\t1.5\tRare\tfalse\t20\t90\t1\nBob\t4\t1\t1\tCommon\ttrue\t20\t90\t1\n"
          "Cid\t9\t1\t1\tCommon\tfalse\t20\t90\t1\n");
    Write("Star", "Id\tSkill\tActive\n");
    Write("StarTier",
          "Id\tIndex\tSkill\tActive\n0\t0\tMoveSpeed;1\ttrue\n0\t1\tMoveSpeed;1\ttrue\n4\t0\tMoveSpeed;"
          "1\ttrue\n"
          "0\t10\tMoveSpeed;1\ttrue\n0\t11\tMoveSpeed;1\ttrue\n7\t0\tMoveSpeed;1\ttrue\n");
    SpecialTable specials;
    specials.GetDatabase();
    Visitor visitor;

    EXPECT_EQ(specials.GetRandom(Rarity::Rare), std::nullopt);
    visitor.Owned = {0};
    EXPECT_EQ(specials.GetRandom(Rarity::Rare), 0);  // 0 is somebody
    // Taking Ann away again shows that the draw asks anew each time and keeps no earlier answer.
    visitor.Owned = {};
    EXPECT_EQ(specials.GetRandom(Rarity::Rare), std::nullopt);
    EXPECT_EQ(specials.GetRandom(Rarity::Common), 4);

    EXPECT_EQ(specials.GetRandomChest(ChestType::Golden, Rarity::Common, {}), 4);
    // Cid is not owned and 100 has no row, so neither comes out. Once Season names Bob, he does,
    // though the list doesn't mention him.
    EXPECT_EQ(specials.GetRandomChest(ChestType::Season, Rarity::Common, {9, 100}), std::nullopt);
    visitor.Season = 4;
    EXPECT_EQ(specials.GetRandomChest(ChestType::Season, Rarity::Common, {9}), 4);

    // The table has no column for OrderSpeed; it takes the value of WorkingSpeed.
    EXPECT_EQ(specials.Dictionary.Find(0)->OrderSpeed, 1.5f);
    EXPECT_EQ(specials.GetStarTier(0, 1), 2);
    EXPECT_EQ(specials.GetIndexTier(0, 2, 1), 3);
    EXPECT_THAT(std::string(Log::Errors()), HasSubstr("Table StarTier, line 7, column Id"));
}

TEST_F(TablesTest, LooksBelongToTheirZone) {
    // Skin 3 stands in two zones with different colours, so getting 8 rather than 7 proves that
    // the zone is respected.
    Write("Customer", "Zone\tSkin\tColor\n1\t3\t[7]\n0\t3\t[8]\n0\t5\t[]\n");
    Write("Vehicle", "Zone\tSkin\tColor\tType\tLevel\n0\tA\t[3]\t\t1\n0\tB\t[]\t\t1\n0\tC\t[]\t\t2\n");
    CustomerTable customers;
    customers.GetDatabase();
    VehicleTable vehicles;
    vehicles.GetDatabase();
    std::set<int> skins;
    for (int i = 0; i < 50; i++) skins.insert(customers.GetRandomSkin());
    EXPECT_THAT(skins, ElementsAre(3, 5));
    EXPECT_EQ(customers.GetRandomColor(3), 8);
    // An empty list of colours gives 0.
    EXPECT_EQ(customers.GetRandomColor(5), 0);
    // Two vehicles share level 1; the first row wins, and without a complaint.
    EXPECT_EQ(vehicles.GetVehicle()->Dictionary.Find(1)->Skin, "A");
    EXPECT_EQ(vehicles.GetVehicle()->Dictionary.Find(2)->Skin, "C");
    EXPECT_EQ(Log::Errors(), "");
}

TEST_F(TablesTest, SettingsAreReadAsTheCallerAsks) {
    Write("General",
          "Name\tValue\nlist\t1, 2 ,3\nyes\t TRUE\nbig\t1,000.5\nrange\t3-4\nminus\t-1-3\n"
          "letters\tt r u e\nparts\t1.5;x\n");
    GeneralTable general;
    general.GetDatabase();
    // Numbers are read without the blanks around them, while texts keep theirs.
    EXPECT_THAT(general.IntArray("list"), ElementsAre(1, 2, 3));
    EXPECT_THAT(general.StringArray("list"), ElementsAre("1", " 2 ", "3"));
    EXPECT_TRUE(general.Bool("yes"));
    EXPECT_EQ(general.Float("big"), 1000.5f);
    // The fallback serves for a missing name; a value that is there but can't be read throws
    // instead.
    EXPECT_EQ(general.Int("none", 5), 5);
    EXPECT_THROW(general.Int("yes"), std::invalid_argument);
    EXPECT_THROW(general.Bool("letters"), std::invalid_argument);
    EXPECT_THROW(general.Float("parts"), std::invalid_argument);
    std::set<int> drawn;
    for (int i = 0; i < 50; i++) drawn.insert(general.IntRandom("range"));
    // Both ends of the range can be drawn.
    EXPECT_THAT(drawn, ElementsAre(3, 4));
    EXPECT_THROW(general.IntRandom("minus"), std::invalid_argument);
}

TEST(Database, DrawnNamesDifferAsLongAsThereAreEnough) {
    int names = DB_RandomName::CountEntities();
    // One more than there are names, so exactly one must repeat: with 3 names, 4 are drawn and 3
    // differ.
    std::vector<int> drawn = RandomNames(names + 1);
    EXPECT_EQ(drawn.size(), names + 1u);
    EXPECT_EQ(std::set(drawn.begin(), drawn.end()).size(), static_cast<size_t>(names));
    EXPECT_FALSE(NameAt(drawn.back()).empty());
    EXPECT_EQ(DB_Language::GetEntity("English")->Get<std::string>("Language"), "English");
}
