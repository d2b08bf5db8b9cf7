/*
 * Checks which events reach the vendors, and with what values, by comparing the lines that a fake
 * vendor writes down. The records are set directly and then changed through the game's own calls,
 * so that only the latter are told. Told hands over the lines and forgets them, which is why it is
 * also called just to clear what the preparation caused.
 */
#include "app/services/analytics/analytics.h"

#include <gmock/gmock.h>

#include "app/fixture.h"
#include "app/services/ads_manager.h"
#include "app/services/analytics/adjust_manager.h"
#include "app/services/analytics/firebase_tracking_listener.h"
#include "app/services/device_manager.h"
#include "app/services/purchases/purchase_reward.h"
#include "app/services/purchases/purchase_service.h"
#include "core/lessons.h"
#include "core/observer.h"
#include "fake_ads.h"
#include "fake_analytics.h"
#include "save/map_save.h"
#include "save/purse/user_save.h"
#include "save/user_analytic_save.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
class AnalyticsTest : public ScreensTest {
  protected:
    void SetUp() override {
        ScreensTest::SetUp();
        // Given before the listener is added, so the tests begin with a vendor that has started.
        kit->Started.Give(true);
        scene->Host().Add<FirebaseTrackingListener>();
    }
    void TearDown() override {
        // Vendors and settings are shared by the whole process, and would carry over into the next
        // test.
        Vendors::Get() = {};
        AdjustAnalyticServiceSettings::Instance() = {};
        ScreensTest::TearDown();
    }
    std::vector<std::string> Told() { return kit->Told(); }
    std::shared_ptr<FakeAnalytics> kit = FakeAnalytics::Use();
};
}  // namespace

TEST_F(AnalyticsTest, KnowThePlayerAsOfEachEvent) {
    DatasaveManager& records = *DataManager::Save;
    records.Map.Zone = 3;
    records.Map.Level = 12;
    DeviceManager::S()->Id = "device";
    records.User.Currency[CurrencyType::Coin] = 12345678.4;
    records.User.Currency[CurrencyType::Diamond] = 7;
    records.UserAnalytic.OnlineTime = 12.5f;
    records.UserAnalytic.PurchaseRevenue = 4.99f;
    Analytics::Log(FirebaseTracking::start_level{Analytics::Level('_')});
    EXPECT_THAT(Told(), ElementsAre("start_level level=3_12"));
    // The event joins zone and level with the character it was given, the player's own record with
    // a dot. The online time of 12.5 loses its fraction, and a large sum is written with seven
    // digits and an exponent. Without a user id, the device stands in for the player.
    EXPECT_EQ(kit->Player, (std::map<std::string, std::string>{{"id", "device"},
                                                               {"player_id", "device"},
                                                               {"online_time", "12"},
                                                               {"iaa_count", "0"},
                                                               {"iap_count", "0"},
                                                               {"level", "3.12"},
                                                               {"iap_revenue", "4.99"},
                                                               {"remaining_gold", "1.234568E+07"},
                                                               {"remaining_gem", "7"}}));
    records.User.uId = "player";
    // A fresh answer that nobody has given yet: the vendor counts as not started. What is logged
    // meanwhile is dropped and not kept for later, as only day 2 arrives below.
    kit->Started = {};
    Analytics::Log(FirebaseTracking::happy_easter{1});  // the vendor is not there yet
    EXPECT_THAT(Told(), IsEmpty());
    kit->Started.Give(true);
    Analytics::Log(FirebaseTracking::happy_easter{2});
    EXPECT_THAT(Told(), ElementsAre("happy_easter day=2"));
    // The new user id replaces only player_id; id remains that of the device.
    EXPECT_EQ(kit->Player["id"], "device");
    EXPECT_EQ(kit->Player["player_id"], "player");
}

TEST_F(AnalyticsTest, HearOfImportantCurrenciesAndOfLessons) {
    UserSave& user = DataManager::Save->User;
    // Set directly, past AddCurrency, so that these amounts cause no events.
    user.Currency[CurrencyType::Diamond] = 10;
    user.Currency[CurrencyType::Water] = 12.5;
    Told();
    user.AddCurrency(CurrencyType::Coin, 100, "Shop", "Free");
    // Amounts are rounded up when told: 2.1 becomes 3, and the balance of 12.1 becomes 13.
    user.AddCurrency(CurrencyType::Diamond, 2.1, "Shop", "Free");
    user.AddCurrency(CurrencyType::Diamond, 0.4, "GrowthPack", "com.tavrin.zestoria.growth_vip_0");
    user.SubtractCurrency(CurrencyType::Water, 5, "Board", "Tree");
    PostEvent<EventID::StartTutorial>(Lesson::PointEvent);
    PostEvent<EventID::CompleteTutorial>(Lesson::PointEvent);
    PostEvent<EventID::StartTutorial>(Lesson::Hire);  // one of those that nobody asks for
    // The coins bring no line, nor do the diamonds whose source is a product. Water falls from
    // 12.5 to 7.5, told as 8. The first lesson is named differently at its start and at its end,
    // and the second not at all.
    EXPECT_THAT(Told(), ElementsAre("earn_resource item_category=Currency item_name=Diamond item_id=1 "
                                    "source=Shop source_id=Free value=3 remaining_value=13",
                                    "spend_resource item_category=Currency item_name=Water item_id=6 "
                                    "source=Board source_id=Tree value=5 remaining_value=8 "
                                    "event_universe=None",
                                    "start_tutorial tutorial_name=gameplay_none level=0.0",
                                    "complete_tutorial tutorial_name=gameplay level=0.0"));
}

TEST_F(AnalyticsTest, FollowAnAdFromTheTapToTheMoney) {
    // One name for each ad watched, in order; an empty one tells nothing. So the first ad brings
    // the first name, the second none, and the third the last.
    AdjustAnalyticServiceSettings::Instance().TrackingEngage = {"first", "", "third"};
    auto ads = FakeAds::Use();
    Driver::Pass(0.1);
    Told();
    auto watch = [&] {
        AdsManager::S().ShowRewardedAd({scene.Get(), [] {}}, "R_Booster");
        Driver::Pass(0.1);
    };
    watch();
    EXPECT_THAT(Told(), ElementsAre("ads_click source=R_Booster", "ads_reward source=R_Booster", "first"));
    for (int i = 0; i < 2; i++) watch();
    EXPECT_THAT(Told(), testing::Contains("third"));
    // A negative count must find no name in the list, while the click and the reward are told as
    // usual.
    DataManager::Save->UserAnalytic.AdsCount = -1;  // damaged
    watch();
    EXPECT_THAT(Told(), ElementsAre("ads_click source=R_Booster", "ads_reward source=R_Booster"));
    // Only the name from the list is held back on such a device; click and reward are still told.
    DeviceManager::S()->InBlackList = true;  // testers bring nobody anything
    watch();
    EXPECT_THAT(Told(), ElementsAre("ads_click source=R_Booster", "ads_reward source=R_Booster"));
    // One piece of news about money reaches both vendors, each in its own form, with the same
    // network and amount.
    Tell(ads->OnNews, {AdNews::Paid, "rewarded", "R_Booster", 0, "Bakery", 0.0125});
    EXPECT_THAT(Told(),
                ElementsAre("applovin_max_sdk paid by Bakery",
                            "ad_impression ad_platform=AppLovin ad_source=Bakery ad_unit_name=rewarded "
                            "ad_format=RewardedVideo ad_placement=R_Booster currency=USD "
                            "value=0.0125"));
    // With no ad ready the tap is still told, but no reward follows.
    ads->Ready = false;
    watch();
    EXPECT_THAT(Told(), ElementsAre("ads_click source=R_Booster"));
}

TEST_F(AnalyticsTest, HearOfAPurchaseFromOneWhoHasPaid) {
    PurchaseRewardFactory::CreateReward({.Product = "com.tavrin.zestoria.gem_0"})->Collect();
    const std::vector<std::string> told = Told();
    // Asserted and not merely expected, because the lines below read both entries.
    ASSERT_EQ(told.size(), 2u);  // what was bought is not earned as well
    EXPECT_THAT(told[0],
                testing::StartsWith("buy_resource item_category=Currency item_name=Diamond item_id=1 "
                                    "source=gem_0 source_id=com.tavrin.zestoria.gem_0 value="));
    // The balance told does not yet include what has just been bought.
    EXPECT_THAT(told[0], testing::EndsWith(" remaining_value=0"));
    EXPECT_EQ(told[1], "in_app_purchase product_id=com.tavrin.zestoria.gem_0");
    EXPECT_EQ(kit->Purchases, (std::vector<std::string>{"1", "1"}));
}
