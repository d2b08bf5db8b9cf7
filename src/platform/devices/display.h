#pragma once
// The window, or a picture in memory when there is no display; brings the player's touches and keys.
#include <functional>
#include <string>

#include "platform/drawing/painter.h"
#include "platform/geometry.h"
#include "platform/owner.h"

class Display {
  public:
    // The largest 9:16 that fits the usable screen, up to 1080 x 1920; can be resized. Throws one clear
    // sentence when there is no display, unless SDL's dummy driver is asked for.
    static void Open(const std::string& title);
    // Draws into memory only, in this size: tests and pictures.
    static void OpenHidden(int width, int height);
    static void Close();
    static bool IsOpen();
    // A message of the system's own, for when there is no game to show it. Returns when it was read.
    static void Tell(const std::string& title, const std::string& text);

    static void ReadInput();  // passes touches, keys and window events on
    // The whole scene, see visual.h. False: it needs many new images and goes on the next time.
    static bool Draw(double patience = 1e9);
    static void Show();
    static double Rate();  // how many pictures a second the screen shows
    // An empty frame to draw on by hand, for pictures without a scene.
    static Painter NewFrame();
    static void SavePicture(const std::string& file);  // PNG
    static size_t CacheBytes();

    // Typed text goes there, until another or none is set: letters, "\b" to erase the last one, "\n" when
    // done.
    static void SetTyping(Callback<const std::string&> typed);
    static void CopyText(const std::string& text);  // to the clipboard
    // False: nothing opens it. A test answers in place of the browser.
    static std::function<bool(const std::string& address)> OpenLink;

  private:
    static Painter Begin();  // a frame that still shows the last one, where nothing hides that
};
