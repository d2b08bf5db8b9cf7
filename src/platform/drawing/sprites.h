#pragma once
// What the pictures of the game look like. content/sprites/<atlas>.yaml has a line a sprite:
//
//     Diamond: 💎
//     Vegan: {glyph: 🧑‍🍳, tint: "#C0FFC0", background: "#FBE9C8"}
//     Silver: {glyph: 🔑, grey: yes, tint: "#C8D4E0"}
//     Golden: {art: chest golden}     drawn by the game itself, see SetArt
//     Dish_*: 🍽️                      every name that begins so and has no line of its own
//
// An unknown name shows its text on a plate and is logged once.
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "platform/drawing/painter.h"

struct Sprite {
    std::string Glyph, Art;
    std::string Label;  // of an unknown one
    Color Tint{255, 255, 255, 255};
    Color Background{0, 0, 0, 0};  // a disc behind it
    float Size = 100;              // its natural width
    bool Grey = false;             // its own colours are taken out before it is tinted

    void Draw(Painter& painter, Vec2 centre, float width, const GlyphLook& look = {}) const;
};

// A file of them, by name.
struct SpriteAtlas : std::map<std::string, Sprite, std::less<>> {};

namespace Sprites {
// All files of a folder. Throws one clear sentence when one can't be read.
void Load(const std::string& folder);
bool Has(std::string_view atlas, std::string_view name);
// Draws all sprites whose art begins with this word; it gets the rest of the words.
using Art = std::function<void(Painter& painter, Vec2 centre, float width, const std::string& kind)>;
void SetArt(const std::string& word, Art draw);
}  // namespace Sprites
