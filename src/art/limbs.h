#pragma once
// What all figures have in common: how a body moves, legs, and a tray before the chest. In pixels around the
// middle of the feet.
#include <array>
#include <string>

#include "art/figures.h"

// From light to dark, and what gives a glyph this skin.
constexpr std::array Skins{Color::Hex(0xFADCBC), Color::Hex(0xE0BB95), Color::Hex(0xBF8F68),
                           Color::Hex(0x9B643D), Color::Hex(0x5F4A3F)};
constexpr std::array<const char*, Skins.size()> SkinTones{"🏻", "🏼", "🏽", "🏾", "🏿"};
Color SkinOf(const std::string& glyph);  // as its face has it

// What a pose does to a body at this moment.
struct Movement {
    float Height = 1, Lean = 0, HeadTilt = 0, Hop = 0, LeftFoot = 0, RightFoot = 0;
};
Movement MovementOf(const Pose& pose);

// Goes up and down between 1 and -1.
inline float Wave(float time, float period) {
    return std::sin(time * 2 * Pi / period);
}

void DrawLeg(Painter& painter, float x, float lifted, Color trousers, Color shoes);
// With a dish on it, or none.
void DrawTray(Painter& painter, const std::string& dish, Color hand);
