// The chef's hat, boosts and the free coins of the shop.
#include "app/screens/requests/boosts.h"
#include "app/blocks/price_button.h"
#include "app/boot/game_manager.h"
#include "app/hud/ui_main_game.h"
#include "app/hud/ui_noti.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/progress.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/shop.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/tutorials.h"
#include "game/fixture.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/animation_human.h"
#include "restaurant/stations/machines.h"
#include "save/general_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/purse/boost_save.h"
#include "save/shop/shop_save.h"
#include "save/staff/collection_save.h"
#include "tables/database_manager.h"

namespace {
// Each test begins in a running restaurant with the lessons known and the first station open.
// Profit reads the live stat, so boosts are checked as factors of a value taken beforehand, not as
// fixed numbers.
class Boosting : public GameTest {
  protected:
    void SetUp() override {
        GameTest::SetUp();
        LiveIn(0, 2);
        KnowAllLessons();
        Open();
        OpenFirstStation();
        Driver::Pass(1);
    }
    static float Profit() { return Registry::Stats[Stat::FoodProfit]; }
    // A reference into the saved currencies: a test sets and checks a balance through the same
    // call, and setting it so bypasses AddCurrency.
    static double& Has(CurrencyType type) { return Records().User.Currency[type]; }
};
}  // namespace

TEST_F(Boosting, HatsMakeEverybodyHurryAndEverySixthLastsTwiceAsLong) {
    // With true each of the three stats must be above 1, with false none may be, so a hat that
    // reaches only some of them fails both ways.
    auto hurries = [](bool all) {
        for (Stat stat : {Stat::WorkerSpeed, Stat::CustomerSpeed, Stat::CookingTime})
            EXPECT_EQ(Registry::Stats[stat] > 1, all) << EnumName(stat);
    };
    auto marked = [] { return UIMainGame::S()->Find("btnHat")->Host().Get<UINoti>()->IsNoti; };
    for (int hat = 0; hat < 6; hat++) {
        SCOPED_TRACE(hat);
        EXPECT_TRUE(marked());
        Driver::Tap("btnHat");
        Driver::Pass(0.5);
        if (hat % 5 == 0) Picture("hat" + std::to_string(hat));
        Driver::Tap("UIOperation/btnAds");
        Driver::Pass(1);
        if (hat % 5 == 0) Picture("on" + std::to_string(hat));
        // Opening the game again right after the long hat was put on checks that its speed and its
        // remaining time outlive a restart.
        if (hat == 5) Open(DateTimeStatic::UtcNow());
        hurries(true);
        // With the second passed above, an ordinary hat must still be on after 291 s and gone at
        // most 12 s later, which brackets 300 s; the sixth is bracketed around 600 s in the same
        // way.
        Driver::Pass(hat == 5 ? 590 : 290, 0.1);
        hurries(true);
        EXPECT_EQ(PersonVisual::CrewHat, hat == 5 ? &DrawTopHat : &DrawCap);
        // CrewHat is the function that draws the hat and is null without one, so its turning null
        // marks the end of the boost.
        ASSERT_TRUE(Driver::PassUntil([] { return !PersonVisual::CrewHat; }, 12, 0.1));
        hurries(false);
        EXPECT_FALSE(marked()) << "it has to rest";
        // These 8 s must be enough for the rest, because the next round starts by expecting the
        // mark on the button again.
        Driver::Pass(8, 0.1);
    }
}

// A token boost is bought just before the hat in the same window. Once the hat's notice has gone,
// closing the window again must not bring a belated one for the boost.
TEST_F(Boosting, AHatIsAnnouncedAlone) {
    Has(CurrencyType::BoosterX2) = 3;
    Driver::Tap("btnHat");
    Driver::Pass(0.5);
    Picture("tokens");
    Driver::Tap("operationItems/cell0/btnBuy");
    Driver::Tap("UIOperation/btnAds");
    auto announced = [] { return Driver::Sees("UINotificationBoost/txtDesc"); };
    EXPECT_TRUE(Driver::PassUntil(announced, 1));
    Driver::Pass(4);
    Driver::Tap("btnHat");
    Driver::Pass(0.5);
    Driver::Tap("UIOperation/btnClose");
    Driver::Pass(0.5);
    EXPECT_FALSE(announced());
}

TEST_F(Boosting, TokensComeBeforeDiamondsAndBoostsGoOnWhileTheGameIsClosed) {
    Has(CurrencyType::Diamond) = 300;
    Has(CurrencyType::BoosterX2) = 1;
    const float before = Profit();
    MainGameScene::S()->Show<UIOperation>();
    Driver::Pass(0.5);
    // Diamonds left after each purchase: the token pays for the first, so 300 stay, and the second
    // costs 20. The factor is 2 after both, since a repeated boost adds time and does not multiply
    // again.
    for (double diamonds : {300, 280}) {
        Driver::Tap("operationItems/cell0/btnBuy");
        Driver::Pass(0.6);
        EXPECT_EQ(Has(CurrencyType::Diamond), diamonds);
        EXPECT_EQ(Has(CurrencyType::BoosterX2), 0);
        EXPECT_FLOAT_EQ(Profit(), 2 * before);
    }
    Driver::Tap("operationItems/cell1/btnBuy");
    Driver::Pass(0.6);
    EXPECT_FLOAT_EQ(Profit(), 10 * before);
    const double coins = Coins();
    Driver::Tap("operationItems/cell2/btnBuy");  // coins of some hours
    // The x5 boost and the coins together use up the remaining 280 exactly.
    EXPECT_EQ(Has(CurrencyType::Diamond), 0);
    EXPECT_GT(Coins(), coins + 20 * Registry::Machines.AllCurrency());
    Picture("boosts");
    Driver::Tap("UIOperation/btnClose");
    Driver::Pass(1);
    Picture("notice");
    EXPECT_TRUE(Driver::Sees("UINotificationBoost/txtDesc"));
    Driver::Pass(8);
    Picture("running");
    Driver::Tap("profit");
    Driver::Pass(1);
    Picture("breakdown");
    const std::string total = Driver::Read("UITotalBoostProfit/txtTotal");
    for (const char* factor : {"x2", "x5"})
        EXPECT_NE(Driver::Read("UITotalBoostProfit/items").find(factor), std::string::npos) << factor;
    // Raised while the breakdown is open, whose total must follow without the window being opened
    // again.
    PostEvent<EventID::AddStat>(StatData{Stat::FoodProfit, 3});
    EXPECT_NE(Driver::Read("UITotalBoostProfit/txtTotal"), total);
    const DateTime now = DateTimeStatic::UtcNow();
    Engine::Reset();
    // The clock moves between the reset and the start, so the 15 minutes pass while no game runs.
    Driver::SetClock(now.AddSeconds(15 * 60));
    Zestoria::Start();
    ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnTap2Play"); }, 10));
    Driver::Tap("btnTap2Play");
    Driver::Pass(1);
    EXPECT_FLOAT_EQ(Profit(), 2 * before);  // twice ten minutes
    // Of the 1200 s bought, 900 went by while the game was closed; these 400 s outlast the rest.
    Driver::Pass(400, 0.1);
    EXPECT_FLOAT_EQ(Profit(), before);
}

TEST_F(Boosting, ABoostThatEndsOpensNoWindowAndWaitsForNoRestaurant) {
    auto* scene = MainGameScene::S();
    for (bool leaves : {false, true}) {
        // A boost of 60 s ends well within the 90 s passed below. Its end must leave the window as
        // it was: hidden in the first round, still shown in the second, where KillAll is called
        // instead of hiding it.
        Records().Shop.Boosts[1].Buy(60);
        scene->Show<UITotalBoostProfit>();
        Driver::Pass(0.5);
        leaves ? GameManager::KillAll() : scene->Hide<UITotalBoostProfit>();
        Driver::Pass(90, 0.1);
        EXPECT_EQ(scene->IsShow<UITotalBoostProfit>(), leaves);
    }
}

TEST_F(Boosting, CoinsOnSaleAreWorthWhatTheRestaurantEarnsNow) {
    Has(CurrencyType::BoosterX5) = 1;
    Records().Machine->Get(0).IsOpen = true;
    MainGameScene::S()->Show<UIShop>({ShopStatus::Boost});
    Driver::Pass(0.5);
    const std::string before = Driver::Read("boosts/items/cell0/txtDesc");
    Driver::Tap("boosts/items/cell2/btnBuy");
    Driver::Pass(2);
    EXPECT_NE(Driver::Read("boosts/items/cell0/txtDesc"), before);

    // The player gets as many as are shown.
    Has(CurrencyType::Diamond) = 1e3;
    Has(CurrencyType::JackPot) = 1;
    // Buys from one cell, checks that the coins gained match the text shown before the tap, and
    // returns the diamonds spent, so 0 means that a token paid.
    auto buy = [](const std::string& cell) {
        const std::string shown = Driver::Read(cell + "/txtDesc");
        const double coins = Coins(), diamonds = Diamonds();
        Driver::Tap(cell + "/btnBuy");
        // Compared before more time is passed, or the restaurant's own earnings would enter the
        // difference.
        EXPECT_EQ("+" + MathExtension::Show(Coins() - coins), shown);
        Driver::Pass(1);
        return diamonds - Diamonds();
    };
    // This cell takes diamonds although a JackPot token is there; the token is left for the first
    // purchase in the other window, and the one after that costs diamonds again.
    EXPECT_GT(buy("boosts/items/cell0"), 0);
    MainGameScene::S()->HideView();
    MainGameScene::S()->Show<UIOperation>();
    Driver::Pass(0.5);
    EXPECT_EQ(buy("operationItems/cell2"), 0);
    EXPECT_EQ(Has(CurrencyType::JackPot), 0);
    EXPECT_GT(buy("operationItems/cell2"), 0);
}

TEST_F(Boosting, WhoBoughtAdsAwayGetsOneHatHoweverFastTheTaps) {
    Records().General.Reward = false;
    Records().General.Save();
    MainGameScene::S()->Show<UIOperation>();
    Driver::Pass(0.5);
    // The place is taken once, and the three taps go there with no time between them, so they
    // arrive before the game can react over several frames.
    const Vec2 ads = CanvasPlace(Driver::Find("UIOperation/btnAds"));
    for (int tap = 0; tap < 3; tap++) {
        Touch::Press(ads);
        Touch::Release(ads);
    }
    Driver::Pass(0.5);
    EXPECT_EQ(Records().Operation.MilestoneHat, 1);
}

TEST_F(Boosting, TheShopBeginsWithAGift) {
    Forget(Lesson::Shop);
    Open();
    Driver::Pass(1);
    EXPECT_FALSE(Driver::Sees("btnShop"));
    // Diamonds lead to the shop at other times, so this second way in must stay shut as well until
    // the lesson begins.
    Driver::Tap("diamonds");
    EXPECT_TRUE(MainGameScene::S()->Open().empty());
    Tutorials::S().Init(Lesson::Shop);
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnShop"); }, 10));
    Driver::Pass(1);
    Picture("shop_button");
    const double coins = Coins();
    Driver::Tap("btnShop");
    Driver::Pass(1);
    Picture("shop_free");
    Driver::Tap("boosts/btnFree");
    Driver::Pass(0.5);
    EXPECT_GT(Coins(), coins);
    EXPECT_TRUE(Tutorials::S().IsComplete(Lesson::Shop));
    EXPECT_FALSE(Driver::Sees("boosts/btnFree"));
    Picture("shop");
    // What the lesson has unlocked comes next time: until then the tabs lead where they say.
    auto* tabs = Driver::Find("UIShop/tabs").Get<Tabs>();
    auto* scroll = Driver::Find("UIShop/sc").Get<ScrollView>();
    tabs->Select(0);
    Driver::Pass(0.5);
    EXPECT_EQ(Driver::Read("UIShop/tabs"), "Diamonds");
    EXPECT_EQ(scroll->Position(), 1);
}

TEST_F(Boosting, APiggyBankIsOfferedOnceADayWhenItCanBeBroken) {
    Has(CurrencyType::Piggy) = 495;
    Has(CurrencyType::Coin) = 1e9;
    for (bool offered : {true, false, true}) {
        // The middle round stays on the same day as the first, so the same purchase and closing of
        // the window must bring no second offer.
        if (offered) Records().NextDay();
        MainGameScene::S()->Show<UIUpgrades>();
        Driver::Pass(0.5);
        Driver::Tap("listUpgrades/cell0/btnBuy");
        Driver::Pass(3);
        Driver::Tap("UIUpgrades/btnClose");
        Driver::Pass(0.5);
        EXPECT_EQ(MainGameScene::S()->IsShow<UIPackageItem>(), offered);
        MainGameScene::S()->HideView();
    }
}

// To the piggy bank while a button for it stands at the side, else to a small purchase.
TEST_F(Boosting, WhoLacksDiamondsIsShownWhereTheyAre) {
    for (double saved : {600, 0}) {
        Has(CurrencyType::Piggy) = saved;
        Has(CurrencyType::Diamond) = 0;
        // Time for the buttons at the side to follow the new piggy balance before the payment is
        // tried.
        Driver::Pass(2);
        auto* price =
            Object::New("btnBuy", MainGameScene::S()->NewLayer("test", Layer::Popups))->Add<PriceButton>();
        // A price of 10 against a balance of 0, so Pay cannot succeed and has to lead somewhere.
        price->Sell({.Price = CurrencyData{CurrencyType::Diamond, 10}}, {});
        Driver::Pass(0.5);
        price->Pay();
        Driver::Pass(0.5);
        Picture("lacks" + std::to_string(saved > 0));
        EXPECT_EQ(MainGameScene::S()->IsShow<UIPackageItem>(), saved > 0);
        EXPECT_EQ(MainGameScene::S()->IsShow<UIPopupGem1>(), saved == 0);
        MainGameScene::S()->HideView();
        price->Host().Destroy();
        Driver::Pass(1);
        Picture("closed" + std::to_string(saved > 0));
    }
    Driver::Tap("diamonds");
    Driver::Pass(0.5);
    EXPECT_EQ(Driver::Read("UIShop/tabs"), "Diamonds");
    MainGameScene::S()->Show<UIShop>({ShopStatus::Boost});
    Driver::Pass(0.5);
    // Still without diamonds, but now inside the shop: the lack switches the tab instead of
    // opening a popup.
    Driver::Tap("boosts/items/cell0/btnBuy");
    Driver::Pass(0.5);
    EXPECT_EQ(Driver::Read("UIShop/tabs"), "Diamonds");
}

TEST_F(Boosting, AMissingPieceOfEquipmentLeadsToTheChests) {
    MainGameScene::S()->Show<UIInforEquipment>({Records().Collection->Equipment.First()->Key});
    Driver::Pass(0.5);
    Picture("missing");
    Driver::Tap("UIInforEquipment/OpenShop");
    EXPECT_TRUE(MainGameScene::S()->IsShow<UIShop>());
}

TEST_F(Boosting, AnEndOfAdsIsOfferedOnceWithTheSecondStation) {
    Records().Map.Level = Records().Map.OldLevel = 3;
    Records().Map.Save();
    Open();
    Has(CurrencyType::Coin) = 1e9;
    std::string offered;
    for (const auto& [id, row] : DataManager::Base->ZoneB.Level().Machine) {
        // One sign is added per unlocked station, and three are enough: the offer must come with
        // the second and not return with the third.
        if (offered.size() == 3) break;
        evtShowUnlock.Raise(*Registry::Machines.Get(id));
        Driver::Pass(0.5);
        Driver::Tap("btnUnlock");
        Driver::Pass(1);
        // Looked at 1 s after the unlock and again 3 s later, as the offer has to come in between.
        EXPECT_FALSE(MainGameScene::S()->IsShow<UIRemoveAllAdsPackage>()) << "the new station comes first";
        Driver::Pass(3);
        offered += MainGameScene::S()->IsShow<UIRemoveAllAdsPackage>() ? "+" : "-";
        MainGameScene::S()->HideView();
    }
    EXPECT_EQ(offered, "-+-");
}
