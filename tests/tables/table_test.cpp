/*
 * Checks the way from a tab-separated file to rows and to filled structs. Each test writes its
 * table through the fixture, then reads it by Table, by RowsOf or by LoadTable, which fills the
 * members listed in MEMBERS from the columns of the same names. A bad row is logged and skipped,
 * while a missing file or column throws.
 */
#include "tables/rows.h"

#include <gmock/gmock.h>

#include "core/cells.h"
#include "tables/fixture.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
struct Thing {
    int Id = 0;
    ::Rarity Rarity = ::Rarity::Common;
    double Price = 0;
    bool Open = false;
    std::vector<float> Rates;
    std::vector<LootData> Rewards;
    std::optional<LootData> Extra;
    OwnData Own;
};
// The header has Own before Extra and this list has them the other way round, so cells must be
// matched by name and not by position.
MEMBERS(Thing, Id, Rarity, Price, Open, Rates, Rewards, Extra, Own)

constexpr std::string_view header = "name\tId\tRarity\tPrice\tOpen\tRates\tRewards\tOwn\tExtra\n";
}  // namespace

TEST_F(TablesTest, ARowFillsTheMembersOfAStruct) {
    // Row a stops after Own, so Extra stays empty, and its line ends with a carriage return that
    // must not spoil the 60. Row b gives its rarity as the number 4, which reads as Legendary, and
    // leaves Rates and Own blank.
    Write("Things",
          std::string(header) +
              "a\t7\tEpic\t1.5e3\ttrue\t[0.5,1]\t[\"Currency;Diamond;5\",\"Key;Golden;1\"]\tAds;60\r\n"
              "b\t-1\t4\t2\tfalse\t\t[]\t\tSpecial;3;1\n");
    Dictionary<int, Thing> things;
    LoadTable("Things", things, &Thing::Id);

    ASSERT_THAT(things.Keys(), ElementsAre(7, -1));
    const Thing& first = *things.Find(7);
    EXPECT_EQ(first.Rarity, Rarity::Epic);
    EXPECT_EQ(first.Price, 1500);
    EXPECT_TRUE(first.Open);
    EXPECT_THAT(first.Rates, ElementsAre(0.5f, 1));
    ASSERT_EQ(first.Rewards.size(), 2u);
    EXPECT_EQ(first.Rewards[1].As<KeyData>()->Type, KeyType::Golden);
    EXPECT_EQ(first.Own.Seconds, 60);
    EXPECT_FALSE(first.Extra);
    EXPECT_EQ(things.Find(-1)->Rarity, Rarity::Legendary);
    EXPECT_EQ(things.Find(-1)->Extra->As<SpecialRwData>()->Id, 3);
    EXPECT_EQ(Table("Things").GetEntity("b")->Get<int>("Id"), -1);
    EXPECT_FALSE(Table("Things").GetEntity("c"));
}

TEST_F(TablesTest, RowsAreFoundFilteredAndSorted) {
    Write("Menu", "name\tId\na\t2\nb\t1\nc\t3\nd\t1\n");
    using Menu = RowsOf<"Menu">;
    const auto id = [](const Row& row) { return row.Get<int>("Id"); };
    const auto names = [](const std::vector<Row>& rows) {
        std::string all;
        for (const Row& row : rows) all += row.Get<std::string>("name");
        return all;
    };
    const auto less = [&](const Row& a, const Row& b) { return id(a) < id(b); };
    EXPECT_EQ(names(Menu::FindEntities()), "abcd");
    // Of the ids 2, 1, 3 and 1 the filter keeps a, b and d. Sorted by id that is b, d, a, with the
    // equal b and d still in file order.
    EXPECT_EQ(names(Menu::FindEntities([&](const Row& row) { return id(row) < 3; }, less)), "bda");
    EXPECT_EQ(id(*Menu::FindEntity()), 2);
    EXPECT_FALSE(Menu::FindEntity([&](const Row& row) { return id(row) > 3; }));
    std::vector<int> seen;
    Menu::ForEachEntity([&](const Row& row) { seen.push_back(id(row)); }, {}, less);
    EXPECT_THAT(seen, ElementsAre(1, 1, 2, 3));
}

TEST_F(TablesTest, ABrokenRowIsNamedAndSkipped) {
    struct {
        // The cells follow the header: name, Id, Rarity, Price, Open, Rates, Rewards, Own, Extra.
        // The row ending in 5 has ten cells for nine columns, and the last row repeats the Id 2 of
        // row x.
        const char *row, *column;
    } broken[] = {{"a\tone\t0\t0\ttrue\t[]\t[]\t\t\n", "column Id"},
                  {"a\t1\t0\tnan\ttrue\t[]\t[]\t\t\n", "column Price"},
                  {"a\t1\t0\t0\tyes\t[]\t[]\t\t\n", "column Open"},
                  {"a\t1\t0\t0\ttrue\t[1,\t[]\t\t\n", "column Rates"},
                  {"a\t1\t0\t0\ttrue\t[]\t[\"Currency;Diamond\"]\t\t\n", "column Rewards"},
                  {"a\t1\t0\t0\ttrue\t[]\t[]\t\t\t5\n", "more cells"},
                  {"a\t2\t0\t0\ttrue\t[]\t[]\t\t\n", "there already"}};
    for (auto [row, column] : broken) {
        Log::ClearErrors();
        Write("Things", std::string(header) + "x\t2\t0\t8\ttrue\t[]\t[]\t\t\n" + row +
                            "y\t3\t0\t0\ttrue\t[]\t[]\t\t\n");
        Dictionary<int, Thing> things;
        LoadTable("Things", things, &Thing::Id);
        EXPECT_THAT(things.Keys(), ElementsAre(2, 3)) << column;
        // In the repeated case the later row has price 0, so 8 shows that the first row with an Id
        // stays.
        EXPECT_EQ(things.Find(2)->Price, 8);
        EXPECT_THAT(std::string(Log::Errors()), HasSubstr("Table Things, line 3"));
        EXPECT_THAT(std::string(Log::Errors()), HasSubstr(column));
    }
}

TEST_F(TablesTest, AMissingTableOrColumnStopsTheStart) {
    EXPECT_THROW(Table("Nothing"), std::runtime_error);
    Write("Things", "Id\n5\n");
    std::vector<Thing> things;
    EXPECT_THROW(LoadTable("Things", things), std::runtime_error);
    EXPECT_FALSE(Table("Things").GetEntity("5"));  // its rows have no names
}

TEST_F(TablesTest, ASpreadsheetsMarkIsNoPartOfTheFirstColumn) {
    // The first three bytes are the UTF-8 byte order mark. Left in the header, they would make the
    // column's name differ from Wooden.
    Write("Gacha", "\xef\xbb\xbfWooden\n[1,2]\n");
    EXPECT_EQ(Table("Gacha").GetEntity(0).Get<std::string>("Wooden"), "[1,2]");
}
