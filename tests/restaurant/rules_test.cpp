// Rules that no running restaurant shows clearly enough.
#include <gmock/gmock.h>

#include "platform/devices/driver.h"
#include "platform/world/engine.h"
#include "restaurant/floor/ui_progress.h"
#include "restaurant/stations/station_visual.h"
#include "restaurant/world.h"
#include "save/staff/humans_save.h"
#include "save/staff/special_save.h"
#include "tables/datalive_manager.h"

using testing::Each;
using testing::ElementsAre;

namespace {
// Empties the world after a test, also when an ASSERT has ended it early, because the destructor
// runs either way. The plain pointers that a test holds are meant for its own body.
struct Rules : testing::Test {
    ~Rules() override { Engine::Reset(); }
};

// Only listens to what he gets.
struct Diner : Customer {
    // Collects dish ids over several calls in the order they came, until a test clears it. The two
    // maxima below are not reset, so a test that reads them needs a new Diner.
    std::vector<int> Ordered;
    size_t MostDishes = 0;
    int MostPortions = 0;  // of one dish
    void OrderComplete(const std::vector<DishPtr>& dishes) override {
        for (const DishPtr& dish : dishes) {
            Ordered.push_back(dish->Id);
            MostPortions = std::max(MostPortions, dish->Amount);
        }
        MostDishes = std::max(MostDishes, dishes.size());
    }
};

// Returns the component, not the object that carries it. The caller does not delete it.
template <class T>
T* Add(const std::string& name) {
    return Object::New(name)->Add<T>();
}
}  // namespace

TEST_F(Rules, DishesAreOrderedInTheTurnOfTheirCookingSpots) {
    Restaurant{.Tables = 0, .Stations = 2}.Open();
    Engine::Step();
    evtOpenMachine.Raise(1);  // the second station gets another spot
    auto* diner = Add<Diner>("diner");
    // A round gives a station as many turns as it has spots: one for dish 0 and two for dish 1, so
    // 0, 1, 1. Six calls make two whole rounds, after which the turn is at dish 0 again.
    for (int i = 0; i < 6; i++) PositionManager::S()->CustomerOrder(diner);
    EXPECT_THAT(diner->Ordered, ElementsAre(0, 1, 1, 0, 1, 1));

    diner->Ordered.clear();
    // With a share this near to 1, six orders out of six go to dish 0 and the turns no longer
    // matter.
    PositionManager::S()->IncreaseOrder({0, 0.9999f});
    PositionManager::S()->IncreaseOrder({0, 0.5f});  // adds nothing
    for (int i = 0; i < 6; i++) PositionManager::S()->CustomerOrder(diner);
    EXPECT_THAT(diner->Ordered, Each(0));

    diner->Ordered.clear();
    // One decrease brings the turns back, although there were two increases. The expected 0, 1, 1
    // is a round from its start.
    PositionManager::S()->DecreaseOrder({0, 0.9999f});
    for (int i = 0; i < 3; i++) PositionManager::S()->CustomerOrder(diner);
    EXPECT_THAT(diner->Ordered, ElementsAre(0, 1, 1));
}

TEST_F(Rules, OrdersGrowWithTheStationsAndTheirCookingSpots) {
    // Open() begins with a reset of the engine, so each pass needs a Diner of its own, whose
    // maxima start at 0.
    for (int spots : {1, 2}) {
        Restaurant{.Tables = 0, .Stations = 3, .Spots = spots}.Open();
        Engine::Step();
        auto* diner = Add<Diner>("diner");
        // Orders differ from call to call, so it takes many of them to reach the maxima. Three
        // stations still give no more than two dishes at once, while the portions of one dish go
        // up to the number of spots.
        for (int i = 0; i < 60; i++) PositionManager::S()->CustomerOrder(diner);
        EXPECT_EQ(diner->MostDishes, 2u);
        EXPECT_EQ(diner->MostPortions, spots);
    }
}

TEST_F(Rules, SecondSeatsOpenWhenEveryTableHasAFirst) {
    CollectionPositionDinner dinners;
    for (int i = 0; i < 3; i++) {
        auto* table = Add<PositionDinner>("table");
        for (int seat = 0; seat < 2; seat++) {
            table->PosCustomers.push_back(Add<Position>("seat"));
            // Closed by hand, so that a seat counted as open below was opened by the collection.
            table->PosCustomers.back()->Open = false;
        }
        dinners.Add(table);
    }
    dinners.Init();
    auto open = [&](size_t seat) {
        return std::ranges::count_if(dinners, [&](auto* table) { return table->PosCustomers[seat]->Open; });
    };
    // After the second call 2 first seats and no second seat are open; after the fifth it is 3
    // first seats and clamp(5 - 3, 0, 3) = 2 second ones. The seventh call finds nothing left to
    // open and must not add a seventh entry to BlankCustomers().
    for (int opened = 1; opened <= 7; opened++) {
        dinners.Open();
        EXPECT_EQ(open(0), std::min(opened, 3));
        EXPECT_EQ(open(1), std::clamp(opened - 3, 0, 3));
    }
    EXPECT_EQ(dinners.BlankCustomers().size(), 6u);
}

TEST_F(Rules, DriveInStopsOpenFromTheFront) {
    CollectionPositionDinner dinners;
    std::vector<PositionDinnerOrder*> stops;
    // The stops are added in another order than that of their Index: stops[1] has the highest, 3,
    // and is therefore the first to open.
    for (int index : {2, 3, 1}) {
        stops.push_back(Add<PositionDinnerOrder>("stop"));
        stops.back()->Index = index;
        dinners.Add(stops.back());
    }
    dinners.Init();
    dinners.OpenVehicle();
    EXPECT_TRUE(stops[1]->Open);
    EXPECT_EQ(dinners.Lanes()[0].Order, 2);
    EXPECT_EQ(dinners.Lanes()[0].Move, 3);
    dinners.OpenVehicle();
    EXPECT_EQ(dinners.Lanes()[0].Order, 1);
    // The stop with Index 2 has the one with Index 3 before it and nothing open behind it, because
    // Index 1 is still closed.
    EXPECT_EQ(dinners.NextOpen(stops[0]), stops[1]);
    EXPECT_EQ(dinners.NextOpen(stops[1]), nullptr);
    EXPECT_EQ(dinners.BackOpen(stops[0]), nullptr);
}

TEST_F(Rules, ABarGoesOnWhereSomebodyElseLeftIt) {
    auto* bar = Add<UIProgress>("bar");
    auto slow = std::make_shared<SpeedData>(true, 1), fast = std::make_shared<SpeedData>(true, 4);
    int first = 0, second = 0;
    // The bar needs 4 seconds at speed 1, so it is half full after 2, and the time that passes
    // after Stop() adds nothing. The second owner takes over the missing 2 at speed 4, which needs
    // 0.5 seconds: 0.45 is too short and 0.55 is enough. From an empty bar it would take a whole
    // second.
    bar->Set(4, slow, {bar, [&] { first++; }});
    Driver::Pass(2);
    bar->Stop();
    Driver::Pass(5);
    bar->Set(4, fast, {bar, [&] { second++; }});
    // The speed data is shared with the bar, so clearing Running here halts a bar that is already
    // set.
    fast->Running = false;
    Driver::Pass(5);
    EXPECT_EQ(second, 0);
    fast->Running = true;
    Driver::Pass(0.45);
    EXPECT_EQ(second, 0);
    Driver::Pass(0.1);
    EXPECT_EQ(second, 1);
    EXPECT_EQ(first, 0);
    EXPECT_FALSE(bar->Running());
}

TEST_F(Rules, SpecialStaffGetWorkFirstAndWhoIsHeldGetsNone) {
    Restaurant{.Tables = 0, .Waiters = 3}.Open();
    Engine::Step();
    auto& waiters = Registry::Waiters;
    EXPECT_EQ(waiters.GetFree(), waiters.Get(0));
    // A special waiter goes before the first in the list. Once he is stopped the choice falls back
    // to waiter 0, and when that one no longer listens, to waiter 2.
    waiters.Get(1)->Save->Special = 3;
    EXPECT_EQ(waiters.GetFree(), waiters.Get(1));
    waiters.Get(1)->Stop();
    EXPECT_EQ(waiters.GetFree(), waiters.Get(0));
    waiters.Get(0)->WorkerData.Listener = false;
    EXPECT_EQ(waiters.GetFree(), waiters.Get(2));
}

TEST_F(Rules, ACounterThatIsEmptiedCallsNobody) {
    Restaurant{.Tables = 0, .Counters = 1, .Waiters = 1}.Open();
    Engine::Step();
    PositionCounter& counter = *Registry::Counters[0];
    const Waiter& waiter = *Registry::Waiters.Get(0);
    for (int i = 0; i < 2; i++) counter.ChefBringComplete(std::make_shared<DishData>());
    Engine::Step();
    EXPECT_EQ(waiter.Job.Status, WaiterStatus::MoveToCounter);
    // The waiter is already on his way when the dishes go. He has to give up the job within a few
    // steps instead of keeping a status that would bar him from other work.
    counter.ForceComplete(1);
    for (int i = 0; i < 3; i++) Engine::Step();
    EXPECT_EQ(waiter.Job.Status, WaiterStatus::None);
}

TEST_F(Rules, LevelsMakeFasterUpToACapThatBoostsPass) {
    Restaurant{.Tables = 0, .Waiters = 1, .Map = {1, 0}}.Open();
    Engine::Step();
    Waiter& waiter = *Registry::Waiters.Get(0);
    // What is left of the speed without its base of 1.5 is the factor of this map. The expected
    // values show the order of the sum: the map scales the base, the level adds 0.4 unscaled, and
    // the shoes multiply the result by 1.1.
    float map = waiter.Data.MoveSpeed / 1.5f;
    waiter.SetLevel(2);
    EXPECT_FLOAT_EQ(waiter.Data.MoveSpeed, 1.5f * map + 0.4f);
    Registry::Stats.AddStat({Stat::WorkerSpeed, 0.1f});  // shoes
    EXPECT_FLOAT_EQ(waiter.Data.MoveSpeed, 1.1f * (1.5f * map + 0.4f));
    waiter.SetLevel(20);
    const float most = DataManager::Live->GameConfig.MaxMoveSpeed;
    EXPECT_FLOAT_EQ(waiter.Data.MoveSpeed, most);
    Registry::Stats.AddStat({Stat::SpeedUp, 2});
    // The boost is applied after the cap, so the speed rises to 1.4 times the maximum.
    EXPECT_FLOAT_EQ(waiter.Data.MoveSpeed, most * 2 * 0.7f);
    Registry::Stats.AddStat({Stat::SpeedUp, 0});  // could never be taken back
    // Had the 0 been taken in, the product would stay 0 whatever is removed. The speed returns to
    // the cap, so it was ignored.
    Registry::Stats.RemoveStat({Stat::SpeedUp, 2});
    EXPECT_FLOAT_EQ(waiter.Data.MoveSpeed, most);
}

TEST_F(Rules, GuestsAndStationsHurryWithTheStaff) {
    Restaurant{.Chefs = 1}.Open();
    Registry::Stats.AddStat({Stat::CustomerSpeed, 0.2f});
    ASSERT_TRUE(Driver::PassUntil([] { return Registry::Customers.Count() > 0; }));
    EXPECT_FLOAT_EQ(dynamic_cast<const Customer&>(*Registry::Customers.GetIndex(0)).Data.MoveSpeed,
                    1.2f * 1.5f);

    PositionCook& cook = *Registry::Cooks[0];
    Chef& chef = *Registry::Chefs.Get(0);
    Registry::Stats.AddStat({Stat::SpeedUp, 2});
    int cooked = 0;
    cook.Cooking(std::make_shared<SpeedData>(true, 1.f), chef, {&chef, [&] { cooked++; }});
    // At plain speed the work would be 60 percent done by now. It can be finished only if the
    // boost reaches the station as well; at double speed half of the cooking time is enough.
    Driver::Pass(static_cast<double>(0.6f * cook.Station()->Data.GetCookingTime()));
    EXPECT_EQ(cooked, 1);
}

TEST_F(Rules, ADraggedWorkerIsDroppedOnWhoeverIsThere) {
    Restaurant{.Tables = 0, .Waiters = 2, .Map = {0, 1}}.Open();
    Engine::Step();
    Waiter &dragged = *Registry::Waiters.Get(0), &other = *Registry::Waiters.Get(1);
    for (Waiter* waiter : {&dragged, &other}) waiter->Stop();
    dragged.TelePort({-2, 0});
    other.TelePort({2, 0});
    Object* dropped = nullptr;
    int failed = 0;
    // Dragging is switched on in the answer to the selection, so a press has to come before the
    // move.
    dragged.Lean->OnSelect = {&dragged, [&] {
                                  dragged.Lean->EnableDrag(true);
                                  dragged.Lean->EnableDropable(true);
                              }};
    dragged.Lean->OnDrop = {&dragged, [&](Object& target) { dropped = &target; }};
    dragged.Lean->OnDropFailure = {&dragged, [&] { failed++; }};
    // Presses one unit above the position of the worker and adds the same offset to the target, so
    // that he moves by exactly the distance between the two places.
    auto drag = [&](Vec2 to) {
        Vec2 above{0, 1};
        Touch::Press(Camera::ToCanvas(dragged.Host().Position() + above));
        Touch::Move(Camera::ToCanvas(to + above));
        Touch::Release(Camera::ToCanvas(to + above));
    };
    // The other worker stands right there but does not accept drops yet, so this counts as a
    // failure and OnDrop stays silent.
    drag({2, 0.2f});
    EXPECT_EQ(failed, 1);
    EXPECT_EQ(dropped, nullptr);
    other.Lean->EnableDrop(true);
    other.Lean->EnableSelect(false);
    drag({1.9f, 0.1f});
    EXPECT_EQ(dropped, &other.Host());
}

TEST_F(Rules, AStationInAClosedAreaWaitsForIt) {
    Restaurant{}.Open();
    Engine::Step();
    // The area is created inactive, and so the station below it is set up before it can start.
    // Opening the area must then build one visual, not a second one besides that of Set().
    Object* area = Object::New("area", nullptr, false);
    auto* station = Object::New("station", area)->Add<Machines>();
    station->Data.Dish.Id = static_cast<int>(DishType::Soda);
    station->Set();
    EXPECT_TRUE(station->EnableOpen());
    area->SetActive(true);
    Engine::Step();
    EXPECT_EQ(station->Host().AllBelow<StationVisual>().size(), 1u);
}
