#pragma once
// What display.cpp and display_input.cpp share.
#include "platform/drawing/pixels.h"

struct SDL_Window;

struct Frame {
    SDL_Window* Window = nullptr;  // null: hidden
    Bitmap Picture;                // always 9:16
    int Left = 0, Top = 0;         // of the picture in the window

    float Scale() const { return static_cast<float>(Picture.Width) / CanvasSize.x; }
};
Frame& TheFrame();
