#pragma once
// What stands at an open cooking spot and shows whether somebody cooks there. What differs by dish is told by
// its StationStyle.
#include "platform/drawing/particles.h"
#include "platform/world/clips.h"
#include "restaurant/floor/places.h"
#include "restaurant/stations/station_style.h"

class Machine : public Visual {
  public:
    virtual void Set(PositionCook* newCook);
    virtual void Idle();
    virtual void Atk();  // cooks
    virtual void Complete();
    void Unlock(bool force);  // force: as it was stored, without any show

    void Draw(Painter& painter) override;

  protected:
    void Play(const std::string& clip, bool loop = true) { player->Play(clip, loop); }
    Object* Effect(const ParticleRule& rule);  // over it, still switched off
    PositionCook* cook = nullptr;
    const StationStyle* style = nullptr;
    ClipPlayer* player = nullptr;

  private:
    void OnChangeStat(Stat stat);
};

// Walks about with its spot.
class Animal : public Machine {
  public:
    void Set(PositionCook* newCook) override;
    void Idle() override;
    void Atk() override;
    void Move();
    void Stop();
    void SetDirection(float x);
    void Draw(Painter& painter) override;

  private:
    PositionCookA* legs = nullptr;
};
