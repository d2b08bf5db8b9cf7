#pragma once
// A special who helps for a while: shows how much time is left, goes when it is up and the work is done, and
// may offer to stay.
#include "core/game_event.h"
#include "core/timer.h"
#include "platform/drawing/visual.h"
#include "platform/world/routine.h"

class Worker;

class HelperHuman : public Visual {
  public:
    HelperHuman(Worker& worker, Callback<> left) : worker(worker), left(std::move(left)) {}
    void Active();  // the player takes the offer

    void Draw(Painter& painter) override;
    std::string Says() const override { return invites ? "stay?" : ""; }

  protected:
    void OnCreate() override;

  private:
    Routine Stay();
    void Leave();
    float Part() const;  // of the time that is left
    Worker& worker;
    Callback<> left;
    bool invites = false;
};

// Shows the player a helper's offer to stay. Gets what to do if the helper leaves after all.
inline GameEvent<Callback<>> evtHelperOffers;
