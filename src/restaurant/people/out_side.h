#pragma once
// The traffic in the street: cars, passers-by and boats. They cross the picture and touch nothing.
#include <deque>
#include <vector>

#include "core/timer.h"
#include "platform/world/object.h"
#include "restaurant/people/animation_human.h"
#include "tables/world_rows.h"

// Where some kinds come from, one every so often.
struct OutSideData {
    float Delay = 0;  // seconds
    std::vector<OutSideType> Types;
    std::vector<Vec2> Spawns;
};
MEMBERS(OutSideData, Delay, Types, Spawns)

// Sends those that the map's row allows.
class OutSideManager : public Component {
  public:
    std::vector<OutSideData> Spawns;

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
    void Set(Vec2 newEnd);  // in any look

  protected:
    void OnCreate() override;

  private:
    void Move();
    OutSideType type;
    const OutSideEntity* entity = nullptr;
    Vec2 end;
    AnimationHuman anim;
    TickData tick{TimerType::Update, 0, {this, &OutSide::Move}};
};
