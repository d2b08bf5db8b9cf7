// Journeys to other worlds: there and back, what they pay, and all that is played there.
#include <gmock/gmock.h>
#include <malloc.h>

#include "app/boot/main_game_manager.h"
#include "app/hud/event_icon.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/events.h"
#include "app/screens/requests/progress.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/shop.h"
#include "app/screens/requests/specials.h"
#include "app/screens/requests/universes.h"
#include "app/screens/ui_confirm.h"
#include "app/services/feature_controller.h"
#include "app/services/purchases/purchase_reward.h"
#include "core/channels.h"
#include "core/date_time.h"
#include "core/specials.h"
#include "core/tutorials.h"
#include "fake_analytics.h"
#include "fake_store.h"
#include "features/events/lotto/ui_event_lotto.h"
#include "features/events/season.h"
#include "features/guests/vip.h"
#include "features/guests/vip_manager.h"
#include "features/rewards/ui_chest.h"
#include "features/shop/boosts/ui_rewards_booster.h"
#include "features/shop/sections.h"
#include "features/shop/ui_shop.h"
#include "features/universe/frenzy.h"
#include "features/universe/journey.h"
#include "features/universe/slot_machine.h"
#include "features/universe/ui_event_universe.h"
#include "features/universe/ui_frenzy.h"
#include "features/universe/ui_slot_machine.h"
#include "features/universe/ui_space_race.h"
#include "features/universe/ui_tasks_universe.h"
#include "game/event_test.h"
#include "platform/world/time.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/collections.h"
#include "restaurant/floor/places.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/worker.h"
#include "restaurant/scenery/house.h"
#include "restaurant/stations/machines.h"
#include "restaurant/watch.h"
#include "restaurant/world.h"
#include "save/creative_save.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/leader_board_save.h"
#include "save/journeys/milestone_universe_save.h"
#include "save/journeys/race_event_save.h"
#include "save/journeys/tasks_universe_save.h"
#include "save/journeys/universe_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/remote_values.h"
#include "save/staff/collection_save.h"
#include "save/staff/special_save.h"
#include "tables/database_manager.h"

namespace {
// The steps of a journey, each built on the one before: Come sets the calendar and opens the game
// at home, Travel goes to the world of the normal slot, and Visit does both and clears the screen.
// ForEachHouse repeats this for both houses of five worlds, and Show pictures a single window.
class Universes : public EventTest {
  protected:
    // A journey has begun an hour ago.
    static void Come(Universe world, double hours = 1) {
        const std::string name(EnumName(world));
        RemoteValues::Keep("EventLoop",
                           R"({"StartDate":"01-01-2027 00:00:00","Events":[{"Name":")" + name +
                               R"(","Priority":1,"Duration":15},{"Name":"Valentine","Priority":2,)"
                               R"("Duration":15}]})");
        // Events are ended only when another one is current. Coming to the same world again
        // therefore keeps the journey as it was saved; a test that wants a fresh one has to reset
        // CurrentEvent first. The parse works because a world and its event bear the same name.
        if (Records().EventLoop.CurrentEventType() != EnumParse<EventType>(name)) EndEvents();
        Open(DateTime::Utc(2027, 1, 1).AddSeconds(hours * 3600));
    }
    // Hides the Open of the base class, so that each start in these tests ends with an empty
    // screen and the next tap meets no greeting.
    static void Open(DateTime moment) {
        EventTest::Open(moment);
        CloseAll();
    }
    static void Travel() {
        ASSERT_TRUE(MainGameManager::S()->LoadUniverse(false));
        // The mode changes only on arrival, so it shows when the loading is over. If the assertion
        // fails, only Travel is left and the caller goes on at home.
        ASSERT_TRUE(Driver::PassUntil([] { return Records().Mode == GameMode::Universe; }, 20));
        Driver::Pass(2);
        for (int lesson : {Lesson::OpenSlots, Lesson::UniverseTasks, Lesson::SlotMachine, Lesson::LeafClover})
            Learn(lesson);  // known from an earlier visit
    }
    static void Visit(Universe world) {
        Come(world);
        Travel();
        CloseAll();
    }
    // All worlds, house by house, as one who has just moved in.
    static void ForEachHouse(const std::function<void(Universe, const std::string& name)>& visit) {
        // The second house is reached from the first, in the state in which the visitor left it.
        // Whatever a visitor changes in the first house may therefore matter to its second call.
        for (Universe world :
             {Universe::Moon, Universe::Farm, Universe::Magic, Universe::Halloween, Universe::Noel_New})
            for (int level : {0, 1}) {
                const std::string name = std::string(EnumName(world)) + std::to_string(level);
                SCOPED_TRACE(name);
                if (level == 0) {
                    Come(world);
                    Travel();
                } else {
                    ASSERT_TRUE(MainGameManager::S()->NextLevelUniverse());
                    ASSERT_TRUE(Driver::PassUntil([] { return Slot().Progress.Level == 1; }, 20));
                    Driver::Pass(2);
                }
                CloseAll();
                // Stops before the visitor is called in the wrong house, where its results would
                // be told under a false name.
                ASSERT_EQ(Slot().Progress.Level, level);
                visit(world, name);
            }
    }
    template <class V>
    static void Show(const char* name, const Request<V>& request = {}) {
        // Other windows go first, so the picture shows this one alone and a button name that
        // several windows share is found in the right one.
        CloseAll();
        MainGameScene::S()->Show<V>(request);
        Driver::Pass(1);
        Picture(name);
    }
};
}  // namespace

// Opens the windows of a journey one after another, at home and away, and takes a picture of each.
// Few values are checked; mainly it shows that each can be built and drawn with the records of a
// running journey.
TEST_F(Universes, EveryWindow) {
    Come(Universe::Moon);
    Show<UIEventUniverse>("hub_home");
    // The details open on top of the hub, so two windows are expected.
    Driver::Tap("rewards/cell0");
    EXPECT_EQ(MainGameScene::S()->Open().size(), 2u);  // tells more of the reward
    Travel();
    Picture("welcome");
    CloseAll();
    Picture("moon");
    // The stations are opened in the records rather than bought, so the windows that follow have a
    // working restaurant to tell of. The coins and tickets below do the same for prices and
    // balances.
    for (const auto& [dish, station] : DataManager::Base->ZoneB.Level().Machine)
        Records().Machine->Get(dish).Open();
    Records().Machine->Save();
    Records().User.AddCurrency(CurrencyType::Universe, 5e7, "", "");
    Records().User.AddCurrency(Slot().Ticket, 500, "", "");
    Slot().LeaderBoard.SetLeaderBoard(true);
    Show<UIEventUniverse>("hub_away");
    // Someone who is already there is not offered the way in.
    EXPECT_FALSE(Driver::Sees("UIEventUniverseNormal/btnEnter"));
    // Both ways home ask first. CloseAll puts the question away without a yes, so the test stays
    // in the world for the windows below.
    for (const char* home : {"UIEventUniverseNormal/btnHome", "btnExit"}) {
        Driver::Tap(home);
        EXPECT_TRUE(MainGameScene::S()->IsShow<UIConfirm>());
        CloseAll();
        Driver::Pass(0.5);
    }
    Show<UIRewardsEvent>("milestones");
    // The second tab holds the ranks, the first the milestones that were pictured just before.
    Driver::Find("UIRewardsEvent/tabs").Get<Tabs>()->Select(1);
    Driver::Pass(0.5);
    Picture("ranks");
    Show<UIRenovateUniverse>("renovate");
    Show<UIInfoRewardUniverse>("info", {Universe::Moon});
    Show<UITasksUniverse>("tasks");
    Records().User.Currency[CurrencyType::Piggy_Universe] = 800;
    Show<UIShop>("shop_away", {ShopStatus::Resource});
    Show<UIOfferUniverse>("box_away", {OfferType::SmallBoxMoon});
    CloseAll();
    EXPECT_TRUE(Driver::Sees("btnPackage"));
    Show<UISlotMachine>("machine");
    Driver::Pass(1);  // it greets the player
    // The two pictures catch the reels on the way, 2 seconds after the pull, and at rest, 5
    // seconds later.
    Driver::Tap("btnPull");
    Driver::Pass(2);
    Picture("machine_runs");
    Driver::Pass(5);
    Picture("machine_stopped");
    Show<UIRewardsTip>("machine_tip");
    Show<UINoEnoughTicket>("machine_tickets");
    Show<UIFrenzyMilestone>("frenzy");
    Show<UIInforCoinFrenzy>("frenzy_info");
    Show<UITaskSpaceShipRace>("race_offer");
    Show<UIWelcomeRaceEvent>("race_welcome");
    Show<UISpaceShipRace>("race");
    Show<UITasksUniverse>("tasks_race");
    Show<UIEndSpaceShip>("race_end");
    Show<UISantaFactory>("factory");
    Show<UIOfflineReward>("offline_away", {.Coins = 1e9, .Minutes = 10, .Cap = 60});
    // Special staff reckon in the money of this world.
    CloseAll();
    // The choice that this skill offers has to show the coin of the moon on its first item, not
    // the one used at home.
    HumanManager::S()->UseSpecial(16);
    Registry::Workers.GetEvolution(16)->PlaySkill();
    Driver::Pass(2.5);
    Picture("treasure");
    EXPECT_EQ(Driver::Read("UIChoose/items/cell0/currency/imgBg"), "Currency/Moon");
}

// Follows chains of buttons and checks after each tap that the window on top is the expected one.
TEST_F(Universes, ItsButtonsLeadFromWindowToWindow) {
    Visit(Universe::Moon);
    OpenFirstStation();
    Driver::Pass(2);
    CloseAll();
    // Each button, and the window that it opens.
    using Way = std::vector<std::pair<const char*, const char*>>;
    // Within a chain each button stands in the window that the one before it opened, so nothing is
    // closed until the chain ends. The first entry has to be spelled out as Way, because the type
    // of the whole list is deduced from it.
    for (const Way& way :
         {Way{{"btnRank", "UIRewardsEvent"}},
          {{"btnTask", "UITasksUniverse"},
           {"UITasksUniverse/btnMachine", "UISlotMachine"},
           {"UISlotMachine/btnTasks", "UITasksUniverse"}},
          {{"btnSlotMachine", "UISlotMachine"}, {"UISlotMachine/btnTip", "UIRewardsTip"}},
          {{"btnSlotMachine", "UISlotMachine"}, {"UISlotMachine/btnLadder", "UIFrenzyMilestone"}}}) {
        for (const auto& [button, window] : way) {
            Driver::Tap(button);
            Driver::Pass(2);
            // Without this, back() would be called on an empty list when a button opens nothing.
            ASSERT_FALSE(MainGameScene::S()->Open().empty()) << button;
            EXPECT_EQ(MainGameScene::S()->Open().back()->Name(), window) << button;
        }
        CloseAll();
        Driver::Pass(1);
    }
    Show<UIEventUniverse>("hub_board");
    Driver::Tap("UIEventUniverseNormal/btnLeaderBoard");
    EXPECT_TRUE(MainGameScene::S()->IsShow<UIRewardsEvent>());
}

// The welcome window reports an arrival in the normal slot with world and level, and stays silent
// in the special one. The mode is set by hand, so no journey is needed for it.
TEST_F(Universes, AnalyticsHearWhenOneArrivesInTheMainOne) {
    Come(Universe::Moon);
    auto kit = FakeAnalytics::Use();
    kit->Started.Give(true);
    // Gives the special slot a world as well, so that its silence comes from the slot and not from
    // the lack of an event.
    Records().EventLoopSpecial.CurrentEvent = static_cast<int>(EventType::Farm);
    Records().EventLoopSpecial.Save();
    using Lines = std::vector<std::string>;
    // The second round expects an empty list, which takes for granted that Told hands over each
    // line just once.
    for (const auto& [mode, told] : {std::pair(GameMode::Universe, Lines{"map_universe name=Moon level=0"}),
                                     std::pair(GameMode::UniverseSpecial, Lines{})}) {
        Records().Mode = mode;
        MainGameScene::S()->Show<UIWelcomeUniverse>({mode == GameMode::UniverseSpecial});
        EXPECT_EQ(kit->Told(), told);
        CloseAll();
    }
    // The mode and the vendors outlive this test, so both are put back; otherwise later tests
    // would go on reporting to the fake.
    Records().Mode = GameMode::Normal;
    Vendors::Get().Analytics.reset();
    Vendors::Get().Attribution.reset();
}

// The game stands still on the way; whoever covers it tells when the next house may open.
TEST_F(Universes, EveryWay) {
    // Goes to each world and home again, with pictures on the way and at the landing.
    for (Universe world :
         {Universe::Moon, Universe::Farm, Universe::Magic, Universe::Halloween, Universe::Noel_New}) {
        const std::string name(EnumName(world));
        SCOPED_TRACE(name);
        Come(world);
        for (GameMode goal : {GameMode::Universe, GameMode::Normal}) {
            const bool there = goal == GameMode::Universe;
            ASSERT_TRUE(there ? MainGameManager::S()->LoadUniverse(false)
                              : MainGameManager::S()->LoadNormal());
            // A delta of zero marks the moment when the way has begun. The pictures start from
            // there, however long the loading took to get so far.
            ASSERT_TRUE(Driver::PassUntil([] { return Time::Delta() == 0; }, 5));
            // Five pictures at intervals of 0.55 cover 2.75 seconds. The arrival then has 2 more,
            // so a way that takes much longer than 4.75 fails.
            for (int moment = 0; moment < 5; moment++) {
                Picture((name + (there ? "_there_" : "_home_") + std::to_string(moment)).c_str());
                Driver::Pass(0.55);
            }
            ASSERT_TRUE(Driver::PassUntil([goal] { return Records().Mode == goal; }, 2));
            Driver::Pass(0.3);
            Picture((name + (there ? "_lands" : "_lands_home")).c_str());
            Driver::Pass(2);
            CloseAll();
        }
    }
}

// Guests come to each house, are served and pay, by whatever way they come.
TEST_F(Universes, EveryHouseIsOpen) {
    // Opens all stations of a house, lets a minute pass and expects a tip on a table and more
    // coins of that world than before. After that it brings the stations to their highest level to
    // see what this pays.
    ForEachHouse([](Universe world, const std::string& name) {
        for (const auto& station : Registry::Machines) station.Value->Unlock(false);
        const double before = Records().User.Balance(Slot().Coin);
        // With the chance raised by a full 1, a tip is certain to be due within the minute, and
        // the check does not depend on luck.
        Registry::Stats.AddStat({Stat::TipChance, 1});
        Driver::Pass(60);
        EXPECT_TRUE(Registry::Dinners.FindTipCanReceive());
        if (world == Universe::Moon) {  // the shuttles come again
            Driver::Pass(120, 0.05);
            EXPECT_TRUE(Driver::PassUntil([] { return Registry::Customers.Count() > 0; }, 30));
        }
        // Nothing may cover the house in the picture, nor hide the buttons that are looked for
        // below.
        CloseAll();
        Picture(name.c_str());
        EXPECT_GT(Records().User.Balance(Slot().Coin), before);
        EXPECT_EQ(Driver::Sees("btnRace"), world != Universe::Moon);  // there a lesson brings it
        for (const auto& station : Registry::Machines)
            while (!station.Value->IsMaxLevel()) station.Value->Upgrade(false);
        // Upgrading has just brought socks in Noel_New. In the other worlds the balance must still
        // be zero, and the button that belongs to them must be absent.
        EXPECT_EQ(Records().User.Currency[CurrencyType::Sock] > 0, world == Universe::Noel_New);
        EXPECT_EQ(Driver::Sees("btnHollyJolly"), world == Universe::Noel_New);
    });
}

// Completes each house and then checks that the seats which stand open are as many as the table of
// the house promises, and that nothing is lost while it runs.
TEST_F(Universes, LoseNothingInAnyHouse) {
    ForEachHouse([](Universe, const std::string& name) {
        FinishStations();
        BuyAllUpgrades();
        OpenBoxes();
        // Compared after stations, upgrades and boxes, since a seat that is still closed by then
        // could not be opened by anything the player can get there.
        EXPECT_EQ(OpenSeats(), House(Player().CurrentMap()).Seats);
        ExpectNothingLost(2);
        Picture((name + "_full").c_str());
    });
}

// A merge that is refused for want of a better house must point to the next house of the journey.
// In the second one there is none, so the window does not come up at all.
TEST_F(Universes, ARefusedMergeNeverLeadsToTheRestaurantAtHome) {
    Visit(Universe::Moon);
    evtMergeHumanSuccessMax.Raise({-1, 2});
    Driver::Pass(0.5);
    Picture("condition_away");
    // The button leads to the renovation of this world, not to the one of the restaurant at home.
    Driver::Tap("UICondition/UpgradeBtn");
    EXPECT_TRUE(MainGameScene::S()->IsShow<UIRenovateUniverse>());
    Driver::Pass(0.5);
    // No station has been finished here, so the claim button must not open the hub.
    Driver::Tap("UIRenovateUniverse/btnClaim");
    EXPECT_FALSE(MainGameScene::S()->IsShow<UIEventUniverse>()) << "its stations come first";
    ASSERT_TRUE(MainGameManager::S()->NextLevelUniverse());
    ASSERT_TRUE(Driver::PassUntil([] { return Slot().Progress.Level == 1; }, 20));
    Driver::Pass(2);
    CloseAll();
    evtMergeHumanSuccessMax.Raise({-1, 2});
    EXPECT_FALSE(MainGameScene::S()->IsShow<UICondition>());
}

// The milestones and the place are paid once, at home, whatever happens on the way.
TEST_F(Universes, AJourneyThatEndsIsPaidOnceAtHome) {
    // The three places where the end can find the player: in the world, on the way home that began
    // a second before, or not in the game, which is opened again an hour later. The pay has to be
    // the same in each case.
    enum class Where { There, OnTheWay, Away };
    for (Where where : {Where::There, Where::OnTheWay, Where::Away}) {
        SCOPED_TRACE(static_cast<int>(where));
        Visit(Universe::Moon);
        Slot().LeaderBoard.Init();
        Slot().LeaderBoard.SetLeaderBoard(true);
        // The player is the first entry of the list. With all others at 1e12 the coins earned
        // below reach two milestones but leave the player in last place, so both kinds of pay are
        // known beforehand.
        for (UserFarmSave& user : Slot().LeaderBoard.Users) user.Coin = 1e12;  // all others are ahead
        Slot().LeaderBoard.Users.front().Coin = 0;
        Records().User.AddCurrency(Slot().Coin, 5e6, "", "");
        // Saved because one of the cases opens the game anew and works with what was stored.
        Records().User.Save();
        const double diamonds = Records().User.Balance(CurrencyType::Diamond);
        ASSERT_GT(Slot().Milestones.Milestone, 0);
        // Taken now, while the slot still holds this journey; it is needed again after the journey
        // has been closed.
        const DateTime end = Slot().Event.Ends();
        if (where == Where::Away) {
            Open(end.AddSeconds(3600));
        } else {
            SkipTo(end.AddSeconds(-1));
            if (where == Where::OnTheWay) MainGameManager::S()->LoadNormal();
            Driver::Pass(20);
            CloseAll();
        }
        EXPECT_EQ(Records().Mode, GameMode::Normal);
        // Two milestones bring 2 and 3 diamonds, a silver key between them; the last place of the board 5.
        const double won = Records().User.Balance(CurrencyType::Diamond) - diamonds;
        // 2 + 3 for the milestones and 5 for the place. The silver key is no diamond and does not
        // count.
        EXPECT_EQ(won, 10);
        EXPECT_FALSE(Journey::IsDue(Slot()));
        // A second start after the end must neither pay again nor leave coins of that world
        // behind.
        Open(end.AddSeconds(7200));
        EXPECT_EQ(Records().User.Balance(CurrencyType::Diamond), diamonds + won);
        EXPECT_EQ(Records().User.Balance(Slot().Coin), 0);
        // Lets the next round begin afresh: Come ends the old events only if the current one is of
        // another type, and with -1 it is. Otherwise the next visit would meet this finished
        // journey again.
        Records().EventLoop.CurrentEvent = -1;
        Records().EventLoop.Save();
    }
}

// Between two houses, too: what was claimed is never paid again, and nothing that came later is forgotten.
TEST_F(Universes, WhateverIsReachedInAHouseIsPaidOnceWhereverItsEndFindsThePlayer) {
    // The three moments after a claim in the first house: still there, just arrived in the second,
    // or already earning in it. Each adds to the sum that must have been paid in the end: 100, 100
    // and 103 diamonds.
    enum class End { AfterTheClaim, OnTheWay, InTheNextHouse };
    for (End where : {End::AfterTheClaim, End::OnTheWay, End::InTheNextHouse}) {
        SCOPED_TRACE(static_cast<int>(where));
        const auto diamonds = [] { return Records().User.Balance(CurrencyType::Diamond); };
        Visit(Universe::Moon);
        const DateTime end = Slot().Event.Ends();
        const double before = diamonds();
        Slot().LeaderBoard.Init();
        Slot().LeaderBoard.SetLeaderBoard(true);
        Slot().LeaderBoard.SetRank(false);
        // A stale place, far behind. The claim below must go by the coins earned since, which put
        // the player first; paying by this number would miss the 60 diamonds for the first place.
        Slot().Rank().Rank = 149;  // at the last look at the board
        Records().User.AddCurrency(Slot().Coin, 1e10, "", "");
        MainGameScene::S()->Show<UIEventUniverse>({{false}, JourneyState::NextLevel});
        Driver::Pass(0.5);
        Driver::Tap("UIEventUniverseNormal/btnClaim");
        CloseAll();
        // Five milestones bring 2 to 6 diamonds, which makes 20, and the first place 60: 80 in
        // all.
        double won = 2 + 3 + 4 + 5 + 6 + 60;
        EXPECT_EQ(diamonds(), before + won);
        // Earned in the same house after its claim. These further gifts, worth 10, are still owed
        // when the player moves on or the journey ends.
        Records().User.AddCurrency(Slot().Coin, 1e11, "", "");
        won += 10;
        // A race is started and the player put far ahead in it, so its first prize of 10 diamonds
        // is open too. The sum is now 80 + 10 + 10 = 100.
        Slot().Race.ResetRank();
        Slot().Race.InitOpenTime(1800);
        Slot().Race.CalculatorYou(1e6);
        won += 10;
        if (where != End::AfterTheClaim) {
            MainGameScene::S()->Show<UIRenovateUniverse>();
            Driver::Pass(0.5);
            Driver::Tap("UIRenovateUniverse/btnNextLevel");
            Driver::Pass(0.5);
            // What was still open is paid at the tap, before the way begins, so the sum must be
            // complete while the loot is on the screen.
            EXPECT_EQ(diamonds(), before + won);
            MainGameScene::S()->Hide<UILoot>();  // then the way begins
            ASSERT_TRUE(Driver::PassUntil([] { return Slot().Progress.Level == 1; }, 20));
        }
        if (where == End::InTheNextHouse) {
            Driver::Pass(6);
            CloseAll();
            Records().User.AddCurrency(Slot().Coin, 7e8, "", "");  // before anybody has seen its board
            // The new house has a ladder of its own, and 7e8 coins reach gifts worth 3 on it: 103
            // in all.
            won += 3;
        }
        SkipTo(end.AddSeconds(-1));
        Driver::Pass(25);
        CloseAll();
        // The first round checks the game that lived through the end, the second one the game
        // after a new start. The sum must be the same, so the start has paid nothing twice.
        for (int hours : {1, 2}) {
            EXPECT_EQ(Records().Mode, GameMode::Normal);
            EXPECT_EQ(diamonds(), before + won);
            Open(end.AddSeconds(hours * 3600));
        }
        // As in the test before, this makes the next Visit begin a new journey.
        Records().EventLoop.CurrentEvent = -1;
        Records().EventLoop.Save();
    }
}

// Of the village: its cards are gone with the journey.
TEST_F(Universes, CardsThatAreWonOrPaidForThereComeHome) {
    Visit(Universe::Noel_New);
    const Season& christmas = Season::Of(EventType::Noel_New);
    // Level and count are added up, so a card that came in is noticed whether it raised the level
    // or lies in the pile. The entry must exist, as the pointer is used unchecked.
    const auto cards = [](int id) {
        const HumanSave& card = *Records().special.Dictionary.Find(id);
        return card.Level + card.Count;
    };
    // Finishing the stations earns the socks that the season counts, so there is something held
    // before the steps are taken.
    FinishStations();
    EXPECT_GT(christmas.Held(), 0);  // socks for their stars
    const int glacia = cards(20), star = cards(19);
    // Steps 0 to 5 are marked as bought and the target of step 6 is collected, which leaves step 6
    // as the next one that can be taken.
    for (int step = 0; step < 6; step++) christmas.Saved().BuySuccess(step);
    christmas.Saved().Collect(christmas.Saved().Target(6));
    EXPECT_FALSE(christmas.Take(6).empty());
    PurchaseRewardFactory::CreateReward({.Product = "com.tavrin.zestoria.big_blackfriday"})->Collect();
    // The step and the pack together must have brought exactly one card of each kind to the
    // collection that stays with the player.
    EXPECT_EQ(cards(20), glacia + 1);
    EXPECT_EQ(cards(19), star + 1);
}

// Three payments are set off in the other world: the skill of one of the staff, the popup of
// another and a guest of honour. The coins at home must be the same afterwards.
TEST_F(Universes, SkillsAndGuestsOfHonourPayInTheCoinsOfThatWorld) {
    Visit(Universe::Moon);
    const double home = Coins();
    HumanManager::S()->UseSpecial(SpecialStaff::Duskwing);
    BaseSkill& skill = *Registry::Workers.GetEvolution(SpecialStaff::Duskwing)->Playable();
    skill.Play();
    // The skill pays while it plays, so it is followed to its end before the next one.
    EXPECT_TRUE(Driver::PassUntil([&] { return !skill.Playing; }, 60, 0.05));
    MainGameScene::S()->Show<UIPopupSkill>({{SpecialStaff::Velmont, 1000, {}}});
    CloseAll();
    const auto rexmond = [] { return VipManager::S()->Present(TypeVip::Rexmond); };
    // The guest comes in his own time. The assertion also guards the click below, which would
    // otherwise go through a null pointer.
    ASSERT_TRUE(Driver::PassUntil([&] { return rexmond() != nullptr; }, 300, 0.05));
    rexmond()->Click();
    Driver::Pass(0.5);
    // The click has settled his visit, so he is no longer present.
    EXPECT_FALSE(rexmond());
    EXPECT_EQ(Coins(), home);
}

// The mark on the icon depends on a lesson. It is forgotten here and the start of the event raised
// once more, so the icon calls again; opening the hub must silence it.
TEST_F(Universes, TheIconOfAJourneyCallsUntilThePlayerHasLooked) {
    Come(Universe::Moon);
    Forget(Lesson::UniverseIcon);
    evtStartEvent.Raise();
    EXPECT_TRUE(Driver::Sees("btnEvent/objNoti"));
    Driver::Tap("btnEvent");
    CloseAll();
    EXPECT_FALSE(Driver::Sees("btnEvent/objNoti"));
}

// Only a calendar from outside can bring that.
TEST_F(Universes, EachIconLeadsToItsOwnSlotWhenBothHaveTheSameWorld) {
    Come(Universe::Moon);
    for (bool special : {false, true}) {
        EventLoopSave& slot = UniverseSlot::Of(special).Event;
        // Only the part that both records share is copied, through their common base, so the
        // special slot gets the same world, while what belongs to that slot alone stays as it is.
        if (special) static_cast<EventLoopSave&>(Records().EventLoopSpecial) = Records().EventLoop;
        EXPECT_EQ(slot.CurrentEventType(), EventType::Moon);
    }
    for (bool special : {false, true}) {
        // The icons are made on bare objects outside the hud, since the usual calendar would not
        // show two of the same event. What counts is which slot the opened window was asked for.
        auto* icon = LiveEvents()[EventType::Moon].Icon(*Object::New("icon", nullptr, false));
        icon->EventSpecial = special;
        icon->OpenSuccess();
        EXPECT_EQ(MainGameScene::S()->View<UIEventUniverse>()->Asked.Special, special);
        CloseAll();
    }
}

// A spin that is still going on when the journey is started must not keep the loading from
// finishing.
TEST_F(Universes, AWheelThatTurnsHoldsUpNoJourney) {
    RemoteValues::Keep("EventLoop", R"({"StartDate":"01-01-2027 00:00:00","Events":[
        {"Name":"Lotto","Duration":15}],"Specials":[
        {"Name":"Moon","BeginDate":"01-01-2027 00:00:00","Duration":15}]})");
    Open(DateTime::Utc(2027, 1, 2));
    Records().User.SetCurrency(CurrencyType::Ticket, 100);
    MainGameScene::S()->Show<UIEventLotto>();
    Driver::Pass(0.5);
    // The wheel is tapped and left a second to turn, so the loading starts in the middle of the
    // spin.
    Driver::Tap("btnSpin");
    Driver::Pass(1);
    ASSERT_TRUE(MainGameManager::S()->LoadUniverse(true));
    EXPECT_TRUE(Driver::PassUntil([] { return Records().Mode == GameMode::UniverseSpecial; }, 20));
    Driver::Pass(2);
}

TEST_F(Universes, WhatAnEventOfHomeStillPaidIsShownAtHome) {
    Come(Universe::Moon);
    // Given before the journey, but not yet shown. For 5 seconds the loot must stay hidden in the
    // other world, and after the return it has up to 60 to appear.
    Season::GiveLate({SpecialRwData{5, 1}}, {"Valentine", "Milestone"});
    Travel();
    CloseAll();
    EXPECT_FALSE(Driver::PassUntil([] { return Driver::Sees("UILoot"); }, 5));
    ASSERT_TRUE(MainGameManager::S()->LoadNormal());
    ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("UILoot"); }, 60));
}

// The player left during the race and came back after the journey.
TEST_F(Universes, ARaceThatNobodySawEndIsPaidWithItsJourney) {
    // Two runs that differ only in the race, indexed by whether it was flown. The difference is
    // the pay of the race alone, whatever the milestones and the board bring.
    double won[2];
    for (bool raced : {false, true}) {
        Visit(Universe::Moon);
        Slot().LeaderBoard.Init();
        Slot().LeaderBoard.Save();
        if (raced) {
            Slot().Race.ResetRank();
            Slot().Race.InitOpenTime(1800);
            // A score far beyond the others makes the player first. The race is then saved with
            // its half hour still running, since the game is opened again from the records later.
            Slot().Race.CalculatorYou(1e6);
            Slot().Race.Save();
        }
        ASSERT_TRUE(MainGameManager::S()->LoadNormal());
        Driver::Pass(20);
        const double diamonds = Records().User.Balance(CurrencyType::Diamond);
        const DateTime end = Slot().Event.Ends();
        // The balance is measured after each of two starts and the second measure is kept. Had the
        // race been paid twice, the difference would be 20 instead of 10.
        for (int hours : {1, 2}) {
            Open(end.AddSeconds(hours * 3600));
            Driver::Pass(3);
            CloseAll();
            won[raced] = Records().User.Balance(CurrencyType::Diamond) - diamonds;
        }
        Records().EventLoop.CurrentEvent = -1;
        Records().EventLoop.Save();
    }
    EXPECT_EQ(won[true], won[false] + 10);
}

// The place is settled when the slot ends. An emptied board that is followed again after that must
// not change the pay.
TEST_F(Universes, TheNextBoardChangesNothingOfWhatTheLastOnePays) {
    Visit(Universe::Moon);
    Slot().LeaderBoard.Init();
    Slot().LeaderBoard.SetLeaderBoard(true);
    // 1e5 is more than the others have, but less than the first milestone asks, so the 60 diamonds
    // expected at the end are those of the first place alone.
    Records().User.AddCurrency(Slot().Coin, 1e5, "", "");  // the first, but before all milestones
    const double diamonds = Records().User.Balance(CurrencyType::Diamond);
    Slot().End();
    // Clears the board between the end and the payment, as a new journey would do, so a payment
    // that still looked at the list would find nobody there.
    Slot().LeaderBoard.Clear();
    Journey::FollowRanks(Slot());
    ASSERT_TRUE(MainGameManager::S()->LoadNormal());
    Driver::Pass(20);
    CloseAll();
    EXPECT_EQ(Records().User.Balance(CurrencyType::Diamond), diamonds + 60);
}

// What it pays would take the coins of the next one away.
TEST_F(Universes, AJourneyIsPaidBeforeTheNextOneBegins) {
    Visit(Universe::Moon);
    Slot().LeaderBoard.Init();
    Records().User.AddCurrency(Slot().Coin, 5e6, "", "");
    ASSERT_TRUE(MainGameManager::S()->LoadNormal());
    Driver::Pass(20);
    CloseAll();
    Slot().End();
    // Pretends that a lesson is going on. With the number back at 0 the hub may open again, and it
    // must offer the claim and hide the entry.
    Records().Tutorial.CurTut = Lesson::Rexmond;
    Driver::Pass(3);
    EXPECT_FALSE(Driver::Sees("UIEventUniverseNormal")) << "it covers a lesson";
    Records().Tutorial.CurTut = 0;
    Driver::Tap("btnEvent");
    EXPECT_TRUE(Driver::Sees("UIEventUniverseNormal/btnClaim"));
    EXPECT_FALSE(Driver::Sees("UIEventUniverseNormal/btnEnter"));
}

// The gifts of a level can be claimed once; a second claim gives an empty list. Then the next
// house opens, and it starts without the coins of the last.
TEST_F(Universes, ALevelIsPaidBeforeTheNextOneOpens) {
    Visit(Universe::Magic);
    const int level = Slot().Progress.Level;
    Records().User.AddCurrency(Slot().Coin, 1e6, "", "");
    EXPECT_FALSE(Journey::Claim(Slot(), JourneyState::NextLevel).empty());
    EXPECT_TRUE(Journey::Claim(Slot(), JourneyState::NextLevel).empty());
    ASSERT_TRUE(MainGameManager::S()->NextLevelUniverse());
    // The level number alone is not enough: IsInit tells that the new house is set up, and what
    // follows relies on that.
    ASSERT_TRUE(
        Driver::PassUntil([&] { return Slot().Progress.IsInit && Slot().Progress.Level == level + 1; }, 20));
    // There are two houses to a world, so from the second one there is no way on.
    EXPECT_FALSE(MainGameManager::S()->NextLevelUniverse());
    EXPECT_LT(Records().User.Balance(Slot().Coin), 1e6);
}

TEST_F(Universes, ARenovatedLevelIsNotPaidAgainWhenTheJourneyEnds) {
    Visit(Universe::Magic);
    Records().User.AddCurrency(Slot().Coin, 1e6, "", "");
    EXPECT_FALSE(Journey::Claim(Slot(), JourneyState::NextLevel).empty());
    // Counted after the claim, so a single diamond more at the end would mean that the level was
    // paid again.
    const double diamonds = Records().User.Balance(CurrencyType::Diamond);
    Open(Slot().Event.Ends().AddSeconds(3600));
    Driver::Pass(5);
    CloseAll();
    EXPECT_EQ(Records().Mode, GameMode::Normal);
    EXPECT_EQ(Records().User.Balance(CurrencyType::Diamond), diamonds);
    // No milestone may be left to pay, or a later start could still find one.
    EXPECT_EQ(Slot().Rank().Milestone, 0);
}

// Checks the machine in four steps: chosen symbols against their pay, the table against the tally,
// the average of many draws, and the tickets that real pulls take and give.
TEST_F(Universes, TheSlotMachinePaysWhatItsTableSays) {
    Visit(Universe::Moon);
    struct Case {
        std::array<int, 3> Symbols;
        std::string Pays;
    };
    // Symbol 5 brings clovers by its number: one gives 1, two give 3 and three give 15. They come
    // first in the list, before what the other symbols pay, as the pair of 2 with its 15 tickets
    // shows.
    for (const auto& [symbols, pays] :
         std::initializer_list<Case>{{{2, 2, 5}, "Currency;LeafClover;1 Currency;TicketMachine;15 "},
                                     {{5, 5, 5}, "Currency;LeafClover;15 "},
                                     {{5, 1, 5}, "Currency;LeafClover;3 "},
                                     {{4, 3, 5}, "Currency;LeafClover;1 "},
                                     {{1, 1, 1}, "Currency;Diamond;25 "}}) {
        std::string paid;
        for (const LootData& reward : SlotMachine::TallyScore(symbols)) paid += reward.Text() + " ";
        EXPECT_EQ(paid, pays);
    }
    for (const auto& [id, tip] : DataManager::Base->RewardsTip.Dictionary) {
        const auto* sum = tip.Reward.As<CurrencyData>();
        if (sum && sum->Type == CurrencyType::Universe) continue;  // counts by what the restaurant earns
        // The last reward is compared, because clovers for symbol 5 may stand before the one from
        // the table.
        EXPECT_EQ(SlotMachine::TallyScore({tip.Tip[0], tip.Tip[1], tip.Tip[2]}).back().Text(),
                  tip.Reward.Text());
    }
    OpenFirstStation();
    // Here the pay follows the income: 200 and ten times what the stations earn. A station is
    // opened first, so that the second part is not zero.
    EXPECT_DOUBLE_EQ(SlotMachine::TallyScore({0, 0, 1})[0].GetValue(),
                     200 + 10 * Registry::Machines.AllCurrency());
    // Draws without paying, to measure the odds. A pull costs 5 tickets and gives back about 1.3
    // of them on average, with 0.62 clovers; the margins leave room for chance over 10000 draws.
    double tickets = 0, found = 0;
    constexpr int pulls = 10000;
    for (int i = 0; i < pulls; i++)
        for (const LootData& reward : SlotMachine::TallyScore(SlotMachine::Draw()))
            if (const auto* currency = reward.As<CurrencyData>()) {
                if (currency->Type == CurrencyType::TicketMachine) tickets += currency->Value;
                if (currency->Type == CurrencyType::LeafClover) found += currency->Value;
            }
    EXPECT_NEAR(tickets / pulls, 1.3, 0.15);
    EXPECT_NEAR(found / pulls, 0.62, 0.05);

    // 12 tickets are too few for three pulls at 15, but enough for one at 5.
    Records().User.SetCurrency(Slot().Ticket, 12);
    EXPECT_FALSE(SlotMachine::Pull(3));
    EXPECT_TRUE(SlotMachine::Pull(1));
    // Keeps its own account beside the purse. A triple pull costs 15 and multiplies the winnings
    // by three, so a prize of 15 tickets brings 45. At most 50 * 15 = 750 of the 1000 are spent,
    // so no pull is refused and the result can be used unchecked.
    for (int times : {1, 3}) {
        double left = 1000;
        Records().User.SetCurrency(Slot().Ticket, left);
        for (int i = 0; i < 50; i++) {
            left -= 5 * times;
            for (const LootData& reward : SlotMachine::TallyScore(SlotMachine::Pull(times)->Symbols))
                if (const auto* currency = reward.As<CurrencyData>();
                    currency && currency->Type == Slot().Ticket)
                    left += times * currency->Value;
        }
        EXPECT_EQ(Records().User.Balance(Slot().Ticket), left);
    }
}

// Travels a hundred times, out on even rounds and home on odd ones, and looks for what is lost or
// piles up on the way.
TEST_F(Universes, HomeAndBackAgainAHundredTimes) {
    Come(Universe::Halloween);
    Records().User.SetCurrency(CurrencyType::Coin, 777);
    size_t early = 0;
    float profit = 0;
    for (int i = 0; i < 100; i++) {
        // Memory is first measured after 20 trips, when what is loaded once is already there. The
        // other 80 may add less than 500,000 bytes together, about 6 KB each.
        if (i == 20) early = mallinfo2().uordblks;
        ASSERT_TRUE(i % 2 ? MainGameManager::S()->LoadNormal() : MainGameManager::S()->LoadUniverse(false))
            << i;
        const GameMode mode = i % 2 ? GameMode::Normal : GameMode::Universe;
        ASSERT_TRUE(Driver::PassUntil([&] { return Records().Mode == mode; }, 20)) << i;
        Driver::Pass(0.3);
        // What was found there still works on the next visit.
        if (i == 0) {
            // A piece of equipment and a dish are added on the first visit and the profit noted
            // with them. On the second visit, in round 2, the figure must be equal: neither lost
            // nor counted twice.
            Records().Collection->ReciveReward(EquipmentData{3, 1, {}});
            Records().CollectionDish.ReciveReward(7);
            profit = Registry::Stats[Stat::FoodProfit];
        }
        if (i == 2) EXPECT_FLOAT_EQ(Registry::Stats[Stat::FoodProfit], profit);
    }
    EXPECT_GE(Records().User.Balance(CurrencyType::Coin), 777);
    EXPECT_LT(mallinfo2().uordblks, early + 500'000);
}

// Coins and tickets that lie on a table when the player leaves are paid out, on the way out in the
// money of home and on the way back in that of the world.
TEST_F(Universes, TipsOnTheTablesComeAlong) {
    Come(Universe::Farm);
    PositionTip& table = *(*std::begin(Registry::Dinners))->PosTip;
    table.AddGold(500);
    table.AddTipEvent(3, CurrencyType::Ticket);
    const double coins = Coins(), tickets = Records().User.Balance(CurrencyType::Ticket);
    Travel();
    // At least 500, because guests may have paid as well. Tickets come from nowhere else, so their
    // number must be exact.
    EXPECT_GE(Records().User.Balance(CurrencyType::Coin), coins + 500);
    EXPECT_EQ(Records().User.Balance(CurrencyType::Ticket), tickets + 3);
    // And there they are left in its own coin.
    const double home = Coins(), away = Records().User.Balance(Slot().Coin);
    (*std::begin(Registry::Dinners))->PosTip->AddGold(500);
    // The event that announces a departure is enough to collect the tips; no real way home is
    // needed here.
    evtLeave.Raise();
    EXPECT_EQ(Coins(), home);
    EXPECT_GE(Records().User.Balance(Slot().Coin), away + 500);
}

// Compares two breaks of an hour. The first comes before any station is open in the other world
// and earns nothing there; the second comes after one was opened and is paid in the coin of that
// world.
TEST_F(Universes, ABreakIsPaidInTheCoinOfItsWorld) {
    const auto rest = [] { SkipTo(DateTimeStatic::UtcNow().AddSeconds(3600)); };
    Come(Universe::Farm);
    rest();
    Travel();
    EXPECT_FALSE(MainGameScene::S()->IsShow<UIOfflineReward>());  // nobody has worked there yet
    CloseAll();
    Registry::Machines.Values().front()->Unlock(false);
    Driver::Tap("btnExit");
    Driver::Pass(0.5);
    Driver::Tap("UIConfirm/buttonYes");
    ASSERT_TRUE(Driver::PassUntil([] { return Records().Mode == GameMode::Normal; }, 20));
    Driver::Pass(1);
    CloseAll();
    rest();
    // Both balances are read after the break and just before the return, so whatever the hour
    // brought at home is left out of the comparison.
    const double home = Coins(), away = Records().User.Balance(Slot().Coin);
    Travel();
    EXPECT_TRUE(MainGameScene::S()->IsShow<UIOfflineReward>());
    EXPECT_EQ(Coins(), home);
    EXPECT_GT(Records().User.Balance(Slot().Coin), away);
}

// The others catch up while the player is away, each only so far; a tie is won.
TEST_F(Universes, BoardAndRace) {
    // Goes through the rules of the leader board and of the race by calling their methods
    // directly: when scores begin to count, how ties and prizes are decided, and what a long
    // absence or a new day does.
    Visit(Universe::Moon);
    OpenFirstStation();
    Tutorials::S().Mark(Lesson::SpaceRace);
    Driver::Pass(4);
    EXPECT_TRUE(Driver::Sees("UITaskSpaceShipRace/btnStart"));  // offered as soon as there are races

    LeaderBoardSave& board = Slot().LeaderBoard;
    board.Init();
    // Coins are not counted before the board is open, so the first entry, which is the player,
    // stays at 0. After SetLeaderBoard(true) the same call counts.
    board.Calculator(50);
    EXPECT_EQ(board.Users.front().Coin, 0);
    board.SetLeaderBoard(true);
    board.Calculator(50);
    // The first rival has the same 50 coins, and the rank is still 0, the best.
    board.Users[1].Coin = 50;
    board.SetRank(false);
    EXPECT_EQ(Slot().Rank().Rank, 0);

    RaceEventSave& race = Slot().Race;
    const LevelUniverseEntity& level = Slot().Level();
    // Places count from zero and share rows of the prize table: 0 to 2 have a row each, 3 to 100
    // the fourth, and from 101 on the fifth. The race below works alike, with 3 to 5 sharing the
    // last row for its six ships.
    for (auto [place, row] : {std::pair{0, 0}, {2, 2}, {3, 3}, {100, 3}, {101, 4}})
        EXPECT_EQ(Journey::PrizeOf(level, place), &level.LeaderBoard[static_cast<size_t>(row)]) << place;
    for (auto [place, row] : {std::pair{0, 0}, {2, 2}, {3, 3}, {5, 3}})
        EXPECT_EQ(SpaceRace::PrizeOf(level, place), &level.LeaderBoardRaceEvent[static_cast<size_t>(row)])
            << place;

    race.ResetRank();
    // Without a start nothing is scored.
    race.CalculatorYou(3);
    EXPECT_EQ(race.UserRaceEvents.front().Score, 0);
    // The rivals were last reckoned five hours ago, but the race starts now. Counting from that
    // old moment would give them five hours of flight in advance.
    race.LastTimeBot = DateTimeStatic::UtcNow().AddSeconds(-5 * 3600);
    race.InitOpenTime(1800);
    race.CalculatorBotOffLine();
    EXPECT_EQ(race.UserRaceEvents[1].Score, 0);  // nobody flies before the start
    Records().User.SetCurrency(Slot().Ticket, 100);
    EXPECT_TRUE(SlotMachine::Pull(3));
    // The race counts pulls, not tickets: the triple pull costs 15 and scores 3.
    EXPECT_EQ(race.UserRaceEvents.front().Score, 3);
    race.UpdateRank();
    EXPECT_EQ(race.UserRaceEvents.front().Rank, 0);
    race.ResetRank();
    EXPECT_EQ(race.UserRaceEvents.front().Score, 0);
    race.CalculatorYou(3);
    // Four hours after the end of the race the rivals are reckoned anew. They may be credited only
    // until the end, which keeps the score small.
    Driver::SetClock(race.LastTime.AddSeconds(4 * 3600));
    race.Fix();  // after some time away
    race.CalculatorBotOffLine();
    EXPECT_LT(race.UserRaceEvents[1].Score, 6);  // half an hour's flight
    // With a new day the old score must not be added to: 3 points give 3, not 6.
    Records().NextDay();
    race.CalculatorYou(3);
    EXPECT_EQ(race.UserRaceEvents.front().Score, 3);
    race.InitOpenTime(1800);
    Show<UISpaceShipRace>("race_at_midnight");
    EXPECT_TRUE(Driver::Sees("UISpaceShipRace/txtTime"));
    // The day changes while the window is open. Its countdown has to vanish, and a new race may
    // begin.
    Records().NextDay();
    Driver::Pass(0.1);
    EXPECT_FALSE(Driver::Sees("UISpaceShipRace/txtTime"));
    EXPECT_TRUE(SpaceRace::CanBegin());
    // A race lasts 1800 seconds and the journey only 600 more.
    SkipTo(Slot().Event.Ends().AddSeconds(-600));
    EXPECT_FALSE(SpaceRace::CanBegin()) << "it would outlast the journey";
}

// Flies two races on two days: the first ends in last place, the second in first. The welcome
// comes only before the first of them, and each race pays once.
TEST_F(Universes, ARaceIsWelcomedOnceFlownAndPaidOnce) {
    Visit(Universe::Moon);
    OpenFirstStation();
    RaceEventSave& race = Slot().Race;
    const auto tickets = [] { return Records().User.Balance(Slot().Ticket); };
    Tutorials::S().Mark(Lesson::SpaceRace);
    for (int day : {0, 1}) {
        Driver::Pass(4);
        Driver::Tap("UITaskSpaceShipRace/btnStart");
        Driver::Pass(0.5);
        EXPECT_EQ(Driver::Sees("UIWelcomeRaceEvent/btnRace"), day == 0);
        // On the second day no welcome stands in between, so the race is opened by its own button.
        Driver::Tap(day == 0 ? "UIWelcomeRaceEvent/btnRace" : "btnRaceRank");
        // The rivals have to move while the player just watches the window.
        const double rival = race.UserRaceEvents[1].Score;
        Driver::Pass(12);
        EXPECT_GT(race.UserRaceEvents[1].Score, rival);
        EXPECT_TRUE(Driver::Sees("UISpaceShipRace/txtTime"));
        CloseAll();
        Records().User.SetCurrency(Slot().Ticket, 100);
        SlotMachine::Pull(1);
        // The player has one point from the pull. On the first day 1e6 puts all five rivals ahead,
        // on the second 0 leaves them behind; LastTime set to now then ends the race at once.
        for (size_t ship = 1; ship < 6; ship++) race.UserRaceEvents[ship].Score = day == 0 ? 1e6 : 0;
        race.LastTime = DateTimeStatic::UtcNow();
        const double before = tickets();
        EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("UIEndSpaceShip/btnClaim"); }, 5));
        Driver::Pass(0.5);
        Driver::Tap("UIEndSpaceShip/btnClaim");
        CloseAll();
        Driver::Pass(3);
        EXPECT_EQ(tickets(), before + (day == 0 ? 10 : 30));  // for the last place, then for the first
        EXPECT_FALSE(Driver::Sees("UIEndSpaceShip/btnClaim"));
        EXPECT_FALSE(Driver::Sees("btnRace")) << "there is one a day";
        Records().NextDay();
        // The next round begins with a tap on the offer of the new day. After the last round no
        // further offer is wanted.
        if (day == 0) SpaceRace::CheckTaskAmplifier();
    }
}

// The offer appears once its lesson is known, pays 80 diamonds when bought, and goes when the
// remote settings switch its package off.
TEST_F(Universes, ABoxIsSoldThereUntilItIsSwitchedOff) {
    // Held for the whole test, so that the purchase goes through the fake and not to a real store.
    const auto store = FakeStore::Use();
    Visit(Universe::Moon);
    OpenFirstStation();
    Driver::Pass(2);
    CloseAll();
    EXPECT_FALSE(Driver::Sees("btnOffer"));
    Tutorials::S().Mark(Lesson::UniverseOffer);
    Driver::Pass(2);
    EXPECT_TRUE(Driver::Sees("btnOffer"));
    const double before = Diamonds();
    Driver::Tap("btnOffer");
    Driver::Pass(0.5);
    Driver::Tap("UIOfferUniverse/btnBuy");
    Driver::Pass(0.5);
    EXPECT_EQ(Diamonds(), before + 80);
    CloseAll();
    FeatureController::S()->SetFeature(R"({"Packages":[{"Name":"SmallBoxBoost","IsOn":false}]})");
    Driver::Pass(2);
    EXPECT_FALSE(Driver::Sees("btnOffer"));
}

TEST_F(Universes, FreeTicketsTakeThePlaceOfThoseForAnAd) {
    Visit(Universe::Moon);
    // The ad is ready now and the free tickets in 5 seconds. After 1 second the shop shows the ad,
    // after 7 the free button in its place, without the window being opened again.
    ShopSave& shop = Records().Shop;
    shop.Ads = 1;
    shop.LastOpenResourceAdTime = DateTimeStatic::UtcNow();
    shop.LastOpenTime = DateTimeStatic::UtcNow().AddSeconds(5);
    shop.Save();
    MainGameScene::S()->Show<UIShop>({ShopStatus::Resource});
    Driver::Pass(1);
    const auto* tickets = MainGameScene::S()->View<UIShop>()->Host().GetBelow<UIResourceItem>();
    EXPECT_TRUE(tickets->btnAds->Host().ActiveSelf());
    EXPECT_FALSE(tickets->txtTime->Host().ActiveSelf());
    Driver::Pass(6);
    EXPECT_FALSE(tickets->btnAds->Host().ActiveSelf());
    EXPECT_TRUE(tickets->FreeButton->Host().ActiveSelf());
}

TEST_F(Universes, TicketsAreHadForNothingForAnAdAndForDiamonds) {
    Visit(Universe::Moon);
    ShopSave& shop = Records().Shop;
    // Makes both the free and the ad tickets due at once, which the mark on the shop button must
    // tell.
    shop.LastOpenResourceAdTime = shop.LastOpenTime = DateTimeStatic::UtcNow();
    shop.Save();
    Driver::Pass(1);
    EXPECT_TRUE(Driver::Sees("btnShop/objNoti"));

    double owned = Records().User.Balance(Slot().Ticket);
    // Buys in the shop with one button and keeps a running total: owned grows by the expected
    // number inside the comparison, whose arguments are evaluated once. The free button must be
    // gone after each purchase, the first of which uses it up.
    const auto take = [&](const char* button, int tickets) {
        Driver::Tap("btnShop");
        EXPECT_EQ(Driver::Read("UIShop/tabs"), "Tickets");
        Driver::Pass(1);
        Driver::Tap(std::string("UIShop/resources/") + button);
        Driver::Pass(0.5);
        EXPECT_EQ(Records().User.Balance(Slot().Ticket), owned += tickets);
        EXPECT_FALSE(Driver::Sees("UIShop/resources/Free"));
        CloseAll();
    };
    take("Free", 10);
    EXPECT_FALSE(Driver::Sees("btnShop/objNoti"));
    const int ads = shop.Ads;
    take("btnAds", 10);
    // An ad uses up one of the day's number and sets the time from which the next is allowed,
    // which must lie ahead.
    EXPECT_EQ(shop.Ads, ads - 1);
    EXPECT_GT(shop.LastOpenResourceAdTime, DateTimeStatic::UtcNow());
    // Enough for both purchases: the 20 tickets and the golden chest cost 105 diamonds together
    // and leave 5.
    Diamonds() = 110;
    take("cell1/btnBuy", 20);
    Driver::Tap("btnShop");
    Driver::Pass(1);
    Driver::Tap("UIShop/resources/cell4/btnBuy");
    EXPECT_EQ(Diamonds(), 5);
    ASSERT_TRUE(MainGameScene::S()->IsShow<UIChest>());
    EXPECT_EQ(MainGameScene::S()->View<UIChest>()->Asked.Type, ChestType::Golden);
    CloseAll();

    // Puts the same journey into the special slot and switches the mode without travelling. The
    // tickets bought there must go to the purse of that slot, and the mode is set back at the end
    // for what follows.
    static_cast<EventLoopSave&>(Records().EventLoopSpecial) = Records().EventLoop;
    Records().Mode = GameMode::UniverseSpecial;
    Records().UpdateGameMode();
    Diamonds() = 25;
    MainGameScene::S()->Show<UIShop>({ShopStatus::Resource});
    Driver::Pass(1);
    Driver::Tap("UIShop/resources/cell1/btnBuy");
    EXPECT_EQ(Records().User.Balance(CurrencyType::TicketMachine_UniverseSpecial), 20);
    CloseAll();
    Records().Mode = GameMode::Universe;
    Records().UpdateGameMode();
}

// The winnings are booked at the pull, but the window may show them only when the reels stand
// still.
TEST_F(Universes, TheMachineTellsNothingBeforeItsReelsStop) {
    Visit(Universe::Moon);
    const auto tickets = [] { return Records().User.Balance(Slot().Ticket); };
    const auto calls = [] { return Driver::Find("btnSlotMachine").Get<UINoti>()->IsNoti; };
    // The mark on the button tells whether the tickets are enough for a pull, so it appears as
    // soon as some are added.
    EXPECT_FALSE(calls());
    Records().User.AddCurrency(Slot().Ticket, 900, "", "");
    EXPECT_TRUE(calls());
    Driver::Tap("btnSlotMachine");
    Driver::Pass(4);
    Picture("machine_waits");
    double left = 0;
    do {
        // What is left after paying for the pull, without the winnings. While the reels turn the
        // window has to show just this sum over the price, even if the purse already holds more.
        left = tickets() - SlotMachine::Cost(1);
        ASSERT_GE(left, 0);
        Driver::Tap("btnPull");
        Driver::Pass(1);
        EXPECT_EQ(Driver::Read("UISlotMachine/scene"), Format("{0}/{1}", {left, SlotMachine::Cost(1)}));
        Driver::Pass(5);
        CloseAll();
        // Opened afresh for the next try. The loop ends with the first pull that paid tickets,
        // since only such a pull can show that the sum was held back; running out of tickets fails
        // the test.
        Show<UISlotMachine>("machine_waits");
    } while (tickets() <= left);  // until it has paid some
}

// Checks three things about the machine window: it starts with a single pull each time, it shows
// the gifts only while some are left, and it sells tickets when they run short.
TEST_F(Universes, TheMachineBeginsWithOnePullAndSellsTickets) {
    Visit(Universe::Moon);
    const CurrencyType ticket = Slot().Ticket;
    for (int visit : {0, 1}) {
        Show<UISlotMachine>("machine_once");
        Driver::Pass(2);
        Driver::Tap("btnTimes");
        // One tap changes from one pull to three, at 15 tickets. If the window remembered the
        // choice of the last visit, the same tap would lead somewhere else the second time.
        EXPECT_EQ(Driver::Read("UISlotMachine/scene"), "0/15") << visit;
        EXPECT_EQ(Driver::Sees("UISlotMachine/btnInfo"), visit == 0);  // as long as there are gifts to come
        // Marks all gifts as taken, so the second visit must hide the info button.
        Slot().Frenzy.List.assign(Slot().Frenzy.List.size(), true);
        Slot().Frenzy.Save();
    }
    std::string booked;
    // Notes where tickets are said to come from. The callback is tied to the scene, and later
    // bookings replace earlier ones.
    Callback<const EarnResourceEvent&> earned(MainGameScene::S(), [&](const EarnResourceEvent& earned) {
        if (earned.CurrencyType == ticket) booked = earned.Location + "/" + earned.LocationId;
    });
    RegisterListener<EventID::EarnResource>(earned);
    // One purchase with the exact price of 30 diamonds and one with none. The first brings 20
    // tickets and returns to the machine; the second brings nothing and leads away from it.
    for (int diamonds : {30, 0}) {
        Records().User.SetCurrency(CurrencyType::Diamond, diamonds);
        Driver::Tap("btnPull");
        Driver::Pass(1);
        // A change of another currency redraws what shows balances. The offer must stay open and
        // readable through that.
        Records().User.AddCurrency(CurrencyType::Coin, 1, "", "");  // earned behind the window
        EXPECT_EQ(Driver::Read("UINoEnoughTicket/btnBuy"), std::to_string(diamonds) + "/30");
        Picture("machine_sells");
        Driver::Tap("UINoEnoughTicket/btnBuy");
        Driver::Pass(0.5);
        EXPECT_FALSE(Driver::Sees("UINoEnoughTicket/btnBuy"));
        EXPECT_EQ(Records().User.Balance(ticket), diamonds > 0 ? 20 : 0);
        EXPECT_EQ(Driver::Sees("UISlotMachine/btnPull"), diamonds > 0);  // else some are offered
        // The tickets just bought are taken away again, so the next pull runs short once more.
        if (diamonds > 0) Records().User.SetCurrency(ticket, 0);
        Records().User.Save();
    }
    EXPECT_EQ(booked, "Universe/Reward");
}

// Follows the rank button and the prize window from a closed board to the first place.
TEST_F(Universes, PlaceAndGiftsAreFollowedWhileThePlayerEarns) {
    Visit(Universe::Moon);
    OpenFirstStation();
    Driver::Pass(2);
    EXPECT_EQ(Driver::Read("btnRank"), "–");
    MachineData& station = Registry::Machines.Values().front()->Data;
    // The board opens when a station reaches level 5. The level is written directly and the event
    // raised by hand, so 4 can be seen to do nothing.
    for (int level : {4, 5}) {
        station.Level = level;
        evtUpgradeMachine.Raise(station);
        EXPECT_EQ(Slot().LeaderBoard.OpenLeaderBoard, level == 5);
    }
    Driver::Pass(2);
    EXPECT_NE(Driver::Read("btnRank"), "–");
    EXPECT_NE(Driver::Read("btnRank"), "1");  // the others have begun to earn
    EXPECT_TRUE(Driver::Find("btnRank").Get<UINoti>()->IsNoti);

    Driver::Tap("btnRank");
    Driver::Pass(1);
    Picture("prizes");
    auto* gifts = Driver::Find("UIRewardsEvent/milestones").Get<ListView>();
    gifts->SetPosition(0);
    // Earning redraws the list of gifts, which would make it jump back to the current step if it
    // were not held at the place the player chose.
    Records().User.AddCurrency(Slot().Coin, 1, "", "");
    Driver::Pass(0.3);
    EXPECT_EQ(gifts->Position(), 0);  // the list stays where it was pushed

    Learn(Lesson::UniverseOpen);
    // Looking at the second tab counts as having seen the board, and this takes the mark from the
    // button.
    Driver::Find("UIRewardsEvent/tabs").Get<Tabs>()->Select(1);
    CloseAll();
    Driver::Pass(1);
    EXPECT_FALSE(Driver::Find("btnRank").Get<UINoti>()->IsNoti);  // the board was seen

    Records().User.AddCurrency(Slot().Coin, 1e12, "", "");
    Driver::Pass(2);
    EXPECT_EQ(Driver::Read("btnRank"), "1");
    Show<UIEventUniverse>("hub_first");
    EXPECT_EQ(Driver::Read("UIEventUniverseNormal/txtPrize"), Terms::Translate("Prize for place {0}", {1}));
}

// After ten hours without play the others must have passed the player, both when the player
// returns and when the journey is closed without a visit.
TEST_F(Universes, TheOthersEarnOnWhetherThePlayerLooksOrNot) {
    for (bool returns : {false, true}) {
        Visit(Universe::Moon);
        OpenFirstStation();
        // Emptied first, because the second round comes to the same world and could still find the
        // board of the first one.
        Slot().LeaderBoard.Clear();
        Slot().LeaderBoard.Init();
        Slot().LeaderBoard.SetLeaderBoard(true);
        Driver::Pass(2);
        // A modest lead, ten times the income of the stations, which the others are expected to
        // make up in ten hours.
        Records().User.AddCurrency(Slot().Coin, 10 * Registry::Machines.AllCurrency(), "", "");
        Records().User.Save();
        Driver::Pass(1);
        Open(DateTimeStatic::UtcNow().AddSeconds(10 * 3600));
        returns ? Travel() : Slot().End();
        EXPECT_GT(Slot().Rank().Rank, 50) << returns;
    }
}

// The offer to raise the profit needs some income first. It then comes once on a day, and what is
// bought or watched for it is kept on the way home and back.
TEST_F(Universes, ProfitIsOfferedOnceADay) {
    Come(Universe::Magic);
    Records().Shop.ShowBooster = false;
    Records().User.SetCurrency(CurrencyType::Diamond, 30);
    auto offered = [] { return Driver::Sees("UIRewardsBooster/btnBuy"); };
    Travel();
    EXPECT_FALSE(offered()) << "nothing is earned yet";
    OpenFirstStation();
    ASSERT_TRUE(MainGameManager::S()->LoadNormal());
    ASSERT_TRUE(Driver::PassUntil([] { return Records().Mode == GameMode::Normal; }, 20));
    Driver::Pass(1);
    ASSERT_TRUE(MainGameManager::S()->LoadUniverse(false));
    // Looks for up to 20 seconds, closing whatever window is on top as long as it is not the
    // offer. The scene can be null while the world is loading.
    for (int i = 0; i < 40 && !offered(); i++) {
        Driver::Pass(0.5);
        auto* scene = MainGameScene::S();  // it welcomes the player first
        if (scene && !offered() && !scene->Open().empty()) scene->Open().back()->Hide();
    }
    ASSERT_TRUE(offered());
    Driver::Pass(0.5);
    Picture("booster");
    const float profit = Registry::Stats[Stat::FoodProfit];
    Driver::Tap("UIRewardsBooster/btnBuy");
    Driver::Pass(1);
    Picture("booster_rises");
    // The purchase costs 20 of the 30 diamonds and doubles the profit that was read just before.
    EXPECT_EQ(Records().User.Balance(CurrencyType::Diamond), 10);
    EXPECT_FLOAT_EQ(Registry::Stats[Stat::FoodProfit], 2 * profit);
    const BoostSave& boost = Records().Shop.Boosts[1];
    // A copy of the time, while boost refers to the living record: the ad has to move the end of
    // the boost beyond it.
    const DateTime until = boost.LastTime;
    MainGameScene::S()->Show<UIRewardsBooster>();  // an ad doubles the profit, too
    Driver::Pass(0.5);
    Driver::Tap("UIRewardsBooster/btnAds");
    EXPECT_GT(boost.LastTime, until);
    Driver::Pass(4);
    Show<UIUpgrades>("upgrades_away");
    EXPECT_FALSE(Driver::Sees("UIUpgrades/OpenMap"));  // it shows the way at home

    // On the same day neither the offer nor the welcome may return, whichever way the player goes.
    for (GameMode mode : {GameMode::Normal, GameMode::Universe}) {
        CloseAll();
        ASSERT_TRUE(mode == GameMode::Normal ? MainGameManager::S()->LoadNormal()
                                             : MainGameManager::S()->LoadUniverse(false));
        ASSERT_TRUE(Driver::PassUntil([&] { return Records().Mode == mode; }, 20));
        Driver::Pass(3);
        EXPECT_FALSE(offered());
        EXPECT_FALSE(MainGameScene::S()->IsShow<UIWelcomeUniverse>());
    }
    // A new day clears the note that the offer was shown.
    Records().NextDay();
    EXPECT_FALSE(Records().Shop.ShowBooster);
}

// Each gift takes its clovers and is given once, in the order of the ladder, whether it is claimed
// in its own window or at the machine.
TEST_F(Universes, CloversBringEachGiftOnceInTurn) {
    Visit(Universe::Moon);
    const auto clovers = [] { return Records().User.Balance(Slot().Clover); };
    const int first = Slot().Level().FrenzyMilestone[0].Point;
    const double tickets = Records().User.Balance(Slot().Ticket);
    // One more than the first gift costs. After the claim 1 is left, and the second opening must
    // find nothing to claim and change nothing.
    Records().User.IncreaseCurrency(Slot().Clover, first + 1);
    for (int tap : {1, 2}) {
        Show<UIFrenzyMilestone>("clovers");
        EXPECT_EQ(Driver::Sees("UIFrenzyMilestone/btnClaim"), tap == 1);
        if (tap == 1) Driver::Tap("UIFrenzyMilestone/btnClaim");
        Driver::Pass(0.5);
        EXPECT_EQ(clovers(), 1);
        EXPECT_EQ(Slot().Frenzy.Next(), 1);
        EXPECT_EQ(Records().User.Balance(Slot().Ticket), tickets + 15);
    }
    // The other gifts are taken at the machine itself, up to the grand prize.
    const auto steps = static_cast<int>(Slot().Level().FrenzyMilestone.size());
    // Each round adds just the price of the next gift and takes it at the machine. Next has no
    // value once the last is taken, so the number of steps stands in for it and the comparison
    // holds in the final round as well.
    for (int step = 1; step < steps; step++) {
        Records().User.IncreaseCurrency(Slot().Clover,
                                        Slot().Level().FrenzyMilestone[static_cast<size_t>(step)].Point);
        Show<UISlotMachine>("clovers_machine");
        Driver::Pass(2);
        Driver::Tap("btnGift");
        EXPECT_EQ(Slot().Frenzy.Next().value_or(steps), step + 1);
    }
    // The last gift is coins, and grows with what the restaurant earns.
    OpenFirstStation();
    EXPECT_GT(Frenzy::RewardsOf(steps - 1).front().GetValue(), 500 + 10 * Registry::Machines.AllCurrency());
}

// Finishes a task by opening all stations and follows it from the notice on the screen to its
// reward and its replacement.
TEST_F(Universes, AFinishedTaskIsTold) {
    Visit(Universe::Moon);
    Driver::Pass(3);
    auto told = [] { return Driver::Sees("toast"); };
    ASSERT_FALSE(told());
    Show<UITasksUniverse>("tasks_first");
    // The button of an open task leads to the place where it can be done, here the window that
    // unlocks a station.
    Driver::Tap("tasks/btnGo");
    Driver::Pass(1);
    EXPECT_TRUE(Driver::Sees("UIUnlock/btnUnlock"));
    CloseAll();
    for (const auto& [dish, station] : DataManager::Base->ZoneB.Level().Machine)
        Records().Machine->Get(dish).Open();
    Records().Machine->Save();
    EXPECT_TRUE(Driver::PassUntil(told, 1.5));
    Driver::Pass(4);
    EXPECT_FALSE(told());  // once
    // With a race on, tasks pay 1.2 times their reward, rounded up: 10 would become 12, and 7
    // would become 9 by way of 8.4.
    Slot().Race.ResetRank();
    Slot().Race.InitOpenTime(1800);
    Slot().Race.Save();
    // Starting from zero, the balance after the claim is the reward itself.
    Records().User.SetCurrency(Slot().Ticket, 0);
    const int task = *std::ranges::find_if(Slot().Tasks.top, &JourneyTasks::IsDone);
    EXPECT_TRUE(Driver::Find("btnTask").Get<UINoti>()->IsNoti);
    Driver::Tap("btnTask");
    Driver::Pass(1);
    Picture("tasks_paid");
    // Money comes in between press and release. The list may be redrawn by it, but the button
    // under the finger has to live on, or the claim would be lost.
    Driver::Press("tasks/btnClaim");
    Records().User.AddCurrency(Slot().Coin, 1, "", "");  // guests pay all the time
    Driver::Release();
    EXPECT_EQ(Records().User.Balance(Slot().Ticket),
              std::ceil(1.2 * static_cast<double>(Slot().Level().TasksUniverse.Find(task)->Reward)));
    // The finished task is replaced, so there are still three and the old one is not among them.
    EXPECT_EQ(Slot().Tasks.top.size(), 3u);
    EXPECT_EQ(std::ranges::count(Slot().Tasks.top, task), 0);
    // New tasks may be complete as soon as they appear, as all stations are open, so they are
    // claimed until none is left, in 30 tries at most.
    for (int left = 30; left > 0 && Driver::Sees("tasks/btnClaim"); left--) {
        Driver::Pass(1);
        Driver::Tap("tasks/btnClaim");
    }
    CloseAll();
    Driver::Pass(1);
    EXPECT_FALSE(Driver::Find("btnTask").Get<UINoti>()->IsNoti);
}

TEST_F(Universes, TasksCountWhatIsServedBoughtAndPlayed) {
    Visit(Universe::Moon);
    OpenFirstStation();
    TasksUniverseSave& tasks = Slot().Tasks;
    // Makes the first task of the given kind the only one on the list and sets its progress to
    // zero, so that what is counted next can belong to nothing else.
    const auto begin = [&](TaskType type) {
        int task = -1;
        for (const auto& [id, row] : Slot().Level().TasksUniverse)
            if (task < 0 && row.Complete.Type == type) task = id;
        tasks.top = {task};
        tasks.TopMilestone[task] = 0;
        return task;
    };
    const int serve = begin(TaskType::Customer);
    EXPECT_TRUE(Driver::PassUntil([&] { return tasks.TopMilestone[serve] > 0; }, 60));
    const int upgrade = begin(TaskType::Upgrades);
    Records().User.AddCurrency(Slot().Coin, 1e9, "", "");
    Show<UIUpgrades>("upgrades_task");
    Driver::Tap("listUpgrades/cell0/btnBuy");
    // One purchase counts as one upgrade and also puts something into the piggy bank of this
    // world.
    EXPECT_EQ(tasks.TopMilestone[upgrade], 1);
    EXPECT_GT(Records().User.Balance(CurrencyType::Piggy_Universe), 0);

    // Three pulls at once finish a task.
    const int play = begin(TaskType::TicketMachine);
    // The task counts the tickets spent: 5 before and 15 for the triple pull make 20. The race
    // counts the same pull as 3.
    tasks.TopMilestone[play] = 5;
    Slot().Race.ResetRank();
    Slot().Race.InitOpenTime(1800);
    Records().User.SetCurrency(Slot().Ticket, 100);
    Show<UISlotMachine>("machine_task");
    Driver::Pass(2);
    Driver::Tap("btnTimes");
    Driver::Tap("btnPull");
    EXPECT_EQ(tasks.TopMilestone[play], 5 + 15);
    EXPECT_EQ(Slot().Race.UserRaceEvents.front().Score, 3);
    ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("UITaskComplete/btnClaim"); }, 10));
    // Read when the window of the finished task is there and the pull has been booked, so the 10
    // tickets that follow are those of the task.
    const double tickets = Records().User.Balance(Slot().Ticket);
    Driver::Pass(0.5);
    Driver::Tap("UITaskComplete/btnClaim");
    EXPECT_EQ(Records().User.Balance(Slot().Ticket), tickets + 10);
    EXPECT_EQ(std::ranges::count(tasks.top, play), 0);
}
