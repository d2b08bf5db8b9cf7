#pragma once
// A chest shakes, its lid opens, and its cards come out one by one. The player has them all before the first
// one shows, so whoever leaves misses nothing but the show.
#include "app/blocks/price_button.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/ui_view.h"
#include "core/game_event.h"
#include "features/rewards/chest_opening.h"
#include "features/rewards/ui_fill_chest_wooden.h"

using GameEventChestType = GameEvent<ChestType>;
inline GameEventChestType evtOpenChestSuccess;  // a chest was opened, and its screen has closed

class ChestFigure;
class ClipPlayer;

class UIChest : public UIView {
  public:
    SHOWS(Button, btnOpenChest)  // the whole screen
    SHOWS(Text, txtName, txtHint)
    SHOWS(UIFillChestWooden, fillChestWooden)
    SHOWS(Button, btnCollect)
    SHOWS(UIButtonKey, buttonKey)
    SHOWS(UIButtonCurrency, buttonCurrency)
    SHOWS(Text, saleTxt)
    SHOWS(Button, btnSkip, btnInfor)
    TAPS(OpenChest, Collect, Skip, ShowInfor)
    Request<UIChest> Asked;

    void Show() override;
    void Hide() override;
    void Back() override;

  protected:
    void Init() override;
    void Start(ChestType newType, std::vector<Given> newCards);
    virtual void OfferAnother();
    virtual void Opened();  // tells others, once the screen has closed

  private:
    void OpenNext(ChestType next);
    void OnEvent(const std::string& name);
    void OnEnd(const std::string& clip);
    void Reveal(bool large);
    void Gather();  // the card in front goes to its place among the others
    Routine RevealRest();
    void ShowConfirmGroup();
    void OpenAnother() { OpenNext(type); }
    void ShowKeys();
    bool TwoRows() const { return cards.size() > 5; }
    Vec2 Spot(size_t card) const;

    ChestType type = ChestType::Wooden;
    Callback<> closed;
    std::vector<Given> cards;
    size_t shown = 0;    // cards that have come out
    bool ready = false;  // a tap brings the next one
    Ref<::Object> stage, ground, front;
    Ref<ChestFigure> figure;
    Ref<ClipPlayer> clips;
    RoutineHandle rest;
};

// Rewards of any kind that a newcomer has earned, in a golden chest. It offers no other one afterwards.
class UILootOpen : public UIChest {
  public:
    Request<UILootOpen> Asked;

    void Show() override;

  protected:
    void OfferAnother() override {}
    void Opened() override {}
};
