// Live events: the calendar, and the ladders of Valentine, Easter, the summer and Christmas.
#include <gmock/gmock.h>

#include <set>
#include <span>

#include "app/hud/event_icon.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/events.h"
#include "app/screens/requests/rewards.h"
#include "app/services/purchases/purchase_reward.h"
#include "core/constant.h"
#include "core/date_time.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "damaged.h"
#include "fake_store.h"
#include "features/events/digging.h"
#include "features/events/event_loop.h"
#include "features/events/season.h"
#include "features/events/summer_balloon.h"
#include "features/events/ui_digging.h"
#include "features/events/ui_event_daily.h"
#include "features/events/ui_event_pack.h"
#include "features/events/ui_event_shop.h"
#include "game/event_test.h"
#include "platform/random.h"
#include "restaurant/floor/registries.h"
#include "restaurant/stations/machines.h"
#include "restaurant/stations/tip.h"
#include "save/events/remote_config_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/purse/currency_utils.h"
#include "save/remote_values.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
// Plays the live events through the game's own screens: a test sets the date with Open, which also
// starts the game again, hands out points with Give, goes through the event's icon with OpenEvent,
// and then compares the purse and the saved ladder with what the tables promise. The list of live
// events, the calendar, the tables and the remote values are shared with other tests, so whatever
// a test changes there has to be put back. Runs holds the dates and names for the three events
// that several tests walk through. Time moves when the Driver passes it or sets the clock, so the
// order of taps, waits and clock changes is part of what is tested.
class Events : public EventTest {
  protected:
    void SetUp() override {
        EventTest::SetUp();
        // The flag is static because the static CloseAll reads it, so it outlives a single test.
        // Without this reset, a test on lessons would leave them unread for the next one.
        taught = false;
        // All others would move the dates of those that have a ladder and no journey.
        offered = LiveEvents();
        // An event stays only if it has a Season and does not appear in Event2Universe. The full
        // map has been put into offered just before, because TearDown needs it.
        std::erase_if(LiveEvents(), [](const auto& event) {
            return !Season::Find(event.first) || Constant::Event2Universe.Has(event.first);
        });
    }
    // LiveEvents() is the game's own map and not a copy, so later tests would otherwise run with
    // the shortened one.
    void TearDown() override {
        LiveEvents() = offered;
        EventTest::TearDown();
    }
    // What is shown for the first time is read.
    static void CloseAll() {
        // Lessons are marked as learned before the views are hidden, so that none of the four
        // starts while the base version lets time pass. That version takes five turns of 0.3
        // seconds, so every call costs about 1.5 seconds of play, which matters close to the end
        // of an event.
        for (int lesson : {Lesson::PointEvent, Lesson::PointEventSpecial, Lesson::Digging, Lesson::Finds})
            if (!taught) Learn(lesson);
        EventTest::CloseAll();
    }
    // Sets the balance to points and does not add to it: Give(type, 0) empties it. Writing to the
    // save alone would tell nobody, so the event is posted afterwards for those that show or count
    // the currency.
    static void Give(CurrencyType type, double points) {
        Records().User.SetCurrency(type, points);
        Records().User.Save();
        PostEvent<EventID::ChangeCurrency>(type);
    }
    // Whatever lies open, only the icon leads back to the event.
    static void OpenEvent(const char* icon) {
        // One round is not enough, since a view may open after CloseAll is through. The loop ends
        // only when nothing is open, so that the tap on the icon doesn't land on something lying
        // above it.
        do CloseAll();  // a new dish shows itself a little later
        while (!MainGameScene::S()->Open().empty());
        Driver::Tap(icon);
        Driver::Pass(0.5);
    }
    // Touches the middle of a plot. The board has six plots in a row, each 162 wide and high,
    // starting at 54, 462. Plot 8 is column 2 in row 1, so the touch goes to 54 + 2.5 * 162 = 459
    // and 462 + 1.5 * 162 = 705.
    static void DigAt(int plot) {
        Touch(Vec2{54, 462} +
              Vec2{static_cast<float>(plot % 6) + 0.5f, static_cast<float>(plot / 6) + 0.5f} * 162);
    }
    std::map<EventType, LiveEvent> offered;
    static inline bool taught = false;  // else all lessons are known
};

// A date on which the calendar has the event running, and where to find it on the screen. Points
// and Icon go together: the usual slot counts Point behind btnEvent, the special one Point2 behind
// btnEventSpecial.
struct Run {
    EventType Event;
    DateTime When;
    CurrencyType Points;
    const char *Icon, *Shop;
};
// The order counts. The digging test takes the first two rows, which have a board to dig, and the
// test on stations uses the index of a row to pick a station.
const Run Runs[]{
    {EventType::Easter, DateTime::Utc(2026, 12, 23), CurrencyType::Point, "btnEvent", "UIEasterShopCarrot"},
    {EventType::HelloSummer, DateTime::Utc(2027, 1, 10), CurrencyType::Point, "btnEvent",
     "UIHelloSummerShopWatermelon"},
    {EventType::Valentine, DateTime::Utc(2027, 2, 10), CurrencyType::Point2, "btnEventSpecial",
     "UIValentineShop"}};
}  // namespace

// Adds up beforehand what the whole ladder costs and pays, gives exactly that many points, and
// then climbs with random pauses and restarts. A step paid twice, a gift lost or a point gone
// astray shows in the totals at the end.
TEST_F(Events, EveryLadderIsClimbedToItsEndAndPaysOnceWhateverHappens) {
    for (const auto& [event, when, points, icon, shop] : Runs) {
        SCOPED_TRACE(EnumName(event));
        const Season& season = Season::Of(event);
        Open(when);
        CloseAll();
        // These begin with what the player owns now and grow by the gifts of each step, so they
        // become the balances expected at the end. They have to be read before the climb begins.
        double needed = 0, diamonds = Diamonds(), silver = Records().User.Keys[KeyType::Silver];
        double spare = 0;  // at most, for dishes that the player has already
        for (int step = 0; step < season.Saved().Steps(); step++) {
            needed += season.Saved().Target(step);
            for (const LootData& gift : season.Gifts(step)) {
                const auto* currency = gift.As<CurrencyData>();
                const auto* key = gift.As<KeyData>();
                if (currency && currency->Type == CurrencyType::Diamond) diamonds += currency->Value;
                if (key && key->Type == KeyType::Silver) silver += key->Value;
                if (gift.As<DishCrData>()) spare += 12;
            }
        }
        // Exactly the sum of all targets: the last step can only be filled if no restart loses a
        // point, and nothing may be left over afterwards.
        Give(points, needed);
        OpenEvent(icon);
        Picture(std::string(EnumName(event)) + "_first");
        while (!season.Saved().IsCollectAllMilestones()) {
            // Both are fixed before pouring, because Milestone moves on once the gift is taken.
            // The row is the place on the current page: with five steps to a page, step 7 would be
            // in row 2.
            const int step = season.Saved().Milestone, row = step % season.PageSize();
            Driver::Press("btnCollect");
            // The time limit is random, so pouring often stops halfway. That is wanted: full is
            // then false and the game is started again with the step partly filled.
            const bool full =
                Driver::PassUntil([&] { return season.CanTake(step); }, Random::Uniform() * 40, 0.05);
            // A step that isn't full always leads to a restart, a full one in about a fifth of the
            // cases. The button is still held down when Open comes, so the game goes away in the
            // middle of pouring.
            if (!full || Random::Uniform() < 0.2) {
                Driver::Pass(Random::Uniform() * 0.3, 0.05);
                Open(DateTimeStatic::UtcNow());
                OpenEvent(icon);
            }
            Driver::Release();
            // After a restart the points must be either in the step or still in the purse. It is
            // an ASSERT because the loop could never finish if both were empty.
            ASSERT_TRUE(season.CanTake(step) || season.Held() > 0);
            // The step needs more pouring. The view is open at this point, since a step that
            // wasn't full has gone through OpenEvent above.
            if (!season.CanTake(step)) continue;
            const bool last = row == season.PageSize() - 1;
            // The last step of a page has a cell of its own outside the list, so it is found under
            // another name.
            Driver::Tap(last ? "lastMilestone/btnClaim"
                             : "milestones/cell" + std::to_string(row) + "/btnClaim");
            Driver::Pass(0.1);
            // Steps count from 0 and the cells show numbers from 1. If step 4 was the last of its
            // page, the next one is step 5 and the first cell has to read 6.
            if (last && step + 1 < season.Saved().Steps())  // the next page opens by itself
                EXPECT_EQ(Driver::Read("milestones/cell0"), std::to_string(step + 2));
            // Only 0.1 seconds after the claim, so the game may start again while the gift is
            // still being shown. The gift must be neither lost nor given a second time.
            if (Random::Uniform() < 0.2) Open(DateTimeStatic::UtcNow());
            Driver::Pass(0.5);
            OpenEvent(icon);
        }
        EXPECT_EQ(season.Held(), 0);
        // The exchange hands the expected sum to the check and leaves the real balance in diamonds
        // for the purchase below. Dishes that the player has already may have brought more, up to
        // spare: with 100 expected and one dish, 100 to 112 passes and 113 does not.
        EXPECT_THAT(std::exchange(diamonds, Diamonds()),
                    testing::AllOf(testing::Le(Diamonds()), testing::Ge(Diamonds() - spare)));
        EXPECT_EQ(Records().User.Keys[KeyType::Silver], silver);
        Picture(std::string(EnumName(event)) + "_end");
        // Not every event trades points for something else after its ladder. For one that doesn't,
        // the rest of the round has nothing to test.
        if (season.Table().Exchanges.empty()) continue;
        Driver::Tap("exchange/cell0/btnBuy");  // none is left
        Driver::Pass(0.5);
        EXPECT_TRUE(Driver::Sees(shop));
        CloseAll();
        // Exactly the price, so that the purchase must leave zero points, and one reward in
        // diamonds on top of the balance kept above.
        Give(points, season.Table().Exchanges[0].Price);
        OpenEvent(icon);
        Driver::Tap("exchange/cell0/btnBuy");
        Driver::Pass(0.5);
        EXPECT_EQ(season.Held(), 0);
        EXPECT_EQ(Diamonds(), diamonds + season.Table().Exchanges[0].Reward.GetValue());
    }
}

TEST_F(Events, ALessonLeadsFromTheIconToTheFirstGift) {
    taught = true;
    Open(DateTime::Utc(2026, 12, 23));
    const Season& easter = Season::Of(EventType::Easter);
    // Just enough for the first step: the lesson on the icon begins, and the pouring later fills
    // the step without a rest.
    Give(CurrencyType::Point, easter.Saved().Target(0));
    ASSERT_TRUE(Driver::PassUntil([] { return Tutorials::S().Current() == Lesson::PointEvent; }, 20));
    Picture("lesson_icon");
    Driver::Tap("btnEvent");
    Driver::Pass(0.5);
    Picture("lesson_pour");
    Driver::Press("btnCollect");
    EXPECT_TRUE(Driver::PassUntil([&] { return easter.CanTake(0); }, 30));
    Driver::Release();
    Driver::Pass(1);
    Picture("lesson_take");
    Driver::Tap("milestones/cell0/btnClaim");
    Driver::Pass(0.5);
    EXPECT_TRUE(Tutorials::S().IsComplete(Lesson::PointEvent));
    EXPECT_TRUE(easter.Saved().IsReceived(0));
    // A few points later comes the lesson on digging.
    Give(CurrencyType::Point, 10);
    Driver::Press("btnCollect");
    EXPECT_TRUE(Driver::PassUntil([] { return Tutorials::S().Current() == Lesson::Digging; }, 10));
    Driver::Pass(0.5);
    Driver::Release();
    // Ten points were given, so at least five must have gone into the step although the lesson
    // came up while the button was held.
    EXPECT_LE(easter.Held(), 5);
    Picture("lesson_dig");
    Driver::Tap("btnMiniGame");
    Driver::Pass(0.5);
    Picture("lesson_dig2");
    const double diamonds = Diamonds();
    Touch(Driver::Find("objPlot"));
    // The diamond is counted right after the touch, before any time passes: it is paid when the
    // plot is opened and not when the picture has played.
    EXPECT_EQ(Diamonds(), diamonds + 1);
    Driver::Pass(1);
    Picture("lesson_dig3");
    Driver::Pass(4);
    EXPECT_TRUE(Tutorials::S().IsComplete(Lesson::Digging));
    // And after the first find, what a full basket brings.
    const Digging& game = Digging::Of(EventType::Easter);
    Give(game.Shovel, 40);
    // Where the things lie is not known, so the plots are opened in order until the first find.
    // The 40 shovels are there so that the search doesn't end for want of one.
    for (int plot = 0; plot < Digging::Plots && game.Found() == 0; plot++) DigAt(plot);
    ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnGreat"); }, 5));
    Driver::Pass(1.2);
    Driver::Tap("btnGreat");
    Driver::Pass(1);
    Picture("lesson_finds");
    Driver::Pass(4);
    EXPECT_TRUE(Tutorials::S().IsComplete(Lesson::Finds));
    EXPECT_EQ(Tutorials::S().Current(), 0);
}

TEST_F(Events, AStepForMoneyIsGivenOnceAlsoWhenTheGameIsKilledMeanwhile) {
    const auto store = FakeStore::Use();
    auto& steps = const_cast<DatabaseManager*>(DataManager::Base)->Easter.Packs;
    // With a product the second step costs money instead of being free. The table is the one that
    // the whole program reads, so the product is cleared again at the end.
    steps[1].Product = "com.tavrin.zestoria.easter_m1";
    Open(DateTime::Utc(2026, 12, 23));
    const Season& easter = Season::Of(EventType::Easter);
    Give(CurrencyType::Point, easter.Saved().Target(0) + easter.Saved().Target(1));
    OpenEvent("btnEvent");
    auto boosters = [] { return Records().User.Currency[CurrencyType::BoosterX2]; };
    const double before = boosters();
    // The first step is taken in the usual way. After the tap on the second no time passes before
    // the game is opened anew, so the purchase is cut off between paying and receiving.
    for (int step : {0, 1}) {
        Driver::Press("btnCollect");
        EXPECT_TRUE(Driver::PassUntil([&] { return easter.CanTake(step); }, 40));
        Driver::Release();
        if (step == 1) Picture("paid_step");
        Driver::Tap("milestones/cell" + std::to_string(step) + "/btnClaim");
    }
    // The first start has to bring what was paid for, and the second must not bring it again. That
    // is why both compare with the balance from before the purchase.
    for (int start = 0; start < 2; start++) {
        Open(DateTimeStatic::UtcNow());
        Driver::Pass(1);
        EXPECT_TRUE(easter.Saved().IsReceived(1));
        EXPECT_EQ(easter.Saved().Milestone, 2);
        EXPECT_EQ(boosters(), before + steps[1].Rewards[0].GetValue());
    }
    // Handed over when the ladder stands anew, it is no step of that one.
    Records().Easter.Clear();
    Records().Easter.Fix();
    Records().Easter.Save();
    // Plays a purchase that arrives late, after the ladder was cleared. Milestone has to stay at
    // 0, or the player would begin the new ladder with a step that belonged to the old one.
    PurchaseRewardFactory::CreateReward({.Product = steps[1].Product})->Collect();
    EXPECT_EQ(easter.Saved().Milestone, 0);
    steps[1].Product.clear();
}

TEST_F(Events, TheSummerAsksBeforeAFullStepIsBought) {
    const auto store = FakeStore::Use();
    auto& step = const_cast<DatabaseManager*>(DataManager::Base)->HelloSummer.Packs[0];
    step.Product = "com.tavrin.zestoria.hello_summer_m1";
    Open(DateTime::Utc(2027, 1, 10));
    const Season& summer = Season::Of(EventType::HelloSummer);
    // Fills the step directly in the save, without pouring. The view therefore finds it full when
    // it opens, which is when the question has to come.
    summer.Saved().Collect(summer.Saved().Target(0));
    OpenEvent("btnEvent");
    Picture("ask");
    // A purchase of something else is reported while the question is open. It must neither close
    // the question nor count as this step, so the tap on btnBuy has to work afterwards.
    PostEvent<EventID::PurchaseRewardSuccess>(std::string("another"));
    Driver::Tap("UIPopupMilestoneHelloSummer/btnBuy");
    Driver::Pass(1);
    EXPECT_TRUE(summer.Saved().IsReceived(0));
    EXPECT_FALSE(Driver::Sees("UIPopupMilestoneHelloSummer/btnBuy"));
    EXPECT_FALSE(Driver::Sees("milestones/cell0/btnClaim"));
    // The reward of the first step, paid once.
    EXPECT_EQ(Diamonds(), 3);
    step.Product.clear();
}

TEST_F(Events, TheSummerCanAlsoTakeAdsForItsSteps) {
    const std::string usual = RemoteValues::Get("summer_event_tier3");
    RemoteValues::Keep("summer_event_tier3", "b");
    auto& steps = const_cast<DatabaseManager*>(DataManager::Base)->HelloSummer.Packs;
    // Both steps cost two ads while the remote value is b. The counts go back to 0 at the end,
    // because the table is shared.
    for (int step : {0, 1}) steps[static_cast<size_t>(step)].CountAds = 2;
    Open(DateTime::Utc(2027, 1, 10));
    const Season& summer = Season::Of(EventType::HelloSummer);
    for (int step : {0, 1}) {
        summer.Saved().Collect(summer.Saved().Target(step));
        OpenEvent("btnEvent");
        for (int ad = 0; ad < 2; ad++) {
            // Checked before each ad: neither at the start nor after the first of the two may the
            // step count as received.
            EXPECT_FALSE(summer.Saved().IsReceived(step));
            Driver::Tap("milestones/cell" + std::to_string(step) + "/btnClaim");
            Driver::Pass(0.5);
        }
        EXPECT_TRUE(summer.Saved().IsReceived(step));
    }
    EXPECT_EQ(Diamonds(), 3);
    for (int step : {0, 1}) steps[static_cast<size_t>(step)].CountAds = 0;
    RemoteValues::Set("summer_event_tier3", usual);
}

TEST_F(Events, BundlesBringPointsOfTheSlotInWhichTheEventRuns) {
    const auto store = FakeStore::Use();
    for (const auto& [event, when, points, icon, shop] : Runs) {
        Open(when);
        OpenEvent(icon);
        Driver::Tap("btnShop");
        Driver::Pass(0.5);
        Picture(std::string(EnumName(event)) + "_shop");
        const auto buy = [&, name = shop](const char* bundle) {
            Driver::Tap(std::string(name) + "/bundles/" + bundle + "/btnBuy");
            Driver::Pass(1);
            // Closing one view of loot may bring up the next. The next tap on a bundle needs the
            // shop to be on top, so this waits until none is left.
            while (MainGameScene::S()->IsShow<UILoot>()) {
                MainGameScene::S()->Hide<UILoot>();
                Driver::Pass(0.5);
            }
        };
        for (int i = 0; i < 3; i++) {
            buy("few");
            EXPECT_EQ(Season::Of(event).Held(), 300 * (i + 1));
            // The points must arrive in the currency of the slot: Point2 for Valentine and Point
            // for the other two. Held has to agree with it.
            EXPECT_EQ(Records().User.Currency[points], 300 * (i + 1));
        }
        buy("most");
        // Three small bundles of 300 make 900, and the large one adds 2100.
        EXPECT_EQ(Season::Of(event).Held(), 900 + 2100);
        EXPECT_FALSE(Records().Shop.CanBuy(Season::Of(event).Shop().Bundles[0]));  // three are all there are
        EXPECT_FALSE(Driver::Sees(std::string(shop) + "/bundles/few/btnBuy"));
    }
}

TEST_F(Events, StationsAndGuestsBringPoints) {
    auto& config = const_cast<GameConfig&>(DataManager::Live->GameConfig);
    const auto usual = std::pair(config.RateUpgradePoint, config.RateTipPoint);
    // At a rate of 1 every upgrade and every tip brings points, so the test needs no repeated
    // tries. Both rates are put back together at the end.
    config.RateUpgradePoint = config.RateTipPoint = 1;  // no luck is needed
    for (size_t i = 0; i < std::size(Runs); i++) {
        const auto& [event, when, points, icon, shop] = Runs[i];
        SCOPED_TRACE(EnumName(event));
        Open(when);
        // Each event gets another station, because the one from the round before has already been
        // raised past the level at which the upgrade is tried.
        Machines& station = *Registry::Machines.Values()[i];
        station.Unlock(false);
        while (station.Save()->Level < 18) station.Upgrade(false);
        Coins() = 1e12;
        CloseAll();
        station.OnClick();
        Driver::Pass(0.3);
        Driver::Tap("btnTip");
        // Read before the upgrade, since the text is a promise that is compared with what really
        // arrives.
        const std::string promised = Driver::Read("txtTip");
        const double before = Season::Of(event).Held(), diamonds = Diamonds();
        Driver::Tap("btnUpgrade");
        const double more = Season::Of(event).Held() - before;
        EXPECT_GT(more, 0);
        // The space in front keeps a 5 from being found at the end of 15. The same check follows
        // for the diamonds.
        EXPECT_THAT(promised, testing::HasSubstr(Format(" {0}", {more})));
        EXPECT_THAT(promised, testing::HasSubstr(Format(" {0}", {Diamonds() - diamonds})));
        Driver::Tap("UIUpgrade/btnClose");

        Registry::Stats.AddStat({Stat::TipChance, 1});
        const std::string tip = Utils::GetCurrency(points);
        ASSERT_TRUE(Driver::PassUntil([&] { return Driver::Sees(tip); }, 60));
        Driver::Find(tip).Get<TipPrb>()->Click();
        // Compared with the balance after the upgrade, so that the points of the upgrade can't
        // pass for those of the tip.
        EXPECT_GT(Season::Of(event).Held(), before + more);
    }
    std::tie(config.RateUpgradePoint, config.RateTipPoint) = usual;
}

TEST_F(Events, BalloonsOfTheSummerBringMelons) {
    Open(DateTime::Utc(2027, 1, 10));
    CloseAll();
    const Season& summer = Season::Of(EventType::HelloSummer);
    Give(CurrencyType::Diamond, 20);
    // These are totals and not single gifts. The first balloon is paid with an ad and brings 10
    // melons, the second costs the 20 diamonds given above and brings another 20, which makes 30.
    for (double melons : {10, 30}) {
        // Helpers send balloons, too.
        while (!Driver::Sees("UIPopupBallonSummer/btnWatch")) {
            CloseAll();
            ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("balloon/balloon"); }, 200));
            Driver::Pass(8);
            Picture("balloon");
            Touch(Driver::Find("balloon/balloon"));
            Driver::Pass(0.5);
        }
        Picture("balloon_popup");
        Driver::Tap(melons == 10 ? "btnWatch" : "btnBuy");
        Driver::Pass(0.5);
        EXPECT_EQ(summer.Held(), melons);
        EXPECT_FALSE(Driver::Sees("UIPopupBallonSummer/btnWatch"));
    }
    EXPECT_EQ(Diamonds(), 0);
    // Those that nobody taps fly away.
    CloseAll();
    Driver::Pass(300, 0.5);
    EXPECT_TRUE(Driver::PassUntil([] { return !Driver::Sees("balloon/balloon"); }, 60));
    // After the summer nobody pays for melons.
    MainGameScene::S()->Show<UIPopupBallonSummer>();
    // The offer is still open when the summer ends. It has to close by itself within a moment,
    // before anybody can pay.
    Driver::SetClock(summer.Ends().AddSeconds(1));
    Driver::Pass(0.2);
    EXPECT_FALSE(MainGameScene::S()->IsShow<UIPopupBallonSummer>());
}

TEST_F(Events, OneThatEndsDuringPlayPaysAndGivesWay) {
    Open(DateTime::Utc(2026, 12, 23));
    CloseAll();
    Give(CurrencyType::Point, 70);
    // The clock jumps beyond the end, but hardly any time has been played. For the first 12
    // seconds nothing may be paid or ended; only after ten more minutes of play is the new time
    // believed.
    Driver::SetClock(Season::Of(EventType::Easter).Ends().AddSeconds(5));
    Driver::Pass(12);
    EXPECT_EQ(Diamonds(), 0);  // so far ahead a clock may be wrong
    Driver::Pass(600, 0.5);
    EXPECT_EQ(Diamonds(), 3);
    EXPECT_TRUE(Driver::Sees("UILoot"));
    EXPECT_EQ(Records().RemoteConfig.CurrentEvent(), EventType::HelloSummer);
}

TEST_F(Events, WhoTapsInItsLastMomentFindsNothing) {
    Open(DateTime::Utc(2026, 12, 23));
    CloseAll();
    const Season& easter = Season::Of(EventType::Easter);
    // With two steps behind the player the button for digging appears. The steps are marked
    // directly, because how they were earned doesn't matter here.
    for (int step : {0, 1}) easter.Saved().BuySuccess(step);
    ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnDigging"); }, 3));
    MainGameScene::S()->Show<UIDigging>({EventType::Easter});
    Driver::SetClock(easter.Ends().AddSeconds(1));
    Driver::Pass(0.2);
    EXPECT_TRUE(MainGameScene::S()->Open().empty());
    // The view has closed already, but the button may stay for a moment longer. A tap in that gap
    // must open nothing, and a second later the button is gone.
    Driver::Tap("btnDigging");
    EXPECT_FALSE(MainGameScene::S()->IsShow<UIDigging>());
    Driver::Pass(1);
    EXPECT_FALSE(Driver::Sees("btnDigging"));
}

TEST_F(Events, ALessonOnAnEventThatIsOverHoldsUpNoOther) {
    taught = true;
    Open(DateTime::Utc(2026, 12, 23));
    const Season& easter = Season::Of(EventType::Easter);
    Give(CurrencyType::Point, easter.Saved().Target(0));
    ASSERT_TRUE(Driver::PassUntil([] { return Tutorials::S().Current() == Lesson::PointEvent; }, 20));
    // No time passes between the change of the clock and the tap, so the lesson is still pointing
    // at an icon whose event is over. It has to end there, or it would block those that wait
    // behind it.
    Driver::SetClock(easter.Ends().AddSeconds(1));
    Driver::Tap("btnEvent");
    EXPECT_EQ(Tutorials::S().Current(), 0);
}

TEST_F(Events, ThePointsOfADayAreHadOnce) {
    Open(DateTime::Utc(2026, 12, 23, 9));
    OpenEvent("btnEvent");
    const Season& easter = Season::Of(EventType::Easter);
    const auto calls = [](const char* button) { return Driver::Find(button).GetBelow<UINoti>()->IsNoti; };
    EXPECT_TRUE(calls("btnShop"));
    const Object& last = Driver::Find("lastMilestone");
    // Half the width from the middle is the right edge, and 140 back from there lies the price.
    // Touching it must give a short text and not open the view that introduces a special gift.
    Touch(CanvasPlace(last) + Vec2{last.Size.x / 2 - 140, 0});  // its price
    const float title = MainGameScene::S()->View<UIEasterPack>()->Area().y;
    EXPECT_GT(CanvasPlace(Driver::Find("toast")).y, title + 100);  // below it
    EXPECT_FALSE(Driver::Sees("UIIntroduceSpecial"));
    Driver::Tap("btnCollect");  // who has no points is led to the shop
    Driver::Pass(0.5);
    // Each ad brings 15 points, and the double tap counts as one. The 600 seconds make the next
    // one available and the mark on the button return. Three waits are half an hour, so from nine
    // o'clock the day stays the same.
    for (int ad = 1; ad <= 3; ad++) {
        EXPECT_TRUE(calls("btnShop")) << ad;
        Driver::Tap("cell0/btnWatch");
        Driver::Tap("cell0/btnWatch");  // not so fast
        Driver::Pass(1);
        Picture("ad" + std::to_string(ad));
        EXPECT_FALSE(calls("btnShop"));
        EXPECT_EQ(easter.Held(), 15 * ad);
        Driver::Pass(600, 0.1);
    }
    // A fourth ad on the same day brings nothing: the sum stays at 3 * 15 = 45.
    Driver::Tap("cell0/btnWatch");
    Driver::Pass(1);
    EXPECT_EQ(easter.Held(), 45);
    MainGameScene::S()->Hide<UIEventShop>();
    Driver::Pass(1);
    EXPECT_FALSE(calls("btnShop"));
    Driver::Tap("btnShop");
    Driver::Pass(0.5);
    Give(CurrencyType::Diamond, 40);
    Driver::Tap("cell1/btnBuy");
    Driver::Pass(1);
    // The 40 diamonds bought 100 points on top of the 45 from ads.
    EXPECT_EQ(easter.Held(), 145);
    EXPECT_EQ(Diamonds(), 0);
    EXPECT_EQ(Driver::Read("cell0/btnWatch"), "0/3");
    Driver::SetClock(DateTime::Utc(2026, 12, 24));
    Driver::Pass(2);
    EXPECT_EQ(Driver::Read("cell0/btnWatch"), "3/3");
}

TEST_F(Events, TheGiftsOfADayAreHadOnceAndWaitForThePlayer) {
    Open(DateTime::Utc(2026, 12, 24));
    const Season& easter = Season::Of(EventType::Easter);
    const auto calls = [](const char* button) { return Driver::Find(button).GetBelow<UINoti>()->IsNoti; };
    OpenEvent("btnEvent");
    EXPECT_TRUE(calls("btnDaily"));
    Driver::Tap("btnDaily");
    Driver::Pass(0.5);
    // The second round opens the view again and touches the same gift. The sum has to stay at 20.
    for (int i = 0; i < 2; i++) {
        Touch(Driver::Find("grid/cell0"));
        CloseAll();
        EXPECT_EQ(easter.Held(), 20);
        MainGameScene::S()->Show<UIEasterDaily>();
        Driver::Pass(0.5);
    }
    Touch(Driver::Find("grid/cell1"));  // that is for tomorrow
    EXPECT_EQ(Diamonds(), 0);
    CloseAll();
    // With no points to pour and today's gift taken, nothing is left that could put a mark on the
    // icon.
    Give(CurrencyType::Point, 0);
    Driver::Pass(1);
    EXPECT_FALSE(Driver::Sees("btnEvent/objNoti"));
    OpenEvent("btnEvent");
    EXPECT_FALSE(calls("btnDaily"));
    // Six days later the second gift is the next in line, although its own day has passed.
    // DayCurrent counts gifts taken and not days gone by, so it stands at 2 afterwards.
    Open(DateTime::Utc(2026, 12, 30));  // missed days are not lost
    CloseAll();
    EXPECT_TRUE(Driver::Sees("btnEvent/objNoti"));
    MainGameScene::S()->Show<UIEasterDaily>();
    Driver::Pass(0.5);
    Touch(Driver::Find("grid/cell1"));
    EXPECT_EQ(Diamonds(), 3);
    EXPECT_EQ(easter.Saved().DayCurrent, 2);
    // The second gift of the seventh day can still be taken later, and there are as many days as gifts.
    easter.Saved().DayCurrent = 14;
    Records().NextDay();
    // All fourteen gifts have had their day, so the new one brings none. Waits still has to be
    // true, because of the second gift of the seventh day.
    EXPECT_FALSE(easter.Saved().IsReceivableDaily);
    const double keys = Records().User.Keys[KeyType::Silver];
    EXPECT_TRUE(easter.Saved().Waits());
    for (int i = 0; i < 2; i++) {
        MainGameScene::S()->Show<UIEasterDaily>();
        Driver::Pass(0.5);
        Touch(Driver::Find("grid/cell7"));
        CloseAll();
        EXPECT_EQ(Records().User.Keys[KeyType::Silver], keys + 1);
    }
}

TEST_F(Events, NobodyPaysForPointsOfAnEventThatIsOver) {
    // The shop can be reached from the ladder and from the digging game, and it has to close at
    // the end of the event on both ways.
    for (bool digs : {false, true}) {
        Open(DateTime::Utc(2026, 12, 23));
        OpenEvent("btnEvent");
        if (digs) MainGameScene::S()->Show<UIMiniGameEaster>();
        Driver::Pass(0.5);
        Driver::Tap(digs ? "UIMiniGameEaster/btnShop" : "btnShop");
        // Three seconds are left. After one the shop must still be open, and after five in all it
        // must be closed.
        Driver::SetClock(Season::Of(EventType::Easter).Ends().AddSeconds(-3));
        Driver::Pass(1);
        EXPECT_TRUE(MainGameScene::S()->IsShow<UIEventShop>());
        Driver::Pass(4);
        EXPECT_FALSE(MainGameScene::S()->IsShow<UIEventShop>());
    }
}

TEST_F(Events, ChristmasIsPlayedForSocks) {
    Open(DateTime::Utc(2026, 12, 23));
    CloseAll();
    const Season& christmas = Season::Of(EventType::Noel_New);
    Give(CurrencyType::Sock, 15);
    // The date belongs to Easter, so no icon leads here. The view is shown directly and works on
    // its own ladder with socks.
    MainGameScene::S()->Show<UIHollyJollyPack>();
    Driver::Pass(0.5);
    Driver::Press("btnCollect");
    EXPECT_TRUE(Driver::PassUntil([&] { return christmas.CanTake(0); }, 10));
    Driver::Release();
    Driver::Tap("milestones/cell0/btnClaim");
    EXPECT_EQ(christmas.Held(), 0);
    EXPECT_EQ(Diamonds(), 3);
    Driver::Pass(0.5);
    CloseAll();
    MainGameScene::S()->Show<UIHollyJollyShop>();
    Driver::Pass(0.5);
    Driver::Tap("cell0/btnWatch");
    Driver::Pass(1);
    EXPECT_EQ(christmas.Held(), 8);
}

TEST_F(Events, DiggingFillsBasketsAndPaysOnce) {
    for (const auto& [event, when, points, icon, shop] : std::span(Runs).first(2)) {
        SCOPED_TRACE(EnumName(event));
        Open(when);
        CloseAll();
        const Digging& game = Digging::Of(event);
        Give(game.Shovel, 400);
        constexpr int basket = 2;  // for which there is a key
        // Set directly, so that the test begins with an empty basket of a known gift. The silver
        // key counted below is what a full one pays.
        game.Saved().Milestone = basket;
        auto* bed = MainGameScene::S()->Show<UIDigging>({event});
        Driver::Pass(0.5);
        EXPECT_FALSE(Driver::Sees("currencies"));
        Driver::Tap("btnShop");
        Driver::Pass(0.5);
        EXPECT_TRUE(Driver::Sees("currencies"));  // what is paid with can be seen
        Give(CurrencyType::Diamond, 30);
        Driver::Tap("cell1/btnBuy");
        Driver::Pass(0.5);
        // 400 were given and the 30 diamonds bought 10 more.
        EXPECT_EQ(game.Held(), 410);
        MainGameScene::S()->Hide<UIEventShop>();
        EXPECT_FALSE(Driver::Sees("currencies"));
        const double keys = Records().User.Keys[KeyType::Silver];
        int finds = 0;
        while (game.Saved().Milestone == basket) {
            // Found and the melons are noted before each search. The inner loop stops at a find,
            // or when the last find fills the basket, which moves Milestone on and sets Found back
            // to 0.
            const int found = game.Found();
            const double melons = Season::Of(event).Held();
            for (int plot = 0;
                 plot < Digging::Plots && game.Found() == found && game.Saved().Milestone == basket; plot++) {
                const double shovels = game.Held();
                DigAt(plot);
                // Opening a plot costs one shovel at most; it may also bring some, so the exact
                // number can't be expected.
                EXPECT_GE(game.Held(), shovels - 1);
                if (finds == 2 && plot == 8) Picture(std::string(EnumName(event)) + "_dig");
            }
            finds++;
            EXPECT_EQ(Season::Of(event).Held(), melons + 14);  // also from plots that were still closed
            if (finds == 1) {
                for (int plot = 0; plot < Digging::Plots; plot++) EXPECT_TRUE(bed->scene->IsOpen(plot));
                bed->Back();
                EXPECT_TRUE(bed->IsShow());  // first the find is shown
            }
            if (finds == 3) Picture(std::string(EnumName(event)) + "_dug");
            // Killed before the find is shown: it belongs to the player, and another board waits.
            if (finds == 2) {
                Open(DateTimeStatic::UtcNow());
                CloseAll();
                MainGameScene::S()->Show<UIDigging>({event});
            } else {
                ASSERT_TRUE(Driver::PassUntil([] { return MainGameScene::S()->IsShow<UIFoundIt>(); }, 4));
                // With the last find of a basket Back is pressed early. It must not skip the gift,
                // so btnGreat still has to appear.
                if (finds == game.Size)
                    MainGameScene::S()->View<UIFoundIt>()->Back();  // the gift comes first
                ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnGreat"); }, 8));
                Driver::Pass(1.2);
                Picture(std::string(EnumName(event)) + "_found" + std::to_string(finds));
                Driver::Tap("btnGreat");
            }
            Driver::Pass(0.5);
        }
        EXPECT_EQ(finds, game.Size);
        EXPECT_EQ(game.Found(), 0);
        EXPECT_EQ(Records().User.Keys[KeyType::Silver], keys + 1);
        MainGameScene::S()->Hide<UIDigging>();
        EXPECT_TRUE(MainGameScene::S()->IsShow<UIEventPack>());  // where the points are for
        // Shovels come back while the player is away, up to a few.
        Give(game.Shovel, 0);
        EXPECT_FALSE(game.Open(0));
        // With no shovels left this starts the waiting time. What the later calls add is counted
        // from here.
        game.Refill();
        Open(DateTimeStatic::UtcNow().AddSeconds(1300));
        game.Refill();
        EXPECT_GE(game.Held(), 2);
        Open(DateTimeStatic::UtcNow().AddSeconds(86400));
        game.Refill();
        // A whole day would bring far more, but the refill stops at 5.
        EXPECT_EQ(game.Held(), 5);
        // While the player digs they come one after the other.
        CloseAll();
        SkipTo(DateTimeStatic::UtcNow().AddSeconds(3600));
        MainGameScene::S()->Show<UIDigging>({event});
        Driver::Pass(0.5);
        int empty = 0;
        // Looks for a plot with neither a thing nor a reward. Opening it can't bring shovels back,
        // so the count goes from exactly 5 to 4.
        for (const auto& [id, plot] : game.Saved().Dictionary)
            if (plot.Egg < 0 && plot.Reward == LandPlotSave::Nothing) empty = id;
        game.Open(empty);
        game.Refill();
        EXPECT_EQ(game.Held(), 4);
        // Goes straight to the moment for which the next shovel is announced. With the view open
        // it has to arrive by itself, without a call to Refill.
        Driver::SetClock(game.Saved().TimeAddShovel);
        Driver::Pass(1);
        EXPECT_EQ(game.Held(), 5);
    }
}

TEST_F(Events, ABoardThatCantBeDugUpIsLaidAnew) {
    const Digging& game = Digging::Of(EventType::Easter);
    auto& board = game.Saved().Dictionary;
    game.Saved().ListEggs = {0, 1, 2, 3};
    // The draw is random, so a single one would prove little. With 0 to 3 already in the list,
    // each of the twenty has to be something else.
    for (int i = 0; i < 20; i++) EXPECT_GT(game.NextThing(), 3);  // no egg comes twice
    const Digging& beach = Digging::Of(EventType::HelloSummer);
    beach.Saved().ListEggs = {0, 3};
    // The things come in groups of three: 0 / 3 is group 0 and 3 / 3 is group 1, so the next one
    // has to be 6, 7 or 8.
    EXPECT_EQ(beach.NextThing() / 3, 2);  // its things come in their order
    beach.Saved().Save();
    // The three kinds of damage are a plot before the first, a plot just behind the last, and
    // things that lie in plots already open. They are wrapped in std::function because every
    // lambda has its own type and a list in braces needs a single one.
    for (const std::function<void()>& damage :
         {std::function([&] { board[-5].Reward = 1; }), std::function([&] { board[Digging::Plots]; }),
          std::function([&] {
              for (auto& [id, plot] : board)
                  if (plot.Egg >= 0) plot.Type = LandPlotType::Open;
          })}) {
        game.Lay();
        game.Saved().Fix();
        EXPECT_FALSE(board.Empty());
        // Checks that a fresh board survives Fix with the marks in place: the plots one Side
        // before and after a thing must carry MarkEgg. At the edge Find gives null and there is
        // nothing to check.
        for (const auto& [id, plot] : board)
            for (int beside : {id - Digging::Side, id + Digging::Side})
                if (const LandPlotSave* land = board.Find(beside); land && plot.Egg >= 0)
                    EXPECT_TRUE(land->MarkEgg);
        damage();
        game.Saved().Fix();
        EXPECT_TRUE(board.Empty());
    }
}

// Only a calendar from outside can bring that.
TEST_F(Events, BothGamesOfDiggingHaveAButtonWhileBothEventsRun) {
    RemoteValues::Keep(
        "EventLoop",
        R"({"StartDate":"01-05-2026 00:00:00","Events":[{"Name":"Easter","Duration":60}],)"
        R"("Specials":[{"Name":"HelloSummer","BeginDate":"01-05-2026 00:00:00","Duration":30}]})");
    // An event that runs keeps its slot even when the calendar changes, so both slots are emptied
    // before the game opens with the new one.
    EndEvents();
    Open();
    CloseAll();
    for (EventType event : {EventType::Easter, EventType::HelloSummer})
        for (int step : {0, 1}) Season::Of(event).Saved().BuySuccess(step);
    ASSERT_TRUE(
        Driver::PassUntil([] { return Driver::Sees("btnDigging") && Driver::Sees("btnDiggingSummer"); }, 3));
    Driver::Pass(1);                                  // the others make room
    EXPECT_TRUE(Driver::Sees("btnDigging/objNoti"));  // there are shovels
    const Digging& hunt = Digging::Of(EventType::Easter);
    Give(hunt.Shovel, 0);
    // The view for digging is closed, and still a shovel has to come once the waiting time is
    // over. The five seconds are a margin.
    EXPECT_TRUE(
        Driver::PassUntil([&] { return hunt.HasShovel(); }, DataManager::Live->GameConfig.TimeAddShovel + 5));
    // Both buttons lead to the same kind of view, so the event it was asked for tells whether the
    // right one opened.
    Driver::Tap("btnDiggingSummer");
    EXPECT_EQ(MainGameScene::S()->View<UIDigging>()->Asked.Event, EventType::HelloSummer);
}

TEST_F(Events, EachSlotCountsDownToItsOwnEnd) {
    Open(DateTime::Utc(2027, 2, 10));
    CloseAll();
    // Three seconds before the end the view can still be opened. After four more it has closed,
    // and the icon has gone with it.
    Driver::SetClock(Records().RemoteConfig.LastEventTime(EventType::Valentine).AddSeconds(-3));
    Driver::Pass(1);
    Driver::Tap("btnEventSpecial");
    EXPECT_TRUE(MainGameScene::S()->IsShow<UIValentinePack>());
    Driver::Pass(4);
    EXPECT_FALSE(MainGameScene::S()->IsShow<UIValentinePack>());
    EXPECT_FALSE(Driver::Sees("btnEventSpecial"));
}

// From the day on which the game opens its events.
TEST_F(Events, AYearOfTheCalendarHasAlwaysAnEventAndForgetsNothingEarned) {
    Open(DateTime::Utc(2026, 12, 13, 12));
    const RemoteConfigSave& remote = Records().RemoteConfig;
    std::set<EventType> seen;
    int64_t last = 0;
    for (int day = 0; day < 365; day++) {
        SkipTo(DateTime::Utc(2026, 12, 13, 12).AddDays(day));
        // Taken before Init, because that call pays for the event that has just ended.
        const double diamonds = Diamonds();
        EventLoop::Init();
        const EventType now = remote.CurrentEvent();
        ASSERT_TRUE(Season::Find(now)) << day;
        ASSERT_GT(remote.EventTime(), TimeSpan{}) << day;
        // The end is compared and not the kind of event, since it is the end that tells one turn
        // from the next even if the same event came twice in a row.
        if (const int64_t ends = Records().EventLoop.CurrentEventLastTime; ends != last) {
            EXPECT_FALSE(remote.EnableEvent()) << day;  // announced for a day
            const Season& season = Season::Of(now);
            EXPECT_EQ(season.Held(), 0) << day;
            EXPECT_EQ(season.Saved().Milestone, 0) << day;
            EXPECT_EQ(season.Saved().Collected(0), 0) << day;
            // The one before paid the three diamonds of its first step.
            if (last != 0) EXPECT_EQ(Diamonds(), diamonds + 3) << day;
            // One point more than the first step needs. At the change the step has to be paid,
            // while the extra point may not turn up in the next event, where Held must be 0.
            Give(CurrencyType::Point, season.Saved().Target(0) + 1);
            last = ends;
        }
        for (EventType type : {now, remote.CurrentEventSpecial()}) seen.insert(type);
    }
    EXPECT_THAT(seen,
                testing::IsSupersetOf({EventType::Easter, EventType::HelloSummer, EventType::Valentine}));
}

TEST_F(Events, WhoComesBackAfterTheEndSeesWhatThePointsWereWorth) {
    Open(DateTime::Utc(2026, 12, 23));
    // The player is away when the event ends. The 70 and the 90 pay for the first two steps, three
    // diamonds and a booster; the last 50 fill no step and are gone afterwards.
    Give(CurrencyType::Point, 70 + 90 + 50);
    Records().Easter.DayCurrent = 7;  // the second gift of the last day was not taken
    Records().Easter.Save();
    Open(DateTime::Utc(2027, 1, 4, 12));
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("UILoot"); }, 10));
    Driver::Pass(0.5);
    Picture("late");
    EXPECT_EQ(Diamonds(), 3);
    EXPECT_EQ(Records().User.Currency[CurrencyType::BoosterX2], 1);
    // The gift of the seventh day that was left lying is handed over too, together with the steps.
    EXPECT_EQ(Records().User.Keys[KeyType::Silver], 1);
    EXPECT_EQ(Records().User.Currency[CurrencyType::Point], 0);
    CloseAll();
    Driver::Tap("btnEvent");  // the next one is announced
    Driver::Pass(0.5);
    Picture("wait");
    EXPECT_TRUE(Driver::Sees("UIWaitEvent"));
}

// The computer has lost its time, and gets it back soon.
TEST_F(Events, AClockThatIsNotSetYetEndsNone) {
    Open(DateTime::Utc(2027, 1, 20));
    Give(CurrencyType::Point, 70);
    const int64_t ends = Records().EventLoop.CurrentEventLastTime;
    // First a clock that stands decades too early, then the right time an hour after the start.
    // Neither may move the end of the event or touch the points.
    for (DateTime now : {DateTime::Utc(1970, 1, 1), DateTime::Utc(2027, 1, 20, 1)}) {
        Driver::SetClock(now);
        EventLoop::Init();
        EXPECT_EQ(Records().EventLoop.CurrentEventLastTime, ends);
        EXPECT_EQ(Records().User.Currency[CurrencyType::Point], 70);
    }
}

TEST_F(Events, NoDamagedCalendarStopsTheGame) {
    // Each round damages the intact text kept by SetUp, not the result of the round before.
    // TearDown puts that text back.
    for (int i = 0; i < 3000; i++) {
        RemoteValues::Set("EventLoop", Damaged(calendar));
        EventLoop::Init();
    }
    Log::ClearErrors();  // of entries that can't be used
    Driver::Pass(1);
}

TEST_F(Events, AnOddCalendarLeavesTheSlotsAsTheyAre) {
    Open(DateTime::Utc(2026, 12, 23));
    // A copy and not a reference: Init writes to the same record, and a reference would only be
    // compared with itself.
    const EventLoopSave before = Records().EventLoop;
    // From no text at all, through broken JSON and an impossible date, to entries with a misspelt
    // name, a negative or huge duration, a huge countdown and a bare number. None of them may
    // change the event or its end.
    for (
        const char* text :
        {"", "{", "[]", "{}", R"({"StartDate":"99-99-2026 00:00:00","Events":[]})",
         R"({"StartDate":"20-12-2026 00:00:00","Events":[{"Name":"Eastr","Duration":22}]})",
         R"({"StartDate":"13-12-2026 00:00:00","Events":[{"Name":"Easter","Duration":-5},{"Name":"Pizza","Duration":5},
              {"Name":"Easter","Duration":99999999999999},{"Name":"Easter","Duration":1,"Countdown":90000},7]})"}) {
        RemoteValues::Set("EventLoop", text);
        EventLoop::Init();
        EXPECT_EQ(Records().EventLoop.CurrentEvent, before.CurrentEvent) << text;
        EXPECT_EQ(Records().EventLoop.CurrentEventLastTime, before.CurrentEventLastTime) << text;
    }
    Log::ClearErrors();
    // It changes while an event runs: the same one goes on to the end that the player was told.
    RemoteValues::Set("EventLoop",
                      R"({"StartDate":"20-12-2026 00:00:00","Events":[{"Name":"Easter","Duration":50}]})");
    EventLoop::Init();
    EXPECT_EQ(Records().EventLoop.CurrentEventLastTime, before.CurrentEventLastTime);
    // Odd numbers take nobody's turn.
    Records().EventLoop.CurrentEventLastTime = 0;
    // The slot was emptied, so this entry may take it. The countdown below zero must not hold the
    // event back: it runs at once and is enabled.
    RemoteValues::Set("EventLoop", R"({"StartDate":"01-01-1970 00:00:00","Events":[
        {"Name":"HelloSummer","Duration":99999999,"Countdown":-5}]})");
    EventLoop::Init();
    EXPECT_EQ(Records().RemoteConfig.CurrentEvent(), EventType::HelloSummer);
    EXPECT_TRUE(Records().RemoteConfig.EnableEvent());
}
