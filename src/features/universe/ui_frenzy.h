#pragma once
// The clovers that the slot machine pays: the greenhouse below it fills with them, and each full one brings a
// gift.
#include "app/blocks/ui_item.h"
#include "app/screens/requests/universes.h"
#include "app/screens/ui_view.h"
#include "features/universe/frenzy.h"

// Clovers grow in a tube of glass; the gift at its end is the next one.
class UILeafClover : public Widget {
  public:
    void UpdateProgress();  // until then the tube shows what it knew
    void Draw(Painter& painter) override;

  private:
    Frenzy::Step next;
    double clovers = 0;
};

struct FrenzyStep {
    int Mile;
};
class UIFrenzyItem : public Cell<FrenzyStep> {
  public:
    SHOWS(Button, btnClaim)
    TAPS(Claim)

    void Set(const FrenzyStep& newRow) override;
    Vec2 Wanted(float width) override { return {width, 124}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    std::string Says() const override { return std::to_string(row.Mile + 1); }

  private:
    FrenzyStep row{};
};
class UIFrenzyMilestone : public UIView, public IPopup {
  public:
    SHOWS(Text, desc)
    SHOWS(Rows<UIFrenzyItem>, dsc)

  protected:
    void Fill() override;
};
class UIInforCoinFrenzy : public UIView, public IPopup {
  public:
    SHOWS(Text, txtHint)
    SHOWS(RewardStrip, rewards)  // of the step that fills now
    SHOWS(ProgressBar, fill)
    SHOWS(Button, btnFrenzy)
    TAPS(ShowFrenzy)

  protected:
    void Fill() override;
};
