/*
 * Checks the ranges, the repeatability and the evenness of the random draws, with a fixed source
 * of numbers or a fixed seed in place of chance.
 */
#include "platform/random.h"

#include <gtest/gtest.h>

#include <climits>
#include <cmath>
#include <vector>

TEST(Random, BoundsAreWhatTheNamesSay) {
    // The lowest and the highest number a source in [0, 1) can give.
    for (double edge : {0.0, std::nextafter(1.0, 0.0)}) {
        bool high = edge > 0;
        Random::Use([=] { return edge; });
        EXPECT_EQ(Random::IntTo(-1, 3), high ? 3 : -1);
        EXPECT_EQ(Random::IntTo(INT_MIN, INT_MAX), high ? INT_MAX : INT_MIN);
        EXPECT_EQ(Random::IntBelow(-1, 3), high ? 2 : -1);
        EXPECT_FALSE(Random::Chance(0));
        EXPECT_TRUE(Random::Chance(1));
    }
    // A reversed or empty range gives its lower bound.
    EXPECT_EQ(Random::IntTo(7, 3), 7);
    EXPECT_EQ(Random::IntBelow(5, 5), 5);
    EXPECT_EQ(Random::Number(2.5, 2.5), 2.5);
}

TEST(Random, TheSameSeedGivesTheSameDraws) {
    auto shuffled = [](uint64_t seed) {
        std::vector<int> cards{1, 2, 3, 4, 5, 6, 7, 8, 9};
        Random::Seed(seed);
        Random::Shuffle(cards);
        return cards;
    };
    EXPECT_EQ(shuffled(1), shuffled(1));
    EXPECT_NE(shuffled(1), shuffled(2));
}

TEST(Random, PicksEveryElementAlike) {
    Random::Seed(3);
    std::vector<int> items(6), none;
    for (int i = 0; i < 6000; i++) ++*Random::Pick(items);
    for (int count : items) EXPECT_NEAR(count, 1000, 120);
    // Only the last three can be picked, so each gains 6000 / 3 = 2000 on top of its 1000.
    for (int i = 0; i < 6000; i++) ++*Random::PickIf(items, [&](int& item) { return &item >= &items[3]; });
    for (size_t i = 0; i < 6; i++) EXPECT_NEAR(items[i], i < 3 ? 1000 : 3000, 250);
    // With nothing to choose from, the answer is a null pointer.
    EXPECT_EQ(Random::Pick(none), nullptr);
    EXPECT_EQ(Random::PickIf(items, [](int) { return false; }), nullptr);
}
