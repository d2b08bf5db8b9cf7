#pragma once
// A piece of equipment: what it does for the restaurant, and what its next level takes. Also shows cards that
// the player has just got, one piece after the other.
#include "app/blocks/card_view.h"
#include "app/blocks/price_button.h"
#include "app/blocks/took.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/ui_view.h"
#include "core/game_event.h"

inline GameEvent<> evtLevelUpEquip;

class UIInforEquipment : public UIView, public IPopup {
  public:
    SHOWS(Text, txtName)
    SHOWS(UICard, card)
    SHOWS(Text, txtDesc, txtValueBonus)
    SHOWS(ProgressBar, imgProgress)
    SHOWS(Text, txtHint)
    SHOWS(Button, btnReceived)
    SHOWS(UIButtonCurrency, btnLevelUp)
    SHOWS(Button, btnAll)
    TAPS(Received, LevelUp, SkipAll, OpenShop)
    Request<UIInforEquipment> Asked;

    void Show() override;
    static bool CanLevelUp(int id);  // there are enough cards and diamonds

  protected:
    void Init() override;
    void Fill() override;
    void OnHide() override;

  private:
    void SetLevel();
    void Raised();
    static double Price(int id);
    bool free = false;  // the next level, in the lesson
    Took appeared;      // a card that the player has just got
};
