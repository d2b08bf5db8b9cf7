/*
 * Runs the program from the title through several restaurants, with rooms built here in place of
 * the real ones. Each room holds the game's manager and a tenant who notes when it had to leave,
 * and the tests steer by taps, NextLevel and passing time. What they check is the order of a
 * change of restaurants, what survives it, and what happens when it cannot take place.
 */
#include <gtest/gtest.h>

#include "app/boot/game_manager.h"
#include "app/boot/main_game_manager.h"
#include "app/boot/program.h"
#include "app/screens/main_game_scene.h"
#include "app/services/purchases/purchase_reward.h"
#include "core/observer.h"
#include "platform/devices/driver.h"
#include "platform/devices/store.h"
#include "platform/world/engine.h"
#include "platform/world/time.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/map_save.h"

namespace {
// Stands in a restaurant, and remembers in which the farewell was said.
struct Tenant : Component {
    // Static, because it is read after the tenant itself has gone; -1 means that none has left
    // yet.
    static inline int Left = -1;
    void OnDisable() override { Left = DataManager::Save->Map.Level; }
};

// Lives longer than restaurants; hooked up once, before the first one.
struct Service : Component {
    int Ticks = 0, Events = 0, Waits = 0;
    // Hooks up in three ways, by tick, by event and by routine, so that each can be checked after
    // a change of restaurants.
    void OnCreate() override {
        Host().KeepAlive();
        tick.RegisterTick();
        RegisterListener<EventID::ChangeLanguage>({this, &Service::OnEvent});
        Routines::StartFor(this, Wait(), Segment::Real);
    }

  private:
    void Tick() { Ticks++; }
    void OnEvent() { Events++; }
    Routine Wait() {
        // The count rises when the routine resumes, so it tells the seconds that have fully
        // passed.
        for (;; Waits++) co_yield Seconds(1);
    }
    TickData tick{TimerType::RealtimeUpdate, 1, {this, &Service::Tick}};
};

class Boot : public testing::Test {
  protected:
    void SetUp() override {
        Log::ClearErrors();
        Store::Open("");
        Program::LoadContent();
        Program::Start([this](const std::string& name) {
            auto room = std::make_unique<Scenes::Source>();
            // Asked anew for each room, so a test can shut the way by changing Opens at any time.
            room->Prepare = [this] { return Opens; };
            // The name is copied, since building happens after the function that received it may
            // have returned.
            room->Build = [name](Object& root) {
                Object* game = Object::New("room " + name, &root);
                game->Add<MainGameManager>();
                Object::New("tenant", &root)->Add<Tenant>();
            };
            return room;
        });
    }
    void TearDown() override { Program::Stop(); }
    static void Play() {
        // A failure here leaves only this function; the test that called it goes on.
        ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnTap2Play"); }, 10));
        Driver::Tap("btnTap2Play");
        Driver::Pass(0.1);
    }
    bool Opens = true;
};
}  // namespace

TEST_F(Boot, TheTitleLeadsToTheRestaurantWhenThePlayerTaps) {
    Driver::Pass(2);
    EXPECT_TRUE(Driver::Sees("loadingBar") && !Driver::Sees("btnTap2Play"));
    // By now the loading is over, yet the title stays until somebody taps.
    Driver::Pass(10);
    EXPECT_EQ(Scenes::Active(), "Splash");
    Play();
    EXPECT_TRUE(Driver::Sees("room Zone0_0"));
    EXPECT_FALSE(Driver::Sees("title"));
    EXPECT_EQ(Log::Errors(), "");
}

TEST_F(Boot, AFinishedRestaurantIsLeftOnce) {
    Play();
    MapSave& map = DataManager::Save->Map;
    EXPECT_TRUE(MainGameManager::S()->NextLevel());
    // The second call during the change is refused, so the level rises by one and not by two.
    EXPECT_FALSE(MainGameManager::S()->NextLevel());
    Driver::Pass(1);
    EXPECT_EQ(map.Level, 1);
    EXPECT_EQ(Time::Scale(), 0);
    // Who stood there has left before its records ended; the screens cover the change.
    EXPECT_FALSE(Driver::Sees("tenant"));
    // The tenant still saw level 0 when it was disabled, though the record says 1 by now.
    EXPECT_EQ(Tenant::Left, 0);
    EXPECT_TRUE(Driver::Sees("loadingBar"));
    // Nobody leaves in the middle of it.
    Touch::Back();
    // The old scene is still the active one, behind the loading bar, and the back key does not
    // disturb the change.
    EXPECT_EQ(Scenes::Active(), "Zone0_0");
    Driver::Pass(3);
    EXPECT_TRUE(Driver::Sees("room Zone0_1"));
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_EQ(Log::Errors(), "");
}

TEST_F(Boot, WhereNoneCanBeEnteredThePlayerStays) {
    Play();
    Opens = false;
    MainGameManager::S()->NextLevel();
    Driver::Pass(5);
    EXPECT_TRUE(Driver::Sees("room Zone0_0"));
    EXPECT_EQ(DataManager::Save->Map.Level, 0);
    Opens = true;
    // The failed attempt must leave nothing behind that would refuse this one.
    EXPECT_TRUE(MainGameManager::S()->NextLevel());
    Driver::Pass(5);
    EXPECT_TRUE(Driver::Sees("room Zone0_1"));
}

TEST_F(Boot, PausingTwiceFreezesNothing) {
    Play();
    Time::SetScale(0.2f);
    MainGameManager::S()->Pause();
    // If the second pause took the current scale of 0 for the one to return to, Play would leave
    // the game standing still.
    MainGameManager::S()->Pause();
    MainGameManager::S()->Play();
    EXPECT_FLOAT_EQ(Time::Scale(), 0.2f);
}

TEST_F(Boot, AServiceWorksInEveryRestaurantAsInTheFirst) {
    auto* service = Object::New("service")->Add<Service>();
    Play();
    for (int level = 0; level < 3; level++) {
        if (level > 0) EXPECT_TRUE(MainGameManager::S()->NextLevel());
        Driver::Pass(5);
        ASSERT_TRUE(Driver::Sees("room Zone0_" + std::to_string(level)));
        // Cleared only after the change is over, so that what was counted on the way does not
        // matter.
        service->Ticks = service->Events = service->Waits = 0;
        PostEvent<EventID::ChangeLanguage>();
        // Slightly more than three seconds, so that the third tick surely falls within. One event
        // must count once: a service hooked up again in each restaurant would count more.
        Driver::Pass(3.01);
        EXPECT_EQ(service->Events, 1);
        EXPECT_EQ(service->Ticks, 3);
        EXPECT_EQ(service->Waits, 3);
    }
}

TEST_F(Boot, APurchaseEndsAdsAlsoAfterAChangeOfMaps) {
    Play();
    GameManager::KillAll();
    // Collected after KillAll, so the end of ads must not hang on anything that call removes.
    PurchaseRewardFactory::CreateReward({.Product = IdOf(PurchaseProductKey::Allprofit)})->Collect();
    EXPECT_FALSE(DataManager::Save->General.Ads);
}
