/*
 * Lays out the popup that lists the equipment in rows of cells. A cell is bound to an equipment id
 * and keeps it beside the look of its card, and Fill leaves the choice and order of the ids to
 * SetEquipments.
 */
#pragma once
// All equipment of the mode: what the player owns first, the rarest before the others.
#include "app/blocks/card_view.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/ui_view.h"
#include "art/figures.h"

class UIEquipment : public Cell<int> {
  public:
    TAPS(OnClick)

    void Set(const int& newId) override;
    // Half as high again as wide: a width of 200 asks for 300.
    Vec2 Wanted(float width) override { return {width, width * 1.5f}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    std::string Says() const override;

  private:
    int id = 0;
    CardLook look;
};

using PoolingEquipment = Rows<UIEquipment>;

class UICollection : public UIView, public IPopup {
  public:
    SHOWS(Text, txtCards)
    SHOWS(PoolingEquipment, equipments)

  protected:
    void OnShow() override;
    void Init() override;
    void Fill() override { SetEquipments(); }

  private:
    void SetEquipments();
    void Teach();
    void EndLesson();
};
