#pragma once
// Brings the guests of a restaurant without a street. Once it has landed its places open one after the other;
// when all its guests are back it flies off, and lands again a little later.
#include "platform/drawing/visual.h"
#include "platform/world/clips.h"
#include "restaurant/floor/places.h"

class Shuttle : public Visual, public IShuttle {
  public:
    std::string Direction = "L";
    Color Stripe;
    std::vector<PositionShuttle*> Positions;

    void CheckRemove() override;
    void Draw(Painter& painter) override;
    std::string Says() const override { return label; }

  protected:
    void OnCreate() override;
    void OnStart() override;

  private:
    void Play(const std::string& clip, bool loop = false);
    void Land();
    void OnComplete(const std::string& clip);
    Routine Active();
    Routine ReRegister();
    void Count(size_t back);
    bool Is(const std::string& clip) const { return clip == playing; }

    ClipPlayer* player = nullptr;
    std::string playing, label;  // the clip without its direction
    double since = 0;
    bool away = true;
};
