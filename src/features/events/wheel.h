#pragma once
// A fairground wheel with a prize in each cabin. What it will stop at is drawn and paid, and the prize is the
// player's, before the first light moves; then a light runs from cabin to cabin, slows down, and only shows
// what was won. So nothing can be lost in between, nor be had for nothing:
//
//     SHOWS(UIWheel, wheel)
//     SHOWS(UIWheelHub, btnSpin)
//
//     wheel->Set({{Prize}, {Prize, won}, ...});
//     if (!wheel->Spin(cabin, {.Price = tickets, .Rewards = {prize}, .Location = "SpinLotto"},
//                      {this, &UIEventLotto::Shown}, [] { /* what else is stored with it */ }))
//         Toast(...);  // too dear
#include "app/blocks/payout.h"
#include "platform/screen/widgets.h"
#include "save/purse/deal.h"

struct WheelPrize {
    LootData What;
    bool Won = false;  // before: the light runs past it
};

// The colours of a wheel. The standard ones are those of the fair.
struct WheelLook {
    Color Steel = Color::Hex(0x5A3B9E), Shine = Color::Hex(0xA98BE8);
    Color Leg = Color::Hex(0xE86A5E), LegEdge = Color::Hex(0xC7463F), Foot = Color::Hex(0x8E2A2A);
};

class UIWheel : public Widget {
  public:
    // The prizes hang clockwise, the first one at the top.
    void Set(std::vector<WheelPrize> newPrizes, const WheelLook& newLook = {});
    // Takes the price, gives the rewards and does what `change` does, as one step. False: the price can't be
    // paid, and nothing has happened. Then nothing can be touched until the light has come to the cabin; the
    // reward popup shows the prize, and `over` is told when the popup closes. A wheel that is hidden
    // meanwhile stops at once.
    bool Spin(int cabin, const Deal& deal, Callback<> over = {}, const std::function<void()>& change = {});
    bool Runs() const { return target >= 0; }

    void Draw(Painter& painter) override;
    std::string Says() const override { return std::to_string(lit); }  // the cabin with the light

  protected:
    void OnEnable() override { lit = -1; }
    void OnDisable() override;

  private:
    Routine Run();
    void Stop();
    Vec2 PlaceOf(int cabin) const;
    void DrawFrame(Painter& painter) const;
    void DrawCabin(Painter& painter, int cabin, bool light) const;
    void DrawTail(Painter& painter) const;

    std::vector<WheelPrize> prizes;
    WheelLook look;
    int version = 0;  // of its picture
    int lit = -1, target = -1;
    bool blinks = false;
    double since = 0;  // real time when the light came to its cabin
    float step = 0;    // seconds that it stays there

    RoutineHandle running;
    std::vector<LootData> won;
    Payout held;  // the purse tells nothing before the light does
    Callback<> over;
};

// The button in the middle of a wheel, with the price of a turn.
class UIWheelHub : public Button {
  public:
    void Set(Words newText, const CurrencyData& newPrice);  // 0: without a price
    void Draw(Painter& painter) override;

  private:
    Words text;
    CurrencyData price;
};
