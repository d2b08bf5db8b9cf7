/*
 * Describes the buttons that lead to upgrades and to renovation. Each constructor hands UIButton a
 * record with the look, the lesson, the condition to appear and what a tap opens. The two ways to
 * renovation share most of that record through WayOn, and Renovation::HasBar decides between them,
 * as their conditions demand opposite answers.
 */
#include "progress/ui_button_progress.h"

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/universes.h"
#include "core/channels.h"
#include "core/lessons.h"
#include "progress/renovation/renovation.h"
#include "progress/renovation/ui_renovate.h"
#include "progress/ui_noti_progress.h"
#include "progress/ui_upgrades.h"
#include "restaurant/floor/registries.h"
#include "save/datasave_manager.h"
#include "save/journeys/universe_save.h"
#include "save/journeys/universe_slot.h"

// The lesson waits until an upgrade is affordable and no station was raised just before. Teach
// reads `raised`, which is constructed after the base, so the base may store this function but
// must not call it while constructing.
UIButtonUpgrade::UIButtonUpgrade()
    : UIButton({.Icon = "🛠️",
                .Label = "Upgrades",
                .Side = HudSide::Below,
                .Rank = 3,
                .Lesson = Lesson::BuyUpgrade,
                .Hands = {Lesson::BuyUpgrade},
                .Says = "Here your restaurant gets better!",
                .Teach = [this] { return CanUpgrade() && !raised.Just(4); },
                .Condition = FirstStationOpen,
                .Looks = {EventID::ChangeCurrency, evtOpenDish},
                .Open = [] { MainGameScene::S()->Show<UIUpgrades>(); }}) {}

void UIButtonUpgrade::OnCreate() {
    UIButton::OnCreate();
    // Marks the moment a level is bought, which Teach looks back on.
    evtUpgradeMachine.AddListener({this, &UIButtonUpgrade::OnRaised});
}

namespace {
bool LeadsOn() {
    return DataManager::Save->Universe->InNextLevel();
}
// Santa's village: its last house leads to the map of all its houses.
bool InVillage() {
    return UniverseSlot::Played().Theme() == Universe::Noel_New;
}
// Leaves Condition and Open empty; whoever calls it must fill them in. The hand may belong to
// another lesson than the text.
HudButton WayOn(int lesson, int hand) {
    return {.Icon = "🗺️",
            .Label = "Renovate",
            .Side = HudSide::Below,
            .Rank = 4,
            .Paint = Theme::Cream,
            .Lesson = lesson,
            .Hands = {hand},
            .Says = "You have built all there is!",
            .Teach = &Renovation::CheckRenovate,
            .Looks = {evtOpenDish}};
}
}  // namespace

UIButtonRenovate::UIButtonRenovate()
    : UIButton([] {
          HudButton line = WayOn(Lesson::RenovateA, Lesson::RenovateA);
          // The opposite of HasBar in the other button, so the two conditions cannot hold
          // together.
          line.Condition = [] { return FirstStationOpen() && !Renovation::HasBar(); };
          line.Open = [] { MainGameScene::S()->Show<UIRenovate>(); };
          return line;
      }()) {}

UIButtonOpenRenovate::UIButtonOpenRenovate()
    : UIButton([] {
          HudButton line = WayOn(Lesson::RenovateB, Lesson::Renovate);
          // This button appears before the player can move on, so its lesson has to check both
          // that it is the one in use and that renovation is possible.
          line.Teach = [] { return Renovation::HasBar() && Renovation::CheckRenovate(); };
          // At home the bar is enough. Away, the button also needs a next level to lead to or the
          // village with its map.
          line.Condition = [] {
              return FirstStationOpen() && Renovation::HasBar() &&
                     (!UniverseSlot::IsAway() || LeadsOn() || InVillage());
          };
          // The order matters: the last branch takes for granted that Condition let the button
          // appear, which away and without a next level leaves just the village.
          line.Open = [] {
              MainGameScene* scene = MainGameScene::S();
              if (!UniverseSlot::IsAway())
                  scene->Show<UIRenovate>();
              else if (LeadsOn())
                  scene->Show<UIRenovateUniverse>();
              else
                  scene->Show<UISantaFactory>({UniverseSlot::Played().Special()});
          };
          return line;
      }()) {}
