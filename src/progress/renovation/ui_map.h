#pragma once
// A country with its restaurants: those that are finished, the one that runs and those that still wait.
#include "app/hud/ui_main_game.h"
#include "app/screens/requests/progress.h"
#include "app/screens/ui_view.h"

class UIItemLevel : public Panel {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtName)

    void Set(int index);
    void onUpdateItem(int index) override { Set(index); }
};

class UIMap : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(Image, imgFlag)
    SHOWS(List<UIItemLevel>, levels)

    void Show() override;
    void Hide() override;

  protected:
    void Fill() override;

  private:
    void HoldShop(bool here);  // the shop's button stays in sight
    Ref<NavigationBar> ground;
};
