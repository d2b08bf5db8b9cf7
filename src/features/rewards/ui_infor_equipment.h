#pragma once
// A piece of equipment: what it does for the restaurant, and what its next level takes. Also shows cards that
// the player has just got, one piece after the other.
#include "app/blocks/card_view.h"
#include "app/blocks/took.h"
#include "app/screens/ui_view.h"
#include "core/game_event.h"

struct EquipmentRequest {
    int Id;
    bool IsLoot = false;   // he has just got it
    bool Preview = false;  // only to look at
    bool Skip = false;     // what is still to be shown can be skipped
};

inline GameEvent<> evtLevelUpEquip;

class UIInforEquipment : public UIView, public IPopup {
  public:
    SHOWS(Text, txtName)
    SHOWS(UICard, card)
    SHOWS(Text, txtDesc, txtValueBonus)
    SHOWS(ProgressBar, imgProgress)
    SHOWS(Text, txtHint)
    SHOWS(Button, btnReceived, btnLevelUp, btnAll)
    TAPS(Received, LevelUp, SkipAll)

    void Show(std::any request) override;
    void Hide() override;
    static bool CanLevelUp(int id);  // he has the cards and the diamonds

  private:
    void SetLevel();
    static double Price(int id);
    EquipmentRequest shown{};
    bool free = false;  // the next level, in the lesson
    Took took;
};
