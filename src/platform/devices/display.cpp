/*
 * Opens the window, keeps a 9:16 picture fitted into it and brings finished frames to the screen.
 * Open or OpenHidden comes first; after that Begin prepares a frame, a Painter draws on it and
 * Show presents it. What they share lies in the one Frame of TheFrame: the window, the size and
 * place of the picture, and the ground that is drawn on. That ground is the window's own memory
 * where its pixels suit, otherwise a bitmap that Show copies.
 */
#include "platform/devices/display.h"

#include <SDL.h>
#include <SDL_image.h>

#include <cstdlib>
#include <cstring>
#include <memory>
#include <stdexcept>

#include "platform/drawing/frame.h"
#include "platform/drawing/image_cache.h"
#include "platform/drawing/letters.h"

namespace {
constexpr int TitleBar = 40;  // the usable screen does not count it

struct Size {
    int Width, Height;
};
// The largest picture of the canvas's shape in an area, 9:16. The canvas fills all of its rows.
Size Fitted(int width, int height) {
    // The narrower side decides: 1000 x 1600 gives 900 x 1600, and 600 x 1600 gives 600 x 1066.
    // The lower limits of 9 and 16 keep a tiny window from leading to a size of zero, which IsOpen
    // would take for closed.
    const int fitted = std::max(std::min(width, height * 9 / 16), 9);
    return {fitted, std::max(std::min(height, fitted * 16 / 9), 16)};
}

// Fits the picture into the window.
void Fit(int width, int height) {
    Frame& frame = TheFrame();
    const auto [newWidth, newHeight] = Fitted(width, height);
    // Done for a new size alone, since every image must be made again afterwards. A window that
    // grows without changing the picture's size just moves its edges.
    if (newWidth != frame.Width || newHeight != frame.Height) {
        frame.Width = newWidth;
        frame.Height = newHeight;
        frame.Picture = {};
        ImageCache::Get().Clear();  // all of them have the old size
        ImageCache::Get().SetFrame(static_cast<size_t>(newWidth) * newHeight);
    }
    frame.Left = (width - newWidth) / 2;
    frame.Top = (height - newHeight) / 2;
}

constexpr uint32_t OurFormat = SDL_PIXELFORMAT_XRGB8888;
constexpr int PixelBytes = sizeof(Pixel);

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
// The surface borrows the pixels of the current ground and copies none. Freeing it leaves them
// alone, but it must not outlive them.
Surface Picture() {
    const Ground& on = TheFrame().On;
    return {SDL_CreateRGBSurfaceWithFormatFrom(on.First, on.Width, on.Height, 32, on.Stride * PixelBytes,
                                               OurFormat),
            &SDL_FreeSurface};
}

// The window's own memory saves copying the picture there. Not every screen has pixels like ours.
Ground FindGround(Frame& frame) {
    // Asked for anew with each frame, because SDL drops the old surface when the window is
    // resized.
    SDL_Surface* window = frame.Window ? SDL_GetWindowSurface(frame.Window) : nullptr;
    // What lies beside the picture.
    if (window && (frame.Left > 0 || frame.Top > 0)) SDL_FillRect(window, nullptr, 0);
    if (window && window->format->format == OurFormat && window->w >= frame.Left + frame.Width &&
        window->h >= frame.Top + frame.Height) {
        // A row of the surface may be longer than the picture, so steps from row to row go by the
        // pitch, turned from bytes into pixels. The first pixel lies Top rows down and Left pixels
        // in.
        int stride = window->pitch / PixelBytes;
        return {static_cast<Pixel*>(window->pixels) + frame.Top * stride + frame.Left, frame.Width,
                frame.Height, stride};
    }
    // Made when first needed and kept until Fit empties it for a new size.
    if (frame.Picture.Width == 0) frame.Picture = Bitmap(frame.Width, frame.Height);
    return frame.Picture;
}
}  // namespace

Frame& TheFrame() {
    static Frame frame;
    return frame;
}

// The hints come before the video system starts, because it picks its driver then. The letters are
// loaded before Fit and the first frame.
void Display::Open(const std::string& title) {
    const std::string none = "Zestoria needs a display: start it from a desktop session, or set DISPLAY.";
    // Drawing happens in memory; this is the quickest way to show it, and the same picture on every machine.
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    // Asking for Wayland where there is none would leave a message of its own.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, std::getenv("WAYLAND_DISPLAY") ? "x11,wayland" : "x11");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw std::runtime_error(none);
    // Without a display SDL quietly draws into nothing.
    if (const char* driver = SDL_GetCurrentVideoDriver(); !driver || !std::strcmp(driver, "offscreen")) {
        // Stopped again before throwing, so that a failed start leaves no video system running.
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw std::runtime_error(none);
    }
    Letters::Load();
    // These values stay if SDL can't tell the bounds. A usable screen of 1920 x 1040 leaves 1000
    // rows below the title bar, which makes a window of 562 x 999.
    SDL_Rect usable{0, 0, 1080, 1920};
    SDL_GetDisplayUsableBounds(0, &usable);
    const auto [width, height] = Fitted(std::min(usable.w, 1080), std::min(usable.h - TitleBar, 1920));
    TheFrame().Window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width,
                                         height, SDL_WINDOW_RESIZABLE);
    if (!TheFrame().Window)
        throw std::runtime_error("The window could not be opened: " + std::string(SDL_GetError()));
    SDL_SetWindowMinimumSize(TheFrame().Window, 270, 480);
    // SDL may start with text input on. It stays off until SetTyping asks for it.
    SDL_StopTextInput();
    Fit(width, height);
}

// No window and no video system: Begin keeps this size, the frames go into the bitmap, and
// SavePicture can write them.
void Display::OpenHidden(int width, int height) {
    Letters::Load();
    Fit(width, height);
}

void Display::Close() {
    if (TheFrame().Window) {
        SDL_DestroyWindow(TheFrame().Window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    // Comes after the window is destroyed, as this forgets the pointer to it. The width is 0
    // again, so IsOpen says no.
    TheFrame() = {};
    ImageCache::Get().Clear();
}

bool Display::IsOpen() {
    return TheFrame().Width > 0;
}

void Display::Tell(const std::string& title, const std::string& text) {
    const char* driver = SDL_GetCurrentVideoDriver();
    if (!driver || !std::strcmp(driver, "dummy")) return;
    std::string lines = text;  // the system breaks none
    // Turns the last space within some 60 bytes into a line break; a longer word runs on to the
    // next space. With spaces at 55 and 62 in a text of 100 bytes, the break comes at 55 and the
    // rest fits.
    for (size_t begin = 0, width = 60; begin + width < lines.size();) {
        size_t space = lines.rfind(' ', begin + width);
        if (space == std::string::npos || space < begin) space = lines.find(' ', begin);
        if (space == std::string::npos) break;
        lines[space] = '\n';
        begin = space + 1;
    }
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), lines.c_str(), nullptr);
}

Painter Display::NewFrame() {
    Painter painter = Begin();
    painter.Blacken();
    return painter;
}

// The order matters: Fit may change the size and place of the picture, and the ground is chosen by
// both.
Painter Display::Begin() {
    Frame& frame = TheFrame();
    if (frame.Window) {
        int width = 0, height = 0;
        SDL_GetWindowSize(frame.Window, &width, &height);
        Fit(width, height);
    }
    ImageCache::Get().EndFrame();
    frame.On = FindGround(frame);
    return Painter(frame.On, frame.Scale(), true);
}

void Display::Show() {
    Frame& frame = TheFrame();
    if (!frame.Window) return;
    SDL_Surface* window = SDL_GetWindowSurface(frame.Window);
    if (!window) return;
    SDL_Rect place{frame.Left, frame.Top, frame.Width, frame.Height};
    // The same address means that the frame was drawn into the bitmap and has yet to be copied.
    // Otherwise it is in the window's memory already.
    if (frame.On.First == frame.Picture.Pixels.data())
        SDL_BlitSurface(Picture().get(), nullptr, window, &place);
    SDL_UpdateWindowSurface(frame.Window);
}

// Writes the ground of the last frame begun, so a frame must have been drawn before.
void Display::SavePicture(const std::string& file) {
    if (IMG_SavePNG(Picture().get(), file.c_str()) != 0)
        throw std::runtime_error("The picture " + file + " could not be written: " + IMG_GetError());
}

double Display::Rate() {
    constexpr int usual = 60;
    // SDL leaves the rate at 0 when it is not known; then, as without a window, the usual one is
    // taken.
    SDL_DisplayMode mode{};
    if (!TheFrame().Window ||
        SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(TheFrame().Window), &mode) != 0)
        return usual;
    return mode.refresh_rate > 0 ? mode.refresh_rate : usual;
}

size_t Display::CacheBytes() {
    return ImageCache::Get().Bytes();
}

void Display::CopyText(const std::string& text) {
    SDL_SetClipboardText(text.c_str());
}

std::function<bool(const std::string&)> Display::OpenLink = [](const std::string& address) {
    return SDL_OpenURL(address.c_str()) == 0;
};
