#pragma once
// The special staff: three of them at work, on a stage, and all others as cards. Whoever is owned raises the
// profit; whoever is on the stage works in the restaurant, and plays a skill there.
#include "app/hud/ui_button.h"
#include "app/screens/requests/specials.h"
#include "app/screens/ui_view.h"
#include "core/game_event.h"

inline GameEvent<> evtEquipSpecial;  // one more special is at work

class UIButtonSpecial : public UIButton {
  public:
    UIButtonSpecial();

  protected:
    void OnClick() override;
};

class UICardSpecial : public Cell<int> {
  public:
    TAPS(OnClick)

    void Set(const int& newId) override { id = newId; }
    Vec2 Wanted(float width) override { return {width, width * 1.69f}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    std::string Says() const override;

  private:
    int id = 0;
};

// A place on the stage, and who plays there.
struct UISlotSpecial {
    int Index;
    double Since = -1;  // real time when somebody new came
    // `chooses`: the player chooses who has to go.
    void Draw(Painter& painter, bool chooses) const;
};

// The three places. While somebody waits for a place, a tap on one makes room there.
class UIStageSpecial : public Widget {
  public:
    Callback<int> OnSlot;
    void Choose(bool on) { chooses = on; }
    void Arrive(int slot);  // somebody new has come there

    ::Sort Sort() const override { return As.value_or(::Sort::Free); }
    Vec2 Wanted(float width) override { return {width, 424}; }
    void Draw(Painter& painter) override;
    std::string Says() const override;
    Vec2 PlaceOf(int slot) const;  // from its middle

  protected:
    void Creating() override { TakeTouches(); }
    void Tapped(Vec2 at) override;

  private:
    bool chooses = false;
    std::array<UISlotSpecial, 3> slots{{{0}, {1}, {2}}};
};

// The profit that all specials bring together; or a hint that somebody has to go.
class UIProfitSpecial : public Widget {
  public:
    void Set(Words newHint, std::string newProfit) {
        hint = std::move(newHint), profit = std::move(newProfit);
    }
    ::Sort Sort() const override { return As.value_or(::Sort::Free); }
    Vec2 Wanted(float width) override { return {width, 68}; }
    void Draw(Painter& painter) override;
    std::string Says() const override { return profit; }

  private:
    Words hint;
    std::string profit;
};

class UICollectionSpecial : public UIView, public IPopup {
  public:
    SHOWS(UIStageSpecial, stage)
    SHOWS(UIProfitSpecial, statProfit)
    SHOWS(Rows<UICardSpecial>, cardSpecial)
    SHOWS(Button, btnStay)
    TAPS(Stay)

    void Show() override;
    // The special goes to work; when all places are taken, the player says in whose.
    void Equip(int id);
    bool Waits() const { return swap != -1; }

  protected:
    void Init() override;
    void Fill() override;
    void OnHide() override;

  private:
    void OnSlot(int slot);
    void Swap(int slot);
    void Teach();
    void EndLesson();
    int swap = -1;  // who waits for a place
};
