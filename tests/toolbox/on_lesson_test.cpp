/*
 * Checks that the OnLesson components pass their callbacks on to the Tutorials that is set. The
 * fake writes down each registration and runs the callback at once, so a single string shows what
 * was registered, with which numbers and in what order.
 */
#include "toolbox/on_lesson.h"

#include <gtest/gtest.h>

#include "platform/world/engine.h"

namespace {
// Tells what is registered by running it.
struct FakeLessons : Tutorials {
    void RegisterInit(int tut, Callback<> then) override { Run("init", tut, then); }
    void RegisterNext(int tut, int step, Callback<> then) override { Run("step", tut * 10 + step, then); }
    void RegisterComplete(int tut, Callback<> then) override { Run("end", tut, then); }
    bool IsComplete(int tut) const override { return tut == 7; }
    void Run(const std::string& what, int number, const Callback<>& then) {
        Told += what + std::to_string(number);
        then();
    }
    std::string Told;
};
}  // namespace

TEST(OnLesson, ObjectsTakePart) {
    Engine::Reset();
    FakeLessons lessons;
    Tutorials::Set(&lessons);
    Object* object = Object::New("object");
    auto say = [&](const char* what) {
        return Callback<>(object, [&lessons, what] { lessons.Told += std::string(what) + " "; });
    };
    object->Add<OnLesson::Init>(std::vector<OnLesson::Event>{{1, say("a")}});
    object->Add<OnLesson::NextStep>(std::vector<OnLesson::StepEvent>{{1, 2, say("b")}});
    // The fake calls only 7 complete, so 7 gives "known" and 8 gives "new". The event for 8 comes
    // after both.
    object->Add<OnLesson::Complete>(
        std::vector<OnLesson::State>{{7, say("known"), say("new")}, {8, say("known"), say("new")}},
        std::vector<OnLesson::Event>{{8, say("c")}});
    EXPECT_EQ(lessons.Told, "init1a step12b known new end8c ");
    // The fake is a local of this test, so it is taken out before it goes.
    Tutorials::Set(nullptr);
    Engine::Reset();
}
