#pragma once
// The player's purse at the top of the screen. `Loot` gives a currency: its amount is there at once, the
// icons that fly to its slot only show it. loot.h tells the other ways to give something.
#include "core/rewards.h"
#include "platform/screen/widget.h"
#include "platform/world/routine.h"

// A currency with its balance.
class UIFixItem : public Widget {
  public:
    explicit UIFixItem(CurrencyType type) : Type(type) {}
    const CurrencyType Type;

    void Draw(Painter& painter) override;
    std::string Says() const override;
    void Arrived();  // an icon has landed here
    // Leaves so much of the balance uncounted, since it is still on its way; less than 0: it has come.
    void Hold(double amount);

  protected:
    void Creating() override { TakeTouches(); }
    void OnCreate() override;
    void Tapped(Vec2) override { OnClick(); }
    virtual bool CanAdd() const { return false; }  // a tap leads to where there is more
    virtual void OnClick() {}

  private:
    void OnChangeCurrency(CurrencyType type);
    void Count();
    double shown = 0, held = 0;  // counts up to the balance without what is held
    int holds = 0;
};

class UIFixItemCoin : public UIFixItem {  // of the world where the player is
  public:
    UIFixItemCoin();

  protected:
    void OnClick() override;
};
class UIFixItemDiamond : public UIFixItem {
  public:
    UIFixItemDiamond() : UIFixItem(CurrencyType::Diamond) {}

  protected:
    bool CanAdd() const override;
    void OnClick() override;
};
class UIFixItemWater : public UIFixItem {
  public:
    UIFixItemWater() : UIFixItem(CurrencyType::Water) {}

  protected:
    bool CanAdd() const override { return true; }
    void OnClick() override;
};

// How the icons fly.
struct LootFlight {
    Object* Start = nullptr;   // where the icons come from; none: the middle of the screen
    Object* End = nullptr;     // none: the slot of its currency
    Callback<> Complete{};     // as each icon arrives
    Callback<> CompleteEnd{};  // after the last one
    bool Earned = false;       // a few coins straight into the purse
};

class UIFixMain : public Component {
  public:
    // Gives the currency, and saves.
    void Loot(const CurrencyData& data, const std::string& location, const std::string& locationId,
              const LootFlight& flight = {});
    void Loot(const CurrencyData& data, const std::string& location, const std::string& locationId,
              Object* start) {
        Loot(data, location, locationId, LootFlight{.Start = start});
    }
    // Only shows the icons.
    void Fly(const CurrencyData& data, LootFlight flight = {});
    // The same for what has no slot; `sprite` is one of the atlas "Currency".
    void Fly(double value, const std::string& sprite, const LootFlight& flight);

    UIFixItem* Slot(CurrencyType type) const;  // null while it is not shown

    // An event's currency takes the coins' place while the event's shop is open.
    void ShowExtraCurrency(CurrencyType type);
    void RemoveExtraCurrency();
    void ShowHideStatProfit(bool show);
    Ref<Object> Profit;  // what stands beside the currencies, except beside one of an event

  protected:
    void OnCreate() override;

  private:
    void OnPaid(const CurrencyData& data, Object* from);
    void OnTipped(const CurrencyData& data, Object* from);
    Routine Fly(double value, std::string sprite, Vec2 from, Ref<Object> end, LootFlight flight);
    template <class Item, class... Args>
    UIFixItem* Add(const std::string& name, float x, float width, Args... args);
    std::vector<Ref<UIFixItem>> items;
    Ref<UIFixItem> extraCurrency;
    double earned = -1;  // real time when earned coins flew last
};

namespace Loot {
// Icons of what was given, from an object or the middle of the screen.
void Fly(const LootData& reward, Object* from = nullptr);
void Fly(const std::vector<LootData>& rewards);
// Flies icons when each reward has its purse on the screen; else opens the reward popup.
void Present(const std::vector<LootData>& rewards, Object* from);
}  // namespace Loot
