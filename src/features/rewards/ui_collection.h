#pragma once
// All equipment of the mode: what the player owns first, the rarest before the others.
#include "app/art/figures.h"
#include "app/blocks/card_view.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/ui_view.h"

class UIEquipment : public Panel {
  public:
    TAPS(OnClick)

    void onUpdateItem(int index) override;
    Vec2 Wanted(float width) override { return {width, width * 1.5f}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    std::string Says() const override;

  private:
    int id = 0;
    CardLook look;
};

class UICollection : public UIView, public IPopup {
  public:
    SHOWS(Text, txtCards)
    SHOWS(List<UIEquipment>, equipments)

    void Show() override;
    void SetEquipments();
    int At(int index) const { return order[static_cast<size_t>(index)]; }

  protected:
    void Init() override;
    void Fill() override { SetEquipments(); }

  private:
    void OnLoot(LootType) { SetEquipments(); }
    void Teach();
    void EndLesson();
    std::vector<int> order;  // ids
};
