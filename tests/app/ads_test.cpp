#include "app/fixture.h"
#include "app/services/ads_manager.h"
#include "core/date_time.h"
#include "fake_ads.h"
#include "save/general_save.h"
#include "save/rewards_ads_save.h"
#include "save/user_analytic_save.h"

namespace {
struct Kit : FakeAds {
    std::string Asked;  // to load, since the last look
    Answer<bool> Started;
    Answer<bool> Start() override { return Started; }
    void Load(AdFormat format) override { Asked += EnumName(format)[0]; }
};

class AdsTest : public ScreensTest {
  protected:
    void SetUp() override {
        Driver::SetClock(DateTime::Utc(2026, 5, 4, 9));
        ScreensTest::SetUp();
        Vendors::Get().Ads = kit;
    }
    void TearDown() override {
        AdsManager::S().OfferRemoveAds = {};
        Vendors::Get().Ads.reset();
        ScreensTest::TearDown();
    }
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

TEST_F(AdsTest, AreAskedForAgainAfterLongerAndLongerWaitsForAsLongAsItTakes) {
    AdService service;
    auto tell = [&](AdNews news, AdFormat format) { kit->OnNews({format, news, {}, {}, {}, {}, {}, {}}); };
    service.Start();
    Driver::Pass(60);
    EXPECT_EQ(Asked(), "");  // the vendor has not started
    kit->Started.Give(true);
    for (double wait : {2., 4., 8., 8., 8.}) {
        Driver::Pass(wait - 0.1);
        EXPECT_EQ(Asked(), "") << wait;
        Driver::Pass(0.2);
        EXPECT_EQ(Asked(), "BIRA") << wait;
        tell(AdNews::LoadFailed, AdFormat::Interstitial);
        tell(AdNews::LoadFailed, AdFormat::RewardedVideo);  // one wait serves all
    }
    Driver::Pass(8.1);
    Asked();
    tell(AdNews::Loaded, AdFormat::RewardedVideo);
    tell(AdNews::LoadFailed, AdFormat::Interstitial);
    Driver::Pass(2.1);
    EXPECT_EQ(Asked(), "BIRA");
    tell(AdNews::Closed, AdFormat::Interstitial);
    EXPECT_EQ(Asked(), "I");  // at once
}

TEST_F(AdsTest, NobodyIsInterruptedTwiceInAMinuteNorAfterAPurchase) {
    GeneralSave& general = DataManager::Save->General;
    EXPECT_EQ(Interrupt(), 1);
    EXPECT_EQ(DataManager::Save->UserAnalytic.AdsCount, 0);
    Driver::Pass(58);
    EXPECT_EQ(Interrupt(), 0);
    EXPECT_EQ(kit->Shown.size(), 1u);
    EXPECT_FALSE(Driver::Sees("toast"));
    Driver::Pass(2);
    EXPECT_EQ(Interrupt(), 1);
    Driver::Pass(61);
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
    Driver::Pass(297);
    ask();
    EXPECT_EQ(offers, 2);
    Driver::Pass(3);
    ask();
    EXPECT_EQ(offers, 3);
}
