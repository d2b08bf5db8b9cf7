#pragma once
#include <cstddef>
#include <cstdint>

using Pixel = uint32_t;  // see pixels.h

// Memory that is drawn on: a picture's own or the window's.
struct Ground {
    Pixel* First = nullptr;
    int Width = 0, Height = 0;
    int Stride = 0;  // from one row to the next
    Pixel* Row(int y) const { return First + static_cast<std::ptrdiff_t>(y) * Stride; }
};
