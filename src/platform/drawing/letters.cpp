/*
 * Turns texts and emoji into pictures with SDL_ttf. A text is broken into lines, a line into runs
 * of letters or single glyphs; the letters are gathered in a coverage mask that is grown for
 * plumpness and outline, and the glyphs are laid on top last. Measure and TextImage share LinesOf
 * and WidthOf, so that a picture agrees with the size measured for it. Each weight of the text
 * font is one shared object resized in place, so a font from TextFont must be used before the next
 * call changes its size.
 */
#include "platform/drawing/letters.h"

#include <SDL.h>
#include <SDL_ttf.h>

#include <algorithm>
#include <iterator>
#include <memory>
#include <stdexcept>
#include <string>
#include <unordered_map>

#include "platform/drawing/hex.h"

namespace {
constexpr int GlyphSize = 109;         // the only size the glyph font has
constexpr float GlyphInText = 1.22f;   // width of a glyph in a text, in text sizes
constexpr float LineHeight = 1.25f;    // in text sizes
constexpr float CapitalHeight = 0.7f;  // capitals and digits look centred, not the line
// Widths are taken at this size and divided by it, so one cached number serves every text size:
// 250 pixels here are 2.5 text sizes.
constexpr float MeasuredAt = 100;

TTF_Font* Open(const char* file, const char* package) {
    if (!TTF_WasInit() && TTF_Init() != 0) throw std::runtime_error(TTF_GetError());
    TTF_Font* font = TTF_OpenFont(file, GlyphSize);
    if (!font)
        throw std::runtime_error(std::string("The font ") + file +
                                 " is missing. Please install the package " + package + ".");
    // Hinting would fit letters to the pixel grid, and widths would no longer scale evenly from
    // MeasuredAt to other sizes.
    TTF_SetFontHinting(font, TTF_HINTING_NONE);
    return font;
}

TTF_Font* GlyphFont() {
    static TTF_Font* font =
        Open("/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf", "fonts-noto-color-emoji");
    return font;
}

TTF_Font* TextFont(bool medium, float size) {
    static TTF_Font* fonts[] = {
        Open("/usr/share/fonts/truetype/quicksand/Quicksand-Bold.ttf", "fonts-quicksand"),
        Open("/usr/share/fonts/truetype/quicksand/Quicksand-Medium.ttf", "fonts-quicksand")};
    static unsigned sizes[2] = {};
    // Sizes are whole points; the resolution makes them exact.
    unsigned resolution = static_cast<unsigned>(std::max(std::lround(size * 72), 72l));
    // A size of 32.5 becomes 1 point at 2340 dpi, and 2340 / 72 is 32.5 pixels. The lower bound of
    // 72 means one pixel.
    if (sizes[medium] != resolution) TTF_SetFontSizeDPI(fonts[medium], 1, resolution, resolution);
    sizes[medium] = resolution;
    return fonts[medium];
}

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
// Drawn in white, so that a letter's alpha is its coverage and the ink can be added later. Holds
// null when rendering fails; callers must check.
Surface Rendered(TTF_Font* font, const std::string& text) {
    return {TTF_RenderUTF8_Blended(font, text.c_str(), {255, 255, 255, 255}), &SDL_FreeSurface};
}
const Pixel* RowOf(const Surface& surface, int y) {
    return reinterpret_cast<const Pixel*>(static_cast<const char*>(surface->pixels) + y * surface->pitch);
}

struct Letter {
    uint32_t Code = 0;
    size_t Length = 0;
};
// Decodes one UTF-8 character; the position must lie inside the text. The bytes F0 9F 8D A5 give
// length 4 and code 0x1F365. A sequence cut off by the end is shortened and a stray continuation
// byte counts as one, so callers always move on and stay inside the text.
Letter LetterAt(std::string_view text, size_t at) {
    auto first = static_cast<uint8_t>(text[at]);
    size_t length = first < 0xc0 ? 1 : first < 0xe0 ? 2 : first < 0xf0 ? 3 : 4;
    uint32_t code = length == 1 ? first : first & (0x7f >> length);
    length = std::min(length, text.size() - at);
    for (size_t i = 1; i < length; i++) code = code << 6 | (static_cast<uint8_t>(text[at + i]) & 0x3f);
    return {code, length};
}

// How many bytes of the text from here on are one glyph of the glyph font; 0: letters.
size_t GlyphLength(std::string_view text, size_t at) {
    constexpr uint32_t joiner = 0x200d, colourful = 0xfe0f, keycap = 0x20e3;
    auto between = [](uint32_t code, uint32_t first, uint32_t last) { return code >= first && code <= last; };
    auto flag = [&](uint32_t code) { return between(code, 0x1f1e6, 0x1f1ff); };

    auto [code, length] = LetterAt(text, at);
    size_t end = at + length;
    // The selector 0xfe0f asks for the colourful form. Without it the text font goes first: a
    // plain 1 stays a letter, while 1 with 0xfe0f and 0x20e3 becomes a keycap of 1 + 3 + 3 = 7
    // bytes.
    bool asked = end < text.size() && LetterAt(text, end).Code == colourful;
    if (code <= ' ' || (!asked && TTF_GlyphIsProvided32(TextFont(false, MeasuredAt), code)) ||
        !TTF_GlyphIsProvided32(GlyphFont(), code))
        return 0;
    for (bool first = true; end < text.size(); first = false) {
        // A joiner takes the character after it along. Flag letters pair up only at the start, so
        // four in a row, 16 bytes, make two glyphs of 8.
        Letter next = LetterAt(text, end);
        if (next.Code == joiner && end + next.Length < text.size())
            end += next.Length + LetterAt(text, end + next.Length).Length;
        else if (next.Code == colourful || next.Code == keycap || between(next.Code, 0x1f3fb, 0x1f3ff) ||
                 between(next.Code, 0xe0020, 0xe007f) || (first && flag(code) && flag(next.Code)))
            end += next.Length;
        else
            break;
    }
    // Its own colour belongs to it, see GlyphImage.
    constexpr size_t tint = 7;
    const std::string_view after = text.substr(end, tint);
    if (after.size() == tint && after[0] == '#' &&
        after.find_first_not_of("0123456789ABCDEF", 1) == after.npos)
        end += tint;
    return end - at;
}

// A part of a line: letters of one colour, or one glyph.
struct Run {
    std::string Text;
    bool Glyph = false;
    Color Ink;
};

// Reads <color=#RRGGBB> and </color>; `ink` carries the colour over to the next line.
std::vector<Run> RunsOf(std::string_view line, Color& ink, Color usual) {
    std::vector<Run> runs;
    constexpr std::string_view colored = "<color=#", plain = "</color>";
    for (size_t at = 0; at < line.size();) {
        std::string_view rest = line.substr(at);
        if (size_t end = rest.find('>'); rest.starts_with(colored) && end != rest.npos) {
            // Unreadable digits give the usual ink. A tag without its closing bracket doesn't get
            // here and is shown as letters.
            ink = ReadHex(rest.substr(colored.size(), end - colored.size())).value_or(usual);
            at += end + 1;
        } else if (rest.starts_with(plain)) {
            // Tags don't nest: closing an inner one returns to the usual ink, not to the outer
            // colour.
            ink = usual;
            at += plain.size();
        } else if (size_t glyph = GlyphLength(line, at)) {
            runs.push_back({std::string(line.substr(at, glyph)), true, ink});
            at += glyph;
        } else {
            // Letters of one ink stay in one run, so that kerning works across them.
            if (runs.empty() || runs.back().Glyph || runs.back().Ink != ink) runs.push_back({"", false, ink});
            size_t length = LetterAt(line, at).Length;
            runs.back().Text += line.substr(at, length);
            at += length;
        }
    }
    return runs;
}

// Measures in text sizes. Shaping takes its time, and screens ask for the same widths again and again.
float WidthOf(const std::string& line, bool medium) {
    static std::unordered_map<std::string, float> known[2];
    auto found = known[medium].find(line);
    if (found != known[medium].end()) return found->second;
    float width = 0;
    // Colours don't matter here; the line is split so that tags count nothing and glyphs get their
    // fixed width.
    Color ink;
    for (const Run& run : RunsOf(line, ink, ink)) {
        int letters = 0;
        if (!run.Glyph) TTF_SizeUTF8(TextFont(medium, MeasuredAt), run.Text.c_str(), &letters, nullptr);
        width += run.Glyph ? GlyphInText : static_cast<float>(letters) / MeasuredAt;
    }
    // Keeps the store bounded. Results are returned by value, so clearing it leaves callers
    // unharmed.
    if (known[medium].size() > 5000) known[medium].clear();
    return known[medium][line] = width;
}

// A paragraph, broken where it would get wider; in text sizes, 0 for a single line.
std::vector<std::string> Broken(std::string_view text, float width, bool medium) {
    if (width <= 0) return {std::string(text)};
    std::vector<std::string> lines;
    std::string line;
    for (size_t word = 0; word <= text.size();) {
        size_t end = std::min(text.find(' ', word), text.size());
        std::string longer = line;
        if (word > 0) longer += ' ';
        longer += text.substr(word, end - word);
        // A single word wider than the width stands alone on its line, without an empty line
        // before it.
        if (!line.empty() && WidthOf(longer, medium) > width) {
            lines.push_back(std::move(line));
            longer = text.substr(word, end - word);
        }
        line = std::move(longer);
        word = end + 1;
    }
    // An empty text gets here too and gives one empty line, which keeps blank lines between
    // paragraphs.
    lines.push_back(std::move(line));
    return lines;
}

std::vector<std::string> LinesOf(std::string_view text, const TextStyle& style) {
    std::vector<std::string> lines;
    for (size_t at = 0; at <= text.size();) {
        size_t end = std::min(text.find('\n', at), text.size());
        std::string_view paragraph = text.substr(at, end - at);
        float width = style.Width / style.Size;
        auto broken = Broken(paragraph, width, style.Medium);
        // Centred lines are about equally long: no single word is left for the last one.
        if (style.Across == Align::Centre && broken.size() > 1)
            for (float step = width / 4; step > 0.5f; step /= 2) {
                // From a width of 8 text sizes it tries 6, then 5 if the number of lines stayed
                // the same, or 7 if it grew. A width that needs more lines is dropped, so the text
                // gets no taller.
                auto narrower = Broken(paragraph, width - step, style.Medium);
                if (narrower.size() > broken.size()) continue;
                broken = std::move(narrower);
                width -= step;
            }
        std::ranges::move(broken, std::back_inserter(lines));
        at = end + 1;
    }
    return lines;
}

struct Mask {
    int Width, Height;
    std::vector<uint8_t> Covered;
    Mask(int width, int height)
        : Width(width), Height(height), Covered(static_cast<size_t>(width) * height) {}
    uint8_t* Row(int y) { return Covered.data() + static_cast<size_t>(y) * Width; }
};

// Grown by a radius on all sides. How much of a pixel is covered tells where in it the edge runs, so the new
// edge is as exact as the old one.
Mask Grown(Mask& mask, float radius) {
    if (radius <= 0) return mask;
    Mask grown(mask.Width, mask.Height);
    int reach = static_cast<int>(std::ceil(radius));
    for (int down = -reach; down <= reach; down++)
        for (int right = -reach; right <= reach; right++) {
            // With radius 1.5, a shift of one pixel leaves 0.5: more is 127, and full coverage
            // stays full. A shift of two leaves -0.5: more is -127, and 255 becomes 128, a half
            // covered edge.
            float further = radius - std::hypot(static_cast<float>(down), static_cast<float>(right));
            if (further <= -1) continue;
            auto more = static_cast<int16_t>(std::min(further, 1.f) * 255);
            // Only the overlap of both masks is walked: for right = -2 the target starts at column
            // 0, the source at column 2. What grows past the border is cut, so the caller has to
            // leave a margin.
            int count = mask.Width - std::abs(right);
            for (int y = std::max(0, down); y < std::min(mask.Height, mask.Height + down); y++) {
                uint8_t* to = grown.Row(y) + std::max(0, right);
                const uint8_t* from = mask.Row(y - down) + std::max(0, -right);
                for (int x = 0; x < count; x++) {
                    // An empty source pixel must add nothing, or a positive value of more would
                    // fill the whole mask.
                    int16_t covered = std::min<int16_t>(from[x] + more, 255);
                    to[x] =
                        std::max<uint8_t>(to[x], from[x] && covered > 0 ? static_cast<uint8_t>(covered) : 0);
                }
            }
        }
    return grown;
}
}  // namespace

// A missing font throws here instead of at the first text. Both text weights open, since they
// share one static array.
void Letters::Load() {
    GlyphFont();
    TextFont(false, MeasuredAt);
}

Bitmap Letters::GlyphImage(std::string_view glyph, int width, const GlyphLook& given) {
    GlyphLook look = given;
    // "🍥#DE9A56" is drawn in one colour.
    if (size_t mark = glyph.find('#', 1); mark != glyph.npos) {
        auto color = static_cast<uint32_t>(std::stoul(std::string(glyph.substr(mark + 1)), nullptr, 16));
        // A look given by the caller wins; the colour mark is then just cut off.
        if (look == GlyphLook{}) look = {.Grey = 1, .Tint = Color::Hex(color)};
        glyph = glyph.substr(0, mark);
    }
    Surface drawn = Rendered(GlyphFont(), std::string(glyph));
    if (!drawn) return Bitmap(2, 2);
    Bitmap full(drawn->w, drawn->h);
    for (int y = 0; y < full.Height; y++)
        for (int x = 0; x < full.Width; x++) {
            // Made opaque and then faded, the pixel has its colours multiplied by alpha, as the
            // later steps need. Adding alpha >> 7 turns 255 into 256, the factor for full
            // strength.
            const Pixel pixel = RowOf(drawn, y)[x], alpha = pixel >> 24;
            full.Row(y)[x] = Faded(pixel | 0xff000000, alpha + (alpha >> 7));
        }
    int height = std::max(1, static_cast<int>(std::lround(static_cast<float>(width * full.Height) /
                                                          static_cast<float>(full.Width))));
    Bitmap image = Shrunk(full, std::max(width, 1), height);
    image.Anchor = {static_cast<float>(image.Width) / 2, static_cast<float>(image.Height) / 2};
    // Mirroring alone needs no new colours, and it isn't carried out in this method.
    if (look == GlyphLook{.Mirrored = look.Mirrored}) return image;
    const uint32_t tint[] = {look.Tint.b, look.Tint.g, look.Tint.r, 255};
    const auto grey = static_cast<uint32_t>(look.Grey * 256);
    for (Pixel& pixel : image.Pixels) {
        const uint32_t light =
            ((pixel >> 16 & 255) * 77 + (pixel >> 8 & 255) * 150 + (pixel & 255) * 29) >> 8;
        Pixel result = 0;
        for (uint32_t c = 0; c < 4; c++) {
            const uint32_t channel = pixel >> c * 8 & 255,
                           mixed = c < 3 ? (channel * (256 - grey) + light * grey) >> 8 : channel;
            // With Grey 1 and the tint DE9A56, a white pixel gets red 255 * 222 / 255 = 222, the
            // tint itself, and darker ones stay darker. The tint's alpha scales the colours too,
            // which keeps them multiplied by alpha.
            result |= mixed * tint[c] / 255 * look.Tint.a / 255 << c * 8;
        }
        pixel = result;
    }
    return image;
}

Bitmap Letters::TextImage(std::string_view text, const TextStyle& style, float plump) {
    std::vector<std::string> lines = LinesOf(text, style);
    float width = Measure(text, style).x, lineHeight = style.Size * LineHeight;
    // Grown cuts at the border, so the margin holds the growth and two pixels more: plump 0.5 and
    // outline 2 give 3 + 2 = 5.
    int margin = static_cast<int>(std::ceil(plump + style.Outline)) + 2;
    Mask letters(static_cast<int>(std::ceil(width)) + 2 * margin,
                 static_cast<int>(std::ceil(lineHeight * static_cast<float>(lines.size()))) + 2 * margin);
    Bitmap image(letters.Width, letters.Height);
    std::vector<Pixel> inks(image.Pixels.size());

    float across = style.Across == Align::Left ? 0 : style.Across == Align::Centre ? 0.5f : 1;
    image.Anchor = {std::round(static_cast<float>(margin) + width * across),
                    std::round(static_cast<float>(image.Height) / 2)};
    struct Placed {
        Bitmap Picture;
        int x, y;
    };
    // Glyphs wait here until letters and outline are composed, then go on top in their own
    // colours, without outline.
    std::vector<Placed> glyphs;
    Color ink = style.Ink;
    for (size_t i = 0; i < lines.size(); i++) {
        float middle =
            image.Anchor.y + (static_cast<float>(i) - static_cast<float>(lines.size() - 1) / 2) * lineHeight;
        float pen =
            static_cast<float>(margin) + (width - WidthOf(lines[i], style.Medium) * style.Size) * across;
        for (const Run& run : RunsOf(lines[i], ink, style.Ink)) {
            if (run.Glyph) {
                float size = style.Size * GlyphInText;
                Bitmap glyph = GlyphImage(run.Text, static_cast<int>(std::lround(size)), {});
                glyph.Finish();
                int x = static_cast<int>(std::lround(pen)),
                    y = static_cast<int>(std::lround(middle - glyph.Anchor.y));
                glyphs.push_back({std::move(glyph), x, y});
                // The unrounded size, as WidthOf counted it.
                pen += size;
                continue;
            }
            // Fetched for each run, since RunsOf can leave the bold font at MeasuredAt.
            TTF_Font* font = TextFont(style.Medium, style.Size);
            Surface drawn = Rendered(font, run.Text);
            if (!drawn) continue;
            int left = static_cast<int>(std::lround(pen));
            // At size 40 the baseline lies 14 pixels below the middle and capitals are taken as 28
            // high, so they are centred on it. The ascent leads from the baseline up to the top of
            // the surface.
            int top =
                static_cast<int>(std::lround(middle + style.Size * CapitalHeight / 2)) - TTF_FontAscent(font);
            for (int y = std::max(0, -top); y < std::min(drawn->h, letters.Height - top); y++)
                for (int x = std::max(0, -left); x < std::min(drawn->w, letters.Width - left); x++) {
                    uint8_t& covered = letters.Row(top + y)[left + x];
                    covered = std::max(covered, static_cast<uint8_t>(RowOf(drawn, y)[x] >> 24));
                }
            // The ink is filled up to the right edge, and the next run overwrites it from its own
            // start. A run that is the whole line begins at 0, so that the edge grown to the left
            // of its first letter has ink too.
            int from = run.Text == lines[i] ? 0 : std::clamp(left, 0, image.Width);
            int first = std::clamp(top - margin, 0, image.Height);
            for (int y = first; y < std::min(image.Height, top + drawn->h + margin); y++)
                std::fill(inks.begin() + y * image.Width + from, inks.begin() + (y + 1) * image.Width,
                          ToPixel(run.Ink));
            pen += static_cast<float>(drawn->w);
        }
    }

    Mask inner = Grown(letters, plump);
    // Without an outline this mask has no elements, so the loop below must make the same test
    // before it reads one.
    Mask outer = style.Outline > 0 ? Grown(letters, plump + style.Outline) : Mask(0, 0);
    Pixel outline = ToPixel(style.OutlineColor);
    auto covered = [](Mask& mask, size_t i) { return mask.Covered[i] + (mask.Covered[i] >> 7u); };
    for (size_t i = 0; i < image.Pixels.size(); i++) {
        Pixel above = Faded(inks[i], covered(inner, i));
        Pixel below = style.Outline > 0 ? Faded(outline, covered(outer, i)) : 0;
        // The ink hides the outline by its alpha: at 0 the outline shows in full, at 128 half of
        // it does.
        image.Pixels[i] = above + Faded(below, 256 - (above >> 24));
    }
    for (const Placed& glyph : glyphs)
        Lay(image, {0, 0, image.Width, image.Height}, glyph.Picture, glyph.x, glyph.y, 256, false);
    return image;
}

Vec2 Letters::Measure(std::string_view text, const TextStyle& style) {
    std::vector<std::string> lines = LinesOf(text, style);
    float width = 0;
    for (const std::string& line : lines) width = std::max(width, WidthOf(line, style.Medium) * style.Size);
    // Leaves out the margin that TextImage adds around the text. Two lines at size 40 are 2 * 40 *
    // 1.25 = 100 high, and an empty text still has the height of one line.
    return {width, static_cast<float>(lines.size()) * style.Size * LineHeight};
}
