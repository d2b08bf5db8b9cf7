/*
 * Draws a card that turns over by being squeezed to a thin strip and widened again with its other
 * side. Show sets the face, Turn moves `part` between 0 and 1, and Draw derives width and side
 * from it. A tap is passed on through OnPick; whether the card turns is up to the owner.
 */
#include "features/specials/games/flip_card.h"

#include "art/pen.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"

void UIFlipCard::OnClick() {
    OnPick(getIndex());
}

void UIFlipCard::Show(const Sprite* newIcon, std::string newText) {
    icon = newIcon;
    text = std::move(newText);
    // A card used again starts without the glow, so Shine has to come after Show.
    shines = false;
}

void UIFlipCard::Turn(bool newUp, float seconds) {
    // Up() changes as soon as the turn begins, while the picture follows during the tween.
    up = newUp;
    Tweens::Value(this, part, up ? 1 : 0, seconds, {this, &UIFlipCard::Step}).RealTime();
}

void UIFlipCard::Draw(Painter& painter) {
    Vec2 size = Host().Size - Vec2{10, 10};
    // The width is 1 at both ends and smallest halfway: `part` 0.25 gives 0.5, and 0.5 would give
    // 0, which is held at 0.02.
    Painter::Scope turned(painter, {}, {std::max(std::abs(2 * part - 1), 0.02f), 1});
    Pen pen(painter);
    if (shines)
        pen.Glow(0, 0, size.y, Theme::Yellow.Top,
                 0.4f + 0.3f * std::sin(static_cast<float>(Time::Real()) * 6));
    painter.Fill({}, Theme::SmallShadow(Shape::Box(size, 28, shines ? Theme::Yellow.Bottom : Theme::White)));
    if (part < 0.5f) {
        painter.Fill({}, Shape::Box(size - Vec2{16, 16}, 22, Theme::Plum.Top, Theme::Plum.Bottom));
        for (float x : {-0.28f, 0.f, 0.28f})
            for (float y : {-0.3f, 0.f, 0.3f})
                painter.Write("⭐", Vec2{x, y} * size, {.Size = size.x * 0.16f, .Ink = Theme::White});
        return;
    }
    painter.Fill({}, Shape::Box(size - Vec2{16, 16}, 22, Theme::Panel, Theme::Inset));
    if (!icon) return;
    float lift = text.empty() ? 0 : size.y * 0.08f;
    icon->Draw(painter, {0, -lift}, size.x * 0.6f);
    if (!text.empty())
        Theme::WriteFitted(painter, text, {0, size.y * 0.34f}, {.Size = size.x * 0.2f}, size.x - 30, 20);
}
