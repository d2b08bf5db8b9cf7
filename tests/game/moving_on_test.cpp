// From one restaurant to the next, and back after a break, as the player does it.
#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/progress.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/shop.h"
#include "core/date_time.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "game/fixture.h"
#include "platform/world/engine.h"
#include "platform/world/time.h"
#include "progress/renovation/renovation.h"
#include "progress/renovation/ui_finish_level.h"
#include "progress/renovation/ui_map.h"
#include "progress/renovation/ui_renovate.h"
#include "restaurant/floor/collections.h"
#include "restaurant/floor/registries.h"
#include "restaurant/stations/machines.h"
#include "save/events/rookie_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/purse/boost_save.h"
#include "save/purse/user_save.h"
#include "save/remote_values.h"
#include "save/staff/collection_save.h"
#include "save/tasks_save.h"
#include "save/time_save.h"
#include "save/tutorial_save.h"
#include "save/upgrades_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
// Plays the passage from a finished restaurant to the next one by tapping through its windows, and
// compares what is saved, paid and shown. The helpers build on each other: BuildAll writes a
// finished house into the records and reopens the game, Leave adds the money and taps the last
// button, and DoorsCanOpen waits for the new house to be ready. Many tests reopen the game at an
// awkward moment to see that progress is kept and pay is not given twice. Levels are counted from
// 0 and there are seven to a zone, so zone and level together make one running number.
class MovingOn : public GameTest {
  protected:
    void SetUp() override {
        GameTest::SetUp();
        KnowFirstSteps();
    }
    // Writes the finished state straight into the records instead of playing for it: each station
    // of the current house is open at its last milestone and each upgrade is bought. Saving comes
    // before Open, because the reopened game starts from what was saved. Whatever a test sets in
    // memory beforehand has to be able to stand this restart.
    static void BuildAll() {
        for (auto& [dish, station] : DataManager::Base->ZoneB.Level().Machine)
            Records().Machine->Get(dish) = {station.Milestone.back(), true, 0};
        auto& upgrades = *Records().Upgrade;
        for (size_t i = 0; i < upgrades.Bought.size(); i++) upgrades.Buy(static_cast<int>(i));
        Records().Save();
        Open();
    }
    // Finishes the restaurant, and is on the way to the next one.
    static void Leave() {
        // BuildAll reopens the game, so the coins are set after it. They are exactly the price of
        // renovating, which leaves nothing over. The helper returns right after the tap, and the
        // caller decides how much of the journey to let pass.
        BuildAll();
        Coins() = DataManager::Base->ZoneB.Level().Renovate;
        MainGameScene::S()->Show<UIFinishLevel>();
        Driver::Pass(0.5);
        Driver::Tap("UIFinishLevel/NextLevel");
    }
    // Gives the new house up to ten seconds and answers false if the button has not come by then.
    // Tests assert on it, since the taps that follow need that button.
    static bool DoorsCanOpen() {
        return Driver::PassUntil([] { return Driver::Sees("UIWelcomeLevel/Open"); }, 10);
    }
    // Adds up the keys of all kinds, so a test can compare totals without knowing which kind a
    // chest holds.
    static double Keys() {
        double all = 0;
        for (const auto& key : Records().User.Keys) all += key.Value;
        return all;
    }
};
}  // namespace

// Tries to leave three times: with an unfinished house, with one coin too few, and with the full
// price. Only the last try may lead to the finish window.
TEST_F(MovingOn, AFinishedRestaurantLeadsToTheNextAndPaysOnce) {
    Records().Machine->Get(0).IsOpen = true;
    Records().Machine->Save();
    Open();
    Driver::Tap("btnMap");
    Driver::Pass(0.5);
    Picture("renovate");
    Driver::Tap("NextLevel");
    EXPECT_TRUE(Driver::Sees("toast"));
    constexpr int pennyJar = 10;
    // The jar is put at level 0 before BuildAll saves. It is the reason why the new house starts
    // with one and a half times its base at the end.
    Records().Collection->Equipment.Find(pennyJar)->Level = 0;
    BuildAll();
    Coins() = DataManager::Base->ZoneB.Level().Renovate - 1;
    Driver::Tap("btnMap");
    Driver::Pass(0.5);
    Driver::Tap("NextLevel");
    EXPECT_FALSE(Driver::Sees("UIFinishLevel/NextLevel"));
    // The missing coin arrives while the renovation window is still open, and the window has to
    // follow without being reopened: the next reading expects 100 %.
    Records().User.AddCurrency(CurrencyType::Coin, 1, "Test", "");
    Driver::Pass(0.5);
    Picture("renovate_ready");
    EXPECT_EQ(Driver::Read("UIRenovate/progress"), "100 %");
    Driver::Tap("btnClose");
    Driver::Pass(0.5);
    Picture("lesson");
    Driver::Tap("btnMap");
    Driver::Pass(0.5);
    Picture("lesson2");
    Driver::Tap("NextLevel");
    Driver::Pass(0.5);
    Picture("finish");
    EXPECT_EQ(Driver::Read("UIFinishLevel/txtLevel"), "The Little Oven ➡️ Spaghetti Corner");
    EXPECT_EQ(Driver::Read("UIFinishLevel/item"), "ChestKey/Wooden\nx1");
    Driver::Tap("UIFinishLevel/NextLevel");
    // The same spot is touched a second time. If that counted as another move, Level would end at
    // 2 instead of 1, or the starting money would be paid twice.
    Touch(Touch::Where());  // twice
    ASSERT_TRUE(DoorsCanOpen());
    EXPECT_EQ(Records().Map.Level, 1);
    EXPECT_EQ(Coins(), 1.5 * DataManager::Base->ZoneB.Level().Base) << "with what was in the jar";
}

TEST_F(MovingOn, WhoHasAllUpgradesIsLedToTheStationsThatAreLeft) {
    BuildAll();
    // This has to follow BuildAll, which would put the station back at its last milestone. It is
    // then the one thing left to raise, and the way from the upgrades window must end at this
    // station and take it from 3 to 4.
    Records().Machine->Get(2).Level = 3;
    Records().Machine->Save();
    Open();
    Coins() = 1e5;
    Driver::Tap("btnUpgrades");
    Driver::Pass(0.5);
    Picture("upgrades_none");
    Driver::Tap("UIUpgrades/RaiseStation");
    Driver::Pass(0.5);
    Picture("upgrades_led");
    EXPECT_NE(Driver::Read("UIUpgrade").find("Lasagne"), std::string::npos);
    Driver::Tap("btnUpgrade");
    EXPECT_EQ(Records().Machine->Get(2).Level, 4);
}

TEST_F(MovingOn, WhoHasAllStationsIsLedToTheUpgradesThatAreLeft) {
    BuildAll();
    UpgradesSave& upgrades = *Records().Upgrade;
    // The last upgrade is taken back by writing to Bought directly, so CheckFirst is called before
    // the records are saved and the game is reopened.
    upgrades.Bought.back() = false;
    upgrades.CheckFirst();
    upgrades.Save();
    Open();
    Coins() = DataManager::Base->ZoneB.Level().Renovate;
    Records().User.Save();
    Driver::Tap("btnMap");
    Driver::Pass(0.5);
    Driver::Tap("UIRenovate/NextLevel");
    Driver::Pass(0.5);
    // The money suffices and just one upgrade is missing. The button then opens the list with
    // something to buy, where a mere message would leave the player searching.
    EXPECT_TRUE(Driver::Sees("listUpgrades/btnBuy"));
    EXPECT_FALSE(Driver::Sees("toast"));
}

// The other layout of the main screen: the way on comes when the player can take it, with its lesson.
TEST_F(MovingOn, TheWayOnMayComeOnlyWhenItCanBeTaken) {
    // The value is remembered because this test changes it in the running game and puts it back at
    // the end.
    const std::string usual = RemoteValues::Get("ab_ui_main_game");
    // The lesson is forgotten before BuildAll, whose restart then finds it still to be given.
    Forget(Lesson::RenovateA);
    BuildAll();
    RemoteValues::Set("ab_ui_main_game", "a");
    Driver::Pass(1);
    EXPECT_FALSE(Driver::Sees("btnMap") || Driver::Sees("btnRenovate"));
    Picture("layout_a");
    Records().User.AddCurrency(CurrencyType::Coin, DataManager::Base->ZoneB.Level().Renovate, "Test", "");
    ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("UITutorial/hand"); }, 5));
    Driver::Pass(0.5);
    Picture("layout_a_lesson");
    Touch(Driver::Find("btnRenovate"));
    Driver::Pass(0.5);
    Touch(Driver::Find("UIRenovate/chest"));  // would tell of a key, in the dark
    // One open window means that the touch on the chest did nothing: the renovation window is
    // there and no second one lies on top of it.
    EXPECT_EQ(MainGameScene::S()->Open().size(), 1u);
    for (const char* button : {"UIRenovate/NextLevel", "UIFinishLevel/NextLevel"}) {
        Touch(Driver::Find(button));
        Driver::Pass(0.5);
    }
    EXPECT_TRUE(Tutorials::S().IsComplete(Lesson::RenovateA));
    ASSERT_TRUE(DoorsCanOpen());
    RemoteValues::Set("ab_ui_main_game", usual);
}

// A table of moments: on the way, before the curtain opens, while it does, when all is in sight. The last one
// is on a plane.
TEST_F(MovingOn, WhoIsKilledOnTheWayHasMovedAndIsPaidOnce) {
    // Each round goes on from where the last one ended, so seven rounds lead through the whole
    // first zone. The last starts at level 6 and arrives at zone 1, level 0, and 1 * 7 + 0 is
    // again one more than before.
    for (double seconds : {0.1, 0.4, 0.9, 1.5, 2.2, 4., 1.8}) {
        const int from = Records().Map.Level;
        const LootData& chest = DataManager::Base->ZoneB.Level().Chest;
        // The expected total is worked out before Leave, since afterwards ZoneB.Level() means the
        // new house with another chest. A chest that holds no keys adds 0.
        const double keys = Keys() + (chest.As<KeyData>() ? chest.GetValue() : 0);
        Leave();
        Driver::Pass(seconds);
        // The game is reopened without SetPaused, which the tests of an orderly break call first.
        // The move and the starting money must therefore have been saved by this moment, even a
        // tenth of a second after the tap.
        Open();
        const MapSave& map = Records().Map;
        EXPECT_EQ(map.Zone * 7 + map.Level, from + 1) << seconds;
        EXPECT_EQ(Coins(), DataManager::Base->ZoneB.Level().Base) << seconds;
        ASSERT_TRUE(DoorsCanOpen()) << seconds;
        Driver::Tap("UIWelcomeLevel/Open");
        EXPECT_EQ(Keys(), keys) << seconds;
        // A second restart right after the doors were opened: the welcome must not come back, and
        // the keys it gave must not be given again.
        Open();
        Driver::Pass(3);
        EXPECT_FALSE(Driver::Sees("UIWelcomeLevel/Open")) << seconds;
        EXPECT_EQ(Keys(), keys) << seconds;
    }
}

TEST_F(MovingOn, WhoQuitsDuringTheRevealSeesItBeforeTheNewHousePays) {
    Leave();
    Driver::Pass(3);
    Engine::SetPaused(true);
    Open(11);
    // Pay for the time away has to wait until the reveal is over. It may appear only after the
    // doors have been opened, however long the player looks at the new house first.
    EXPECT_FALSE(Driver::Sees("UIOfflineReward/btnClaim"));
    ASSERT_TRUE(DoorsCanOpen());
    Driver::Pass(70);  // the player looks at it for a while
    Driver::Tap("UIWelcomeLevel/Open");
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("UIOfflineReward/btnClaim"); }, 5));
}

TEST_F(MovingOn, ANewHouseIsRevealedAndItsGuestsRunIn) {
    Leave();
    // With the scale at 0 the game itself stands still, yet the doors must become ready. The
    // reveal therefore may not depend on scaled time.
    Time::SetScale(0);
    for (int frame = 1; frame <= 34; frame++) {
        Driver::Pass(0.1);
        // Adding 100 keeps the numbers at three digits, so the pictures sort in the order in which
        // they were taken.
        Picture("reveal_" + std::to_string(100 + frame));
    }
    ASSERT_TRUE(DoorsCanOpen());
    EXPECT_FALSE(Driver::Sees("btnMap"));
    Driver::Pass(1);
    Picture("reveal_150");
    Time::SetScale(1);
    auto inside = [] { return Registry::Customers.Get(true, 99).size(); };
    // The guests already exist while the doors are closed, but none may count as inside. After
    // opening, three are enough for the test, because not all five find a seat.
    EXPECT_EQ(inside(), 0u);
    EXPECT_EQ(Registry::Customers.Count(), 5);  // more than there are seats
    Driver::Tap("UIWelcomeLevel/Open");
    for (int frame = 1; frame <= 8; frame++) {
        Driver::Pass(0.15);
        Picture("reveal_" + std::to_string(150 + frame));
    }
    Driver::Pass(3);
    EXPECT_GE(inside(), 3u);
}

TEST_F(MovingOn, ATapSkipsTheShowOnceTheCurtainOpens) {
    Leave();
    ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("UIWelcomeLevel/around"); }));
    Touch({540, 700});
    // The first touch comes as soon as the new house is in view and is too early to skip anything.
    // The same touch half a second later must bring the button at once.
    EXPECT_FALSE(Driver::Sees("UIWelcomeLevel/Open"));
    Driver::Pass(0.5);
    Touch({540, 700});
    EXPECT_TRUE(Driver::Sees("UIWelcomeLevel/Open"));
}

TEST_F(MovingOn, AbroadOneFliesFromFlagToFlag) {
    Records().Map.Level = 6;
    // NextMap does not move on by itself: Map still names level 6, the last of its zone. The step
    // that Leave takes is then the one that crosses into the next zone.
    Records().NextMap();
    RookieSave& rookie = Records().Rookie;
    rookie.Open();
    Leave();
    for (int frame = 1; frame <= 16; frame++) {
        Driver::Pass(0.2);
        Picture("journey_" + std::to_string(100 + frame));
        // Eight steps of 0.2 make 1.6 seconds, a moment at which the flight is on screen and both
        // flags can be read.
        if (frame == 8) {
            EXPECT_EQ(Driver::Read("UILoadingMap/imgStart"), "Nation/0");
            EXPECT_EQ(Driver::Read("UILoadingMap/imgEnd"), "Nation/1");
        }
    }
    ASSERT_TRUE(DoorsCanOpen());
    EXPECT_EQ(rookie.Mission[RookieMissionType::CompleteLevelInZone], 6);
    EXPECT_EQ(rookie.Mission[RookieMissionType::CompleteZone], 0);
    Driver::Pass(1);
    Picture("journey_150");
    Driver::Tap("UIWelcomeLevel/Open");
    // A new country has a second welcome of its own, which follows the opening of the doors and
    // has to be waited for.
    ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("UIWelcomeMap/btnClose"); }));
    Driver::Pass(0.5);
    Picture("journey_welcome");
    Driver::Tap("UIWelcomeMap/btnClose");
    Driver::Pass(0.5);
    Object& shop = UIMainGame::S()->Find("btnShop")->Host();
    // The button's parent is noted before the map is shown, to compare with it after the map is
    // hidden.
    const Object* place = shop.Parent();
    MainGameScene::S()->Show<UIMap>();
    Driver::Pass(0.5);
    Picture("map");
    MainGameScene::S()->Hide<UIMap>();
    EXPECT_EQ(shop.Parent(), place) << "the map has only borrowed it";
}

TEST_F(MovingOn, ATapShortensTheFlight) {
    Records().Map.Level = 6;
    Records().NextMap();
    Leave();
    Driver::Pass(1);
    Touch({540, 900});
    // One second into the flight a touch must not end it yet. The second touch, 0.4 seconds later,
    // has to bring the new house into view within 0.2 seconds.
    EXPECT_TRUE(Driver::Sees("UILoadingMap/imgStart"));
    Driver::Pass(0.4);
    Touch({540, 900});
    Driver::Pass(0.2);
    EXPECT_TRUE(Driver::Sees("UIWelcomeLevel/around"));
}

TEST_F(MovingOn, GuestsAreCountedForEachHouse) {
    Records().TasksMain.Milestone = 2;  // to serve thirty
    BuildAll();
    Driver::Pass(60, 0.05);
    const int guests = Records().Map.Guests;
    EXPECT_GT(guests, 0);
    // Progress is compared with thirty at most, where this task ends: with 12 guests served it
    // must be at least 12, with 42 at least 30.
    EXPECT_GE(Records().TasksMain.Progress, std::min(guests, 30));
    Engine::SetPaused(true);
    Open();
    EXPECT_GE(Records().Map.Guests, guests);
    Leave();
    Driver::Pass(0.5);
    EXPECT_EQ(Records().Map.Guests, 0);
}

TEST_F(MovingOn, OneStationOfTheFourthHouseBringsAnOfferToWhoeverHasNotBoughtItYet) {
    Records().Map.Level = 3;
    Records().NextMap();
    // Whoever has bought comes first, so no offer window is left over from that round when the
    // second one begins.
    for (int bought : {1, 0}) {
        const auto dishes = DataManager::Base->ZoneB.Level().Machine.Keys();
        // The third station stands at level 14 and the others at 2, the same in both rounds. Only
        // the purchase count differs, so it alone decides whether the offer comes.
        for (int dish : dishes) Records().Machine->Get(dish) = {dish == dishes[2] ? 14 : 2, true, 0};
        Records().Shop.CountAllProfit = bought;
        Records().Save();
        Open();
        // The new house is still to be revealed the first time the game opens here. On a later
        // opening the welcome may be absent, so the doors are handled only when it is seen.
        if (Driver::Sees("UIWelcomeLevel/around")) OpenDoors();
        Coins() = 1e9;
        Driver::Tap("station" + std::to_string(dishes[0]) + "/btnUpgrade");
        Driver::Tap("btnUpgrade");
        Driver::Tap("UIUpgrade/btnClose");
        // For the buyer this waits out the full five seconds and must come back false; for the
        // other it ends as soon as the offer appears.
        EXPECT_EQ(Driver::PassUntil([] { return Driver::Sees("UIX2Profit/btnClose"); }, 5), bought == 0);
    }
}

TEST_F(MovingOn, AfterTheLastRestaurantNothingIsPromised) {
    // The last zone below 100 that the loop meets is the one that stays.
    for (const auto& [zone, maps] : DataManager::Base->ZoneB.Dictionary)
        if (zone < 100) Records().Map.Zone = zone;  // the others are universes
    Records().Map.Level = 6;
    Records().NextMap();
    BuildAll();
    // Twice the price, so that a lack of money cannot be what holds the player back.
    Coins() = 2 * DataManager::Base->ZoneB.Level().Renovate;
    Records().User.AddCurrency(CurrencyType::Coin, 1, "Test", "");
    Records().User.Save();
    Driver::Pass(1);
    EXPECT_FALSE(Renovation::CheckRenovate());
    MainGameScene::S()->Show<UIRenovate>();
    Driver::Pass(0.5);
    Picture("last");
    EXPECT_EQ(Driver::Read("UIRenovate/NextLevel"), "Coming soon");
    EXPECT_TRUE(Driver::Sees("UIRenovate/chest"));  // a chest here, no key
    Driver::Tap("UIRenovate/NextLevel");
    EXPECT_TRUE(Driver::Sees("toast"));
    EXPECT_FALSE(Driver::Sees("UIFinishLevel/NextLevel"));
}

TEST_F(MovingOn, WhatThisVersionDoesNotKnowStaysDue) {
    Records().Map.Level = 1;
    ASSERT_TRUE(Records().Map.NextLevel());
    // The unknown piece stands first, so it must not block the two keys behind it. It stays in Due
    // as the one entry left, while the keys are paid and removed.
    Records().Map.Due = {EquipmentData{999, 1, {}}, KeyData{KeyType::Golden, 1}, KeyData{KeyType::Silver, 2}};
    Records().NextMap();
    Open();
    ASSERT_TRUE(DoorsCanOpen());
    Driver::Tap("UIWelcomeLevel/Open");
    // Reopening gives the keys a chance to be paid a second time. The totals of 1 and 2 below show
    // that they are not.
    Open();
    Driver::Pass(3);
    EXPECT_FALSE(Driver::Sees("UIWelcomeLevel/Open"));
    EXPECT_EQ(Records().Map.Due.size(), 1u);
    EXPECT_EQ(Records().User.Keys[KeyType::Golden], 1);
    EXPECT_EQ(Records().User.Keys[KeyType::Silver], 2);
}

TEST_F(MovingOn, ABreakIsPaidAndDoubledByAnAd) {
    BuildAll();
    double before = Coins();
    Engine::SetPaused(true);
    // The player comes back, and leaves again without a look into the restaurant.
    Engine::Reset();
    Driver::SetClock(DateTime::Utc(2026, 5, 4, 11));
    Zestoria::Start();
    ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnTap2Play"); }, 10));
    // The game is paused again at the start screen. If that counted as the moment of leaving, the
    // long break before it would be lost and nothing would be earned below.
    Engine::SetPaused(true);
    Open(11);
    Picture("offline");
    double earned = Coins() - before;
    EXPECT_GT(earned, 0);
    // An ad that reports nothing must not pay. The coins stay as they were until a later ad has
    // really given its reward.
    ads->Next = FakeAds::Does::StaysSilent;
    Driver::Tap("UIOfflineReward/btnDouble");
    Driver::Pass(1);
    EXPECT_EQ(Coins(), before + earned);
    ads->Tell(AdNews::Closed);  // early
    ads->Next = FakeAds::Does::Rewards;
    ads->Ready = false;  // the next one is still on its way
    Driver::Pass(0.1);
    Driver::Tap("UIOfflineReward/btnDouble");
    Driver::Pass(0.1);
    // With no ad ready, the tap neither shows one nor puts up a message. The count is still 1,
    // from the silent ad before.
    EXPECT_EQ(ads->Shown.size(), 1u);
    EXPECT_EQ(Driver::Read("toasts"), "");
    ads->Ready = true;
    Driver::Pass(0.1);
    Driver::Tap("UIOfflineReward/btnDouble");
    Driver::Pass(0.1);
    // Doubling adds the same amount once more: what was earned in the break is already in the
    // purse, so the total is the old sum plus twice the earnings.
    EXPECT_EQ(Coins(), before + 2 * earned);
    EXPECT_FALSE(Driver::Sees("UIOfflineReward/btnDouble"));
    Open(11);
    EXPECT_FALSE(Driver::Sees("UIOfflineReward/btnDouble"));
}

TEST_F(MovingOn, NoOfferCoversWhatABreakHasPaid) {
    BuildAll();
    KnowAllLessons();
    Engine::SetPaused(true);
    Open(11);
    Records().Shop.ShowOffer = false;
    auto* scene = MainGameScene::S();
    Driver::Tap("UIOfflineReward/Increase");
    EXPECT_TRUE(scene->IsShow<UIInforEquipment>());
    scene->Hide<UIInforEquipment>();
    Driver::Tap("UIOfflineReward/NoAds");
    EXPECT_TRUE(scene->IsShow<UIRemoveAllAdsPackage>());
    scene->Hide<UIRemoveAllAdsPackage>();
    EXPECT_TRUE(Driver::Sees("UIOfflineReward/NoAds"));
    Records().Shop.Packages[PackageType::RemoveAllAds].Count = 1;
    // The purchase is imitated in two steps, first the count and then the event. The open window
    // has to drop its offer when the event arrives.
    PostEvent<EventID::PurchaseRewardSuccess>("");
    EXPECT_FALSE(Driver::Sees("UIOfflineReward/NoAds"));
    Driver::Tap("UIOfflineReward/btnClaim");
    Driver::Pass(0.8);
    EXPECT_FALSE(Driver::Sees("UIStarterPack/btnBuy"));
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("UIStarterPack/btnBuy"); }, 4));
}

TEST_F(MovingOn, AKilledGameIsNotPaidForTheTimeInWhichItRan) {
    Driver::Pass(130, 0.1);
    // The game has run for 130 seconds without a pause or an orderly end. The time it would count
    // as absence must stay within a minute, so the stored moment has to be renewed while playing.
    EXPECT_LE(Records().Time->TimeOut().TotalSeconds(), 60);
}

TEST_F(MovingOn, WhoClosesTheGameKeepsTheTipsOnTheTables) {
    const double coins = Coins();
    (*std::begin(Registry::Dinners))->PosTip->AddGold(500);
    Engine::Close();
    Driver::Pass(0.1);
    Open();
    EXPECT_GE(Coins(), coins + 500);
}

TEST_F(MovingOn, AnAdDoublesTheProfitForAWhile) {
    auto profit = [] { return Registry::Stats[Stat::FoodProfit]; };
    const GameConfig& config = DataManager::Live->GameConfig;
    // The setting is in minutes, while the time left is compared in seconds.
    double length = config.TimeBooster * 60;
    ads->Ready = false;
    Driver::Tap("btnBoost");
    Driver::Pass(0.1);
    EXPECT_EQ(profit(), 1);
    ads->Ready = true;
    Driver::Tap("btnBoost");
    Driver::Pass(0.1);
    Picture("boost");
    EXPECT_EQ(profit(), 2);
    // It goes on while the game is closed, and more time can be added.
    Open();
    EXPECT_EQ(profit(), 2);
    // One boost already runs, so this loop taps once more than there is room for. With a limit of
    // 4, three taps add time and the fourth is refused, which leaves four lengths in all.
    for (int i = 0; i < config.MaxBooster; i++) {
        Driver::Tap("btnBoost");
        Driver::Pass(0.4);
    }
    EXPECT_EQ(ads->Shown.size(), static_cast<size_t>(config.MaxBooster));  // an ad for each
    EXPECT_EQ(profit(), 2);
    double left = Records().Multiplier->TimeBoost().TotalSeconds();
    EXPECT_NEAR(left, length * config.MaxBooster, 10);
    const size_t watched = ads->Shown.size();
    Driver::Pass(1);
    Driver::Tap("btnBoost");
    EXPECT_EQ(ads->Shown.size(), watched) << "there is no room for more";
    // The field holds the moment at which the boost ends. Moving it to two seconds from now saves
    // waiting for the real end.
    Records().Multiplier->LastTimeBoost = DateTimeStatic::UtcNow().AddSeconds(2);
    Driver::Pass(4);
    EXPECT_EQ(profit(), 1);
    EXPECT_NE(Driver::Read("btnBoost").find("x2"), std::string::npos) << Driver::Read("btnBoost");
}

TEST_F(MovingOn, SomePlayersHurryInstead) {
    RemoteValues::Keep("ab_multiplier", "1");
    Open();
    EXPECT_FALSE(Driver::Sees("btnBoost"));
    Driver::Tap("btnSpeedUp");
    Driver::Pass(0.1);
    EXPECT_EQ(Registry::Stats[Stat::SpeedUp], 2);
    EXPECT_EQ(Registry::Stats[Stat::FoodProfit], 1);
}

// A value from outside that nobody knows locks nobody in.
TEST_F(MovingOn, AnOddVariantIsTheUsualOne) {
    Forget(Lesson::RenovateB);
    BuildAll();
    Records().Save();
    RemoteValues::Keep("ab_multiplier", "");
    RemoteValues::Keep("ab_ui_main_game", "B");
    Open();
    EXPECT_TRUE(Driver::Sees("btnBoost"));
    // The lesson was forgotten on purpose and the house is finished. It has to count as done after
    // the restart, or the player would be held by it.
    EXPECT_TRUE(Tutorials::S().IsComplete(Lesson::RenovateB));
}

TEST_F(MovingOn, TheLessonOnBoostsGivesOne) {
    Forget(Lesson::Boost);
    Open();
    EXPECT_FALSE(Driver::Sees("btnBoost"));
    Tutorials::S().Init(Lesson::Boost);
    Driver::Pass(1);
    Picture("boost_lesson");
    Driver::Tap("btnBoost");
    Driver::Pass(0.1);
    EXPECT_EQ(Registry::Stats[Stat::FoodProfit], 2);
    // The lesson's boost is free, and an impatient finger must not start an ad. Taps about 0.1 and
    // 0.6 seconds after the first are ignored; the one at about 1.1 seconds counts.
    Driver::Tap("btnBoost");  // twice
    Driver::Pass(0.5);
    Driver::Tap("btnBoost");  // and again
    EXPECT_TRUE(ads->Shown.empty());
    Driver::Pass(0.5);
    Driver::Tap("btnBoost");
    EXPECT_EQ(ads->Shown.size(), 1u);
}

TEST_F(MovingOn, ARefusedMergeLeadsToWhatItNeeds) {
    evtMergeHumanSuccessMax.Raise({1, 2});
    Driver::Pass(0.5);
    Picture("condition");
    Driver::Tap("UICondition/UpgradeBtn");
    Driver::Pass(1);
    EXPECT_TRUE(Driver::Sees("UIUnlock/btnUnlock"));
    // The first value decides where the button leads: 1 goes to unlocking a station, -1 to the
    // renovation window.
    evtMergeHumanSuccessMax.Raise({-1, 2});
    Driver::Pass(0.5);
    Driver::Tap("UICondition/UpgradeBtn");
    EXPECT_TRUE(Driver::Sees("UIRenovate/NextLevel"));
}

TEST_F(MovingOn, AStationThatIsStillClosedLeadsToTheOneBeforeIt) {
    const Machines &first = *Registry::Machines.Get(0), &second = *Registry::Machines.Get(1);
    // The test means something only while the first station can be opened and the second cannot.
    // The window reached from the second must then unlock the first, which in turn makes the
    // second available.
    ASSERT_TRUE(first.EnableOpen() && !second.EnableOpen());
    Touch(second.UnlockButton());
    Driver::Pass(0.5);
    Picture("before");
    Driver::Tap("UIUnlock/btnUnlock");
    EXPECT_TRUE(first.Save()->IsOpen);
    EXPECT_TRUE(second.EnableOpen());
}
