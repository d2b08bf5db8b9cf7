#pragma once
// Skills that help one dish: the player chooses it, sees what that does, and how long it still lasts.
#include "app/blocks/ui_currency.h"
#include "app/screens/requests/specials.h"
#include "app/screens/ui_view.h"

class DishSkill;

// A dish, and what the skill would change of it.
struct DishChoice {
    int Dish, Special;
    bool Chosen = false;
};

class UIChooseItem : public Cell<DishChoice> {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(UICurrency, currency)
    SHOWS(Text, txtValue)
    SHOWS(Object, objSelect)
    TAPS(OnClick)

    void Set(const DishChoice& choice) override;

  private:
    void ShowValue(int special);
    int dish = -1;
};

class UIChoose : public UIView, public IInTurn {
  public:
    SHOWS(Text, txtTitle, txtDesc)
    SHOWS(Rows<UIChooseItem>, items)
    SHOWS(Button, btnStart)
    TAPS(Start)
    Request<UIChoose> Asked;

    void Show() override;
    void Choose(int dish);

  protected:
    void Fill() override;
    void OnHide() override;

  private:
    int chosen = -1;
};

class UIApply : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(UIChooseItem, applyItem)
    SHOWS(Text, txtDesc, txtTime)
    Request<UIApply> Asked;

  protected:
    void Fill() override;
    void OnHide() override;
    void OnFrame() override;
};

// On the main screen: each such skill that runs, with a ring for its time.
class UIChoosed : public Widget {
  public:
    Vec2 Wanted(float) override { return Host().Size; }
    void Draw(Painter& painter) override;
    std::string Says() const override;
    DishSkill* At(Vec2 at) const;

  protected:
    void Creating() override;

  private:
    static std::vector<DishSkill*> Running();
};
