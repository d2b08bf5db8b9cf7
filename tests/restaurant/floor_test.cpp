// The restaurant runs by itself: guests come, order, are served, pay and leave, whatever happens to the
// staff.
#include <gmock/gmock.h>

#include <map>

#include "platform/driver.h"
#include "platform/engine.h"
#include "platform/random.h"
#include "platform/time.h"
#include "restaurant/world.h"
#include "save/currency_utils.h"
#include "save/datasave_manager.h"

namespace {
// Game time flies in long tests; what is stored so many times a real second is stored less often.
constexpr float Haste = 20;

// Watches what guests get, and how long they wait for it.
struct Watch {
    std::map<DishPtr, int> Owed;
    std::map<std::string, double> Since;
    int Sold = 0;
    double Worth = 0, Longest = 0;

    void Look() {
        for (auto& guest : Registry::Customers) {
            Since.try_emplace(guest.Key, Time::Now());
            Longest = std::max(Longest, Time::Now() - Since[guest.Key]);
            for (auto& dish : guest.Value->DishData()) Owed.try_emplace(dish.Value, dish.Value->Amount);
        }
        for (auto& [dish, amount] : Owed) {
            int served = std::exchange(amount, dish->Amount) - dish->Amount;
            Sold += served;
            Worth += served * dish->Price;
        }
        std::erase_if(Owed, [](auto& entry) { return entry.second == 0; });
    }
    void Pass(double seconds) {
        for (double end = Time::Now() + seconds; Time::Now() < end;) {
            Driver::Pass(0.1 / Haste, 0.1 / Haste);
            Look();
        }
    }
};

Worker* Anyone() {
    auto all = Registry::Workers.Values();
    return *Random::Pick(all);
}

template <class T>
void Replace() {
    auto* worker = Object::New("new", nullptr)->Add<T>();
    worker->Set();
}

// What players and skills do to staff in the middle of their work.
void Disturb(Watch& watch) {
    Worker* worker = Anyone();
    switch (Random::IntBelow(0, 6)) {
        case 0:
        case 1: {  // dragged and dropped: then all go on
            Vec2 before = worker->Host().Position();
            worker->Stop();
            worker->Host().SetPosition(before + Vec2{1, 1});
            watch.Pass(Random::Number(0, 0.6));
            worker->TelePort(before);
            for (Human* human : Registry::Humans.Values()) human->Resume();
            break;
        }
        case 2:
            worker->Interrupt();
            worker->Free();
            break;
        case 3:  // has something else to do for a while
            worker->WorkerData.Listener = false;
            worker->Interrupt();
            watch.Pass(Random::Number(0, 3));
            worker->Free();
            worker->WorkerData.Listener = true;
            break;
        case 4: {  // merged into another; a new one comes
            HumanType type = worker->Data.Type;
            worker->ForceDestroy();
            if (type == HumanType::Waiter) Replace<Waiter>();
            if (type == HumanType::Chef) Replace<Chef>();
            if (type == HumanType::Staff) Replace<Staff>();
            break;
        }
        case 5:
            if (PositionCounter* counter = Registry::Counters.GetWaitting()) counter->ForceComplete(1);
            break;
    }
}

struct Simulation : testing::Test {
    Simulation() { Log::ClearErrors(); }
    ~Simulation() override { Engine::Reset(); }
};
std::string NameOfCrew(const testing::TestParamInfo<Restaurant>& info) {
    const Restaurant& of = info.param;
    return std::string(of.Farm ? "Farm" : "") + (of.Waiters ? "Waiters" : "") + (of.Chefs ? "Chefs" : "") +
           (of.Staffs ? "Staff" : "");
}
struct Restaurants : Simulation, testing::WithParamInterface<Restaurant> {};
}  // namespace

TEST_F(Simulation, AGuestSitsOrdersEatsPaysAndLeaves) {
    Restaurant{.Staffs = 1}.Open();
    std::vector<std::string> seen;
    Watch watch;
    Driver::PassUntil([&] {
        watch.Look();
        if (Registry::Customers.Count() == 0) return !seen.empty();
        std::string now(EnumName(Registry::Customers.GetIndex(0)->CustomerData().Status));
        if (seen.empty() || seen.back() != now) seen.push_back(now);
        return seen.size() > 5;
    });
    EXPECT_THAT(seen, testing::ElementsAre("MoveToDinner", "WaitTakeOrder", "OrderComplete", "WaitDish",
                                           "MoveToDoor", "MoveToDinner"));
    EXPECT_EQ(watch.Sold, 1);
    EXPECT_EQ(DataManager::Save->User.Currency[CurrencyType::Coin], 10);
    EXPECT_EQ(Log::Errors(), "");
}

// A few minutes; with LONG=1 an hour.
TEST_P(Restaurants, LoseNothingWhateverHappensToTheStaff) {
    const double length = std::getenv("LONG") ? 3600 : 600;
    const Restaurant& restaurant = GetParam();
    restaurant.Open();
    Time::SetScale(Haste);
    Watch watch;
    while (Time::Now() < length) {
        watch.Pass(Random::Number(0, 2));
        Disturb(watch);
    }
    EXPECT_LT(watch.Longest, 240);
    EXPECT_GT(watch.Sold, length / 12);
    EXPECT_NEAR(DataManager::Save->User.Currency[Utils::SetCurrency()], watch.Worth, 1e-6 * watch.Worth);

    // Closing time: no more guests, and all that was in use comes back.
    int seats = 0, spots = 0, counters = 0;
    for (double end = Time::Now() + 120; Time::Now() < end; watch.Pass(0.01))
        for (; !Registry::Dinners.BlankCustomers().empty(); seats++) Registry::Dinners.RemoveBlankCustomers();
    EXPECT_EQ(Registry::Customers.Count(), 0);
    EXPECT_EQ(seats, restaurant.Tables * restaurant.Seats);
    for (auto& station : Registry::Machines)
        while (PositionCook* cook = Registry::Cooks.GetFree(station.Key)) {
            Registry::Cooks.RemoveFree(cook);
            spots++;
        }
    EXPECT_EQ(spots, restaurant.Stations * restaurant.Spots);
    EXPECT_EQ(Registry::Workers.Count(), restaurant.Waiters + restaurant.Chefs + restaurant.Staffs);
    for (auto& worker : Registry::Workers) EXPECT_TRUE(Registry::Workers.IsFree(*worker.Value)) << worker.Key;
    for (PositionCounter* counter : Registry::Counters) counters += !counter->Waitting();
    EXPECT_EQ(counters, restaurant.Counters);
    EXPECT_EQ(Log::Errors(), "");
}
INSTANTIATE_TEST_SUITE_P(
    All, Restaurants,
    testing::Values(
        Restaurant{.Tables = 4, .Stations = 2, .Staffs = 3, .Farm = true},

        Restaurant{.Tables = 4, .Seats = 2, .Stations = 3, .Staffs = 4},
        Restaurant{.Tables = 6, .Seats = 2, .Stations = 4, .Counters = 2, .Waiters = 3, .Chefs = 3},
        Restaurant{.Tables = 6, .Stations = 4, .Counters = 1, .Waiters = 1, .Chefs = 1, .Staffs = 2}),
    NameOfCrew);
