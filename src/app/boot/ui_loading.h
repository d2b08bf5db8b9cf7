#pragma once
// The title with its loading bar. Opens the game, and covers each way to another restaurant.
#include <optional>

#include "app/screens/requests/general.h"
#include "app/screens/requests/universes.h"
#include "app/screens/ui_view.h"

class UILoading : public UIView {
  public:
    SHOWS(Text, txtVersion, txtLoading)
    SHOWS(ProgressBar, loadingBar)
    SHOWS(Button, btnTap2Play, btnVersionCode)
    TAPS(OnClickVersionCode)

    UILoading() { IsBack = false; }
    // Fills in so many seconds of real time, then tells.
    void Loading(float time, Callback<> callback);
    // To another world: what is seen behind the bar is drawn by who knows them, from 0 to 1 of the way.
    using WayPicture = std::function<void(Painter&, const JourneyRequest&, float part)>;
    static void OfferWay(WayPicture draw);
    void Travel(float time, const JourneyRequest& newJourney);
    void Reset();
    void Tap2Continue(Callback<> callback);

  protected:
    void OnShow() override;
    void OnCreate() override;

  private:
    Routine FillBar(float time, Callback<> callback);
    friend class TitlePicture;
    RoutineHandle handle;
    std::optional<JourneyRequest> journey;
    float part = 0;  // of its bar
};
