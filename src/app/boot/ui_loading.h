#pragma once
// The title with its loading bar. Opens the game, and covers each way to another restaurant.
#include "app/screens/requests/general.h"
#include "app/screens/ui_view.h"

class UILoading : public UIView {
  public:
    SHOWS(Text, txtVersion, txtLoading)
    SHOWS(ProgressBar, loadingBar)
    SHOWS(Button, btnTap2Play, btnVersionCode)
    TAPS(OnClickVersionCode)

    UILoading() { IsBack = false; }
    void Show() override;
    // Fills in so many seconds of real time, then tells.
    void Loading(float time, Callback<> callback);
    void Reset();
    void Tap2Continue(Callback<> callback);

  protected:
    void OnCreate() override;

  private:
    Routine FillBar(float time, Callback<> callback);
    RoutineHandle handle;
};
