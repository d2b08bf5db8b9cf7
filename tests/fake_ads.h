#pragma once
// Answers in the place of the vendor of ads.
#include "platform/devices/vendors.h"
#include "platform/world/engine.h"

class FakeAds : public AdKit {
  public:
    enum class Does { Rewards, Fails, StaysSilent } Next = Does::Rewards;
    bool Ready = true;
    std::vector<std::string> Shown;  // placements

    // From now on the vendor, until the next test sets its own.
    static std::shared_ptr<FakeAds> Use() {
        auto ads = std::make_shared<FakeAds>();
        Vendors::Get().Ads = ads;
        return ads;
    }
    Answer<bool> Start() override { return {}; }
    void Load(AdFormat) override {}
    bool IsReady(AdFormat) const override { return Ready; }
    void Show(AdFormat format, const std::string& placement) override {
        latest = format;
        Shown.push_back(placement);
        if (Next == Does::StaysSilent) return;
        Engine::Post([this, rewards = Next == Does::Rewards] {
            if (!rewards) return Tell(AdNews::ShowFailed);
            if (latest == AdFormat::RewardedVideo) Tell(AdNews::Rewarded);
            Tell(AdNews::Closed);
        });
    }
    // For one that stayed silent.
    void Tell(AdNews news) { OnNews({latest, news, Shown.back(), {}, {}, {}, {}, {}}); }

  private:
    AdFormat latest{};
};
