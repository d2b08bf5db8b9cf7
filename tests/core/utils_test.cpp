/*
 * Checks the search for a reachable place around a point, with callbacks that refuse or accept
 * each place tried.
 */
#include "core/utils.h"

#include <gtest/gtest.h>

#include "platform/random.h"

TEST(Utils, APlaceToWalkToIsSoughtOnShrinkingCircles) {
    int tried = 0;
    auto nowhere = [&](Vec2) -> std::optional<Vec2> { return tried++, std::nullopt; };
    Vec2 last = Utils::GetRandomPosition({5, 5}, 2.5f, nowhere);
    // Five circles of 360 tries each, from 2.5 down to 0.5; the last place tried is returned.
    EXPECT_EQ(tried, 5 * 360);
    EXPECT_NEAR((last - Vec2{5, 5}).Length(), 0.5f, 1e-4);
    // Any radius comes to an end.
    EXPECT_EQ(Utils::GetRandomPosition({5, 5}, -1, nowhere), (Vec2{5, 5}));
    Utils::GetRandomPosition({5, 5}, 0.7f, nowhere);

    auto near = [](Vec2 at) { return at.x < 4 ? std::optional(Vec2{1, 2}) : std::nullopt; };
    EXPECT_EQ(Utils::GetRandomPosition({5, 5}, 2, near), (Vec2{1, 2}));
}
