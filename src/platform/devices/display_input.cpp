/*
 * Passes what SDL reports to the rest of the program and draws the scene. ReadInput empties the
 * event queue: the mouse goes to Touch in canvas units, keys and text go to the callback that
 * SetTyping left in typing, and window events go to Engine. A display without a window has no
 * input, but Draw works there too.
 */
#include <SDL.h>

#include "platform/devices/display.h"
#include "platform/drawing/frame.h"
#include "platform/drawing/visual.h"
#include "platform/world/engine.h"

namespace {
Callback<const std::string&> typing;

// Takes off the border beside the picture, then undoes its scale. With Left at 50 and a scale of
// 0.5, x = 150 becomes 200 on the canvas.
Vec2 OnCanvas(int x, int y) {
    const Frame& frame = TheFrame();
    return Vec2{static_cast<float>(x - frame.Left), static_cast<float>(y - frame.Top)} / frame.Scale();
}

// Held down, a key is told again and again: good for letters, not for the way back.
void OnKey(SDL_Keycode key, bool again) {
    // Escape and the back key of Android do the same. A repeat of either matches no branch below
    // and is dropped.
    const bool back = key == SDLK_ESCAPE || key == SDLK_AC_BACK;
    if (back && !again)
        Touch::Back();
    else if (key == SDLK_BACKSPACE)
        typing("\b");
    else if (key == SDLK_RETURN || key == SDLK_KP_ENTER)
        typing("\n");
}

void OnWindow(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            return Engine::SetFocus(true);
        case SDL_WINDOWEVENT_FOCUS_LOST:
            return Engine::SetFocus(false);
        case SDL_WINDOWEVENT_MINIMIZED:
            return Engine::SetPaused(true);
        case SDL_WINDOWEVENT_RESTORED:
            return Engine::SetPaused(false);
    }
}
}  // namespace

void Display::ReadInput() {
    if (!TheFrame().Window) return;
    for (SDL_Event event; SDL_PollEvent(&event);) {
        // A finger arrives as a mouse too.
        switch (event.type) {
            case SDL_MOUSEBUTTONDOWN:
                if (event.button.button == SDL_BUTTON_LEFT)
                    Touch::Press(OnCanvas(event.button.x, event.button.y));
                break;
            case SDL_MOUSEBUTTONUP:
                if (event.button.button == SDL_BUTTON_LEFT)
                    Touch::Release(OnCanvas(event.button.x, event.button.y));
                break;
            case SDL_MOUSEMOTION:
                // Moves count just while the left button is held, as a finger has no place when it
                // is lifted.
                if (event.motion.state & SDL_BUTTON_LMASK)
                    Touch::Move(OnCanvas(event.motion.x, event.motion.y));
                break;
            case SDL_KEYDOWN:
                OnKey(event.key.keysym.sym, event.key.repeat != 0);
                break;
            // SDL sends typed characters apart from the keys, with layout and accents worked out.
            // Erasing and Enter yield no such text, which is why OnKey supplies them.
            case SDL_TEXTINPUT:
                typing(event.text.text);
                break;
            case SDL_WINDOWEVENT:
                OnWindow(event.window);
                break;
            case SDL_QUIT:
                Engine::Close();
                break;
        }
    }
}

bool Display::Draw(double patience) {
    Painter painter = Begin();
    bool complete = DrawScene(painter, patience);
    painter.Blacken();  // where there was nothing to draw
    return complete;
}

void Display::SetTyping(Callback<const std::string&> typed) {
    // Kept even without a window; just the switching of SDL's text input needs one.
    typing = std::move(typed);
    if (!TheFrame().Window) return;
    if (typing)
        SDL_StartTextInput();
    else
        SDL_StopTextInput();
}
