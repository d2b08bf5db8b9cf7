/*
 * Lets objects act over time: leave after a delay, follow, move, flash, scroll, repeat a step
 * while a button is held, and sound. Most waiting happens in routines handed to Run, which pause
 * at co_yield for seconds or for the next frame and then act on the host. Pictures and sounds
 * instead respond to calls from outside, such as drawing or clip events.
 */
#include "toolbox/behaviours.h"

#include <algorithm>
#include <cmath>

#include "app/services/audio_manager.h"
#include "platform/world/time.h"

// --- Leaving.

Routine AutoDestroyObject::Leave() {
    co_yield Seconds(Exit);
    Host().Destroy();
}
void AutoDestroyObject::ForceDestroy() {
    if (handle.Alive()) Host().Destroy();
}

void AutoHideObject::AutoHide() {
    if (Host().ActiveSelf()) Host().SetActive(false);
    Host().SetActive(true);
    Run(Leave());
}
Routine AutoHideObject::Leave() {
    co_yield Seconds(speed);
    Host().SetActive(false);
}

// --- Moving.

Routine AutoFollowTarget::Chase(Ref<Object> target) {
    // Ends when the target is gone or inactive, and does not resume by itself. The position is
    // copied before the activity check, so even an inactive target is joined once.
    while (target) {
        Host().SetPosition(target->Position());
        if (!target->ActiveInScene()) break;
        co_yield NextFrame();
    }
}

Routine LockPositionObject::Lock() {
    while (true) {
        Host().Place = {};
        co_yield NextFrame();
    }
}

void MoveForwardObject::Set(float angle, float newSpeed) {
    Host().Turn = -angle;
    speed = newSpeed;
}
Routine MoveForwardObject::Forward() {
    while (true) {
        co_yield NextFrame();
        const float angle = Host().Turn * Degree, way = speed * Time::Delta();
        // Set stores the angle negated, hence the minus here: angle 90 gives Turn -90, and
        // -sin(-90) moves the object up by the full way.
        Host().Place = Host().Place + Vec2{std::cos(angle) * way, -std::sin(angle) * way};
    }
}

void DOMoveObject::Set(Vec2 from, Vec2 to, float speed, bool direction) {
    const Vec2 way = to - from;
    Host().Place = from;
    if (direction) Host().Turn = -std::atan2(way.y, way.x) / Degree;
    // The tween takes a duration, so distance is divided by speed: from (0, 0) to (3, 4) at speed
    // 10 takes 0.5 seconds.
    Tweens::Move(&Host(), to, std::hypot(way.x, way.y) / speed).OnComplete(OnComplete);
}

Object* SpawnObject::Spawn() {
    Object* made = make(Host().Parent());
    // The template must return an object, since it is used unchecked.
    made->SetPosition(Host().Position());
    return made;
}

// --- Pictures.

void FlashSprite::Flash(float seconds) {
    Run(Light(seconds));
}
void FlashSprite::OnDisable() {
    Behaviour::OnDisable();
    // A flash cut short by disabling must not leave the object lit.
    Show(false);
}
void FlashSprite::Show(bool lit) {
    if (own) own->SetEnabled(!lit);
    if (flash) flash->SetEnabled(lit);
}
Routine FlashSprite::Light(float seconds) {
    Show(true);
    co_yield Seconds(seconds);
    Show(false);
}

void UIBackgroundScroller::Draw(Painter& painter) {
    const Vec2 size = Host().Size;
    Painter::Window window(painter, Rect::Around({}, size));
    auto first = [this](float speed) {
        // The second fmod brings negative speeds into range, so the start lies from -width up to,
        // but not including, 0. With width 100, an offset of 120 starts at -80 and one of -120 at
        // -20.
        return std::fmod(std::fmod(speed * static_cast<float>(Time::Now()), width) + width, width) - width;
    };
    for (float y = first(dir.y); y < size.y + width; y += width)
        for (float x = first(dir.x); x < size.x + width; x += width)
            tile->Draw(painter, Vec2{x, y} - size / 2, width);
}

// --- Held buttons.

void ButtonLongPressStepListener::Step(Callback<> newAction, std::function<bool()> newCondition) {
    actionStep = std::move(newAction);
    conditionStep = std::move(newCondition);
}
void ButtonLongPressStepListener::OnPointerDown() {
    held = 0;
    ButtonLongPressListener::OnPointerDown();
}
void ButtonLongPressStepListener::iAction() {
    ButtonLongPressListener::iAction();
    held += second;
    if (held < timePress) return;
    // Time beyond the limit is dropped, and the wait restarts even if the condition refuses. With
    // 0.75 a call and a limit of 2, the third call reaches 2.25 and counting resumes from 0.
    held = 0;
    if (conditionStep && conditionStep()) actionStep();
}

// --- Sounds.

void PlaySound::Play() {
    AudioManager::Play(sound.NameClip, sound.Music);
}
void PlaySound::Play(SoundData data) {
    sound = std::move(data);
    Play();
}

void AnimPlaySound::OnCreate() {
    // Looks for the player just once, so it must already be on the object.
    if (auto* clips = Host().Get<ClipPlayer>()) clips->OnEvent.push_back({this, &AnimPlaySound::OnEvent});
}
void AnimPlaySound::OnEvent(const std::string& event) {
    const std::string& clip = Host().Get<ClipPlayer>()->Current();
    auto found = std::ranges::find_if(
        animSound, [&](const AnimSoundData& one) { return one.Anim == clip && one.Event == event; });
    if (found != animSound.end() && AllowPlaySound(event))
        AudioManager::Play(found->Sound.NameClip, found->Sound.Music);
}
