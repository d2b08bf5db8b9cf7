#pragma once
// What looks different in one variant or kind of game, as content/settings/AbTesting.yaml says.
#include <optional>
#include <string>
#include <vector>

#include "core/enums.h"
#include "platform/describe.h"
#include "platform/geometry.h"
#include "platform/world/object.h"

// IsAbTesting_UIMainGame: no universe runs but this one. IsAbTesting_UIMainGame_Universe: this mode runs.
// IsAbTesting_Universe_Mode: the normal game has this variant of "ab_ui_main_game"; in any other the event
// has another universe, or with unMode this one.
ENUM(AbTestingType, IsAbTesting_UIMainGame, IsAbTesting_UIMainGame_Universe, IsAbTesting_Universe_Mode)

struct AbTestingCondition {
    AbTestingType Type{};
    GameMode Mode{};
    ::Universe Universe{};
    std::string trueValue = {};
    bool isNot = false, unMode = false;

    bool Validate() const;
};
MEMBERS(AbTestingCondition, Type, Mode, Universe, trueValue, isNot, unMode)

struct AbTestingLook {
    std::string Object;                  // its name in the restaurant or on a screen
    std::vector<AbTestingCondition> If;  // all of them must hold
    bool SetActive = false;              // else it is not there at all
    std::optional<Vec2> Place, Size, Scale;
};
MEMBERS(AbTestingLook, Object, If, SetActive, Place, Size, Scale)

struct AbTestingLooks {
    std::vector<AbTestingLook> data;
};
MEMBERS(AbTestingLooks, data)

// Stands in each restaurant, and looks once when it has opened.
class AbTesting : public Component {
  protected:
    void OnCreate() override;

  private:
    void Validate();
};
