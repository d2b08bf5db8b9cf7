#pragma once
// The journeys to the Moon and to the Farm, and home again. They run on real time.
#include "app/screens/requests/universes.h"
#include "app/screens/ui_view.h"

class UIJourney : public UIView {
  public:
    UIJourney() { IsBack = false; }

  protected:
    void OnShow() override;
    void OnCreate() override;
    virtual const JourneyRequest& Way() const = 0;

  private:
    friend class SpacePicture;
    class SpacePicture* picture = nullptr;
};

class UILoadingMoon : public UIJourney {
  public:
    Request<UILoadingMoon> Asked;

  protected:
    const JourneyRequest& Way() const override { return Asked; }
};

class UILoadingFarm : public UIJourney {
  public:
    Request<UILoadingFarm> Asked;

  protected:
    const JourneyRequest& Way() const override { return Asked; }
};

void OfferWays();
