#pragma once
// The small window beside a tapped station, with a button that buys something for it. The station stays
// bright and the rest is dimmed; the window follows its station and points at it.
#include "app/screens/ui_view.h"
#include "core/timer.h"

class Machines;

class StationPopup : public UIView {
  public:
    void Open(Machines& newStation);
    // As Hide, but never while the player learns to use it.
    void Cancel();

  protected:
    void OnHide() override;
    // The lesson that teaches this window, and the step at which the window is open.
    StationPopup(int lesson, int step) : lesson(lesson), step(step) { LeavesRoom = true; }
    void OnCreate() override;

    virtual void UpdateFace() = 0;  // the player has more coins, or less
    virtual Button& Buy() const = 0;
    virtual void Teach();

    void WatchAd(const std::string& placement);
    virtual void Earned(Machines& station) = 0;  // for which the ad was watched, whichever is open by now

    Machines& Station() const { return *station; }
    ::Object& Frame() const;                // the window alone
    void FloatUp(const std::string& text);  // the text rises from the station and vanishes
    std::string DishName() const;
    void SetPrice(double price);  // 0: there is nothing more to buy
    static void UpdateIcon(Machines& station);

    CurrencyType coin{};  // that this restaurant earns

  private:
    void Tick();
    void OnChangeCurrency();
    void OnStartTutorial(int tut);
    bool Learning() const;

    int lesson, step;
    Ref<Machines> station;  // shown
    Ref<::Object> pointer, spot;
    std::unique_ptr<Lift> bright;
    TickData tick{TimerType::Update, 0, {this, &StationPopup::Tick}};
};
