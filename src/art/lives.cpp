/*
 * Draws the small things that move in a scene, such as smoke, trains, lanterns and snow. Lives()
 * maps the kind of a sketch to a function, which reads its numbers, words and colours and computes
 * the picture from the time it is given. No position is remembered between frames: what looks
 * random comes from generators seeded with fixed values, which must be asked in the same order
 * each time. Parts that keep their shape are cached as images, and the movement is put around
 * them. TremorOf and HopOf repeat the timing of the train and the clock, so that other things can
 * move along.
 */
#include "art/view_kinds.h"

#include <array>
#include <cmath>

#include "art/views.h"
#include "platform/screen/theme.h"

namespace {
constexpr Color White = Theme::White, Gold = Color::Hex(0xFFD447), Line = Color::Hex(0x5B3A30);

// Goes from 0 to 1 again and again, in so many seconds each time.
float Turn(float time, float seconds) {
    // 7 seconds with a turn of 5 give 0.4. The length must not be 0.
    return std::fmod(time / seconds, 1.f);
}
// One bow for each whole part: 0 at 0, 1 at 0.5, 0 again at 1. The absolute value lets larger
// parts go on hopping.
float Hop(float part) {
    return std::abs(std::sin(part * Pi));
}

// Rises in clouds that follow each other, or in one every so many seconds.
void Smoke(Pen& pen, const Sketch& s, float time) {
    float every = s.Number(2), between = every > 0 ? 0.35f : 1.2f;
    for (int i = 0; i < 5; i++) {
        // A cloud lives 6 seconds. Without an interval the five are 1.2 apart and fill those 6
        // without a gap; with one of 20 they follow within 1.4 seconds, and the rest of the 20
        // stays empty. Adding the period first keeps the value from going negative, as the last
        // cloud is shifted by up to 4.8.
        float part = std::fmod(time + (every > 0 ? every : 6) - static_cast<float>(i) * between,
                               every > 0 ? every : 6) /
                     6;
        if (part >= 1) continue;
        // Fades in during the first sixth of its life and out over the whole of it, while it grows
        // from half size to one and a half.
        Painter::Scope puff(pen.On,
                            {s.Number(0) + part * 60 + 10 * std::sin(part * 9), s.Number(1) - part * 130},
                            {0.5f + part, 0.5f + part}, 0, std::min(part * 6, 1.f) * (1 - part));
        pen.Disc(0, 0, 28, White);
    }
}

// What moves as a whole is a view, written behind the numbers of its way: "Drift 60 166 Boat 0 0 0.45".
void Moved(Pen& pen, const Sketch& s) {
    // The whole line is the key, so equal lines share an image. The box reaches 190 to the left,
    // to the right and up from the view's origin, but only 70 down.
    pen.On.Cached(s.Line, 0, {-190, -190, 380, 260}, [&] {
        // Cuts the line at its first word, so the example above leaves "Boat 0 0 0.45", a sketch
        // of its own. The search takes the first match, so that word must not occur earlier in the
        // line, not even within the kind.
        DrawView(pen.On, Sketch(std::string_view(s.Line).substr(s.Line.find(s.Words.at(0)))));
    });
}

// Across the sky or the sea: how long that takes, less than nothing to the left, and its height.
void Drift(Pen& pen, const Sketch& s, float time) {
    constexpr float margin = 160;
    // The sign gives only the direction, so the time is taken without it. The added third lets it
    // start a third of the way across instead of at the edge.
    float seconds = std::abs(s.Number(0, 60)), part = Turn(time + seconds / 3, seconds);
    if (s.Number(0) < 0) part = 1 - part;
    // The way begins and ends 160 outside the canvas, so the jump from 1 back to 0 happens with
    // its middle beyond the edge.
    Painter::Scope way(pen.On,
                       {part * (CanvasSize.x + 2 * margin) - margin, s.Number(1) + 4 * std::sin(time * 1.1f)},
                       {1, 1}, 2 * std::sin(time * 0.9f));
    Moved(pen, s);
}

// Sways on its place, by so many degrees.
void Sway(Pen& pen, const Sketch& s, float time) {
    // The turn is around the place itself, so whatever the view has at its origin stays put.
    Painter::Scope place(pen.On, {s.Number(0), s.Number(1)}, {1, 1}, s.Number(2, 3) * std::sin(time * 1.3f));
    Moved(pen, s);
}

// Chews, and looks to the other side now and then.
void Watch(Pen& pen, const Sketch& s, float time) {
    // Looks back in the last 5 of 13 seconds and chews in the first 2 of 5, as a tilt of up to one
    // degree. The two periods meet again only after 65 seconds, which hides the repetition.
    bool back = std::fmod(time, 13.f) > 8;
    float chews = std::fmod(time, 5.f) < 2 ? std::sin(time * 9) : 0;
    Painter::Scope place(pen.On, {s.Number(0), s.Number(1)}, {back ? -1.f : 1.f, 1}, chews);
    Moved(pen, s);
}

// A mill's sails: their hub, their length, and the seconds of a whole turn.
void Sails(Pen& pen, const Sketch& s, float time) {
    constexpr Color wood = Color::Hex(0x7A4A32), cloth = Color::Hex(0xFFFDF2), seam = Color::Hex(0xC9A06C);
    float length = s.Number(2, 130);
    Painter::Scope hub(pen.On, {s.Number(0), s.Number(1)}, {1, 1}, 360 * Turn(time, s.Number(3, 12)));
    // The four sails are one image that is turned as a whole by the scope above. The box leaves 10
    // around them for the width of the lines.
    pen.On.Cached("sails " + s.Line, 0, {-length - 10, -length - 10, 2 * length + 20, 2 * length + 20}, [&] {
        for (int i = 0; i < 4; i++) {
            Painter::Scope sail(pen.On, {}, {1, 1}, static_cast<float>(i) * 90);
            pen.Line(0, 0, 0, -length, 7, wood);
            // For a length of 130 the cloth goes from 127 to 34 away from the hub. Four seams,
            // 0.14 of the length apart, divide it into five strips.
            pen.Box(5, -length * 0.98f, length / 5, length * 0.72f, cloth, 4);
            for (float seams = 1; seams < 5; seams++)
                pen.Box(5, -length * 0.98f + seams * length * 0.14f, length / 5, 3, seam);
        }
        pen.Disc(0, 0, 10, wood);
    });
}

// Moves up and down on its place: its size and turn.
void Floating(Pen& pen, const Sketch& s, float time) {
    float x = s.Number(0);
    // The glow stays where it is; only the glyph and its wings move. Their phase is x, so
    // neighbours do not rise together.
    pen.Glow(x, s.Number(1), s.Number(2) * 0.8f, Color::Hex(0xFFE9A8), 0.34f);
    for (float side : {-1.f, 1.f}) {
        // Without the word "flaps" the loop ends at once and there are no wings.
        if (!s.Has("flaps")) break;
        // The same sine as for the glyph below, or the wings would come off it. They are drawn
        // first, so the glyph covers their roots.
        const float size = s.Number(2), y = s.Number(1) + 12 * std::sin(time * 1.2f + x) - size * 0.1f;
        Painter::Scope wing(pen.On, {x + side * size * 0.45f, y}, {1, 1},
                            side * (-14 - 14 * std::sin(time * 5)));
        pen.Oval(0, 0, size * 0.62f, size * 0.2f, White.Faded(0.85f));
        pen.Oval(side * size * 0.06f, size * 0.12f, size * 0.44f, size * 0.16f, White.Faded(0.7f));
    }
    pen.Glyph(s.Words.at(0), x, s.Number(1) + 12 * std::sin(time * 1.2f + x), s.Number(2, 60), s.Number(3));
}

void Falling(Pen& pen, const Sketch& s, float time) {
    for (int i = 0; i < static_cast<int>(s.Number(0, 12)); i++) {
        // Seeded by the index, so a flake keeps its column and its delay from frame to frame.
        // Another call of any() in between would move them all.
        Seeded any(i + 5);
        any();
        float part = Turn(time + any() * 50, s.Number(1, 5)), x = any() * CanvasSize.x;
        // With a colour they are petals that turn by 300 degrees on their way; without one they
        // are round flakes that do not turn. Both fade over the last fifth.
        Painter::Scope flake(pen.On, {x + 30 * std::sin(part * 7 + x), part * s.Number(2, 250) - 10}, {1, 1},
                             s.Colors.empty() ? 0 : part * 300, std::min(1.f, (1 - part) * 5));
        if (s.Colors.empty())
            pen.Disc(0, 0, i % 3 ? 4 : 6, White);
        else
            pen.Oval(0, 0, 14, 9, s.Paint(0));
    }
}

void Hopping(Pen& pen, const Sketch& s, float time) {
    // Goes there and back in 46 seconds: there climbs from 0 to 1 and falls again, which is x from
    // 130 to 950. The glyph is mirrored on the way to the right, so it should look to the left by
    // itself.
    float part = Turn(time, 46), there = part < 0.5f ? part * 2 : 2 - part * 2;
    // Two hops a second for two seconds, then one second without.
    float moves = std::fmod(time, 3.f) < 2 ? Hop(time * 2) : 0;
    Painter::Scope place(pen.On, {130 + there * 820, s.Number(0) - 12 * moves},
                         {part < 0.5f ? -1.f : 1.f, 1});
    pen.Glyph(s.Words.at(0), 0, 0, s.Number(1, 52));
}

void Burst(Pen& pen, float x, float y, float radius, Color a, Color b) {
    for (int i = 0; i < 14; i++) {
        // 0.4488 is 2 * Pi / 14, so the rays close the circle. Every other one is shorter and has
        // the second colour, and a spark sits a little beyond each end.
        float angle = static_cast<float>(i) * 0.4488f, reach = i % 2 ? 1 : 0.72f;
        Vec2 way{std::cos(angle) * radius, std::sin(angle) * radius}, from = way * 0.3f, to = way * reach;
        pen.Line(x + from.x, y + from.y, x + to.x, y + to.y, 5, i % 2 ? a : b);
        Vec2 spark = way * (reach + 0.16f);
        pen.Disc(x + spark.x, y + spark.y, 4, Color::Hex(0xFFF6DA));
    }
    pen.Glow(x, y, radius * 1.5f, a, 0.25f);
}
// A burst that stands still. The time is unused, but the table in Lives() needs the same signature
// for all.
void Firework(Pen& pen, const Sketch& s, float) {
    Burst(pen, s.Number(0), s.Number(1), s.Number(2, 52), s.Paint(0, Color::Hex(0xFF8AC8)),
          s.Paint(1, Color::Hex(0xFFE27A)));
}
void Fireworks(Pen& pen, const Sketch& s, float time) {
    constexpr std::array colors{Color::Hex(0xFF8AC8), Color::Hex(0x7FE0F0), Color::Hex(0xFFE27A)};
    // With the default of 20 the first show starts 3 seconds in, because of the added 17.
    float since = std::fmod(time + 17, s.Number(0, 20));
    for (size_t i = 0; i < colors.size(); i++) {
        // Three bursts start 0.6 seconds apart and last 1.6 each, so the show is over after 2 *
        // 0.6 + 1.6 = 2.8 seconds. A part outside 0 to 1 has not begun or is over.
        float part = (since - static_cast<float>(i) * 0.6f) / 1.6f;
        if (part <= 0 || part >= 1) continue;
        Painter::Scope grown(pen.On, {790 + static_cast<float>(i % 2) * 90, 70 + static_cast<float>(i) * 16},
                             {0.3f + part * 0.8f, 0.3f + part * 0.8f}, 0, 1 - part * part);
        Burst(pen, 0, 0, 60, colors[i], White);
    }
}

// How far the train has come, from 0 to 1: a fifth of the time it is there.
float Passed(const Sketch& s, float time) {
    // Goes on up to 5 while the train is away, so callers must stop or clamp at 1. With the
    // default of 25 seconds it passes in 5.
    return Turn(time, s.Number(0, 25)) * 5;
}
void Passing(Pen& pen, const Sketch& s, float time) {
    float part = Passed(s, time);
    if (part >= 1) return;
    // From the right edge to 820 beyond the left one, so that a long train leaves completely
    // before it stops being drawn.
    Painter::Scope way(pen.On, {CanvasSize.x + 40 - part * (CanvasSize.x + 860), 0});
    // Read once and kept, as this sketch does not depend on the one that is passed in.
    static const Sketch train("Train 0 190 700 F9F5E8 E4574B");
    DrawView(pen.On, train);
}

// Glyphs rise out of a thing of the house; drawn around its foot.
void Rising(Pen& pen, const Sketch& s, float time) {
    for (int i = 0; i < 3; i++) {
        // 1.7 is about a third of the 5 seconds, so the three are spread evenly over the way.
        float part = Turn(time + static_cast<float>(i) * 1.7f, 5);
        Painter::Scope way(pen.On,
                           {-60 + static_cast<float>(i) * 60 + 12 * std::sin(part * 8), -240 - part * 130},
                           {1, 1}, 0, std::min(1.f, part * 8) * (1 - part));
        // The glyph is the second word, and at() demands that it is there.
        pen.Glyph(s.Words.at(1), 0, 0, 40);
    }
}
void Jumping(Pen& pen, const Sketch& s, float time) {
    float part = Turn(time, 11) * 11;  // a second of eleven
    if (part >= 1) return;
    // In that second it flies from -40 to 50, turning from -60 to 60 degrees, and is 110 higher in
    // the middle than at the ends. The splash comes for the last 0.15 seconds, where it lands.
    pen.Glyph(s.Words.at(1), -40 + part * 90, -50 - 110 * Hop(part), 52, -60 + part * 120);
    if (part > 0.85f) pen.Glyph("💦", 50, -56, 44);
}

// Runs over the awning, stops and runs on.
void Dart(Pen& pen, const Sketch& s, float time) {
    constexpr float rest = 2.6f, runs = 10;
    // Counts whole rests and adds the next run during the first half second of each. At 2.85
    // seconds that is 1 + 0.25 / 0.5 = 1.5, and from 3.1 on it stays at 2 until the next rest
    // begins.
    float step = std::floor(time / rest) + std::min(1.f, std::fmod(time, rest) / 0.5f);
    // Ten runs make one way across. From 1 to 2 it comes back, and 2 - there turns that into a
    // place.
    float there = std::fmod(step / runs, 2.f);
    bool back = there > 1;
    Painter::Scope place(pen.On, {110 + (back ? 2 - there : there) * 860, s.Number(0)},
                         {back ? 1.f : -1.f, 1});
    pen.Glyph(s.Words.at(0), 0, 0, s.Number(1, 52));
}

// Comes up from the water, looks around, and the next time elsewhere.
void Dive(Pen& pen, const Sketch& s, float time) {
    constexpr float every = 9;
    float y = s.Number(0), size = s.Number(1, 70), part = Turn(time, every);
    // The seed changes with each turn of 9 seconds, so the place is fixed during a dive and
    // changes while nothing is seen.
    Seeded any(static_cast<int>(time / every) + 3);
    any();
    // It comes up within one second, as a ninth of the turn times 9 is 1, and is down again after
    // three quarters, 6.75 seconds. The clamp keeps it still in between and gives 0 for the rest.
    float x = 330 + any() * 420, up = std::clamp(std::min(part, 0.75f - part) * 9, 0.f, 1.f);
    if (up <= 0) return;
    // Shows only what is above y, the water line. The glyph moves from 0.55 of its size below that
    // line to 0.45 above it, so it seems to rise out of the water.
    Painter::Window water(pen.On, {x - size, y - size, size * 2, size});
    pen.Glyph(s.Words.at(0), x, y + size * (0.55f - up), size);
}

// Sits everywhere, and all rise once a minute.
void Swarm(Pen& pen, const Sketch& s, float time) {
    // The first rise comes 10 seconds in, because of the added 50. It lasts 8 seconds, and lift
    // goes from 0 to 1 and back, so they return to where they sat.
    float since = std::fmod(time + 50, 60.f), lift = since < 8 ? std::sin(since / 8 * Pi) : 0;
    for (int i = 0; i < static_cast<int>(s.Number(0, 20)); i++) {
        Seeded any(i * 31 + 7);
        any();
        // Each has a strip of its own, the width divided by their number, and a random place
        // within it, so they neither cluster nor leave large gaps.
        float x = (static_cast<float>(i) + any()) * CanvasSize.x / s.Number(0, 20), y = 90 + any() * 110;
        float own = time * (2 + 2 * any()) + x, flies = 3 + 60 * lift;
        // Narrowing to between 0.4 and 1 of the width looks like wings that beat, five times
        // faster while they rise.
        float beat = 0.7f + 0.3f * std::sin(own * (lift > 0 ? 5 : 1));
        // The turn looks random but depends on the index alone: 0 gives -30 degrees, 1 gives 17, 2
        // gives 4.
        Painter::Scope place(
            pen.On, {x + flies * std::sin(own * 0.4f), y - 90 * lift + flies * 0.4f * std::cos(own * 0.7f)},
            {beat, 1}, static_cast<float>(i * 47 % 60 - 30));
        pen.Glyph(s.Words.at(0), 0, 0, 36 + static_cast<float>(i % 4) * 11);
    }
}

// Circles around a place, in an oval so wide; its size, and how many.
void Circle(Pen& pen, const Sketch& s, float time) {
    for (float i = 0; i < s.Number(4, 3); i++) {
        float angle = time * 0.5f + i * 0.5f, wide = s.Number(2, 150);
        // The lower half of the oval, where the sine is positive, is flown to the left and the
        // upper one to the right, so the glyph is mirrored on the upper.
        Painter::Scope place(
            pen.On, {s.Number(0) + std::cos(angle) * wide, s.Number(1) + std::sin(angle) * wide * 0.3f},
            {std::sin(angle) > 0 ? 1.f : -1.f, 1});
        pen.Glyph(s.Words.at(0), 0, 5 * std::sin(time * 5 + i), s.Number(3, 40));
    }
}

// A toy train on its rails: their middle and radius, and how long a round takes. The first word pulls the
// rest.
void RoundTrip(Pen& pen, const Sketch& s, float time) {
    for (size_t i = 0; i < s.Words.size(); i++) {
        // The turn is subtracted, so the train runs anticlockwise, and each word is 0.038 of a
        // round behind the one before: 0.76 seconds for a round of 20.
        const float angle = 2 * Pi * (static_cast<float>(i) * 0.038f - Turn(time, s.Number(4, 20)));
        const bool back = std::sin(angle) > 0;
        Painter::Scope place(
            pen.On,
            {s.Number(0) + std::cos(angle) * s.Number(2), s.Number(1) + std::sin(angle) * s.Number(3)},
            {back ? -1.f : 1.f, 1});
        // All but the first stand on a wagon, drawn before the glyph so that it sits on top, and
        // are smaller.
        if (i > 0) {
            pen.Box(-26, -14, 52, 18, Color::Hex(0x2F8A46), 6);
            for (float wheel : {-14.f, 14.f}) pen.Disc(wheel, 5, 8, Color::Hex(0x3A3A46));
        }
        pen.Glyph(s.Words[i], 0, i > 0 ? -32.f : -26.f, i > 0 ? 52.f : 84.f);
    }
}

// Eyes in the dark below a floor, at each of the places.
void Eyes(Pen& pen, const Sketch& s, float time) {
    // The numbers are pairs of x and y. Comparing i + 1 leaves out a single number at the end and
    // copes with an empty list.
    for (size_t i = 0; i + 1 < s.Numbers.size(); i += 2) {
        if (std::fmod(time + static_cast<float>(i) * 1.3f, 4.f) < 0.16f) continue;  // they blink
        for (float side : {-17.f, 17.f}) {
            pen.Disc(s.Number(i) + side, s.Number(i + 1), 10, Color::Hex(0xFFE066));
            pen.Disc(s.Number(i) + side + 2, s.Number(i + 1) + 1, 4.6f, Color::Hex(0x1A0E14));
        }
    }
}

// A window goes dark, and the next time another one.
void Dim(Pen& pen, const Sketch& s, float time) {
    // Four seconds for each pair of numbers, in their order. At least one pair is needed, as the
    // remainder is taken by their count.
    const size_t now = static_cast<size_t>(time / 4) % (s.Numbers.size() / 2);
    pen.Box(s.Number(now * 2) - 12, s.Number(now * 2 + 1) - 17, 24, 34, Color::Hex(0x1E1028), 11);
}

// Drops run down a glass dome: its middle, width and height.
void Drops(Pen& pen, const Sketch& s, float time) {
    for (int i = 0; i < 14; i++) {
        Seeded any(i * 13 + 5);
        any();
        // aside stays within 0.85 of the middle, which keeps the root below well above 0 and the
        // drops off the very edge.
        const float aside = any() * 1.7f - 0.85f, part = Turn(time + any() * 30, 5 + any() * 4);
        // The height of the dome at this distance from the middle: 0.6 aside on a height of 100
        // gives 80. The drop starts there and reaches the foot, faster and faster, as part is
        // squared.
        const float top = s.Number(3) * std::sqrt(1 - aside * aside),
                    y = s.Number(1) - top * (1 - part * part);
        const float x = s.Number(0) + aside * s.Number(2) / 2;
        pen.Line(x, y - 16, x, y, 3, Color::Hex(0xE6F8FF, 0.3f));
        pen.Oval(x, y, 8, 11, Color::Hex(0xE6F8FF, 0.8f));
    }
}

// Shared with HopOf, so that the clock hops just when its long hand is at the top again.
constexpr float Minute = 60, Strikes = 0.6f;

// What moves in a tall clock, which stands in the view.
void Clockwork(Pen& pen, const Sketch& s, float time) {
    constexpr Color gold = Color::Hex(0xF6C244);
    // The long hand goes round once a minute and the short one a twelfth as far: after 30 seconds
    // they are at 180 and 15 degrees.
    const float h = s.Number(2, 330), w = h * 0.34f, turns = std::fmod(time, Minute) / Minute * 360;
    Painter::Scope top(pen.On, {s.Number(0), s.Number(1) - h});
    for (auto [turn, length, thick] : {std::tuple{turns, 0.28f, 5.f}, {turns / 12, 0.18f, 7.f}}) {
        // This scope ends with each pass, so the second hand does not inherit the turn of the
        // first, nor the pendulum that of either.
        Painter::Scope hand(pen.On, {0, w * 0.52f}, {1, 1}, turn);
        pen.Line(0, 0, 0, -w * length, thick, Color::Hex(0x3A1D3F));
    }
    Painter::Scope pendulum(pen.On, {0, h * 0.4f}, {1, 1}, 9 * std::sin(time * Pi));
    pen.Line(0, 0, 0, h * 0.3f, 4, gold);
    pen.Disc(0, h * 0.3f, w * 0.13f, gold);
}

// Appears at one of its places after the other.
void Twinkle(Pen& pen, const Sketch& s, float time) {
    constexpr float each = 1.6f;
    // Place and size use the same period, so the glyph has shrunk to nothing whenever it changes
    // its place. At least one pair of numbers is needed.
    size_t places = s.Numbers.size() / 2, now = static_cast<size_t>(time / each) % places;
    float grown = std::sin(Turn(time, each) * Pi);
    Painter::Scope place(pen.On, {s.Number(now * 2), s.Number(now * 2 + 1)}, {grown, grown});
    pen.Glyph(s.Words.at(0), 0, 0, 56);
}

// Every so many seconds, and only just seen.
void FallingStar(Pen& pen, const Sketch& s, float time) {
    // Seen for 1.2 seconds of each period; with the default of 20 the first one comes after 15.
    float part = std::fmod(time + 5, s.Number(0, 20)) / 1.2f;
    if (part >= 1) return;
    Painter::Scope way(pen.On, {380 + part * 300, 20 + part * 110}, {1, 1}, 0, std::sin(part * Pi));
    // The tail points back along the way: 33 to 90 is the same slope as 110 to 300. Another way
    // needs other lines here.
    pen.Line(0, 0, -90, -33, 3, White.Faded(0.5f));
    pen.Line(0, 0, -40, -15, 5, Color::Hex(0xFFF6C8));
    pen.Disc(0, 0, 6, White);
}

void Bubbles(Pen& pen, const Sketch& s, float time) {
    for (int i = 0; i < static_cast<int>(s.Number(0, 20)); i++) {
        Seeded any(i * 17 + 3);
        any();
        // Rises from 250 to 20 above the upper edge, in at least 7 seconds, with a delay of its
        // own so that they do not start together.
        float x = any() * CanvasSize.x, part = Turn(time + any() * 30, 7 + any() * 6);
        pen.Disc(x + 9 * std::sin(part * 12), 250 - part * 270, 4 + static_cast<float>(i % 4) * 3,
                 Color::Hex(0xE8FBFF, 0.85f));
    }
}

// Paper lights between two heights, the large ones in front.
void Lights(Pen& pen, const Sketch& s, float time) {
    float count = s.Number(0, 40), top = s.Number(1, 20), low = s.Number(2, 220);
    Color color = s.Paint(0, Color::Hex(0xFFB347));
    // One generator serves all the lights, so each must take exactly two numbers, its column and
    // its start, or those after it would jump.
    Seeded any(4);
    for (float i = 0; i < count; i++) {
        // The power makes most of them small: number 20 of 40 gets 6 + 0.22 * 30, rounded to 13,
        // while the last come close to 36.
        float size = std::round(6 + std::pow(i / count, 2.2f) * 30), x = any() * CanvasSize.x,
              way = low - top + 50;
        // Larger ones rise faster, which makes them seem nearer. The way ends 50 above the upper
        // height, and a light fades in over its first 30 pixels.
        float risen = std::fmod(any() * way + time * (2 + size * 0.25f), way);
        Painter::Scope place(pen.On, {x + size * 0.3f * std::sin(time * 0.8f + i), low - risen}, {1, 1}, 0,
                             std::min(1.f, risen / 30));
        pen.Glow(0, 0, size * 1.9f, color, 0.5f);
        pen.Box(-size / 2, -size * 0.65f, size, size * 1.3f, {Color::Hex(0xFFF3C0), color}, size * 0.36f);
        pen.Box(-size * 0.3f, size * 0.42f, size * 0.6f, size * 0.24f, Color::Hex(0xFFFBE0), size * 0.1f);
    }
}

// Upright lines whose feet stand on a wave, paler upwards. Each band is one image that moves to and fro.
void Aurora(Pen& pen, const Sketch& s, float time) {
    constexpr std::array colors{Color::Hex(0x6BFFB8), Color::Hex(0x4FD8E8), Color::Hex(0xB08CFF)};
    constexpr float margin = 60;
    for (size_t band = 0; band < colors.size(); band++) {
        auto k = static_cast<float>(band);
        Color color = s.Paint(band, colors[band]);
        // A band moves by up to 60 to each side, and its image is wider by the same margin, so its
        // ends do not come into view.
        Painter::Scope waves(pen.On, {margin * std::sin(time * 0.22f + k * 2), s.Number(0, 150) - k * 34},
                             {1, 1}, 0, 0.72f + 0.28f * std::sin(time * 0.5f + k * 2.1f + 1));
        // The bands come from the same line, so the key needs the band's number as well.
        pen.On.Cached(
            "aurora " + std::to_string(band) + s.Line, 0, {-margin, -170, CanvasSize.x + 2 * margin, 230},
            [&] {
                for (float x = -margin; x < CanvasSize.x + margin; x += 9) {
                    // The feet lie within 33 of the middle and six pieces of up to 20 stand on
                    // them, so a line reaches at most 153 up, within the 170 of the box.
                    float foot = std::sin(x / (118 + k * 37) + k * 2.1f) * 26 + std::sin(x / 41 + k) * 7;
                    float piece = 20 * (0.72f + 0.28f * std::sin(x / (57 + k * 9) + k));
                    float up = 0;
                    for (float strength : {0.5f, 0.38f, 0.27f, 0.18f, 0.1f, 0.05f}) {
                        pen.Line(x, foot - up, x, foot - up - piece, 10,
                                 (up > 0 ? color : Lighter(color, 0.35f)).Faded(strength * (1 - k * 0.16f)));
                        up += piece;
                    }
                }
            });
    }
}

// A green pole with flowers and two wreaths; its height.
void Maypole(Pen& pen, const Sketch& s, float time) {
    constexpr std::array flowers{White, Gold, Color::Hex(0xF27AA0), Color::Hex(0x5CA8E8)};
    // Everything follows from the height: 190 gives arms of 76, at 141 above the foot, and wreaths
    // with a radius of 28.5.
    float h = s.Number(2, 190), arm = h * 0.4f, up = -h * 0.74f, radius = h * 0.15f;
    Color green = s.Paint(0, Color::Hex(0x4F9A45));
    auto bloom = [&](int i) {
        // Every third one is a flower, in the four colours by turns; those between are leaves in
        // two greens.
        return i % 3 ? Lighter(green, i % 2 ? 0.f : 0.17f) : flowers[static_cast<size_t>(i / 3) % 4];
    };
    Painter::Scope foot(pen.On, {s.Number(0), s.Number(1)});
    pen.On.Cached("pole " + s.Line, 0, {-arm - 20, -h - 20, 2 * arm + 40, h + 40}, [&] {
        pen.Line(0, 0, 0, -h, 12, Darker(green));
        pen.Line(0, 0, 0, -h, 7, Lighter(green, 0.1f));
        pen.Line(-arm, up, arm, up, 11, green);
        for (int i = 0; i <= 14; i++) {
            float wave = i % 2 ? 3.f : -2.f, at = static_cast<float>(i);
            // Fifteen along the arms, from -arm at 0 to +arm at 14, and as many down the pole from
            // its top.
            pen.Disc(-arm + arm * at / 7, up + wave, 7, bloom(i));
            pen.Disc(wave, -h + at * h * 0.066f, 7, bloom(i));
        }
    });
    for (float side : {-1.f, 1.f}) {
        // The side is part of the phase, so the two wreaths do not swing in step.
        Painter::Scope hangs(pen.On, {side * arm * 0.86f, up}, {1, 1}, 9 * std::sin(time * 1.5f + side));
        // Both wreaths use this one image. The prefix keeps it apart from the pole, which has the
        // same line.
        pen.On.Cached("wreath " + s.Line, 0, {-radius - 12, -4, 2 * radius + 24, 2 * radius + 40}, [&] {
            pen.Line(0, 0, 0, 10, 4, green);
            for (int i = 0; i < 16; i++) {
                float angle = static_cast<float>(i) * Pi / 8;
                pen.Disc(std::cos(angle) * radius, 12 + radius + std::sin(angle) * radius, 7.5f, bloom(i));
            }
        });
    }
}

// --- On lines from side to side, three bows of them.

float Bow(float part, float sag) {
    // Only the fraction counts, so 1.5 is the middle of the second bow.
    part -= std::floor(part);
    // A parabola that is 0 at both ends and reaches the full sag at 0.5, where 4 * 0.5 * 0.5 is 1.
    return sag * 4 * part * (1 - part);
}
void BowLine(Pen& pen, float y, float sag) {
    // Ten straight pieces for each bow of 360 pixels. What hangs on the line must take its height
    // from Bow with the same sag.
    for (int i = 0; i < 30; i++) {
        float from = static_cast<float>(i) / 10, to = static_cast<float>(i + 1) / 10;
        pen.Line(from * 360, y + Bow(from, sag), to * 360, y + (i % 10 == 9 ? 0 : Bow(to, sag)), 4, Line);
    }
}

void Lanterns(Pen& pen, const Sketch& s, float time) {
    float y = s.Number(0, 120) - 20, count = s.Number(1, 7), sag = s.Number(2, 34);
    BowLine(pen, y, sag);
    for (float i = 0; i < count; i++) {
        float part = (i + 0.5f) / count;
        // The second sine is a slow gust that reaches one lantern after the other. Where it is
        // negative the lantern hangs still, and the factor keeps the start and end of the swing
        // smooth.
        Painter::Scope hangs(
            pen.On, {part * CanvasSize.x, y + Bow(part * 3, sag)}, {1, 1},
            9 * std::sin(time * 1.4f - i) * std::max(0.f, std::sin(time * 0.35f - i * 0.6f)));
        pen.Lantern(0, 24, 1, s.Paint(0, Color::Hex(0xE8483C)));
    }
}

// Cut paper: how deep it hangs, and its size.
void Garland(Pen& pen, const Sketch& s, float time) {
    constexpr int sheets = 18;
    float y = s.Number(0), sag = s.Number(1, 22), size = s.Number(2, 1), w = 46 * size, h = 34 * size;
    BowLine(pen, y, sag);
    for (int i = 0; i < sheets; i++) {
        // Six sheets to a bow, the first half a step from its end. part counts in bows, from 0 to
        // 3.
        float part = (static_cast<float>(i) + 0.5f) / 6,
              stirs = std::max(0.f, std::sin(time * 0.9f - part * 2));
        // Each bow starts two colours later, so sheet 6 has the colour of sheet 2 and not that of
        // sheet 0. At least one colour is needed, as the remainder is taken by their count.
        size_t color = static_cast<size_t>(i % 6 + i / 6 * 2) % s.Colors.size();
        Painter::Scope hangs(pen.On, {part * 360, y + Bow(part, sag)}, {1, 1},
                             14 * stirs * std::sin(time * 5 + part));
        // One image for each colour, shared by its sheets; the swing stays outside it.
        pen.On.Cached("paper " + std::to_string(color) + s.Line, 0, {-w, -4, 2 * w, 2 * h}, [&] {
            Color paper = s.Paint(color), hole = Darker(paper, 0.3f).Faded(0.55f);
            pen.Box(-w / 2, 0, w, h, paper, 2);
            // Four round feet side by side, each a quarter of the width, make a scalloped lower
            // edge.
            for (float foot = 0.5f; foot < 4; foot++) pen.Disc(w * (foot / 4 - 0.5f), h, w / 8, paper);
            pen.Disc(0, h * 0.47f, 6.5f * size, hole);
            for (Vec2 at : {Vec2{-13, 12}, {13, 12}, {-13, 25}, {13, 25}})
                pen.Disc(at.x * size, at.y * size, 3 * size, hole);
        });
    }
}

void Bulbs(Pen& pen, const Sketch& s, float time) {
    const std::array colors{Gold, Theme::Orange.Top, Theme::Red.Bottom, Theme::Green.Top, Theme::Blue.Top};
    float y = s.Number(0, 120), sag = s.Number(1, 40);
    BowLine(pen, y, sag);
    for (int i = 0; i < 24; i++) {
        // Eight bulbs to a bow, each 12 below the line.
        float part = static_cast<float>(i) / 8, x = part * 360, at = y + Bow(part, sag) + 12;
        // A later phase for each bulb lets the light run along the line from left to right.
        float light = 0.5f + 0.5f * std::sin(time * 2.2f - static_cast<float>(i) * 0.8f);
        Painter::Scope bulb(pen.On, {x, at});
        {
            // In a block of its own, so that only the halo pulses and the bulb after it keeps its
            // full colour.
            Painter::Scope halo(pen.On, {}, {1, 1}, 0, 0.25f + 0.75f * light);
            pen.Glow(0, 0, 30, Color::Hex(0xFFF0B0), 0.8f);
        }
        pen.Oval(0, 0, 17, 21, colors[static_cast<size_t>(i) % colors.size()]);
    }
}

void Wash(Pen& pen, const Sketch& s, float time) {
    float y = s.Number(0, 150);
    pen.Line(150, y - 14, 520, y + 4, 3, Color::Hex(0x8A6A58));
    pen.Line(520, y + 4, 950, y - 20, 3, Color::Hex(0x8A6A58));
    for (size_t i = 0; i < s.Words.size(); i++) {
        auto at = static_cast<float>(i);
        // Each piece hangs 3 lower than the one before, since the first line falls by 18 over 370
        // pixels, about 3.2 for a step of 66.
        Painter::Scope hangs(pen.On, {200 + at * 66, y - 8 + at * 3}, {1, 1},
                             7 * std::sin(time * 1.8f - at * 0.7f));
        pen.Glyph(s.Words[i], 0, 26, 48);
    }
}

}  // namespace

// Built at the first call and kept from then on. The names are those that sketches use as their
// kind, often not the names of the functions, so renaming one here changes what a sketch can say.
const LifeKinds& Lives() {
    static const LifeKinds kinds{{"Sails", Sails},       {"Float", Floating},    {"Smoke", Smoke},
                                 {"Drift", Drift},       {"Sway", Sway},         {"Watch", Watch},
                                 {"Fall", Falling},      {"Hop", Hopping},       {"Dart", Dart},
                                 {"Dive", Dive},         {"Swarm", Swarm},       {"Circle", Circle},
                                 {"Twinkle", Twinkle},   {"Star", FallingStar},  {"Rise", Rising},
                                 {"Jump", Jumping},      {"Firework", Firework}, {"Fireworks", Fireworks},
                                 {"Train", Passing},     {"Bubbles", Bubbles},   {"Lights", Lights},
                                 {"Aurora", Aurora},     {"Maypole", Maypole},   {"Wash", Wash},
                                 {"Lanterns", Lanterns}, {"Bulbs", Bulbs},       {"Garland", Garland},
                                 {"Round", RoundTrip},   {"Eyes", Eyes},         {"Dim", Dim},
                                 {"Drops", Drops},       {"Clock", Clockwork}};
    return kinds;
}

// Swells to 1 when the train is halfway and is back at about 0 when it has passed; the clamp holds
// it there while the train is away. Passed is shared with the drawing, so both keep the same time.
float TremorOf(const Sketch& life, float time) {
    return life.Kind == "Train" ? std::sin(std::min(1.f, Passed(life, time)) * Pi) : 0;
}

// One hop in the first 0.6 seconds of a minute, highest at 0.3. Other kinds give 0.
float HopOf(const Sketch& life, float time) {
    const float since = std::fmod(time, Minute);
    return life.Kind == "Clock" && since < Strikes ? Hop(since / Strikes) : 0;
}
