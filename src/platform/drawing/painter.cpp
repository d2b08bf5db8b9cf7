#include "platform/drawing/painter.h"

#include <limits>

#include "platform/drawing/image_cache.h"
#include "platform/drawing/letters.h"
#include "platform/drawing/shape_image.h"

namespace {
// Bold texts are drawn a little plumper than the font has them, large ones more.
float PlumpOf(const TextStyle& style) {
    return style.Medium ? 0 : style.Size >= 40 ? 1 : 0.6f;
}

// All that a shape covers, with its shadow.
Rect Covered(Vec2 centre, const Shape& shape) {
    const bool line = shape.Kind == Shape::Form::Line;
    const Vec2 size{std::abs(shape.Size.x), std::abs(shape.Size.y)};
    return Rect::Around(line ? centre + shape.Size / 2 : centre, size)
        .Grown((line ? shape.Radius : 0) + shape.ShadowBlur + std::abs(shape.ShadowDown));
}

Vec2 Rounded(Vec2 v) {
    return {std::round(v.x), std::round(v.y)};
}
// The same, but halves go towards zero: the way from a picture's middle back to its corner ends there, also
// where the middle lies between two pixels.
Vec2 Snapped(Vec2 v) {
    const auto snap = [](float at) { return std::copysign(std::ceil(std::abs(at) - 0.51f), at); };
    return {snap(v.x), snap(v.y)};
}
DrawArea AreaOf(const auto& target) {
    return {target.Left, target.Top, target.Right, target.Bottom};
}

ImageKey KeyOf(const Shape& shape, Vec2 fraction) {
    ImageKey key('s');
    key.With(shape.Kind).With(shape.Size.x).With(shape.Size.y).With(shape.Radius).With(shape.Part);
    key.With(shape.Top).With(shape.Bottom).With(shape.Border).With(shape.BorderColor);
    key.With(shape.ShadowDown).With(shape.ShadowBlur).With(shape.ShadowColor);
    return key.With(fraction.x).With(fraction.y);
}

ImageKey KeyOf(std::string_view text, const TextStyle& style, float plump) {
    ImageKey key('t');
    key.With(text).With(plump).With(style.Size).With(style.Ink).With(style.Outline).With(style.OutlineColor);
    return key.With(style.Medium).With(style.Across).With(style.Width);
}

Shape Scaled(Shape shape, float by) {
    shape.Size = shape.Size * by;
    for (float* length : {&shape.Radius, &shape.Border, &shape.ShadowDown, &shape.ShadowBlur}) *length *= by;
    return shape;
}
}  // namespace

Painter::Painter(const Ground& on, float scale, bool isStale)
    : now{on, 0, 0, on.Width, on.Height, scale, {}, {scale, 0}, {0, scale}, 1},
      stale(isStale ? on.First : nullptr),
      staleRows(isStale ? static_cast<size_t>(on.Height) : 0, true) {}

void Painter::Blacken() {
    Cover(0, now.On.Height, [](int) { return false; });
}

// Blackens what the next thing to be drawn does not hide of the last picture in its rows.
template <class Hides>
void Painter::Cover(int top, int bottom, Hides hides) {
    if (now.On.First != stale) return;
    for (int y = std::max(top, now.Top); y < std::min(bottom, now.Bottom); y++) {
        auto row = staleRows[static_cast<size_t>(y)];
        if (row && !hides(y)) std::fill_n(now.On.Row(y), now.On.Width, 0xff000000);
        row = false;
    }
    if (std::ranges::find(staleRows, true) == staleRows.end()) stale = nullptr;
}

Painter::Scope::Scope(Painter& painter, Vec2 at, Vec2 scale, float turn, float alpha) : Change(painter) {
    State& now = painter.now;
    now.At = painter.Target(at);
    if (turn != 0) {
        float angle = turn * Degree, sine = std::sin(angle), cosine = std::cos(angle);
        Vec2 across = now.Across, down = now.Down;
        now.Across = across * cosine + down * sine;
        now.Down = down * cosine - across * sine;
    }
    now.Across = now.Across * scale.x;
    now.Down = now.Down * scale.y;
    now.Alpha *= alpha;
    // The parts of a figure must not tremble against each other while it moves.
    if (painter.Upright()) now.At = Snapped(now.At);
}

Painter::Zoom::Zoom(Painter& painter, float by) : Change(painter) {
    painter.now.Scale *= by;
    painter.now.Across = painter.now.Across * by;
    painter.now.Down = painter.now.Down * by;
}

Painter::Window::Window(Painter& painter, Rect area) : Change(painter) {
    State& now = painter.now;
    Vec2 corner = painter.Target({area.x, area.y}), right = now.Across * area.w, down = now.Down * area.h;
    auto low = [](float at, float a, float b) {
        return static_cast<int>(std::lround(at + std::min({0.f, a, b, a + b})));
    };
    auto high = [](float at, float a, float b) {
        return static_cast<int>(std::lround(at + std::max({0.f, a, b, a + b})));
    };
    DrawArea clip = AreaOf(now).Within({low(corner.x, right.x, down.x), low(corner.y, right.y, down.y),
                                        high(corner.x, right.x, down.x), high(corner.y, right.y, down.y)});
    now.Left = clip.Left;
    now.Top = clip.Top;
    now.Right = clip.Right;
    now.Bottom = clip.Bottom;
}

Vec2 Painter::Target(Vec2 at) const {
    return now.At + now.Across * at.x + now.Down * at.y;
}

bool Painter::Sees(Rect area) const {
    constexpr float edge = 2;  // images lie on whole pixels, and have soft edges
    Vec2 half = area.Size() / 2, middle = Target(area.Centre());
    float wide = std::abs(now.Across.x) * half.x + std::abs(now.Down.x) * half.y + edge;
    float high = std::abs(now.Across.y) * half.x + std::abs(now.Down.y) * half.y + edge;
    return middle.x + wide > static_cast<float>(now.Left) &&
           middle.x - wide < static_cast<float>(now.Right) && middle.y + high > static_cast<float>(now.Top) &&
           middle.y - high < static_cast<float>(now.Bottom);
}

bool Painter::Upright() const {
    // A movement may end a hair's breadth off.
    auto same = [&](float a, float b) { return std::abs(a - b) < now.Scale * 0.0005f; };
    return same(now.Across.y, 0) && same(now.Down.x, 0) && same(std::abs(now.Across.x), now.Scale) &&
           same(now.Down.y, now.Scale);
}

// Moving scales share one image per doubling, stretched as it is drawn, so that a swelling window or a
// breathing guest needs no new ones.
float Painter::Sharpness() const {
    float size = std::sqrt(std::abs(now.Across.x * now.Down.y - now.Across.y * now.Down.x)) / now.Scale;
    return size <= 0 ? now.Scale : now.Scale * std::exp2(std::ceil(std::log2(size / 1.15f)));
}

// Whether something hides whole rows.
bool Painter::Wide(int left, int right, int alpha) const {
    return left <= 0 && right >= now.On.Width && now.Left == 0 && now.Right == now.On.Width && alpha == 256;
}

void Painter::Put(const Bitmap* made, Vec2 at) {
    if (!made || !ImageCache::Get().Complete()) return;  // nobody will see this picture
    const Bitmap& image = *made;
    int alpha = static_cast<int>(std::lround(std::clamp(now.Alpha, 0.f, 1.f) * 256));
    Vec2 to = Target(at);
    if (Upright()) {
        bool mirrored = now.Across.x < 0;
        float anchor = mirrored ? static_cast<float>(image.Width) - image.Anchor.x : image.Anchor.x;
        int left = static_cast<int>(std::lround(to.x - anchor)),
            top = static_cast<int>(std::lround(to.y - image.Anchor.y));
        bool wide = Wide(left, left + image.Width, alpha);
        Cover(top, top + image.Height, [&](int y) {
            const Bitmap::Span& row = image.Rows[static_cast<size_t>(y - top)];
            return wide && row.OpaqueFrom == 0 && row.OpaqueTo == image.Width;
        });
        Lay(now.On, AreaOf(now), image, left, top, alpha, mirrored);
    } else {
        Blacken();  // what is turned has soft edges
        float sharpness = Sharpness();
        LayTurned(now.On, AreaOf(now), image, to, now.Across / sharpness, now.Down / sharpness, alpha);
    }
}

void Painter::Fill(Vec2 centre, const Shape& shape) {
    if (shape.Kind != Shape::Form::Line && (shape.Size.x <= 0 || shape.Size.y <= 0)) return;
    if (!Sees(Covered(centre, shape))) return;
    const float sharpness = Sharpness();
    Shape scaled = Scaled(shape, sharpness);
    Vec2 fraction;
    // What swells or breathes is stretched from the images in which it rests.
    if (sharpness == now.Scale) {
        Vec2 at = centre * now.Scale;
        if (shape.Kind == Shape::Form::Box) {
            // Edges on whole pixels: crisp, and neighbours meet.
            Vec2 low = Rounded(at - scaled.Size / 2), high = Rounded(at + scaled.Size / 2);
            scaled.Size = {std::max(high.x - low.x, 1.f), std::max(high.y - low.y, 1.f)};
            at = low + scaled.Size / 2;
            if (Upright() && scaled.Radius == 0 && scaled.Border == 0 && scaled.ShadowColor.a == 0)
                return FillPlain(scaled, low);
        } else {
            at = Rounded(at * 4) / 4;
        }
        fraction = {at.x - std::floor(at.x), at.y - std::floor(at.y)};
        centre = at / now.Scale;
    }
    Put(ImageCache::Get().FindOrMake(KeyOf(scaled, fraction), [&] { return ShapeImage(scaled, fraction); }),
        centre);
}

// Skies and floors are large, and all their columns the same: one is enough. The corner is in pixels.
void Painter::FillPlain(Shape box, Vec2 low) {
    int width = static_cast<int>(box.Size.x), height = static_cast<int>(box.Size.y);
    box.Size.x = 1;
    Vec2 fraction{0.5f, box.Size.y / 2 - std::floor(box.Size.y / 2)};
    const Bitmap* made =
        ImageCache::Get().FindOrMake(KeyOf(box, fraction), [&] { return ShapeImage(box, fraction); });
    if (!made || !ImageCache::Get().Complete()) return;
    const Bitmap& image = *made;
    int left = static_cast<int>(std::lround(now.At.x) +
                                std::lround(now.Across.x < 0 ? -low.x - static_cast<float>(width) : low.x));
    int top = static_cast<int>(std::lround(now.At.y) + std::lround(low.y));
    int first = static_cast<int>(std::lround(image.Anchor.y - box.Size.y / 2));
    int alpha = static_cast<int>(std::lround(std::clamp(now.Alpha, 0.f, 1.f) * 256));
    bool hides = box.Top.a == 255 && box.Bottom.a == 255 && Wide(left, left + width, alpha);
    Cover(top, top + height, [hides](int) { return hides; });
    LayAcross(now.On, AreaOf(now).Within({left, top, left + width, top + height}), image,
              static_cast<int>(image.Anchor.x), first - top, alpha);
}

void Painter::Glyph(std::string_view glyph, Vec2 centre, float width, const GlyphLook& look) {
    int pixels = static_cast<int>(std::lround(width * Sharpness()));
    if (pixels <= 0 || !Sees(Rect::Around(centre, {2 * width, 2 * width}))) return;
    ImageKey key('g');
    key.With(glyph).With(pixels).With(look.Grey).With(look.Tint);
    const Bitmap* image =
        ImageCache::Get().FindOrMake(key, [&] { return Letters::GlyphImage(glyph, pixels, look); });
    if (look.Mirrored) {
        Scope mirrored(*this, centre, {-1, 1});
        Put(image, {});
    } else {
        Put(image, centre);
    }
}

void Painter::Write(std::string_view text, Vec2 at, const TextStyle& style) {
    if (text.empty()) return;
    if (!Sees({at.x, at.y, 0, 0})) {  // else measuring would cost more than it saves
        const Vec2 size = Measure(text, style);
        if (!Sees(Rect::Around(at, {2 * size.x, size.y}).Grown(style.Outline + 2))) return;
    }
    TextStyle scaled = style;
    float sharpness = Sharpness(), plump = PlumpOf(style) * sharpness;
    for (float* length : {&scaled.Size, &scaled.Outline, &scaled.Width}) *length *= sharpness;
    Put(ImageCache::Get().FindOrMake(KeyOf(text, scaled, plump),
                                     [&] { return Letters::TextImage(text, scaled, plump); }),
        at);
}

Vec2 Painter::Measure(std::string_view text, const TextStyle& style) {
    return Letters::Measure(text, style);
}

namespace {
constexpr int Unfinished = std::numeric_limits<int>::min();  // version of what has to be drawn once more

ImageKey KeyOf(std::string_view name, Rect area, float sharpness) {
    return ImageKey('c').With(name).With(area.w).With(area.h).With(sharpness);
}
}  // namespace

Painter::Keeping::Keeping(Painter& painter, std::string_view name, int version, Rect area) : Change(painter) {
    float sharpness = painter.Sharpness();
    ImageKey key = KeyOf(name, area, sharpness);
    image = ImageCache::Get().Find(key);
    if (image && image->Version == version) return;
    Stale = true;
    if (image)
        std::fill(image->Pixels.begin(), image->Pixels.end(), 0);
    else
        image = &ImageCache::Get().Keep(key, Bitmap(static_cast<int>(std::lround(area.w * sharpness)),
                                                    static_cast<int>(std::lround(area.h * sharpness))));
    image->Version = version;
    image->Anchor = Rounded(Vec2{-area.x, -area.y} * sharpness);
    painter.now = Painter(*image, sharpness).now;
    painter.now.At = image->Anchor;
}

void Painter::Keeping::Paint(Color color) {
    for (Pixel& pixel : image->Pixels) pixel = Faded(ToPixel(color), (pixel >> 24) * 257 >> 8);
}

Painter::Keeping::~Keeping() {
    if (!Stale) return;
    if (ImageCache::Get().Complete())
        image->Finish();
    else
        image->Version = Unfinished;
}

void Painter::ShowCached(std::string_view name, Rect area) {
    Put(ImageCache::Get().Find(KeyOf(name, area, Sharpness())), {});
}
