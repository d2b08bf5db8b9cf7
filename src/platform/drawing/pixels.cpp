/*
 * Blends premultiplied pixels onto a ground in three ways: unscaled, scaled along the axes, and
 * turned. The helpers at the top work on four pixels at once and give each channel 16 bits. Each
 * way cuts its target to the clip, which must lie within the ground, and then goes row by row.
 * Scaled and turned drawing lead back from a target pixel to a place in the image, in 65536ths,
 * and mix the four neighbours there. Lay reads the spans that Finish measures, so Finish must come
 * before it, and again after the pixels change.
 */
#include "platform/drawing/pixels.h"

#include <cstring>

namespace {
using Pixels4 = uint32_t __attribute__((vector_size(16)));
using Halves = uint16_t __attribute__((vector_size(16)));

// Does what the one for a single pixel does, for four at once.
Pixels4 Faded(Pixels4 pixels, Pixels4 factor) {
    // The factor goes into both halves of a pixel, because channels are multiplied two at a time
    // with 16 bits each. The largest product, 255 * 256 = 65280, still fits, and a factor of 256
    // gives the channel back unchanged.
    Halves both = reinterpret_cast<Halves>(factor | factor << 16);
    Pixels4 even = reinterpret_cast<Pixels4>(reinterpret_cast<Halves>(pixels & 0xff00ff) * both);
    Pixels4 odd = reinterpret_cast<Pixels4>(reinterpret_cast<Halves>(pixels >> 8 & 0xff00ff) * both);
    return (even >> 8 & 0xff00ff) | (odd & 0xff00ff00);
}

// No channel carries into its neighbour as long as none in above exceeds its own alpha: with alpha
// 128 the one below keeps at most 255 * 128 >> 8 = 127, and 128 + 127 = 255. Alpha 255 leaves
// nothing of what is below, alpha 0 all of it.
Pixels4 Over(Pixels4 below, Pixels4 above) {
    return above + Faded(below, 256 - (above >> 24));
}

// Up to four; a fixed size is one load or store.
Pixels4 Load(const Pixel* from, int count) {
    Pixels4 pixels{};
    if (count >= 4)
        std::memcpy(&pixels, from, sizeof(Pixels4));
    else
        std::memcpy(&pixels, from, sizeof(Pixel) * static_cast<size_t>(count));
    return pixels;
}
void Store(Pixel* to, Pixels4 pixels, int count) {
    if (count >= 4)
        std::memcpy(to, &pixels, sizeof(Pixels4));
    else
        std::memcpy(to, &pixels, sizeof(Pixel) * static_cast<size_t>(count));
}

void LayRow(Pixel* on, const Pixel* row, int count, uint32_t alpha) {
    for (int i = 0; i < count; i += 4) {
        Pixels4 above = Load(row + i, count - i);
        if (alpha != 256) above = Faded(above, Pixels4{} + alpha);
        Store(on + i, Over(Load(on + i, count - i), above), count - i);
    }
}

// A mix of two pixels, so many 256ths of the way to the second.
Pixels4 Between(Pixels4 one, Pixels4 other, Pixels4 parts) {
    // Both weights add up to 256, so the sum fits 16 bits. With parts at 64, channels of 100 and
    // 200 give (100 * 192 + 200 * 64) >> 8 = 125.
    Halves to = reinterpret_cast<Halves>(parts | parts << 16), from = 256 - to;
    auto mixed = [&](Pixels4 a, Pixels4 b) {
        return reinterpret_cast<Pixels4>(
            (reinterpret_cast<Halves>(a) * from + reinterpret_cast<Halves>(b) * to) >> 8);
    };
    return mixed(one & 0xff00ff, other & 0xff00ff) | mixed(one >> 8 & 0xff00ff, other >> 8 & 0xff00ff) << 8;
}

bool AnySeen(Pixels4 pixels) {
    uint64_t halves[2];
    std::memcpy(halves, &pixels, sizeof(halves));
    return (halves[0] | halves[1]) != 0;
}

using Channels = uint16_t __attribute__((vector_size(8)));      // of one pixel
using TwoChannels = uint16_t __attribute__((vector_size(16)));  // of two neighbours
using Channels4 = float __attribute__((vector_size(16)));       // of one, for sums
using Bytes = uint8_t __attribute__((vector_size(4)));
using TwoBytes = uint8_t __attribute__((vector_size(8)));

// Spreads bytes into wider lanes in memory order, which on a little-endian machine is blue, green,
// red, alpha. That is why alpha is lane 3 further down.
template <class Wide, class Narrow>
Wide Split(const Pixel* pixels) {
    Narrow bytes;
    std::memcpy(&bytes, pixels, sizeof(bytes));
    return __builtin_convertvector(bytes, Wide);
}

// Far outside means not drawn; it must not overflow.
int Whole(float f) {
    return static_cast<int>(std::clamp(std::floor(f), -1e6f, 1e6f));
}
int64_t Fixed(float f) {  // in 65536ths
    return std::lround(f * 65536);
}

// Narrows first..last to the steps at which start + step * i stays within 0..limit.
void Narrow(int64_t start, int64_t step, int64_t limit, int64_t& first, int64_t& last) {
    // What does not move is inside for the whole range or for none of it; last before first means
    // empty.
    if (step == 0) {
        if (start < 0 || start > limit) last = first - 1;
        return;
    }
    if (step < 0) {  // seen from the other end
        start = limit - start;
        step = -step;
    }
    auto floorDivide = [](int64_t a, int64_t b) { return a >= 0 ? a / b : -((-a + b - 1) / b); };
    // The first step is rounded up, the last one down, also for negative numbers. From -5 in steps
    // of 2 within 0..10 that gives 3 to 7, with the values 1 to 9.
    first = std::max(first, -floorDivide(start, step));
    last = std::min(last, floorDivide(limit - start, step));
}
}  // namespace

// Areas that do not meet come out with left beyond right or top beyond bottom. The drawing
// functions test the first; their loops over the rows end at once on the second.
DrawArea DrawArea::Within(const DrawArea& other) const {
    return {std::max(Left, other.Left), std::max(Top, other.Top), std::min(Right, other.Right),
            std::min(Bottom, other.Bottom)};
}

Pixel ToPixel(Color color) {
    // Adding 127 rounds to the nearest, and no channel comes out above alpha, which Over relies
    // on.
    auto part = [&](uint32_t channel) { return (channel * color.a + 127) / 255; };
    return static_cast<Pixel>(color.a) << 24 | part(color.r) << 16 | part(color.g) << 8 | part(color.b);
}

// A clear row ends up with From at Width and To at 0, which drawing takes as nothing to do.
void Bitmap::Finish() {
    Rows.assign(static_cast<size_t>(Height), {});
    for (int y = 0; y < Height; y++) {
        Span& span = Rows[static_cast<size_t>(y)];
        const Pixel* row = Row(y);
        int run = 0;  // opaque pixels up to here
        span.From = Width;
        for (int x = 0; x < Width; x++) {
            if (row[x]) {
                span.From = std::min(span.From, x);
                span.To = x + 1;
            }
            run = row[x] >> 24 == 255 ? run + 1 : 0;
            if (run > span.OpaqueTo - span.OpaqueFrom) span.OpaqueFrom = x + 1 - run, span.OpaqueTo = x + 1;
        }
        // What is hardly longer than the soft edges is not worth three steps.
        if (span.OpaqueTo - span.OpaqueFrom < 8) span.OpaqueFrom = span.OpaqueTo = span.To;
    }
}

namespace {
// A row's pixels from first to last: skips what is clear, and copies what hides everything.
void LayColumns(Pixel* on, const Pixel* row, const Bitmap::Span& span, int first, int last, int alpha) {
    auto lay = [&](int from, int to, bool copy) {
        from = std::max(from, first);
        const int count = std::min(to, last) - from;
        if (count <= 0) return;
        if (copy)
            std::memcpy(on + from, row + from, sizeof(Pixel) * static_cast<size_t>(count));
        else
            LayRow(on + from, row + from, count, static_cast<uint32_t>(alpha));
    };
    // A faded image hides nothing completely, so none of it can be copied.
    if (alpha < 256) return lay(span.From, span.To, false);
    lay(span.From, span.OpaqueFrom, false);
    lay(span.OpaqueFrom, span.OpaqueTo, true);
    lay(span.OpaqueTo, span.To, false);
}
}  // namespace

void Lay(const Ground& on, const DrawArea& clip, const Bitmap& image, int x, int y, int alpha, bool mirrored,
         int columns, int rows) {
    const DrawArea area = clip.Within({x, y, x + image.Width + columns, y + image.Height + rows});
    if (area.Left >= area.Right || alpha <= 0) return;
    static std::vector<Pixel> turnedRow;
    if (mirrored) turnedRow.resize(static_cast<size_t>(image.Width));
    const int middle = image.Width / 2, left = area.Left - x, right = area.Right - x;
    for (int row = area.Top; row < area.Bottom; row++) {
        // Rows past the middle are shifted back by the extra ones. With a height of 9 and 5 more
        // rows, 4 to 9 show row 4, and 10 shows row 5.
        const int inside = WithoutMiddle(row - y, image.Height, rows);
        const Pixel* from = image.Row(inside);
        Bitmap::Span span = image.Rows[static_cast<size_t>(inside)];
        if (mirrored) {
            // Turns round the visible part alone; elsewhere the buffer still holds older rows and
            // must not be read. The maxima make a clear row, with From beyond To, an empty copy.
            std::reverse_copy(from + span.From, from + std::max(span.From, span.To),
                              turnedRow.begin() + image.Width - std::max(span.From, span.To));
            from = turnedRow.data();
            span = {image.Width - span.To, image.Width - span.OpaqueTo, image.Width - span.OpaqueFrom,
                    image.Width - span.From};
        }
        // With a negative x this points before the row; left keeps the writing inside.
        Pixel* to = on.Row(row) + x;
        if (columns == 0) {
            LayColumns(to, from, span, left, right, alpha);
            continue;
        }
        // The columns before the middle, then the middle one repeated, then the rest moved along.
        // With a width of 9 and 5 more columns, 0 to 3 stay, 4 to 8 are the run, and columns 4 to
        // 8 of the image land on 9 to 13.
        LayColumns(to, from, span, left, std::min(middle, right), alpha);
        const int first = std::max(middle, left), last = std::min(middle + columns, right);
        // Outside the span the middle pixel is clear or, in the turned row, left over from another
        // row.
        if (span.From <= middle && middle < span.To)
            LayRun(to + first, last - first, Faded(from[middle], static_cast<uint32_t>(alpha)));
        LayColumns(to + columns, from, span, std::max(middle, left - columns), right - columns, alpha);
    }
}

void LayRun(Pixel* on, int count, Pixel pixel) {
    if (pixel == 0 || count <= 0) return;
    if (pixel >> 24 < 255) {
        for (int i = 0; i < count; i += 4)
            Store(on + i, Over(Load(on + i, count - i), Pixels4{} + pixel), count - i);
        return;
    }
    // Most runs are like the one before, and copying is quicker than filling.
    static std::vector<Pixel> run;
    const auto size = static_cast<size_t>(count);
    // A shorter run of the same pixel copies the beginning of the buffer. An empty buffer fails
    // the size test first, so front is not asked of it.
    if (run.size() < size || run.front() != pixel) run.assign(size, pixel);
    std::memcpy(on, run.data(), size * sizeof(Pixel));
}

void LayStretched(const Ground& on, const DrawArea& clip, const Bitmap& image, int columns, int rows,
                  Vec2 corner, Vec2 size, int alpha) {
    // The steps below divide by size. A negative width is a mirror image, a negative height is not
    // drawn.
    if (std::abs(size.x) < 1e-3f || size.y < 1e-3f) return;
    const Vec2 end = corner + size * Vec2{static_cast<float>(image.Width + columns),
                                          static_cast<float>(image.Height + rows)};
    const DrawArea area = clip.Within({Whole(std::min(corner.x, end.x)), Whole(corner.y),
                                       Whole(std::max(corner.x, end.x)) + 1, Whole(end.y) + 1});
    if (area.Left >= area.Right || alpha <= 0) return;
    // What the middle fills.
    const float half = size.x * static_cast<float>(image.Width / 2);
    const auto [from, to] = std::minmax({corner.x + half, end.x - half});
    // Clamped so that left is a column of the area and the run has at least one, even when the
    // middle lies outside.
    const int left = std::clamp(Whole(from) + 1, area.Left, area.Right - 1),
              right = std::clamp(Whole(to), left + 1, area.Right);

    constexpr int64_t one = 1 << 16;
    const int64_t stepX = Fixed(1 / size.x), stepY = Fixed(1 / size.y);
    // Asks at the centre of the target pixel, and counts from the centre of the image's first one.
    // At twice the size, a column starting at the corner asks for 0.5 / 2 - 0.5 = -0.25, which
    // stays clear.
    const int64_t startX = Fixed((static_cast<float>(area.Left) + 0.5f - corner.x) / size.x - 0.5f);
    int64_t startY = Fixed((static_cast<float>(area.Top) + 0.5f - corner.y) / size.y - 0.5f);
    static std::vector<Pixel> line;  // a row as it is shown, with one pixel for the middle
    line.resize(static_cast<size_t>(area.Right));
    int64_t before = -1;
    for (int row = area.Top; row < area.Bottom; row++, startY += stepY) {
        const int64_t y = WithoutMiddle(startY, image.Height * one, rows * one);
        if (y < 0 || y / one >= image.Height - 1) continue;
        const Pixel* above = image.Row(static_cast<int>(y / one));
        // Through the stretched middle y stands still, and the line of the row before is laid
        // again. No drawn row has the -1 it starts with.
        if (std::exchange(before, y) != y)
            for (int column = area.Left; column < area.Right; column = column == left ? right : column + 1) {
                const int64_t x =
                    WithoutMiddle(startX + (column - area.Left) * stepX, image.Width * one, columns * one);
                Pixel& pixel = line[static_cast<size_t>(column)] = 0;
                if (x < 0 || x / one >= image.Width - 1) continue;
                const Pixel *here = above + x / one, *below = here + image.Width;
                // First each upper pixel with the one below it, in lanes 0 and 1, then these two
                // with each other. The weights are the upper 8 bits of the fraction: 1.25 is
                // 81920, and 81920 >> 8 & 255 = 64.
                const Pixels4 mixed = Between(Pixels4{here[0], here[1]}, Pixels4{below[0], below[1]},
                                              Pixels4{} + static_cast<uint32_t>(y >> 8 & 255));
                pixel = Between(mixed, __builtin_shufflevector(mixed, mixed, 1, 1, 1, 1),
                                Pixels4{} + static_cast<uint32_t>(x >> 8 & 255))[0];
            }
        Pixel* to = on.Row(row);
        const auto part = static_cast<uint32_t>(alpha);
        LayRow(to + area.Left, line.data() + area.Left, left - area.Left, part);
        LayRun(to + left, right - left, Faded(line[static_cast<size_t>(left)], part));
        LayRow(to + right, line.data() + right, area.Right - right, part);
    }
}

void LayTurned(const Ground& on, const DrawArea& clip, const Bitmap& image, Vec2 at, Vec2 across, Vec2 down,
               int alpha) {
    // The determinant: how many target pixels one of the image covers, negative when mirrored.
    // Near zero the image is flattened to a line and there is no way back from target to image.
    float area = across.x * down.y - across.y * down.x;
    if (std::abs(area) < 1e-6f || alpha <= 0 || image.Width < 2 || image.Height < 2) return;

    Vec2 corner = at - across * image.Anchor.x - down * image.Anchor.y;
    Vec2 right = across * static_cast<float>(image.Width), bottom = down * static_cast<float>(image.Height);
    auto low = [](float a, float b) { return std::min({0.f, a, b, a + b}); };
    auto high = [](float a, float b) { return std::max({0.f, a, b, a + b}); };
    DrawArea box = clip.Within(
        {Whole(corner.x + low(right.x, bottom.x)), Whole(corner.y + low(right.y, bottom.y)),
         Whole(corner.x + high(right.x, bottom.x)) + 1, Whole(corner.y + high(right.y, bottom.y)) + 1});
    if (box.Left >= box.Right) return;

    // Steps through the image for one pixel to the right.
    int64_t stepX = Fixed(down.y / area), stepY = Fixed(-across.y / area);
    // Stops short of the last column, since each place also reads its right neighbour: with a
    // width of 10, x >> 16 is 8 at most.
    int64_t limitX = (static_cast<int64_t>(image.Width - 1) << 16) - 1;
    int64_t limitY = (static_cast<int64_t>(image.Height - 1) << 16) - 1;
    const Pixels4 steps{0, 1, 2, 3}, stepsX = steps * static_cast<uint32_t>(stepX),
                                     stepsY = steps * static_cast<uint32_t>(stepY);
    auto layFour = [&](Pixel* to, const Pixel* pixel, uint32_t x, uint32_t y) {
        auto load = [&](const Pixel* from) {
            Pixels4 pixels = Load(from, 4);
            // Memory runs to the right even when the image is passed through to the left, so the
            // lanes are turned to match the target.
            return stepX < 0 ? __builtin_shufflevector(pixels, pixels, 3, 2, 1, 0) : pixels;
        };
        const Pixel* below = pixel + image.Width;
        Pixels4 partsX = (x + stepsX) >> 8 & 255, partsY = (y + stepsY) >> 8 & 255;
        Pixels4 above = Between(load(pixel), load(below), partsY);
        if (AnySeen(partsX))
            above = Between(above, Between(load(pixel + 1), load(below + 1), partsY), partsX);
        if (!AnySeen(above)) return;
        if (alpha != 256) above = Faded(above, Pixels4{} + static_cast<uint32_t>(alpha));
        Store(to, Over(Load(to, 4), above), 4);
    };
    for (int row = box.Top; row < box.Bottom; row++) {
        // Each row finds its place afresh, so that rounding does not add up from row to row.
        Vec2 from = Vec2{static_cast<float>(box.Left) + 0.5f, static_cast<float>(row) + 0.5f} - corner;
        int64_t x = Fixed((from.x * down.y - from.y * down.x) / area - 0.5f);
        int64_t y = Fixed((from.y * across.x - from.x * across.y) / area - 0.5f);
        int64_t first = 0, last = box.Right - box.Left - 1;
        // Whatever i is left has its four neighbours inside the image, so the loop needs no bounds
        // test.
        Narrow(x, stepX, limitX, first, last);
        Narrow(y, stepY, limitY, first, last);
        x += stepX * first;
        y += stepY * first;
        Pixel* to = on.Row(row) + box.Left;
        for (int64_t i = first; i <= last; i++, x += stepX, y += stepY) {
            // What is hardly turned mostly takes four neighbours from one row.
            int64_t fourthX = x + 3 * stepX;
            // When the whole parts at both ends differ by exactly 3, the two between fall on the
            // columns between: 0.9, 1.7, 2.5, 3.3 give 0, 1, 2, 3. One load then gets all four.
            if (i + 3 <= last && std::abs((fourthX >> 16) - (x >> 16)) == 3 &&
                (y + 3 * stepY) >> 16 == y >> 16) {
                const Pixel* four = image.Row(static_cast<int>(y >> 16)) + (std::min(x, fourthX) >> 16);
                layFour(to + i, four, static_cast<uint32_t>(x), static_cast<uint32_t>(y));
                i += 3;
                x = fourthX;
                y += 3 * stepY;
                continue;
            }
            const Pixel* pixel = image.Row(static_cast<int>(y >> 16)) + (x >> 16);
            const Pixel* below = pixel + image.Width;
            if (!(pixel[0] | pixel[1] | below[0] | below[1])) continue;
            auto partX = static_cast<uint16_t>(x >> 8 & 255), partY = static_cast<uint16_t>(y >> 8 & 255);
            TwoChannels two = (Split<TwoChannels, TwoBytes>(pixel) * static_cast<uint16_t>(256 - partY) +
                               Split<TwoChannels, TwoBytes>(below) * partY) >>
                              8;
            Channels left = __builtin_shufflevector(two, two, 0, 1, 2, 3);
            Channels right = __builtin_shufflevector(two, two, 4, 5, 6, 7);
            Channels mixed = (left * static_cast<uint16_t>(256 - partX) + right * partX) >> 8;
            if (alpha != 256) mixed = mixed * static_cast<uint16_t>(alpha) >> 8;
            mixed += Split<Channels, Bytes>(to + i) * static_cast<uint16_t>(256 - mixed[3]) >> 8;
            auto packed = __builtin_convertvector(mixed, Bytes);
            std::memcpy(to + i, &packed, sizeof(packed));
        }
    }
}

Bitmap Shrunk(const Bitmap& image, int width, int height) {
    // Each target pixel takes from its source pixels as much as they overlap; first across, then down.
    auto halve = [](const Bitmap& from, int size) {  // gives it turned by its diagonal
        // Width and height change places, so one pass serves both directions and the second turns
        // the image upright again. The result has no anchor and no spans yet.
        Bitmap to(from.Height, size);
        float step = static_cast<float>(from.Width) / static_cast<float>(size);
        for (int x = 0; x < size; x++) {
            // Enlarging: a window of one source pixel, so that it gets soft instead of blocky.
            float reach = std::max(step, 1.f), middle = (static_cast<float>(x) + 0.5f) * step;
            // From 10 pixels to 4 the step is 2.5. Target 1 covers 2.5 to 5: source pixels 2, 3
            // and 4 with shares of 0.2, 0.4 and 0.4.
            float start = middle - reach / 2, end = middle + reach / 2;
            int first = std::max(0, static_cast<int>(std::floor(start)));
            // When enlarging, the window at the border reaches outside, and that share stays
            // clear: from 4 pixels to 8, the first gets 0.75 of its source.
            int last = std::min(from.Width - 1, static_cast<int>(std::ceil(end)) - 1);
            for (int y = 0; y < from.Height; y++) {
                Channels4 sum = Channels4{} + 0.5f;
                for (int i = first; i <= last; i++) {
                    float left = std::max(start, static_cast<float>(i));
                    float part = (std::min(end, static_cast<float>(i + 1)) - left) / reach;
                    sum += part * Split<Channels4, Bytes>(from.Row(y) + i);
                }
                const auto packed = __builtin_convertvector(sum, Bytes);
                std::memcpy(to.Row(x) + y, &packed, sizeof(packed));
            }
        }
        return to;
    };
    return halve(halve(image, width), height);
}
