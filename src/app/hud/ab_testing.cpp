/*
 * Adapts objects of a restaurant to the running mode and variant. When the game has started, the
 * rules are read from the settings, and a rule whose conditions all hold may move, size or scale
 * its object. Showing and hiding is decided by the same test.
 */
#include "app/hud/ab_testing.h"

#include <algorithm>

#include "app/hud/ui_button.h"
#include "core/observer.h"
#include "platform/world/scenes.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/universe_slot.h"
#include "tables/game_config.h"
#include "tables/settings.h"

bool AbTestingCondition::Validate() const {
    const GameMode mode = DataManager::Save->Mode;
    const RemoteConfigSave& remote = DataManager::Save->RemoteConfig;
    switch (Type) {
        case AbTestingType::IsAbTesting_UIMainGame: {
            const bool other = UniverseSlot::IsAway() && UniverseSlot::Played().Theme() != Universe;
            // At home no other universe is played, so this holds with isNot false. With isNot true
            // it holds just while a different one is played.
            return other == isNot;
        }
        case AbTestingType::IsAbTesting_UIMainGame_Universe:
            return mode == Mode;
        case AbTestingType::IsAbTesting_Universe_Mode:
            if (mode == GameMode::Normal) return remote.UiMainGameConfigValue() == trueValue;
            // With unMode false this holds when the event's universe differs from the named one,
            // with unMode true when they are the same.
            return (remote.Universe() == Universe) == unMode;
    }
    return false;
}

namespace {
// Buttons of the main screen find out by themselves when they are there.
void Show(Object& object, bool holds) {
    auto* button = object.Get<UIButton>();
    if (!button) return object.SetActive(holds);
    // A button is only ever withdrawn here and never switched on.
    if (!holds) button->Withdraw();
}
}  // namespace

void AbTesting::OnCreate() {
    RegisterListener<EventID::StartGameSuccess>({this, &AbTesting::Validate});
}

void AbTesting::Validate() {
    for (const AbTestingLook& look : Settings::Load<AbTestingLooks>("AbTesting").data) {
        Object* object = Scenes::FindObject(look.Object);
        // A rule without conditions is skipped on purpose: all_of is true for an empty list, so it
        // would otherwise apply everywhere.
        if (!object || look.If.empty()) continue;
        const bool holds = std::ranges::all_of(look.If, &AbTestingCondition::Validate);
        if (look.SetActive) Show(*object, holds);
        if (!holds) continue;
        // A value the rule leaves out keeps what the object has now.
        object->Place = look.Place.value_or(object->Place);
        object->Size = look.Size.value_or(object->Size);
        object->Scale = look.Scale.value_or(object->Scale);
    }
}
