#pragma once
// More of what an object does by itself; see app/blocks/behaviours.h.
#include <functional>
#include <vector>

#include "app/blocks/behaviours.h"
#include "app/blocks/button_long_press_listener.h"
#include "platform/drawing/particles.h"
#include "platform/drawing/sprites.h"
#include "platform/screen/theme.h"
#include "platform/world/clips.h"
#include "platform/world/object.h"

// --- Leaving.

class AutoDestroyObject : public Behaviour {
  public:
    float Exit = 10;  // seconds
    void Set(float exit) { Exit = exit; }
    void AutoDestroy() { Run(Leave()); }
    void ForceDestroy();  // at once, if it was about to go

  protected:
    void Begin() override { AutoDestroy(); }

  private:
    Routine Leave();
};

class AutoHideObject : public Behaviour {
  public:
    void Set(float seconds) { speed = seconds; }
    void AutoHide();  // its other behaviours start again

  private:
    Routine Leave();
    float speed = 10;
};

// --- Moving.

class AutoFollowTarget : public Behaviour {
  public:
    void Follow(Object* target) { Run(Chase(target)); }
    void UnFollow() { handle.Kill(); }

  private:
    Routine Chase(Ref<Object> target);
};

class LockPositionObject : public Behaviour {
  protected:
    void Begin() override { Run(Lock()); }

  private:
    Routine Lock();
};

class MoveForwardObject : public Behaviour {
  public:
    void Set(float newSpeed) { speed = newSpeed; }
    void Set(float angle, float newSpeed);  // degrees, 90 is upwards
    void Move() { Run(Forward()); }
    void Stop() { handle.Kill(); }

  protected:
    void Begin() override { Move(); }

  private:
    Routine Forward();
    float speed = 10;
};

class DOMoveObject : public Component {
  public:
    Callback<> OnComplete;
    void Set(Vec2 from, Vec2 to, float speed, bool direction);  // units a second; it may look where it goes
};

class VibrateObject : public Component {
  public:
    void Vibrate() { Tweens::Shake(&Host(), 0.05f, 0.5f, 10); }
};

// --- Pictures.

// Another picture of its object for a moment.
class FlashSprite : public Behaviour {
  public:
    FlashSprite(Visual* own, Visual* flash) : own(own), flash(flash) {}
    void Flash(float seconds = 0.05f);

  protected:
    void OnCreate() override { Show(false); }
    void OnDisable() override;

  private:
    Routine Light(float seconds);
    void Show(bool lit);
    Ref<Visual> own, flash;
};

// A pattern that fills its object and never stops.
class UIBackgroundScroller : public Visual {
  public:
    UIBackgroundScroller(const Sprite* tile, float width, Vec2 dir) : tile(tile), width(width), dir(dir) {}
    void Draw(Painter& painter) override;

  private:
    const Sprite* tile;
    float width;
    Vec2 dir;  // pixels a second
};

// Pooled particles must not show what was left of them.
class ClearParticleSystem : public Component {
  public:
    bool enable = false, disable = false;  // when it clears by itself
    void Clear() { Host().Get<Particles>()->Clear(); }

  protected:
    void OnEnable() override {
        if (enable) Clear();
    }
    void OnDisable() override {
        if (disable) Clear();
    }
};

// One of several pages.
class UIDot : public Visual {
  public:
    void Active(bool on) { active = on; }
    void Draw(Painter& painter) override { Theme::DrawDots(painter, {}, 1, active ? 0 : -1); }

  private:
    bool active = false;
};

// --- Switches.

class BlurSprites : public Component {
  public:
    void OnBlur() { Host().Alpha = alpha / 2; }
    void OffBlur() { Host().Alpha = alpha; }

  protected:
    void OnCreate() override { alpha = Host().Alpha; }

  private:
    float alpha = 1;
};

class ToggleObject : public Component {
  public:
    void Toggle() { Host().SetActive(!Host().ActiveSelf()); }
};

class OnEnableObject : public Component {
  public:
    explicit OnEnableObject(Callback<> action) : Action(std::move(action)) {}
    Callback<> Action;

  protected:
    void OnEnable() override { Action(); }
};

class SpawnObject : public Component {
  public:
    using Template = std::function<Object*(Object* parent)>;
    explicit SpawnObject(Template make) : make(std::move(make)) {}
    Object* Spawn();  // beside it

  private:
    Template make;
};

// --- Held buttons.

// Does another thing, too, once for every so many seconds.
class ButtonLongPressStepListener : public ButtonLongPressListener {
  public:
    void SetTimePress(float seconds) { timePress = seconds; }
    void Step(Callback<> newAction, std::function<bool()> newCondition);

  protected:
    void OnPointerDown() override;
    void iAction() override;

  private:
    float timePress = 2, held = 0;
    Callback<> actionStep;
    std::function<bool()> conditionStep;
};

// --- Sounds.

struct SoundData {
    std::string NameClip = "Btn_Click";
    bool Music = true;  // plays on; else it waits
};

class PlaySound : public Behaviour {
  public:
    explicit PlaySound(SoundData data = {}) : sound(std::move(data)) {}
    void Play();
    void Play(SoundData data);

  protected:
    void Begin() override { Play(); }

  private:
    SoundData sound;
};

// A sound at events of the clips that its object plays.
struct AnimSoundData {
    std::string Anim, Event;
    SoundData Sound;
};
class AnimPlaySound : public Component {
  public:
    explicit AnimPlaySound(std::vector<AnimSoundData> sounds) : animSound(std::move(sounds)) {}

  protected:
    void OnCreate() override;
    virtual bool AllowPlaySound(const std::string&) { return true; }

  private:
    void OnEvent(const std::string& event);
    std::vector<AnimSoundData> animSound;  // of equal ones the first counts
};
