#pragma once
// The chef's hat: for an ad all hurry for some minutes. Every sixth is a special one, which lasts twice as
// long. Boosts are sold beside it.
#include <deque>
#include <memory>

#include "app/hud/ui_button.h"
#include "app/hud/ui_noti.h"
#include "app/screens/requests/boosts.h"
#include "app/screens/ui_view.h"
#include "core/timer.h"
#include "features/shop/boosts/boosts.h"
#include "features/shop/boosts/hat_scene.h"
#include "restaurant/floor/records.h"

// The names are those of the pictures.
ENUM(OperationType, Hat, BoostX2, BoostX5, HatSpecial = 4)

// What a hat does.
class UIProfitHatItem : public Text {
  public:
    void Set(const StatData& stat);
};

class UIOperation : public UIView, public IPopup {
  public:
    SHOWS(UIHatScene, scene)
    SHOWS(Button, btnAbout)  // how long they last; a tap tells what they do
    SHOWS(UIProfitHatItem, txtCookingTime, txtWorkerSpeed, txtCustomerSpeed)
    SHOWS(UICountdown, txtTimeHat, txtTimeReady)
    SHOWS(PriceButton, btnAds)
    SHOWS(Rows<UIOperationItem>, operationItems)
    TAPS(About)

  protected:
    void Init() override;
    void Fill() override;
    void OnShow() override;
    void OnHide() override;

  private:
    void ClickHat();
    void ShowFacts(bool on);
    void BuyItemBoost(CurrencyType type);
    std::vector<CurrencyType> bought;  // while it was open, each once
};

class UINotificationBoost : public UIView {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtDesc)
    Request<UINotificationBoost> Asked;

    void Show() override;

  protected:
    void Fill() override;
    void OnHide() override;

  private:
    void Display();
    Routine Leave();
    std::deque<Request<UINotificationBoost>> queue;  // the first one is on display
    RoutineHandle leaving;
};

// What runs for a while: it changes the restaurant until its time is over.
class UIHatItem {
  public:
    UIHatItem(OperationType id, std::vector<StatData> stats) : Id(id), stats(std::move(stats)) {}
    virtual ~UIHatItem() = default;
    void Tick();
    std::string Time() const;  // with its picture; empty while it does not run

  protected:
    virtual TimeSpan Left() const = 0;
    virtual void Begin() {}
    virtual void End() {}
    OperationType Id;

  private:
    std::vector<StatData> stats;
    bool on = false;
};
class UICountDownHatItem : public UIHatItem {
  public:
    UICountDownHatItem();

  protected:
    TimeSpan Left() const override;
    void Begin() override;
    void End() override;
};
class UIBoostHatItem : public UIHatItem {
  public:
    explicit UIBoostHatItem(OperationType boost);

  protected:
    TimeSpan Left() const override;
};

// What runs just now is done here: hat and boosts change the restaurant as long as this button stands in it.
class UIButtonHat : public UIButton {
  public:
    UIButtonHat();
    void Look() override;  // says in turn how long each still runs
    void Draw(Painter& painter) override;

  protected:
    void OnCreate() override;

  private:
    void Begin();
    void Tick();
    std::vector<std::string> Times() const;
    void ActiveProfitTime() { unfolded = !unfolded; }
    std::vector<std::unique_ptr<UIHatItem>> items;
    bool ready = false, unfolded = false;
    Ref<::Object> fold;  // the times: a tap shows all of them at once
    TickData tick{TimerType::RealtimeUpdate, 0, {this, &UIButtonHat::Tick}};
};

// Marks the button while a hat can be had.
class UINotiOperation : public UINoti {
  public:
    UINotiOperation();
};
inline GameEvent<> evtClickHat, evtEndTimeHat, evtReadyHat;  // a hat is on, is over, can be had again
