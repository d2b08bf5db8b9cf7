/*
 * Declares a page of helpers to choose from and a window in which one asks to stay. Both answer
 * their caller through Asked.Closed when they hide, unless an invitation has taken the callback
 * along. A row keeps its own copy of the helper and reports a tap to the page above it.
 */
#pragma once
// Three who offer their help, and one who would like to stay.
#include "app/blocks/figure.h"
#include "app/blocks/price_button.h"
#include "app/screens/ui_view.h"
#include "features/specials/collection/ui_introduce_special.h"
#include "features/specials/helpers/helpers.h"

class UIItemHelper : public Cell<HelperData> {
  public:
    TAPS(OnClick)

    void Set(const HelperData& helper) override { data = helper; }
    Vec2 Wanted(float width) override { return {width, 250}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    std::string Says() const override { return NameOfSpecial(data.Special); }

  private:
    HelperData data;
};

class UIHelper : public UIView {
  public:
    SHOWS(Text, txtDesc)
    SHOWS(Rows<UIItemHelper>, items)
    Request<UIHelper> Asked;

    // Called by a row. Nothing is settled yet: only the answer from the details leads to Invite.
    void Introduce(const HelperData& helper);

  protected:
    void OnShow() override;
    void OnHide() override;

  private:
    void Invite(HelperData helper);
};

class UIInfoHelper : public UIView {
  public:
    SHOWS(Text, txtName)
    SHOWS(SkinSkeleton, card)
    SHOWS(Text, txtRarity, txtNameSkill, txtDesc)
    SHOWS(UIStatSpecial, uiStats)
    SHOWS(Text, txtAsk)
    SHOWS(PriceButton, btnAsk)
    SHOWS(Button, btnClose)
    TAPS(ShowCharacterHelper)
    Request<UIInfoHelper> Asked;

  protected:
    void Init() override;
    void Fill() override;
    void OnHide() override;

  private:
    // Reached through the ad on btnAsk, so it can come when the window is no longer shown.
    void Ask();
};
