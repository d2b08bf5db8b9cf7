/*
 * Plays the handling of ads against a fake vendor and a clock that moves only through Driver. Kit
 * notes what is asked of it, and the tests compare those notes just before and just after a wait
 * should end. They cover repeated loading, growing waits, the path of an impression through its
 * wrappers, and the limits on interruptions and offers.
 */
#include "app/fixture.h"
#include "app/services/ads_manager.h"
#include "core/date_time.h"
#include "fake_ads.h"
#include "save/general_save.h"
#include "save/shop/rewards_ads_save.h"
#include "save/user_analytic_save.h"

namespace {
// Notes the first letter of each format to load and of each slot to bid for, so that a whole round
// reads as one short word.
struct Kit : FakeAds {
    std::string Asked;  // to load, since the last look
    // Stays unanswered until a test gives it, which lets the test decide when the vendor has
    // started.
    Answer<bool> Started;
    std::string Bids;
    Answer<bool> Initialize(const std::string&) override { return Started; }
    Answer<std::string> Bid(const std::string& slot) override {
        Answer<std::string> bid;
        // Answered at once, so no load has to wait for its bid.
        bid.Give("");
        Bids += slot[0];
        return bid;
    }
    void Load(AdFormat format, const std::string&, const std::string&) override {
        Asked += EnumName(format)[0];
    }
};

class AdsTest : public ScreensTest {
  protected:
    void SetUp() override {
        Driver::SetClock(DateTime::Utc(2026, 5, 4, 9));
        ScreensTest::SetUp();
        FakeAds::Use(kit);
        Driver::Pass(0.1);
    }
    void TearDown() override {
        // The manager outlives the test, and the function may hold references to its local
        // variables.
        AdsManager::S().OfferRemoveAds = {};
        Vendors::Get().Ads.reset();
        ScreensTest::TearDown();
    }
    // Reading also empties the note, so each look shows only what came since the last one.
    std::string Asked() { return std::exchange(kit->Asked, {}); }
    // How often one that comes by itself was shown and paid for.
    int Interrupt() {
        int paid = 0;
        AdsManager::S().ShowInterstitialAd({scene.Get(), [&] { paid++; }}, "I_RexmondAds");
        Driver::Pass(0.2);
        return paid;
    }
    std::shared_ptr<Kit> kit = std::make_shared<Kit>();
};
}  // namespace

TEST_F(AdsTest, AreAskedForAgainForAsLongAsItTakes) {
    auto tell = [&](AdNews news, const char* unit) { ::Tell(kit->OnNews, {.News = news, .Unit = unit}); };
    Driver::Pass(60);
    EXPECT_EQ(Asked(), "");  // the vendor has not started
    kit->Started.Give(true);
    for (int i = 0; i < 4; i++) {
        // Nothing after 1.9 seconds and everything after 2.1: the wait is two seconds, and the
        // failures do not lengthen it in any of the four rounds.
        Driver::Pass(1.9);
        EXPECT_EQ(Asked(), "");
        Driver::Pass(0.2);
        EXPECT_EQ(Asked(), "BIR");
        tell(AdNews::LoadFailed, "interstitial");
        tell(AdNews::LoadFailed, "rewarded");  // one wait serves all
    }
    // The first round bids for all three, and the other three rounds for the banner alone.
    EXPECT_EQ(kit->Bids, "birbbb");  // once, but for banners
    Driver::Pass(2.1);
    Asked();
    tell(AdNews::Closed, "interstitial");
    EXPECT_EQ(Asked(), "I");  // at once
    tell(AdNews::ShowFailed, "rewarded");
    EXPECT_EQ(Asked(), "R");
}

TEST_F(AdsTest, WaitLongerAndLongerWhenNoneSucceeds) {
    ExponentialCooldown strategy(3, 2);
    int asked = 0;
    strategy.OnRequest.AddListener({&strategy, [&] { asked++; }});
    // The waits are the powers of 2 up to the third, 2, 4 and 8, and then grow no more.
    for (double wait : {2., 4., 8., 8.}) {
        strategy.Request();
        // A second request during the wait neither prolongs it nor counts twice.
        strategy.Request();
        Driver::Pass(wait - 0.1);
        EXPECT_EQ(asked, 0) << wait;
        Driver::Pass(0.2);
        EXPECT_EQ(std::exchange(asked, 0), 1) << wait;
    }
}

// The callers hear of it first, then who measures, the outermost first.
TEST_F(AdsTest, EachImpressionIsTakenOutwards) {
    std::string told;
    struct Link : AdDecorator<AdFormat::RewardedVideo> {
        Link(AdLink<AdFormat::RewardedVideo> inner, char name, std::string& told) : AdDecorator(inner) {
            inner->OnImpressionSuccess.AddListener({this, [&told, name] { told += name; }});
        }
    };
    auto raw = std::make_shared<NullRewardVideoAdapter>();
    auto inner = std::make_shared<Link>(raw, 'f', told);
    auto outer = std::make_shared<Link>(inner, 'a', told);
    outer->OnImpressionSuccess.AddListener({outer.get(), [&] { told += 'c'; }});
    outer->OnRewarded.AddListener({outer.get(), [&](const AdPlacement& at) { told += at.Location; }});
    raw->OnImpressionSuccess.Raise({});
    // The listener on the outer link writes c, then a comes from the one on the inner link, then f
    // from the one on the raw adapter: the impression is passed on before each link takes its own
    // note.
    EXPECT_EQ(told, "caf");
    // The null adapter is never ready, yet showing it still pays the reward, here told by its
    // location.
    EXPECT_FALSE(outer->IsReady());
    outer->Show({"R"});
    EXPECT_EQ(told, "cafR");
}

TEST_F(AdsTest, NobodyIsInterruptedTwiceInAMinuteNorAfterAPurchase) {
    GeneralSave& general = DataManager::Save->General;
    EXPECT_EQ(Interrupt(), 1);
    EXPECT_EQ(DataManager::Save->UserAnalytic.AdsCount, 0);
    // Together with the 0.2 seconds inside Interrupt this makes 58.2, too early. A further 0.2 and
    // the 2 seconds below make 60.4, which is enough.
    Driver::Pass(58);
    EXPECT_EQ(Interrupt(), 0);
    EXPECT_EQ(kit->Shown.size(), 1u);
    EXPECT_FALSE(Driver::Sees("toast"));
    Driver::Pass(2);
    EXPECT_EQ(Interrupt(), 1);
    Driver::Pass(61);
    // More than a minute has gone by, so only the flag can be the reason. Either of the two is
    // enough to stop interruptions.
    for (bool* bought : {&general.Ads, &general.Reward}) {
        *bought = false;
        EXPECT_EQ(Interrupt(), 0);
        *bought = true;
    }
    EXPECT_EQ(kit->Shown.size(), 2u);
    kit->Ready = false;
    EXPECT_EQ(Interrupt(), 0);
    EXPECT_TRUE(Driver::Sees("toast"));
}

TEST_F(AdsTest, CanBeBoughtAwayAsTheGameSaysEveryFiveMinutes) {
    int offers = 0;
    bool sold = true;
    // Counts the call and answers false at first. That answer starts no pause, so the next ask may
    // offer again; after a true one the five minutes run.
    AdsManager::S().OfferRemoveAds = [&] { return offers++, !sold; };
    auto ask = [&] {
        AdsManager::S().ShowRewardedAd({scene.Get(), [] {}}, "R_Booster");
        Driver::Pass(1);
    };
    ask();
    sold = false;
    kit->Ready = false;  // also when there was none
    ask();
    EXPECT_EQ(offers, 2);
    // The offer was made a second earlier, so this ask comes after 298 seconds and the next after
    // 302, on either side of 300.
    Driver::Pass(297);
    ask();
    EXPECT_EQ(offers, 2);
    Driver::Pass(3);
    ask();
    EXPECT_EQ(offers, 3);
}
