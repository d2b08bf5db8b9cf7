/*
 * Runs coroutines in one list per segment. StartFor wraps the coroutine in a State, lists it and
 * makes the first step; later Run resumes whatever is Due, and RunEndOfFrame those that wait for
 * the end of the frame. The list and the handles share the State, so a handle outlasts its
 * routine: an empty Frame means it has ended, and the next Run of its segment drops the entry.
 */
#include "platform/world/routine.h"

#include <string>

#include "platform/log.h"
#include "platform/world/time.h"

struct RoutineHandle::State {
    Routine::Handle Frame;
    ::Segment Segment;
    // Turns false when the owner is gone, so Dead needs no pointer to the owner.
    std::shared_ptr<bool> Owner;
    const char* From;

    double WakeAt = 0;
    int WaitsSince = 0;  // the frame
    bool Running = false, Killed = false, Paused = false, Failed = false;

    bool Dead() const { return Killed || !*Owner; }
    void Kill() {
        Killed = true;
        // A coroutine can't be destroyed while it runs; Step calls Kill again once it has
        // suspended.
        if (Running) return;
        // What stands in the frame may look at this routine while it goes.
        if (auto frame = std::exchange(Frame, {})) frame.destroy();
    }
    double Clock() const {
        switch (Segment) {
            case ::Segment::Fixed:
                return Time::Fixed();
            case ::Segment::Real:
            case ::Segment::Slow:
                return Time::Real();
            default:
                return Time::Now();
        }
    }
    bool EndsFrame() const { return Frame && Frame.promise().Waiting.What == Pause::Until::EndOfFrame; }
    bool Due() {
        switch (Frame.promise().Waiting.What) {
            case Pause::Until::Time:
                return Clock() >= WakeAt;
            case Pause::Until::NextPass:
                // Fixed steps may come several times in a frame, so there each pass counts.
                // Elsewhere the frame must have changed: a Late routine started during Update in
                // frame 10 goes on in frame 11, not in the Late pass of frame 10.
                return Segment == ::Segment::Fixed || WaitsSince != Time::FrameCount();
            case Pause::Until::Answer:
                return Answered();
            default:
                return false;
        }
    }
    bool Answered() {
        try {
            return Frame.promise().Answered();
        } catch (...) {
            Log::Caught(std::string("A wait in ") + From);
            Failed = true;
            // A condition that throws would throw again at each pass, so its routine ends here.
            Kill();
            return false;
        }
    }
    void Step() {
        Running = true;
        Frame.resume();
        Running = false;
        if (Frame.promise().Failure) {
            Failed = true;
            try {
                std::rethrow_exception(Frame.promise().Failure);
            } catch (...) {
                Log::Caught(std::string("A routine of ") + From);
            }
        }
        if (Frame.done() || Dead()) return Kill();
        constexpr double slack = 1e-6;  // sums of frames fall a little short of whole seconds
        // Counted from the clock at this step: Seconds(0.5) at 2.0 wakes at 2.499999.
        WakeAt = Clock() + Frame.promise().Waiting.Seconds - slack;
        WaitsSince = Time::FrameCount();
    }
};

bool RoutineHandle::Alive() const {
    return state && state->Frame && !state->Dead();
}

bool RoutineHandle::Failed() const {
    return state && state->Failed;
}

void RoutineHandle::Kill() {
    // The copy keeps the State while its frame is destroyed, since this very handle may lie in
    // that frame.
    if (auto routine = state) routine->Kill();
}

// A pause keeps what was left to wait.
void RoutineHandle::Pause() {
    // With the clock at 10 and WakeAt at 12, WakeAt holds 2 while paused; resumed at 50, it
    // becomes 52. The exchange makes a second Pause or Resume harmless to that sum.
    if (state && !std::exchange(state->Paused, true)) state->WakeAt -= state->Clock();
}

void RoutineHandle::Resume() {
    if (state && std::exchange(state->Paused, false)) state->WakeAt += state->Clock();
}

std::vector<std::shared_ptr<RoutineHandle::State>>& Routines::Of(Segment segment) {
    static std::vector<std::shared_ptr<RoutineHandle::State>> all[EnumCount<Segment>];
    return all[static_cast<size_t>(segment)];
}

template <class Visit>
void Routines::ForEach(Visit visit) {
    for (Segment segment : EnumValues<Segment>()) {
        auto& all = Of(segment);
        // Destroying a frame may start routines. The size is read anew to reach them too, and the
        // copied pointer holds if the list grows.
        for (size_t i = 0; i < all.size(); i++) visit(*std::shared_ptr(all[i]));
    }
}

RoutineHandle Routines::StartFor(const Owner* owner, Routine routine, Segment segment, From from) {
    auto state = std::make_shared<RoutineHandle::State>(routine.Release(), segment, owner->Mark(),
                                                        from.function_name());
    RoutineHandle handle;
    handle.state = state;
    // Listed before the first step, so it stands ahead of those that step starts in the same
    // segment.
    Of(segment).push_back(state);
    state->Step();
    return handle;
}

void Routines::Run(Segment segment) {
    auto& all = Of(segment);
    // Those started meanwhile have made their first step and wait for the next pass.
    for (size_t i = 0, count = all.size(); i < count; i++) {
        // Refers to the State, not to its slot in the list, which may move when a step starts
        // another routine.
        RoutineHandle::State& routine = *all[i];
        if (!routine.Frame || routine.Running || routine.Paused) continue;
        if (routine.Dead())
            routine.Kill();
        else if (routine.Due())
            std::shared_ptr(all[i])->Step();
    }
    // Only after the loop, so that the indices hold during it.
    std::erase_if(all, [](const auto& routine) { return !routine->Frame; });
}

void Routines::RunEndOfFrame() {
    std::vector<std::shared_ptr<RoutineHandle::State>> due;
    for (Segment segment : EnumValues<Segment>())
        for (auto& routine : Of(segment))
            if (routine->EndsFrame()) due.push_back(routine);
    // Gathered beforehand, so one that waits for the end of the frame again runs once per frame.
    // Asked again here, as an earlier one may have killed or paused it.
    for (auto& routine : due)
        if (routine->EndsFrame() && !routine->Paused && !routine->Dead()) routine->Step();
}

// Reaches paused routines too, which Run passes over before it looks at their owner.
void Routines::DropDead() {
    ForEach([](auto& routine) {
        if (routine.Dead()) routine.Kill();
    });
}

void Routines::Clear() {
    ForEach([](auto& routine) { routine.Kill(); });
}
