#pragma once
// A reward on a screen: its picture, and how much of it. A tap tells more. Several stand in a strip:
//
//     SHOWS(RewardStrip, rewards)     // rewards->Set(package.Rewards)
#include "core/rewards.h"
#include "platform/screen/widgets.h"

struct RewardIcon {
    std::string Atlas, Name;
};
RewardIcon IconOf(const LootData& reward);
const Sprite* SpriteOf(const LootData& reward);
void SetIcon(Image& image, const LootData& reward);
void DrawReward(Painter& painter, const LootData& reward, Vec2 at, float width);
std::string TermOf(const LootData& reward);         // of its name, except for a special's card
std::string NameOf(const LootData& reward);         // translated
std::string AmountOf(const LootData& reward);       // "25" diamonds, but "x2" keys
void ShowInfoEntityReward(const LootData& reward);  // what it is good for

class UIItem : public Cell<LootData> {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtAmount)
    TAPS(OnClick)

    bool xAmount = true;  // "x5", not "5"

    void Set(const LootData& newReward) override;
    void SetAmountNoX();
    void Draw(Painter& painter) override;

  private:
    LootData reward{CurrencyData{}};
    const Paint* rarity = nullptr;  // the rarity of a card that names its thing
};

using RewardStrip = Rows<UIItem>;
