#pragma once
// What a chest may hold, and how likely: wooden ones on each of their levels.
#include "app/screens/requests/rewards.h"
#include "app/screens/ui_view.h"

class UIInforChestItem : public Panel {
  public:
    SHOWS(Text, txtTitle, txtRate)
    SHOWS(Object, objSelect)
    void onUpdateItem(int index) override;
};

class UIInforChest : public UIView, public IPopup {
  public:
    SHOWS(Text, txtName)
    SHOWS(List<UIInforChestItem>, infors)
    Request<UIInforChest> Asked;

    struct Row {
        std::string Title;
        const std::vector<float>& Weights;  // by rarity
        bool Current = false;               // the player's
    };
    const Row& At(int index) const { return rows[static_cast<size_t>(index)]; }

  protected:
    void Fill() override;

  private:
    std::vector<Row> rows;
};
