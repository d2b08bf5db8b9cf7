#include "core/device_clock.h"

#include <gtest/gtest.h>

#include "platform/devices/store.h"
#include "platform/world/engine.h"
#include "platform/world/time.h"

// Events end and begin only by a clock that is trusted.
TEST(DeviceClock, IsTrustedByWhoComesOften) {
    for (double hours : {5., 8., 24., 60.}) {
        Store::Open("");
        DateTime device = DateTime::Utc(2027, 1, 1);
        Time::SetDeviceClock([&] { return device; });
        for (int visit = 0; visit < 200; visit++) {
            DeviceClock::Begin();
            EXPECT_EQ(DeviceClock::Now(), device);
            EXPECT_FALSE(DeviceClock::IsDoubted()) << visit << " visits, each after " << hours << " hours";
            Engine::Step(300);
            device = device.AddSeconds(300);
            DeviceClock::Now();
            DeviceClock::Seen();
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
