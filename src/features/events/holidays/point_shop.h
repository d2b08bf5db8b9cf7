#pragma once
// The one shop in which the points of Noel, and jewels, buy presents.
#include "app/blocks/ui_event.h"
#include "app/screens/requests/events.h"
#include "features/events/holidays/stall.h"

class UIPointShop : public UIEvent {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(UIStall, stall)
    SHOWS(Text, txtNone)
    SHOWS(Rows<UIStallGood>, items)
    SHOWS(Button, btnInfor)
    TAPS(Infor)
    Request<UIPointShop> Asked;

  protected:
    void Fill() override;
    void OnShow() override;
    void OnHide() override;

  private:
    void Changed();
};
// The points suffice for a present that can be had once.
bool PresentWaits(EventType event);

class UINoelItem : public UIStallGood {};
class UIEventNoel : public Named<UIPointShop, EventType::Noel> {
    SHOWS_AS(UINoelItem, items)
};
class UIJerwelryItem : public UIStallGood {};
class UIEventJerwelry : public Named<UIPointShop, EventType::Jerwelry> {
    SHOWS_AS(UIJerwelryItem, items)
};
