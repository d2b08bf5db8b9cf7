#include "platform/world/engine.h"

#include <chrono>
#include <mutex>
#include <thread>
#include <utility>

#include "platform/devices/display.h"
#include "platform/drawing/visual.h"
#include "platform/world/clips.h"
#include "platform/world/routine.h"
#include "platform/world/scenes.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "platform/world/walk.h"

namespace {
std::mutex answersMutex;
std::vector<std::function<void()>> answers;

bool focused = true, paused = false, closing = false, closed = false, ending = false, calm = false;
int frameRate = 60;
double nextSlow = 0;
int resets = 0;

void RunAnswers() {
    std::unique_lock lock(answersMutex);
    auto now = std::exchange(answers, {});
    lock.unlock();
    for (auto& answer : now) Log::Guard(answer.target_type(), answer);
}

// Farewells may still use records and storage.
void Quit() {
    closed = true;
    Engine::SetFocus(false);
    Engine::SetPaused(true);
    Tell(Engine::App().QuitRequested);
    Tell(Engine::App().Quit);
    ending = true;
    Scenes::Clear();
    Routines::Clear();
    Tweens::Clear();
}

// True: it has shown a picture.
bool Frame(double realSeconds, double gameSeconds, bool drawn) {
    if (closed) return false;
    Time::Advance(realSeconds, gameSeconds);
    Display::ReadInput();
    RunAnswers();
    bool changed = Scenes::Change();
    Scenes::Start();
    while (Time::NextFixedStep()) {
        Routines::Run(Segment::Fixed);
        Area::Fixed();
    }
    Walker::Frame();
    Scenes::Start();
    Scenes::Frame();
    Routines::Run(Segment::Update);
    Routines::Run(Segment::Real);
    if (Time::Real() >= nextSlow) {
        nextSlow = std::max(nextSlow, Time::Real() - 1.0 / 7) + 1.0 / 7;
        Routines::Run(Segment::Slow);
    }
    Tweens::Frame();
    ClipPlayer::Frame();
    Routines::Run(Segment::Late);
    // What takes long is spread over some frames, so that none stands still: a new scene, and the images of
    // its first picture. As long the last one can be seen. Each frame may take a little longer than the one
    // before, or a picture that always shows something new would never be whole.
    constexpr double usual = 0.015, longer = 1.1;
    static double patience = usual;
    bool draws = drawn && !changed, shown = draws && Display::Draw(patience);
    if (shown) Display::Show();
    if (draws) patience = shown ? usual : patience * longer;
    Routines::RunEndOfFrame();
    Scenes::EndFrame();
    if (closing) Quit();
    return shown;
}

double PicturesPerSecond() {
    constexpr double behindOthers = 12, whenCalm = 30;
    return std::min(Display::Rate(), !focused ? behindOthers : calm ? whenCalm : 1000);
}
}  // namespace

void Engine::Step(double seconds) {
    Frame(seconds, seconds, false);
}

void Engine::Run() {
    using Clock = std::chrono::steady_clock;
    using Span = std::chrono::duration<double>;
    auto last = Clock::now(), next = last;
    int frames = 0;  // since the last picture
    while (!closed) {
        // A minimised game stands still, as on a phone: it counts the time when it comes back.
        if (paused && !closing) {
            Display::ReadInput();
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
            continue;
        }
        // Always as many frames from one picture to the next: movement is as even as the screen.
        double pictures = PicturesPerSecond();
        int each = std::max(1, static_cast<int>(std::lround(frameRate / pictures)));
        frames++;
        auto now = Clock::now();
        // Where the machine was busy elsewhere the game goes on where it stood.
        double passed = Span(now - last).count();
        if (Frame(passed, std::min(passed, 0.25), frames >= each)) frames = 0;
        last = now;
        // A late frame does not delay those after it, unless it was a long way behind.
        next = std::max(next + std::chrono::duration_cast<Clock::duration>(Span(1 / (pictures * each))), now);
        std::this_thread::sleep_until(next);
    }
}

void Engine::SetFrameRate(int framesPerSecond) {
    frameRate = std::clamp(framesPerSecond, 1, 240);
}

void Engine::SetCalm(bool isCalm) {
    calm = isCalm;
}

void Engine::Post(std::function<void()> answer) {
    std::lock_guard lock(answersMutex);
    answers.push_back(std::move(answer));
}

Engine::Life& Engine::App() {
    static Life life;
    return life;
}

void Engine::SetFocus(bool focus) {
    if (std::exchange(focused, focus) != focus) Tell(App().Focus, focus);
}

void Engine::SetPaused(bool nowPaused) {
    if (std::exchange(paused, nowPaused) != nowPaused) Tell(App().Paused, nowPaused);
}

void Engine::Close() {
    closing = true;
}

bool Engine::Closing() {
    return closing;
}

bool Engine::Ending() {
    return ending;
}

void Engine::Reset() {
    ending = true;
    Scenes::Clear();
    Routines::Clear();
    Tweens::Clear();
    Touch::Reset();
    Camera::Reset();
    Floor::Clear();
    Time::Reset();
    std::lock_guard lock(answersMutex);
    answers.clear();
    App() = {};
    focused = true;
    paused = closing = closed = ending = calm = false;
    nextSlow = 0;
    resets++;
}

int Engine::Resets() {
    return resets;
}
