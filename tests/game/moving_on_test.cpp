// From one restaurant to the next, and back after a break, as the player does it.
#include "app/screens/main_game_scene.h"
#include "core/date_time.h"
#include "core/tutorials.h"
#include "game/fixture.h"
#include "restaurant/floor/registries.h"
#include "save/boost_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/time_save.h"
#include "save/tutorial_save.h"
#include "save/upgrades_save.h"
#include "save/user_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
class MovingOn : public GameTest {
  protected:
    void SetUp() override {
        GameTest::SetUp();
        KnowFirstSteps();
    }
    static void BuildAll() {
        for (auto& [dish, station] : DataManager::Base->ZoneB.Level().Machine)
            Records().Machine->Get(dish) = {station.Milestone.back(), true, 0};
        auto& upgrades = *Records().Upgrade;
        for (size_t i = 0; i < upgrades.Bought.size(); i++) upgrades.Buy(static_cast<int>(i));
        Records().Save();
        Open();
    }
};
}  // namespace

TEST_F(MovingOn, AFinishedRestaurantLeadsToTheNextAndPaysOnce) {
    Records().Machine->Get(0).IsOpen = true;
    Records().Machine->Save();
    Open();
    Driver::Tap("btnMap");
    Driver::Pass(0.5);
    Picture("renovate");
    Driver::Tap("NextLevel");
    EXPECT_TRUE(Driver::Sees("toast"));
    BuildAll();
    Coins() = 139999;
    Driver::Tap("btnMap");
    Driver::Pass(0.5);
    Driver::Tap("NextLevel");
    EXPECT_FALSE(Driver::Sees("UIFinishLevel/NextLevel"));
    Records().User.AddCurrency(CurrencyType::Coin, 1, "Test", "");
    Driver::Pass(0.5);
    Picture("renovate_ready");
    Driver::Tap("btnClose");
    Driver::Pass(0.5);
    Picture("lesson");
    Driver::Tap("btnMap");
    Driver::Pass(0.5);
    Picture("lesson2");
    Driver::Tap("NextLevel");
    Driver::Pass(0.5);
    Picture("finish");
    Driver::Tap("UIFinishLevel/NextLevel");
    if (Driver::Sees("UIFinishLevel/NextLevel")) Driver::Tap("UIFinishLevel/NextLevel");
    Driver::Pass(5);
    EXPECT_EQ(Records().Map.Level, 1);
    Picture("welcome");

    // Killed before the welcome was closed.
    Open();
    auto keys = [] { return Records().User.Keys[KeyType::Wooden]; };
    const double before = keys();
    Driver::Tap("UIWelcomeLevel/Open");
    EXPECT_EQ(keys(), before + 1);
    Driver::Pass(0.8);
    Picture("chest");
    Open();
    EXPECT_FALSE(Driver::Sees("UIWelcomeLevel/Open"));
    EXPECT_EQ(keys(), before + 1);
}

TEST_F(MovingOn, WhatNobodyKeepsYetStaysDue) {
    Records().Map.Level = 1;
    ASSERT_TRUE(Records().Map.NextLevel());
    Records().Map.Due = {PotionData{DishCreativeType::Sour, 1}};
    Records().NextMap();
    Open();
    Driver::Tap("UIWelcomeLevel/Open");
    Open();
    EXPECT_FALSE(Driver::Sees("UIWelcomeLevel/Open"));
    EXPECT_EQ(Records().Map.Due.size(), 1u);
}

TEST_F(MovingOn, ABreakIsPaidAndDoubledByAnAd) {
    BuildAll();
    double before = Coins();
    Engine::SetPaused(true);
    Open(11);
    Picture("offline");
    double earned = Coins() - before;
    EXPECT_GT(earned, 0);
    ads->Next = FakeAds::Does::StaysSilent;
    Driver::Tap("UIOfflineReward/btnDouble");
    Driver::Pass(1);
    EXPECT_EQ(Coins(), before + earned);
    ads->Tell(AdNews::Closed);  // early
    ads->Next = FakeAds::Does::Rewards;
    Driver::Tap("UIOfflineReward/btnDouble");
    Driver::Pass(0.1);
    EXPECT_EQ(Coins(), before + 2 * earned);
    EXPECT_FALSE(Driver::Sees("UIOfflineReward/btnDouble"));
    Open(11);
    EXPECT_FALSE(Driver::Sees("UIOfflineReward/btnDouble"));
}

TEST_F(MovingOn, WhoIsKilledIsNotPaidForTheTimeInWhichHePlayed) {
    Driver::Pass(130, 0.1);
    EXPECT_LE(Records().Time->TimeOut().TotalSeconds(), 60);
}

TEST_F(MovingOn, AnAdDoublesTheProfitForAWhile) {
    auto profit = [] { return Registry::Stats[Stat::FoodProfit]; };
    const GameConfig& config = DataManager::Live->GameConfig;
    double length = config.TimeBooster * 60;
    ads->Ready = false;
    Driver::Tap("btnMultiplier");
    Driver::Pass(0.1);
    EXPECT_EQ(profit(), 1);
    ads->Ready = true;
    Driver::Tap("btnMultiplier");
    Driver::Pass(0.1);
    Picture("boost");
    EXPECT_EQ(profit(), 2);
    // It goes on while the game is closed, and more time can be added.
    Open();
    EXPECT_EQ(profit(), 2);
    for (int i = 0; i < config.MaxBooster; i++) {
        Driver::Tap("btnMultiplier");
        Driver::Pass(0.4);
    }
    EXPECT_EQ(profit(), 2);
    double left = Records().Multiplier->TimeBoost().TotalSeconds();
    EXPECT_NEAR(left, length * config.MaxBooster, 10);
    Records().Multiplier->LastTimeBoost = DateTimeStatic::UtcNow().AddSeconds(2);
    Driver::Pass(4);
    EXPECT_EQ(profit(), 1);
}

TEST_F(MovingOn, TheLessonOnBoostsGivesOne) {
    std::erase(Records().Tutorial.Complete, Lesson::Boost);
    Records().Tutorial.Save();
    Open();
    EXPECT_FALSE(Driver::Sees("btnMultiplier"));
    Tutorials::S().Init(Lesson::Boost);
    Driver::Pass(1);
    Picture("boost_lesson");
    Driver::Tap("btnMultiplier");
    Driver::Pass(0.1);
    EXPECT_EQ(Registry::Stats[Stat::FoodProfit], 2);
    Driver::Tap("btnMultiplier");  // twice
    EXPECT_TRUE(ads->Shown.empty());
    Driver::Pass(0.5);
    Driver::Tap("btnMultiplier");
    EXPECT_EQ(ads->Shown.size(), 1u);
}

TEST_F(MovingOn, ARefusedMergeLeadsToWhatItNeeds) {
    evtMergeHumanSuccessMax.Raise({1, 2});
    Driver::Pass(0.5);
    Picture("condition");
    Driver::Tap("UICondition/UpgradeBtn");
    Driver::Pass(1);
    EXPECT_TRUE(Driver::Sees("UIUnlock/btnUnlock"));
    evtMergeHumanSuccessMax.Raise({-1, 2});
    Driver::Pass(0.5);
    Driver::Tap("UICondition/UpgradeBtn");
    EXPECT_TRUE(Driver::Sees("UIRenovate/NextLevel"));
}
