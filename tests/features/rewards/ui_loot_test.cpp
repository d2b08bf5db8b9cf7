/*
 * Drives the loot window and compares the saved balances with what the screen reads. Reward texts
 * go through Loot::Reward, Loot::Give or a purchase, which change the save, while UILoot only
 * displays the list it gets. Amounts are therefore checked right after the request, and again
 * after the window has closed, to catch a reward that is given twice. Several requests made
 * together queue up, and each Hide or tap on Collect brings up the next.
 */
#include "features/rewards/ui_loot.h"

#include <gmock/gmock.h>

#include "app/blocks/price_button.h"
#include "app/fixture.h"
#include "app/screens/loot.h"
#include "features/board/board.h"
#include "features/rewards/rewards.h"
#include "save/creative_save.h"
#include "save/purse/granting.h"
#include "save/purse/user_save.h"
#include "tables/datalive_manager.h"

namespace {
class Rewards : public ScreensTest {
  protected:
    void SetUp() override {
        // A function-local static runs OfferRewards once per process, before the first base SetUp;
        // the comma operator yields the true that is stored.
        [[maybe_unused]] static bool offered = (OfferRewards(), true);
        ScreensTest::SetUp();
        // This hook is static and outlasts the case, so TearDown has to replace it. The fixed 500
        // makes the income-based coins predictable.
        Granting::GetIncome = [] { return 500.; };
        Has(CurrencyType::Coin) = Has(CurrencyType::Diamond) = 0;
    }
    void TearDown() override {
        Granting::GetIncome = [] { return 0.; };
        ScreensTest::TearDown();
    }
    static double& Has(CurrencyType type) { return DataManager::Save->User.Currency[type]; }
    static double& Has(KeyType type) { return DataManager::Save->User.Keys[type]; }
    void Show(std::initializer_list<const char*> rewards, UILootData request = {}, LootOptions options = {}) {
        std::vector<LootData> list;
        for (const char* reward : rewards) list.emplace_back(reward);
        // This call gives the rewards and returns the list to display, so the save has changed
        // before the window is asked for.
        request.Rewards = Loot::Reward(list, "Test", "", options);
        scene->Show<UILoot>(request);
        Driver::Pass(0.3);
    }
};
}  // namespace

TEST_F(Rewards, AreThePlayersBeforeAnythingFlies) {
    Show({"Currency;Diamond;100", "Currency;Coin;2500", "Currency;Diamond;50", "Key;Golden;2",
          "Potion;Sweet;3"});
    // The two diamond entries are not neighbours, yet they are summed: 100 + 50 is also read as a
    // single x150.
    EXPECT_EQ(Has(CurrencyType::Diamond), 150);
    EXPECT_EQ(Has(KeyType::Golden), 2);
    EXPECT_EQ(DataManager::Save->Creative.Currency[DishCreativeType::Sweet], 3);
    EXPECT_THAT(Driver::Read("listItems"),
                testing::AllOf(testing::HasSubstr("x150"), testing::HasSubstr("x2.5k")));
    Driver::Pass(0.3);
    Picture("loot");
    Driver::Pass(0.6);
    Picture("loot_flies");
    Driver::Tap("Collect");
    Driver::Pass(5);
    EXPECT_FALSE(Driver::Sees("Collect"));
    EXPECT_EQ(Has(CurrencyType::Diamond), 150);
}

// Three at once: each is given at once and shown in its turn, also what is asked for by one that closes.
TEST_F(Rewards, WaitInLine) {
    std::string closed;
    auto request = [&](char name) {
        return UILootData{{}, {scene.Get(), [&closed, name] { closed += name; }}};
    };
    UILootData first = request('a');
    // Asks for the fourth window while the first is closing. It has to line up behind b and c, not
    // jump ahead of them.
    first.HideCallback = {scene.Get(), [&] {
                              closed += 'a';
                              Show({"Key;Silver;4"}, request('d'));
                          }};
    Show({"Key;Silver;1"}, first);
    Show({"Key;Silver;2"}, request('b'));
    Show({"Key;Silver;3"}, request('c'));
    EXPECT_EQ(Has(KeyType::Silver), 6);
    for (const char* shown : {"x1", "x2", "x3", "x4"}) {
        EXPECT_THAT(Driver::Read("listItems"), testing::HasSubstr(shown));
        if (shown[1] == '1') Picture("loot_one");
        scene->Hide<UILoot>();
        Driver::Pass(0.3);
    }
    // The loop has closed all four, so this fifth Hide must not run a callback again.
    scene->Hide<UILoot>();
    EXPECT_EQ(closed, "abcd");
    EXPECT_EQ(Has(KeyType::Silver), 10);
}

// Only the first card of a dish raises the profit; the others are worth diamonds.
TEST_F(Rewards, ShowANewDishBeforeItsSpareCards) {
    [[maybe_unused]] static bool offered = (OfferBoard(), true);
    Show({"Dish;7;3"});
    // The first of three cards is the new dish, and the two spare ones bring 3 diamonds each,
    // before any card is shown.
    EXPECT_EQ(Has(CurrencyType::Diamond), 2 * 3);
    Driver::Tap("Collect");
    for (bool first : {true, false, false}) {
        Driver::Pass(1);
        ASSERT_TRUE(Driver::Sees("UIOpenDish/btnContinue"));
        EXPECT_EQ(Driver::Sees("txtValueProfit"), first);
        EXPECT_EQ(Driver::Sees("txtDiamond"), !first);
        Driver::Tap("UIOpenDish/btnContinue");
    }
    Driver::Pass(1);
    EXPECT_FALSE(Driver::Sees("UIOpenDish/btnContinue"));
    EXPECT_EQ(Has(CurrencyType::Diamond), 2 * 3);  // once
}

TEST_F(Rewards, ADoubleTapSkipsNone) {
    Show({"Key;Silver;1"});
    Show({"Key;Silver;2"});
    // No time passes between the taps, so the second one meets the window that has just come up
    // and must not close it.
    for (int tap = 0; tap < 2; tap++) Driver::Tap("Collect");
    EXPECT_THAT(Driver::Read("listItems"), testing::HasSubstr("x2"));
    Driver::Pass(0.5);
    Driver::Tap("Collect");
    EXPECT_FALSE(Driver::Sees("Collect"));
}

TEST_F(Rewards, CoinsMayCountByTheIncome) {
    double base = DataManager::Live->GameConfig.BaseCoin;
    Show({"Currency;Coin;2", "Currency;Diamond;2"}, {}, {.AllCurrencyMachine = true});
    // The base is added once per coin entry and each coin counts as one income: base + 2 * 500.
    // The later single coin adds base + 500, while diamonds stay as written.
    EXPECT_EQ(Has(CurrencyType::Coin), base + 1000);
    EXPECT_EQ(Has(CurrencyType::Diamond), 2);
    Loot::Give({LootData("Currency;Coin;1")}, "Test", "", {.AllCurrencyMachine = true});
    EXPECT_EQ(Has(CurrencyType::Coin), 2 * base + 1500);
}

TEST_F(Rewards, AreShownTheSameWayWhenTheyWereBought) {
    auto* button = Object::New("btnBuy", scene->NewLayer("test", Layer::Popups))->Add<PriceButton>();
    button->Host().Size = {400, 100};
    // The callback runs once the purchase is done. Loot::Bought turns what was got into a list for
    // display without giving it again, so the silver keys stay at 3.
    button->Sell({.Rewards = {LootData("Equipment;0;2"), LootData("Key;Silver;3")}},
                 {button, [&] { scene->Show<UILoot>({Loot::Bought(button->Got())}); }});
    Driver::Pass(0.5);
    Driver::Tap("btnBuy");
    Driver::Pass(0.5);
    EXPECT_EQ(Has(KeyType::Silver), 3);
    EXPECT_THAT(Driver::Read("listItems"), testing::HasSubstr("x3"));
    Driver::Tap("Collect");
    Driver::Pass(0.3);
    EXPECT_TRUE(scene->IsShow<UIInforEquipment>());
}

TEST_F(Rewards, ShowingIsNotGiving) {
    // The list is built by hand and skips Loot::Reward, so the save must stay untouched.
    scene->Show<UILoot>({{LootData("Key;Silver;1")}});
    EXPECT_EQ(Has(KeyType::Silver), 0);
}
