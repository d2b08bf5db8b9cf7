#pragma once
// A playing card that lies face up or face down, and turns over.
#include "platform/screen/widgets.h"

class UIFlipCard : public Panel {
  public:
    TAPS(OnClick)
    Callback<int> OnPick;  // its index

    void Show(const Sprite* newIcon, std::string newText = {});
    void Turn(bool newUp, float seconds = 0.3f);
    bool Up() const { return up; }
    void Shine(bool on) { shines = on; }  // the card has won

    ::Sort Sort() const override { return As.value_or(::Sort::Free); }
    bool Empty() const override { return false; }
    Vec2 Wanted(float width) override { return {width, width * 1.25f}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    std::string Says() const override { return up ? text + icon->Glyph : "?"; }

  private:
    void Step(float value) { part = value; }
    const Sprite* icon = nullptr;
    std::string text;
    bool up = false, shines = false;
    float part = 0;  // 1: seen from the front
};
