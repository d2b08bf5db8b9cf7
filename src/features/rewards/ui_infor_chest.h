#pragma once
// What a chest may hold, and how likely.
#include "app/blocks/countdown.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/ui_view.h"

struct ChestRow {
    std::string Title;
    std::vector<float> Chances;  // by rarity
};

class UIInforChestItem : public Cell<ChestRow> {
  public:
    SHOWS(Text, txtTitle, txtRate)
    void Set(const ChestRow& row) override;

  private:
    void SetRate(const std::vector<float>& chances);
};

class UIInforChest : public UIView, public IPopup {
  public:
    SHOWS(Text, txtName)
    SHOWS(Rows<UIInforChestItem>, infors)
    Request<UIInforChest> Asked;

  protected:
    void Fill() override;
};

// What a wooden chest may hold at one of its levels.
class UIInforChestWoodenItem : public UIInforChestItem {
  public:
    SHOWS(Object, objSelect)  // marks the player's level
    void Set(const ChestRow& row) override;
};

class UIInforChestWooden : public Named<UIInforChest, ChestType::Wooden> {
  public:
    SHOWS_AS(UIInforChestWoodenItem, infors)
    SHOWS(UICountdown, txtNext)  // until the next free chest

  protected:
    void Fill() override;
};
