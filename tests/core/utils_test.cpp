#include "core/utils.h"

#include <gtest/gtest.h>

#include "core/planar.h"
#include "platform/random.h"

TEST(Utils, APlaceToWalkToIsSoughtOnShrinkingCircles) {
    int tried = 0;
    auto nowhere = [&](Vec2) -> std::optional<Vec2> { return tried++, std::nullopt; };
    Vec2 last = Utils::GetRandomPosition({5, 5}, 2.5f, nowhere);
    EXPECT_EQ(tried, 5 * 360);
    EXPECT_NEAR((last - Vec2{5, 5}).Length(), 0.5f, 1e-4);
    // Any radius comes to an end.
    EXPECT_EQ(Utils::GetRandomPosition({5, 5}, -1, nowhere), (Vec2{5, 5}));
    Utils::GetRandomPosition({5, 5}, 0.7f, nowhere);

    auto near = [](Vec2 at) { return at.x < 4 ? std::optional(Vec2{1, 2}) : std::nullopt; };
    EXPECT_EQ(Utils::GetRandomPosition({5, 5}, 2, near), (Vec2{1, 2}));
}

TEST(Planar, DirectionsAndArcs) {
    EXPECT_FLOAT_EQ(Planar::AngleTo({0, 1}), 90);
    EXPECT_FLOAT_EQ(Planar::AngleTo({-1, 0}), 180);
    EXPECT_EQ(Planar::AngleTo({0, 0}), 0);
    EXPECT_EQ(Planar::MaxNormalized({2, 1}), (Vec2{1, 0.5f}));
    EXPECT_EQ(Planar::MaxNormalized({0.0625f, 0.03125f}), (Vec2{1, 0.3125f}));
    EXPECT_EQ(Planar::MaxNormalized({-3, 3}), (Vec2{-1, 1}));
    EXPECT_EQ(Planar::ParabolaX({0, 0}, {2, 4}, 3, 0.5f), (Vec2{1, 5}));
    EXPECT_EQ(Planar::ParabolaX({0, 0}, {2, 4}, 3, 7), (Vec2{2, 4}));
}
