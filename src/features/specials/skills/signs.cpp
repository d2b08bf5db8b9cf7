/*
 * Builds the things that skills show in the room and books the coins they earn. Each Put function
 * makes an object, gives it a small visual and hands it to the loan. The moving visuals keep no
 * state from frame to frame: they reckon their look from Time::Now() whenever they are drawn. Box
 * and drum share one helper for taps, which plays the clips and then calls back into the skill.
 */
#include "features/specials/skills/signs.h"

#include "app/hud/ui_fix_main.h"
#include "app/screens/main_game_scene.h"
#include "app/services/audio_manager.h"
#include "art/layers.h"
#include "art/pen.h"
#include "platform/screen/placing.h"
#include "platform/world/clips.h"
#include "platform/world/templates.h"
#include "platform/world/time.h"
#include "restaurant/floor/effect.h"
#include "restaurant/floor/tap.h"
#include "restaurant/stations/price.h"
#include "save/purse/currency_utils.h"

namespace {
class GlyphSign : public Visual {
  public:
    GlyphSign(std::string glyph, float size) : glyph(std::move(glyph)), size(size) {}
    void Draw(Painter& painter) override { painter.Glyph(glyph, {}, size); }
    std::string Says() const override { return glyph; }

  private:
    std::string glyph;
    float size;
};

class FeetGlow : public Visual {
  public:
    explicit FeetGlow(Color color) : color(color) {}
    void Draw(Painter& painter) override {
        // Swings between 0.92 and 1.08. The scope below uses it for both axes, with the height at
        // 0.42 of the width, so the round glow lies flat like a pool on the floor.
        float beat = 1 + 0.08f * std::sin(static_cast<float>(Time::Now()) * 6);
        Painter::Scope flat(painter, {0, -2}, {beat, 0.42f * beat});
        Pen(painter).Glow(0, 0, 110, color, 0.9f);
    }

  private:
    Color color;
};

class LineSign : public Visual {
  public:
    LineSign(Object& to, LineLook look) : to(&to), look(look), began(Time::Now()) {}
    void Draw(Painter& painter) override {
        constexpr float chest = -70, flight = 0.35f;
        // The target can be gone before the line is; then nothing is drawn.
        if (!to) return;
        Vec2 way = (to->Position() - Host().Position()) * UnitPixels;
        // The line grows until 0.35 after its start and keeps its full length from then on. At
        // 0.175 the part is 0.5, so a way of 400 pixels shows 200. Both positions are read anew
        // for each drawing, so the line follows when people walk.
        float part = std::min(static_cast<float>(Time::Now() - began) / flight, 1.f);
        Painter::Scope start(painter, {0, chest}, {1, 1}, std::atan2(way.y, way.x) / Degree);
        float length = way.Length() * part;
        auto line = [&](float thick, Color color) {
            painter.Fill({length / 2, 0}, Shape::Box({std::max(length, 1.f), thick}, thick / 2, color));
        };
        switch (look) {
            case LineLook::SilkThreadkin:
                line(6, Theme::Ink.Faded(0.25f));
                line(4, Theme::White);
                return painter.Glyph("🧵", {length, 0}, 40);
            case LineLook::Lazer:
                line(22, Color::Hex(0x7FE6FF, 0.4f));
                line(9, Color::Hex(0xEFFFFF));
                return painter.Glyph("✨", {length, 0}, 54);
            case LineLook::ArrowCupid:
                // The trail fades as the arrow flies, from 0.6 at the start to 0.12 at full
                // length.
                line(5, Color::Hex(0xFF9CC8, 0.6f * (1 - part * 0.8f)));
                return painter.Glyph("💘", {length, 0}, 62);
        }
    }

  private:
    Ref<Object> to;
    LineLook look;
    double began;
};

class PlaneSign : public Visual {
  public:
    explicit PlaneSign(const Sprite& dish) : dish(&dish) {}
    void Draw(Painter& painter) override {
        const auto now = static_cast<float>(Time::Now());
        constexpr int puffs = 6;
        // Four puffs, from 0.6 down to 0.3 behind the plane, the oldest first and faintest: 0.08
        // against 0.29 for the youngest. The two nearest places are left out.
        for (int i = puffs; i > 2; i--)
            painter.Fill(PlaceAt(now - 0.1f * static_cast<float>(i)),
                         Shape::Ellipse({26, 26}, Theme::White.Faded(0.5f - 0.07f * static_cast<float>(i))));
        // The heading comes from where the plane will be a moment later.
        const Vec2 plane = PlaceAt(now), ahead = PlaceAt(now + 0.05f) - plane;
        constexpr float noseUp = 45;  // of the glyph
        {
            // This scope ends with its block, so the thought below is not turned along with the
            // plane.
            Painter::Scope turned(painter, plane, {1, 1}, std::atan2(ahead.y, ahead.x) / Degree + noseUp);
            painter.Glyph("✈️", {}, 90);
        }
        const Vec2 thought = plane + Vec2{0, -100};
        painter.Fill(thought, Theme::SmallShadow(Shape::Ellipse({92, 92}, Theme::White)));
        dish->Draw(painter, thought, 60);
    }
    std::string Says() const override { return "✈️"; }

  private:
    // A figure of eight on its side: y swings twice while x swings once. As the place depends on
    // time alone, the puffs can ask for the past and the heading for the future.
    static Vec2 PlaceAt(float time) {
        return {300 * std::sin(time * 1.1f), 240 + 130 * std::sin(time * 2.2f)};
    }
    const Sprite* dish;
};

}  // namespace

// The outer object is the one returned and lent; the glyph with its offset and its clip is a
// child, so both go together.
Object& PutSign(Loan& loan, Object& at, Vec2 offset, std::string glyph, float size) {
    Object* place = Object::New("sign", &at);
    place->Canvas = true;
    place->Order = Layer::Over;
    Object* seen = Object::New("glyph", place);
    seen->Place = offset;
    seen->Add<GlyphSign>(std::move(glyph), size);
    seen->Add<ClipPlayer>("Skill")->Play("Idle_Special", true);
    return loan.Show(place);
}

void PutGlow(Loan& loan, Object& at, Color color) {
    Object* object = Object::New("glow", &at);
    object->SetFirst();
    object->Add<FeetGlow>(color);
    loan.Show(object);
}

void PutLine(Loan& loan, Object& from, Object& to, LineLook look, float seconds) {
    Object* object = Object::New("line", &from);
    object->Order = Layer::Over;
    object->Add<LineSign>(to, look);
    // The loan holds the line, and it is also despawned after the given seconds. That time
    // includes the flight.
    PoolManager::Despawn(&loan.Show(object), seconds);
}

namespace {
Object* Tappable(Object* parent, Vec2 place, std::string glyph, Callback<> tapped) {
    Object* seen = Object::New("box", parent);
    seen->Place = place;
    seen->Size = {150, 150};
    seen->Add<GlyphSign>(std::move(glyph), 100);
    auto* clips = seen->Add<ClipPlayer>("Skill");
    clips->Play("Born");
    clips->Queue("Idle_Special", true);
    Tap::On(*seen, Callback<>(clips, [clips, tapped = std::move(tapped)] {
        clips->Play("Click");
        clips->Queue("Idle_Special", true);
        // Comes last, because the callback may give back the loan that holds this very object, as
        // GiftSkill::Open does.
        tapped();
    }));
    return seen;
}
}  // namespace

void PutPlane(Loan& loan, const Sprite& dish) {
    Object* plane = Object::New("plane");
    plane->Order = Layer::Over;
    plane->Add<PlaneSign>(dish);
    loan.Show(plane);
}

Object& PutBox(Loan& loan, Vec2 at, Callback<Object&> tapped) {
    constexpr float buttons = 230;  // at either side of the screen
    // Only x is moved, and only once, by where the camera is now. On a canvas 1080 wide the box
    // lands between pixels 230 and 850. The canvas has to be at least 460 wide, or the bounds of
    // the clamp would cross.
    at.x = std::clamp(at.x, Camera::ToWorld({buttons, 0}).x, Camera::ToWorld({CanvasSize.x - buttons, 0}).x);
    Object* box = Object::New("gift");
    box->SetPosition(at);
    box->Order = Layer::Over + 1;  // no bubble hides what can be tapped
    // The callback gets the outer box, not the glyph that was tapped, so a skill with several
    // boxes can tell them apart.
    Tappable(box, {0, 0.4f}, "🎁", {box, [box, tapped = std::move(tapped)] { tapped(*box); }});
    return loan.Show(box);
}

void PutDrum(Loan& loan, Object& at, Callback<> tapped) {
    Object* hands = Object::New("drum", &at);
    hands->Canvas = true;
    hands->Order = Layer::Over + 1;
    Tappable(hands, {0, -60}, "🥁", std::move(tapped));
    // Only a hint: the tap belongs to the drum, and the finger has none of its own.
    Object* finger = Object::New("finger", hands);
    finger->Place = {40, 20};
    finger->Add<GlyphSign>("👆", 70);
    finger->Add<ClipPlayer>("Skill")->Play("Idle_Special", true);
    loan.Show(hands);
}

void Earn(int special, double coins, Object& from) {
    CurrencyData earned{Utils::SetCurrency(), coins};
    Price::Float(from.Position() + Vec2{0, 1.6f}, earned.Type, earned.Value);
    AudioManager::Play("Expense_Coin");
    // Without a main scene the price still floats and the sound plays, but no loot is handed on.
    if (auto* scene = MainGameScene::S())
        scene->Fix->Loot(earned, "SkillSpecial", std::to_string(special), &from);
}
