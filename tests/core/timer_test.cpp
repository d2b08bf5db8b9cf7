/*
 * Runs timers by hand, frame by frame, and reads from one string who was ticked and in which
 * order. A Ticker adds its letter on each tick and can then run an action that registers, removes
 * or destroys timers in the middle of a pass. Registering already ticks once, so the string has
 * letters before the first frame; Frames clears it and returns only what its own steps added.
 * Engine::Reset separates the tests.
 */
#include "core/timer.h"

#include <gtest/gtest.h>

#include <functional>
#include <optional>

#include "platform/log.h"
#include "platform/world/time.h"

namespace {
// Writes its letter whenever it is ticked, then does what the test wants.
struct Ticker : Owner {
    Ticker(std::string& out, char letter, TimerType type, float delay)
        : out(out), letter(letter), Tick(type, delay, {this, &Ticker::OnTick}) {}
    void OnTick() {
        // The letter is written before Then runs, so a tick that throws or removes itself still
        // shows.
        out += letter;
        if (Then) Then();
    }
    std::string& out;
    char letter;
    std::function<void()> Then;
    TickData Tick;
};

class TimerTest : public testing::Test {
  protected:
    void SetUp() override { Log::ClearErrors(); }
    void TearDown() override { Engine::Reset(); }
    // The Ticker is built directly in the caller's variable. That matters because its Tick holds
    // the address of the Ticker, which a copy would not update.
    Ticker Make(char letter, float delay = 0, TimerType type = TimerType::Update) {
        return {log, letter, type, delay};
    }
    // What was ticked during some frames.
    std::string Frames(int count, double seconds = 0.1) {
        log.clear();
        for (int i = 0; i < count; i++) Engine::Step(seconds);
        return log;
    }
    std::string log;
};

TEST_F(TimerTest, RunsAtOnceThenEveryPeriodAndLateFramesDelayIt) {
    Ticker a = Make('a', 1, TimerType::RealtimeUpdate);
    a.Tick.RegisterTick();
    EXPECT_EQ(log, "a");
    EXPECT_EQ(Frames(9), "");
    EXPECT_EQ(Frames(1), "a");
    // One call for 3.5 periods, and the next is due a full second after this late one, not at the
    // old rhythm: nine quiet frames, then the tenth.
    EXPECT_EQ(Frames(1, 3.5), "a");  // nothing is caught up
    EXPECT_EQ(Frames(9), "");
    EXPECT_EQ(Frames(1), "a");
}

TEST_F(TimerTest, EachTypeKeepsItsClockWhenGameTimeStops) {
    struct {
        TimerType Type;
        float Delay;
        size_t Running, Stopped;  // calls in a second of ten frames
    } cases[] = {
        {TimerType::Update, 0, 10, 10},         {TimerType::Update, 0.2f, 5, 0},
        {TimerType::LateUpdate, 0, 10, 10},     {TimerType::LateUpdate, 0.2f, 5, 0},
        {TimerType::RealtimeUpdate, 0, 10, 10}, {TimerType::RealtimeUpdate, 0.2f, 5, 5},
        {TimerType::FixedUpdate, 0, 50, 0},     {TimerType::SlowUpdate, 0, 7, 7},
    };
    for (auto& test : cases) {
        SCOPED_TRACE(std::string(EnumName(test.Type)) + " " + std::to_string(test.Delay));
        // Also has to bring back the time scale, which the case before left at 0.
        Engine::Reset();
        Ticker a = Make('a', test.Delay, test.Type);
        a.Tick.RegisterTick();
        // The tick made by registering is not counted, as Frames clears the log. One call more or
        // less is allowed for where a period falls.
        EXPECT_NEAR(Frames(10).size(), test.Running, 1);
        Time::SetScale(0);
        EXPECT_NEAR(Frames(10).size(), test.Stopped, test.Stopped ? 1 : 0);
    }
}

TEST_F(TimerTest, MembersMayComeAndGoDuringAPass) {
    Ticker a = Make('a'), b = Make('b'), c = Make('c');
    std::optional<Ticker> d(std::in_place, log, 'd', TimerType::Update, 0.f);
    for (Ticker* each : {&a, &b, &c, &*d}) each->Tick.RegisterTick();
    b.Tick.RegisterTick();
    EXPECT_EQ(log, "abcdb");
    // Registering b again moved it to the end instead of adding it twice.
    EXPECT_EQ(Frames(1), "acdb");

    a.Then = [&] { c.Tick.RemoveTick(); };
    b.Then = [&] { d.reset(); };
    // First frame: a removes c before its turn, d ticks, then b destroys d. Second frame: only a
    // and b are left.
    EXPECT_EQ(Frames(2), "adbab");

    b.Then = [&] {
        b.Then = nullptr;
        b.Tick.RegisterTick();  // at once, but not a third time in this pass
    };
    EXPECT_EQ(Frames(1), "abb");

    a.Then = [&] { a.Tick.RemoveTick(); };
    EXPECT_EQ(Frames(2), "abb");
    a.Tick.RegisterTick();  // removes itself inside the call
    // The removal happens while RegisterTick is still running and must hold after it returns.
    EXPECT_FALSE(a.Tick.IsRuning());
    EXPECT_EQ(Frames(1), "b");
}

TEST_F(TimerTest, AFailingTickStopsNobody) {
    Ticker a = Make('a'), b = Make('b');
    a.Then = [] { throw std::runtime_error("no table"); };
    // The first throw already comes here, from the tick inside RegisterTick, and must not reach
    // the test.
    a.Tick.RegisterTick();
    b.Tick.RegisterTick();
    EXPECT_EQ(Frames(2), "abab");
    EXPECT_NE(Log::Errors().find("Ticker"), std::string::npos);
    EXPECT_NE(Log::Errors().find("no table"), std::string::npos);
}

TEST_F(TimerTest, NothingTicksAfterTheManagerIsGone) {
    Ticker a = Make('a');
    a.Tick.RegisterTick();
    TimerManager::S()->Host().Destroy();
    Engine::Step();
    EXPECT_EQ(TimerManager::S(), nullptr);
    log.clear();
    a.Tick.RegisterTick();
    EXPECT_EQ(log, "");
}
}  // namespace
