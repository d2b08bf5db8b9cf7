#pragma once
// What somebody takes from the restaurant for a while: better stats, workers, extra hands, a place to show
// something. All of it goes back at once when the loan ends, the latest first, and nothing that was started
// for it goes on.
//
//     loan.Stat(Stat::MachineSpeed, 0.5f);
//     loan.Aside(worker, [this] { Play(); });
//     loan.Start(Volleys());
//     ...
//     loan.Return();
#include <functional>
#include <string>
#include <vector>

#include "core/enums.h"
#include "platform/world/object.h"
#include "platform/world/routine.h"

class Worker;

class Loan {
  public:
    void Stat(::Stat stat, float value);
    // Something to see; it may go earlier by itself.
    Object& Show(Object* effect);
    // Takes no jobs, leaps to where everybody looks, and does this there. Free ends it earlier.
    void Aside(Worker& worker, std::function<void()> there = {});
    void Free(Worker& worker);
    // One more to work here, who looks like "Pet/<look>".
    Worker* Pet(HumanType type, const std::string& look, Vec2 at);
    void Silence();                         // nobody makes small talk
    void Also(std::function<void()> back);  // whatever else has to be taken back

    RoutineHandle Start(Routine routine, Segment segment = Segment::Update);
    // A callback that does nothing once the loan has ended.
    template <class... Args, class Step>
    Callback<Args...> Then(Step step) const {
        return Callback<Args...>(life.get(), std::move(step));
    }

    void Return();

  private:
    Routine Leave(Ref<Worker> worker, std::function<void()> there);

    std::unique_ptr<Owner> life = std::make_unique<Owner>();
    std::vector<std::function<void()>> backs;
    std::vector<Ref<Worker>> borrowed;
};
