/*
 * Turns a pose into offsets for a body, and draws the legs and the tray that figures share.
 * MovementOf keeps no state: the same pose gives the same movement.
 */
#include "art/limbs.h"

#include "platform/drawing/image_cache.h"

Color SkinOf(const std::string& glyph) {
    for (size_t i = 0; i < Skins.size(); i++)
        if (glyph.find(SkinTones[i]) != glyph.npos) return Skins[i];
    // A glyph without a skin tone gets the second lightest.
    return Skins[1];
}

Movement MovementOf(const Pose& pose) {
    Movement now;
    if (pose.How == Pose::Kind::Walk) {
        constexpr float step = 0.28f;
        // part runs from 0 to 2, one for each foot. After 0.14 seconds it is 0.5: hop 12, lean 4,
        // left foot 9. After 0.42 it is 1.5: lean -4, right foot 9.
        float part = std::fmod(pose.Time, 2 * step) / step, air = std::sin(part * Pi);
        now.Hop = 12 * std::abs(air);
        now.Lean = 4 * air;
        (part < 1 ? now.LeftFoot : now.RightFoot) = 9 * std::abs(air);
    } else if (pose.How != Pose::Kind::Still) {
        now.Height = 1.015f + 0.015f * Wave(pose.Time, 1.6f);
        now.HeadTilt = 3 * Wave(pose.Time, 2.4f);
    }
    if (pose.Dances) {
        constexpr float beat = 0.5f;
        float swing = std::sin(pose.Time / beat * Pi);
        // Added to what the pose has set, so somebody can dance while walking.
        now.Hop += 16 * std::abs(swing);
        now.Lean += 7 * swing;
    }
    return now;
}

// People are stretched and turned all the time, so each part of them that moves for itself is one image.
void DrawLeg(Painter& painter, float x, float lifted, Color trousers, Color shoes) {
    // Place and lift stay outside the image, so legs of the same colours share one.
    Painter::Scope foot(painter, {x, -lifted});
    painter.Cached(ImageKey('l').With(trousers).With(shoes).Bytes(), 0, {-20, -40, 40, 46}, [&] {
        painter.Fill({0, -20}, Shape::Box({23, 30}, 6, trousers));
        painter.Fill({-1, -6}, Shape::Box({29, 14}, 7, shoes));
    });
}

// Held before the chest, so that nobody gets wider by it.
void DrawTray(Painter& painter, const std::string& dish, Color hand) {
    painter.Fill({0, -48}, Shape::Box({88, 13}, 6, Color::Hex(0x9DAAB4)));
    painter.Fill({0, -52}, Shape::Box({88, 11}, 5, Color::Hex(0xEEF3F6)));
    if (!dish.empty()) painter.Glyph(dish, {0, -80}, 52);
    for (float side : {-38.f, 38.f}) painter.Fill({side, -48}, Shape::Ellipse({22, 22}, hand));
}
