/*
 * Adds a label to the parent that floats up by 90, fades and then destroys itself, so the caller
 * has nothing to clean up.
 */
#include "art/rising_text.h"

#include "platform/drawing/visual.h"
#include "platform/screen/theme.h"
#include "platform/world/tween.h"

namespace {
class UICountDummy : public Visual {
  public:
    explicit UICountDummy(std::string text) : text(std::move(text)) {}
    void Draw(Painter& painter) override {
        painter.Write(text, {}, Theme::OnPaint(Theme::Orange, Theme::TitleText, 6));
    }
    std::string Says() const override { return text; }

  private:
    std::string text;
};
}  // namespace

void RiseText(Object* parent, Vec2 from, std::string text) {
    Object* label = Object::New("count", parent);
    label->Place = from;
    label->Add<UICountDummy>(std::move(text));
    Tweens::Move(label, from - Vec2{0, 90}, 1).Ease(Ease::OutQuad).RealTime();
    // The fade ends at 0.8 + 0.3 = 1.1, after the move of 1 is over, so this is the tween that may
    // destroy the label.
    Tweens::Fade(label, 0, 0.3f).Delay(0.8f).RealTime().OnComplete({label, &Object::Destroy});
}
