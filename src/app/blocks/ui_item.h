#pragma once
// A reward on a screen: its picture, and how much of it.
#include "core/rewards.h"
#include "platform/screen/widgets.h"

class UIItem : public Panel {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtAmount)

    bool xAmount = true;  // "x5", not "5"

    void Set(const LootData& reward);
    void SetAmountNoX();

  private:
    void ShowCard(const std::string& atlas, int id, Rarity rarity);  // -1: any of that rarity
    double amount = 0;
};
