// A real full restaurant: the last one, with all that can be bought for it. What a second of it costs that
// nobody sees, and what a picture costs.
#include <benchmark/benchmark.h>

#include "app/screens/main_game_scene.h"
#include "platform/devices/display.h"
#include "platform/devices/driver.h"
#include "platform/drawing/visual.h"
#include "restaurant/world.cpp"
#include "zestoria.h"

namespace {
constexpr double Frame = 1.0 / 120;

// Brings the game to the same busy state for each benchmark, going through the start screen as a
// player would. The order matters: the new game is begun before the start, and purchases wait
// until the restaurant has been entered.
void OpenFullRestaurant() {
    // A static is set once in a run of the program, so Load is called once however often this
    // function is.
    [[maybe_unused]] static bool loaded = (Zestoria::Load(), true);
    BeginAnew({1, 6});
    Engine::Reset();
    Zestoria::Start();
    Driver::PassUntil([] { return Driver::Sees("btnTap2Play"); });
    Driver::Tap("btnTap2Play");
    Driver::Pass(1);
    BuyAllUpgrades();
    FinishStations();
    OpenBoxes();
    // Three minutes in coarse steps: 5400 of them, where Frame would need 21600.
    Driver::Pass(180, 1.0 / 30);
    // Goes back from whatever screens are still open, a second apart. The limit of ten keeps a
    // screen that stays open from holding this up forever.
    for (int i = 0; i < 10 && !MainGameScene::S()->Open().empty(); i++) {
        Touch::Back();
        Driver::Pass(1, Frame);
    }
}

void Second(benchmark::State& state) {
    OpenFullRestaurant();
    for (auto _ : state) Driver::Pass(1, Frame);
    state.counters["people"] = Registry::Humans.Count();
    Engine::Reset();
}
BENCHMARK(Second)->Unit(benchmark::kMillisecond)->MinTime(2);

void Picture(benchmark::State& state) {
    Display::OpenHidden(1080, 1920);
    OpenFullRestaurant();
    for (int i = 0; i < 60; i++, Driver::Pass(2 * Frame, Frame)) Display::Draw();  // makes its images
    for (auto _ : state) {
        // Two steps of 1/120 pass for each picture, as at 60 pictures a second, and are not
        // counted.
        state.PauseTiming();
        Driver::Pass(2 * Frame, Frame);
        state.ResumeTiming();
        Display::Draw();
    }
    if (const char* folder = std::getenv("PICTURES"))
        Display::SavePicture(std::string(folder) + "/restaurant.png");
    state.counters["cache MB"] = static_cast<double>(Display::CacheBytes()) / 1e6;
    Display::Close();
    Engine::Reset();
}
BENCHMARK(Picture)->Unit(benchmark::kMillisecond)->MinTime(2);
}  // namespace
