/*
 * Keeps the dishes a guest waits for and paints them as a bubble. Amounts are read through the
 * pointers at each painting, so a served portion shows without another Set.
 */
#include "restaurant/floor/ui_order.h"

#include <algorithm>

#include "art/figures.h"
#include "platform/resource_manager.h"

void UIOrder::Set(OrderType newType) {
    type = newType;
    Grow();
}

// Adds to the dishes already there; Hide empties the list.
void UIOrder::Set(const std::vector<DishPtr>& data) {
    dishes.insert(dishes.end(), data.begin(), data.end());
}

void UIOrder::Remove(const DishPtr& data) {
    // While portions are still due the entry stays, with its lower amount.
    if (data->Amount <= 0) std::erase(dishes, data);
}

void UIOrder::Hide() {
    dishes.clear();
}

float UIOrder::Aside() const {
    constexpr float between = 51;  // from the guest to the middle of the table
    float side = type == OrderType::Left ? -1 : type == OrderType::Right ? 1 : 0;
    // A bubble 120 wide reaches 60 + 2 from its middle, 11 beyond the 51, so it moves 11 outwards.
    // Up to a width of 98 it stays centred.
    return side * std::max(0.f, BubbleWidth(dishes.size()) / 2 + 2 - between);
}

Vec2 UIOrder::Room() const {
    return dishes.empty() ? Vec2{} : Vec2{BubbleWidth(dishes.size()), BubbleHeight + 13};
}

void UIOrder::Draw(Painter& painter) {
    if (dishes.empty()) return;
    std::vector<UIDish> orders;
    for (const DishPtr& dish : dishes)
        orders.push_back(
            {ResourceManager::LoadSpriteAsset("Upgrade", static_cast<DishType>(dish->Id)), dish->Amount});
    Painter::Scope grown(painter, type == OrderType::TopRight ? Vec2{50, -20} : Vec2{}, {Size(), Size()});
    DrawBubble(painter, orders, Aside());
}

std::string UIOrder::Says() const {
    std::string text;
    for (const DishPtr& dish : dishes)
        text += (text.empty() ? "" : " ") + std::string(EnumName(static_cast<DishType>(dish->Id))) + " " +
                std::to_string(dish->Amount);
    return text;
}
