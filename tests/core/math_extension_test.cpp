/*
 * Checks how amounts, durations and prices become text, and how sums, weighted draws and constant
 * tables behave at their edges. Most tests run through a table of inputs with the exact text
 * expected. The draws use a seeded or a fixed source of chance, so their results repeat.
 */
#include "core/math_extension.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "core/constant.h"
#include "core/currency_tools.h"
#include "platform/random.h"

TEST(Amounts, AreShownShort) {
    // Below 1000 a fraction is rounded up, so 12.3 shows 13, but a tiny excess such as 5.00000001
    // is ignored. From 1000 on, digits are cut and not rounded: 1150 shows 1.1k and 99999 shows
    // 99.9k. Negative amounts and NaN show 0, and infinity shows the same as the largest amount
    // here.
    struct {
        double Amount;
        const char* Text;
    } cases[] = {
        {-5, "0"},          {0, "0"},
        {0.01, "1"},        {12.3, "13"},
        {5.00000001, "5"},  {999, "999"},
        {999.2, "1000"},    {1000, "1.0k"},
        {1099, "1.0k"},     {1150, "1.1k"},
        {12345, "12.3k"},   {99999, "99.9k"},
        {1e5, "100.0k"},    {100100, "100k"},
        {999999, "999k"},   {1e6, "1.0M"},
        {2250000, "2.2M"},  {1e9, "1.0B"},
        {1e12, "1.0T"},     {1e15, "1.0aa"},
        {9.99e15, "9.9aa"}, {1e16, "10.0aa"},
        {1.5e16, "15aa"},   {2.5e18, "2.5ab"},
        {9e307, "89dt"},    {std::numeric_limits<double>::infinity(), "89dt"},
        {NAN, "0"},
    };
    for (auto [amount, text] : cases) EXPECT_EQ(MathExtension::Show(amount), text) << amount;
}

TEST(Amounts, StopAtTheCeiling) {
    EXPECT_EQ(MathExtension::AddCapped(Constant::Max, 1e300), Constant::Max);
    // NaN counts as nothing on either side, so one bad amount cannot spoil a sum.
    EXPECT_EQ(MathExtension::AddCapped(5, NAN), 5);
    EXPECT_EQ(MathExtension::AddCapped(NAN, 5), 5);
    EXPECT_EQ(MathExtension::AddCapped(5, -2), 3);
}

TEST(Durations, AreShownInThreeWays) {
    // One day, 2 hours, 3 minutes and 4 seconds shows the difference: the long form drops the
    // seconds, the short one keeps the two largest units, and the clock shows all. The leading
    // spaces in some long texts are expected as they stand.
    struct {
        double Seconds;
        const char *Long, *Short, *Clock;
    } cases[] = {
        {0, "0s", "0S", "00:00"},
        {0.05, "0", "", "00:00"},
        {0.5, "0.5s", "", "00:00"},
        {1.5, " 1.5s", "1S", "00:01"},
        {65, " 1m 5s", "1M 5S", "01:05"},
        {120.5, " 2m0s", "2M 0S", "02:00"},
        {3600, " 1h", "1H 0M", "01:00:00"},
        {3725, " 1h 2m", "1H 2M", "01:02:05"},
        {86400 + 300, "1d 5m", "1D 0H", "1:00:05:00"},
        {86400 + 2 * 3600 + 184, "1d 2h 3m", "1D 2H", "1:02:03:04"},
        {-5, "", "", "00:-05"},
    };
    for (auto [seconds, full, less, clock] : cases) {
        TimeSpan span = TimeSpan::FromSeconds(seconds);
        EXPECT_EQ(MathExtension::Show(span), full);
        EXPECT_EQ(MathExtension::ShowLess(span), less);
        EXPECT_EQ(MathExtension::ShowTime(span), clock);
    }
    // Parts that are zero are left out here: 18000 seconds are 5H, and 60 more make 5H 1M. Of
    // 86500 only 1D remains, the last 100 seconds being dropped.
    for (auto [seconds, text] :
         {std::pair{0., "0S"}, {120., "2M"}, {18000., "5H"}, {18060., "5H 1M"}, {86500., "1D"}})
        EXPECT_EQ(MathExtension::ShowLength(TimeSpan::FromSeconds(seconds)), text);
}

TEST(Draws, FollowTheirWeights) {
    Random::Seed(7);
    int drawn[4] = {};
    for (int i = 0; i < 10000; i++) drawn[MathExtension::RandomIndexRate(std::vector{0.f, 3.f, 0.f, 1.f})]++;
    EXPECT_EQ(drawn[0] + drawn[2], 0);
    // Weight 3 of 4 in all gives 7500 of 10000 draws; 200 leaves room for chance.
    EXPECT_NEAR(drawn[1], 7500, 200);

    // No weights at all give -1, which is not an index, so callers have to check for it. Weights
    // that are all zero give the first index.
    EXPECT_EQ(MathExtension::RandomIndexRate({}), -1);
    EXPECT_EQ(MathExtension::RandomIndexRate(std::vector{0.f, 0.f}), 0);
    // The outermost draws hit what has a weight, too.
    for (double edge : {0.0, std::nextafter(1.0, 0.0)}) {
        // The smallest draw and the largest below 1. Neither may fall on the neighbours with
        // weight zero.
        Random::Use([=] { return edge; });
        EXPECT_EQ(MathExtension::RandomIndexRate(std::vector{0.f, 5.f, 0.f}), 1);
    }
    Random::Seed(7);
}

TEST(Constants, UnknownKeysHaveADefault) {
    EXPECT_EQ(Constant::Event2Point.Get(EventType::Easter), Point::Easter);
    EXPECT_EQ(Constant::Event2Point.Get(EventType::Lotto), Point::None);
    EXPECT_EQ(Constant::Music.Get(15), 7);
    EXPECT_FALSE(Constant::Music.Has(19));
    // The second argument is what the caller wants back for a key that is not there.
    EXPECT_EQ(Constant::ScaleReward2.Get(5, 1.5f), 1.5f);
}

TEST(CurrencyTools, PricesAreExact) {
    struct Case {
        // Prices are whole numbers in millionths, so 4'990'000 is 4.99. As an integer, 24'975'000
        // is exactly half a cent above 24.97 and rounds up to 24.98.
        int64_t Price;
        const char* Text;
    };
    for (const Case& c : {Case{4'990'000, "4.99"}, Case{5'000'000, "5"}, Case{1'234'500'000, "1,234.50"},
                          Case{24'975'000, "24.98"}, Case{3'000'000'000'000'000, "3,000,000,000.00"}})
        EXPECT_EQ(CurrencyTools::PriceShow(c.Price), c.Text);
}
