#include <benchmark/benchmark.h>

#include <deque>

#include "core/timer.h"

namespace {
struct Countdown : Owner {
    void OnTick() { Left--; }
    int Left = 0;
    TickData Tick{TimerType::RealtimeUpdate, 1, {this, &Countdown::OnTick}};
};

// A second of sixty frames with countdowns that tick once in it; without any, what the frames alone cost.
void SecondOfCountdowns(benchmark::State& state) {
    Engine::Reset();
    std::deque<Countdown> countdowns(static_cast<size_t>(state.range(0)));
    for (auto& each : countdowns) each.Tick.RegisterTick();
    for (auto _ : state)
        for (int frame = 0; frame < 60; frame++) Engine::Step();
    state.counters["ticks/s"] = countdowns.empty() ? 0 : -countdowns[0].Left / double(state.iterations());
}
BENCHMARK(SecondOfCountdowns)->Arg(0)->Arg(1)->Arg(1000)->Unit(benchmark::kMicrosecond);
}  // namespace
