/*
 * Paints three cooks, who run with their hats on or sleep without them, and below them the six
 * hats of a round on a shelf. Set only stores the state, the count, the minutes and the sentence;
 * Draw reads them whenever it paints, layer upon layer: kitchen, people, sentence, shelf and,
 * unless a hat is ready, a plate for the time left. Begin restarts the clock for the hats that
 * drop onto the heads, while running and snoring follow real time.
 */
#include "features/shop/boosts/hat_scene.h"

#include <array>
#include <cmath>

#include "art/hats.h"
#include "art/host.h"
#include "platform/world/time.h"

namespace {
constexpr int Hats = 6;  // in a round
const std::array<Runner, 3> Crew{{{.Head = "👩🏽",
                                   .Dish = "🍝",
                                   .Shirt = {Theme::White, Color::Hex(0xDDE4E8)},
                                   .Legs = Color::Hex(0x5B6472)},
                                  {.Head = "👨🏿",
                                   .Dish = "🍕",
                                   .Shirt = {Color::Hex(0x3A3A46), Color::Hex(0x2B2B35)},
                                   .Legs = Color::Hex(0x2B2B35),
                                   .Apron = Color::Hex(0xF57A1F)},
                                  {.Head = "👩🏻",
                                   .Dish = "🍔",
                                   .Shirt = {Theme::White, Color::Hex(0xDDE4E8)},
                                   .Legs = Color::Hex(0x5B6472)}}};
constexpr std::array Places{Vec2{150, 410}, Vec2{448, 424}, Vec2{746, 410}};
}  // namespace

void UIHatScene::Set(State newState, int newTaken, int newMinutes, std::string newSentence) {
    state = newState;
    taken = newTaken;
    minutes = newMinutes;
    sentence = std::move(newSentence);
}

void UIHatScene::Draw(Painter& painter) {
    Painter::Scope corner(painter, Host().Size / -2 - Vec2{8, 8});  // the window's own places
    // The kitchen is kept under a fixed key, so DrawKitchen must not depend on the state, the
    // count or the time: a change of these would not make it be painted again.
    painter.Cached("kitchen with hats", 0, {8, 8, 944, 480}, [&] { DrawKitchen(painter); });
    {
        Painter::Window inside(painter, {8, 8, 944, 480});
        state == State::Rests ? DrawResting(painter) : DrawCrew(painter);
    }
    DrawSentence(painter);
    DrawShelf(painter);
    if (state == State::Ready) return;
    painter.Fill({480, 835}, Shape::Box({560, 110}, 36, Theme::Inset).WithBorder(Theme::Border, Theme::Line));
    painter.Glyph("⏳", {380, 835}, 62);
}

void UIHatScene::DrawSentence(Painter& painter) const {
    constexpr float widest = 800;
    TextStyle style{.Size = 46};
    // The plate grows with the sentence up to a text width of 800: a text 500 wide gets a plate of
    // 580, one of 900 gets 880 and is fitted into 804.
    const float room = std::min(Painter::Measure(sentence, style).x, widest);
    Theme::FillRaised(painter, {480, 488}, {room + 80, 88}, 42, {Theme::White, Theme::White, Theme::Line});
    Theme::WriteFitted(painter, sentence, {480, 484}, style, room + 4);
}

void UIHatScene::DrawKitchen(Painter& painter) {
    Pen pen(painter);
    Painter::Window inside(painter, {8, 8, 944, 480});
    pen.Box(8, 8, 944, 400, {Color::Hex(0x86D0BE), Color::Hex(0x5FB5A2)}, 48);
    for (int row = 0; row < 6; row++)
        for (int i = 0; i < 11; i++)
            pen.Box(static_cast<float>(i) * 90 + (row % 2 ? 48.f : 3.f), static_cast<float>(row) * 46 + 35,
                    84, 40, Theme::White.Faded(0.13f), 8);
    pen.Box(8, 92, 944, 10, Color::Hex(0x2F7668), 5);
    for (const auto& [x, tool] :
         {std::pair{50.f, "🍳"}, {300.f, "🥄"}, {346.f, "🔪"}, {604.f, "🍴"}, {650.f, "🍳"}, {900.f, "🥄"}}) {
        pen.Line(x, 98, x, 118, 5, Color::Hex(0x2F7668));
        pen.Glyph(tool, x, 150, 64);
    }
    // This box is round at all its corners, but only the lower two shall be seen; the flat one
    // after it squares the upper two.
    pen.Box(8, 332, 944, 156, Color::Hex(0xE4EFEA), 48);
    pen.Box(8, 332, 944, 60, Color::Hex(0xE4EFEA));
    pen.Box(8, 318, 944, 14, Color::Hex(0x3E8E7E));
    for (int row = 0; row < 2; row++)
        for (int i = 0; i < 11; i++)
            if ((row + i) % 2)
                pen.Box(static_cast<float>(i) * 90 - 15, 332 + static_cast<float>(row) * 62, 90, 62,
                        Color::Hex(0xD2E3DC));
}

void UIHatScene::DrawResting(Painter& painter) {
    for (size_t i = 0; i < Crew.size(); i++) {
        const Runner& one = Crew[i];
        const Vec2 at = Places[i] + Vec2{32, 0};
        Pen pen(painter);
        pen.Shadow(at.x, at.y, 130);
        for (float side : {-1.f, 1.f}) {
            pen.Line(at.x + side * 22, at.y - 40, at.x + side * 22, at.y - 12, 32, one.Legs);
            pen.Oval(at.x + side * 26, at.y - 4, 46, 24, Color::Hex(0x3A2A26));
        }
        // A visible apron brings a tie. Without one, scarf and buttons are painted on top of the
        // shirt, so the body has to come first.
        DrawHost(painter, {.Head = one.Head, .Shirt = one.Shirt, .Tie = one.Apron.a > 0, .Apron = one.Apron},
                 at - Vec2{0, 30}, 1.4f);
        if (one.Apron.a <= 0) {  // a cook's scarf and buttons
            pen.Box(at.x - 36, at.y - 134, 72, 22, Theme::Orange.Bottom, 11);
            for (float y : {-96.f, -72.f, -48.f})
                for (float x : {-14.f, 14.f}) pen.Disc(at.x + x, at.y + y, 4.5f, Color::Hex(0x9FB0BC));
        }
        const float swing = Wave(static_cast<float>(Time::Real()) + static_cast<float>(i), 2.4f) * 6;
        for (const auto& [letter, place, size] :
             {std::tuple{"z", Vec2{68, -240}, 44.f}, {"Z", Vec2{98, -284}, 62.f}})
            painter.Write(
                letter, at + place + Vec2{0, swing},
                {.Size = size, .Ink = Theme::White, .Outline = 5, .OutlineColor = Color::Hex(0x3E8E7E)});
    }
}

void UIHatScene::DrawCrew(Painter& painter) const {
    // Hats that are on already drop onto the heads first; then the crew runs.
    constexpr float drops = 0.25f, fall = 0.2f, squash = 0.16f, apart = 0.08f;
    // The last of the three hats starts at 0.25 + 2 * 0.08 = 0.41 s, then falls for 0.2 s and
    // springs for 0.16 s, so all stand still for 0.77 s. The 2 is the last index of the crew and
    // has to follow its size.
    const bool stands = state == State::On && age < drops + 2 * apart + fall + squash;
    const double now = stands ? 0 : Time::Real();
    // The last hat of a round is a top hat; once it is on, a new round has begun.
    const bool top = taken == (state == State::On ? 0 : Hats - 1);
    Pen pen(painter);
    for (size_t i = 0; i < Crew.size(); i++) {
        const Vec2 at = Places[i];
        if (!stands) {
            // Lines and dust run back behind them.
            const auto part = static_cast<float>(std::fmod(now * 2.5 + static_cast<double>(i) * 0.3, 1));
            // A round of this takes 0.4 s, in which lines and dust move back by 200 and fade to
            // nothing, so their leap back to the start is not seen.
            const float back = part * 200;
            for (const auto& [x, y, length] :
                 {std::tuple{-70.f, -176.f, 66.f}, {-84.f, -112.f, 80.f}, {-92.f, -46.f, 44.f}})
                pen.Line(at.x + x - length - back, at.y + y, at.x + x - back, at.y + y, 10,
                         Theme::White.Faded(0.9f * (1 - part)));
            pen.Disc(at.x - 88 - back, at.y - 4, 16, Theme::White.Faded(0.9f * (1 - part)));
            pen.Disc(at.x - 112 - back, at.y - 16, 12, Theme::White.Faded(0.7f * (1 - part)));
        }
        Runner runner = Crew[i];
        // Five steps a second, each runner one step ahead of the one before, so neighbours are on
        // different feet. At step 3.5 the whole part is odd, which makes Step false, and the hop
        // is at its full 12; at whole steps, where the foot changes, it is 0.
        const double step = now * 5 + static_cast<double>(i);
        runner.Step = static_cast<int64_t>(step) % 2 == 0;
        runner.Hop = stands ? 0 : 12 * std::abs(std::sin(static_cast<float>(std::fmod(step, 2.)) * Pi));
        if (stands) {
            // The hat starts 320 above the head and gets faster: after half of its fall 1 - 0.25
            // is left, which is 240. Once it has landed, the squash swells to 0.2 and returns to
            // 0, so nothing jumps when the run begins.
            const float from = drops + static_cast<float>(i) * apart, fallen = age.Part(from, fall);
            runner.HatFalls = 320 * (1 - fallen * fallen);
            runner.HatSquashed = 0.2f * std::sin(Pi * age.Part(from + fall, squash));
        }
        DrawRunner(painter, runner, at, 1.46f, top ? &DrawTopHat : &DrawCap);
    }
}

void UIHatScene::DrawShelf(Painter& painter) const {
    constexpr float x = 48, y = 560, wide = 864;
    Pen pen(painter);
    pen.Box(x, y, wide, 194, Theme::Inset, 44);
    if (Facts) return;
    pen.Box(x + 22, y + 132, wide - 44, 28, Color::Hex(0x7F4526), 12);
    pen.Box(x + 22, y + 128, wide - 44, 24, {Color::Hex(0xF2BE82), Color::Hex(0xD8944F)}, 12);
    for (int i = 0; i < Hats; i++) {
        // With two taken, hats 0 and 1 get their mark, hat 2 is framed as the next one, and 3 and
        // 4 are pale. The sixth is shown in full from the start.
        const bool last = i == Hats - 1, next = i == taken, done = i < taken;
        // The sixth field is 156 wide instead of 124. Without the extra 44 it would overlap the
        // fifth by 13; with them 31 stay free between the two.
        const Vec2 at{x + 84 + static_cast<float>(i) * 127 + (last ? 44 : 0), y + 130};
        const float half = last ? 78 : 62;
        if (next)
            painter.Fill({at.x, y + 73},
                         Shape::Box({2 * half, 122}, 30, Theme::Chosen.Top, Theme::Chosen.Bottom)
                             .WithBorder(5, Theme::Orange.Bottom));
        {
            Painter::Scope pale(painter, {}, {1, 1}, 0, next || done || last ? 1 : 0.38f);
            last ? DrawTopHat(painter, at, 132) : DrawCap(painter, at, 104);
        }
        if (done) Theme::DrawDone(painter, at + Vec2{36, -64}, 42);
        if (!last) continue;
        Theme::FillRaised(painter, {at.x, y + 161}, {128, 46}, 23, Theme::Plum);
        painter.Write(Terms::Translate("{0}M", {minutes}), {at.x, y + 159},
                      {.Size = 30, .Ink = Theme::White});
    }
}
