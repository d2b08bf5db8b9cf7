#pragma once
// Stands in for the vendor of ads: shows one of the game's own, which takes its seconds and can be broken
// off. The first ones lie ready, each further one needs a moment to load.
#include <map>
#include <string>

#include "platform/devices/vendors.h"

class UIAdvertisement;

class LocalAds : public AdKit, public Owner {
  public:
    Answer<bool> Start() override;
    void Load(AdFormat format) override;
    bool IsReady(AdFormat format) const override;
    void Show(AdFormat format, const std::string& placement) override;

  private:
    void Ended(bool watched);
    void Report(AdNews news);

    Ref<UIAdvertisement> window;       // of the running scene
    AdReport report{};                 // of the latest show
    std::map<AdFormat, double> loads;  // the next one: real time when it is there
};
