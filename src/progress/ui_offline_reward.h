#pragma once
// What the restaurant earned while the player was away. It is his when this opens; an ad brings as much
// again.
#include "app/blocks/ui_currency.h"
#include "app/screens/main_game_scene.h"

class UIOfflineReward : public UIView {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(Image, icon)
    SHOWS(Text, txtTime)
    SHOWS(UICurrency, uiCurrency)
    TAPS(Claim, Double)

    void Show(std::any reward) override;  // OfflineReward
    void Hide() override;

  protected:
    void Init() override;

  private:
    void Watched();
    void Receive(const std::string& locationId);
    CurrencyData currency;
    int mul = 1;
};
