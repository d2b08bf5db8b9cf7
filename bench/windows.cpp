// What a player feels of a window over a full restaurant: the pause from the tap that opens it for the first
// time until it can be seen, the longest frame meanwhile, and what a second of it costs when it stays open.
// In a usual window and on a large screen.
#include <benchmark/benchmark.h>

#include <ctime>

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/events.h"
#include "app/screens/requests/progress.h"
#include "app/screens/requests/shop.h"
#include "app/screens/requests/specials.h"
#include "app/screens/requests/universes.h"
#include "features/events/holidays/thanksgiving.h"
#include "features/events/lotto/ui_event_lotto.h"
#include "features/specials/collection/ui_collection_special.h"
#include "platform/devices/display.h"
#include "platform/devices/driver.h"
#include "progress/renovation/ui_map.h"
#include "restaurant/world.cpp"
#include "save/tutorial_save.h"
#include "zestoria.h"

namespace {
struct Window {
    const char* Name;
    std::function<void()> Open;
};
template <class V>
Window Plain(const char* name) {
    return {name, [] { MainGameScene::S()->Show<V>(); }};
}
const Window windows[] = {
    Plain<UIEventLotto>("fair"),
    Plain<UIMap>("map"),
    Plain<UICollectionSpecial>("special staff"),
    {"shop", [] { MainGameScene::S()->Show<UIShop>({ShopStatus::Gem}); }},
    Plain<UIEventThanksGiving>("wheel"),
    Plain<UISlotMachine>("slot machine"),
    {"race", [] { MainGameScene::S()->Show<UISpaceShipRace>({}); }},
};

void OpenFullRestaurant() {
    [[maybe_unused]] static bool loaded = (Zestoria::Load(), true);
    BeginAnew({1, 6});
    for (int lesson = 1; lesson < 400; lesson++) DataManager::Save->Tutorial.Complete.push_back(lesson);
    DataManager::Save->Tutorial.Save();
    Engine::Reset();
    Driver::SetClock(DateTime::Utc(2026, 5, 4, 9));
    Zestoria::Start();
    Driver::PassUntil([] { return Driver::Sees("btnTap2Play"); }, 10);
    Driver::Tap("btnTap2Play");
    Driver::Pass(1);
    BuyAllUpgrades();
    FinishStations();
    OpenBoxes();
    Driver::Pass(60, 1.0 / 30);
}

// Processor time: others may be busy on the machine.
double Now() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

struct Cost {
    double Longest = 0, All = 0;
    double Pause = 0;  // up to the first whole picture
    int Waits = 0;     // pictures that were not whole, so the last one stayed
};
Cost Watch(double seconds) {
    Cost cost;
    double patience = 0.015;  // as the game has it
    for (int i = 0; i < seconds * 60; i++) {
        double start = Now();
        Driver::Pass(Driver::Frame);
        const bool whole = Display::Draw(patience);
        patience = whole ? 0.015 : patience * 1.1;
        double took = Now() - start;
        cost.Longest = std::max(cost.Longest, took);
        cost.All += took;
        if (cost.Waits == i) cost.Pause = cost.All;
        cost.Waits += !whole;
    }
    return cost;
}

void CloseAll() {
    for (int i = 0; i < 5; i++) {
        for (const Ref<UIView>& view : std::vector(MainGameScene::S()->Open()))
            if (view) view->Hide();
        Driver::Pass(0.3);
    }
}

void Opened(benchmark::State& state) {
    const Window& window = windows[state.range(0)];
    int width = static_cast<int>(state.range(1));
    state.SetLabel(window.Name);
    Display::OpenHidden(width, width * 16 / 9);
    OpenFullRestaurant();
    Cost first, then;
    for (auto _ : state) {
        CloseAll();
        Watch(2);
        window.Open();
        first = Watch(0.5);
        then = Watch(1);
        state.SetIterationTime(first.Pause);
    }
    if (const char* folder = std::getenv("PICTURES"))
        Display::SavePicture(std::string(folder) + "/" + window.Name + " " + std::to_string(width) + ".png");
    state.counters["pause ms"] = first.Pause * 1000;
    state.counters["longest ms"] = first.Longest * 1000;
    state.counters["waits"] = first.Waits;
    state.counters["then ms"] = then.Longest * 1000;
    state.counters["share %"] = then.All * 100;
    state.counters["MB"] = static_cast<double>(Display::CacheBytes()) / 1e6;
    Display::Close();
    Engine::Reset();
}
BENCHMARK(Opened)->ArgsProduct({{0, 1, 2, 3, 4, 5, 6}, {1080, 2160}})->UseManualTime()->Iterations(1);
}  // namespace
