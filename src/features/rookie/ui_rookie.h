#pragma once
// Seven days for a new player: missions like orders on a rail, and gifts for their points.
#include "app/blocks/countdown.h"
#include "app/blocks/gift_pass.h"
#include "app/blocks/mission_slip.h"
#include "app/blocks/price_button.h"
#include "app/hud/ui_button.h"
#include "app/hud/ui_noti.h"
#include "app/screens/requests/newcomers.h"
#include "app/screens/ui_view.h"
#include "features/rookie/missions.h"

// The days, as sheets of a calendar.
class UITabRookie : public Widget {
  public:
    Callback<int> OnDay;
    void Set(int newActive) { active = newActive; }
    ::Sort Sort() const override { return As.value_or(::Sort::Free); }
    Vec2 Wanted(float width) override { return {width, 140}; }
    void Draw(Painter& painter) override;
    std::string Says() const override;

  protected:
    void Creating() override { TakeTouches(); }
    void Tapped(Vec2 at) override;

  private:
    int active = 0;
};

// A mission, as it is on a day.
struct MissionRow {
    RookieMissionType Type;
    int Day;
};

class UIItemRookie : public SlipCell<MissionRow> {
  public:
    SHOWS(Button, btnClaim, btnInProgress)
    TAPS(Claim, InProgress)

    void Set(const MissionRow& newRow) override;

  private:
    MissionSlip Slip() const override;
    void RewardReceive(MissionRow claimed, int times);
    MissionRow row{};
};

// What his points bring.
class UIRewardRookie : public UIGiftPass {};

class UIRookie : public UIView, public IPopup {
  public:
    SHOWS(UICountdown, txtTime)
    SHOWS(UIRewardRookie, rewards)
    SHOWS(UITabRookie, tabs)
    SHOWS(Rows<UIItemRookie>, dsv)

    void Show() override;
    void Changed();  // something was claimed

  protected:
    void Init() override;
    void Fill() override;

  private:
    void Active(int day);
    void OnGift(int gift);
    int active = -1;
};

class UIRookieClaimReward : public UIView {
  public:
    SHOWS(Text, amountTxt)
    SHOWS(Button, btnClaim)
    SHOWS(PriceButton, btnWatch)
    TAPS(Claim)
    Request<UIRookieClaimReward> Asked;

  protected:
    void Init() override;
    void Fill() override;

  private:
    void Pay(int times);
};

class UIButtonRookie : public UIButton {
  public:
    UIButtonRookie();

  protected:
    void OnCreate() override;

  private:
    void Open();
    void ShowTrainIconFx();
};
class UINotiButtonRookie : public UINoti {
  public:
    UINotiButtonRookie();
};
inline GameEvent<int> evtReceivedMissionRookie;  // of that day
