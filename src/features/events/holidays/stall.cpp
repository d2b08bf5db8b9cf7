/*
 * Paints an event shop's stall and takes a good from display to sale. Set copies the good and
 * hands its deal to the price button, which calls Bought once the purchase is done. Bought then
 * collects the loot, tells the shop through Sold and opens the loot window.
 */
#include "features/events/holidays/stall.h"

#include "app/blocks/ui_item.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "art/pen.h"
#include "platform/world/time.h"

void UIStall::Draw(Painter& painter) {
    // Without a look there is nothing to draw, so a stall stays empty until Set is called.
    if (!look) return;
    const Vec2 size = Host().Size;
    const Paint& accent = look->Accent;
    constexpr float counter = 214, round = Theme::InsetRadius;
    Painter::Scope corner(painter, size / -2);
    Pen pen(painter);
    pen.Box(0, 0, size.x, size.y, {look->Top, look->Bottom}, round);
    for (float x : {-1.f, 1.f}) pen.Glow(size.x / 2 + x * 250, 130, 150, Theme::White, 0.25f);
    {
        // The keeper's feet are 62 below the counter's edge, and this window ends at that edge, so
        // the person seems to stand behind it.
        Painter::Window wall(painter, {0, 0, size.x, counter});
        Painter::Scope feet(painter, {size.x / 2, counter + 62});
        Painter::Zoom tall(painter, 1.3f);
        DrawPerson(painter, look->Keeper,
                   {.How = Pose::Kind::Stand, .Time = static_cast<float>(Time::Real())});
    }
    // Fractions of the width, with a gap in the middle for the keeper. There is one place for each
    // of the look's four things.
    constexpr std::array<float, 4> places{0.11f, 0.28f, 0.72f, 0.89f};
    for (size_t i = 0; i < places.size(); i++)
        pen.Glyph(look->Things[i], size.x * places[i], counter - 48, 112);
    pen.Box(0, counter, size.x, size.y - counter, {accent.Top, accent.Bottom}, round);
    // A square strip over the rounded upper corners of the counter's front.
    pen.Box(0, counter, size.x, 36, {accent.Top, accent.Top});
    pen.Box(-10, counter - 8, size.x + 20, 26, {Color::Hex(0xF2BE82), Color::Hex(0xE5A463)}, 13);
    constexpr int stripes = 12;
    const float wide = size.x / stripes;
    for (int i = 0; i < stripes; i++)
        pen.Box(static_cast<float>(i) * wide, 0, wide, 64,
                i % 2 ? Gradient(Theme::Panel) : Gradient(accent.Top), wide / 2);
    pen.Box(-10, -10, size.x + 20, 34, {accent.Top, accent.Bottom}, 17);
}

void UIStallGood::Set(const StallGood& newGood) {
    // The copy has to come first, since What() reads from it. The deal needs at least one reward.
    good = newGood;
    SetIcon(*imgIcon, What());
    txtAmount->Set(AmountOf(What()));
    objTick->SetActive(good.Out);
    btnBuy->SetActive(!good.Out);
    if (good.Out) return btnBuy->Withdraw();
    btnBuy->Sell(good.Deal, {this, &UIStallGood::Bought}, good.Change);
}

void UIStallGood::OnClick() {
    ShowInfoEntityReward(What());
}

void UIStallGood::Bought() {
    // What was got is read before Sold, because that callback may refresh the shop and set this
    // cell and its button anew.
    const std::vector<LootData> got = Loot::Bought(btnBuy->Got());
    good.Sold();
    MainGameScene::S()->Show<UILoot>({got});
}
