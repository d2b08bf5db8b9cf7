#pragma once
// Walking on the floor of the restaurant, in units of the world. A path is found once and its corners are
// followed: nobody overshoots, and everybody arrives.
#include <optional>
#include <vector>

#include "platform/world/object.h"

namespace Floor {
// Sets where one can walk, and what stands in the way; walkers keep their radius away from both edges.
void Build(const std::vector<Rect>& walkable, const std::vector<Rect>& obstacles, float radius = 0.2f);
void Clear();  // without a floor all go straight
std::optional<Vec2> Nearest(Vec2 point, float within = 0.5f);
// The corners on the way; the last one is the destination itself, also when it lies off the floor.
std::vector<Vec2> Path(Vec2 from, Vec2 to);
}  // namespace Floor

// Moves its object. Switched off it stands still and forgets its way.
class Walker final : public Component {
  public:
    float Speed = 1;  // units a second of game time; 0: waits and keeps its way

    void GoTo(Vec2 destination, Callback<> arrived = {});  // told at the next frame even when already there
    void Stop();                                           // forgets its way; nobody is told
    void Teleport(Vec2 place);                             // and stops
    bool Walking() const { return !path.empty(); }
    Vec2 Heading() const;  // of length 1; 0 while it stands

    static void Frame();  // called by the frame loop alone

  protected:
    void OnEnable() override;
    void OnDisable() override;

  private:
    void Step(float distance);
    std::vector<Vec2> path;
    size_t next = 0;  // corner
    Callback<> arrived;
};

// A place on the floor, around its object's. Bodies that come in are told, and so is the area.
class Area final : public Component {
  public:
    explicit Area(Vec2 size = {1, 1}) : Size(size) {}
    Vec2 Size;  // units
    std::vector<Callback<Object&>> OnEnter, OnLeave;

    bool Contains(Vec2 point) const;
    Vec2 RandomPoint() const;

    static void Fixed();  // called by the frame loop alone

  protected:
    void OnEnable() override;
    void OnDisable() override;
};

// Put on what should be noticed by areas.
class Body final : public Component {
  public:
    std::vector<Callback<Object&>> OnEnter, OnLeave;  // the area's object

  protected:
    void OnEnable() override;
    void OnDisable() override;

  private:
    friend class Area;
    std::vector<Ref<Area>> inside;
};
