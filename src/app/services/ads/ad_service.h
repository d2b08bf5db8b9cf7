#pragma once
// Keeps an ad of each format loaded, and reports what they earn, but for AppOpen.
#include "platform/devices/vendors.h"
#include "platform/world/routine.h"

class AdService : public Owner {
  public:
    Callback<const AdReport&> OnNews;

    void Start();  // behind the title
    bool IsReady(AdFormat format) const;
    void Show(AdFormat format, const std::string& placement);  // one that is ready

  private:
    AdKit* Kit();
    void Hear(const AdReport& report);
    Routine Begin(std::shared_ptr<AdKit> kit);
    void Request();
    Routine LoadLater();

    int failed = 0;         // loads since the last success
    RoutineHandle loading;  // one wait serves all kinds
};
