#pragma once
// Looks after what is stored while a restaurant runs: copies it, tries again what could not be written, and
// tells the player about damage that was found.
#include "app/screens/requests/request.h"
#include "app/screens/ui_view.h"
#include "platform/world/routine.h"
#include "save/recovery.h"

class Safekeeping : public Component {
  public:
    static void TellRecovery(class MainGameScene& scene);

  protected:
    void OnStart() override;

  private:
    Routine Watch();
};

template <>
struct Request<class UIRecovery> {
    Recovery::Report Report;
};

// The store was damaged: what came back, and what begins anew.
class UIRecovery : public UIView {
  public:
    SHOWS(Text, txtAll, txtRestored, txtLost)
    TAPS_ALSO(Hide)
    Request<UIRecovery> Asked;

  protected:
    void Fill() override;
};
