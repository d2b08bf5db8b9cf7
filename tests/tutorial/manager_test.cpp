/*
 * Puts the tutorial manager through its rules without the real restaurant. Callbacks are
 * registered for a lesson's start, its steps and its end; Init asks for the lesson, and Next
 * reports steps as done. Callbacks and the start and complete events add words to one string, so
 * its order shows what ran when. The last test plays whole maps at random and checks after each
 * turn that the player is not locked in without a lesson.
 */
#include <gtest/gtest.h>

#include "core/channels.h"
#include "core/observer.h"
#include "platform/devices/driver.h"
#include "restaurant/floor/registries.h"
#include "save/fixture.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/staff/humans_save.h"
#include "save/tutorial_save.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial.h"

namespace {
class Lessons : public RecordsTest, public Owner {
  public:
    Lessons() {
        Enter(0, 0);
        RegisterListener<EventID::StartTutorial>({this, [this](int tut) { Tell("start", tut); }});
        RegisterListener<EventID::CompleteTutorial>({this, [this](int tut) { Tell("complete", tut); }});
    }

    // Zone and level are set before Fix runs on the emptied list. The manager is one shared
    // object, so what an earlier map registered or left waiting is cleared too.
    void Enter(int zone, int level) {
        Records().Map.Zone = zone;
        Records().Map.Level = level;
        Records().Tutorial.Complete.clear();
        Records().Tutorial.Fix();
        lessons.Clear();
    }
    void Tell(const char* what, int tut) { told += what + std::to_string(tut) + " "; }
    Callback<> Note(const char* what) {
        return {this, [this, what] { told += std::string(what) + " "; }};
    }
    // Empties the string as it is read, so each check sees only what was told since the one
    // before.
    std::string Told() { return std::exchange(told, {}); }
    // With somebody who shows it.
    bool Begin(int tut) {
        // Init refuses a lesson that nobody shows, so somebody is registered first. Show does
        // nothing and leaves no word in Told.
        lessons.RegisterInit(tut, {this, &Lessons::Show});
        return lessons.Init(tut);
    }
    void Show() {}
    // Registers itself while it is being run, which would upset a manager that walks its live list
    // of callbacks.
    void Again() { lessons.RegisterInit(17, {this, &Lessons::Again}), told += "again "; }

    TutorialManager& lessons = *TutorialManager::S();
    std::string told;
};
}  // namespace

// 17, 18, 1002 and 1012 may always begin and have one step.
TEST_F(Lessons, RunOneAtATime) {
    lessons.RegisterInit(17, Note("hand"));
    lessons.RegisterComplete(17, Note("done"));
    EXPECT_TRUE(Begin(17));
    // 17 is running already. 18 and 1002 are refused for now but remembered, and begin by
    // themselves later.
    EXPECT_FALSE(Begin(17));
    EXPECT_FALSE(Begin(18));
    EXPECT_FALSE(Begin(1002));
    for (int tut : {18, 1002}) lessons.RegisterInit(tut, Note("hand"));
    lessons.RegisterNext(17, 1, Note("tapped"));
    // Step 2 does not fit and is passed over; step 1 is the last one and ends 17. Told shows the
    // order: 17 completes, the waiting 18 begins, and only then does the callback of the step,
    // "tapped", run.
    lessons.Next(17, {2, 1});
    EXPECT_EQ(Told(), "hand start17 complete17 done hand start18 tapped ");
    EXPECT_FALSE(Begin(17));
    lessons.Next(18, {1});
    EXPECT_EQ(lessons.Current(), 1002);

    // Asked for again it takes over, but not under a hand that the player must follow.
    EXPECT_FALSE(Begin(1012));
    // The first ask left 1012 waiting behind 1002. The second is refused because of the black
    // lock; the third finds no lock and makes 1012 current, so 1002 no longer passes Check.
    lessons.UI().ShowLock(LockType::Black);
    EXPECT_FALSE(Begin(1012));
    lessons.UI().ShowLock(LockType::None);
    EXPECT_TRUE(Begin(1012));
    EXPECT_FALSE(lessons.Check(1002, 1, {}));
}

TEST_F(Lessons, StepsFollowEachOtherWithinOneCall) {
    lessons.RegisterNext(1, 1, Note("one"));
    lessons.RegisterNext(1, 2, Note("two"));
    Begin(1);
    // The lesson is at step 1, so a report of step 2 changes nothing and "two" is not told.
    lessons.Next(1, {2});
    EXPECT_TRUE(lessons.Check(1, 1, {}));
    // Each step is compared with where the lesson stands by then: 1 moves it to 2, and 2 moves it
    // to 3, all in one call.
    lessons.Next(1, {1, 2});
    // The callback given to a Check that fits runs before the lesson ends, so "three" stands ahead
    // of "complete1".
    EXPECT_TRUE(lessons.Check(1, 3, Note("three")));
    lessons.Next(1, {3});
    EXPECT_EQ(Told(), "start1 one two three complete1 ");
    // Completion has to be in the save already, as nothing here asks for it to be written.
    Start();
    EXPECT_TRUE(lessons.IsComplete(1)) << "after a kill";

    // Some lessons leave the player free between their steps.
    Enter(0, 3);
    Records().Tutorial.Complete.push_back(131);
    Begin(132);
    lessons.UI().ShowLock(LockType::Black);
    lessons.Next(132, {1});
    EXPECT_EQ(dynamic_cast<UITutorial&>(lessons.UI()).Lock(), LockType::None);
}

TEST_F(Lessons, CallbacksMayRegisterStartOthersAndLeaveTheMap) {
    // Registered twice here and once more by itself while it runs, yet "again" may be told only
    // once.
    lessons.RegisterInit(17, {this, &Lessons::Again});
    lessons.RegisterInit(17, {this, &Lessons::Again});
    Begin(17);
    EXPECT_EQ(Told(), "again start17 ");
    // Without a current lesson and with 17 not complete, the same lesson can begin a second time.
    lessons.Clear();
    Records().Tutorial.CurTut = 0;
    lessons.RegisterInit(17, {this, &Lessons::Again});
    Begin(17);
    EXPECT_EQ(Told(), "again start17 ");

    // The next one begins inside the last step of this one; its own step does not move on with it.
    lessons.RegisterComplete(17, {this, [this] { Begin(1); }});
    // Ending 17 begins lesson 1 before this call returns. The step 1 reported here was for 17, so
    // lesson 1 must still be waiting for its own step 1.
    lessons.Next(17, {1});
    EXPECT_TRUE(lessons.Check(1, 1, {}));
    // Everything the manager was working on is cleared and replaced while it is inside the step of
    // lesson 1. When the callback returns it must not carry on with lesson 1 or move 18 past its
    // first step.
    lessons.RegisterNext(1, 1, {this, [this] { lessons.Clear(), Enter(0, 1), Begin(18); }});
    lessons.Next(1, {1});
    EXPECT_TRUE(lessons.Check(18, 1, {}));
}

TEST_F(Lessons, AreOverWhenWhatTheyAreAboutHasGone) {
    EXPECT_FALSE(lessons.Init(17)) << "nobody shows it, so nobody could end it";
    Object* box = Object::New("box");
    lessons.RegisterInit(18, Callback<>(box, [] {}));
    Begin(17);
    // Asked for with Init and not Begin, which would add the fixture as a second one to show it.
    // So the box is the only one, and when 17 ends 18 has nobody left: it counts as complete and
    // nothing becomes current.
    lessons.Init(18);
    box->Destroy();
    lessons.Next(17, {1});
    EXPECT_TRUE(lessons.IsComplete(18) && lessons.Current() == 0);

    box = Object::New("box");
    Begin(1002);
    // Here the lesson is already running when the target of its hand goes, and it gets a little
    // time to end by itself.
    lessons.UI().ShowHand({.Parent = box});
    box->Destroy();
    EXPECT_TRUE(Driver::PassUntil([&] { return lessons.IsComplete(1002); }, 3));

    lessons.RegisterInit(1012, {this, [this] { lessons.UI().ShowText("Look!"); }});
    // Completed without having been asked for, so the text of its callback must not be left on the
    // screen.
    lessons.Mark(1012);
    EXPECT_TRUE(lessons.IsComplete(1012));
    EXPECT_FALSE(Driver::Sees("suggest"));
}

TEST_F(Lessons, ThatWaitWhenTheRestaurantClosesAreAskedForAgain) {
    Begin(17);
    Begin(18);
    // 18 was only waiting. Clear has to forget it without completing it, or it could never be
    // taught on the next visit.
    lessons.Clear();
    Records().Tutorial.Fix();
    Driver::Pass(1);
    EXPECT_FALSE(lessons.IsComplete(18));
    EXPECT_TRUE(Begin(18));
}

TEST_F(Lessons, BeginWhereTheyBelong) {
    struct Case {
        int Tut, Zone, Level;
        std::vector<int> Done;
        int Current;
        bool Begins;
    };
    // What a lesson needs can change with the level: 11 begins after 8 on level 1 but after 10 on
    // level 2, and even then not while 101 is current.
    const Case cases[] = {
        {2, 0, 0, {}, 0, false},      {2, 0, 0, {1}, 0, true},       {4, 0, 0, {3}, 0, false},
        {41, 0, 0, {3}, 0, true},     {41, 0, 1, {3}, 0, false},     {11, 0, 1, {10}, 0, false},
        {11, 0, 1, {8}, 0, true},     {11, 0, 2, {8}, 0, false},     {11, 0, 2, {10}, 0, true},
        {11, 0, 2, {10}, 101, false}, {12, 0, 5, {10, 11}, 0, true}, {12, 1, 2, {10, 11}, 0, false},
        {101, 0, 2, {10}, 0, true},   {13, 0, 3, {12}, 0, true},     {131, 0, 3, {13}, 0, true},
        {161, 0, 4, {16}, 0, true},   {21, 1, 0, {20}, 0, false},    {1001, 0, 0, {}, 0, false},
        {6, 0, 0, {}, 0, false},
    };
    for (const Case& one : cases) {
        Enter(one.Zone, one.Level);
        // Replaces whatever Enter left in the list, so only the lessons named in the case count as
        // done.
        Records().Tutorial.Complete = one.Done;
        Records().Tutorial.CurTut = one.Current;
        // The lesson waits in the queue already, as after an earlier ask, so a refusal cannot come
        // from its being new.
        lessons.QueueTut = {one.Tut};
        EXPECT_EQ(Begin(one.Tut), one.Begins) << one.Tut << " on " << one.Zone << "." << one.Level;
    }
}

TEST_F(Lessons, TellThatAStationOpensMore) {
    struct Case {
        int Tut, Level, Dish = 0;
    };
    // Buttons on the way through the first country.
    for (const Case& one : {Case{15, 1}, {91, 2}, {92, 2}, {94, 2}, {19, 2}, {133, 3, 5}, {16, 4}}) {
        Enter(0, one.Level);
        // Whatever Enter left in the list, the lesson starts as not complete, so the check below
        // cannot pass by itself.
        std::erase(Records().Tutorial.Complete, one.Tut);
        // All six stations are open and at a high level, so no case fails for want of progress in
        // the save.
        for (int dish = 0; dish < 6; dish++) Records().Machine->Get(dish) = {.Level = 1000, .IsOpen = true};
        MachineData station;
        station.Dish.Id = one.Dish;
        station.Level = 1000;
        // Neither Begin nor Next is called: the event alone has to complete the lesson.
        evtUpgradeMachine.Raise(station);
        EXPECT_TRUE(lessons.IsComplete(one.Tut)) << one.Tut;
    }
    Enter(0, 2);
    evtOpenDish.Raise(1);
    EXPECT_TRUE(lessons.IsComplete(93)) << "the miner comes";
}

TEST_F(Lessons, WaitForTheScreenThatAloneCanEndThem) {
    Enter(1, 0);
    // The refusal must leave no trace: 20 is neither current nor complete, so the same call
    // succeeds once a callback is there.
    EXPECT_FALSE(lessons.Init(20));
    EXPECT_EQ(lessons.Current(), 0);
    lessons.RegisterInit(20, Note("hand"));
    EXPECT_TRUE(lessons.Init(20));

    Enter(0, 0);
    lessons.Mark(2);  // too early
    // The early Mark must not count: with 1 done, lesson 2 still begins, and at its first step.
    Records().Tutorial.Complete.push_back(1);
    EXPECT_TRUE(Begin(2) && lessons.Check(2, 1, {}));
}

// A map's lessons, asked for by the world in any order, whatever the player may touch just now.
TEST_F(Lessons, NewcomersAreNeverLockedInWithoutALesson) {
    struct Lesson {
        int Tut, Steps;
        enum { Taught, Told, Guest } How = Taught;  // told: done as soon as it begins; a guest may leave
        int Waits = 0;                              // its first step comes from the world
        std::vector<Object*> Targets{};
    };
    const std::pair<int, std::vector<Lesson>> maps[] = {
        {0, {{1, 3, {}, 1}, {2, 2}, {3, 2}, {31, 1}, {32, 1}, {5, 1}, {41, 1, Lesson::Told}, {42, 2}}},
        {1, {{611, 1}, {8, 1}, {15, 1, Lesson::Told}, {33, 1}, {11, 2, Lesson::Guest}}}};
    // Each round works on its own copy of the lessons, so Targets starts empty and its indexes
    // match the steps.
    for (uint64_t seed = 0; seed < 30; seed++)
        for (auto [level, all] : maps) {
            SCOPED_TRACE(testing::Message() << "map 0." << level << ", seed " << seed);
            Random::Seed(seed);
            Object* hud = Object::New("hud");
            hud->Canvas = true;
            Enter(0, level);
            if (level == 1) Records().Human->SetSlot(HumanType::Staff, 0);
            for (auto& lesson : all)
                for (int step = 0; step < lesson.Steps; step++) {
                    Object* target = Object::New(std::to_string(lesson.Tut), hud);
                    target->Size = {50, 50};
                    // Places are random and targets may overlap, so the hand has to bring the
                    // right one to the top.
                    target->Place = Vec2(static_cast<float>(Random::Number(-450, 450)),
                                         static_cast<float>(Random::Number(-800, 800)));
                    target->Add<Touchable>();
                    lesson.Targets.push_back(target);
                    Callback<> show{hud, [this, target] { lessons.UI().ShowHand({.Parent = target}); }};
                    // Steps count from 1 and Targets from 0. In lesson 1 the world gives step 1,
                    // whose callback shows Targets[1]; touching that reports step 2, which shows
                    // Targets[2].
                    if (step < lesson.Waits)
                        lessons.RegisterInit(lesson.Tut,
                                             {hud, [this] { lessons.UI().ShowLock(LockType::Transparent); }});
                    else if (step == 0)
                        lessons.RegisterInit(lesson.Tut, show);
                    else
                        lessons.RegisterNext(lesson.Tut, step, show);
                }
            auto open = [&] {
                return std::ranges::count_if(all, [&](auto& l) { return !lessons.IsComplete(l.Tut); });
            };
            for (int turn = 0; turn < 400 && open() > 0; turn++) {
                // The staff changes in mid-run, on both maps, while lessons may be running or
                // waiting.
                if (turn == 50) Records().Human->SetSlot(HumanType::Staff, 1);
                Engine::Step(3);  // the restaurant is bright for a while between two lessons
                for (auto& lesson : all) {
                    if (Random::Chance(0.20)) Begin(lesson.Tut);
                    // These steps come from the world and not from a touch, so they may be
                    // reported before the lesson has begun or after it has ended.
                    if (lesson.How == Lesson::Told || (lesson.Waits && Random::Chance(0.20)))
                        lessons.Next(lesson.Tut, {1});
                    // The guest may go at any turn, whether or not his lesson is the current one.
                    if (lesson.How == Lesson::Guest && Random::Chance(0.05)) {
                        lessons.Handler(lesson.Tut, lesson.Steps);
                        lessons.RemoveActive(lesson.Tut);
                    }
                }
                const Lesson& lesson = *Random::Pick(all);
                for (int step = lesson.Waits; step < lesson.Steps; step++) {
                    // A touch counts only if the target itself is what lies on top there. Under a
                    // lock something else is found, and the step is not reported.
                    auto* touched = Touch::At(CanvasPlace(*lesson.Targets[step]));
                    if (touched && &touched->Host() == lesson.Targets[step])
                        lessons.Next(lesson.Tut, {step + 1});
                }
                auto& screen = dynamic_cast<UITutorial&>(lessons.UI());
                // The rule under test, checked every turn: a locked screen needs a current lesson,
                // since otherwise nothing would ever unlock it.
                ASSERT_TRUE(lessons.Current() != 0 || screen.Lock() == LockType::None);
            }
            EXPECT_EQ(open(), 0);
            // Takes the targets and the callbacks bound to them away before the next map is built.
            hud->Destroy();
        }
}
