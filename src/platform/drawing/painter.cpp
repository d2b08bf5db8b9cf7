/*
 * Turns drawing calls given in canvas units into pixels on a ground. Fill, Glyph and Write place
 * themselves through the current state, leave out what cannot be seen, and look up an image under
 * a key of all that changes its pixels; Put then lays it. Scopes, zooms and windows change that
 * shared state and restore it when they die, so they have to end in reverse order. Keeping points
 * the same state at a bitmap, so that ordinary drawing calls fill a kept image. Rows that still
 * show an earlier picture are blackened only where new images do not hide them.
 */
#include "platform/drawing/painter.h"

#include <limits>

#include "platform/drawing/image_cache.h"
#include "platform/drawing/letters.h"
#include "platform/drawing/shape_image.h"

namespace {
// Bold texts are drawn a little plumper than the font has them, large ones more.
float PlumpOf(const TextStyle& style) {
    // In canvas units; Write multiplies it by the sharpness.
    return style.Medium ? 0 : style.Size >= 40 ? 1 : 0.6f;
}

// All that a shape covers, with its shadow.
Rect Covered(Vec2 centre, const Shape& shape) {
    // Grown equally on all sides though the shadow falls to one: too large a rectangle only costs
    // a needless drawing, too small a one would lose a visible shadow.
    const Rect edges = EdgesOf(shape);
    return Rect::Around(centre + edges.Centre(), edges.Size())
        .Grown(shape.ShadowBlur + std::abs(shape.ShadowDown));
}

Vec2 Rounded(Vec2 v) {
    return {std::round(v.x), std::round(v.y)};
}
// The same, but halves go towards zero: the way from a picture's middle back to its corner ends there, also
// where the middle lies between two pixels.
Vec2 Snapped(Vec2 v) {
    // 2.5 gives 2 and -2.5 gives -2, while 2.6 gives 3. The extra hundredth lets a half that came
    // out slightly too large, such as 2.505, still go to 2.
    const auto snap = [](float at) { return std::copysign(std::ceil(std::abs(at) - 0.51f), at); };
    return {snap(v.x), snap(v.y)};
}
DrawArea AreaOf(const auto& target) {
    return {target.Left, target.Top, target.Right, target.Bottom};
}

// A new field of Shape that changes the picture has to be added here, or two different shapes
// would share one image. The letter keeps the kinds of images apart.
ImageKey KeyOf(const Shape& shape, Vec2 fraction) {
    ImageKey key('s');
    key.With(shape.Kind).With(shape.Size.x).With(shape.Size.y).With(shape.Radius).With(shape.Part);
    key.With(shape.Top).With(shape.Bottom).With(shape.Border).With(shape.BorderColor);
    key.With(shape.ShadowDown).With(shape.ShadowBlur).With(shape.ShadowColor);
    return key.With(fraction.x).With(fraction.y);
}

// Expects the style already scaled to pixels, so each sharpness has its own image.
ImageKey KeyOf(std::string_view text, const TextStyle& style, float plump) {
    ImageKey key('t');
    key.With(text).With(plump).With(style.Size).With(style.Ink).With(style.Outline).With(style.OutlineColor);
    return key.With(style.Medium).With(style.Across).With(style.Width);
}

// Only lengths are scaled; Part is a share of the circle and stays.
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
    // No row counts as hidden, so all stale rows inside the current window turn black; those
    // outside stay stale.
    Cover(0, now.On.Height, [](int) { return false; });
}

// Blackens what an image does not hide of the last picture in its rows.
void Painter::Cover(const Bitmap& image, int left, int top, int columns, int rows) {
    const int right = left + image.Width + columns;
    // Only an image at full opacity, in a window as wide as the ground, can hide whole rows.
    const bool wide = now.Left == 0 && now.Right == now.On.Width && Alpha() == 256;
    Cover(top, top + image.Height + rows, [&](int y) {
        const Bitmap::Span& row = image.Rows[static_cast<size_t>(WithoutMiddle(y - top, image.Height, rows))];
        // The wider soft margin counts for both sides, because the image may be laid mirrored. An
        // image of 100 pixels, opaque from 10 to 95, has 10; with 1000 columns more and its left
        // at -10 it still hides a ground of 1080.
        const int soft = std::max(row.OpaqueFrom, image.Width - row.OpaqueTo);
        return wide && left + soft <= 0 && right - soft >= now.On.Width;
    });
}

template <class Hides>
void Painter::Cover(int top, int bottom, Hides hides) {
    // Kept images have a ground of their own and are not stale; after the last stale row the
    // pointer is null, which ends later calls here.
    if (now.On.First != stale) return;
    for (int y = std::max(top, now.Top); y < std::min(bottom, now.Bottom); y++) {
        // This is the proxy of vector<bool>, not a copy, so the assignment below clears the flag
        // in staleRows.
        auto row = staleRows[static_cast<size_t>(y)];
        if (row && !hides(y)) std::fill_n(now.On.Row(y), now.On.Width, 0xff000000);
        row = false;
    }
    if (std::ranges::find(staleRows, true) == staleRows.end()) stale = nullptr;
}

// The origin is moved along the old axes first, then the axes are turned, then scaled. Scaling
// therefore follows the scope's own turned directions, and a scale of {-1, 1} mirrors. Opacity
// multiplies: 0.5 inside 0.5 gives 0.25.
Painter::Scope::Scope(Painter& painter, Vec2 at, Vec2 scale, float turn, float alpha) : Change(painter) {
    State& now = painter.now;
    now.At = painter.Target(at);
    if (turn != 0) {
        float angle = turn * Degree, sine = std::sin(angle), cosine = std::cos(angle);
        // Both new axes need both old ones, hence the copies.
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
    // Scale changes along with the axes, so Upright still holds and images are made at exactly the
    // new size. A Scope leaves Scale alone, which is how stretching is told from zooming.
    painter.now.Scale *= by;
    painter.now.Across = painter.now.Across * by;
    painter.now.Down = painter.now.Down * by;
}

Painter::Window::Window(Painter& painter, Rect area) : Change(painter) {
    State& now = painter.now;
    Vec2 corner = painter.Target({area.x, area.y}), right = now.Across * area.w, down = now.Down * area.h;
    // The four corners lie at 0, a, b and a + b from the first one, so a turned area clips to the
    // rectangle around it. Mirrored, a corner at 300 with a width of 100 gives 200 to 300.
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
    // Half the extent of the turned area along the axes of the screen: 100 by 20, turned by 90
    // degrees, reaches 10 to each side and 50 up and down. An area without size is still seen as a
    // point.
    Vec2 half = area.Size() / 2, middle = Target(area.Centre());
    float wide = std::abs(now.Across.x) * half.x + std::abs(now.Down.x) * half.y + edge;
    float high = std::abs(now.Across.y) * half.x + std::abs(now.Down.y) * half.y + edge;
    return middle.x + wide > static_cast<float>(now.Left) &&
           middle.x - wide < static_cast<float>(now.Right) && middle.y + high > static_cast<float>(now.Top) &&
           middle.y - high < static_cast<float>(now.Bottom);
}

// A movement may end a hair's breadth off.
bool Painter::Same(float a, float b) const {
    return std::abs(a - b) < now.Scale * 0.0005f;
}
// Stretching and mirroring from left to right are allowed, upside down is not.
bool Painter::Level() const {
    return Same(now.Across.y, 0) && Same(now.Down.x, 0) && now.Down.y > 0;
}
bool Painter::Upright() const {
    return Level() && Same(std::abs(now.Across.x), now.Scale) && Same(now.Down.y, now.Scale);
}

// Moving scales share one image per doubling, stretched as it is drawn, so that a swelling window or a
// breathing guest needs no new ones.
float Painter::Sharpness() const {
    // The root of the area's growth is the mean scaling. Sizes above 0.575 up to 1.15 use the
    // image made for 1, and 1.2 the one for 2: an image is enlarged by 1.15 at most on average.
    float size = std::sqrt(std::abs(now.Across.x * now.Down.y - now.Across.y * now.Down.x)) / now.Scale;
    // A size of 0 would lead to a sharpness of 0, by which Put divides.
    return size <= 0 ? now.Scale : now.Scale * std::exp2(std::ceil(std::log2(size / 1.15f)));
}

int Painter::Alpha() const {
    return static_cast<int>(std::lround(std::clamp(now.Alpha, 0.f, 1.f) * 256));
}

void Painter::Put(const Bitmap* made, Vec2 at, int columns, int rows) {
    if (!made || !now.Seen || !ImageCache::Get().Complete()) return;  // nobody will see this picture
    const Bitmap& image = *made;
    // The middle columns and rows push the anchor by half their number: 30 of 60 pixels becomes 50
    // of 100.
    const Vec2 to = Target(at),
               anchor = image.Anchor + Vec2{static_cast<float>(columns), static_cast<float>(rows)} / 2;
    if (Upright()) {
        const bool mirrored = now.Across.x < 0;
        const int width = image.Width + columns;
        // Mirrored, the anchor counts from the other end: 100 pixels wide, anchored at 30 and put
        // at 200, the image starts at 130 instead of 170.
        const int left = static_cast<int>(
                      std::lround(to.x - (mirrored ? static_cast<float>(width) - anchor.x : anchor.x))),
                  top = static_cast<int>(std::lround(to.y - anchor.y));
        // Has to come before Lay, since it may blacken whole rows.
        Cover(image, left, top, columns, rows);
        Lay(now.On, AreaOf(now), image, left, top, Alpha(), mirrored, columns, rows);
    } else {
        Blacken();  // what is turned has soft edges
        // The image already holds Sharpness pixels for one of the canvas, so only the rest is
        // stretched: at 1.2 with a sharpness of 2, a pixel shrinks to 0.6.
        const Vec2 across = now.Across / Sharpness(), down = now.Down / Sharpness(), size{across.x, down.y};
        if (columns == 0 && rows == 0)
            return LayTurned(now.On, AreaOf(now), image, to, across, down, Alpha());
        // Columns and rows come only from Fill, and only when nothing is turned, so one size for
        // each direction is enough.
        LayStretched(now.On, AreaOf(now), image, columns, rows, to - size * anchor, size, Alpha());
    }
}

void Painter::Fill(Vec2 centre, const Shape& shape) {
    // A line's size is the way to its end and may be zero or negative.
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
            // Rounding may bring both edges together; a thin box keeps at least one pixel.
            scaled.Size = {std::max(high.x - low.x, 1.f), std::max(high.y - low.y, 1.f)};
            at = low + scaled.Size / 2;
        } else {
            // Quarters of a pixel move smoothly enough, with at most 16 images for one shape.
            at = Rounded(at * 4) / 4;
        }
        // Floor keeps the fraction from 0 to below 1 left of the origin too: -0.25 gives 0.75.
        fraction = {at.x - std::floor(at.x), at.y - std::floor(at.y)};
        centre = at / now.Scale;
    }
    // All along its middle a box is the same: an image of its corners is enough, whatever its size.
    int columns = 0, rows = 0;
    Shape kept = scaled;
    if (shape.Kind == Shape::Form::Box && Level()) {
        // The spare length is even, so the centre keeps its fraction. With corners of 64, a width
        // of 301 gives 236 columns and an image 65 wide.
        const float corners = 2 * CornerOf(scaled) + 24;
        auto spare = [&](float length) { return std::max(0, static_cast<int>((length - corners) / 2)) * 2; };
        columns = spare(scaled.Size.x);
        // The gradient runs downwards, so rows are alike only when both colours are equal.
        if (scaled.Top == scaled.Bottom) rows = spare(scaled.Size.y);
        kept.Size = kept.Size - Vec2{static_cast<float>(columns), static_cast<float>(rows)};
    }
    constexpr float large = 128 * 128;
    // Inside a new kept image a large shape is painted directly instead of filling the cache: 200
    // by 100 is, 100 by 100 is not. Mirrored ones go through Put, which can mirror.
    if (now.Once && std::abs(kept.Size.x * kept.Size.y) > large && Upright() && now.Across.x > 0) {
        if (now.Seen) PaintShape(now.On, AreaOf(now), scaled, Target(centre), Alpha());
        return;
    }
    Put(ImageCache::Get().FindOrMake(KeyOf(kept, fraction), [&] { return ShapeImage(kept, fraction); }),
        centre, columns, rows);
}

void Painter::Glyph(std::string_view glyph, Vec2 centre, float width, const GlyphLook& look) {
    int pixels = static_cast<int>(std::lround(width * Sharpness()));
    if (pixels <= 0 || !Sees(Rect::Around(centre, {2 * width, 2 * width}))) return;
    ImageKey key('g');
    // Mirrored is left out: both directions share one image, turned round by the scope below.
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
        // The point may be either end of the text, so its full width counts on both sides.
        if (!Sees(Rect::Around(at, {2 * size.x, size.y}).Grown(style.Outline + 2))) return;
    }
    TextStyle scaled = style;
    // Chosen by the unscaled size, so that a zoom cannot switch the weight.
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
// Callers must not use this value as a version, or an incomplete image would pass for finished.
constexpr int Unfinished = std::numeric_limits<int>::min();  // version of what has to be drawn once more

// Neither the area's position nor the version nor a silhouette's colour is part of the key, so
// images that differ in these need different names. A new version is drawn into the same bitmap.
ImageKey KeyOf(std::string_view name, Rect area, float sharpness) {
    return ImageKey('c').With(name).With(area.w).With(area.h).With(sharpness);
}
}  // namespace

Painter::Keeping::Keeping(Painter& painter, std::string_view name, int version, Rect area, Color only)
    : Change(painter),
      name(name),
      version(version),
      area(area),
      only(only),
      image(ImageCache::Get().Find(KeyOf(name, area, painter.Sharpness()))),
      next(!image                      ? Step::Rehearse
           : image->Version != version ? Step::Draw
                                       : Step::None) {
    if (next == Step::None) return;
    const float sharpness = painter.Sharpness();
    const int width = static_cast<int>(std::lround(area.w * sharpness)),
              height = static_cast<int>(std::lround(area.h * sharpness));
    // A fresh state, so that the turning, fading and window around it do not end up in the image;
    // ShowCached applies them when it is laid.
    painter.now = Painter({nullptr, width, height, width}, sharpness).now;
    // Brings the area's corner to pixel 0: an area from x = -50 at a sharpness of 2 puts the
    // origin at 100.
    painter.now.At = Rounded(Vec2{-area.x, -area.y} * sharpness);
    painter.now.Seen = false;
    painter.now.Once = next == Step::Rehearse;
}

// A new image has its content drawn twice, first unseen and then into the bitmap; one with another
// version once, and a current one not at all. If something has to wait, the loop ends early and a
// later picture tries again.
bool Painter::Keeping::Next() {
    State& now = painter.now;
    ImageCache& images = ImageCache::Get();
    if (next == Step::Rehearse) {
        next = Step::Draw;
        return true;
    }
    if (next == Step::Draw && (image ? images.Complete() : images.MayMake())) {
        next = Step::End;
        if (image)
            std::fill(image->Pixels.begin(), image->Pixels.end(), 0);
        else
            begun = std::chrono::steady_clock::now(),
            image = &images.Keep(KeyOf(name, area, now.Scale), Bitmap(now.On.Width, now.On.Height));
        // The origin becomes the anchor, so ShowCached can put the image at {} and it lands on its
        // area.
        image->Anchor = now.At;
        now.On = *image;
        now.Seen = true;
        return true;
    }
    if (next == Step::End) {
        // Only the opacity of what was drawn counts here; its colours are replaced.
        if (only.a > 0)
            for (Pixel& pixel : image->Pixels) pixel = Faded(ToPixel(only), (pixel >> 24) * 257 >> 8);
        image->Finish();
        // If a part was missing while it was drawn, the version matches none and the next call
        // draws it again.
        image->Version = images.Complete() ? version : Unfinished;
        if (begun) images.CountSince(*begun);
    }
    return false;
}

// Content of a new kept image goes straight into it, without an image of its own, unless there is
// one already.
bool Painter::InPassing(std::string_view name, Rect area) const {
    return now.Once && Upright() && !ImageCache::Get().Find(KeyOf(name, area, Sharpness()));
}

void Painter::ShowCached(std::string_view name, Rect area) {
    Put(ImageCache::Get().Find(KeyOf(name, area, Sharpness())), {});
}
