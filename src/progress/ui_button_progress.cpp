#include "progress/ui_button_progress.h"

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/universes.h"
#include "core/channels.h"
#include "core/lessons.h"
#include "progress/renovation/ui_renovate.h"
#include "progress/ui_noti_progress.h"
#include "progress/ui_upgrades.h"
#include "save/universe_save.h"
#include "save/universe_slot.h"

UIButtonUpgrade::UIButtonUpgrade()
    : UIButton({.Icon = "🛠️",
                .Label = "Upgrades",
                .Side = HudSide::Below,
                .Rank = 3,
                .Lesson = Lesson::BuyUpgrade,
                .Hands = {Lesson::BuyUpgrade, Lesson::RenovateA},
                .Says = "Upgrades make all your dishes worth more!",
                .Teach = CanUpgrade,
                .Condition = FirstStationOpen,
                .Looks = {EventID::ChangeCurrency, evtOpenDish},
                .Open = [] { MainGameScene::S()->Show<UIUpgrades>(); }}) {}

namespace {
bool LeadsOn() {
    return UniverseSlot::Played().Progress.InNextLevel();
}
// Whose last house leads to the map of all its houses.
bool InVillage() {
    return UniverseSlot::Played().Theme() == Universe::Noel_New;
}
}  // namespace

UIButtonOpenRenovate::UIButtonOpenRenovate()
    : UIButton(
          {.Icon = "🗺️",
           .Label = "Renovate",
           .Side = HudSide::Below,
           .Rank = 4,
           .Paint = Theme::Cream,
           .Lesson = Lesson::RenovateB,
           .Hands = {Lesson::Renovate},
           .Says = "You have built all there is!",
           .Condition =
               [] { return FirstStationOpen() && (!UniverseSlot::IsAway() || LeadsOn() || InVillage()); },
           .Looks = {evtOpenDish},
           .Open =
               [] {
                   MainGameScene* scene = MainGameScene::S();
                   if (!UniverseSlot::IsAway())
                       scene->Show<UIRenovate>();
                   else if (LeadsOn())
                       scene->Show<UIRenovateUniverse>();
                   else
                       scene->Show<UISantaFactory>({UniverseSlot::Played().Special()});
               }}) {}
