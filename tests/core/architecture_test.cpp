/*
 * Checks how the architecture starts its services by priority, gives up on those that fail or
 * hang, and updates them, and how the trusted clock and the conversions of Unix time behave. The
 * test services write their letter to a shared log as they start, so one string shows the whole
 * order. Engine::Step moves both the frames and the time that the start depends on.
 */
#include "core/architecture.h"

#include <gtest/gtest.h>

#include <cmath>

#include "core/date_time.h"
#include "platform/world/time.h"

namespace {
std::string log;

// Starts with a letter, after a wait of some frames; fails or never ends when told to.
template <char letter, int priority>
struct ILetter : IService, IInitializable, IUpdatable {};
// The interface has letter and priority as its parameters, so each pair is a type of its own under
// which a service can be installed and found. That is why two services with the letter z can exist
// side by side.
template <char letter, int priority, int frames = 0>
struct Letter : Component, ILetter<letter, priority> {
    int Priority() const override { return priority; }
    Routine OnInitialize(IArchitecture&) override {
        for (int i = 0; i < frames; i++) co_yield NextFrame();
        // Written before the failure or the endless wait, so the log also shows services that
        // began but never finished.
        log += letter;
        if (letter == 'x') throw std::runtime_error("no network");
        while (letter == 'z') co_yield NextFrame();
    }
    void OnUpdate() override { Updates++; }
    int Updates = 0;
};
using IA = ILetter<'a', 0>;
using IX = ILetter<'x', 0>;
using IZ = ILetter<'z', 0>;
using IB = ILetter<'b', -1>;
using IC = ILetter<'c', 1>;
using IZ2 = ILetter<'z', 2>;

struct TestGame : Architecture<TestGame> {
    // Installed in mixed order on purpose: c with priority 1 comes first and b with -1 near the
    // end, so a correct log proves that the priorities decide.
    void InstallServices() override {
        Install<IC, Letter<'c', 1>>();
        Install<IA, Letter<'a', 0, 2>>();
        Install<IX, Letter<'x', 0>>();
        Install<IZ, Letter<'z', 0>>();
        Install<IZ2, Letter<'z', 2>>();
        Install<IB, Letter<'b', -1>>();
        Install<IDateTimeService, TrustedClock>();
    }
    void OnPostInitialize() override { log += '!'; }
};

class ArchitectureTest : public testing::Test {
  protected:
    void SetUp() override { log.clear(); }
    void TearDown() override {
        Engine::Reset();
        // Clocks set in a test read its local variables, so they must not stay in place for the
        // next one.
        Time::SetDeviceClock({});
        Time::SetSleepClock({});
    }
};

TEST_F(ArchitectureTest, StartsServicesInOrderAndNoneHoldsUpTheTitle) {
    EXPECT_EQ(GetService<IA>(), nullptr);
    auto* game = TestGame::Instance();
    // The service with priority -1 has started within Instance, before a single frame has passed.
    EXPECT_EQ(log, "b");
    EXPECT_TRUE(GetService<IA>());
    for (int i = 0; i < 6; i++) Engine::Step();
    // The service a waits two frames and x none, yet a comes first: within one priority they start
    // one after another. The z hangs now and holds back c, whose priority is 1.
    EXPECT_EQ(log, "baxz");
    EXPECT_FALSE(game->IsInitialized());
    Engine::Step(11);  // all that hang are waited for together
    Engine::Step();
    // The second z hangs too, but one more step is enough to finish, as it gets no full wait of
    // its own.
    EXPECT_EQ(log, "baxzcz!");
    EXPECT_TRUE(game->IsInitialized());

    EXPECT_TRUE(GetService<IA>()->Initialized);
    // The failed service and the hanging ones stay marked as not initialized, though the game as a
    // whole is.
    EXPECT_FALSE(GetService<IX>()->Initialized);
    EXPECT_FALSE(GetService<IZ>()->Initialized);

    auto* service = dynamic_cast<Letter<'c', 1>*>(GetService<IC>());
    int updates = service->Updates;
    Engine::Step();
    EXPECT_EQ(service->Updates, updates + 1);
    game->UnregisterService<IC>();
    Engine::Step();
    EXPECT_EQ(service->Updates, updates + 1);
    EXPECT_EQ(GetService<IC>(), nullptr);
}

TEST_F(ArchitectureTest, TheTrustedClockIgnoresTheDeviceOnceSet) {
    DateTime device = DateTime::Utc(2030, 1, 1), real = DateTime::Utc(2024, 3, 5, 7, 8, 9);
    double slept = 0;
    Time::SetDeviceClock([&] { return device; });
    Time::SetSleepClock([&] { return slept; });
    EXPECT_EQ(DateTimeStatic::UtcNow(), device);
    EXPECT_EQ(IArchitecture::Running(), nullptr);  // reading the clock starts nothing

    TestGame::Instance();
    EXPECT_EQ(DateTimeStatic::UtcNow(), device);
    Engine::Step(5);
    // From here the time is counted from the given value by what the engine steps. The device
    // stays at 2030 throughout and must no longer matter.
    static_cast<TrustedClock*>(GetService<IDateTimeService>())->Set(real);
    Engine::Step(60);
    const auto passed = [&] { return std::lround((DateTimeStatic::UtcNow() - real).TotalSeconds()); };
    EXPECT_EQ(passed(), 60);
    slept += 8 * 3600;
    Engine::Step(0);
    // Time asleep is added although the engine did not step through it: 60 + 28800 = 28860
    // seconds.
    EXPECT_EQ(passed(), 60 + 8 * 3600);
}

TEST(DateTimeExtensions, CountsSecondsWithinTheYearsThatThereAre) {
    using namespace DateTimeExtensions;
    EXPECT_EQ(ToUnixTime(UNIX_EPOCH.AddSeconds(-0.5)), 0);
    EXPECT_EQ(ToUnixTime(FromUnixTime(1709622489)), 1709622489);
    // Read as seconds this lies far beyond the year 9999, so it stops at the last second of that
    // year; the smallest number stops at the first day of year 1.
    EXPECT_EQ(FromUnixTime(1766500000000), DateTime::Utc(9999, 12, 31, 23, 59, 59));  // in milliseconds
    EXPECT_EQ(FromUnixTime(INT64_MIN), DateTime::Utc(1, 1, 1));
}
}  // namespace
