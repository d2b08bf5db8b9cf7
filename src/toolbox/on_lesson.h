#pragma once
// What an object does in a lesson, said where the object is made:
//
//     bin->Add<OnLesson::Init>(std::vector<OnLesson::Event>{{Lesson::Shop, {bin, &Bin::Open}}});
#include <vector>

#include "core/tutorials.h"

namespace OnLesson {
struct Event {
    int Tut;
    Callback<> Then;
};

class Init : public Component {
  public:
    explicit Init(std::vector<Event> events) : events(std::move(events)) {}

  protected:
    void OnCreate() override {
        for (const Event& event : events) Tutorials::S().RegisterInit(event.Tut, event.Then);
    }

  private:
    std::vector<Event> events;
};

struct StepEvent {
    int Tut, Step;
    Callback<> Then;
};

class NextStep : public Component {
  public:
    explicit NextStep(std::vector<StepEvent> events) : events(std::move(events)) {}

  protected:
    void OnCreate() override {
        for (const StepEvent& event : events) Tutorials::S().RegisterNext(event.Tut, event.Step, event.Then);
    }

  private:
    std::vector<StepEvent> events;
};

// Calls one of the two at once, by whether the lesson is done already.
struct State {
    int Tut;
    Callback<> Complete, UnComplete;
};

class Complete : public Component {
  public:
    Complete(std::vector<State> states, std::vector<Event> events)
        : states(std::move(states)), events(std::move(events)) {}

  protected:
    void OnCreate() override {
        for (const State& state : states)
            Tutorials::S().IsComplete(state.Tut) ? state.Complete() : state.UnComplete();
        for (const Event& event : events) Tutorials::S().RegisterComplete(event.Tut, event.Then);
    }

  private:
    std::vector<State> states;
    std::vector<Event> events;
};
}  // namespace OnLesson
