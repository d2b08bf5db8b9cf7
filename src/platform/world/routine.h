#pragma once
// Sequences that wait. A routine is a member or free function with parameters by value, never a lambda with
// captures, which would die before it:
//
//     Routine Door::Open() {
//         sound->Play();
//         co_yield Seconds(0.5);     // on the clock of its segment
//         co_yield NextFrame();      // or EndOfFrame()
//         bool paid = co_await ad;   // an Answer<bool> given from outside
//         co_await Routines::StartFor(this, Shut());         // until that one has ended
//         co_await Until([door] { return !door->Busy(); });  // looks at every pass
//     }
//     Routines::StartFor(this, Open());
//
// Starting runs the first step at once. It ends with its owner. Killing a waiting routine destroys its frame
// at once; a running one, which may have killed itself, ends at its next wait. What a routine throws is
// logged and ends it alone.
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <source_location>
#include <utility>
#include <vector>

#include "platform/describe.h"
#include "platform/owner.h"

ENUM(Segment,
     Update,  // every frame, game time
     Late,    // every frame after all else, game time
     Fixed,   // every fixed step
     Real,    // every frame, real time
     Slow)    // seven times a second, real time

struct Pause {
    enum class Until { Time, NextPass, EndOfFrame, Answer } What;
    double Seconds = 0;
};
inline Pause Seconds(double seconds) {
    return {Pause::Until::Time, seconds};
}
inline Pause NextFrame() {
    return {Pause::Until::NextPass};
}
inline Pause EndOfFrame() {
    return {Pause::Until::EndOfFrame};
}

// An answer that comes later, once, from outside; may be awaited by many and given before anyone waits.
template <class T>
class Answer {
  public:
    void Give(T value) const {
        if (!Given()) *given = std::move(value);
    }
    bool Given() const { return given->has_value(); }
    const T& Value() const { return **given; }

  private:
    std::shared_ptr<std::optional<T>> given = std::make_shared<std::optional<T>>();
};

struct Until {
    std::function<bool()> Holds;
};

// Knows a started routine; does not keep it alive.
class RoutineHandle {
  public:
    bool Alive() const;
    bool Failed() const;  // ended by an error
    void Kill();
    void Pause();
    void Resume();

  private:
    friend class Routines;
    struct State;
    std::shared_ptr<State> state;
};

class Routine {
  public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, {})) {}
    ~Routine() {
        if (handle) handle.destroy();
    }
    Handle Release() { return std::exchange(handle, {}); }

    struct promise_type {
        Pause Waiting{Pause::Until::NextPass};
        std::function<bool()> Answered;  // while it waits for an answer
        std::exception_ptr Failure;

        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        std::suspend_always yield_value(Pause pause) {
            Waiting = pause;
            return {};
        }
        void return_void() {}
        void unhandled_exception() { Failure = std::current_exception(); }

        template <class T>
        auto await_transform(Answer<T> answer) {
            struct Awaiter {
                Answer<T> Awaited;
                promise_type& Promise;
                bool await_ready() const { return Awaited.Given(); }
                void await_suspend(Handle) {
                    Promise.Waiting = {Pause::Until::Answer};
                    Promise.Answered = [answer = Awaited] { return answer.Given(); };
                }
                T await_resume() const { return Awaited.Value(); }
            };
            return Awaiter{std::move(answer), *this};
        }
        auto await_transform(Until until) {
            struct Awaiter {
                Until Awaited;
                promise_type& Promise;
                bool await_ready() const { return Awaited.Holds(); }
                void await_suspend(Handle) {
                    Promise.Waiting = {Pause::Until::Answer};
                    Promise.Answered = std::move(Awaited.Holds);
                }
                void await_resume() const {}
            };
            return Awaiter{std::move(until), *this};
        }
        auto await_transform(RoutineHandle other) {
            return await_transform(::Until{[other] { return !other.Alive(); }});
        }
    };

  private:
    explicit Routine(Handle handle) : handle(handle) {}
    Handle handle;
};

class Routines {
    using From = std::source_location;

  public:
    static RoutineHandle StartFor(const Owner* owner, Routine routine, Segment segment = Segment::Update,
                                  From from = From::current());

    // Called by the frame loop alone.
    static void Run(Segment segment);
    static void RunEndOfFrame();
    static void DropDead();  // whose owner is gone
    static void Clear();

  private:
    static std::vector<std::shared_ptr<RoutineHandle::State>>& Of(Segment segment);
    template <class Visit>
    static void ForEach(Visit visit);
};
