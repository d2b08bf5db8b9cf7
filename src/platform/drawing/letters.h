#pragma once
// The two fonts: Quicksand for texts, and the colourful glyphs, which also stand inside texts.
#include <string_view>

#include "platform/drawing/painter.h"
#include "platform/drawing/pixels.h"

namespace Letters {
// Throws one clear sentence when a font is missing.
void Load();
// An image as wide as asked, before its margins; the anchor is its centre.
Bitmap GlyphImage(std::string_view glyph, int width, const GlyphLook& look);
// The style measured in pixels of the image, letters grown by `plump` on all sides. The anchor is where
// Painter::Write puts it.
Bitmap TextImage(std::string_view text, const TextStyle& style, float plump);
Vec2 Measure(std::string_view text, const TextStyle& style);
}  // namespace Letters
