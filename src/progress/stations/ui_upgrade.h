#pragma once
// Sells levels of an open station: one for each press, faster and faster while the button is held.
#include "core/cells.h"
#include "core/lessons.h"
#include "progress/stations/popup_parts.h"
#include "progress/stations/station_popup.h"

class ButtonLongPressListener;

class UIUpgrade : public StationPopup {
  public:
    UIUpgrade() : StationPopup(Lesson::RaiseStation, 1) {}

    SHOWS(Image, imgDish)
    SHOWS(Text, txtName)
    SHOWS(LevelPill, txtLevel)
    SHOWS(StarRow, stars)
    SHOWS(ProgressBar, barMilestone)
    SHOWS(Fact, txtPrice, txtTime)
    SHOWS(Button, btnUpgrade, btnAd, btnTip)
    SHOWS(UIPopupTipUpgrade, txtTip)
    TAPS(UpgradeWithAd, ClickToolTip)

    void UpdateMax();  // raises the station to its best at once, for nothing

  protected:
    void OnCreate() override;
    void Fill() override;
    void UpdateFace() override;
    Button& Buy() const override { return *btnUpgrade; }
    void Teach() override;
    void Earned(Machines& station) override;

  private:
    bool ConditionUpgrade();
    void ActionUpgrade();
    static void UpgradeMachineByLevel(Machines& station, int levels);  // without paying
    void ShowEffect(bool milestone);
    void UpdateStar();
    void Bonus(const UpgradeMachineData& data);
    std::vector<CurrencyData> Gifts() const;  // of the next milestone
    ButtonLongPressListener* hold = nullptr;
    Ref<::Object> effect;
};
