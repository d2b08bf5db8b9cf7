/*
 * Shows a short message near the top edge that drifts up, fades and destroys itself. Translated
 * text and currency gains both end in Rise, which removes the earlier message, places a new item
 * and starts its two tweens. Toast is the way in for untranslated terms, and does nothing when
 * there is no scene.
 */
#include "app/screens/ui_toast.h"

#include <cmath>

#include "app/screens/main_game_scene.h"
#include "core/math_extension.h"
#include "platform/drawing/sprites.h"
#include "platform/resource_manager.h"
#include "platform/screen/terms.h"
#include "platform/screen/theme.h"
#include "platform/world/tween.h"
#include "save/purse/currency_utils.h"

namespace {
class UIToastItem : public Visual {
  public:
    explicit UIToastItem(std::string content) : content(std::move(content)) {}
    void Draw(Painter& painter) override {
        TextStyle style{.Size = Theme::BodyText, .Ink = Theme::White, .Width = 820};
        Vec2 size = Painter::Measure(content, style) + Vec2{80, 44};
        // The top edge stays at -44 whatever the height: a box 88 high is centred on 0, one 128
        // high on 20.
        const Vec2 centre{0, size.y / 2 - 44};  // a second line covers no purse
        painter.Fill(centre, Theme::MediumShadow(Shape::Box(size, 46, Theme::Ink)));
        painter.Write(content, centre, style);
    }
    std::string Says() const override { return content; }

  private:
    std::string content;
};

// "💧 +12"
class UIToastCurrency : public UIToastItem {
  public:
    explicit UIToastCurrency(const CurrencyData& got)
        : UIToastItem(ResourceManager::LoadSprite("Currency", Utils::GetCurrency(got.Type))->Glyph + " +" +
                      MathExtension::Show(got.Value)) {}
};

// The title of a window that reaches so far up stays readable: the message comes below it.
float Clear(float y) {
    constexpr float title = 116;  // half of both
    // With a title at 100, a message at 154 is only 54 away, so it moves to 216; the views that
    // follow are compared with the moved position.
    for (const Ref<UIView>& view : MainGameScene::S()->Open())
        if (view && std::abs(view->Area().y - y) < title) y = view->Area().y + title;
    return y;
}
}  // namespace

// The children are copied before the loop, because destroying one may change the list being
// walked.
template <class Item, class Content>
void UIToast::Rise(const Content& content) {
    // One at a time: the same thing said twice is read once.
    for (Object* earlier : std::vector(Host().Children())) earlier->Destroy();
    Object* item = Object::New("toast", &Host());
    item->Add<Item>(content);
    item->Place = {0, Clear(154) - CanvasSize.y / 2};
    Tweens::Move(item, item->Place - Vec2{0, 16}, 1.8f).Ease(Ease::OutQuad).RealTime();
    // The fade ends at 1.6 + 0.4 = 2 seconds, after the rise of 1.8, so the item is destroyed only
    // when both tweens are done with it.
    Tweens::Fade(item, 0, 0.4f).Delay(1.6f).RealTime().OnComplete({item, &Object::Destroy});
}

void UIToast::Show(const std::string& content) {
    Rise<UIToastItem>(content);
}

void UIToast::ShowTaskEvent() {
    Show(Terms::Translate("Task done!"));
}

void UIToast::ShowCurrency(const CurrencyData& currency) {
    Rise<UIToastCurrency>(currency);
}

void Toast(const std::string& term) {
    if (auto* scene = MainGameScene::S()) scene->Toast->Show(Terms::Translate(term));
}
