/*
 * Draws a jelly from flavour, level and pose. DrawJelly picks the mood, paints the shadow and sets
 * up the transforms, then lets DrawBody and DrawFace fill a cached picture. The picture depends on
 * flavour, level and mood alone, so hop, lean and scale can change each frame without a new one.
 */
#include "features/board/jelly.h"

#include "art/pen.h"
#include "platform/drawing/sprites.h"
#include "platform/resource_manager.h"

namespace {
using Mood = JellyPose::Mood;
constexpr Color Face = Color::Hex(0x3A2016);
constexpr float Foot = 50;  // below the middle

// Half a ring, open above or below.
void Bow(Pen& pen, float x, float y, float width, float thick, bool smiles) {
    // Turning the half ring by 90 degrees opens it upwards as a smile, by -90 downwards as a
    // raised brow.
    Painter::Scope turned(pen.On, {x, y}, {1, 1}, smiles ? 90.f : -90.f);
    pen.On.Fill({}, Shape::Arc(width, thick, 0.5f, Face));
}

void DrawFace(Pen& pen, Mood mood, float width, float y) {
    const float apart = width * 0.2f;
    for (float side : {-apart, apart}) {
        // Closed eyes are bows: hanging when asleep, arched when happy. The other moods get round
        // eyes with a glint.
        if (mood == Mood::Asleep || mood == Mood::Happy) {
            Bow(pen, side, mood == Mood::Happy ? y + 1 : y - 3, 18, 5, mood == Mood::Asleep);
            continue;
        }
        const float size = mood == Mood::Amazed ? 9.5f : 8;
        pen.Disc(side, y, size, Face);
        pen.Disc(side - 2, y - 3, size * 0.42f, Theme::White);
    }
    if (mood == Mood::Asleep) {
        pen.Oval(0, y + 12, 9, 7, Face);
    } else if (mood == Mood::Amazed) {
        pen.Box(-9, y + 7, 18, 14, Face, 7);
        pen.Oval(0, y + 17, 10, 5, Color::Hex(0xFF7A8A));
    } else {
        Bow(pen, 0, y + 9, 15, 5, true);
    }
    for (float side : {-0.36f, 0.36f}) pen.Oval(width * side, y + 11, 13, 8, Color::Hex(0xFF5C7A, 0.45f));
}

void DrawBody(Pen& pen, const Paint& paint, int level, const std::string& food, Mood mood) {
    const auto grown = static_cast<float>(level);
    // Level 0 is 84 by 62 and level 4 is 104 by 78. The foot stays at 50, so a jelly grows
    // upwards.
    const float width = 84 + grown * 5, height = 62 + grown * 4, top = Foot - height;
    // The food comes before the body, which covers its lower edge and makes it look sunk in.
    ResourceManager::LoadSprite("DishCreative", food)
        ->Draw(pen.On, {0, top - 18 - grown * 3}, 58 + grown * 5);
    pen.Box(-width / 2, top, width, height, {paint.Top, paint.Bottom}, 25);
    pen.Box(-width / 2 - 5, Foot - 19, width + 10, 25, paint.Lip, 9);
    for (int i = 0; i < 7; i++) {
        // Seven pleats from edge to edge, 5 units in on both sides: at level 0 they run from -37
        // to 37.
        const float x = -width / 2 + 5 + static_cast<float>(i) * (width - 10) / 6;
        pen.Line(x, Foot - 13, x, Foot, 5, Theme::White.Faded(0.55f));
    }
    {
        Painter::Scope shine(pen.On, {-width * 0.22f, top + 12}, {1, 1}, -8);
        pen.Oval(0, 0, width * 0.34f, 11, Theme::White.Faded(0.75f));
    }
    pen.Disc(width * 0.3f, top + 13, 4, Theme::White.Faded(0.7f));
    DrawFace(pen, mood, width, top + height * 0.37f);
    if (level == 4) pen.Glyph("✨", width * 0.46f, top - 8, 40);
}
}  // namespace

const Paint& FlavourPaint(DishCreativeType flavour) {
    // Indexed by the number of the flavour, so the rows must keep the order of the enum, and a new
    // flavour needs a row here.
    static constexpr Paint paints[]{
        {Color::Hex(0xFFF09A), Color::Hex(0xFFCB2E), Color::Hex(0xC98A08)},
        {Color::Hex(0xFFA08F), Color::Hex(0xF2564D), Color::Hex(0xA82A2A)},
        {Color::Hex(0xA5E4FF), Color::Hex(0x3FB0E8), Color::Hex(0x1B6697)},
        {Color::Hex(0xFFC3DC), Color::Hex(0xF0699F), Color::Hex(0xA83468)},
        {Color::Hex(0xD9A27A), Color::Hex(0x9C5F35), Color::Hex(0x5E3418)},
    };
    return paints[static_cast<size_t>(flavour)];
}

void DrawJelly(Painter& painter, DishCreativeType flavour, int level, const JellyPose& pose) {
    constexpr Mood faces[]{Mood::Asleep, Mood::Awake, Mood::Happy, Mood::Happy, Mood::Amazed};
    const Mood mood = pose.Face.value_or(faces[std::clamp(level, 0, 4)]);
    const std::string food = std::string(EnumName(flavour)) + "_" + std::to_string(level);
    const float width = 84 + static_cast<float>(level) * 5;
    // Painted before the transforms, so the shadow stays on the ground while the jelly hops.
    if (!pose.InHand) painter.Fill({0, Foot}, Shape::Ellipse({width * 0.95f, 20}, Theme::Ink.Faded(0.2f)));
    // The jelly swells and leans as one, from its foot.
    Painter::Scope foot(painter, {0, Foot - pose.Hop}, pose.Scale, pose.Lean);
    // Undoes the shift to the foot, so the body is drawn around the middle while scale and lean
    // still pivot at the foot.
    Painter::Scope middle(painter, {0, -Foot});
    // Everything that changes the picture has to be in this key, or a stale one would be shown.
    painter.Cached("jelly " + food + std::to_string(static_cast<int>(mood)), 0, {-90, -130, 180, 200}, [&] {
        Pen pen(painter);
        DrawBody(pen, FlavourPaint(flavour), level, food, mood);
    });
}
