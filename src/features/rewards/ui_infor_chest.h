#pragma once
// What a chest may hold, and how likely: wooden ones on each of their levels.
#include "app/blocks/countdown.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/ui_view.h"

struct ChestRow {
    std::string Title;
    std::vector<float> Chances;  // by rarity
    bool Current = false;        // the player's
};

class UIInforChestItem : public Cell<ChestRow> {
  public:
    SHOWS(Text, txtTitle, txtRate)
    SHOWS(Object, objSelect)
    void Set(const ChestRow& row) override;
};

class UIInforChest : public UIView, public IPopup {
  public:
    SHOWS(Text, txtName)
    SHOWS(UICountdown, txtNext)  // the free one comes
    SHOWS(Rows<UIInforChestItem>, infors)
    Request<UIInforChest> Asked;

  protected:
    void Fill() override;
};
