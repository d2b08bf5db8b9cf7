/*
 * Turns short table texts into rewards and cells and checks what comes out, refusals included. A
 * reward is read from its text, worked on by Utils and written back with Text(), so a whole list
 * can be compared as one string. The tests share two small helpers but no state.
 */
#include "core/rewards.h"

#include <gmock/gmock.h>

#include "core/cells.h"

namespace {
std::vector<LootData> Rewards(std::initializer_list<const char*> texts) {
    std::vector<LootData> rewards;
    for (const char* text : texts) rewards.emplace_back(std::string_view(text));
    return rewards;
}
// A space follows the last entry too, so expected strings end in one.
std::string Texts(const std::vector<LootData>& rewards) {
    std::string all;
    for (const LootData& reward : rewards) all += reward.Text() + " ";
    return all;
}
}  // namespace

// Reading and writing back gives one standard form: a number can stand for a name, so currency 1
// comes back as Diamond, a fourth field is dropped, and 1,000 and 1e3 both become 1000.
TEST(Rewards, AreReadAsTablesWriteThem) {
    struct {
        const char *Text, *Means;
    } cases[] = {
        {"Currency;Diamond;100", "Currency;Diamond;100"},
        {"Currency;1;10", "Currency;Diamond;10"},
        {"Currency;Coin;100;x", "Currency;Coin;100"},
        {"Chest;Season;1", "Chest;Season;1"},
        {"Potion;Salty;1.5", "Potion;Salty;1.5"},
        {"Equipment;7;1,000", "Equipment;7;1000"},
        {"Equipment;Rare;1e3", "Equipment;Rare;1000"},
        {"Dish;-1;1", "Dish;Common;1"},
        // Unknown names count as the first.
        {"Key;Bronze;1", "Key;Wooden;1"},
        {"Currency;Gold;5", "Currency;Coin;5"},
        {"Coins;Diamond;5", "Special;Common;5"},
    };
    for (auto [text, means] : cases) EXPECT_EQ(LootData(std::string_view(text)).Text(), means);
}

TEST(Rewards, BrokenTextsAreRefused) {
    for (const char* text : {"", "Currency;Coin", "Currency;Coin;abc", "Currency;Coin;nan",
                             "Currency;Coin;1x", "7;Coin;10", "None;Coin;10"})
        EXPECT_THROW(LootData{std::string_view(text)}, std::invalid_argument) << text;
    // What comes from outside must also know its names, and neither take nor flood.
    for (const char* text : {"Key;Bronze;1", "Coins;Diamond;5", "Currency;99;5", "Special;Epi;1",
                             "Currency;Coin;-5", "Key;Golden;0", "Equipment;Epic;1e15"})
        EXPECT_THROW(LootData(text, UnknownNames::AreErrors), std::invalid_argument) << text;
    EXPECT_EQ(LootData("Special;Epic;1", UnknownNames::AreErrors).Text(), "Special;Epic;1");
}

TEST(Rewards, OfTheSameThingMerge) {
    auto rewards = Rewards({"Currency;Coin;10", "Special;Epic;1", "Special;5;1", "Currency;Coin;15",
                            "Special;Legendary;1", "Special;Epic;2", "Special;5;1", "Equipment;5;1"});
    // Entries merge only when both kind and thing agree, and stay where the first of them stood:
    // Epic 1 + 2 gives 3, while Special 5 and Equipment 5 remain apart.
    EXPECT_EQ(Texts(Utils::Merge(rewards)),
              "Currency;Coin;25 Special;Epic;3 Special;5;2 Special;Legendary;1 Equipment;5;1 ");
    // Merge leaves its input as it was; otherwise this would read 25.
    EXPECT_EQ(rewards[0].GetValue(), 10);
    EXPECT_EQ(Texts(Utils::Multiple(Rewards({"Key;Golden;2"}), 3)), "Key;Golden;6 ");
}

TEST(Rewards, TheRarestStandFirst) {
    auto rewards = Rewards({"Currency;Coin;1", "Potion;Sour;1", "Special;Rare;1", "Key;Wooden;1",
                            "Special;Legendary;1", "Special;Rare;9"});
    // The result holds positions in the input, not rewards. The two Rare ones, 2 and 5, keep their
    // input order although the later has the larger amount.
    EXPECT_THAT(Utils::SortRarityLootDatas(rewards), testing::ElementsAre(4, 2, 5, 3, 0, 1));
}

TEST(Cells, AreReadWithTheirGaps) {
    EXPECT_EQ(OwnData("Ads;3600").Seconds, 3600);
    EXPECT_EQ(OwnData("Ads").Type, OwnType::Ads);
    EXPECT_EQ(OwnData("Currency;Diamond;50").Price->Value, 50);
    EXPECT_FALSE(OwnData("").Price);
    EXPECT_THROW(OwnData("Currency;Diamond"), std::invalid_argument);
    EXPECT_EQ(TaskData("Unlock;Soda").Dish, DishType::Soda);
    EXPECT_EQ(TaskData("Customer").Type, TaskType::Customer);
    // Skill names must match in case; an unknown one gives None instead of an exception.
    EXPECT_EQ(SkillData("tipchance;0.05").Skill, Skill::None);
    EXPECT_EQ(SkillData("TipChance;0.05").Value, 0.05f);
    EXPECT_EQ(UpgradeMachineData("Machine;1").Type, UpgradeMachineType::Machine);
}
