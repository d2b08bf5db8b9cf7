#pragma once
// What the popups beside a station are made of.
#include "app/blocks/ui_star.h"

// A value on an inset, below its caption: `txtPrice: {label: Price}`.
class Fact : public Text {
  public:
    void Apply(const Layout& layout) override;
    void Draw(Painter& painter) override;

  private:
    std::string caption;
};

// White on an orange pill, as wide as its text.
class LevelPill : public Text {
  public:
    void Draw(Painter& painter) override;
};

// Floats over what it explains.
class UIPopupTipUpgrade : public Text {
  public:
    void Draw(Painter& painter) override;
};

// A star for each milestone; lit ones are reached.
class StarRow : public Widget {
  public:
    void Set(int row, int newCount, int newLit);
    void Draw(Painter&) override {}
    std::string Says() const override;  // "2 / 5"

  private:
    int count = 0, lit = 0;
    std::vector<UIStar*> stars;
};
