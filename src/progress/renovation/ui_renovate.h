#pragma once
// The restaurants of a zone: those that are finished, the one that the player runs, and what comes after it.
#include "app/blocks/ui_item.h"
#include "app/screens/requests/progress.h"
#include "app/screens/ui_view.h"
#include "progress/renovation/restaurant_parts.h"

class UIRenovateItem : public Panel {
  public:
    SHOWS(Image, iconMap)
    SHOWS(Text, nameMapTxt)
    SHOWS(DishRow, dishs)
    SHOWS(ProgressBar, progress)
    TAPS(NextLevel)
    SHOWS(UIItem, chest)

    void onUpdateItem(int index) override;
    void Resize(Vec2 size) override;

  protected:
    void OnCreate() override;

  private:
    void OnChangeCurrency(CurrencyType type);
    void CheckNextMap();
    bool current = false;   // the player runs this one
    bool renovate = false;  // the player may leave this one
};

// How far the player's own restaurant is, on the button that leads here.
class UIProgressRenovate : public Visual {
  public:
    void Draw(Painter& painter) override;
};

class UIRenovate : public UIView, public IPopup {
  public:
    SHOWS(Text, txtName)
    SHOWS(List<UIRenovateItem>, listMaps)

    void Show() override;

  protected:
    void Fill() override;

  private:
    void ShowHand();
};
