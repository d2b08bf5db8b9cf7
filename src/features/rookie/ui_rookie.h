#pragma once
// Seven days for a new player: missions like orders on a rail, and gifts for their points.
#include "app/blocks/countdown.h"
#include "app/blocks/gift_pass.h"
#include "app/blocks/mission_slip.h"
#include "app/blocks/price_button.h"
#include "app/hud/ui_button.h"
#include "app/hud/ui_noti.h"
#include "app/screens/ui_view.h"
#include "features/rookie/missions.h"

// A day, as a sheet of a calendar.
class UITabRookie : public Cell<int> {
  public:
    TAPS(OnClick)

    void Set(const int& newDay) override;
    int Day() const { return day; }
    Vec2 Wanted(float width) override { return {width, 92}; }  // the sheet reaches into the list's edge
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    std::string Says() const override;

  private:
    int day = 0;
};
class UINotiTabRookie : public UINoti {
  public:
    UINotiTabRookie();

  protected:
    bool HasNoti() override;
};
// The tabs of the seven days, on a line.
class UIDaysRookie : public Rows<UITabRookie> {
  public:
    void Draw(Painter& painter) override;

  protected:
    Panel* NewCell(Object* host) override;
};

// A mission, as it is on a day.
struct MissionRow {
    RookieMissionType Type;
    int Day;
    bool operator==(const MissionRow&) const = default;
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

// What the points of the missions bring.
class UIRewardRookie : public UIGiftPass {};

class UIRookie : public UIView, public IPopup {
  public:
    SHOWS(UICountdown, txtTime)
    SHOWS(UIRewardRookie, rewards)
    SHOWS(UIDaysRookie, tabs)
    SHOWS(Rows<UIItemRookie>, dsv)

    void Show() override;
    void Changed();  // something was claimed
    void Active(int day);
    int Active() const { return active; }

  protected:
    void Init() override;
    void Fill() override;

  private:
    void OnGift(int gift);
    int active = -1;
};

// A mission is paid; an ad pays three times as much.
template <>
struct Request<class UIRookieClaimReward> {
    int Diamonds;
    Callback<int> Pay;  // takes how many times to pay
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
