#pragma once
// What a journey pays: gifts for all that is earned there, and prizes for the best of its board.
#include "app/blocks/countdown.h"
#include "app/screens/requests/universes.h"
#include "app/screens/ui_view.h"
#include "features/universe/journey.h"

struct JourneyMilestone {
    const MilestoneUniverseEntity* Step;
    double Reached;      // coins
    const Sprite* Coin;  // of its world
};
class UIItemMilestoneRewardsEvent : public Cell<JourneyMilestone> {
  public:
    void Set(const JourneyMilestone& newRow) override { row = newRow; }
    Vec2 Wanted(float width) override { return {width, 118}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    std::string Says() const override;

  protected:
    void Creating() override;
    void Tapped(Vec2 at) override;

  private:
    JourneyMilestone row{};
};

struct JourneyRank {
    std::string Name;
    int Place;  // from 0
    double Coins;
    bool Own;
    const Sprite* Coin;
    const LeaderBoardEntity* Prize;
};
class UIRankItemNormal : public Cell<JourneyRank> {
  public:
    void Set(const JourneyRank& newRow) override { row = newRow; }
    Vec2 Wanted(float width) override { return {width, 112}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    std::string Says() const override;

  private:
    JourneyRank row{};
};

// How far it is to the next gift, and a list of all gifts.
class UIMilestone : public Panel {
  public:
    SHOWS(ProgressBar, progress)
    SHOWS(Rows<UIItemMilestoneRewardsEvent>, milestones)

    void Set(const Request<UIRewardsEvent>& newAsked);
    void SetProgress();

  private:
    void UpdadeUI(double coins);
    Request<UIRewardsEvent> asked;
    int reached = -1;
};

// The board. Closed until some station has a level that is high enough.
class UILeaderBoardNormal : public Panel {
  public:
    SHOWS(Text, txtLock)
    SHOWS(Rows<UIRankItemNormal>, ranks)
    SHOWS(UIRankItemNormal, own)

    void UpdateRank(const Request<UIRewardsEvent>& asked);
};

class UIRewardsEvent : public UIView {
  public:
    SHOWS(UICountdown, txtTime)
    SHOWS(Tabs, tabs)
    SHOWS(UIMilestone, viewMilestone)
    SHOWS(UILeaderBoardNormal, viewLeaderBoard)
    TAPS(ShowInfor)
    Request<UIRewardsEvent> Asked;

    void Show() override;

  protected:
    void Init() override;
    void Fill() override;
    void OnHide() override;

  private:
    void ChangeStatus(int tab);
    void MarkTabs();
};
class UIRewardsEventSpecial : public Named<UIRewardsEvent, true> {};
