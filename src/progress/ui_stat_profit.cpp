/*
 * Draws the profit multiplier as a pill and opens the list of its bonuses on a tap. Text makes the
 * string from the FoodProfit stat, and Draw paints nothing when it is empty. HasProfit decides
 * both the text and the size, so they vanish together.
 */
#include "progress/ui_stat_profit.h"

#include <cmath>

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/boosts.h"
#include "core/observer.h"
#include "platform/screen/terms.h"
#include "platform/screen/theme.h"
#include "platform/world/tween.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/tap.h"

void UIStatProfit::OnCreate() {
    RegisterListener<EventID::ChangeStat>({this, &UIStatProfit::OnChangeStat});
    Tap::On(Host(), {this, &UIStatProfit::ShowPopupTotalProfit});
}

namespace {
// To two digits, as it is written.
bool HasProfit() {
    // A factor of 1.004 rounds to 100 and stays hidden; 1.006 rounds to 101 and is written as
    // x1.01.
    return std::round(Registry::Stats[Stat::FoodProfit] * 100) > 100;
}
}  // namespace

void UIStatProfit::OnFrame() {
    Host().Size = HasProfit() ? Vec2{160, 74} : Vec2{};
}

void UIStatProfit::ShowPopupTotalProfit() {
    MainGameScene::S()->Show<UITotalBoostProfit>();
}

void UIStatProfit::OnChangeStat(Stat stat) {
    if (stat == Stat::FoodProfit)
        Tweens::Scale(&Host(), {1, 1}, 0.3f).From({1.3f, 1.3f}).Ease(Ease::OutBack).RealTime();
}

std::string UIStatProfit::Text(float part) {
    if (!HasProfit()) return "";
    const float profit = Registry::Stats[Stat::FoodProfit];
    // Just the part above 1 is scaled: a profit of 3 reads x2.0 at half way and x3 at the end. The
    // fixed decimal is for counting up; the final value drops trailing zeros.
    return "x" + Format(part < 1 ? "{0:0.0}" : "{0:0.##}", {1 + (profit - 1) * part});
}

void UIStatProfit::Draw(Painter& painter) {
    std::string text = Says();
    if (text.empty()) return;
    TextStyle style = Theme::OnPaint(Theme::Orange, Theme::ButtonText);
    Vec2 size{Painter::Measure(text, style).x + 44, 62};
    painter.Fill({},
                 Theme::SmallShadow(Shape::Box(size, size.y / 2, Theme::Orange.Top, Theme::Orange.Bottom)));
    painter.Write(text, {}, style);
}
