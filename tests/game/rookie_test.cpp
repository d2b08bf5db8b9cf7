// What brings a new player back: seven days of missions, and gifts for watching ads.
#include <cmath>

#include "app/blocks/gift_pass.h"
#include "app/hud/ui_main_game.h"
#include "app/hud/ui_noti.h"
#include "app/screens/main_game_scene.h"
#include "core/date_time.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "features/rookie/missions.h"
#include "game/fixture.h"
#include "platform/world/time.h"
#include "save/events/rookie_save.h"
#include "save/map_save.h"
#include "save/shop/rewards_ads_save.h"
#include "tables/database_manager.h"

namespace {
class Rookie : public GameTest {
  protected:
    void SetUp() override {
        // The lessons are learnt except Lesson::Rookie, which the tests mark themselves when the
        // event is to begin.
        GameTest::SetUp();
        LiveIn(0, 1);
        for (int lesson : {Lesson::Hire, Lesson::Tip, Lesson::Rexmond, Lesson::Hats}) Learn(lesson);
        KnowFirstSteps();
        Driver::Pass(1);
    }
    // The live record, not a copy: what a test writes here is what the game reads.
    static RookieSave& Saved() { return Records().Rookie; }
    // Opens the game again with the clock moved on from where it stands now, so calls add up and a
    // negative number goes back. Windows that open by themselves are hidden, as they would cover
    // the buttons.
    static void Later(double days) {
        Open(DateTimeStatic::UtcNow().AddSeconds(days * 86400));
        Driver::Pass(0.5);
        // Goes through a copy, because hiding a view can change the list of open ones.
        for (const Ref<UIView>& view : std::vector(MainGameScene::S()->Open())) view->Hide();
        Driver::Pass(0.5);
    }
};
}  // namespace

// One long story: each part builds on the points, missions and clock that the parts before it left
// behind, so the order can't be changed.
TEST_F(Rookie, MissionsPayOncePointsBringGiftsAndItEnds) {
    EXPECT_FALSE(Driver::Sees("btnRookie"));
    Tutorials::S().Mark(Lesson::Rookie);
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("UIRookie"); }, 10));
    Driver::Pass(0.5);
    Picture("first");
    Touch(Driver::Find("UIRookie/tabs/cell1"));
    // The second day begins a day after the start, and the moments already played take it just
    // below 24 hours.
    EXPECT_EQ(Driver::Read("toast"), "Opens in 23 h 59 min");
    // The badge is lit, though a window may hide the button.
    const auto calls = [] { return UIMainGame::S()->Find("btnRookie")->Host().Get<UINoti>()->IsNoti; };
    EXPECT_TRUE(calls());
    double before = Diamonds();
    EXPECT_TRUE(Driver::Sees("UIRookie/tabs/cell0/objNoti"));
    // Progress arrives between press and release, which may redraw the list under the finger. The
    // claim must still count, and the next tap then finds the second mission in the same cell.
    Driver::Press("dsv/cell0/btnClaim");               // for coming by, and finishing a map
    Saved().Tracking(RookieMissionType::Customer, 1);  // guests are served meanwhile
    Driver::Release();
    Driver::Tap("dsv/cell0/btnClaim");
    Driver::Pass(1);
    // The two claims bring 20 points and 10 diamonds together.
    EXPECT_EQ(Saved().Point, 20);
    EXPECT_EQ(Diamonds(), before + 10);
    Picture("claimed");
    EXPECT_FALSE(Driver::Sees("UIRookie/tabs/cell0/objNoti"));
    EXPECT_TRUE(calls());  // for a gift
    // Kept as a place because it is touched twice, and the second touch must give nothing more.
    const Vec2 gift = CanvasPlace(Driver::Find("UIRookie/rewards")) + Vec2{-330, 90};
    Touch(gift);
    // The boosters are credited with the touch itself, before the chest is opened.
    EXPECT_EQ(Records().User.Currency[CurrencyType::BoosterX2], 2);
    EXPECT_FALSE(calls());
    Driver::Pass(1);
    Driver::Tap("btnOpenChest");
    Driver::Pass(1.5);
    Picture("gift");
    EXPECT_EQ(Driver::Read("UILootOpen/card"), "Double profit, 2 × 10 min");
    Driver::Tap("btnCollect");
    Driver::Pass(1);
    Touch(gift);
    EXPECT_EQ(Records().User.Currency[CurrencyType::BoosterX2], 2);
    // The button of an unfinished mission leads to where it can be done: here to a window with an
    // ad, below by closing the list so that guests can be served.
    Driver::Tap("dsv/cell0/btnInProgress");  // to watch an ad
    Driver::Pass(0.5);
    EXPECT_TRUE(Driver::Sees("UIOperation/btnAds"));
    Driver::Tap("UIOperation/btnClose");
    Driver::Pass(0.5);
    Driver::Tap("dsv/cell1/btnInProgress");  // to serve guests
    Driver::Pass(0.5);
    EXPECT_FALSE(Driver::Sees("UIRookie/tabs"));

    // No comparison with NaN is true, so the check for at least 0 after reopening proves that the
    // value was replaced.
    Saved().Mission[RookieMissionType::Customer] = std::nan("");  // damaged
    Saved().Save();
    // It is now the third day, shown as D3, but Checkin is 2, since it counts days with a visit
    // and not days gone by.
    Later(2.1);  // two days: a first visit on the second one
    EXPECT_EQ(Saved().Mission[RookieMissionType::Checkin], 2);
    EXPECT_GE(Saved().Mission[RookieMissionType::Customer], 0);
    Driver::Tap("btnRookie");
    Driver::Pass(0.5);
    Picture("third");
    EXPECT_EQ(Saved().Mission[RookieMissionType::Checkin], 2);  // once a day
    EXPECT_EQ(Driver::Read("UIRookie/tabs").find("D3") != std::string::npos, true);
    // Set by hand to reach the second gift, whose place the pass itself works out from index 1.
    Saved().Point = 50;
    const double keys = Records().User.Keys[KeyType::Silver];
    const Object& pass = Driver::Find("UIRookie/rewards");
    Touch(CanvasPlace(pass) + pass.Get<UIGiftPass>()->PlaceOf(1));
    EXPECT_EQ(Records().User.Keys[KeyType::Silver], keys + 1);
    // 0 is the index of the first country here and not an empty count, so the mission has to be
    // complete.
    Saved().Mission[RookieMissionType::CompleteZone] = 0;  // the first country
    EXPECT_TRUE(
        Missions::Of(*DataManager::Base->RookieMission.Dictionary.Find(RookieMissionType::CompleteZone), 6)
            .Complete());
    // Builds the mission anew from the table with each call, so it sees what was changed in the
    // record just before.
    const auto done = [](RookieMissionType type, int day) {
        return Missions::Of(*DataManager::Base->RookieMission.Dictionary.Find(type), day).Complete();
    };
    EXPECT_FALSE(done(RookieMissionType::UpgradeEquipment, 5));  // three pieces
    Saved().Equipment[2] = 3;
    EXPECT_TRUE(done(RookieMissionType::UpgradeEquipment, 5));
    EXPECT_FALSE(done(RookieMissionType::CompleteLevelInZone, 6));
    Saved().Mission[RookieMissionType::CompleteLevelInZone] = 10000;  // a map of the second country
    EXPECT_TRUE(done(RookieMissionType::CompleteLevelInZone, 6));
    Saved().Save();
    // The two moves cancel out. A visit at an earlier date must not end the event or lose it.
    Later(-5);  // a clock that was wrong
    Later(5);
    EXPECT_TRUE(Driver::Sees("btnRookie"));
    const double days = Saved().Mission[RookieMissionType::Checkin];
    // Only the clock moves and the game isn't opened again, so the running game has to notice the
    // new day by itself.
    Driver::SetClock(DateTimeStatic::UtcNow().AddDays(1));  // the game stays open
    Driver::Pass(61, 0.5);
    EXPECT_EQ(Saved().Mission[RookieMissionType::Checkin], days + 1);
    // Taken before the jump, so that the diamonds paid out at the end are counted.
    before = Diamonds();
    // The moves add up to about 12 days since the start, 2.1 - 5 + 5 + 1 + 9, which is past the
    // seven days of the event.
    Later(9);
    EXPECT_FALSE(Driver::Sees("btnRookie"));
    // What was reached is paid once.
    Driver::Pass(70, 0.5);
    EXPECT_GT(Diamonds(), before);
    // Neither a mission nor a gift is left waiting, so nothing can be paid a second time.
    EXPECT_FALSE(Missions::Waits(0) || Missions::GiftWaits());
}

TEST_F(Rookie, AnAdPaysThreefoldForTheMissionThatWasClaimed) {
    Store::Set("ab_7_days_key", "c");
    Tutorials::S().Mark(Lesson::Rookie);
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("UIRookie"); }, 10));
    Saved().Tracking(RookieMissionType::Customer, 100);
    Driver::Pass(0.5);
    const double before = Diamonds();
    // The ad reports nothing by itself, which leaves time to change the list before the test tells
    // how it went.
    ads->Next = FakeAds::Does::StaysSilent;
    Driver::Tap("dsv/cell2/btnClaim");
    Driver::Pass(0.5);
    Picture("threefold");
    Driver::Tap("UIRookieClaimReward/btnWatch");
    // The reward must go to the mission that was claimed, not to whatever now stands in its cell.
    Saved().Tracking(RookieMissionType::Ads, 1);  // another one takes its place in the list
    ads->Tell(AdNews::Rewarded);
    ads->Tell(AdNews::Closed);
    Driver::Pass(1);
    // Three times the mission's 5 diamonds.
    EXPECT_EQ(Diamonds(), before + 15);
    EXPECT_TRUE(Saved().Received.Has(RookieMissionType::Customer));
}

TEST_F(Rookie, AdsBringGiftsAnewEveryDay) {
    // Saved before Later(), which opens the game again and builds it from the records.
    Records().Map.Level = 2;
    Records().Map.OldLevel = 2;
    Records().Map.Save();
    KnowAllLessons();
    Later(0.01);
    // Used on after the game was opened again, so it relies on the record staying in the same
    // place.
    RewardsAdsSave& saved = Records().RewardsAds;
    EXPECT_TRUE(Driver::Sees("btnRewardsAds/objNoti"));  // never opened
    // Four boosts, each with an ad, fill the points for the first gift.
    for (int i = 0; i < 4; i++) {
        Driver::Tap("btnBoost");
        Driver::Pass(1);
    }
    EXPECT_EQ(saved.Point, 4);
    Driver::Tap("btnRewardsAds");
    Driver::Pass(0.5);
    Picture("ads");
    const double before = Diamonds(), keys = Records().User.Keys[KeyType::Wooden];
    Driver::Tap("UIRewardsAds/btnClaim");
    Driver::Pass(1);
    Picture("ads_got");
    EXPECT_EQ(Diamonds(), before + 2);
    EXPECT_EQ(Records().User.Keys[KeyType::Wooden], keys + 1);
    Driver::Tap("UILoot/Collect");
    EXPECT_FALSE(Driver::Sees("btnRewardsAds/objNoti"));
    // A second tap on the same button must leave diamonds and keys as they were.
    Driver::Tap("UIRewardsAds/btnClaim");
    EXPECT_EQ(Diamonds(), before + 2);
    EXPECT_EQ(Records().User.Keys[KeyType::Wooden], keys + 1);
    Later(1);
    EXPECT_EQ(saved.Point, 0);
    EXPECT_TRUE(saved.Rewarded.empty());

    // What waited yesterday calls nobody today.
    saved.Point = 4;
    // The points were written directly, so the event has to be sent by hand for the badge to
    // follow.
    PostEvent<EventID::TrackingRewardsAds>();
    EXPECT_TRUE(Driver::Sees("btnRewardsAds/objNoti"));
    Records().NextDay();
    EXPECT_FALSE(Driver::Sees("btnRewardsAds/objNoti"));

    // A day also passes while the computer sleeps, and after its clock was put back by a month.
    for (double days : {1., -30., 1.}) {
        // Filled anew in each round, so that a reset can be told from points that were simply gone
        // already.
        saved.Point = 4;
        Driver::SetClock(DateTimeStatic::UtcNow().AddDays(days));
        // The sleep clock moves on by a day only when the date goes forward. The value is fixed
        // when the function is made, so it doesn't grow with each call.
        if (days > 0) Time::SetSleepClock([slept = Time::Slept() + 86400] { return slept; });
        // Losing and regaining the focus stands for the computer waking up.
        Engine::SetFocus(false);
        Engine::SetFocus(true);
        Driver::Pass(2);
        // Going back 30 days keeps the points. The last round ends 28 days before the start, 1 -
        // 30 + 1, and still counts as a new day.
        EXPECT_EQ(saved.Point, days > 0 ? 0 : 4);
    }
}
