// What it costs to write an amount: screens do it for every price and balance.
#include <benchmark/benchmark.h>

#include "core/constant.h"
#include "core/math_extension.h"

static void ShowAmount(benchmark::State& state, double amount) {
    for (auto _ : state) {
        benchmark::DoNotOptimize(amount);
        benchmark::DoNotOptimize(MathExtension::Show(amount));
    }
}
BENCHMARK_CAPTURE(ShowAmount, Thousands, 12345.0);
BENCHMARK_CAPTURE(ShowAmount, LateGame, 1.5e40);
BENCHMARK_CAPTURE(ShowAmount, Ceiling, Constant::Max);
