#pragma once
// The frame, always in this order: time; input and answers from outside; fixed steps with triggers; walkers;
// frame callbacks and routines; real-time and slow ones; tweens and clips; late step; drawing; end-of-frame
// callbacks. The game has one thread: whatever blocks works on copies in another and puts its answer into one
// queue.
#include <functional>
#include <vector>

#include "platform/owner.h"

namespace Engine {
// One frame, not drawn. Tests step without sleeping.
void Step(double seconds = 1.0 / 60);
// Frames in the window until it is closed, with pictures as often as its screen shows them; fewer while the
// player looks at another window.
void Run();
void SetFrameRate(int framesPerSecond);
// As long as hardly anything moves, half the usual pictures are enough.
void SetCalm(bool calm);
// Runs on the game's thread at the start of the next frame. Callable from any thread.
void Post(std::function<void()> answer);

// Life of the app. Closing the window is: focus lost, paused, then quit.
struct Life {
    std::vector<Callback<bool>> Focus;   // true: gained
    std::vector<Callback<bool>> Paused;  // true: paused
    std::vector<Callback<>> QuitRequested, Quit;
};
Life& App();
void SetFocus(bool focus);
void SetPaused(bool paused);
void Close();  // at the end of the frame
bool Closing();
bool Ending();  // all objects are being destroyed

// Destroys every object, routine and tween and resets the clocks: between tests.
void Reset();
int Resets();  // so far
}  // namespace Engine
