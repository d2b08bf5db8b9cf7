#pragma once
// What display.cpp and display_input.cpp share.
#include "platform/drawing/pixels.h"

struct SDL_Window;

struct Frame {
    SDL_Window* Window = nullptr;  // null: hidden
    int Width = 0, Height = 0;     // of the picture, always 9:16
    int Left = 0, Top = 0;         // of the picture in the window
    Ground On;                     // where it was drawn last: in the window's memory, or else in the next one
    Bitmap Picture;

    float Scale() const { return static_cast<float>(Width) / CanvasSize.x; }
};
Frame& TheFrame();
