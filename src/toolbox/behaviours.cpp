#include "toolbox/behaviours.h"

#include <algorithm>
#include <cmath>

#include "app/services/audio_manager.h"
#include "platform/world/time.h"

void Behaviour::Run(Routine routine) {
    handle.Kill();
    handle = Routines::StartFor(this, std::move(routine));
}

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
    while (target) {
        Host().SetPosition(target->Position());
        if (!target->ActiveInScene()) break;
        co_yield NextFrame();
    }
}

Routine AutoRotateObject::Rotate() {
    while (true) {
        co_yield NextFrame();
        Host().Turn += 200 * speed * Time::Delta();
    }
}
void AutoRotateObject::OnDisable() {
    Behaviour::OnDisable();
    Host().Turn = turn;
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
        Host().Place = Host().Place + Vec2{std::cos(angle) * way, -std::sin(angle) * way};
    }
}

void DOMoveObject::Set(Vec2 from, Vec2 to, float speed, bool direction) {
    const Vec2 way = to - from;
    Host().Place = from;
    if (direction) Host().Turn = -std::atan2(way.y, way.x) / Degree;
    Tweens::Move(&Host(), to, std::hypot(way.x, way.y) / speed).OnComplete(OnComplete);
}

Object* SpawnObject::Spawn() {
    Object* made = make(Host().Parent());
    made->SetPosition(Host().Position());
    return made;
}

// --- Pictures.

void FlashSprite::Flash(float seconds) {
    Run(Light(seconds));
}
void FlashSprite::OnDisable() {
    Behaviour::OnDisable();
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

void AnimationMark::OnEnable() {
    Object* mark = &Host();
    mark->Alpha = 0;
    mark->Scale = {2.5f, 2.5f};
    Tweens::Fade(mark, 1, 0.6f).Ease(Ease::OutSine).Delay(delay);
    Tweens::Scale(mark, {1, 1}, 0.5f)
        .Ease(Ease::OutBack)
        .Delay(delay + 0.2f)
        .OnComplete({this, [mark] {
                         Tweens::Scale(mark, {1.15f, 1.15f}, 0.6f).Delay(0.6f).Loops(-1, true);
                     }});
}

void UIBackgroundScroller::Draw(Painter& painter) {
    const Vec2 size = Host().Size;
    Painter::Window window(painter, Rect::Around({}, size));
    auto first = [this](float speed) {
        return std::fmod(std::fmod(speed * static_cast<float>(Time::Now()), width) + width, width) - width;
    };
    for (float y = first(dir.y); y < size.y + width; y += width)
        for (float x = first(dir.x); x < size.x + width; x += width)
            tile->Draw(painter, Vec2{x, y} - size / 2, width);
}

// --- Popping up and away.

void ScaleMotion::Begin() {
    arrivals = 0;
    if (typeMotion == 0) Run(Bounce(false));
    if (typeMotion == 1) Motion();
}
void ScaleMotion::OnDisable() {
    Behaviour::OnDisable();
    tw.Kill();
    isMoving = false;
}

void ScaleMotion::Open(Callback<> onComplete) {
    if (std::exchange(isMoving, true)) return;
    Tweens::Kill(&Host());
    Motion(std::move(onComplete));
}
void ScaleMotion::Close(Callback<> onComplete) {
    if (std::exchange(isMoving, true)) return;
    Tweens::Kill(&Host());
    Run(Shrink(std::move(onComplete)));
}

Until ScaleMotion::Glide(Vec2 to, float seconds, Ease ease, bool realTime) {
    tw = Tweens::Scale(&Host(), to, seconds).Ease(ease);
    if (realTime) tw.RealTime();
    return {[tween = tw] { return !tween.Alive(); }};
}

Routine ScaleMotion::Bounce(bool back) {
    do {
        if (back) co_await Glide(start, duration, Ease::OutSine);
        Host().Scale = start;
        co_await Glide(finish, duration, Ease::OutSine);
        back = true;
    } while (GoesOn());
}

// A little too large, then as it stays.
Routine ScaleMotion::Pop(Callback<> onComplete) {
    Host().Scale = start;
    co_await Glide({1.1f, 1.1f}, duration, Ease::InSine, false);
    co_await Glide(finish, check == CheckType::Forever ? duration : 0.1f, Ease::OutQuad);
    isMoving = false;
    const bool more = GoesOn();
    onComplete();
    if (more) Run(Bounce(true));
}

Routine ScaleMotion::Shrink(Callback<> onComplete) {
    while (true) {
        Host().Scale = finish;
        co_await Glide({1.1f, 1.1f}, 0.1f, Ease::InOutSine, false);
        co_await Glide(start, duration, Ease::OutQuad);
        isMoving = false;
        const bool more = GoesOn();
        std::exchange(onComplete, {})();
        if (!more) co_return;
        co_await Glide(finish, duration, Ease::OutQuad);
    }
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
    if (auto* clips = Host().Get<ClipPlayer>()) clips->OnEvent.push_back({this, &AnimPlaySound::OnEvent});
}
void AnimPlaySound::OnEvent(const std::string& event) {
    const std::string& clip = Host().Get<ClipPlayer>()->Current();
    auto found = std::ranges::find_if(
        animSound, [&](const AnimSoundData& one) { return one.Anim == clip && one.Event == event; });
    if (found != animSound.end() && AllowPlaySound(event))
        AudioManager::Play(found->Sound.NameClip, found->Sound.Music);
}
