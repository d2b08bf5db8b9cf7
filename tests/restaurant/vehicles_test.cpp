// Guests who come by car, and the traffic that passes.
#include <gtest/gtest.h>

#include "core/observer.h"
#include "platform/devices/driver.h"
#include "platform/world/engine.h"
#include "platform/world/time.h"
#include "platform/world/walk.h"
#include "restaurant/floor/upgrade_manager.h"
#include "restaurant/people/out_side.h"
#include "restaurant/people/vehicle.h"
#include "restaurant/watch.h"
#include "restaurant/world.h"
#include "save/datasave_manager.h"
#include "save/upgrades_save.h"
#include "tables/database_manager.h"

namespace {
// Builds a restaurant with drive-in stops on top of the real map and finds the cars among its
// guests.
class Vehicles : public testing::Test {
  protected:
    ~Vehicles() override { Engine::Reset(); }

    // A map whose only upgrade opens stops.
    static void Open(int stops) {
        BeginAnew({0, 3});
        // The tables are loaded once per process, so this change outlasts the test. A second call
        // still works: the entry that is left keeps its type, and find() meets it again.
        auto& upgrades = const_cast<LevelEntity&>(DataManager::Base->ZoneB.Level()).Upgrade;
        auto hire = std::ranges::find(upgrades, UpgradeType::Human, &UpgradeEntity::Type);
        upgrades = {*hire};
        upgrades[0].Desc = "Car";
        upgrades[0].Value = stops;
        EnterRestaurant();
        // The first station is opened and raised to its last level before the stops open, so that
        // cars find something to order.
        Machines* station = Registry::Machines.Values()[0];
        station->Unlock(false);
        while (!station->IsMaxLevel()) station->Upgrade(false);
        // Applies the upgrade to the running restaurant without noting it as bought, so it would
        // be gone after a new start.
        UpgradeManager::S()->Upgrade(0, false);
    }
    static std::vector<Vehicle*> Cars() {
        std::vector<Vehicle*> cars;
        for (auto& guest : Registry::Customers)
            if (auto* car = dynamic_cast<Vehicle*>(guest.Value)) cars.push_back(car);
        return cars;
    }
};
}  // namespace

TEST_F(Vehicles, LoseNothingInTheirLane) {
    Open(3);
    ExpectNothingLost(5);
}

TEST_F(Vehicles, LookAnotherWayAfterABend) {
    Open(1);
    Driver::Pass(0.1);
    // at() throws when no car has come, which ends the test here instead of at a bad pointer.
    Vehicle* car = Cars().at(0);
    Object* bend = Object::New("TriggerTurnVehicle");
    // The bend lies two units to the left of the car, on its way.
    bend->Place = car->Host().Position() - Vec2{2, 0};
    bend->Add<Area>();
    ASSERT_TRUE(Driver::PassUntil([&] { return car->Anim.Name == "Vehicle/CarVer"; }, 5));
    Driver::Pass(1);
    EXPECT_EQ(car->Data.Status, HumanStatus::Move);
    // It leaves a tip and makes room for the next one; and there are cars on later days, too.
    Registry::Stats.AddStat({Stat::TipChance, 1});
    const PositionTip& tip = *car->Dinner()->PosTip;
    EXPECT_TRUE(Driver::PassUntil([&] { return tip.CanReceive(); }, 60));
    // The Ref turns empty when the car is destroyed. The plain pointer would not show that, and it
    // must not be used after this wait.
    const Ref<Vehicle> first = car;
    EXPECT_TRUE(Driver::PassUntil([&] { return !first && !Cars().empty(); }, 60));
    // EnterRestaurant() reads the records again, so the upgrade has to be bought and stored first
    // to give the stop back.
    DataManager::Save->Upgrade->Buy(0);
    DataManager::Save->Upgrade->Save();
    EnterRestaurant();
    Driver::Pass(0.1);
    EXPECT_EQ(Cars().size(), 1u);
    EXPECT_EQ(Log::Errors(), "");
}

TEST(Traffic, CrossesTheStreetAndComesAgain) {
    BeginAnew();
    auto* street = Object::New("street")->Add<OutSideManager>();
    // Both spawns are due together, but the first knows nothing but boats, so the single vehicle
    // must be the taxi at height 3.
    street->Spawns = {{.Delay = 8, .Types = {OutSideType::Boat}, .Spawns = {{-6, 0}}},
                      {.Delay = 8, .Types = {OutSideType::Boat, OutSideType::Taxi}, .Spawns = {{-6, 3}}}};
    PostEvent<EventID::StartGameSuccess>();
    auto all = [&] { return street->Host().AllBelow<OutSide>(false); };
    // A round lasts 2 + 2.1 + 3.9 = 8 seconds, which is the delay, so the second begins with the
    // next taxi. From -6 to 0 in 2 seconds is 3 units a second; at 4.1 seconds it is beyond 6 and
    // has been removed.
    for (int round = 0; round < 2; round++) {
        Driver::Pass(2);
        ASSERT_EQ(all().size(), 1);  // no boats on this map
        Vec2 place = all()[0]->Host().Position();
        EXPECT_NEAR(place.x, 0, 0.2);
        EXPECT_EQ(place.y, 3);
        Driver::Pass(2.1);
        EXPECT_TRUE(all().empty());
        Driver::Pass(3.9);
    }
    EXPECT_EQ(Log::Errors(), "");
    Engine::Reset();
}
