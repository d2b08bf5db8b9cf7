#pragma once
// The slot machine: its runs, what they bring, and where more tickets come from.
#include "app/blocks/price_button.h"
#include "app/screens/requests/universes.h"
#include "app/screens/ui_view.h"
#include "features/universe/slot_machine.h"
#include "features/universe/slot_machine_scene.h"
#include "features/universe/ui_frenzy.h"

class UISlotMachine : public UIView {
  public:
    SHOWS(UIMachineScene, scene)
    SHOWS(UILeafClover, leafClover)
    SHOWS(Button, btnPull, btnTimes, btnTip, btnTasks, btnLadder, btnGift, btnInfo)
    SHOWS(Object, posTicket)
    TAPS(PullMachine, ChangeTimes, ShowRewardTip, ShowTasks, ShowFrenzyMilestone, ClaimFrenzy, ShowInforFenzy)

    void Show() override;
    void Hide() override;

  protected:
    void Init() override;
    void Fill() override;

  private:
    Routine Greet();
    Routine Stop(Pulled pulled);
    void Teach();
    void Fly(const LootData& won);  // to where the reward is kept
    void OnTrackingTaskUniverse(int task);
    void Rest();
    void UpdateUI();
    std::vector<int> finished;  // tasks that a pull finished while the reels still turn
    RoutineHandle running;
    bool telling = true;  // false while the reels turn: nothing tells the result too early
    bool greeted = false;
};

struct PayLine {
    std::vector<int> Symbols;
    LootData Reward;
};
class UIRewardsTipItem : public Cell<PayLine> {
  public:
    void Set(const PayLine& newRow) override { row = newRow; }
    Vec2 Wanted(float width) override { return {width, 108}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    std::string Says() const override { return row.Symbols.empty() ? "" : AmountText(); }

  private:
    std::string AmountText() const;
    PayLine row{};
};
class UIRewardsTip : public UIView, public IPopup {
  public:
    SHOWS(Rows<UIRewardsTipItem>, dsc)

  protected:
    void Fill() override;
};

class UINoEnoughTicket : public UIView, public IPopup {
  public:
    SHOWS(UITicketBooth, booth)
    SHOWS(Text, valueTicket)
    SHOWS(PriceButton, btnBuy)
    TAPS(Buy)

  protected:
    void Fill() override;

  private:
    void ShowPrice();
    void Rewards();
};
