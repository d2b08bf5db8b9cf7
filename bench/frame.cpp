// What a frame of a busy restaurant costs without drawing: 300 objects with clips, 100 walkers, 200 widgets.
#include <benchmark/benchmark.h>

#include "platform/devices/display.h"
#include "platform/random.h"
#include "platform/screen/widgets.h"
#include "platform/world/clips.h"
#include "platform/world/engine.h"
#include "platform/world/scenes.h"
#include "platform/world/walk.h"

namespace {
// Whole coordinates within the 10 by 16 area that Fill builds as the floor.
Vec2 Anywhere() {
    return {static_cast<float>(Random::Number(0, 10)), static_cast<float>(Random::Number(0, 16))};
}

// Walks without end: each arrival calls Go again, which picks the next goal. OnStart looks up the
// Walker on the same object, so one must have been added by then.
struct Guest : Component {
    Walker* Legs = nullptr;
    void OnStart() override {
        Legs = Host().Get<Walker>();
        Go();
    }
    void Go() { Legs->GoTo(Anywhere(), {this, &Guest::Go}); }
    // Mirrors the figure when it heads left. A heading of zero counts as right.
    void OnFrame() override { Host().Scale.x = Legs->Heading().x < 0 ? -1.f : 1.f; }
};

// Paints nothing, so that Order measures the work around the drawing and not the drawing itself.
struct Nothing : Visual {
    void Draw(Painter&) override {}
};

// Builds the same kind of scene for both benchmarks, from an empty engine. The floor is laid out
// before any walker is added to it.
void Fill() {
    Engine::Reset();
    ClipPlayer::Load("content/clips");
    std::vector<Rect> tables;
    // Three tables across and four down: table 7 is in column 1 and row 2, at 4, 8.
    for (int i = 0; i < 12; i++)
        tables.push_back({1.f + 3 * static_cast<float>(i % 3), 2.f + 3 * static_cast<float>(i / 3), 1.5f, 1});
    Floor::Build({{0, 0, 10, 16}}, tables);
    for (int i = 0; i < 300; i++) {
        Object* object = Object::New("figure");
        object->Place = Anywhere();
        object->Add<ClipPlayer>("Guest")->Play("Idle", true);
        // Only the first hundred figures walk; the other 200 just play their clip.
        if (i >= 100) continue;
        object->Add<Walker>();
        object->Add<Body>();
        object->Add<Guest>();
    }
    for (int i = 0; i < 10; i++) Object::New("door")->Add<Area>();
    Object* screen = Object::New("screen");
    screen->Canvas = true;
    for (int i = 0; i < 200; i++) {
        Object* widget = Object::New("widget", screen);
        // Fifty widgets of each of the four kinds.
        if (i % 4 == 0)
            widget->Add<Button>();
        else if (i % 4 == 1)
            widget->Add<Image>();
        else if (i % 4 == 2)
            widget->Add<ProgressBar>();
        else
            widget->Add<Text>();
    }
}

void Frame(benchmark::State& state) {
    Fill();
    for (auto _ : state) Engine::Step();
    Engine::Reset();
}
BENCHMARK(Frame)->Unit(benchmark::kMicrosecond)->MinTime(2);

// Finding out what is drawn where, without drawing it.
void Order(benchmark::State& state) {
    Fill();
    // Fill leaves its figures under the last root, beside the doors and the screen, so the name
    // picks them out. All get the same order, so that number alone cannot tell which is in front.
    for (Object* object : Scenes::Roots().back()->Children())
        if (object->Name == "figure") {
            object->Order = 5;
            object->Add<Nothing>();
        }
    // Takes the widgets away, so that they do not count in the time.
    Scenes::FindObject("screen")->Destroy();
    // A tiny picture keeps the cost of pixels low beside that of ordering.
    Display::OpenHidden(90, 160);
    Engine::Step();
    for (auto _ : state) Display::Draw();
    Display::Close();
    Engine::Reset();
}
BENCHMARK(Order)->Unit(benchmark::kMicrosecond)->MinTime(1);
}  // namespace
