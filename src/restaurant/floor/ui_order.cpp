#include "restaurant/floor/ui_order.h"

#include <algorithm>

#include "app/art/figures.h"
#include "platform/sprites.h"

void UIOrder::Set(OrderType newType) {
    type = newType;
    Grow();
}

void UIOrder::Set(const std::vector<DishPtr>& data) {
    dishes.insert(dishes.end(), data.begin(), data.end());
}

void UIOrder::Remove(const DishPtr& data) {
    if (data->Amount <= 0) std::erase(dishes, data);
}

void UIOrder::Hide() {
    dishes.clear();
}

Vec2 UIOrder::Room() const {
    return dishes.empty() ? Vec2{} : BubbleSize(dishes.size()) + Vec2{0, 18};
}

void UIOrder::Draw(Painter& painter) {
    if (dishes.empty()) return;
    std::vector<Order> orders;
    for (const DishPtr& dish : dishes)
        orders.push_back(
            {Sprites::Find("Upgrade", EnumName(static_cast<DishType>(dish->Id)))->Glyph, dish->Amount});
    // It keeps clear of the bubble beside it.
    float aside = orders.size() < 2             ? 0
                  : type == OrderType::Left     ? -16
                  : type == OrderType::Right    ? 16
                  : type == OrderType::TopRight ? 50
                                                : 0;
    Painter::Scope grown(painter, {aside, type == OrderType::TopRight ? -20.f : 0.f}, {Size(), Size()});
    DrawBubble(painter, orders);
}

std::string UIOrder::Says() const {
    std::string text;
    for (const DishPtr& dish : dishes)
        text += (text.empty() ? "" : " ") + std::string(EnumName(static_cast<DishType>(dish->Id))) + " " +
                std::to_string(dish->Amount);
    return text;
}
