#pragma once
// The window of the fair, with three pages: the wheel, goals that pay tickets, and the merchant.
#include "app/blocks/mission_slip.h"
#include "app/blocks/price_button.h"
#include "app/blocks/ui_event.h"
#include "app/screens/requests/events.h"
#include "app/screens/ui_view.h"
#include "features/events/badges.h"
#include "features/events/lotto/lotto.h"
#include "features/events/lotto/lotto_scene.h"
#include "features/events/wheel.h"

enum class TabEventLottoStatus { Spin, Achievement, Merchant };

class UIItemAchievementLotto : public SlipCell<LottoMissionType> {
  public:
    SHOWS(Button, btnClaim)
    TAPS(Claim, OnClick)

    void Set(const LottoMissionType& newType) override;

  private:
    MissionSlip Slip() const override;
    LottoMissionType type{};
};

// By its position in the merchant's table.
class UIItemMerchantLotto : public Cell<int> {
  public:
    SHOWS(PriceButton, btnBuy)
    TAPS(OnClick)

    void Set(const int& newOffer) override;
    Vec2 Wanted(float width) override { return {width, 164}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}

  private:
    int Left() const;
    void Took();
    int offer = 0;
};

// The wheel, and how far it is to the next level.
class UISpinLotto : public Panel {
  public:
    SHOWS(UIWheel, wheel)
    SHOWS(UIWheelHub, btnSpin)
    SHOWS(UILottoProgress, progress)
    TAPS(Spin)

    void SetSpin();      // the prizes and the price
    void SetProgress();  // as it is stored

  protected:
    void OnCreate() override;

  private:
    void InforReward();
    void Turned();
    Routine CountTurn(int level, int count, std::vector<LootData> won);
    std::vector<LootData> gift;  // of the level that this turn has reached
    Payout held;                 // until it is shown
};

class UIAchievementLotto : public Rows<UIItemAchievementLotto> {
  public:
    void SetAchievement();
};

class UIMerchantLotto : public Rows<UIItemMerchantLotto> {
  public:
    void SetMerchant();
};

using UINotiCurrencyLotto = UINotiEvent<EventType::Lotto, &Lotto::CanTurn>;
using UINotiAchievementLotto = UINotiEvent<EventType::Lotto, &Lotto::GoalsReached>;
using UINotiMerchantLotto = UINotiEvent<EventType::Lotto, &Lotto::MerchantWaits>;
using UINotiDailyLotto = UINotiEvent<EventType::Lotto, &Lotto::DailyWaits>;

template <class Badge>
class UITabEventLotto : public With<Badge> {
  public:
    void Active(bool on) { this->SetPaint(on ? Theme::Orange : Theme::Plum); }
};

class UIEventLotto : public UIEvent {
  public:
    SHOWS(UILottoScene, scene)
    SHOWS(UISpinLotto, spin)
    SHOWS(UIAchievementLotto, achievement)
    SHOWS(UIMerchantLotto, merchant)
    SHOWS(With<UINotiDailyLotto>, btnDaily)
    SHOWS(Button, btnInfor)
    SHOWS(UITabEventLotto<UINotiCurrencyLotto>, tabSpin)
    SHOWS(UITabEventLotto<UINotiAchievementLotto>, tabAchievement)
    SHOWS(UITabEventLotto<UINotiMerchantLotto>, tabMerchant)
    TAPS(Daily, Infor)

    void Show() override;
    void Changed();  // something was taken

  protected:
    void Init() override;
    void Fill() override;
    void OnHide() override;

  private:
    void ChangeStatus(TabEventLottoStatus newStatus);
    TabEventLottoStatus status{};
    int reached = 0;  // goals when the player looked last
};

class UIInforEventLotto : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle, txtDesc)

  protected:
    void Fill() override;
};

// What the levels bring.
class UIInforLottoItem : public Cell<int> {
  public:
    SHOWS(Text, levelTxt)
    SHOWS(Image, imgIcon)
    SHOWS(Text, amountTxt)
    SHOWS(Object, objTick, objSelect)
    TAPS(OnClick)

    void Set(const int& newLevel) override;

  private:
    int level = 0;
};

class UIInforLotto : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(Rows<UIInforLottoItem>, dsc)

  protected:
    void Fill() override;
};
