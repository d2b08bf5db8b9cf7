// What a frame of a full restaurant costs to draw: the largest house with all its stations, staff and guests.
#include <benchmark/benchmark.h>

#include "platform/devices/display.h"
#include "platform/world/engine.h"
#include "restaurant/crew/gift_box.h"
#include "restaurant/floor/upgrade_manager.h"
#include "restaurant/world.cpp"
#include "tables/database_manager.h"

namespace {
// The argument is the first number given to BeginAnew, so the two runs compare two houses.
// Everything is bought and opened before the first timed frame.
void FullHouse(benchmark::State& state) {
    BeginAnew({static_cast<int>(state.range(0)), 6});
    EnterRestaurant();
    // Each station is unlocked and then raised until it reports its highest level; the inner loop
    // relies on Upgrade bringing it nearer to that.
    for (auto& station : Registry::Machines) {
        station.Value->Unlock(false);
        while (!station.Value->IsMaxLevel()) station.Value->Upgrade(false);
    }
    for (size_t i = 0; i < DataManager::Base->ZoneB.Level().Upgrade.size(); i++)
        UpgradeManager::S()->Upgrade(static_cast<int>(i), false);
    for (Object* root : Scenes::Roots())
        for (GiftBox* box : root->AllBelow<GiftBox>(false)) box->Open();
    // One minute of play in 3600 steps, run before the display is opened, so none of it is drawn.
    for (int i = 0; i < 60 * 60; i++) Engine::Step(1.0 / 60);
    Display::OpenHidden(720, 1280);
    for (auto _ : state) {
        // The world moves on between pictures with the clock stopped, so each picture is of a new
        // moment but only Draw is counted.
        state.PauseTiming();
        Engine::Step(1.0 / 60);
        state.ResumeTiming();
        Display::Draw();
    }
    Display::Close();
    Engine::Reset();
}
BENCHMARK(FullHouse)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->MinTime(2);
}  // namespace
