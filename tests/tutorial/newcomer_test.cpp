// Lessons in the running game.
#include <gtest/gtest.h>

#include "app/boot/program.h"
#include "app/views/main_game_scene.h"
#include "hud/ui_button.h"
#include "platform/driver.h"
#include "platform/engine.h"
#include "platform/random.h"
#include "platform/store.h"
#include "platform/visual.h"
#include "restaurant/floor/registries.h"
#include "restaurant/progression/progression.h"
#include "restaurant/scene/zone_scene.h"
#include "restaurant/stations/machines.h"
#include "save/datasave_manager.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial.h"

namespace {
class Newcomer : public testing::Test {
  protected:
    // Content and templates are loaded once for all tests here; what a player changes is made anew
    // by Enter.
    static void SetUpTestSuite() {
        Program::LoadContent();
        ZoneScene::OfferTemplates();
        OfferProgression();
        OfferHud();
    }
    ~Newcomer() override {
        // An error logged anywhere in the run fails the test, even if its own checks pass.
        EXPECT_EQ(Log::Errors(), "");
        Engine::Reset();
        Store::Close();
    }
    static void Enter(int level) {
        Engine::Reset();
        Store::Close();
        Store::Open("");
        DatasaveManager::Init();
        // The level goes into the save before Fix and before the scene loads, so that save and
        // scene agree on the map.
        DataManager::Save->Map.Level = level;
        DataManager::Save->Fix();
        TutorialManager::S();
        Scenes::SetSource(&ZoneScene::Find);
        Scenes::Load("Zone0_" + std::to_string(level));
        Driver::Pass(1);
    }
    static bool Locked() { return dynamic_cast<UITutorial&>(Tutorials::S().UI()).Lock() != LockType::None; }
    static void Tap(Vec2 at) {
        Touch::Press(at);
        // The press is held for a moment, and the game gets time to react before the next tap.
        Driver::Pass(0.1);
        Touch::Release(at);
        Driver::Pass(0.4);
    }
    // Does only what the hand shows.
    static bool Follow(const std::function<bool()>& until, int taps) {
        // Waiting for a hand uses up a turn as well, so the loop ends even if none ever comes. The
        // goal is asked for once more at the end, because the last tap may have reached it.
        for (; taps > 0 && !until(); taps--) {
            if (Driver::Sees("UITutorial/hand"))
                Tap(CanvasPlace(Driver::Find("UITutorial/hand")));
            else
                Driver::Pass(0.5);
        }
        return until();
    }
};
}  // namespace

TEST_F(Newcomer, LearnsTheFirstStepsFromTheHandAlone) {
    Enter(0);
    EXPECT_TRUE(Follow([] { return Tutorials::S().IsComplete(3); }, 40));
    const auto& records = *DataManager::Save;
    EXPECT_TRUE(records.Machine->Get(0).IsOpen && records.Upgrade->Bought[0]);
    EXPECT_EQ(records.Machine->Get(0).Level, 1);
    EXPECT_FALSE(Locked());
}

TEST_F(Newcomer, FindsTheWayOutWhateverHeTapped) {
    for (int seed = 0; seed < 6; seed++) {
        SCOPED_TRACE(seed);
        // Even seeds play level 0 and odd ones level 1, three runs each.
        Enter(seed % 2);
        Random::Seed(static_cast<uint64_t>(seed));
        for (int tap = 0; tap < 200; tap++) {
            // Gathered anew for each tap, since the one before may have opened or destroyed
            // things.
            std::vector<Touchable*> things;
            for (Object* root : Scenes::Roots()) root->CollectBelow(things, false);
            Tap(CanvasPlace((*Random::Pick(things))->Host()));
        }
        EXPECT_TRUE(Follow([] { return !Locked(); }, 40));
        // The random taps may have left a view open; it is closed so that the machine's click
        // decides what is seen.
        MainGameScene::S()->HideView();
        Driver::Pass(0.5);
        Registry::Machines.Values().front()->OnClick();
        // Either window will do, as the random taps may have unlocked this machine already.
        EXPECT_TRUE(Driver::Sees("UIUnlock/btnUnlock") || Driver::Sees("UIUpgrade/btnUpgrade"));
    }
}
