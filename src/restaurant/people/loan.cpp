/*
 * Each change is made at once and its undoing is pushed as a closure onto one list, which Return
 * runs from the last to the first. Routines are started for the current owner object, so replacing
 * that object ends them before anything is undone. Workers set aside are kept in a list of their
 * own, because Free can hand back one of them early.
 */
#include "restaurant/people/loan.h"

#include <algorithm>

#include "core/observer.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/worker.h"

void Loan::Stat(::Stat stat, float value) {
    PostEvent<EventID::AddStat>(StatData{stat, value});
    Also([stat, value] { PostEvent<EventID::RemoveStat>(StatData{stat, value}); });
}

Object& Loan::Show(Object* effect) {
    Also([effect = Ref<Object>(effect)] {
        if (effect) effect->Destroy();
    });
    return *effect;
}

void Loan::Aside(Worker& worker, std::function<void()> there) {
    worker.WorkerData.Listener = false;
    worker.Interrupt();
    worker.Move.WakeUp();
    borrowed.emplace_back(&worker);
    if (there) Start(Leave(&worker, std::move(there)));
}

Routine Loan::Leave(Ref<Worker> worker, std::function<void()> there) {
    worker->TakeStage();
    // As long as the tween in Worker::LeapTo, so what follows starts on landing.
    co_yield Seconds(Worker::Leap);
    if (!worker) co_return;
    worker->Move.Idle();
    there();
}

void Loan::Free(Worker& worker) {
    // Somebody who was not borrowed, or was freed already, is left alone, so a second Free changes
    // nothing.
    if (!std::erase_if(borrowed, [&](const Ref<Worker>& one) { return one == &worker; })) return;
    worker.Interrupt();  // jobs that were given meanwhile
    worker.WorkerData.Listener = true;
    worker.Free();
}

Worker* Loan::Pet(HumanType type, const std::string& look, Vec2 at) {
    Worker* pet = HumanManager::S()->Pet(type);
    pet->Pet(look);
    pet->TelePort(at);
    Also([pet = Ref<Worker>(pet)] {
        if (pet) pet->ForceDestroy();
    });
    return pet;
}

void Loan::Silence() {
    Registry::Humans.StopChat();
    Also([] { Registry::Humans.ResumeChat(); });
}

void Loan::Also(std::function<void()> back) {
    backs.push_back(std::move(back));
}

RoutineHandle Loan::Start(Routine routine, Segment segment) {
    return Routines::StartFor(life.get(), std::move(routine), segment);
}

void Loan::Return() {
    life = std::make_unique<Owner>();
    for (auto last = std::exchange(backs, {}); !last.empty(); last.pop_back()) last.back()();
    // Walks a copy, since Free erases from borrowed.
    for (const Ref<Worker>& worker : std::vector(borrowed))
        if (worker) Free(*worker);
    borrowed.clear();
}
