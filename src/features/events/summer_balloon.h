#pragma once
// While the summer lasts, a balloon with melons drifts by every few minutes. An ad pays for them, and
// diamonds for twice as many.
#include "app/blocks/price_button.h"
#include "app/blocks/ui_event.h"
#include "app/screens/requests/events.h"
#include "app/screens/ui_view.h"
#include "features/events/season_scene.h"
#include "platform/world/routine.h"

// A part of each restaurant that sends the balloons.
class UICollectionBallon : public Component {
  protected:
    void OnCreate() override { Routines::StartFor(this, CreateBallon()); }

  private:
    static std::vector<Vec2> GetWayPoints();
    Routine CreateBallon();
    void SpawnBallon();
};

class UIMelonBalloon : public UISeasonView {
    void DrawThing(Painter& painter, const Sprite& thing) const override;
};

class UIPopupBallonSummer : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(UIMelonBalloon, imgIcon)
    SHOWS(Text, rewardValueTxt, txtTwice)
    SHOWS(PriceButton, btnWatch, btnBuy)
    TAPS(Buy)

  protected:
    void Fill() override;

  private:
    void OnClaimAd();
    void OnClaimCurrency();
    void Claim(const std::vector<LootData>& got);
    ClosingTime closing;
};
