/*
 * Checks when the device clock is doubted and when it is believed again. The tests move a
 * pretended device clock and the engine's own time separately: where both advance alike, the clock
 * earns trust, and where the device jumps, it may lose it. Begin marks a start of the program, Now
 * is asked during play, and Seen closes a visit, so the loops keep to that order.
 */
#include "core/device_clock.h"

#include <gtest/gtest.h>

#include <cmath>
#include <vector>

#include "platform/devices/store.h"
#include "platform/world/engine.h"
#include "platform/world/time.h"

// Events end and begin only by a clock that is trusted.
TEST(DeviceClock, IsTrustedByWhoComesOften) {
    // Hours between two visits. With gaps of up to 60 hours, 200 visits in a row must not raise a
    // doubt.
    for (double hours : {5., 8., 24., 60.}) {
        Store::Open("");
        DateTime device = DateTime::Utc(2027, 1, 1);
        Time::SetDeviceClock([&] { return device; });
        for (int visit = 0; visit < 200; visit++) {
            DeviceClock::Begin();
            EXPECT_EQ(DeviceClock::Now(), device);
            EXPECT_FALSE(DeviceClock::IsDoubted()) << visit << " visits, each after " << hours << " hours";
            Engine::Step(300);
            // The device moves by the same 300 seconds as the engine, so nothing in play
            // contradicts it.
            device = device.AddSeconds(300);
            DeviceClock::Now();
            DeviceClock::Seen();
            // Only the device moves here, as the program is not running between two visits.
            device = device.AddSeconds(hours * 3600);
        }
        Store::Close();
    }
    // After three weeks away a short visit is enough.
    Store::Open("");
    DateTime device = DateTime::Utc(2027, 1, 1);
    Time::SetDeviceClock([&] { return device; });
    for (double days : {0., 21.}) {
        device = device.AddDays(days);
        DeviceClock::Begin();
        DeviceClock::Now();
        // The first round begins without a gap and is not doubted. The jump of 21 days is, until
        // three minutes of play in step with the engine clear it.
        EXPECT_EQ(DeviceClock::IsDoubted(), days > 0);
        Engine::Step(180);
        device = device.AddSeconds(180);
        DeviceClock::Now();
        EXPECT_FALSE(DeviceClock::IsDoubted());
        DeviceClock::Seen();
    }
    Store::Close();
    Engine::Reset();
    Time::SetDeviceClock({});
}

// It is set wrong, in play or from one start to the next, and wrong once more before it is right.
TEST(DeviceClock, MayBePutRightInManySteps) {
    // Each number tells how many days the device is off at that step, counted from the right time
    // and not from the step before: {30, -1} is first a month ahead and then a day behind.
    const std::vector<double> cases[] = {{-20828, 30}, {-365, 30}, {365, 30},
                                         {30, -1},     {1, 30},    {1, 2, 3, 4}};
    for (bool restarts : {false, true})
        for (const std::vector<double>& steps : cases) {
            if (restarts && steps.size() > 2) continue;  // each may have been a break of a day
            SCOPED_TRACE(testing::Message() << steps.front() << " days, restarts " << restarts);
            Store::Open("");
            DateTime right = DateTime::Utc(2027, 1, 1);
            double off = 0;
            // The pretended device shows the right time plus the current error, so changing off
            // sets the clock.
            Time::SetDeviceClock([&] { return right.AddDays(off); });
            const auto play = [&] {
                for (int second = 0; second < 30; second++) {
                    Engine::Step(1);
                    right = right.AddSeconds(1);
                    const double ahead = (DeviceClock::Now() - right).TotalHours();
                    // The rule during play: the time may be wrong by about a day at most, or else
                    // it must be doubted.
                    EXPECT_TRUE(std::abs(ahead) < 24.1 || DeviceClock::IsDoubted()) << ahead << " hours";
                }
                DeviceClock::Seen();
            };
            DeviceClock::Begin();
            play();
            for (double days : steps) {
                off = days;
                // With restarts the jump falls between two starts; without them it happens while
                // the program runs.
                if (restarts) DeviceClock::Begin();
                play();
            }
            off = 0;
            if (restarts) DeviceClock::Begin();
            play();
            // Once the device is right again its time must be taken over exactly, and after ten
            // more minutes the doubt must be gone as well.
            EXPECT_EQ(DeviceClock::Now(), right);
            Engine::Step(600);
            EXPECT_FALSE(DeviceClock::IsDoubted());
            Store::Close();
        }
    Engine::Reset();
    Time::SetDeviceClock({});
}
