// What a frame of a full restaurant costs to draw. With PICTURES=<folder> it also saves what it draws there.
#include <benchmark/benchmark.h>

#include <cstdlib>

#include "app/art/figures.h"
#include "app/art/furniture.h"
#include "app/art/surfaces.h"
#include "app/art/things.h"
#include "platform/devices/display.h"
#include "platform/drawing/particles.h"

namespace {
// Looks that more than one drawing needs, read from their text once at start. Floor covers the
// dining area and Tops goes on every set table.
const Sketch Floor("Chequer FBE3B6 F5D49C"), Tops("F2BE82 E5A463");

// Horizontal bands from top to bottom: the wall from y 120 to 372, the pale floor to 732, the
// dining floor to 1532, then the street. The street begins at 1527 and is painted last, so it
// covers the last five units of the floor and no gap can show between them. The top 120 units are
// left unpainted.
void DrawRoom(Painter& painter) {
    DrawWall(painter, {0, 120, 1080, 252}, Sketch("Bricks 86D0BE 5FB5A2"));
    DrawFloor(painter, {0, 372, 1080, 360}, Sketch("Chequer E4EFEA D2E3DC 90 62"));
    DrawFloor(painter, {0, 732, 1080, 800}, Floor);
    DrawStreet(painter, {0, 1527, 1080, 400}, Sketch("Road DCD3C6 6F7684"));
}

// Draws around the painter's current origin, so callers move it first with a Scope. The plates
// come after the table to lie on it. The first dish goes to x -50 and any later one to 50, so a
// third would land on the second.
void DrawSetTable(Painter& painter, const std::vector<std::string>& dishes) {
    painter.Cached("table", 0, {-120, -50, 240, 150}, [&] { DrawTable(painter, Tops); });
    for (size_t i = 0; i < dishes.size(); i++) DrawPlate(painter, {i ? 50.f : -50.f, 5}, dishes[i]);
}

// The main screen in play: about 40 things that stand or walk.
void DrawRestaurant(Painter& painter, float time) {
    painter.Cached("room", 0, {0, 0, 1080, 1920}, [&] { DrawRoom(painter); });
    // Moves the origin for one drawing only. The scope ends when the lambda returns, so positions
    // are always counted from the canvas corner and do not add up.
    auto at = [&](float x, float y, auto draw) {
        Painter::Scope scope(painter, {x, y});
        draw();
    };
    // The offset shifts a figure's own clock, so that walkers given 0.1 and 0.2 are not caught in
    // the same step.
    auto pose = [&](Pose::Kind how, float offset) { return Pose{.How = how, .Time = time + offset}; };

    at(540, 242, [&] { DrawNameBoard(painter, "The Little Oven", Sketch("🍕 B96A3A F0BE7A")); });
    // Counts on through all three stations, so the six chefs get the looks 0 to 5.
    int cook = 0;
    // The first tuple sets the type for the whole list, which is why only its x is written as a
    // float; the others are converted to it.
    for (auto [x, color, dish] :
         {std::tuple{246.f, 0xEE8455, "🍕"}, {442, 0xF3B93E, "🍜"}, {638, 0x5DB5DA, "🥤"}}) {
        // Both chefs are painted before their station, so that it covers whatever of them is
        // behind it. The station at 246 has them at 206 and 286.
        for (float aside : {-40.f, 40.f})
            at(x + aside, 475,
               [&] { DrawPerson(painter, PersonLook::Chef(cook++), pose(Pose::Kind::Stand, 0)); });
        at(x, 435, [&] {
            DrawStation(painter, {192, Color::Hex(static_cast<uint32_t>(color)), {"🍅", "🧀", "🔪"}});
            DrawLevel(painter, dish, "12");
        });
    }
    at(834, 435, [&] {
        painter.Cached("cloth", 0, {-110, -70, 220, 220},
                       [&] { DrawCover(painter, Color::Hex(0x7DB65A), "🍣"); });
        DrawStationPrice(painter, "2.5k", true);
    });
    // The steam begins five seconds into its run and moves on with the frame time. The hearts are
    // held at 0.6, the same moment in each frame.
    at(410, 410, [&] { DrawParticles(painter, ParticleRule::Steam(), time + 5); });
    at(560, 850, [&] { DrawParticles(painter, ParticleRule::Hearts(), 0.6); });
    at(246, 339, [&] { DrawUpgradeArrow(painter); });
    // Comes before the counter, which spans y 651 to 763, so the counter is painted over this chef
    // at 724.
    at(612, 724, [&] { DrawPerson(painter, PersonLook::Chef(2), {.Carried = "🥘"}); });
    DrawCounter(painter, {146, 651, 788, 112});
    at(404, 895, [&] { DrawPerson(painter, PersonLook::Waiter(0), pose(Pose::Kind::Walk, 0.1f)); });

    // Guests holds look numbers for PersonLook::Guest, one for each taken seat, from the left.
    // Dishes is handed on to DrawSetTable. Both may be empty, as at the third table.
    struct Table {
        float x, y;
        std::vector<int> Guests;
        std::vector<std::string> Dishes;
    };
    // Counts tables, not chairs: it moves on once a table, so both chairs of a table share a
    // colour and the next table gets the other one.
    int chair = 0;
    for (const Table& table :
         {Table{262, 1026, {1, 2}, {"", ""}}, Table{534, 1026, {5, 8}, {"🍜", "🍕"}}, Table{812, 1026, {}, {}},
          Table{262, 1336, {3}, {""}}, Table{534, 1336, {4, 6}, {"", ""}}}) {
        Color chairs = Color::Hex(chair++ % 2 ? 0x5BB5A2 : 0xE9785F);
        for (float x : {-51.f, 51.f}) at(table.x + x, table.y, [&] { DrawChair(painter, "Chair", chairs); });
        // Guests sit where the chairs are: at the table at 262 they come to 211 and 313. Chairs,
        // guests and table are painted in this order, so the table covers the guests' near side.
        // The look number is also the clock offset, which keeps guests out of step with each
        // other.
        for (size_t i = 0; i < table.Guests.size(); i++)
            at(table.x - 51 + static_cast<float>(i) * 102, table.y + 32, [&] {
                DrawPerson(painter, PersonLook::Guest(table.Guests[i]),
                           pose(Pose::Kind::Sit, static_cast<float>(table.Guests[i])));
            });
        at(table.x, table.y, [&] { DrawSetTable(painter, table.Dishes); });
    }
    // This is the place of the third table, the one without guests. It has to follow the loop, or
    // the table would be painted over the tips.
    at(812, 1026, [&] { DrawTipHeap(painter), DrawAmount(painter, "85"); });
    at(690, 1206, [&] {
        Pose carrying = pose(Pose::Kind::Walk, 0);
        carrying.Carried = "🍜";
        DrawPerson(painter, PersonLook::Waiter(3), carrying);
    });
    for (float x : {72.f, 1008.f}) painter.Glyph("🪴", {x, 1100}, 116);
    // The hedge leaves an opening from x 704 to 950 for the doorway, which is set at 826, about
    // its middle. The two pieces differ in width, so each has a key of its own in the cache.
    painter.Cached("front", 0, {0, 1377, 704, 160},
                   [&] { DrawFront(painter, 0, 704, 1527, Sketch("Hedge")); });
    painter.Cached("front2", 0, {950, 1377, 130, 160},
                   [&] { DrawFront(painter, 950, 130, 1527, Sketch("Hedge")); });
    at(826, 1524,
       [&] { DrawDoorway(painter), DrawDoorFront(painter, "OPEN", Theme::Orange.Top, Theme::Panel); });
    at(816, 1512, [&] { DrawPerson(painter, PersonLook::Guest(11), pose(Pose::Kind::Walk, 0.2f)); });
    at(928, 1548, [&] { DrawPerson(painter, PersonLook::Guest(14), pose(Pose::Kind::Walk, 0.4f)); });
    at(820, 1744, [&] { DrawCar(painter); });
    at(222, 876, [&] { DrawBubble(painter, {{"🍕", 2}, {"🥤"}}); });
    at(212, 1188, [&] { DrawBubble(painter, {{"🍜"}}); });
    at(580, 1188, [&] { DrawBubble(painter, {{"🥤"}, {"🍕"}}, 14); });

    // The buttons come last to lie over the scene. Both columns keep 84 units from their edge: 84
    // on the left and 1080 - 84 = 996 on the right.
    at(84, 228, [&] { DrawRoundButton(painter, {"🎁", Theme::Orange, "1"}); });
    at(84, 400, [&] { DrawRoundButton(painter, {"🎪", Theme::Plum, "3", "2d 4h"}); });
    at(84, 570, [&] { DrawRoundButton(painter, {"🧩", Theme::Blue}); });
    at(996, 228, [&] { DrawRoundButton(painter, {"🛍️", Theme::Red, "!", "04:32"}); });
}

// As full as it gets: 250 figures and things, 50 of them tilting, 30 panels and 40 texts.
void DrawCrowd(Painter& painter, float time) {
    // Key, bounds and drawing are those of DrawRestaurant. Whoever changes the room in one scene
    // must keep the other in line or give it another key.
    painter.Cached("room", 0, {0, 0, 1080, 1920}, [&] { DrawRoom(painter); });
    const StationLook station{192, Theme::Orange.Top, {"🍅", "🧀", "🔪"}};
    // A grid of ten columns and 25 rows, filled row by row, so lower things overlap those above.
    // Number 37 is in column 7 and row 3, at x 802 and y 576. The kind depends on the column too,
    // so each column repeats one kind 25 times.
    for (int i = 0; i < 250; i++) {
        Painter::Scope scope(painter,
                             {60 + static_cast<float>(i % 10) * 106, 420 + static_cast<float>(i / 10) * 52});
        switch (i % 10) {
            case 0:
                DrawStation(painter, station);
                break;
            case 1:
            case 2:
                DrawSetTable(painter, {"🍜", "🍕"});
                break;
            case 3:
                DrawBubble(painter, {{"🍕", 2}, {"🥤"}});
                break;
            case 4:
                DrawChair(painter, "Chair", Theme::Orange.Top);
                break;
            case 5:
                painter.Glyph("🪴", {0, 0}, 116);
                break;
            case 6:
            case 7:
                DrawPerson(painter, PersonLook::Guest(i), {Pose::Kind::Walk, time + static_cast<float>(i)});
                break;
            default:
                // Columns 8 and 9 end up here. Numbers in column 8 are even and set Left, those in
                // column 9 are odd and do not.
                DrawPerson(painter, PersonLook::Guest(i), {.Left = i % 2 == 0});
                break;
        }
    }
    // Five panels across and six down, over the crowd. Panel 13 is in column 3 and row 2, at 750,
    // 760.
    for (int i = 0; i < 30; i++) {
        Vec2 at{120 + static_cast<float>(i % 5) * 210, 160 + static_cast<float>(i / 5) * 300};
        painter.Fill(
            at, Theme::MediumShadow(Shape::Box({190, 110}, 36, Theme::Panel)).WithBorder(4, Theme::Line));
        painter.Write("Level " + std::to_string(i), at, {.Size = 36});
        // Every third panel has a second text, which adds 10 to the 30 titles.
        if (i % 3 == 0)
            painter.Write(std::to_string(i) + ".5k", at + Vec2{0, 70}, Theme::OnPaint(Theme::Green, 42));
    }
}

// Uses canvas coordinates throughout, so the origin must be at the corner. The half-clear veil
// goes first and dims the scene, and all that follows lies over it.
void DrawWindow(Painter& painter) {
    painter.Fill({540, 960}, Shape::Box(CanvasSize, 0, Color::Hex(0x4A2A1A, 0.62f)));
    painter.Fill({540, 1016},
                 Theme::WindowShadow(Shape::Box({960, 1272}, 56, Theme::Panel)).WithBorder(6, Theme::Line));
    // The panel's upper edge is at 1016 - 636 = 380, so this plate sits half above it and half on
    // it.
    Theme::FillRaised(painter, {540, 381}, {510, 112}, 36, Theme::Orange);
    painter.Write("Daily Reward", {540, 376}, Theme::OnPaint(Theme::Orange, 60, 6));
    painter.Write("Come back every day for more!", {540, 580}, {.Size = 44});
    painter.Fill({540, 880}, Shape::Box({864, 500}, 44, Theme::Inset));
    Theme::FillBar(painter, {540, 1236}, {864, 52}, 0.56f, Theme::Green);
    painter.Write("12 / 20", {512, 1236},
                  {.Size = 32, .Ink = Theme::White, .Outline = 4, .OutlineColor = Theme::Ink});
    painter.Write("This month", {112, 1182}, {.Across = Align::Left});
    painter.Write("8 days to go", {856, 1182}, {.Size = 34, .Ink = Theme::SoftInk, .Across = Align::Right});
    painter.Write("Today you get", {540, 1317}, {.Size = 36, .Ink = Theme::SoftInk});
    float x = 100;
    for (ChestKind kind : {ChestKind::Wood, ChestKind::Silver, ChestKind::Gold, ChestKind::Royal}) {
        // x grows before it is used: the chests stand at 276, 452, 628 and 804, evenly about the
        // middle at 540.
        Painter::Scope scope(painter, {x += 176, 880});
        DrawChest(painter, kind);
    }
    {
        Painter::Scope scope(painter, {540, 700});
        DrawParticles(painter, ParticleRule::Confetti(), 0.7);
    }
    Theme::FillRaised(painter, {290, 1548}, {364, 120}, 36, Theme::Blue);
    painter.Write("🎬 Claim ×2", {290, 1542}, Theme::OnPaint(Theme::Blue, 42));
    Theme::FillRaised(painter, {730, 1548}, {484, 120}, 36, Theme::Green);
    painter.Write("Claim", {730, 1542}, Theme::OnPaint(Theme::Green, 50));
}

// Does nothing unless PICTURES is set.
void Save(const std::string& name) {
    if (const char* folder = std::getenv("PICTURES")) Display::SavePicture(std::string(folder) + "/" + name);
}

// Runs one scene on a hidden display with the proportions of the 1080 by 1920 scene. The
// benchmark's argument tells whether the window is drawn over it; any value but 0 means yes.
void Frames(benchmark::State& state, void (*draw)(Painter&, float), const std::string& name) {
    Display::OpenHidden(720, 1280);
    bool window = state.range(0) != 0;
    float time = 0;
    for (auto _ : state) {
        Painter painter = Display::NewFrame();
        draw(painter, time += 1 / 60.f);
        if (window) DrawWindow(painter);
        // True for the first frame of a run only: time is 1/60, about 0.017, there and 0.033 in
        // the next.
        if (time < 0.02f) Save(name + (window ? "-window.png" : ".png"));
    }
    state.counters["cache MB"] = static_cast<double>(Display::CacheBytes()) / 1e6;
}
BENCHMARK_CAPTURE(Frames, restaurant, DrawRestaurant, "restaurant")
    ->Arg(0)
    ->Arg(1)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Frames, crowd, DrawCrowd, "crowd")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
}  // namespace
