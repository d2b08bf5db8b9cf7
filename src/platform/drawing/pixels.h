#pragma once
// Pictures in memory, and laying one over another. A pixel is 0xAARRGGBB with its colour already multiplied
// by its alpha, so pictures can be drawn into each other, stretched and faded without dark edges.
#include <algorithm>
#include <cstdint>
#include <vector>

#include "platform/drawing/ground.h"
#include "platform/geometry.h"

struct Bitmap {
    // What of a row can be seen, and the longest part of it that lets nothing through.
    struct Span {
        int From = 0, OpaqueFrom = 0, OpaqueTo = 0, To = 0;
    };
    int Width = 0, Height = 0;
    std::vector<Pixel> Pixels;
    Vec2 Anchor;             // the point that comes to lie where the image is drawn
    std::vector<Span> Rows;  // once it is finished; lets drawing skip and copy instead of blend
    int Version = 0;         // of what was drawn into it

    Bitmap() = default;
    Bitmap(int width, int height)
        : Width(width), Height(height), Pixels(static_cast<size_t>(width) * height) {}
    operator Ground() { return {Pixels.data(), Width, Height, Width}; }
    Pixel* Row(int y) { return Pixels.data() + static_cast<size_t>(y) * Width; }
    void Finish();
    const Pixel* Row(int y) const { return Pixels.data() + static_cast<size_t>(y) * Width; }
};

// The part of an image that may be drawn on; right and bottom lie outside.
struct DrawArea {
    int Left = 0, Top = 0, Right = 0, Bottom = 0;
    DrawArea Within(const DrawArea& other) const;
};

Pixel ToPixel(Color color);
// All four channels times a part of 0 to 256.
constexpr Pixel Faded(Pixel pixel, uint32_t part) {
    return ((pixel & 0xff00ff) * part >> 8 & 0xff00ff) | ((pixel >> 8 & 0xff00ff) * part & 0xff00ff00);
}

// Which of an image's columns or rows stands there, when its middle one comes so many times more.
template <class T>
constexpr T WithoutMiddle(T at, T length, T more) {
    return at <= length / 2 ? at : std::max(length / 2, at - more);
}
// Pixel by pixel, its left upper corner at x, y. Alpha goes up to 256. With more columns and rows in its
// middle, all like the one there, a box of any size needs few pixels.
void Lay(const Ground& on, const DrawArea& clip, const Bitmap& image, int x, int y, int alpha, bool mirrored,
         int columns = 0, int rows = 0);
// The same, each pixel as large as `size`; a negative width mirrors it. Smooth.
void LayStretched(const Ground& on, const DrawArea& clip, const Bitmap& image, int columns, int rows,
                  Vec2 corner, Vec2 size, int alpha);
// So many times the same pixel.
void LayRun(Pixel* on, int count, Pixel pixel);
// Its anchor at a place; a pixel to the right in the image moves by `across`, one down by `down`. Smooth. The
// image's outermost pixels only serve as its soft edge.
void LayTurned(const Ground& on, const DrawArea& clip, const Bitmap& image, Vec2 at, Vec2 across, Vec2 down,
               int alpha);

// The image in another size, each pixel the average of the area it covers.
Bitmap Shrunk(const Bitmap& image, int width, int height);
