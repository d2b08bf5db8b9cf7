#pragma once
// The slot machine: a robot who cooks. Its reels are led to what is drawn already; below it a greenhouse
// fills with the clovers that it pays.
#include "app/blocks/price_button.h"
#include "app/blocks/ui_item.h"
#include "app/screens/requests/universes.h"
#include "app/screens/ui_view.h"
#include "features/universe/slot_machine.h"

class UIMachineScene : public Widget {
  public:
    static constexpr float Length = 5.2f;  // of a run, in seconds
    void Run(const std::array<int, 3>& symbols, float newLength = Length);
    bool Runs() const;
    // What it has brought; nothing while it runs.
    void Pay(std::vector<LootData> newWon, int newLine);
    void Refresh();                                   // tickets and clovers as they are now
    void HoldBack(const std::vector<Given>& coming);  // they count once the reels stand still

    void Draw(Painter& painter) override;
    std::string Says() const override;
    int Times = 1;

  private:
    void DrawWorld(Painter& painter) const;
    void DrawTickets(Painter& painter) const;
    void DrawLever(Painter& painter) const;
    void DrawHead(Painter& painter) const;
    void DrawFace(Painter& painter, bool glad) const;
    void DrawBody(Painter& painter) const;
    void DrawReels(Painter& painter) const;
    void DrawTimes(Painter& painter) const;
    void DrawGreenhouse(Painter& painter) const;
    float At(size_t reel) const;  // its position, in symbols

    std::array<int, 3> from{}, to{};
    double began = -100;  // real time
    float length = Length;
    int line = -1;
    std::vector<LootData> won;
    double tickets = 0, clovers = 0;
};

class UISlotMachine : public UIView {
  public:
    SHOWS(UIMachineScene, scene)
    SHOWS(Button, btnPull, btnTimes, btnTip, btnTasks, btnLadder, btnGift, btnInfo)
    SHOWS(Object, posTicket)
    TAPS(PullMachine, ChangeTimes, ShowRewardTip, ShowTasks, ShowLadder, ClaimFrenzy, ShowInfor)

    void Show() override;
    void Hide() override;

  protected:
    void Init() override;
    void Fill() override;

  private:
    Routine Greet();
    Routine Stop(Pulled pulled);
    void Teach();
    void Fly(const LootData& won);  // to where it is kept
    void OnTrackingTaskUniverse(int task);
    void UpdateUI();
    std::vector<int> finished;  // tasks, during a run
    RoutineHandle running;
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
    SHOWS(Image, imgTicket)
    SHOWS(Text, valueTicket)
    SHOWS(PriceButton, btnBuy)

  protected:
    void Fill() override;
};

// --- The clovers.

struct FrenzyStep {
    int Mile;
};
class UIFrenzyItem : public Cell<FrenzyStep> {
  public:
    SHOWS(Button, btnClaim)
    TAPS(Claim)

    void Set(const FrenzyStep& newRow) override;
    Vec2 Wanted(float width) override { return {width, 124}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    std::string Says() const override { return std::to_string(row.Mile + 1); }

  private:
    FrenzyStep row{};
};
class UIFrenzyMilestone : public UIView, public IPopup {
  public:
    SHOWS(Text, desc)
    SHOWS(Rows<UIFrenzyItem>, dsc)

  protected:
    void Fill() override;
};
class UIInforCoinFrenzy : public UIView, public IPopup {
  public:
    SHOWS(Text, txtHint)
    SHOWS(RewardStrip, rewards)  // of the step that fills now
    SHOWS(ProgressBar, fill)
    SHOWS(Button, btnFrenzy)
    TAPS(ShowFrenzy)

  protected:
    void Fill() override;
};
