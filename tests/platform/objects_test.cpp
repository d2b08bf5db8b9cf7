/*
 * Tests the world of objects: the callbacks of components, scenes, templates, routines and tweens.
 * Nearly all tests work through one shared text, to which witnesses, routines and listeners append
 * a short word when they are called; comparing it shows what was called and in which order. The
 * tests move time on with Engine::Step for one frame or Driver::Pass for a span of seconds. The
 * fixture resets the engine before and after each test, so no object passes from one to the next.
 */
#include <gtest/gtest.h>

#include <thread>

#include "platform/devices/display.h"
#include "platform/devices/driver.h"
#include "platform/log.h"
#include "platform/random.h"
#include "platform/resource_manager.h"
#include "platform/world/engine.h"
#include "platform/world/routine.h"
#include "platform/world/scenes.h"
#include "platform/world/templates.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"

namespace {
std::string heard;
// Hands out the text and empties it, so each comparison covers what came since the last one. Tests
// also call it just to drop what does not matter.
std::string Heard() {
    return std::exchange(heard, {});
}

// Writes down what it hears, and may act on it.
struct Witness : Component {
    explicit Witness(std::string name, std::function<void(char)> act = {}, int order = 0)
        : Name(std::move(name)), Act(std::move(act)), Order(order) {}
    std::string Name;
    std::function<void(char)> Act;
    int Order;

    int StartOrder() const override { return Order; }
    void Hear(char what) {
        // Written before Act, so the callback is on record even if Act throws or destroys the
        // component.
        heard += Name + what + " ";
        if (Act) Act(what);
    }
    void OnCreate() override { Hear('c'); }
    void OnEnable() override { Hear('e'); }
    void OnStart() override { Hear('s'); }
    void OnFrame() override { Hear('f'); }
    void OnDisable() override { Hear('d'); }
    void OnDestroy() override { Hear('x'); }
};

struct Objects : testing::Test {
    Objects() {
        Engine::Reset();
        Log::ClearErrors();
        // Comes after the reset, since objects destroyed there may still write.
        heard.clear();
    }
    ~Objects() override { Engine::Reset(); }

    static Witness* Add(std::string name, std::function<void(char)> act = {}, Object* parent = nullptr) {
        return Object::New(name, parent)->Add<Witness>(name, std::move(act));
    }
    static void LoadScene(std::function<void(Object&)> build) {
        // Every name but "none" gives the same scene, so loading "next" builds it afresh. A load
        // takes effect in the next step, which also brings the first start and frame.
        Scenes::SetSource([build = std::move(build)](const std::string& name) {
            return name == "none" ? nullptr
                                  : std::make_unique<Scenes::Source>(Scenes::Source{nullptr, build});
        });
        Scenes::Load("map");
        Engine::Step();
    }
};
struct RoutineTest : Objects {
    Owner owner;
};

// Does anything to anyone in each of its callbacks, and checks that these come in a sound order.
struct Rascal : Component {
    // Refs turn empty when their object dies, but stay in the list, so a pick can give null.
    static inline std::vector<Ref<Object>> All;
    static inline int Created = 0, Enabled = 0;
    static void Mischief() {
        // A deed can set off callbacks that call Mischief again; if every call did something, one
        // deed would lead straight to the next.
        if (All.empty() || !Random::Chance(0.3)) return;
        auto any = [] { return Random::Pick(All)->Get(); };
        Object* object = any();
        if (!object) return;
        switch (Random::IntBelow(0, 14)) {
            case 0:
                return object->Destroy();
            case 1:
            case 2:
                return object->SetActive(!object->ActiveSelf());
            case 3:
                // The new parent may be null, the object itself or one of its own children;
                // SetParent has to cope with each.
                return object->SetParent(any());
            case 4:
                if (auto* rascal = object->Get<Rascal>()) object->Remove(rascal);
                return;
            case 5:
                // The count Enabled hides the component's function of that name, hence the
                // qualified call.
                if (auto* rascal = object->Get<Rascal>()) rascal->SetEnabled(!rascal->Component::Enabled());
                return;
            case 6:
                Routines::StartFor(object, Wander(object),
                                   Random::Chance(0.5) ? Segment::Update : Segment::Fixed);
                return;
            case 7:
                if (Random::Chance(0.05)) Scenes::Load("map");
                return;
            default:
                // Numbers without a case of their own make new objects. All keeps the dead ones
                // too, so 3000 limits how many are made for a seed, not how many live.
                if (All.size() < 3000) Make(Random::Chance(0.5) ? nullptr : object);
        }
    }
    static void Make(Object* parent) {
        Object* object = Object::New("rascal", parent);
        // Listed before the component is added, so that the mischief in OnCreate can already hit
        // this very object.
        All.emplace_back(object);
        object->Add<Rascal>();
    }
    // The Ref is copied into the coroutine and turns empty with the object, which ends the loop.
    static Routine Wander(Ref<Object> object) {
        while (object) {
            Mischief();
            co_yield NextFrame();
        }
    }

    bool Started = false;
    // The count changes before the mischief in each callback, because that may run further
    // callbacks or end this component.
    void OnCreate() override { Created++, Mischief(); }
    void OnEnable() override { Enabled++, Mischief(); }
    void OnStart() override {
        // A second start of the same component would find Started already true.
        EXPECT_FALSE(std::exchange(Started, true));
        Mischief();
    }
    void OnFrame() override {
        EXPECT_TRUE(Started && Working() && Host().ActiveInScene());
        Mischief();
    }
    void OnDisable() override {
        EXPECT_TRUE(Alive());
        Enabled--, Mischief();
    }
    void OnDestroy() override { Created--, Mischief(); }
};

Routine Write(std::string name, int times, Pause pause) {
    // Its destructor runs when the coroutine's frame goes, whether the loop has ended or the
    // routine was stopped, so "a! " in the text marks the end of routine a.
    struct Farewell {
        std::string Name;
        ~Farewell() { heard += Name + "! "; }
    } farewell{name};
    for (int i = 0; i < times; i++) {
        heard += name + std::to_string(i) + " ";
        co_yield pause;
    }
}
// Takes a pointer, since the handle exists only after StartFor has returned; the first yield
// leaves time to assign it. A routine that kills itself runs on to its next yield, so "goes on" is
// heard and "too far" is not.
Routine KillsItself(RoutineHandle* own) {
    co_yield NextFrame();
    own->Kill();
    heard += "goes on ";
    co_yield NextFrame();
    heard += "too far ";
}
Routine Fails() {
    // Yields first, so that the error comes up in a step of the engine and not within StartFor.
    co_yield NextFrame();
    throw std::runtime_error("no more eggs");
}
Routine Waits(Answer<int> answer, RoutineHandle other) {
    heard += std::to_string(co_await answer) + " ";
    co_await other;
    heard += "both ";
}
}  // namespace

TEST_F(Objects, HearTheirCallbacksInOrder) {
    LoadScene([](Object& root) {
        Object* a = Object::New("a", &root);
        a->Add<Witness>("a", nullptr, 10);
        Object::New("b", a)->Add<Witness>("b");
        Object::New("off", &root, false)->Add<Witness>("off");
    });
    // Creating and enabling go from parent to child. Starting goes by StartOrder, b with 0 before
    // a with 10, while frames keep the order of enabling. The inactive object hears nothing.
    EXPECT_EQ(Heard(), "ac ae bc be bs as af bf ");
    Scenes::FindObject("off")->SetActive(true);
    // Creating and enabling come at once with SetActive; the start waits for the next step.
    EXPECT_EQ(Heard(), "offc offe ");
    Scenes::FindObject("a")->SetActive(false);
    Engine::Step();
    EXPECT_EQ(Heard(), "ad bd offs offf ");
    Scenes::Load("next");
    Engine::Step();
    // The objects a and b were switched off before, so they hear only their end, while "off" is
    // disabled first. The new scene is built, started and given a frame within the same step.
    EXPECT_EQ(Heard(), "offd ax bx offx ac ae bc be bs as af bf ");
}

TEST_F(Objects, StartersThatComeUpLateTakeTheirPlaceBeforeTheLast) {
    LoadScene([](Object& root) {
        root.Add<Witness>("last", nullptr, 100);
        root.Add<Witness>("first", [](char what) {
            if (what == 's') Add("late");
        });
    });
    // "late" comes up while the starts are running and has order 0, so it still goes before "last"
    // with 100. The frames ignore this order.
    EXPECT_EQ(Heard(), "lastc laste firstc firste firsts latec latee lates lasts lastf firstf latef ");
}

TEST_F(Objects, DestroyedInTheMiddleOfAPass) {
    Witness* second = nullptr;
    Ref<Witness> third;
    Add("a", [&](char what) {
        if (what == 'f') second->Host().Destroy();
    });
    second = Add("b", [&](char what) {
        if (what == 'd') heard += third ? "still " : "gone ";  // references work during farewells
    });
    third = Add("c", nullptr, &second->Host());
    Add("d", [&](char what) {
        if (what == 'f') heard += third ? "still " : "gone ";
    });
    Heard();
    Engine::Step();
    // The frame of a destroys b: b and its child c are disabled at once and get no frame, and
    // references still work meanwhile. When d has its turn they are empty, though the destroy
    // callbacks come only at the end of the step.
    EXPECT_EQ(Heard(), "as bs cs ds af bd still cd df gone bx cx ");
}

TEST_F(Objects, CallbacksThatSwitchOrDestroyThemselves) {
    // Whatever a component does to itself or its parent in whichever callback, it hears a sound sequence.
    for (char when : std::string("cesfd"))
        for (int deed = 0; deed < 5; deed++) {
            Object* parent = Object::New("parent");
            // Begins inactive, so both witnesses are in place before SetActive sets off the first
            // callback.
            Object* own = Object::New("own", parent, false);
            own->Add<Witness>("w", [=](char what) {
                if (what != when) return;
                if (deed == 0) own->SetActive(false);
                if (deed == 1) own->Destroy();
                if (deed == 2) parent->Destroy();
                if (deed == 3) own->Remove(own->Get<Witness>());
                if (deed == 4) own->SetParent(nullptr);
            });
            own->Add<Witness>("v");
            Heard();
            own->SetActive(true);
            for (int i = 0; i < 3; i++) Engine::Step();
            // Destroys whatever is left, so the counts below have to balance.
            Engine::Reset();
            std::string all = Heard();
            for (std::string name : {"w", "v"}) {
                auto count = [&](char what) {
                    int found = 0;
                    for (size_t at = 0; (at = all.find(name + what, at)) != all.npos; at++) found++;
                    return found;
                };
                // Pairs are compared instead of fixed numbers, because the deed decides how often
                // a component is switched, if at all. The message gives the text, the callback and
                // the deed of the failing case.
                EXPECT_EQ(count('e'), count('d')) << all << when << deed;
                EXPECT_LE(count('s'), 1) << all << when << deed;
                EXPECT_EQ(count('c'), count('x')) << all << when << deed;
            }
        }
}

TEST_F(Objects, SurviveAnyMischief) {
    for (uint64_t seed = 0; seed < 40; seed++) {
        // A fixed seed makes the mischief repeatable; a failure prints it, and that one run can be
        // played again.
        Random::Seed(seed);
        Rascal::All.clear();
        LoadScene([](Object& root) {
            for (int i = 0; i < 20; i++) Rascal::Make(&root);
        });
        for (int i = 0; i < 30; i++) Engine::Step();
        Engine::Reset();
        // After the reset each enable must have had its disable and each create its destroy, so
        // both counts are back at 0.
        EXPECT_EQ(Rascal::Enabled, 0) << seed;
        EXPECT_EQ(Rascal::Created, 0) << seed;
    }
}

TEST_F(Objects, WhatOneThrowsStopsNoOther) {
    Add("a", [](char what) {
        if (what == 'f') throw std::runtime_error("out of flour");
    });
    Add("b");
    Engine::Step();
    EXPECT_NE(heard.find("bf"), std::string::npos);
    // The log names the type of the component that threw, along with its message.
    EXPECT_NE(Log::Errors().find("Witness failed: out of flour"), std::string_view::npos);
}

TEST_F(Objects, KeptOnesSurviveAHeldSceneChange) {
    LoadScene([](Object&) {});
    Add("kept")->Host().KeepAlive();
    Add("lost");
    Engine::Step();
    Heard();
    auto load = Scenes::Load("next", false);
    // While one load is held back, another fails at once.
    EXPECT_TRUE(Scenes::Load("another")->Failed);
    Engine::Step();
    // A held load stops at 0.9, and the old scene goes on getting its frames.
    EXPECT_FLOAT_EQ(load->Progress, 0.9f);
    EXPECT_EQ(Heard(), "keptf lostf ");
    load->AllowActivation = true;
    Engine::Step();
    EXPECT_TRUE(load->Done);
    // "lost" goes with its scene; "kept" is neither disabled nor started again.
    EXPECT_EQ(Heard(), "lostd lostx keptf ");

    auto missing = Scenes::Load("none");
    Engine::Step();
    EXPECT_TRUE(missing->Failed);
    // A failed load leaves the current scene in place.
    EXPECT_EQ(Scenes::Active(), "next");
}

TEST_F(Objects, ClosingSaysFocusPausedQuitAndThenDestroys) {
    struct Listener : Owner {
        void Focus(bool on) { heard += on ? "focus " : "unfocus "; }
        void Paused(bool on) { heard += on ? "paused " : "resumed "; }
        void Quit() { heard += "quit "; }
    } listener;
    Engine::App().Focus.push_back({&listener, &Listener::Focus});
    Engine::App().Paused.push_back({&listener, &Listener::Paused});
    Engine::App().Quit.push_back({&listener, &Listener::Quit});
    Add("a");
    Engine::Step();
    Heard();
    Engine::Close();
    // Close only asks for the end. The next step still gives a frame, then tells the listeners,
    // and destroys the objects last.
    EXPECT_EQ(Heard(), "");
    Engine::Step();
    EXPECT_EQ(Heard(), "af unfocus paused quit ad ax ");
}

TEST_F(Objects, TheWindowRunsUntilAnAnswerFromElsewhereClosesIt) {
    Display::Open("Test");
    Add("a");
    std::thread elsewhere([] {
        std::this_thread::sleep_for(std::chrono::milliseconds(60));
        // Post carries the call over to the engine's own thread, and the close happens there.
        Engine::Post([] { Engine::Close(); });
    });
    Engine::Run();
    elsewhere.join();
    Display::Close();
    // How many frames fit into the time depends on the machine, so only two in a row and the
    // proper end are checked.
    EXPECT_NE(heard.find("af af "), std::string::npos);
    EXPECT_TRUE(heard.ends_with("ad ax "));
}

TEST_F(Objects, WhatATemplateMadeEndsForGood) {
    // The star stands for the rest of the name, which the builder receives: "Prefabs/Coin/gold"
    // makes a witness named "gold".
    Template::Offer("Prefabs/Coin/*", [](Object& made, const std::string& rest) {
        made.Place = {3, 0};
        made.Add<Witness>(rest);
    });
    const Template* coin = ResourceManager::LoadGameObject("Prefabs/Coin/gold");
    EXPECT_EQ(coin, ResourceManager::LoadGameObject("Prefabs/Coin/gold"));
    EXPECT_EQ(ResourceManager::LoadGameObject("Prefabs/Note"), nullptr);
    Ref<Object> first = PoolManager::Spawn(coin), second = PoolManager::Spawn(coin, first);
    // Place counts from the parent: 3 for the first and 3 more for its child make 6.
    EXPECT_EQ(second->Position(), Vec2(6, 0));
    PoolManager::Despawn(second, 0.5f);
    // The despawn is due after 0.5 seconds: not yet at 0.4, but done at 0.6.
    Driver::Pass(0.4);
    EXPECT_TRUE(second);
    Driver::Pass(0.2);
    EXPECT_FALSE(second);
    Heard();
    PoolManager::Despawn(first);
    PoolManager::Despawn(first);
    Ref<Object> next = PoolManager::Spawn(coin);
    // Despawning twice brings one farewell. The next coin is a new object that is created afresh,
    // and the old one's "goldx" is still to come, as no step has passed.
    EXPECT_EQ(Heard(), "goldd goldc golde ");
    EXPECT_FALSE(first);
    EXPECT_TRUE(next);
}

TEST_F(RoutineTest, WaitOnTheClockOfTheirSegment) {
    Routines::StartFor(&owner, Write("game", 9, Seconds(1)));
    Routines::StartFor(&owner, Write("real", 9, Seconds(1)), Segment::Real);
    // A routine runs up to its first yield within StartFor, before any step.
    EXPECT_EQ(Heard(), "game0 real0 ");
    Driver::Pass(1);
    EXPECT_EQ(Heard(), "game1 real1 ");
    // At scale 0 the game's clock stands still, while Segment::Real goes on.
    Time::SetScale(0);
    Driver::Pass(1);
    EXPECT_EQ(Heard(), "real2 ");
    Time::SetScale(1);

    int passes[5]{};
    for (Segment segment : {Segment::Update, Segment::Late, Segment::Fixed, Segment::Real, Segment::Slow}) {
        // The count comes in as a parameter: a capture would die with the lambda, while the
        // routine lives on. It rises only after a yield, so the run within StartFor is not
        // counted.
        auto every = [](int* count) -> Routine {
            for (;; ++*count) co_yield NextFrame();
        };
        Routines::StartFor(&owner, every(&passes[static_cast<int>(segment)]), segment);
    }
    Driver::Pass(2);
    // Two seconds give 120 frames at 60 a second, 100 fixed passes at 50, and about 14 slow ones
    // at 7. The index is the number of the Segment.
    EXPECT_EQ(passes[0], 120);
    EXPECT_EQ(passes[1], 120);
    EXPECT_EQ(passes[2], 100);
    EXPECT_EQ(passes[3], 120);
    EXPECT_NEAR(passes[4], 14, 1);
}

TEST_F(RoutineTest, EndWithTheirOwner) {
    Ref<Object> object = Object::New("owner");
    Routines::StartFor(object, Write("a", 9, NextFrame()));
    Routines::StartFor(&owner, Write("b", 9, NextFrame()));
    Heard();
    object->Destroy();
    Engine::Step();
    // Only the routine of the destroyed object ends; the one of the living owner goes on until the
    // reset ends it too.
    EXPECT_EQ(Heard(), "a! b1 ");
    Engine::Reset();
    EXPECT_EQ(Heard(), "b! ");
}

TEST_F(RoutineTest, KillThemselvesFailAndWaitForAnswers) {
    RoutineHandle own;
    own = Routines::StartFor(&owner, KillsItself(&own));
    auto other = Routines::StartFor(&owner, Fails());
    Answer<int> answer;
    Routines::StartFor(&owner, Waits(answer, other));
    Engine::Step();
    EXPECT_EQ(Heard(), "goes on ");
    EXPECT_FALSE(own.Alive());
    EXPECT_FALSE(other.Alive());
    EXPECT_NE(Log::Errors().find("no more eggs"), std::string_view::npos);
    // The lambda holds a copy of the answer, and giving to the copy reaches the waiting routine,
    // since both stand for the same answer.
    Engine::Post([answer] { answer.Give(7); });
    Engine::Step();
    // The other routine failed long ago, and waiting for it ends at once, so both words come in
    // one step.
    EXPECT_EQ(Heard(), "7 both ");
}

TEST_F(RoutineTest, PauseKeepsWhatWasLeft) {
    auto handle = Routines::StartFor(&owner, Write("a", 2, Seconds(1)));
    Driver::Pass(0.5);
    handle.Pause();
    Driver::Pass(5);
    handle.Resume();
    // 0.5 seconds had passed before the pause, and the 5 during it do not count. With 0.4 more it
    // is 0.9, too early; another 0.2 makes 1.1, and the second word comes.
    Driver::Pass(0.4);
    EXPECT_EQ(Heard(), "a0 ");
    Driver::Pass(0.2);
    EXPECT_EQ(Heard(), "a1 ");
    Routines::StartFor(&owner, Write("end", 2, EndOfFrame()));
    Add("object");
    Heard();
    Engine::Step();
    // EndOfFrame lets the routine go on only after the objects had their start and frame.
    EXPECT_EQ(Heard(), "objects objectf end1 ");
}

TEST_F(Objects, TweensGlideAndDieWithTheirTarget) {
    struct Listener : Owner {
        void Done() { heard += "done "; }
        void Passed(int point) { heard += std::to_string(point) + " "; }
    } listener;
    Object* object = Object::New("object");
    Tweens::Move(object, {2, 0}, 1).OnComplete({&listener, &Listener::Done});
    Driver::Pass(0.5);
    EXPECT_NEAR(object->Place.x, 1, 1e-3);
    // A tween of no length still ends in a step, not in the call. The first "done" is this one's;
    // the move is only halfway and brings its own later.
    Tweens::Scale(object, {3, 3}, 0).OnComplete({&listener, &Listener::Done});
    Engine::Step();
    EXPECT_EQ(object->Scale, Vec2(3, 3));
    EXPECT_EQ(Heard(), "done ");
    Driver::Pass(0.5);
    EXPECT_EQ(object->Place, Vec2(2, 0));
    EXPECT_EQ(Heard(), "done ");

    auto swing = Tweens::Turn(object, 90, 1).Loops(-1, true);
    // The endless swing goes there and back: after 1 second it is at 90, and half a second later
    // at 45 again.
    Driver::Pass(1.5);
    EXPECT_NEAR(object->Turn, 45, 1);
    swing.Rewind();
    EXPECT_EQ(object->Turn, 0);
    Tweens::Jump(object, {4, 0}, 1, 2, 1);
    // Two hops in one second take 0.5 each, so the first is at its top, height 1, after 0.25.
    Driver::Pass(0.25);
    EXPECT_NEAR(object->Place.y, 1, 0.01);
    // Ends the jump and the swing, which would otherwise go on moving the object during the path.
    Tweens::Kill(object);
    Tweens::Path(object, {{4, 4}, {0, 4}}, 1, {&listener, &Listener::Passed});
    Driver::Pass(0.5);
    // Points are told by their index from 0 as they are passed.
    EXPECT_EQ(Heard(), "0 ");
    Driver::Pass(0.5);
    EXPECT_EQ(Heard(), "1 ");
    EXPECT_EQ(object->Place, Vec2(0, 4));

    Tweens::Move(object, {2, 0}, 1).OnComplete({&listener, &Listener::Done});
    object->Destroy();
    Driver::Pass(2);
    // A destroyed target ends its tween without the callback, although the listener still lives.
    EXPECT_EQ(Heard(), "");
}
