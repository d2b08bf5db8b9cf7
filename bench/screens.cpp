// What a window with a list costs to open, and to arrange anew when one of its texts changes.
#include <benchmark/benchmark.h>

#include "platform/devices/display.h"
#include "platform/screen/widgets.h"
#include "platform/world/engine.h"

namespace {
// One row of the list. The index goes into the title, so titles differ from row to row while icon
// and description stay the same.
class UIRow : public Panel {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtTitle, txtDesc)
    SHOWS(ProgressBar, bar)
    TAPS(Buy)
    void onUpdateItem(int index) override {
        imgIcon->SetGlyph("🍕");
        txtTitle->Set("Secret sauce " + std::to_string(index));
        txtDesc->Set("All guests pay twice as much for every pizza they eat");
    }
};
void UIRow::Buy() {}

// The window under test. It asks for its 20 rows as it is created, so their cost is part of
// opening it.
class UIRows : public Screen {
  public:
    SHOWS(Text, txtCountdown)
    SHOWS(List<UIRow>, list)
    TAPS(Claim, ClaimAd)

  protected:
    void OnCreate() override { list->SetCount(20); }
};
void UIRows::Claim() {}
void UIRows::ClaimAd() {}

// Builds the window on a canvas of its own and makes one step with its content switched on. The
// pointer is good until Engine::Reset, which each caller leaves for last.
UIRows* Open() {
    Object* canvas = Object::New("canvas");
    canvas->Canvas = true;
    auto* screen = Object::New("screen", canvas)->Add<UIRows>();
    screen->content->SetActive(true);
    Engine::Step();
    return screen;
}

// Clearing away is timed together with opening, since each turn must start from an empty engine.
void OpenWindow(benchmark::State& state) {
    for (auto _ : state) {
        Open();
        Engine::Reset();
    }
}
BENCHMARK(OpenWindow)->Unit(benchmark::kMicrosecond);

void ChangeText(benchmark::State& state) {
    auto* screen = Open();
    for (int second = 0; auto _ : state) {
        // The number is different each time, so every step has a changed text to deal with. The
        // remainder keeps it to three digits: 999 is followed by 0.
        screen->txtCountdown->Set(std::to_string(++second % 1000));
        Engine::Step();
    }
    Engine::Reset();
}
BENCHMARK(ChangeText)->Unit(benchmark::kMicrosecond);

void DrawWindow(benchmark::State& state) {
    Display::OpenHidden(720, 1280);
    Open();
    // Half a minute's worth of nothing is not needed here: thirty steps go by untimed, and then
    // the same window is drawn over and over.
    for (int i = 0; i < 30; i++) Engine::Step();
    for (auto _ : state) Display::Draw();
    Display::Close();
    Engine::Reset();
}
BENCHMARK(DrawWindow)->Unit(benchmark::kMicrosecond);
}  // namespace
