// The player builds the restaurant: everything here is tapped and read in the running game.
#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "app/hud/ui_main_game.h"
#include "app/hud/ui_noti.h"
#include "app/screens/main_game_scene.h"
#include "app/services/config_camera.h"
#include "core/date_time.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "fake_ads.h"
#include "picture.h"
#include "platform/devices/driver.h"
#include "platform/devices/store.h"
#include "platform/devices/vendors.h"
#include "platform/screen/layout.h"
#include "platform/world/engine.h"
#include "progress/progression.h"
#include "progress/renovation/ui_renovate.h"
#include "progress/stations/ui_upgrade.h"
#include "progress/task_guide.h"
#include "progress/ui_offline_reward.h"
#include "progress/ui_upgrades.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/worker.h"
#include "restaurant/scenery/zone_scene.h"
#include "restaurant/world.h"
#include "save/datasave_manager.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/purse/user_save.h"
#include "save/remote_values.h"
#include "save/staff/humans_save.h"
#include "save/tasks_save.h"
#include "save/time_save.h"
#include "save/upgrades_save.h"
#include "stored.h"
#include "tables/database_manager.h"

using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

namespace {
// All lessons are over, except for some.
class Lessons : public Tutorials {
  public:
    // Lessons listed here are still to come; while it is empty, every lesson counts as complete.
    std::vector<int> Ahead;
    bool IsComplete(int lesson) const override { return !std::ranges::count(Ahead, lesson); }
};

// Each test begins with fresh records, opens a restaurant through Open() and plays it through the
// driver. At the end the stored progress is compared while the game still exists; only then are
// the engine, the store and the display given up.
class Progression : public testing::Test {
  protected:
    void SetUp() override {
        // A static is initialised once in a process, so OfferProgression() runs before the first
        // test and not again for the later ones. The comma only gives it a value to keep.
        [[maybe_unused]] static bool offered = (OfferProgression(), true);
        BeginAnew();
        OpenPictures();
        Tutorials::Set(&lessons);
    }
    void TearDown() override {
        stored.Expect();
        // The lessons and the ads belong to a single test, so the global pointers to them must be
        // cleared before the fixture goes.
        Tutorials::Set(nullptr);
        Vendors::Get().Ads = nullptr;
        EXPECT_EQ(Log::Errors(), "");
        Engine::Reset();
        Store::Close();
        if (Display::IsOpen()) Display::Close();
    }
    // May be called again within a test: the records are then initialised anew, so whatever is
    // checked afterwards must have been saved before. Zone and level are set before the scene
    // loads, and must agree with its name.
    void Open(int zone = 0, int level = 0) {
        DatasaveManager::Init();  // as after a kill
        stored.Begin();
        Records().Map.Zone = zone;
        Records().Map.Level = level;
        Scenes::SetSource(&ZoneScene::Find);
        Scenes::Load("Zone" + std::to_string(zone) + "_" + std::to_string(level));
        Driver::Pass(1);
        // Not every opening shows the welcome; without it the restaurant is ready already.
        if (!Driver::Sees("UIWelcomeLevel/around")) return;
        Driver::Pass(2);
        Driver::Tap("UIWelcomeLevel/Open");
        Driver::Pass(1);
    }
    // To a player who is offered ads for levels, stations and upgrades. The test tells how each of them ends.
    static std::shared_ptr<FakeAds> OfferAds() {
        RemoteValues::Keep("event_tier3", "B");
        auto kit = FakeAds::Use();
        AdsAlone::Instance();
        Driver::Pass(0.1);
        // An ad that is asked for now does nothing by itself. Its end comes when the test calls
        // Tell on the kit, which lets a test change windows or maps in between.
        kit->Next = FakeAds::Does::StaysSilent;
        return kit;
    }
    static DatasaveManager& Records() { return *DataManager::Save; }
    // Goes through the station's button and then the popup's. It leaves what remains of a million
    // coins in the purse, so a test that counts coins has to call GiveCoins afterwards.
    static void Unlock(int dish) {
        GiveCoins(1e6);
        Driver::Tap("station" + std::to_string(dish) + "/btnUnlock");
        Driver::Tap("btnUnlock");
        Driver::Pass(0.2);
    }
    static double Coins() { return Records().User.Currency[CurrencyType::Coin]; }
    // Sets the purse to this amount rather than adding to it: with 50 coins, GiveCoins(49) adds
    // -1. The difference goes through AddCurrency, like other income and spending.
    static void GiveCoins(double amount) {
        Records().User.AddCurrency(CurrencyType::Coin, amount - Coins(), "Test", "");
        Records().User.Save();
    }
    Lessons lessons;
    StoredProgress stored;
};
}  // namespace

TEST_F(Progression, AStationIsPaidOnceHoweverOftenItIsTapped) {
    Open();
    Driver::Tap("station0/btnUnlock");
    EXPECT_THAT(Driver::Read("UIUnlock"), HasSubstr("Pizza\nUnlock 50"));
    // Remembered before the first tap, since the taps go on while the popup closes and its button
    // may no longer be found.
    Vec2 button = CanvasPlace(Driver::Find("btnUnlock"));
    for (int tap = 0; tap < 5; tap++) {  // while the popup closes, too
        Touch::Press(button);
        Touch::Release(button);
        Driver::Pass(0.05);
    }
    EXPECT_TRUE(Records().Machine->Get(0).IsOpen);
    // One payment of 50 leaves 50; a second one would have left nothing.
    EXPECT_EQ(Coins(), 50);
    EXPECT_FALSE(Driver::Sees("UIUnlock/content"));
    GiveCoins(49);
    Driver::Tap("station1/btnUnlock");
    Driver::Tap("btnUnlock");
    EXPECT_EQ(Driver::Read("toasts"), "You don't have enough coins");
    EXPECT_FALSE(Records().Machine->Get(1).IsOpen);
    EXPECT_EQ(Coins(), 49);
}

TEST_F(Progression, HoldingTheButtonBuysLevelsUntilTheMoneyIsGone) {
    Open();
    Unlock(0);
    const MachineData& pizza = Registry::Machines.Get(0)->Data;
    // Prices of the first three levels, and 7 coins that are too few for a fourth.
    GiveCoins(20 + 25 + 30 + 7);
    Driver::Tap("station0/btnUpgrade");
    EXPECT_THAT(Driver::Read("UIUpgrade/txtPrice"), HasSubstr("+0.6"));  // of 10
    Driver::Press("btnUpgrade");
    Driver::Pass(0.3);
    // Levels count from 0 in the data and from 1 on the screen, so level 3 here reads "Level 4"
    // there. A press buys one level at first and goes on buying only when it is held longer.
    EXPECT_EQ(pizza.Level, 1);  // a slow finger's tap
    Driver::Pass(1.7);
    Driver::Release();
    EXPECT_EQ(pizza.Level, 3);
    EXPECT_EQ(Records().Machine->Get(0).Level, 3);
    EXPECT_EQ(Coins(), 7);
    EXPECT_THAT(Driver::Read("UIUpgrade"), AllOf(HasSubstr("Pizza\nLevel 4\n0 / 3"), HasSubstr("3 / 4")));
    EXPECT_EQ(Driver::Read("toasts"), "") << "a finger that has just bought needs no lecture";

    GiveCoins(0);
    // Pressing without money does not end the hold: the level is bought as soon as the coins are
    // there. After the release, the same amount of coins must buy nothing.
    Driver::Press("btnUpgrade");
    Driver::Pass(1);
    GiveCoins(pizza.GetUpgrade());  // the finger has waited for them
    Driver::Pass(0.1);
    EXPECT_EQ(pizza.Level, 4);
    Driver::Release();
    GiveCoins(pizza.GetUpgrade());
    Driver::Pass(1);
    EXPECT_EQ(pizza.Level, 4);

    GiveCoins(1e6);
    Driver::Press("btnUpgrade");
    Driver::Pass(0.3);
    // It closes under the finger: nothing more is bought.
    PostEvent<EventID::HideLeanUI>();
    // Read after the window was told to close, so that levels bought during the 0.3 s before do
    // not count against it.
    int reached = pizza.Level;
    double left = Coins();
    Driver::Pass(1);
    Driver::Release();
    EXPECT_GT(reached, 4);
    EXPECT_EQ(pizza.Level, reached);
    // Coins may come in meanwhile, but none may be spent.
    EXPECT_GE(Coins(), left);

    Driver::Tap("station0/btnUpgrade");
    Driver::Press("btnUpgrade");
    Driver::Pass(3);
    Driver::Release();
    // The last of 15 levels; holding on leads to a message and to no further purchase.
    EXPECT_EQ(pizza.Level, 14);
    EXPECT_EQ(Driver::Read("toasts"), "Maximum upgrade");
    EXPECT_THAT(Driver::Read("UIUpgrade"), AllOf(HasSubstr("Level 15\n3 / 3"), HasSubstr("15 / 15")));
}

TEST_F(Progression, AnUpgradeIsBoughtOnceAndLeavesTheList) {
    Open();
    Unlock(0);
    GiveCoins(1000);
    // Despite its name this is what the stations earn, not what something costs. The first upgrade
    // doubles it.
    double price = Registry::Machines.AllCurrency();
    auto* list = MainGameScene::S()->Show<UIUpgrades>();
    Driver::Pass(0.3);
    Driver::Tap("listUpgrades/btnBuy");
    float height = list->Area().h;
    // The bought card stays for a moment, and a tap on it must neither pay again nor reach the
    // next card.
    Driver::Tap("listUpgrades/btnBuy");  // it is still there, with a tick
    EXPECT_EQ(Coins(), 1000 - 20);
    EXPECT_EQ(Registry::Machines.AllCurrency(), price * 2);
    Driver::Pass(0.5);
    EXPECT_EQ(list->listUpgrades->Count(), 15);
    EXPECT_EQ(list->Area().h, height);  // the next tap finds its button
    Driver::Tap("listUpgrades/btnBuy");
    EXPECT_EQ(Coins(), 1000 - 20 - 26);
    EXPECT_EQ(Records().Upgrade->First, 2);
    // The map begins anew: it still belongs to the player.
    Open();
    // Still only doubled: the second upgrade does not change this sum. That both are missing from
    // the list shows that they were stored.
    EXPECT_EQ(Registry::Machines.AllCurrency(), price * 2);
    EXPECT_EQ(MainGameScene::S()->Show<UIUpgrades>()->listUpgrades->Count(), 14);
    // Two were bought in order and number 7 out of order, which makes 3 for the task, though First
    // has stopped at 2.
    Records().Upgrade->Buy(7);  // a task counts them in whatever order they come
    Records().Upgrade->Save();
    EXPECT_EQ(TaskGuide::Measure(TaskData("Upgrades"), 9, 0).Done, 3);
}

TEST_F(Progression, TimeAwayIsPaidInWholeMinutesUpToALimit) {
    Open();
    Unlock(0);
    const LevelEntity& level = DataManager::Base->ZoneB.Level();
    struct Case {
        double Away, Paid;  // minutes
    };
    // 4.9 minutes are too short to pay anything, which -1 stands for; 7.8 count as 7, and 400 are
    // cut to 300.
    for (Case away : {Case{4.9, -1}, Case{7.8, 7}, Case{400, 300}}) {
        Records().Time->LastTimeOut = DateTimeStatic::UtcNow().AddSeconds(-60 * away.Away);
        double paid = level.BaseOffline + Registry::Machines.AllCurrency() * level.IncreOffline * away.Paid;
        EXPECT_DOUBLE_EQ(UIOfflineReward::Earned().Coins, away.Paid > 0 ? paid : 0) << away.Away;
    }
    // Raises the limit by a tenth, 300 * 1.1 = 330. The last case, 400 minutes away, still holds
    // and lies above both limits.
    PostEvent<EventID::AddStat>(StatData{Stat::OfflineTime, 0.1f});  // as equipment does
    EXPECT_FLOAT_EQ(UIOfflineReward::Earned().Minutes, 330);
}

TEST_F(Progression, ALayoutFileMayGiveTheWayOnToAButtonOfItsOwn) {
    auto folder = std::filesystem::temp_directory_path() / ("views" + std::to_string(getpid()));
    std::filesystem::create_directory(folder);
    std::ofstream(folder / "UIRenovateItem.yaml") << "btnGo: {label: Go on, tap: NextLevel}\n";
    Layout::Load(folder);
    // The views have been read by now, so the folder can go before the window is opened.
    std::filesystem::remove_all(folder);
    Open();
    MainGameScene::S()->Show<UIRenovate>();
    Driver::Pass(0.5);
    Driver::Tap("btnGo");
    // The message shows that the new button really tries to go on to the next level, for which the
    // coins are missing.
    EXPECT_EQ(Driver::Read("toasts"), "You don't have enough coins");
}

TEST_F(Progression, LaterMapsSellTheNextUpgradeForDiamonds) {
    Open(0, 3);
    Unlock(4);
    GiveCoins(0);
    Records().User.SetCurrency(CurrencyType::Diamond, 5);
    auto* list = MainGameScene::S()->Show<UIUpgrades>();
    Driver::Pass(0.3);
    // 160 coins, and a dish brings 80: less than one diamond is worth.
    EXPECT_EQ(Driver::Read("itemGem/btnBuy"), "1");
    Driver::Tap("itemGem/btnBuy");
    EXPECT_EQ(Records().User.Currency[CurrencyType::Diamond], 4);
    EXPECT_EQ(Coins(), 0);
    EXPECT_EQ(Records().Upgrade->First, 1);
    GiveCoins(1e6);
    // With enough coins for the next upgrade, the offer for diamonds is withdrawn at once, without
    // any time passing.
    EXPECT_FALSE(list->itemGem->Host().ActiveSelf());
    // Whoever taps on after the last coin pays no diamonds.
    Records().User.SetCurrency(CurrencyType::Diamond, 50);
    GiveCoins(200);
    Driver::Pass(1);
    const Vec2 buy = CanvasPlace(Driver::Find("listUpgrades/btnBuy"));
    // Taps the same point three times, 0.7 s apart, so that the list can move up in between. The
    // 200 coins pay for one upgrade; the taps after it may not hit the diamond offer that has
    // appeared meanwhile.
    for (int taps = 0; taps < 3; taps++, Driver::Pass(0.7)) Touch::Press(buy), Touch::Release(buy);
    EXPECT_TRUE(list->itemGem->Host().ActiveSelf());
    EXPECT_EQ(Records().Upgrade->First, 2);
    EXPECT_EQ(Records().User.Currency[CurrencyType::Diamond], 50);
    // The less the restaurant earns, the more diamonds it takes, up to a limit.
    for (auto [dish, price] : {std::pair{5., "10"}, {0.01, ""}}) {
        Registry::Stats.AddStat(
            {Stat::FoodProfit, static_cast<float>(dish / Registry::Machines.AllCurrency())});
        GiveCoins(0);
        EXPECT_EQ(Driver::Sees("itemGem") ? Driver::Read("itemGem/btnBuy") : "", price);
    }
    // Lifts a dish from 0.01 to 10, back inside the range in which diamonds are accepted.
    Registry::Stats.AddStat({Stat::FoodProfit, 1000});
    GiveCoins(0);
    EXPECT_TRUE(Driver::Sees("itemGem"));
    Records().Map.Level = 2;  // too early
    Records().Map.Save();
    GiveCoins(0);
    EXPECT_FALSE(Driver::Sees("itemGem"));
}

TEST_F(Progression, TheNextStepIsMarkedWhenThePlayerCanTakeIt) {
    EXPECT_FALSE(Registry::Machines.CheckAllLevelMax()) << "without a restaurant, none is finished";
    Open();
    EXPECT_FALSE(Driver::Sees("btnUpgrades") || Driver::Sees("btnMap"));
    Unlock(0);  // with it the buttons come
    Driver::Pass(1);
    EXPECT_TRUE(Driver::Sees("station1/icon"));
    auto* upgrade = UIMainGame::S()->Find("btnUpgrades")->Host().Get<UINoti>();
    auto* renovate = UIMainGame::S()->Find("btnMap")->Host().Get<UINoti>();
    const LevelEntity& level = DataManager::Base->ZoneB.Level();
    // One coin below the price and then the price itself: the mark must change exactly there, and
    // go out again when the money is gone.
    GiveCoins(level.Upgrade[0].Price - 1);
    EXPECT_FALSE(upgrade->IsNoti);
    GiveCoins(level.Upgrade[0].Price);
    EXPECT_TRUE(upgrade->IsNoti);
    EXPECT_TRUE(Driver::Sees("station0/icon"));
    GiveCoins(0);
    EXPECT_FALSE(upgrade->IsNoti || Driver::Sees("station0/icon"));

    BuyAllUpgrades();
    const MachineData& coffee = Registry::Machines.Get(4)->Data;
    EXPECT_FLOAT_EQ(coffee.CookingTime, 0.75f * coffee.Entity->Time);
    EXPECT_EQ(coffee.Profit, 4);  // its own upgrade, and the one for all
    EXPECT_EQ(Records().Human->Level[HumanType::Staff], 1);
    for (const Worker* worker : Registry::Workers.Values()) EXPECT_EQ(worker->Save->Level, 1);
    // Money alone does not mark the way on: every station has to be at its best first.
    GiveCoins(level.Renovate);
    EXPECT_FALSE(upgrade->IsNoti || renovate->IsNoti) << "the stations can still rise";
    FinishStations();
    GiveCoins(level.Renovate - 1);
    EXPECT_FALSE(renovate->IsNoti);
    GiveCoins(level.Renovate);
    EXPECT_TRUE(renovate->IsNoti);
    GiveCoins(0);
    // Unlike the mark for upgrades, this one stays when the coins are spent.
    EXPECT_TRUE(renovate->IsNoti) << "it has been told once";
}

TEST_F(Progression, ATaskPaysWhatItShowedThenTheNextOneComes) {
    Open();
    EXPECT_THAT(Driver::Read("taskMain"), HasSubstr("Open Soda\n0 / 1"));
    Unlock(0);
    Unlock(1);
    GiveCoins(0);
    // 30, and one dish of each: 10 + 30.
    EXPECT_THAT(Driver::Read("taskMain"), HasSubstr("70\nClaim"));
    Driver::Tap("taskMain");
    // The second tap comes before the next task is ready. It must neither pay again nor open the
    // window to which that task leads.
    Driver::Tap("taskMain");
    EXPECT_EQ(Coins(), 70);
    EXPECT_THAT(Driver::Read("taskMain"), HasSubstr("Pizza at level 10\n1 / 10"));
    EXPECT_FALSE(Driver::Sees("UIUpgrade/content"));
    Driver::Pass(2);
    Driver::Tap("taskMain");
    EXPECT_THAT(Driver::Read("UIUpgrade"), HasSubstr("Pizza"));
    // Skips the pizza task, so that the map opens with the one that counts guests.
    Records().TasksMain.Complete();
    Open();
    EXPECT_THAT(Driver::Read("taskMain"), HasSubstr("0 / 30"));  // guests count from here on
    Driver::Tap("taskMain");  // nothing to lead to: the card hops, and nothing covers it
    EXPECT_FALSE(Driver::Sees("toast"));
}

TEST_F(Progression, TasksLeadThroughTheWholeRestaurant) {
    Open(0, 1);
    Unlock(3);
    auto claimable = [] { return Driver::Read("taskMain").find("Claim") != std::string::npos; };
    auto raise = [](Machines& station, int level) {
        while (station.Save()->Level + 1 < level) station.Upgrade(false);
        evtUpgradeMachine.Raise(station.Data);
    };
    for (const auto& [number, task] : DataManager::Base->ZoneB.Level().TasksMain) {
        SCOPED_TRACE(number);
        const TaskType type = task.Complete.Type;
        // Guests served during earlier tasks may not count, so this task has to start at 0.
        if (type == TaskType::Customer) EXPECT_THAT(Driver::Read("taskMain"), HasSubstr("\n0 / "));
        // A task that is already fulfilled would be claimed by the tap, so only an open one is
        // asked where it leads.
        if (!claimable()) {
            Driver::Tap("taskMain");
            Driver::Pass(1);
            EXPECT_EQ(Driver::Sees("UIUnlock/btnUnlock"), type == TaskType::Unlock);
            EXPECT_EQ(Driver::Sees("UIUpgrade/btnUpgrade"),
                      type == TaskType::Upgrade || type == TaskType::AllProfit);
            EXPECT_EQ(Driver::Sees("listUpgrades"), type == TaskType::Upgrades);
            // Both kinds of windows are closed, or the next card could not be tapped.
            MainGameScene::S()->HideView();
            PostEvent<EventID::HideLeanUI>();
        }
        // Means something only for tasks that name a dish; the other cases do not touch it.
        Machines* station = Registry::Machines.Get(static_cast<int>(task.Complete.Dish));
        switch (type) {
            case TaskType::Unlock:
                station->Unlock(false);
                break;
            case TaskType::Upgrade:
                raise(*station, task.Milestone);
                break;
            case TaskType::Customer:
                Records().Happened(Deed::Serve, task.Milestone);
                break;
            case TaskType::Upgrades:
                for (int i = 0; i < task.Milestone; i++)
                    MainGameScene::S()->View<UIUpgrades>()->BuySuccess(i);
                break;
            default:
                // What remains is the task for all stations together, so each of them is raised to
                // the milestone.
                for (Machines* each : Registry::Machines.Values()) raise(*each, task.Milestone);
        }
        // Stops the test here, since no later task can come while this one cannot be claimed.
        ASSERT_TRUE(claimable()) << Driver::Read("taskMain");
        Driver::Tap("taskMain");
        Driver::Pass(0.5);
    }
    EXPECT_FALSE(Driver::Sees("taskMain"));
}

TEST_F(Progression, HiresComeToTheButtonOneByOne) {
    Open(0, 1);
    EXPECT_EQ(Driver::Read("buy").find("Full!"), std::string::npos);  // nothing would make room yet
    Unlock(3);
    EXPECT_THAT(Driver::Read("buy"), HasSubstr("Full!"));
    // Makes room for one: the tap below takes the waiting hire, and the house is full again at
    // 3/3.
    Records().Human->IncreaseSlot(HumanType::Staff, 1);
    Driver::Pass(3);
    EXPECT_THAT(Driver::Read("buy"), HasSubstr("1/5"));
    Driver::Tap("btnBuy");
    EXPECT_EQ(Records().Human->GiftBox[HumanType::Staff], 1);
    EXPECT_THAT(Driver::Read("config"), HasSubstr("3/3"));
    Driver::Tap("btnBuy");  // the house is full, and shows who could make room
    EXPECT_TRUE(Driver::Sees("hand/finger"));
    EXPECT_THAT(Driver::Read("buy"), HasSubstr("Full!"));
    Records().Human->IncreaseSlot(HumanType::Staff, 1);
    // A change of slots made directly in the records has to be announced. With room again but no
    // hire ready, the button asks for patience.
    evtIncreaseSlotHuman.Raise(HumanType::Staff);
    Driver::Tap("btnBuy");
    EXPECT_EQ(Driver::Read("toasts"), "Please wait a little longer");
    // Hires gather without being tapped, but no more than five of them.
    Driver::Pass(30);
    EXPECT_THAT(Driver::Read("buy"), HasSubstr("5/5"));
    EXPECT_FALSE(Driver::Sees("config"));
    Records().Human->IncreaseSlot(HumanType::Staff, 1);
    ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("buy/hand"); }, 15));
    Driver::Tap("btnBuy");
    EXPECT_FALSE(Driver::Sees("buy/hand"));
    // Hiring is faster from here on: 1.6 s are enough to replace the hire just taken.
    Registry::Stats.AddStat({Stat::RecruitTime, 1});
    Driver::Pass(1.6);
    EXPECT_THAT(Driver::Read("buy"), HasSubstr("5/5"));
    // Two of a full house become one: there is room at once.
    Driver::Tap("btnBuy");
    EXPECT_THAT(Driver::Read("buy"), HasSubstr("Full!"));
    EXPECT_FALSE(Driver::PassUntil([] { return Driver::Sees("buy/hand"); }, 12));
    Worker* merged = Registry::Workers.Get(0);
    // Acts out a merge: one worker goes, the other is announced as the result. That frees a place
    // without a new slot, and hires gather again.
    Registry::Workers.Get(1)->ForceDestroy();
    evtMergeHumanSuccess.Raise(merged);
    Driver::Pass(3);
    EXPECT_THAT(Driver::Read("buy"), HasSubstr("5/5"));
    evtDragHuman.Raise(merged);
    EXPECT_TRUE(Driver::Sees("config"));
    evtDeselectHuman.Raise(merged);
    EXPECT_FALSE(Driver::Sees("config"));
}

TEST_F(Progression, AnAdRaisesTheStationForWhichItWasWatched) {
    const auto kit = OfferAds();
    Open(0, 2);
    Unlock(0);
    Unlock(1);
    // Six levels are bought without an ad, which leaves the station at 6. The ad adds 5, hence the
    // 11 below.
    Records().Machine->Get(0).LevelWithAd = 0;
    for (int level = 0; level < 6; level++) Registry::Machines.Get(0)->Upgrade(false);
    GiveCoins(0);
    EXPECT_FALSE(Driver::Sees("station51/icon")) << "a station for an ad must be cheap";
    Records().Map.Level = 1;
    // The purse is empty already, so this changes no amount; it has the marks judged again after
    // the level was changed by hand.
    GiveCoins(0);
    EXPECT_FALSE(Driver::Sees("station0/icon")) << "the first two houses have no ads for levels";
    Records().Map.Level = 2;
    GiveCoins(0);
    Driver::Tap("station0/icon");
    EXPECT_THAT(Driver::Read("UIUpgrade/btnAd"), HasSubstr("+5"));
    Driver::Tap("UIUpgrade/btnAd");
    // The window moves on to another station while the ad is still running. The reward must go to
    // the station from which the ad was started, and the window that is open now must stay.
    Driver::Tap("UIUpgrade/btnClose");
    Driver::Tap("station1/btnUpgrade");
    kit->Tell(AdNews::Rewarded);
    Driver::Pass(0.1);
    EXPECT_EQ(Records().Machine->Get(0).Level, 11);
    EXPECT_EQ(Records().Machine->Get(1).Level, 0);
    EXPECT_EQ(Records().Machine->Get(0).LevelWithAd, 11);
    EXPECT_TRUE(Driver::Sees("UIUpgrade/content"));
    EXPECT_FALSE(Driver::Sees("station0/icon"));
    // The map may end before the ad does.
    kit->Tell(AdNews::Rewarded);
    Open(0, 2);
    EXPECT_EQ(Records().Machine->Get(0).Level, 11);
}

TEST_F(Progression, AnAdBuysAnUpgradeOrAStation) {
    const auto kit = OfferAds();
    Open(0, 3);
    Unlock(4);
    GiveCoins(0);
    MainGameScene::S()->Show<UIUpgrades>();
    Driver::Pass(0.3);
    Driver::Tap("itemGem/btnAd");
    kit->Tell(AdNews::Rewarded);
    Driver::Pass(0.1);
    EXPECT_EQ(Records().Upgrade->First, 1);
    // The first ad is ended before a second one is asked for.
    kit->Tell(AdNews::Closed);
    MainGameScene::S()->HideView();
    Driver::Tap("station49/btnUnlock");
    Driver::Tap("UIUnlock/btnAd");
    kit->Tell(AdNews::Rewarded);
    Driver::Pass(0.1);
    EXPECT_TRUE(Records().Machine->Get(49).IsOpen);
    // Neither the upgrade nor the station has cost any coins.
    EXPECT_EQ(Coins(), 0);
}

TEST_F(Progression, ANewLevelOfStaffIsCelebratedOnce) {
    Open(0, 5);
    auto celebrated = [](HumanType type) {
        // Kept in a variable so that the found place stays valid. There must be a worker of the
        // wanted type in this restaurant, since the result is used without a check.
        const auto staff = Registry::Workers.Values();
        Human* merged = *std::ranges::find(staff, type, [](Worker* worker) { return worker->Data.Type; });
        // Level 4 in the records is shown as level 5.
        merged->Save->SetLevel(4);
        evtMergeHumanSuccess.Raise(merged);
        Driver::Pass(0.4);
        // An empty text stands for no celebration; that is what the second chef of the same level
        // must give.
        if (!Driver::Sees("UIUnlockHuman/title")) return std::string();
        Picture("new_level");
        const std::string told = Driver::Read("UIUnlockHuman");
        // Lets the celebration pass before the next one is tried.
        Driver::Pass(3);
        return told;
    };
    EXPECT_THAT(celebrated(HumanType::Chef),
                AllOf(HasSubstr("Chef level 5"), HasSubstr("Cooks"), Not(HasSubstr("Takes orders"))));
    EXPECT_THAT(celebrated(HumanType::Waiter),
                AllOf(HasSubstr("Waiter level 5"), HasSubstr("Takes orders"), Not(HasSubstr("Cooks"))));
    EXPECT_EQ(celebrated(HumanType::Chef), "");
}

TEST_F(Progression, AStationCanBeBroughtToItsBestAtOnce) {
    Open();
    Unlock(0);
    GiveCoins(0);
    Driver::Tap("station0/btnUpgrade");
    // Calls the window's method directly instead of tapping. It needs no money, so the purse stays
    // at 0.
    Driver::Find("UIUpgrade").Get<UIUpgrade>()->UpdateMax();
    EXPECT_TRUE(Registry::Machines.Get(0)->IsMaxLevel());
    Driver::Pass(0.5);
    EXPECT_EQ(Coins(), 0);
}

TEST_F(Progression, ATapInsideTheStationWindowIsItsOwn) {
    Open(0, 0);
    Unlock(0);
    Driver::Tap("station0/btnUpgrade");
    // Taps a point and tells whether the station window is still open afterwards.
    auto seenAfter = [](Vec2 tap) {
        Touch::Press(tap);
        Touch::Release(tap);
        Driver::Pass(0.1);
        return Driver::Sees("UIUpgrade/btnUpgrade");
    };
    // The name is no button, but it lies inside the window, so the tap may not close it. The
    // second point lies outside, and there a tap does close it.
    EXPECT_TRUE(seenAfter(CanvasPlace(Driver::Find("UIUpgrade/txtName"))));
    EXPECT_FALSE(seenAfter({540, 1500}));
}
