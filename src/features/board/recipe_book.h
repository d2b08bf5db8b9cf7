#pragma once
// The dishes that the player has invented. Each raises the profit of all food for good; who invents one again
// gets diamonds.
#include "app/blocks/card_view.h"
#include "app/blocks/took.h"
#include "app/blocks/ui_currency.h"
#include "app/screens/requests/board.h"
#include "app/screens/ui_view.h"

class UICardDish : public Cell<int> {
  public:
    TAPS(OnClick)

    void Set(const int& newId) override;
    Vec2 Wanted(float width) override { return {width, width * 1.27f}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    std::string Says() const override { return look.Name; }

  private:
    int id = 0;
    CardLook look;
};

class UICollectionDish : public UIView, public IPopup {
  public:
    SHOWS(Text, statProfit, txtCards)
    SHOWS(Rows<UICardDish>, items)

  protected:
    void Fill() override;
    void OnShow() override;
};

// One dish of the book.
class UIInforDish : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(UICard, imgDish)
    SHOWS(Text, rarityTxt, destTxt, valueProfitTxt)
    Request<UIInforDish> Asked;

  protected:
    void Fill() override;
};

// Dishes that the player has just invented, one after the other.
class UIOpenDish : public UIView {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(UICard, imgDish)
    SHOWS(Text, txtRarity, txtDesc, txtValueProfit, txtDiamond)
    SHOWS(Button, btnContinue)
    TAPS(Continue)
    Request<UIOpenDish> Asked;

  protected:
    void Fill() override;
    void OnShow() override;
    void OnHide() override;

  private:
    Took appeared;
};

// Opens the book; marked while something new is in it.
class UIButtonCollectionDish : public Button {
  public:
    void Draw(Painter& painter) override;

  protected:
    void OnCreate() override;
};
void OpenRecipeBook();
