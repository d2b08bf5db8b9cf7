#pragma once
// A button that sells something: shows the price, is grey while the player can't pay, tells what is missing,
// and pays once however fast it is tapped. A tap right after it came was meant for what stood there before:
//
//     SHOWS(PriceButton, btnBuy, btnWatch)
//
//     btnBuy->Sell({.Price = row.Price, .Rewards = row.Rewards}, {this, &UIShop::Bought});
//     btnWatch->SellForAd("R_Shop", {this, &UIShop::Watched});
//     btnMoney->SellProduct(row.Product);
//
// What a window binds to its tap instead (TAPS) calls Pay when all else is fine.
#include "app/blocks/took.h"
#include "platform/screen/widgets.h"
#include "save/purse/deal.h"

class PriceButton : public Button {
  public:
    // `change` is what else the price buys; `bought` shows it. What either changes is stored with the
    // payment.
    void Sell(Deal newDeal, Callback<> newBought, std::function<void()> newChange = {});
    void SellForAd(std::string newPlacement, Callback<> watched);
    void SellProduct(std::string newProduct, int newWanted = -1);  // for real money
    void Withdraw();                                               // hides the button until it sells again
    void Pay();
    const std::vector<Given>& Got() const { return got; }  // what the price has bought; see Loot::Bought
    static void BuyFailure(const Deal& deal);              // who lacks diamonds is shown where there are some
    double Patience = 0.3;            // seconds that it waits at first: whoever taps on means something else
    std::function<bool()> Condition;  // what it takes besides the price; grey without it
    Callback<> ShowPrice;             // a window that writes the price its own way; after each change

    virtual void UpdateUI();

  protected:
    void OnCreate() override;
    void OnEnable() override;
    bool Sells() const { return paid; }
    bool BuyCondition() const { return deal.Lacks().empty(); }

  private:
    void ShowGlyph();
    Deal deal;
    bool paid = false;  // false: for an ad
    std::string placement, product;
    int wanted = -1;
    std::vector<Given> got;
    Callback<> bought;
    std::function<void()> change;
    Took took;
};

using UIButtonCurrency = PriceButton;

// Not there while the player has no such key.
class UIButtonKey : public PriceButton {
  public:
    void UpdateUI() override;
};
