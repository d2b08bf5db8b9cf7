/*
 * Starts the game for a test on an empty store, a fixed random seed and a clock set by the test,
 * then drives it like a player, through named buttons and touches. SetUp ends with Open, and tests
 * call Open again to kill the game and start it on the same store. The stored progress is checked
 * before a restart or stop and begun anew after a start, so tests that change records directly
 * also save them. The purses are references into the live save, so a test can write to them.
 */
#pragma once
// The whole game, played from an empty store. Ads are answered by the test.
#include <gtest/gtest.h>

#include "app/boot/program.h"
#include "app/services/ads_manager.h"
#include "core/device_clock.h"
#include "core/lessons.h"
#include "fake_ads.h"
#include "picture.h"
#include "platform/devices/driver.h"
#include "platform/devices/store.h"
#include "platform/drawing/visual.h"
#include "platform/random.h"
#include "restaurant/floor/registries.h"
#include "restaurant/stations/machines.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "save/purse/user_save.h"
#include "save/shop/shop_save.h"
#include "save/tutorial_save.h"
#include "stored.h"
#include "zestoria.h"

class GameTest : public testing::Test {
  protected:
    void SetUp() override {
        Log::ClearErrors();
        Store::Open("");
        Random::Seed(7);
        // A static local is initialised once per process, so the load runs for the first test only
        // and later tests reuse its result.
        [[maybe_unused]] static bool loaded = (Zestoria::Load(), true);
        ads = FakeAds::Use();
        // The hook is moved out, which leaves the manager without it. The check keeps a later
        // SetUp, which finds the manager's hook empty, from overwriting the kept one.
        if (AdsManager::S().OfferRemoveAds)
            OfferRemoveAds = std::exchange(AdsManager::S().OfferRemoveAds, {});
        OpenPictures();
        Open();
    }
    void TearDown() override {
        stored.Expect();
        Program::Stop();
        EXPECT_EQ(Log::Errors(), "");
    }

    // The game is killed and started again.
    static void Open(int hour = 9) { Open(DateTime::Utc(2026, 5, 4, hour)); }
    static void Open(DateTime moment) {
        stored.Expect();
        Engine::Reset();
        Driver::SetClock(moment);
        Zestoria::Start();
        // A failed ASSERT returns from Open only. The tap and stored.Begin are then skipped, but a
        // test body that called Open goes on.
        ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnTap2Play"); }, 10));
        Records().Shop.ShowOffer = true;  // no offer covers what is tested
        Driver::Tap("btnTap2Play");
        Driver::Pass(0.5);
        stored.Begin();
    }
    // The time between was real: the clock is believed at once.
    static void SkipTo(DateTime moment) {
        Driver::SetClock(moment);
        // Both facts leave the store before DeviceClock::Begin, so it starts without an earlier
        // reading.
        ForgetClock();
        DeviceClock::Begin();
    }
    static void ForgetClock() {
        for (const char* fact : {"ClockSeen", "ClockDoubted"}) Store::Remove(fact);
    }
    static void Learn(int lesson) {
        Records().Tutorial.Complete.push_back(lesson);
        Records().Tutorial.Save();
    }
    static void Forget(int lesson) {
        // Learn appends without looking for duplicates, so all copies of the lesson are erased
        // here.
        std::erase(Records().Tutorial.Complete, lesson);
        Records().Tutorial.Save();
    }
    // Goes on as one who has learned the first steps.
    static void KnowFirstSteps() {
        for (int lesson : {Lesson::OpenStation, Lesson::RaiseStation, Lesson::BuyUpgrade, Lesson::RenovateA,
                           Lesson::Boost, Lesson::GiftBox, Lesson::Tasks, Lesson::RenovateB})
            Learn(lesson);
        // The lessons are saved one by one above, so this restart reads them from the store.
        Open();
    }
    static void KnowAllLessons() {
        for (int lesson = 1; lesson < 400; lesson++) Records().Tutorial.Complete.push_back(lesson);
        Records().Tutorial.Save();
    }
    // Has moved into this restaurant some time ago.
    static void LiveIn(int zone, int level) {
        Records().Map.Zone = Records().Map.OldZone = zone;
        Records().Map.Level = Records().Map.OldLevel = level;
        Records().Map.FirtsMap = false;
        Records().Map.Save();
    }
    static void OpenFirstStation() { Registry::Machines.Values().front()->Unlock(false); }
    // Of a new restaurant, once its show is over.
    static void OpenDoors() {
        ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("UIWelcomeLevel/Open"); }, 10));
        Driver::Tap("UIWelcomeLevel/Open");
        Driver::Pass(0.5);
    }
    static DatasaveManager& Records() { return *DataManager::Save; }
    static double& Coins() { return Records().User.Currency[CurrencyType::Coin]; }
    static double& Diamonds() { return Records().User.Currency[CurrencyType::Diamond]; }
    static void Touch(Vec2 at) {
        Touch::Press(at);
        Driver::Pass(0.05);
        Touch::Release(at);
        Driver::Pass(0.3);
    }
    static void Touch(const Object& object) { Touch(CanvasPlace(object)); }

    std::shared_ptr<FakeAds> ads;
    static inline StoredProgress stored;
    // Would cover whatever an ad has paid for.
    static inline std::function<bool()> OfferRemoveAds;
};
