#pragma once
// The way to the next restaurant: a curtain closes over the old one, and in front of it a plane flies to the
// next country. The curtain stays closed until the new restaurant takes over, see reveal.h.
#include "app/blocks/show_time.h"
#include "app/screens/requests/progress.h"
#include "app/screens/ui_view.h"
#include "tables/player_view.h"

class UILoadingMap : public UIView {
  public:
    SHOWS(Image, imgStart, imgEnd)  // the flags

    Request<UILoadingMap> Asked;

    UILoadingMap() { IsBack = false; }
    void Show() override;

  protected:
    void OnCreate() override;
    void OnFrame() override;
    void Fill() override;

  private:
    friend class JourneyPicture;
    void Skip();
    void Complete();
    ShowTime age;
    bool complete = false;
    MapPlace old;
};
