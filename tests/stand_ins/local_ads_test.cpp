/*
 * Follows a rewarded advertisement from the request to the payment. Ask hands AdsManager the scene
 * and a callback that raises earned; the tests then let time pass and look at that count, the
 * toast and the advertisement on the screen. Some run on the LocalAds put in by SetUp, others swap
 * in FakeAds to decide themselves what the vendor reports.
 */
#include "stand_ins/local_ads.h"

#include "app/fixture.h"
#include "app/services/ads_manager.h"
#include "fake_ads.h"
#include "platform/world/engine.h"
#include "save/general_save.h"
#include "save/user_analytic_save.h"
#include "stand_ins/ui_advertisement.h"

namespace {
class Ads : public ScreensTest {
  protected:
    void SetUp() override {
        ScreensTest::SetUp();
        Vendors::Get().Ads = std::make_shared<LocalAds>();
        AdsAlone::Instance();
        Driver::Pass(6);  // until one is loaded
    }
    void TearDown() override {
        Vendors::Get().Ads.reset();
        ScreensTest::TearDown();
    }
    void Ask() {
        AdsManager::S().ShowRewardedAd({scene.Get(), [this] { earned++; }}, "R_Booster");
    }
    // A count and not a flag, so that a reward paid twice shows as 2.
    int earned = 0;
};
}  // namespace

TEST_F(Ads, WatchedToTheEndOneIsPaidOnce) {
    Ask();
    EXPECT_TRUE(Driver::Sees("UIAdvertisement/btnClose"));  // nothing else can be tapped from now on
    EXPECT_FALSE(AdsManager::S().IsRewardedAdReady());
    Driver::Pass(4);
    Picture("advertisement");
    EXPECT_EQ(earned, 0);
    Driver::Pass(4);
    EXPECT_EQ(earned, 1);
    EXPECT_FALSE(Driver::Sees("UIAdvertisement/btnClose"));
    EXPECT_EQ(DataManager::Save->UserAnalytic.AdsCount, 1);
    // Time enough for a second payment to show, should one come late.
    Driver::Pass(10);
    EXPECT_EQ(earned, 1);
}

TEST_F(Ads, WhoBreaksOneOffGetsNothingAndMayTryAgain) {
    Ask();
    Driver::Pass(2);
    Driver::Tap("UIAdvertisement/btnClose");
    Driver::Pass(0.1);
    Ask();  // the next one is still loading
    Driver::Pass(0.1);
    EXPECT_TRUE(Driver::Sees("toast"));
    // Lets the next one load, and shows that the one broken off is not paid later either.
    Driver::Pass(10);
    EXPECT_EQ(earned, 0);
    Ask();
    Driver::Pass(8);
    EXPECT_EQ(earned, 1);
}

TEST_F(Ads, OneThatGoesWithItsRestaurantLeavesRoomForTheNext) {
    Ask();
    Driver::Pass(1);
    // Goes without its close button being tapped; the manager must still become free for the next
    // request.
    scene->Host().GetBelow<UIAdvertisement>()->Host().Destroy();
    Driver::Pass(9);
    EXPECT_EQ(earned, 0);
    Ask();
    Driver::Pass(9);
    EXPECT_EQ(earned, 1);
}

TEST_F(Ads, EachIsPaidToWhoAskedForIt) {
    int later = 0;
    Ask();
    // Has a counter of its own, so a reward given to the wrong caller would be seen. The request
    // is turned away with a toast and not kept for later.
    AdsManager::S().ShowRewardedAd({scene.Get(), [&] { later++; }}, "R_Booster");  // while the first one runs
    Driver::Pass(0.1);
    EXPECT_TRUE(Driver::Sees("toast"));
    Driver::Pass(9);
    EXPECT_EQ(earned, 1);
    EXPECT_EQ(later, 0);
}

// A kit may have the next one loaded while one runs, and report more than it should.
TEST_F(Ads, NoVendorPaysTwiceOrForAVideoThatWasBrokenOff) {
    auto kit = FakeAds::Use();
    // The kit reports nothing by itself, so the news below arrive exactly in the order of each
    // case.
    kit->Next = FakeAds::Does::StaysSilent;
    using enum AdNews;
    struct {
        std::vector<AdNews> News;
        int Earned;
        bool Toast;
    } cases[] = {{{Opened, Rewarded, Rewarded, Closed}, 1, false},
                 {{Opened, Closed, Rewarded}, 0, false},
                 {{ShowFailed}, 0, true}};
    for (const auto& [news, paid, toast] : cases) {
        earned = 0;
        Driver::Pass(10);  // earlier toasts are gone
        Ask();
        EXPECT_FALSE(AdsManager::S().IsRewardedAdReady());
        for (AdNews one : news) kit->Tell(one);
        Driver::Pass(0.1);
        EXPECT_EQ(earned, paid);
        EXPECT_EQ(Driver::Sees("toast"), toast);
        EXPECT_TRUE(AdsManager::S().IsRewardedAdReady());
    }
    // All three requests reached the kit, so none was held up by the case before it.
    EXPECT_EQ(kit->Shown.size(), 3u);
}

TEST_F(Ads, WhoBoughtThemAwayGetsTheRewardAtOnce) {
    DataManager::Save->General.Reward = false;
    Ask();
    // The reward waits for the next engine step, so both taps fall before it and must still give
    // only one.
    Ask();  // tapped twice
    EXPECT_EQ(earned, 0);
    Engine::Step();
    EXPECT_EQ(earned, 1);
    EXPECT_FALSE(Driver::Sees("UIAdvertisement"));
    EXPECT_EQ(DataManager::Save->UserAnalytic.AdsCount, 0);
}

TEST_F(Ads, OneThatStaysSilentDoesNotKeepOthersAwayForEver) {
    auto ads = FakeAds::Use();
    ads->Next = FakeAds::Does::StaysSilent;
    Ask();
    // The kit would pay from now on, but the silent one still blocks this second request. Only
    // after the long wait does a third get through, and it alone is paid.
    ads->Next = FakeAds::Does::Rewards;
    Ask();
    Driver::Pass(121);
    EXPECT_EQ(earned, 0);
    Ask();
    Driver::Pass(1);
    EXPECT_EQ(earned, 1);
}
