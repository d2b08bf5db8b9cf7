#pragma once
// What calls the player to a journey, and to its board.
#include "app/hud/event_icon.h"
#include "core/tutorials.h"
#include "features/universe/journey.h"
#include "save/events/remote_config_save.h"

// Marks the icon of a journey at which the player has not looked yet.
class UINotiWellComeUniverse : public UINoti {
  public:
    UINotiWellComeUniverse() : UINoti({}, {EventID::CompleteTutorial, evtStartEvent}) {}

  protected:
    bool HasNoti() override {
        const UniverseSlot& slot = UniverseSlot::Of(Host().Get<UIIconEventItem>()->EventSpecial);
        return slot.Event.IsCurrentEventOpening() && !Tutorials::S().IsComplete(slot.Lessons.Icon);
    }
};

// Marks the way to a board that the player has not seen yet.
class UINotiRankUniverse : public UINoti {
  public:
    UINotiRankUniverse() : UINoti([] { return Journey::BoardCalls(Slot()); }, {EventID::CompleteTutorial}) {}
};
class UINotiRankUniverseSpecial : public UINoti {
  public:
    UINotiRankUniverseSpecial()
        : UINoti([] { return Journey::BoardCalls(UniverseSlot::Of(true)); }, {EventID::CompleteTutorial}) {}
};
