/*
 * Paints the slot machine as a robot in the present world and plays a pull whose symbols are
 * handed to it. Run stores the symbols and the start time; reels, lever, lamps, shaking and face
 * then follow from the clock, so no state is advanced between frames. Pay has to come after Run,
 * because Run clears the last win. Parts that stand still are cached under a key with the world's
 * number, and moving parts are painted between them from back to front. The ticket booth shares
 * the looks and the head.
 */
#include "features/universe/slot_machine_scene.h"

#include <algorithm>
#include <cmath>

#include "app/blocks/ui_item.h"
#include "art/host.h"
#include "art/pen.h"
#include "art/trimmings.h"
#include "core/constant.h"
#include "core/math_extension.h"
#include "features/universe/slot_machine.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "save/journeys/universe_slot.h"
#include "tables/database_manager.h"
#include "tables/player_view.h"

namespace {
// Places are on the whole canvas. Y also picks the layer: above 600 a thing hangs in the sky
// behind the hills, below it stands on the ground in front of them.
struct Decor {
    const char* Glyph;
    float X, Y, Size;
};
// The same machine in all worlds, in other clothes.
struct MachineLook {
    // Sky fills the canvas, Far colours the two hills behind, Near the ground under the robot.
    Gradient Sky, Far, Near;
    Color Pit;
    std::array<Decor, 3> Things;
    Paint Body;
    const char* Hat;  // none: a cook's
    float HatSize;
    bool Night;
};
// World 1 takes the first look, world 5 the last; numbers outside that range are clamped to the
// nearest end. The clamp's 4 has to follow the length of the table.
const MachineLook& LookOf(Universe world) {
    const auto hex = [](uint32_t top, uint32_t bottom) {
        return Gradient{Color::Hex(top), Color::Hex(bottom)};
    };
    const auto paint = [](uint32_t top, uint32_t bottom, uint32_t lip) {
        return Paint{Color::Hex(top), Color::Hex(bottom), Color::Hex(lip)};
    };
    static const MachineLook looks[]{
        {hex(0x171A45, 0x5A5FA8),
         hex(0x8A90BE, 0x6A70A4),
         hex(0xB9BFDA, 0x8C93BA),
         Color::Hex(0x8289B4),
         {{{"🌍", 140, 330, 250}, {"🪐", 972, 330, 170}, {"☄️", 884, 196, 92}}},
         paint(0xFF8457, 0xDB4437, 0x93261F),
         nullptr,
         0,
         true},
        {hex(0x6CC6F0, 0xE6F6FB),
         hex(0xB9DC7E, 0x93C45A),
         hex(0xC7DE8C, 0x94BC56),
         Color::Hex(0x8CB450),
         {{{"🌻", 120, 1250, 240}, {"🐄", 980, 1380, 170}, {"🌤️", 150, 330, 190}}},
         paint(0xF2685A, 0xC93C32, 0x84201A),
         "👒",
         290,
         false},
        {hex(0x3B2370, 0xA06BC8),
         hex(0x7E58B0, 0x63409A),
         hex(0xCDB8E6, 0xA68ACB),
         Color::Hex(0x9A7CC4),
         {{{"🔮", 130, 1290, 200}, {"🌙", 930, 260, 130}, {"🕯️", 975, 1390, 130}}},
         paint(0xA877E0, 0x7340B4, 0x46227A),
         "🎩",
         270,
         true},
        {hex(0x2B1B3D, 0xA8504A),
         hex(0x5A3A4E, 0x43283C),
         hex(0xA98F73, 0x7A6048),
         Color::Hex(0x6E553F),
         {{{"🌕", 140, 330, 230}, {"🦇", 920, 250, 130}, {"🎃", 970, 1380, 170}}},
         paint(0xFF9A3D, 0xDB6412, 0x8A3A05),
         "🎃",
         190,
         true},
        {hex(0x2F5D8C, 0xA9D0EA),
         hex(0xDCEBF5, 0xBCD6E8),
         hex(0xFFFFFF, 0xCFE2F0),
         Color::Hex(0xC3D9EA),
         {{{"🎄", 112, 1250, 270}, {"⛄", 985, 1390, 160}, {"🌟", 930, 250, 110}}},
         paint(0x4DB37A, 0x237A4C, 0x114A2B),
         "🎀",
         210,
         false}};
    return looks[std::clamp(static_cast<int>(world) - 1, 0, 4)];
}
const MachineLook& Look() {
    return LookOf(Player().CurrentUniverse().Universe);
}
constexpr std::array<float, 3> ReelAt{304, 540, 776};
// LineAt is the height at which a resting symbol lies, Pitch the distance to the next one.
// Neighbours rest at 582 and 1022, so the window, from 606 to 998, shows them cut.
constexpr float LineAt = 802, Pitch = 220;
constexpr Color Rim = Color::Hex(0xFFC49E);
}  // namespace

// Each reel starts from the symbol it last ran to, so the picture doesn't jump when a new run
// begins. The old win is cleared here, which puts out the frames and empties the tray.
void UIMachineScene::Run(const std::array<int, 3>& symbols, float newLength) {
    length = newLength;
    for (size_t reel = 0; reel < reels.size(); reel++) reels[reel] = {reels[reel].To, symbols[reel]};
    began = Time::Real();
    won.clear();
    line = -1;
}
// began starts at -100, far enough back that a fresh scene counts as at rest.
bool UIMachineScene::Runs() const {
    return Time::Real() - began < length;
}
void UIMachineScene::Receive() {
    received = Time::Real();
}
// Meant for when the reels have stopped: the tray shows the rewards at once, even over a running
// machine, while the frames on the reels wait for the end of the run.
void UIMachineScene::Pay(std::vector<LootData> newWon, int newLine) {
    won = std::move(newWon);
    line = newLine;
}
std::string UIMachineScene::Says() const {
    return Format("{0}/{1}", {MathExtension::Show(Tickets), SlotMachine::Cost(Times)});
}

// The reels stop one after the other.
float UIMachineScene::At(size_t reel) const {
    // The reels stop at 62%, 81% and 100% of the run: with 5.2 seconds at about 3.2, 4.2 and 5.2.
    // The clamp then holds a stopped reel on its symbol.
    const float stops = length * (1 - 0.19f * static_cast<float>(2 - reel));
    const float part = std::clamp(static_cast<float>(Time::Real() - began) / stops, 0.f, 1.f);
    // A full run makes 8, 12 and 16 turns. A shorter run makes fewer in proportion, 4, 6 and 8 in
    // 2.6 seconds, so the reels keep about the same speed.
    const int turns = static_cast<int>(static_cast<float>(8 + 4 * reel) * length / Length);
    return reels[reel].At(part, turns);
}
float SlotMachineController::At(float part, int turns) const {
    const auto count = static_cast<int>(DataManager::Base->RewardsSlotMachine.List.size());
    // Whole turns plus the steps forward to the goal; adding count keeps the remainder positive
    // when the goal lies behind. With 6 symbols, from 4 to 1 is 3 steps, and 8 turns make 51. The
    // reel ends at 55, which wraps to symbol 1.
    const int way = turns * count + (To - From + count) % count;
    return static_cast<float>(From) + static_cast<float>(way) * Eased(Ease::OutCubic, part);
}

void UIMachineScene::Draw(Painter& painter) {
    // Moves the origin back from the widget's place to the canvas's corner, so all the parts below
    // share canvas coordinates, with 540 as the middle.
    Painter::Scope canvas(painter, CanvasPlace(Host()) * -1);
    const auto world = static_cast<int>(Player().CurrentUniverse().Universe);
    // What is cached must depend on nothing but the world. Anything that follows the clock or a
    // pull belongs outside, or it would freeze in the kept picture.
    painter.Cached("slot machine's world " + std::to_string(world), 0, {0, 0, CanvasSize.x, CanvasSize.y},
                   [&] { DrawWorld(painter); });
    DrawTickets(painter);
    DrawLever(painter);
    // Negative while the reels still turn.
    const double ended = Time::Real() - began - length;  // seconds ago
    // The joy lasts 1.6 seconds from the stop of the last reel, not from the call of Pay. It needs
    // a line, so a single clover pays without a laugh; all adds the hop for three of a kind.
    const bool glad = line >= 0 && ended < 1.6,
               all = glad && std::ranges::count(reels, line, &SlotMachineController::To) == 3;
    {
        // The absolute sine lets the head bounce up from its resting place and never sink below
        // it, about four times in 1.6 seconds.
        const float hop = all ? 30 * std::abs(std::sin(static_cast<float>(ended) * 8)) : 0;
        Painter::Scope head(painter, {0, -hop});
        painter.Cached("slot machine's head " + std::to_string(world), 0, {230, 0, 620, 580},
                       [&] { DrawHead(painter); });
        DrawFace(painter, glad);
    }
    // This shift holds to the end of the method, so body, reels, switch and tray shake together.
    // Lever and head were painted before it and stay still.
    Painter::Scope shakes(painter, {Runs() ? 3 * std::sin(static_cast<float>(Time::Real()) * 50) : 0, 0});
    painter.Cached("slot machine's body " + std::to_string(world), 0, {70, 480, 940, 920},
                   [&] { DrawBody(painter); });
    DrawReels(painter);
    DrawTimes(painter);
    if (Runs()) painter.Write(Terms::Translate("Good luck!"), {540, 1129}, {.Size = 52, .Ink = Theme::White});
    // What the pull brought lies in the tray.
    const float* scale = Constant::ScaleReward2.Find(static_cast<int>(won.size()));
    // A number of rewards that has no entry in the table is shown at 1.5.
    const float zoom = scale ? *scale : 1.5f;
    Painter::Scope tray(painter, {540, 1129}, {zoom, zoom});
    // Centres the row around the tray's middle: three rewards lie at -150, 0 and 150, matching the
    // step of 150 below.
    float x = -75 * (static_cast<float>(won.size()) - 1);
    for (const LootData& reward : won) {
        painter.Fill({x, 0}, Shape::Box({140, 60}, 30, Theme::Panel).WithBorder(3, Theme::Line));
        DrawReward(painter, reward, {x - 38, 0}, 50);
        Theme::WriteFitted(painter, AmountOf(reward), {x + 24, 0}, {.Size = 32}, 76);
        x += 150;
    }
}

// Tickets that were just bought fly from the booth to the player's others.
void UIMachineScene::DrawOver(Painter& painter) {
    // received starts at -100, so nothing flies until Receive sets it. The last of the five starts
    // after 0.24 seconds and lands at 0.74, well within the one second allowed.
    const auto age = static_cast<float>(Time::Real() - received);
    if (age > 1) return;
    Painter::Scope canvas(painter, CanvasPlace(Host()) * -1);
    for (int i = 0; i < 5; i++) {
        // Each ticket waits 0.06 seconds longer than the one before. Until its turn the clamp
        // keeps it at its starting place; once landed it is no longer painted.
        const float part = std::clamp((age - 0.06f * static_cast<float>(i)) / 0.5f, 0.f, 1.f);
        if (part >= 1) continue;
        // The goal is the ticket icon that DrawTickets paints at the same place; move both
        // together. The spacing of 150 and the lean of 5 per ticket repeat the strip in the booth.
        const Vec2 from{240 + static_cast<float>(i) * 150, 1078}, to{72, 70};
        Painter::Scope turned(painter, from + (to - from) * Eased(Ease::InOutSine, part),
                              Vec2{1, 1} * (1 - 0.5f * part), static_cast<float>(i - 2) * 5 - 30 * part);
        DrawReward(painter, CurrencyData{Slot().Ticket, 1}, {}, 176);
    }
}

void UIMachineScene::DrawTickets(Painter& painter) const {
    painter.Fill({189, 70},
                 Theme::SmallShadow(Shape::Box({330, 84}, 42, Theme::Panel)).WithBorder(4, Theme::Line));
    DrawReward(painter, CurrencyData{Slot().Ticket, 1}, {72, 70}, 76);
    // The colour follows the chosen multiple, so the same tickets can be green at x1 and red at
    // x3.
    painter.Write(
        Says(), {206, 70},
        {.Size = 48, .Ink = Tickets >= SlotMachine::Cost(Times) ? Theme::Green.Lip : Theme::Red.Lip});
}

// The switch between a pull and one that costs and pays three times as much.
void UIMachineScene::DrawTimes(Painter& painter) const {
    constexpr Vec2 middle{256, 1268};
    painter.Fill(middle, Shape::Box({204, 96}, 48, Look().Body.Lip));
    for (int times : {1, 3}) {
        const Vec2 at = middle + Vec2{times == 1 ? -52.f : 52.f, 0};
        // The lit half comes straight from Times; a value other than 1 or 3 would light neither.
        const bool on = times == Times;
        if (on)
            painter.Fill(at,
                         Pen::Round(88, {Theme::Green.Top, Theme::Green.Bottom}).WithBorder(4, Theme::White));
        painter.Write("x" + std::to_string(times), at,
                      on ? Theme::OnPaint(Theme::Green, 44, 4)
                         : TextStyle{.Size = 42, .Ink = Theme::White.Faded(0.8f)});
    }
}

// Painted from back to front: sky, stars, things in the sky, hills, ground, things on the ground,
// then the robot's shadow, legs and left arm. The body comes later from DrawBody and covers the
// shoulder.
void UIMachineScene::DrawWorld(Painter& painter) const {
    const MachineLook& look = Look();
    Pen pen(painter);
    pen.Box(0, 0, CanvasSize.x, CanvasSize.y, look.Sky);
    // A fixed seed gives the same stars whenever the picture has to be painted again.
    Seeded chance(77);
    for (int i = 0; look.Night && i < 130; i++) {
        const float x = chance() * CanvasSize.x, y = chance() * 1400;
        pen.Disc(x, y, 1.5f + chance() * 3, Color::Hex(0xFFF3C4, 0.25f + chance() * 0.65f));
    }
    const auto things = [&](bool sky) {
        // The comparison with 600 binds first; its result is then matched with the layer asked
        // for, so each thing is painted in exactly one of the two passes.
        for (const Decor& thing : look.Things)
            if (thing.Y < 600 == sky) painter.Glyph(thing.Glyph, {thing.X, thing.Y}, thing.Size);
    };
    things(true);
    pen.Oval(200, 1500, 1100, 420, look.Far);
    pen.Oval(930, 1520, 900, 400, look.Far);
    pen.Box(0, 1480, 1080, 440, look.Near);
    pen.Oval(540, 1480, 1500, 150, look.Near.Top);
    for (Vec2 pit : {Vec2{110, 1470}, Vec2{960, 1494}, Vec2{60, 1600}}) {
        // A smaller oval set 6 lower leaves a thicker dark rim at the top, which makes the spot
        // look sunken.
        pen.Oval(pit.x, pit.y, 150, 34, look.Pit);
        pen.Oval(pit.x, pit.y + 6, 129, 24, look.Near.Bottom);
    }
    things(false);
    pen.Oval(540, 1504, 800, 48, Theme::Ink.Faded(0.22f));
    for (float side : {-210.f, 210.f}) {
        pen.Box(540 + side - 44, 1320, 88, 150, {Color::Hex(0x8E99C4), Color::Hex(0x5F6A9C)}, 30);
        painter.Fill({540 + side, 1471}, Theme::MediumShadow(Shape::Box({192, 70}, 35, Color::Hex(0xC7D0EE),
                                                                        Color::Hex(0x8E99C4))));
    }
    // The dark line lies 6 lower than the light one and shows as a lower edge; DrawLever shades
    // the other arm the same way.
    pen.Line(120, 860, 66, 930, 58, look.Body.Lip);
    pen.Line(120, 854, 66, 924, 48, look.Body.Top);
    pen.Line(66, 924, 70, 1030, 46, look.Body.Top);
    pen.Disc(70, 1054, 40, {Color::Hex(0xEAF0FF), Color::Hex(0xAEB9DF)});
}

// The lever is the robot's right arm.
void UIMachineScene::DrawLever(Painter& painter) const {
    const Paint& body = Look().Body;
    const auto since = static_cast<float>(Time::Real() - began);
    // Down in 0.3 seconds, then back up at a slower pace until about 0.63. Both formulas give 1 at
    // 0.3 seconds, so the lever doesn't jump; change one and the other must follow. Afterwards the
    // clamp holds it at the top.
    const float down =
        210 * Eased(Ease::InOutSine, std::clamp(since < 0.3f ? since / 0.3f : 1.9f - since * 3, 0.f, 1.f));
    Pen pen(painter);
    pen.Line(960, 860, 1010, 800, 58, body.Lip);
    pen.Line(960, 854, 1010, 794, 48, body.Top);
    pen.Line(1010, 794, 1000, 610 + down, 40, Color::Hex(0x7D88B5));
    pen.Line(1006, 790, 996, 610 + down, 22, Color::Hex(0xDDE4F8));
    pen.Disc(1000, 566 + down, 62, Color::Hex(0x8E1F1F));
    pen.Disc(1000, 560 + down, 62, {Color::Hex(0xFF8A7E), Color::Hex(0xD93A36)});
    pen.Oval(982, 536 + down, 34, 22, Theme::White.Faded(0.75f));
}

// Static and free of any pull, because the booth paints it too, with no machine scene at hand. The
// face is left out since it changes from frame to frame.
void UIMachineScene::DrawHead(Painter& painter) {
    const MachineLook& look = Look();
    const Paint& body = look.Body;
    Pen pen(painter);
    pen.Line(400, 300, 366, 206, 12, Color::Hex(0xAEB9DF));
    pen.Line(680, 300, 714, 206, 12, Color::Hex(0xAEB9DF));
    pen.Disc(366, 198, 20, Color::Hex(0xFFD447));
    pen.Disc(714, 198, 20, Color::Hex(0x7FE6FF));
    painter.Fill({540, 412}, Theme::MediumShadow(Shape::Box({540, 300}, 130, body.Lip)));
    painter.Fill({540, 401}, Shape::Box({540, 290}, 130, body.Top, body.Bottom).WithBorder(7, Rim));
    painter.Fill({540, 403}, Shape::Box({436, 186}, 90, Color::Hex(0x1C2A55), Color::Hex(0x101A3B))
                                 .WithBorder(8, Color::Hex(0xFFE0A0)));
    for (float cheek : {352.f, 728.f}) pen.Disc(cheek, 452, 22, Color::Hex(0xFF7FA8, 0.55f));
    if (look.Hat) {
        painter.Glyph(look.Hat, {540, 188}, look.HatSize);
    } else {
        const Gradient cloth{Theme::White, Color::Hex(0xE3E9F2)};
        pen.Disc(452, 178, 62, cloth);
        pen.Disc(628, 178, 62, cloth);
        pen.Disc(540, 150, 80, cloth);
        // The box goes over the lower halves of the three discs and joins them into one hat; the
        // band and the folds need to lie on top of it.
        pen.Box(424, 176, 232, 92, cloth, 18);
        pen.Box(424, 236, 232, 34, Color::Hex(0xD3DCE8), 10);
        for (float fold : {490.f, 540.f, 590.f}) pen.Line(fold, 190, fold, 226, 6, Color::Hex(0xD3DCE8));
    }
}

// The robot's eyes turn with the reels; it laughs when something is won.
void UIMachineScene::DrawFace(Painter& painter, bool glad) const {
    constexpr Color light = Color::Hex(0x7FF0FF);
    const auto now = static_cast<float>(Time::Real());
    Pen pen(painter);
    for (float side : {-1.f, 1.f}) {
        const Vec2 eye{540 + side * 110, 390};
        // Turning comes before laughing: should a win be known while the reels run, the eyes still
        // turn.
        if (Runs()) {
            Painter::Scope turned(painter, eye, {1, 1}, now * 540);
            painter.Fill({}, Shape::Arc(84, 17, 0.75f, light));
        } else if (glad) {
            // Two strokes meet on the side towards the nose and open outwards; side mirrors them,
            // so the eyes look squeezed shut with laughter.
            for (float end : {-1.f, 1.f})
                pen.Line(eye.x - side * 26, eye.y, eye.x + side * 26, eye.y + end * 32, 17, light);
        } else {
            DrawBend(pen, {eye.x, 410}, {44, 46}, 1.12f, 1.88f, 17, light);
        }
    }
    if (glad)
        pen.Oval(540, 448, 76, 52, light);
    else
        DrawBend(pen, {540, 420}, {40, 34}, 0.2f, 0.8f, 13, light);
}

// The robot's body, with the window for the reels, and the tray.
void UIMachineScene::DrawBody(Painter& painter) const {
    const Paint& body = Look().Body;
    Pen pen(painter);
    // The lip is 10 higher than the front and sits lower, so its edge shows beneath the body.
    painter.Fill({540, 945}, Theme::WindowShadow(Shape::Box({872, 850}, 110, body.Lip)));
    painter.Fill({540, 932}, Shape::Box({872, 840}, 110, body.Top, body.Bottom).WithBorder(8, Rim));
    pen.Box(150, 566, 780, 484, Color::Hex(0x8A5A12), 60);
    pen.Box(150, 560, 780, 484, {Color::Hex(0xFFE588), Color::Hex(0xEBA21F)}, 60);
    pen.Box(230, 1064, 620, 126, body.Lip, 63);
    // The middle of this hollow is 540, 1129, the origin Draw uses for the rewards and the wish of
    // luck.
    pen.Box(240, 1076, 600, 106, Theme::Ink.Faded(0.55f), 53);
}

void UIMachineScene::DrawReels(Painter& painter) const {
    Pen pen(painter);
    const bool runs = Runs();
    // Lamps are large where i + k + beat is odd. Neighbours therefore differ, and each beat swaps
    // them: eight times a second during a run, twice at rest.
    const int beat = static_cast<int>(Time::Real() * (runs ? 8 : 2));
    // Lamps run around the window.
    for (int i = 0; i < 11; i++)
        for (auto [y, k] : {std::pair{582.f, 0}, {1022.f, 1}})
            pen.Disc(194 + static_cast<float>(i) * 69.2f, y, (i + k + beat) % 2 ? 11.f : 7.f,
                     Color::Hex(0xFFFBE0));
    for (int i = 0; i < 6; i++)
        for (auto [x, k] : {std::pair{170.f, 0}, {910.f, 1}})
            pen.Disc(x, 640 + static_cast<float>(i) * 66, (i + k + beat) % 2 ? 11.f : 7.f,
                     Color::Hex(0xFFFBE0));
    const auto count = static_cast<int>(DataManager::Base->RewardsSlotMachine.List.size());
    pen.Box(190, 602, 700, 400, Color::Hex(0x5E3410), 34);
    {
        // Clips the symbols to the window, as those at the edges reach beyond it. The frames for a
        // win are painted after this block because the outer ones are wider than the clip.
        Painter::Window inside(painter, {194, 606, 692, 392});
        for (size_t reel = 0; reel < 3; reel++) {
            const float x = ReelAt[reel], at = At(reel);
            pen.Box(x - 112, 602, 224, 400, {Theme::White, Color::Hex(0xFFF1D6)}, 20);
            const auto first = static_cast<int>(std::floor(at));
            // Four symbols cover the window at any place between two steps. At 3.25 they are 2 to
            // 5, of which 3 and 4 can be seen.
            for (int i = first - 1; i <= first + 2; i++) {
                // A higher index lies further up, so the symbols move down as the place grows: at
                // 3.25 symbol 3 has sunk to 857 and symbol 4 comes in at 637.
                const float y = LineAt + (at - static_cast<float>(i)) * Pitch;
                // The place runs on over many turns and the first index can be -1, so it is
                // wrapped twice: with 6 symbols -1 becomes 5.
                DrawReward(painter, SlotMachine::Symbol((i % count + count) % count), {x, y}, 150);
            }
        }
        // The drum is darker towards its edges.
        for (int i = 0; i < 5; i++) {
            // Strips of 20 to 100 lie over each other. The outermost 20 get all five layers, the
            // innermost just one, which makes a soft shade.
            const float high = 20 + static_cast<float>(i) * 20;
            pen.Box(190, 602, 700, high, Color::Hex(0x3A1C08, 0.1f));
            pen.Box(190, 1002 - high, 700, high, Color::Hex(0x3A1C08, 0.1f));
        }
    }
    if (runs) return;
    for (size_t reel = 0; reel < 3; reel++) {
        const bool wins = line >= 0 && reels[reel].To == line,
                   clover = reels[reel].To == SlotMachine::LeafClover;
        // Nothing is lit until Pay has brought rewards. With 5, 2, 2 the pair gets orange frames
        // and the clover a green one; a pair of clovers is the line and turns orange. The small
        // sum for no match lights no reel.
        if (won.empty() || (!wins && !clover)) continue;
        const Color rim = wins ? Theme::Orange.Bottom : Theme::Green.Bottom;
        painter.Fill({ReelAt[reel], LineAt},
                     (wins ? Shape::Box({232, 216}, 34, Color::Hex(0xFFFBE6), Color::Hex(0xFFDF72))
                           : Shape::Box({232, 216}, 34, Color::Hex(0xF6FFE9), Color::Hex(0xC8EE9E)))
                         .WithBorder(8, rim));
        const float beats = 1 + 0.05f * std::sin(static_cast<float>(Time::Real()) * 6);
        DrawReward(painter, SlotMachine::Symbol(reels[reel].To), {ReelAt[reel], LineAt}, 170 * beats);
    }
}

// --- The booth.

void UITicketBooth::Draw(Painter& painter) {
    // From the widget's middle to 8 beyond its upper left corner, so that place 8, 8 in the
    // drawing falls on the corner itself.
    Painter::Scope corner(painter, Host().Size / -2 - Vec2{8, 8});  // the window's own places
    const auto world = static_cast<int>(Player().CurrentUniverse().Universe);
    painter.Cached("ticket booth " + std::to_string(world), 0, {8, 8, 944, 884}, [&] { DrawBooth(painter); });
    // The robot blinks every three seconds.
    const float blink = std::fmod(static_cast<float>(Time::Real()), 3.f) < 0.14f ? 0.1f : 1;
    constexpr Color light = Color::Hex(0x7FF0FF);
    // Puts the head's middle, 540, 402, at 480, 306 and shrinks around it. DrawBooth uses the same
    // numbers for the cached head; if they differ, the eyes leave the face.
    Painter::Scope robot(painter, Vec2{480, 306} - Vec2{540, 402} * 0.72f, {0.72f, 0.72f});
    for (const float eye : {430.f, 650.f}) {
        // Scaling around the eye's own middle lets it close on the spot.
        Painter::Scope place(painter, {eye, 398}, {1, blink});
        Pen pen(painter);
        pen.Oval(0, 0, 66, 80, light);
        pen.Disc(12, -16, 13, Theme::White);
        pen.Disc(-10, 16, 7, Theme::White);
    }
    Pen pen(painter);
    DrawBend(pen, {540, 426}, {36, 30}, 0.2f, 0.8f, 13, light);
}

void UITicketBooth::DrawBooth(Painter& painter) const {
    const MachineLook& look = Look();
    const Paint& body = look.Body;
    Pen pen(painter);
    // Cuts off what reaches past the window, such as the robot's lower body and the ends of the
    // counter.
    Painter::Window inside(painter, {8, 8, 944, 884});
    pen.Box(8, 8, 944, 884, look.Sky, 48);
    Seeded chance(70);
    for (int i = 0; look.Night && i < 70; i++) {
        const float x = 20 + chance() * 920, y = 40 + chance() * 440;
        pen.Disc(x, y, 1.5f + chance() * 3, Color::Hex(0xFFF3C4, 0.25f + chance() * 0.65f));
    }
    DrawRays(pen, {480, 330}, 820);
    pen.Glow(480, 330, 260, Theme::White, 0.3f);
    // The glyphs come from the world's look, but with places and sizes of the booth's own, since
    // those in the look are meant for the whole canvas.
    pen.Glyph(look.Things[0].Glyph, 120, 240, 150, -14);
    pen.Glyph(look.Things[1].Glyph, 850, 210, 130);
    {
        Painter::Scope robot(painter, Vec2{480, 306} - Vec2{540, 402} * 0.72f, {0.72f, 0.72f});
        // The counter painted next hides all but the top of this body.
        painter.Fill({540, 932}, Shape::Box({872, 840}, 110, body.Top, body.Bottom).WithBorder(8, Rim));
        UIMachineScene::DrawHead(painter);
    }
    // The counter.
    pen.Box(8, 530, 944, 362, {Theme::Orange.Top, Theme::Orange.Bottom}, 48);
    pen.Box(8, 530, 944, 60, Theme::Orange.Top);
    for (float x = 40; x < 900; x += 160) pen.Box(x, 560, 80, 332, Theme::White.Faded(0.12f));
    for (float x = 0; x <= 960; x += 60) pen.Disc(x, 556, 30, Theme::Inset);
    // Covers the upper halves of the discs, so that half circles hang from the counter's edge.
    pen.Box(-10, 512, 980, 44, Theme::Inset);
    pen.Box(-10, 504, 980, 40, {Theme::White, Theme::Panel}, 12);
    // Between the robot's hands a strip of tickets.
    for (const float side : {-1.f, 1.f}) {
        // Arms first, then tickets, then hands: the hands have to lie over the ends of the strip
        // to seem to hold it.
        pen.Line(480 + side * 262, 436, 480 + side * 360, 528, 50, body.Lip);
        pen.Line(480 + side * 262, 430, 480 + side * 360, 522, 42, body.Top);
    }
    for (int i = 0; i < 5; i++) {
        const auto aside = static_cast<float>(i - 2);
        // The square bends the strip into an arch: the middle ticket is at 512, the outer ones at
        // 540, the height of the hands.
        Painter::Scope turned(painter, {480 + aside * 150, 512 + aside * aside * 7}, {1, 1}, aside * 5);
        DrawReward(painter, CurrencyData{Slot().Ticket, 1}, {}, 176);
    }
    for (const float hand : {106.f, 854.f}) {
        pen.Disc(hand, 546, 37, Color::Hex(0x7D88B5));
        pen.Disc(hand, 540, 37, {Color::Hex(0xEAF0FF), Color::Hex(0xAEB9DF)});
    }
}
