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
    explicit OutSide(OutSideType type) : OutSide(type, "Vehicle/" + std::string(EnumName(type)), 6) {}
    void Set(Vec2 newEnd);

  protected:
    OutSide(OutSideType type, std::string figure, int skins)
        : type(type), figure(std::move(figure)), skins(skins) {}
    void OnCreate() override;

  private:
    void Move();
    OutSideType type;
    std::string figure;
    int skins;  // that it comes in
    const OutSideEntity* entity = nullptr;
    Vec2 end;
    AnimationHuman anim;
    TickData tick{TimerType::Update, 0, {this, &OutSide::Move}};
};

class Boat : public OutSide {
  public:
    Boat() : OutSide(OutSideType::Boat, "Vehicle/Boat", 2) {}
};

class BoatVN : public OutSide {
  public:
    BoatVN() : OutSide(OutSideType::BoatVN, "Vehicle/BoatVN", 3) {}
};

// Looks like a guest, and walks past.
class NewCustomer : public OutSide {
  public:
    explicit NewCustomer(OutSideType type);
};
