// The player's records: all are loaded in less than 100 ms, and a payment is stored in less than one.
#include <benchmark/benchmark.h>

#include "platform/devices/store.h"
#include "save/datasave_manager.h"
#include "save/machines_save.h"
#include "save/purse/user_save.h"
#include "save/staff/humans_save.h"

namespace {
// A player who has come some way.
DatasaveManager& Records() {
    static const bool made = [] {
        Store::Open("/tmp/zestoria-bench-records.db");
        DataManager::Init();
        DatasaveManager& records = *DataManager::Save;
        for (int id = 0; id < 12; id++) records.Machine->Get(id).Open();
        for (int i = 0; i < 40; i++) records.Human->GetHuman(HumanType::Staff, "Staff_" + std::to_string(i));
        records.Save();
        return true;
    }();
    (void)made;
    return *DataManager::Save;
}
}  // namespace

static void LoadAllRecords(benchmark::State& state) {
    Records();
    for (auto _ : state) DatasaveManager::Init();
}
BENCHMARK(LoadAllRecords)->Unit(benchmark::kMillisecond);

static void Payment(benchmark::State& state) {
    UserSave& user = Records().User;
    for (auto _ : state) {
        user.AddCurrency(CurrencyType::Coin, 12.5, "CustomerTip", "Payment");
        user.Save();
    }
}
BENCHMARK(Payment)->Unit(benchmark::kMillisecond);
