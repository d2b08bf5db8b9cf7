/*
 * Darkens the room around one worker and draws glowing tiles, rings and, on request, a stage and a
 * mirror ball. PutLight is the way in: it calls a worker out of the kitchen if need be, puts up
 * the light, enlarges the star and leaves the way back on the loan. One light at a time is kept
 * for the whole program, so a new one darkens the last. A light also ends early when its star
 * enters the kitchen.
 */
#include "features/specials/skills/lights.h"

#include "art/layers.h"
#include "art/pen.h"
#include "platform/drawing/particles.h"
#include "platform/screen/placing.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/collections.h"
#include "restaurant/people/worker.h"

namespace {
// In seconds. The rings and the waves of the tiles are both timed by it, which keeps them in step.
constexpr double Beat = 0.5;

// Long and thin, turned to its end: an image of that shape would be as large as the room.
void DrawBeam(Painter& painter, Vec2 from, Vec2 to, float thick, Color color) {
    Vec2 way = to - from;
    Painter::Scope start(painter, from, {1, 1}, std::atan2(way.y, way.x) / Degree);
    // Rounded to steps of 40, so 130 becomes 120: a beam that sways a little keeps asking for the
    // same shape instead of a new one on each frame.
    float length = std::round(way.Length() / 40) * 40;
    painter.Fill({length / 2, 0}, Shape::Box({length, thick}, thick / 2, color));
}

class RoomLight : public Visual {
  public:
    RoomLight(SkillLight light, Worker& star)
        : light(std::move(light)), star(&star), stage(star.Host().Position()) {}

    void Draw(Painter& painter) override {
        // Takes the camera's zoom out and moves the origin to the corner of the canvas, so the
        // darkness always fills the view and the results of Camera::ToCanvas can be used as they
        // are.
        Painter::Zoom natural(painter, 1 / Camera::Zoom());
        Painter::Scope corner(painter, CanvasSize / -2);
        painter.Fill(CanvasSize / 2,
                     Shape::Box(CanvasSize, 0, light.Top.Faded(0.74f), light.Bottom.Faded(0.74f)));
        // The darkness is drawn even after the star has gone, so the fade can finish; the rest
        // needs the star's place.
        if (!star) return;
        Vec2 feet = Camera::ToCanvas(star->Host().Position());
        auto now = static_cast<float>(Time::Now());
        if (!light.Tiles.empty()) DrawTiles(painter, feet, now);
        if (light.Dance) DrawBall(painter, now);
        DrawRings(painter, feet, now);
        if (light.Stage) DrawStage(painter, Camera::ToCanvas(stage));
    }

  private:
    void DrawTiles(Painter& painter, Vec2 from, float now) const {
        constexpr Vec2 tile{108, 70};
        constexpr int columns = 10, rows = 20, first = 5;
        // Every second column is filled, starting at 0 in even rows and at 1 in odd ones, which
        // makes a chequered floor.
        for (int row = first; row < first + rows; row++)
            for (int column = row % 2; column < columns; column += 2) {
                Vec2 at{(static_cast<float>(column) + 0.5f) * tile.x,
                        (static_cast<float>(row) + 0.5f) * tile.y};
                Vec2 away = (at - from) * Vec2{1, 1.5f};
                float far = away.Length();
                // With a beat of 0.5 the wave repeats once a second, that is every two beats, and
                // runs outward from the star's feet.
                float wave = (1 + std::cos(far / 75 - now * 2 * Pi / static_cast<float>(Beat) / 2)) / 2;
                // At the feet the strength swings between 0.2 and 0.82. At a distance of 1100 the
                // peak has fallen to about 0.3, and 0.14 is the floor, so far tiles never go out.
                float strength = std::max(0.14f, (0.2f + 0.62f * wave) * std::exp(-far / 1100));
                const Color& color =
                    light.Tiles[static_cast<size_t>(column * 3 + row * 5) % light.Tiles.size()];
                Painter::Scope pale(painter, at, {1, 1}, 0, strength);
                painter.Fill({}, Shape::Box(tile - Vec2{8, 8}, 12, color));
            }
    }

    // Rings that run over the floor, one each beat.
    static void DrawRings(Painter& painter, Vec2 feet, float now) {
        constexpr std::array colors{Color::Hex(0xFFD447), Color::Hex(0xFF7AB8)};
        constexpr int rings = 4;
        for (int i = 0; i < rings; i++) {
            // The four rings are a quarter of their path apart. One second in, the first is at
            // part 0.5: 1.9 times its size and at half its strength. It fades to nothing just as
            // it starts over.
            float turn = now / static_cast<float>(Beat) + static_cast<float>(i);
            float part = std::fmod(turn, static_cast<float>(rings)) / rings;
            Painter::Scope wide(painter, feet, Vec2{1, 0.41f} * (0.6f + 2.6f * part), 0, 0.8f * (1 - part));
            painter.Fill({}, Shape::Arc(380, 14, 1, colors[static_cast<size_t>(i) % colors.size()]));
        }
    }

    static void DrawStage(Painter& painter, Vec2 feet) {
        Pen pen(painter);
        float x = feet.x, y = feet.y - 4;
        pen.Oval(x, y + 32, 330, 120, Color::Hex(0x2B1140, 0.6f));
        pen.Box(x - 150, y - 24, 300, 86, Color::Hex(0x8A4B28), 43);
        pen.Oval(x, y, 300, 104, {Color::Hex(0xF2BE82), Color::Hex(0xD58A4C)});
        pen.Oval(x, y - 2, 262, 84, Color::Hex(0xFFE9A8, 0.55f));
        constexpr int lamps = 12;
        for (int i = 0; i < lamps; i++) {
            // Spreads the lamps over half a turn, from 7.5 to 172.5 degrees, so they line just the
            // front edge of the stage.
            float angle = (static_cast<float>(i) + 0.5f) / lamps * Pi;
            pen.Disc(x + std::cos(angle) * 146, y + 32 + std::sin(angle) * 34, 7,
                     i % 2 ? Color::Hex(0xFFE27A) : Color::Hex(0xFF9CC8));
        }
    }

    void DrawBall(Painter& painter, float now) const {
        constexpr Vec2 ball{540, 300};
        size_t color = 0;
        auto beam = [&](Vec2 to) {
            // Beams take the colours in turn. The index is a remainder by the number of tiles, so
            // a light with Dance must have at least one tile colour.
            const Color& paint = light.Tiles[color++ % light.Tiles.size()];
            // The height of the target shifts the phase, so beams to different rows don't swing as
            // one.
            to.x += 24 * std::sin(now * 1.7f + to.y);
            DrawBeam(painter, ball, to, 44, paint.Faded(0.13f));
            DrawBeam(painter, ball, to, 16, paint.Faded(0.18f));
        };
        for (PositionCook* cook : Registry::Cooks.GetAllUnlock())
            beam(Camera::ToCanvas(cook->PosMachine->At()));
        for (PositionDinner* table : Registry::Dinners)
            if (table->Open) beam(Camera::ToCanvas(table->Host().Position()));
    }

    SkillLight light;
    Ref<Worker> star;
    Vec2 stage;  // stays when the special leaves it
};

class MirrorBall : public Visual {
  public:
    void Draw(Painter& painter) override {
        Painter::Zoom natural(painter, 1 / Camera::Zoom());
        // Hangs 300 below the upper edge, the height from which DrawBall sends its beams; the two
        // numbers belong together.
        Painter::Scope hangs(painter, {0, 300 - CanvasSize.y / 2});
        painter.Fill({0, -100}, Shape::Box({7, 120}, 3, Color::Hex(0xD5DEE6)));
        painter.Fill(
            {}, Shape::Ellipse({100, 100}, Color{0, 0, 0, 0}).WithShadow(0, 70, Theme::White.Faded(0.6f)));
        // Comes after the rope and the glow, so the ball alone rocks, 6 degrees to either side.
        Painter::Scope turns(painter, {}, {1, 1}, 6 * std::sin(static_cast<float>(Time::Now()) * 2));
        painter.Glyph("🪩", {}, 120);
    }
};

Object* Fade(Object* light, int order) {
    light->Order = order;
    light->Alpha = 0;
    Tweens::Fade(light, 1, 0.4f);
    return light;
}
// Called by the next PutLight, by Follow and at the end of the loan, in any order. The Ref makes
// it harmless for a light that is already gone or never was.
void Darken(Ref<Object> light) {
    if (light) Tweens::Fade(light, 0, 0.6f).OnComplete({light.Get(), &Object::Destroy});
}

bool InKitchen(const Worker& worker) {
    return HumanManager::S()->IsKitchen(worker.Host().Position());
}
// A cook who was called out of the kitchen leaps back as well: guests hardly wait for the show.
Routine BackToWork(Loan& loan, Ref<Worker> cook, Vec2 kitchen, float after) {
    co_yield Seconds(after);
    if (!cook) co_return;
    if (cook->Ai.IsEnable()) cook->LeapTo(kitchen);  // unless the player drags the cook
    loan.Free(*cook);
}
// The light ends when its star walks into the kitchen, where nobody sees for whom the room is dark.
Routine Follow(Ref<Worker> star, Ref<Object> room) {
    co_await Until{[star] { return !star || InKitchen(*star); }};
    Darken(room);
}
}  // namespace

// Returns the seconds a star spends away from the kitchen: 3 if it was there, else 0. The caller
// must keep the star alive for the call itself; what runs later holds Refs.
float PutLight(Loan& loan, Worker& star, const SkillLight& light) {
    const float held = InKitchen(star) ? 3 : 0;
    if (held > 0) {
        loan.Aside(star);
        // The place in the kitchen is read before TakeStage, so the cook leaps back to where it
        // worked and not to the stage.
        loan.Start(BackToWork(loan, &star, star.Host().Position(), held));
    }
    star.TakeStage();
    if (held > 0) star.Move.Idle();
    // Static, so it is shared by the loans of all specials: a second special's light puts out the
    // first one's.
    static Ref<Object> shining;  // the latest: two would leave nothing to be seen
    Darken(shining);
    Object* room = Fade(Object::New("light"), Layer::Standing - 1);
    room->Add<RoomLight>(light, star);
    shining = room;
    loan.Also([room = Ref<Object>(room)] { Darken(room); });
    loan.Start(Follow(&star, room));

    // The words are lifted by what the body gains: 1.5 raises them by 100 pixels, 1.2 by 40.
    float tall = light.Stage ? 1.5f : 1.2f;
    Tweens::Scale(star.Content, {tall, tall}, 0.4f).Ease(Ease::OutBack);
    // What the star says keeps over its head.
    Tweens::Move(star.Canvas, Vec2{0, -200 * (tall - 1)} / UnitPixels, 0.4f).Ease(Ease::OutBack);
    star.Highlight.Enable(true, Layer::Over);  // no level of a station lies over its face
    loan.Also([star = Ref<Worker>(&star)] {
        if (!star) return;
        // The highlight is switched off only if the star still lies on the layer set here; if
        // something else has moved it since, that is left alone.
        if (star->Host().Order == Layer::Over) star->Highlight.Enable(false);
        Tweens::Scale(star->Content, {1, 1}, 0.3f);
        Tweens::Move(star->Canvas, {}, 0.3f);
    });
    if (!light.Dance) return held;
    Object* ball = Fade(Object::New("ball"), Layer::Over - 1);
    ball->Add<MirrorBall>();
    // The ball has its own way back, since darkening the room doesn't touch it.
    loan.Also([ball = Ref<Object>(ball)] { Darken(ball); });
    PersonVisual::Party = ball;
    return held;
}
