/*
 * Runs the same restaurant twice, with and without ForceComplete on each worker after each step,
 * and compares the sales. Hurrying must sell over a fifth more, yet leave sold and paid equal and
 * log no errors.
 */
#include "toolbox/force_complete.h"

#include <gtest/gtest.h>

#include "platform/devices/driver.h"
#include "platform/world/engine.h"
#include "restaurant/watch.h"
#include "restaurant/world.h"

TEST(ForceComplete, ServesAllTheSameButSooner) {
    auto sold = [](const Restaurant& of, bool hurries) {
        of.Open();
        Watch watch;
        // 600 steps of 0.1 make one minute of play.
        for (int i = 0; i < 600; i++) {
            Driver::Pass(0.1);
            watch.Look();
            auto end = [&](const auto& staff) {
                for (auto* worker : staff.Values())
                    if (hurries) ForceComplete(*worker);
            };
            end(Registry::Waiters);
            end(Registry::Chefs);
            end(Registry::Staffs);
        }
        EXPECT_EQ(watch.Paid, watch.Sold);
        Engine::Reset();
        return watch.Sold;
    };
    // The first place splits the work between a waiter and a chef and the second has one of the
    // staff alone, so each of the three registries is put to use.
    for (const Restaurant& of : {Restaurant{.Tables = 4, .Counters = 1, .Waiters = 1, .Chefs = 1},
                                 Restaurant{.Tables = 4, .Staffs = 1}}) {
        const int usual = sold(of, false);
        EXPECT_GT(usual, 0);
        EXPECT_GT(sold(of, true), 1.2 * usual);
    }
    EXPECT_EQ(Log::Errors(), "");
}
