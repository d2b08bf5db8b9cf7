#pragma once
// Everybody who walks on the floor. A human is made and Set up, lives through the states of its role and ends
// with ForceDestroy. Its parts do one thing each.
#include <optional>

#include "core/timer.h"
#include "platform/world/walk.h"
#include "restaurant/floor/records.h"
#include "restaurant/people/animation_human.h"
#include "restaurant/people/chat_human.h"

class Human;
class HumanSave;

// Which way somebody looks who goes there: upwards one sees the back, leftwards the figure is mirrored.
Direction Facing(Vec2 offset);

// The legs. While they are switched off the dispatcher has no work for their owner.
class AIHuman {
  public:
    void Init(Object& host) { walker = host.Add<Walker>(); }
    bool IsEnable() const { return walker->Enabled(); }
    void Enable(bool on) { walker->SetEnabled(on); }
    void Play(bool on);
    void SetSpeed(float newSpeed);
    void SetDestination(Vec2 end);
    void ResetPath() { walker->Stop(); }
    void Place(Vec2 at) { walker->Teleport(at); }
    bool Walking() const { return walker->Walking(); }
    Vec2 DesiredVelocity() const { return walker->Heading(); }  // of length 1, or 0

  private:
    Walker* walker = nullptr;
    float speed = 1;
    bool paused = false;
};

// Walks somewhere and then does what was asked, wanders about, sleeps. What is to be done on arrival is done
// once, and never after a Cancel: it belongs to the job that led there.
class MoveHuman : public Owner {
  public:
    explicit MoveHuman(Human& human) : human(human) {}

    void Move(Object& newTarget, Callback<> whenThere);  // follows it
    void Move(Vec2 newEnd, Callback<> whenThere);
    void Cancel();  // stays here
    void Stop();    // until Resume
    void Resume();
    void Idle(std::optional<Vec2> lookAt = {});
    void Walk();  // to some place near by, to sleep there
    void Sleep();
    void WakeUp();
    bool IsMove() const { return tick.IsRuning(); }
    Vec2 Goal() const;                          // where the walk ends
    void SetChange(bool on) { isChange = on; }  // a turn is shown: no steps meanwhile

  private:
    void Start(Callback<> whenThere);
    void Tick();
    Routine Wander();

    Human& human;
    TickData tick{TimerType::Update, 0, {this, &MoveHuman::Tick}};
    Vec2 end;
    Ref<Object> target;
    Callback<> complete;
    bool underWay = false, isChange = false;
    RoutineHandle wandering;
};

// Notices areas of the floor by how their names begin.
class ColliderHuman : public Owner {
  public:
    bool IsInside() const { return inside; }  // the restaurant

    void Init(Object& host);
    void Enable(bool on) { body->SetEnabled(on); }
    bool Enabled() const { return body->Enabled(); }
    void RegisterTrigger(const std::string& name, Callback<> action);  // an equal one only once
    void RemoveTrigger(const std::string& name, const Callback<>& action);

  private:
    void OnEnter(Object& area);
    void OnLeave(Object& area);
    Body* body = nullptr;
    bool inside = false;
    std::vector<std::pair<std::string, Callback<>>> triggers;
};

// Everybody hurries while the restaurant is sped up.
class SpeedUpHuman {
  public:
    explicit SpeedUpHuman(Human& human) : human(human) {}
    void Check();

  private:
    Human& human;
};

class Human : public Component {
  public:
    HumanData Data;
    HumanSave* Save = nullptr;  // of workers
    AIHuman Ai;
    AnimationHuman Anim;
    MoveHuman Move{*this};
    ChatHuman Chat{*this};
    ColliderHuman Cl;
    SpeedUpHuman SpeedUp{*this};
    Object* Content = nullptr;  // the figure
    Object* Canvas = nullptr;   // what floats over the figure, in pixels around its feet

    virtual void Set(const InitHumanData& init = {});
    virtual void Run();
    virtual void CalculatorSpeed() = 0;
    virtual void InitData(const InitHumanData& init);
    virtual void ForceDestroy();  // leaves the floor for good
    virtual void Resume();
    virtual void Stop();  // everything, until Resume
    virtual void Set(HumanStatus status, Direction direction);
    virtual void Flip(Direction direction);
    virtual void TelePort(Vec2 position);
    void ApplySpeed();

  protected:
    void OnCreate() override;
    void OnDisable() override;  // no longer found by the dispatcher

  private:
    void OnChangeStat(Stat stat);
};
