#pragma once
// Stands in for the network of ads: shows one of the game's own, which takes its seconds and can be broken
// off. Each needs a moment to load, and now and then there is none. What they earn is told, but nobody pays
// it.
#include <map>
#include <string>

#include "platform/devices/vendors.h"

class UIAdvertisement;

class LocalAds : public IAdAdapter, public Owner {
  public:
    Answer<bool> Initialize(const std::string& key) override;
    Answer<std::string> Bid(const std::string& slot) override;
    void Load(AdFormat format, const std::string& unit, const std::string& bid) override;
    bool IsReady(const std::string& unit) const override;
    void Show(const std::string& unit, const std::string& placement) override;

  private:
    struct Ad {
        AdFormat Format;
        std::string Payer;
        bool Loading = false, Ready = false;
    };
    Routine Fetch(std::string unit);
    void Ended(bool watched);
    void Report(AdNews news);

    std::map<std::string, Ad> ads;  // by unit
    int loads = 0;
    AdReport report{};            // of the latest show
    Ref<UIAdvertisement> window;  // of the running scene
};
