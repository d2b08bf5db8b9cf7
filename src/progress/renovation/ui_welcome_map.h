#pragma once
// A new country says welcome, once its first restaurant has been seen.
#include "app/screens/requests/progress.h"
#include "app/screens/ui_view.h"

class MainGameScene;

class UIWelcomeMap : public UIView {
  public:
    static void CheckWellcome(MainGameScene& scene);  // opens it when the player is new there
    SHOWS(Text, txtTitle)
    SHOWS(Image, imgFlag)
    SHOWS(Text, txtLevels)

  protected:
    void Fill() override;
};
