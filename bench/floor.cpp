// What a second of a full floor costs at 120 frames a second, without drawing and without storing anything:
// eight stations, thirty workers, forty guests.
#include <benchmark/benchmark.h>

#include "platform/world/engine.h"
#include "platform/world/walk.h"
#include "restaurant/world.cpp"

namespace {
void Second(benchmark::State& state) {
    Restaurant{.Tables = 20,
               .Seats = 2,
               .Stations = 8,
               .Spots = 2,
               .Counters = 4,
               .Waiters = 15,
               .Chefs = 15,
               .Map = {1, 6}}
        .Open();
    for (int i = 0; i < 120 * 60; i++) Engine::Step(1.0 / 120);
    for (auto _ : state)
        for (int i = 0; i < 120; i++) Engine::Step(1.0 / 120);
    state.counters["guests"] = Registry::Customers.Count();
    Engine::Reset();
}
BENCHMARK(Second)->Unit(benchmark::kMillisecond)->MinTime(3);
}  // namespace
