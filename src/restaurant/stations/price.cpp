#include "restaurant/stations/price.h"

#include "app/art/layers.h"
#include "core/math_extension.h"
#include "platform/drawing/sprites.h"
#include "platform/screen/theme.h"
#include "platform/world/templates.h"
#include "platform/world/tween.h"
#include "save/currency_utils.h"

void Price::Set(CurrencyType newType) {
    icon = Sprites::Find("Currency", Utils::GetCurrency(newType))->Glyph;
}

std::string Price::Says() const {
    return MathExtension::Show(amount);
}

void Price::Draw(Painter& painter) {
    painter.Write(icon + Says(), {0, 0},
                  {.Size = 30, .Ink = Theme::White, .Outline = 4, .OutlineColor = Theme::Ink});
}

void Price::Float(Vec2 at, CurrencyType type, double amount) {
    static const Template* paid = [] {
        Template::Offer("Prefabs/Price", [](Object& made, auto&) {
            made.Order = Layer::Over;
            made.Add<Price>();
        });
        return Template::Find("Prefabs/Price");
    }();
    auto* price = Pool::Spawn<Price>(paid);
    price->Set(type);
    price->Set(amount);
    Object& object = price->Host();
    object.SetPosition(at);
    object.Alpha = 1;
    Tweens::Scale(&object, {1.3f, 1.3f}, 0.25f).From({0.6f, 0.6f}).Ease(Ease::OutBack);
    Tweens::Move(&object, object.Place + Vec2{0, 1.1f}, 1.1f).Ease(Ease::OutQuad);
    Tweens::Fade(&object, 0, 0.4f).Delay(0.7f);
    Pool::Despawn(&object, 1.1f);
}
