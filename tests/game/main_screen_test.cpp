// The main screen over a full house: its buttons stand still, and whoever runs can be tapped.
#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "game/full_house.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/worker.h"

namespace {
// Lets a full house run and compares the screen before and after a quarter of a second, the time
// by which a finger may be late. Side buttons must stay where they were, and a tap where a skill
// button was seen must still meet one.
class MainScreen : public FullHouse {};
}  // namespace

// Ten thousand random moments where hours are simulated.
TEST_F(MainScreen, MovesNoButtonUnderTheFingerAndALateTapStillPlaysASkill) {
    Enter({2, 3});
    for (int id : {2, 7, 9, 14, 16, 20}) HumanManager::S()->UseSpecial(id);
    const auto buttons = [] { return UIMainGame::S()->objSides->AllBelow<UIButton>(false); };
    const int moments = std::getenv("ZESTORIA_HOURS") ? 10000 : 500;
    int moved = 0, taps = 0, played = 0;
    long most = 0;  // who called at once
    for (int i = 0; i < moments; i++) {
        std::map<UIButton*, Vec2> places;
        for (UIButton* button : buttons()) places[button] = CanvasPlace(button->Host());
        std::vector<Vec2> skills;
        for (const Worker* worker : Registry::Workers.Values()) {
            const Object& skill = worker->Skill.Button();
            // A skill that is covered by something else could not have been tapped in the first
            // place, so it is left out.
            const Touchable* seen = skill.ActiveInScene() ? Touch::At(CanvasPlace(skill)) : nullptr;
            if (seen && &seen->Host() == &skill) skills.push_back(CanvasPlace(skill));
        }
        Driver::Pass(0.25, 1.0 / 30);
        for (Vec2 late : skills) {
            const Touchable* hit = Touch::At(late);
            taps++;
            // Any worker's skill button counts as a hit, not just the one that was aimed at.
            played += hit && hit->Host().Name == "btnSkill";
        }
        // Buttons that have appeared meanwhile have no earlier place and are skipped. A shift of
        // up to one canvas unit is allowed.
        for (UIButton* button : buttons())
            moved += places.contains(button) && (CanvasPlace(button->Host()) - places[button]).Length() > 1;
        const auto callers =
            std::ranges::count_if(places, [](auto& one) { return one.first->Line().Part != nullptr; });
        // A picture is taken just when more call at once than ever before.
        if (callers > most) Picture("callers" + std::to_string(most = callers));
        Driver::Pass(Random::Number(0, 0.8), 1.0 / 30);
        while (!MainGameScene::S()->Open().empty()) Touch::Back(), Driver::Pass(0.3);
    }
    std::cout << Format("{0} moments: {1} buttons moved; {2} of {3} late taps played a skill\n",
                        {moments, moved, played, taps});
    // Without a single caller the buttons would have had no reason to move, and the test would
    // prove little.
    EXPECT_GT(most, 0);
    EXPECT_EQ(moved, 0);
    EXPECT_GT(played, 0.98 * taps);
}
