#pragma once
// One line of a scene file that says what to draw: a kind, then its numbers, colours and words, each in an
// order of their own: "House 120 255 120 70 F0D9B0 CB7552 flat". Mere colours have no kind.
#include <string>
#include <string_view>
#include <vector>

#include "platform/geometry.h"

struct Sketch {
    std::string Line;  // as it was written
    std::string Kind;
    std::vector<float> Numbers;
    std::vector<Color> Colors;
    std::vector<std::string> Words;  // glyphs, and how it is drawn

    Sketch() = default;
    explicit Sketch(std::string_view line);

    float Number(size_t at, float otherwise = 0) const {
        return at < Numbers.size() ? Numbers[at] : otherwise;
    }
    Color Paint(size_t at, Color otherwise = {}) const { return at < Colors.size() ? Colors[at] : otherwise; }
    bool Has(std::string_view word) const;
    // Its kind is a glyph. Throws when it is a word instead, which nobody knows.
    void ExpectGlyph() const;
};
