#pragma once
// The crew runs through the kitchen, and the hats wait on a shelf; the sixth is a top hat.
#include "app/blocks/show_time.h"
#include "platform/screen/widgets.h"

class UIHatScene : public Widget {
  public:
    enum class State { Ready, On, Rests };
    // So many hats of this round are taken. `minutes`: how long the sixth lasts.
    void Set(State newState, int newTaken, int newMinutes, std::string newSentence);
    void Begin() { age.Begin(); }  // hats that are on drop onto the heads
    void Draw(Painter& painter) override;
    std::string Says() const override { return sentence; }
    bool Facts = false;  // what a hat does covers the shelf

  protected:
    void OnFrame() override { age.Tick(); }

  private:
    static void DrawKitchen(Painter& painter);
    static void DrawResting(Painter& painter);
    void DrawCrew(Painter& painter) const;
    void DrawSentence(Painter& painter) const;
    void DrawShelf(Painter& painter) const;
    State state{};
    int taken = 0, minutes = 0;
    std::string sentence;
    ShowTime age;
};
