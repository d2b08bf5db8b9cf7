#pragma once
// The event that thanks for spent diamonds: so many bring a gift, and a mystic merchant has other things for
// them each day.
#include "app/blocks/ui_event.h"
#include "app/screens/requests/events.h"
#include "features/events/holidays/stall.h"

namespace SpendGems {
bool GiftWaits();
void End();  // gives all gifts that are reached
}  // namespace SpendGems

// By its position in the table of gifts.
class UIMerchantGiftItem : public Cell<int> {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtName)
    SHOWS(ProgressBar, progress)
    SHOWS(Button, btnClaim)
    SHOWS(Object, objTick)
    TAPS(Claim, OnClick)

    void Set(const int& newGift) override;

  private:
    int gift = 0;
};

class UIMysticShopView : public Rows<UIStallGood> {
  public:
    void SetMysticShop(const Callback<>& sold);
};

class UIMerchantGiftView : public Panel {
  public:
    SHOWS(Text, txtSpent)
    SHOWS(Rows<UIMerchantGiftItem>, gifts)

    void SetMerchantGifts();
};

class UIEventSpendGem1 : public UIEvent {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(UIStall, stall)
    SHOWS(Tabs, tabs)
    SHOWS(UICountdown, txtRenewal)  // of the mystic shop
    SHOWS(UIMysticShopView, items)
    SHOWS(UIMerchantGiftView, merchantGift)
    SHOWS(Button, btnInfor)
    TAPS(Infor)

    void Changed();  // something was taken

  protected:
    void Init() override;
    void Fill() override;
    void OnShow() override;
    void OnHide() override;

  private:
    void Renew();
    void ChangeStatus(int tab);
};
