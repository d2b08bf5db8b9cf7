/*
 * Declares the popup that explains a single reward, which the caller passes in Asked.
 */
#pragma once
// What a reward is good for.
#include "app/screens/requests/rewards.h"
#include "app/screens/ui_view.h"

class UIGiftInfomation : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtDesc)
    Request<UIGiftInfomation> Asked;

  protected:
    void Fill() override;
};
