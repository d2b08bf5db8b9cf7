#pragma once
// How cards of equipment and special staff look, wherever they are shown: in the colours of their rarity.
#include "core/rewards.h"
#include "platform/screen/widgets.h"

struct CardLook {
    const Sprite* Icon = nullptr;
    std::string Name;
    ::Rarity Rarity = ::Rarity::Common;
    bool Shadow = false;  // the player has none

    static CardLook Of(const LootData& card);  // for a card that names its thing
    static CardLook OfEquipment(int id, bool shadow = false);
    static CardLook OfDish(int id, bool shadow = false);
    const Paint& Paint() const;
    void Draw(Painter& painter, Vec2 size) const;
};

void OpenCardShop();  // at the page where the player gets more cards

class UICard : public Widget {
  public:
    void Set(const CardLook& newLook) { look = newLook; }
    ::Sort Sort() const override { return As.value_or(::Sort::Free); }
    bool Empty() const override { return !look.Icon; }
    Vec2 Wanted(float) override { return Own ? Host().Size : Vec2{260, 330}; }
    void Draw(Painter& painter) override { look.Draw(painter, Host().Size); }
    std::string Says() const override { return look.Name; }

  private:
    CardLook look;
};
