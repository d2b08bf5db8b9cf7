// What a second of a floor costs at 120 frames a second without drawing, and how that grows with it: eight
// stations, thirty workers, forty guests, then twice the workers and guests. Records are saved into memory.
#include <benchmark/benchmark.h>

#include "platform/world/engine.h"
#include "platform/world/walk.h"
#include "restaurant/world.cpp"

namespace {
void Second(benchmark::State& state) {
    int size = static_cast<int>(state.range(0));
    Restaurant{.Tables = 20 * size,
               .Seats = 2,
               .Stations = 8,
               .Spots = 2,
               .Counters = 4,
               .Waiters = 15 * size,
               .Chefs = 15 * size,
               .Map = {1, 6}}
        .Open();
    for (int i = 0; i < 120 * 60; i++) Engine::Step(1.0 / 120);
    for (auto _ : state)
        for (int i = 0; i < 120; i++) Engine::Step(1.0 / 120);
    state.counters["guests"] = Registry::Customers.Count();
    Engine::Reset();
}
BENCHMARK(Second)->Arg(1)->Arg(2)->Unit(benchmark::kMillisecond)->MinTime(3);
}  // namespace
