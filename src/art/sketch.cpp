/*
 * Splits a scene line at its spaces and sorts the parts by their form into colours, kind, numbers
 * and words, keeping the order within each.
 */
#include "art/sketch.h"

#include <algorithm>
#include <stdexcept>

#include "core/fields.h"
#include "platform/drawing/hex.h"

Sketch::Sketch(std::string_view line) : Line(line) {
    for (std::string_view part : Split(line, ' ')) {
        constexpr std::string_view hex = "0123456789ABCDEF";
        if (part.empty()) continue;
        // Colours are tested first, so 120000 is a colour and not a number. The first other part
        // becomes the kind, whatever it looks like.
        if (part.size() == 6 && part.find_first_not_of(hex) == part.npos)
            Colors.push_back(ToColor(part));
        else if (Kind.empty())
            Kind = part;
        else if (auto number = ReadNumber<float>(part))
            Numbers.push_back(*number);
        else
            Words.emplace_back(part);
    }
}

void Sketch::ExpectGlyph() const {
    // In UTF-8 the bytes from 128 up belong to characters beyond ASCII, so a plain letter or digit
    // in front fails here.
    if (Kind.empty() || static_cast<unsigned char>(Kind.front()) < 128)
        throw std::invalid_argument("Nothing is drawn as '" + Line + "'");
}

bool Sketch::Has(std::string_view word) const {
    return std::ranges::find(Words, word) != Words.end();
}
