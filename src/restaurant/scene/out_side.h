#pragma once
// The traffic in the street: cars, passers-by and boats. They cross the picture and touch nothing.
#include <deque>
#include <string>
#include <vector>

#include "core/timer.h"
#include "platform/object.h"
#include "restaurant/agents/animation_human.h"
#include "tables/world_rows.h"

// Where some kinds come from, one every so often.
struct OutSideData {
    float Delay = 0;  // seconds
    std::vector<OutSideType> Types;
    std::vector<Vec2> Spawns;
};
MEMBERS(OutSideData, Delay, Types, Spawns)

class OutSideManager : public Component {
  public:
    std::vector<OutSideData> Spawns;
    static void OfferTemplates();

  protected:
    void OnCreate() override;

  private:
    void OnStartGameSuccess();
    void Spawn(const OutSideData& group);
    std::deque<TickData> ticks;
};

// Goes straight to the other side, and is gone.
class OutSide : public Component {
  public:
    explicit OutSide(OutSideType type) : type(type) {}
    virtual void Set(Vec2 newEnd);

  protected:
    void OnCreate() override;
    virtual void Flip(bool left) = 0;

  private:
    void Move();
    OutSideType type;
    const OutSideEntity* entity = nullptr;
    Vec2 end;
    TickData tick{TimerType::Update, 0, {this, &OutSide::Move}};
};

// On wheels or on the water, in one of several looks.
class Ride : public OutSide {
  public:
    Ride(OutSideType type, std::vector<std::string> looks) : OutSide(type), looks(std::move(looks)) {}
    void Set(Vec2 newEnd) override;

  protected:
    void OnCreate() override;
    void Flip(bool left) override;

  private:
    std::vector<std::string> looks;
    class RideVisual* picture = nullptr;
};

class NewCustomer : public OutSide {
  public:
    using OutSide::OutSide;
    void Set(Vec2 newEnd) override;

  protected:
    void OnCreate() override;
    void Flip(bool left) override { anim.Person().Pose.Left = left; }

  private:
    AnimationHuman anim;
};
