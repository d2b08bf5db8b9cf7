// The main screen over a full house: its buttons stand still, and whoever runs can be tapped.
#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "game/fixture.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/worker.h"
#include "restaurant/world.h"
#include "save/map_save.h"
#include "save/staff/special_save.h"

namespace {
class MainScreen : public GameTest {
  protected:
    // Of somebody who knows it all and has everybody.
    static void Enter(MapPlace map) {
        for (int lesson = 1; lesson < 300; lesson++) Records().Tutorial.Complete.push_back(lesson);
        Records().Tutorial.Save();
        Records().Map.Zone = Records().Map.OldZone = map.Zone;
        Records().Map.Level = Records().Map.OldLevel = map.Level;
        Records().Map.FirtsMap = false;
        Records().Map.Save();
        for (int id = 0; id < 24; id++) Records().Special->Dictionary[id].SetLevel(0);
        Records().Special->Save();
        Open();
        BuyAllUpgrades();
        FinishStations();
        OpenBoxes();
        Driver::Pass(20, 0.05);
    }
};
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
            const Touchable* seen = skill.ActiveInScene() ? Touch::At(CanvasPlace(skill)) : nullptr;
            if (seen && &seen->Host() == &skill) skills.push_back(CanvasPlace(skill));
        }
        Driver::Pass(0.25, 1.0 / 30);
        for (Vec2 late : skills) {
            const Touchable* hit = Touch::At(late);
            taps++;
            played += hit && hit->Host().Name == "btnSkill";
        }
        for (UIButton* button : buttons())
            moved += places.contains(button) && (CanvasPlace(button->Host()) - places[button]).Length() > 1;
        const auto callers =
            std::ranges::count_if(places, [](auto& one) { return one.first->Line().Part != nullptr; });
        if (callers > most) Picture("callers" + std::to_string(most = callers));
        Driver::Pass(Random::Number(0, 0.8), 1.0 / 30);
        while (!MainGameScene::S()->Open().empty()) Touch::Back(), Driver::Pass(0.3);
    }
    std::cout << Format("{0} moments: {1} buttons moved; {2} of {3} late taps played a skill\n",
                        {moments, moved, played, taps});
    EXPECT_GT(most, 0);
    EXPECT_EQ(moved, 0);
    EXPECT_GT(played, 0.98 * taps);
}
