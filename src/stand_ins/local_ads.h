#pragma once
// Stands in for the vendor of ads: shows one of the game's own, which takes its seconds and can be broken
// off. The next one needs a moment to load.
#include <string>

#include "platform/devices/vendors.h"

class UIAdvertisement;

class LocalAds : public AdKit, public Owner {
  public:
    Answer<bool> Start() override;
    void Load(AdKind kind) override;
    bool IsReady(AdKind kind) const override;
    void Show(AdKind kind, const std::string& placement) override;

  private:
    void Ended(bool watched);
    void Report(AdNews news);

    Ref<UIAdvertisement> window;  // of the running scene
    AdReport report{};            // of the latest show
    double next = 0;              // real time when another one is loaded
};
