// Lessons in the running game.
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/settings.h"
#include "app/services/purchases/purchase_reward.h"
#include "core/tutorials.h"
#include "features/settings/ui_setting.h"
#include "game/fixture.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/staff.h"
#include "restaurant/stations/machines.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/staff/humans_save.h"
#include "save/staff/special_save.h"
#include "save/upgrades_save.h"
#include "tutorial/ui_tutorial.h"

namespace {
// Plays the lessons from a fresh start and checks that a player gets through them, by the hand
// alone or by tapping something else. Enter begins with new records at a chosen level, Follow then
// acts as an obedient player, and the outcome is read from the lessons' state, the records and
// what is on the screen. Tests about later lessons mark the earlier ones as known after Enter, and
// where they must come up again, forget them after that.
class Newcomer : public GameTest {
  protected:
    // With an empty store, but for the map.
    static void Enter(int level) {
        // The level is set after Init, on the records of the newly opened store; set earlier, it
        // would go to the old ones. It is saved before Open starts the game.
        Engine::Reset();
        Store::Close();
        Store::Open("");
        DatasaveManager::Init();
        Records().Map.Level = level;
        Records().Map.Save();
        Open();
    }
    // The cast is to a reference, so it throws if the lessons are shown by some other kind of UI.
    static bool Locked() { return dynamic_cast<UITutorial&>(Tutorials::S().UI()).Lock() != LockType::None; }
    // Does only what the hand shows, and closes a station's window once it has shown all.
    static bool Follow(const std::function<bool()>& until, int taps) {
        // The condition is tested before each turn and once more at the end, so a last tap that
        // fulfils it still counts. The hand comes before the close button, or a window would be
        // shut while a lesson still points into it. A turn with neither to tap lets half a second
        // pass, so 120 idle turns make a minute.
        for (; taps > 0 && !until(); taps--) {
            if (Driver::Sees("UITutorial/hand"))
                Touch(Driver::Find("UITutorial/hand"));
            else if (Driver::Sees("UIUpgrade/btnClose"))
                Driver::Tap("UIUpgrade/btnClose");
            else
                Driver::Pass(0.5);
        }
        return until();
    }
};
}  // namespace

TEST_F(Newcomer, LearnsTheFirstStepsFromTheHandAlone) {
    Enter(0);
    EXPECT_TRUE(Follow([] { return Tutorials::S().IsComplete(Lesson::BuyUpgrade); }, 120));
    EXPECT_TRUE(Records().Machine->Get(0).IsOpen && Records().Upgrade->Bought[0]);
    EXPECT_EQ(Records().Machine->Get(0).Level, 1);
    EXPECT_FALSE(Locked());
    // Some lessons wait for a station of a higher level.
    evtUpgradeMachine.Raise(Registry::Machines.Get(0)->Data);
    MainGameScene::S()->HideView();
    // The condition never holds, so all 30 turns are spent. A lesson that began too early would be
    // followed here and then be noticed below as complete.
    Follow([] { return false; }, 30);
    for (int later : {Lesson::RenovateB, Lesson::Boost})
        EXPECT_FALSE(Tutorials::S().IsComplete(later)) << later;
}

TEST_F(Newcomer, FindsSomebodySpecialFromTheHandAlone) {
    Enter(3);
    KnowAllLessons();
    // Forgetting has to come after KnowAllLessons, which would mark these three as known again.
    // The second Open starts the game with that state.
    for (int lesson : {Lesson::Recruit, Lesson::RecruitChest, Lesson::UseRecruit}) Forget(lesson);
    Open();
    OpenFirstStation();
    // As long as slot 0 is the blank one, nobody special has been put to work.
    const auto works = [] { return Records().Special->FindBlank() != 0; };
    // The hand leads to the chest but does not point at the buttons of the chest's own windows, so
    // each round follows it and then presses one of those.
    for (int taps = 0; taps < 60 && !works(); taps++) {
        Follow([&] { return works() || Driver::Sees("btnOpenChest"); }, 120);
        Driver::Pass(1.5);
        for (const char* next : {"btnContinue", "btnCollect", "btnOpenChest"})
            if (Driver::Sees(next)) {
                // One button a round: the tap may change the screen, so what else is there is
                // looked up afresh in the next round.
                Touch(Driver::Find(next));
                break;
            }
    }
    EXPECT_TRUE(works() && Tutorials::S().IsComplete(Lesson::UseRecruit));
    Picture("special");
    EXPECT_FALSE(Locked());
}

TEST_F(Newcomer, SeesTheFirstGuestPayBeforeTheNextLesson) {
    Enter(0);
    EXPECT_TRUE(Follow([] { return Driver::Sees("UIUnlock/btnUnlock"); }, 60));
    Driver::Pass(0.1);
    EXPECT_FALSE(Driver::Sees("UIUnlock/btnClose"));  // nothing invites that does not work
    EXPECT_TRUE(Follow([] { return Records().Machine->Get(0).IsOpen; }, 5));
    EXPECT_FALSE(Locked());
    // Opening the station ends the lock, and the next lesson brings it back within a minute. By
    // then a guest must have been counted, which shows that the lesson waited for the payment.
    EXPECT_TRUE(Driver::PassUntil([] { return Locked(); }, 60));
    EXPECT_GT(Records().Map.Guests, 0);
    EXPECT_EQ(Tutorials::S().Current(), Lesson::RaiseStation);
}

TEST_F(Newcomer, SeesWhatAPaymentBringsAfterTheLesson) {
    Enter(0);
    // Both are asked for, as a lesson can be the current one before it locks the screen.
    ASSERT_TRUE(Follow([] { return Tutorials::S().Current() == Lesson::RaiseStation && Locked(); }, 60));
    const double before = Records().User.Currency[CurrencyType::Diamond];
    // The reward is collected in the middle of the lesson. The diamonds must be there at once,
    // while the window that shows them is held back.
    PurchaseRewardFactory::CreateReward({.Product = "com.tavrin.zestoria.gem_0"})->Collect();
    EXPECT_GT(Records().User.Currency[CurrencyType::Diamond], before);
    EXPECT_TRUE(Follow([] { return Tutorials::S().IsComplete(Lesson::RaiseStation); }, 120));
    EXPECT_FALSE(MainGameScene::S()->IsShow<UILoot>());
    // Completing the lesson is not enough to bring the loot window; it follows once the station's
    // window has been left.
    Touch::Back();
    EXPECT_TRUE(Driver::PassUntil([] { return MainGameScene::S()->IsShow<UILoot>(); }, 2));
}

TEST_F(Newcomer, MayBeQuickerThanTheLessonOnUpgrades) {
    Enter(0);
    EXPECT_TRUE(Follow([] { return Records().Machine->Get(0).IsOpen; }, 60));
    Driver::Pass(0.5);
    // This tap does not wait for the hand. The lesson must be completed by the upgrade itself,
    // whoever led the player to it, and leave no lock behind.
    Touch(Driver::Find("station0/btnUpgrade"));
    EXPECT_EQ(Tutorials::S().Current(), Lesson::RaiseStation);
    Driver::Tap("UIUpgrade/btnUpgrade");
    EXPECT_TRUE(Tutorials::S().IsComplete(Lesson::RaiseStation));
    EXPECT_FALSE(Locked());
}

TEST_F(Newcomer, GoesOnRaisingTheStationBeforeLearningMore) {
    Enter(0);
    EXPECT_TRUE(Follow([] { return Tutorials::S().IsComplete(Lesson::RaiseStation); }, 60));
    // The coins make sure that the next level can be paid. If another lesson took over during the
    // ten rounds, the upgrade button would be gone and the assertion would stop the test.
    for (int i = 0; i < 10; i++) {
        Coins() += 1000;
        Driver::Pass(1);
        ASSERT_TRUE(Driver::Sees("UIUpgrade/btnUpgrade"));
        Driver::Tap("UIUpgrade/btnUpgrade");
    }
    // Idling does not start the next lesson either; closing the window does.
    Driver::Pass(8);
    ASSERT_TRUE(Driver::Sees("UIUpgrade/btnUpgrade"));
    Driver::Tap("UIUpgrade/btnClose");
    EXPECT_TRUE(Driver::PassUntil([] { return Tutorials::S().Current() == Lesson::BuyUpgrade; }, 8));
}

TEST_F(Newcomer, SavesForTheFirstStarInPeace) {
    Enter(0);
    EXPECT_TRUE(Follow([] { return Tutorials::S().IsComplete(Lesson::RaiseStation); }, 60));
    // Unlike in the test before, no coins are given, so the player sits and saves. Even 40 seconds
    // of that must leave the window open.
    Driver::Pass(40);
    ASSERT_TRUE(Driver::Sees("UIUpgrade/btnUpgrade"));
    Driver::Tap("UIUpgrade/btnClose");
    EXPECT_TRUE(Driver::PassUntil([] { return Tutorials::S().Current() == Lesson::BuyUpgrade; }, 8));
}

TEST_F(Newcomer, LearnsFromAFullHouseHowToMakeRoom) {
    Enter(1);
    KnowFirstSteps();
    auto& staff = Registry::Staffs;
    ASSERT_EQ(staff.Count(), 2);
    Driver::Tap("buy/btnBuy");
    Driver::Pass(0.5);
    EXPECT_NE(Driver::Read("UICondition").find("Open Spaghetti"), std::string::npos);
    MainGameScene::S()->HideView();
    OpenFirstStation();
    Learn(Lesson::Tip);
    Driver::Pass(5);
    // Taken before the taps, so that the comparison below shows that hints asked for by tapping
    // leave the count alone.
    const int hints = Records().Human->CountHandMerge;
    // The second tap comes a second after the first, with the hand still there. The hint that
    // starts anew must not leave a worker standing: after 8 seconds both move by themselves again.
    for (int again = 0; again < 2; again++) {
        Driver::Tap("buy/btnBuy");
        EXPECT_TRUE(Driver::Sees("hand/finger"));
        EXPECT_FALSE(staff.Get(0)->Ai.IsEnable() || staff.Get(1)->Ai.IsEnable());
        Driver::Pass(again ? 8 : 1);  // also while it still shows them
    }
    EXPECT_FALSE(Driver::Sees("hand/finger"));
    EXPECT_TRUE(staff.Get(0)->Ai.IsEnable() && staff.Get(1)->Ai.IsEnable());
    EXPECT_EQ(Records().Human->CountHandMerge, hints) << "those that come by themselves are counted";

    // Now the two differ in level and cannot be merged, so the tap gets a message instead of the
    // hand. Raising the other one as well makes them equal again, and then the next station is
    // asked for.
    staff.Get(0)->SetLevel(1);
    Driver::Tap("buy/btnBuy");
    EXPECT_NE(Driver::Read("toasts").find("different levels"), std::string::npos);
    staff.Get(1)->SetLevel(1);
    Driver::Tap("buy/btnBuy");
    Driver::Pass(0.5);
    EXPECT_NE(Driver::Read("UICondition").find("Open Soda"), std::string::npos);
}

TEST_F(Newcomer, IsShownTwoThatCouldBeMergedAndTheyWaitForIt) {
    Enter(1);
    for (int lesson : {Lesson::FirstStaff, Lesson::Hire, Lesson::HiredBox, Lesson::Merge, Lesson::Tip})
        Learn(lesson);
    // Room for six is made before the four are added, and all is saved before the game opens with
    // them.
    Records().Human->SetSlot(HumanType::Staff, 6);
    for (const char* name : {"a", "b", "c", "d"}) Records().Human->GetHuman(HumanType::Staff, name);
    Records().Human->Save();
    KnowFirstSteps();
    // A worker held for the suggestion has its Ai switched off, so this counts who is waiting.
    auto waiting = [] {
        return std::ranges::count_if(Registry::Staffs.Values(),
                                     [](auto& worker) { return !worker->Ai.IsEnable(); });
    };
    ASSERT_GE(Registry::Staffs.Count(), 4);
    // An open window must keep the suggestion away, even for 30 seconds.
    MainGameScene::S()->Show<UISetting>();
    EXPECT_FALSE(Driver::PassUntil([] { return Driver::Sees("UITutorial/suggest"); }, 30));
    MainGameScene::S()->Hide<UISetting>();
    // Nor behind a worktop.
    const Vec2 behind = Registry::Machines.Values().front()->Host().Position() + Vec2{0, 0.6f};
    // Remembered before anybody is moved, as a place known to be in front of the worktops.
    const Vec2 open = Registry::Staffs.Get(0)->Host().Position();
    for (auto& worker : Registry::Staffs.Values()) worker->TelePort(behind);
    EXPECT_FALSE(Driver::PassUntil([] { return Driver::Sees("UITutorial/suggest"); }, 5));
    for (auto& worker : Registry::Staffs.Values()) worker->TelePort(open);
    // Exactly two wait, the pair that is shown; the others go on working. Both are released within
    // 6 seconds, and this hint, which nobody asked for, is counted.
    EXPECT_TRUE(Driver::PassUntil([&] { return waiting() == 2; }, 60));
    EXPECT_TRUE(Driver::Sees("UITutorial/suggest"));
    EXPECT_TRUE(Driver::PassUntil([&] { return waiting() == 0; }, 6));
    EXPECT_EQ(Records().Human->CountHandMerge, 1);
}

TEST_F(Newcomer, MayMissWhenMergingForTheFirstTime) {
    Enter(1);
    KnowFirstSteps();
    OpenFirstStation();
    // The lesson is forgotten once the game runs, and CheckTutorial7 then has to bring it up.
    Forget(Lesson::Merge);
    HumanManager::S()->CheckTutorial7();
    ASSERT_TRUE(Driver::PassUntil([] { return Tutorials::S().Current() == Lesson::Merge; }, 20));
    Driver::Pass(5);
    EXPECT_TRUE(Driver::Sees("UITutorial/hand"));
    auto drag = [](Vec2 way) {
        // The place is looked up at each drag, since the worker may have walked on. 90 above it
        // the finger meets the body and not the feet.
        const Vec2 from = CanvasPlace(Registry::Staffs.Get(0)->Host()) - Vec2{0, 90};
        Touch::Press(from);
        Driver::Pass(0.1);
        Touch::Move(from + way);
        Driver::Pass(0.1);
        Touch::Release(from + way);
        Driver::Pass(0.5);
    };
    // First a mere tap, then a drop 500 higher where nobody is. Neither is a merge, so the lesson
    // must still hold the screen.
    drag({0, 0});
    drag({0, -500});
    EXPECT_TRUE(Locked());
    // The difference of the two places keeps the 90, so the finger ends on the other worker's body
    // as well.
    drag(CanvasPlace(Registry::Staffs.Get(1)->Host()) - CanvasPlace(Registry::Staffs.Get(0)->Host()));
    EXPECT_TRUE(Tutorials::S().IsComplete(Lesson::Merge));
    EXPECT_FALSE(Locked());
    Driver::Pass(2);
    drag({0, -500});
    EXPECT_FALSE(Locked());
}

TEST_F(Newcomer, FindsTheWayOutWhateverWasTapped) {
    for (int seed = 0; seed < 6; seed++) {
        SCOPED_TRACE(seed);
        Enter(seed % 2);
        // Seeded after Enter, so that the taps of a seed do not depend on how many numbers the
        // start has drawn. Even seeds play level 0, odd ones level 1.
        Random::Seed(static_cast<uint64_t>(seed));
        for (int tap = 0; tap < 200; tap++) {
            // Gathered anew for each tap, because the one before may have opened or removed
            // things.
            std::vector<Touchable*> things;
            for (Object* root : Scenes::Roots()) root->CollectBelow(things, false);
            Touch((*Random::Pick(things))->Host());
        }
        EXPECT_TRUE(Follow([] { return !Locked(); }, 40));
        MainGameScene::S()->HideView();
        Driver::Pass(0.5);
        EXPECT_TRUE(Follow([] { return !Locked(); }, 40));  // the next lesson
        // The click goes straight to the station, which must answer with one of its windows:
        // unlocking if it is still closed, upgrading if it is open.
        Registry::Machines.Values().front()->OnClick();
        EXPECT_TRUE(Driver::Sees("UIUnlock/btnUnlock") || Driver::Sees("UIUpgrade/btnUpgrade"));
    }
}
