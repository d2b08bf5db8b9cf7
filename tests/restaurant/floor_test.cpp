// The restaurant runs by itself: guests come, order, are served, pay and leave, whatever happens to the
// staff.
#include <gmock/gmock.h>

#include "platform/devices/driver.h"
#include "platform/world/engine.h"
#include "restaurant/watch.h"
#include "restaurant/world.h"
#include "save/datasave_manager.h"
#include "save/purse/user_save.h"

namespace {
// Errors are cleared before and the engine is reset after, so a test that reads the log finds only
// its own errors and leaves no scene to the next.
struct Simulation : testing::Test {
    Simulation() { Log::ClearErrors(); }
    ~Simulation() override { Engine::Reset(); }
};
// Test names must differ within a suite. The four crews below become FarmStaff, Staff,
// WaitersChefs and WaitersChefsStaff; another crew with the same mix would need one more part in
// its name.
std::string NameOfCrew(const testing::TestParamInfo<Restaurant>& info) {
    const Restaurant& of = info.param;
    return std::string(of.Farm ? "Farm" : "") + (of.Waiters ? "Waiters" : "") + (of.Chefs ? "Chefs" : "") +
           (of.Staffs ? "Staff" : "");
}
struct Restaurants : Simulation, testing::WithParamInterface<Restaurant> {};
}  // namespace

TEST_F(Simulation, AGuestSitsOrdersEatsPaysAndLeaves) {
    Restaurant{.Staffs = 1}.Open();
    for (StatData more : {StatData{Stat::TipChance, 1}, {Stat::TipValue, 4}}) Registry::Stats.AddStat(more);
    std::vector<std::string> seen;
    Ref<ICustomer> first;
    Watch watch;
    // A status is noted only when it differs from the last one, so long waits take one entry. An
    // empty floor ends the run only after somebody was seen, and the sixth entry, the next guest
    // on the way in, ends it otherwise.
    Driver::PassUntil([&] {
        watch.Look();
        if (Registry::Customers.Count() == 0) return !seen.empty();
        // Taken once, before the first status is noted, so it never passes to the second guest.
        if (!first && seen.empty()) first = Registry::Customers.GetIndex(0);
        std::string now(EnumName(Registry::Customers.GetIndex(0)->CustomerData().Status));
        if (seen.empty() || seen.back() != now) seen.push_back(now);
        return seen.size() > 5;
    });
    EXPECT_THAT(seen, testing::ElementsAre("MoveToDinner", "WaitTakeOrder", "OrderComplete", "WaitDish",
                                           "MoveToDoor", "MoveToDinner"));
    EXPECT_FALSE(first);  // another guest sits there now
    EXPECT_EQ(watch.Sold, 1);
    EXPECT_EQ(Driver::Read("Coin"), "12");  // the tip
    // The purse does not include the 12 that are still shown, since a tip counts only when it is
    // taken.
    EXPECT_EQ(DataManager::Save->User.Currency[CurrencyType::Coin], 10);
    EXPECT_EQ(Log::Errors(), "");
}

TEST_P(Restaurants, LoseNothingWhateverHappensToTheStaff) {
    GetParam().Open();
    Engine::Step();
    ExpectNothingLost(10);
}
// Counters come with chefs and waiters, who hand dishes over there; the crews of staff alone do
// without.
INSTANTIATE_TEST_SUITE_P(
    All, Restaurants,
    testing::Values(
        Restaurant{.Tables = 4, .Stations = 2, .Staffs = 3, .Farm = true},

        Restaurant{.Tables = 4, .Seats = 2, .Stations = 3, .Staffs = 4},
        Restaurant{.Tables = 6, .Seats = 2, .Stations = 4, .Counters = 2, .Waiters = 3, .Chefs = 3},
        Restaurant{.Tables = 6, .Stations = 4, .Counters = 1, .Waiters = 1, .Chefs = 1, .Staffs = 2}),
    NameOfCrew);
