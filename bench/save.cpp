// One record saved: at most 1.3 times its key derivation alone.
#include <benchmark/benchmark.h>

#include "core/record.h"
#include "core/save_service.h"
#include "platform/devices/crypto.h"
#include "platform/devices/store.h"

namespace {
// What one entry of the saved record holds. A new field has to be named in MEMBERS below as well,
// as these two are.
struct Station {
    int Level = 12;
    bool IsOpen = true;
};
MEMBERS(Station, Level, IsOpen)
struct Progress : Owner {
    Dictionary<int, Station> Stations;
    std::vector<double> Amounts = std::vector<double>(40, 1234.5);
};
MEMBERS(Progress, Stations, Amounts)
RECORD(Progress)
}  // namespace

// The measure that SaveRecord is held against, so both use the text "ABC". DoNotOptimize keeps the
// compiler from dropping a result nobody reads.
static void KeyDerivation(benchmark::State& state) {
    Bytes salt(32);
    for (auto _ : state) benchmark::DoNotOptimize(Crypto::DeriveKey("ABC", salt, 1000, 32));
}
BENCHMARK(KeyDerivation);

// The service takes ownership of its three parts. The store is opened first, and the record of 20
// stations and 40 amounts is filled before timing starts.
static void SaveRecord(benchmark::State& state) {
    Store::Open("/tmp/zestoria-bench.db");
    SaveService service(std::make_unique<PlayerPrefsSaver>("bench"), std::make_unique<JsonSerializer>(),
                        std::make_unique<SimpleEncoder>("ABC"));
    Progress progress;
    for (int i = 0; i < 20; i++) progress.Stations.Set(i, {});
    for (auto _ : state) service.Save("Progress", progress);
    Store::Close();
}
BENCHMARK(SaveRecord);
