// All configuration tables, as the start reads them: at most 50 ms.
#include <benchmark/benchmark.h>

#include "tables/database_manager.h"

// Tables load once a run, so one run is what there is to measure.
static void LoadAllTables(benchmark::State& state) {
    for (auto _ : state) DatabaseManager::Init();
}
BENCHMARK(LoadAllTables)->Iterations(1)->Unit(benchmark::kMillisecond);
