#pragma once
// A reward on a screen: its picture, and how much of it. Several stand in a strip:
//
//     SHOWS(RewardStrip, rewards)     // rewards->Set(package.Rewards)
#include "core/rewards.h"

struct RewardIcon {
    std::string Atlas, Name;
};
RewardIcon IconOf(const LootData& reward);

class UIItem : public Cell<LootData> {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtAmount)

    bool xAmount = true;  // "x5", not "5"

    void Set(const LootData& reward) override;
    void SetAmountNoX();

  private:
    double amount = 0;
};

using RewardStrip = Rows<UIItem>;
