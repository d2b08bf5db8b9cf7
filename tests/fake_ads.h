#pragma once
// Answers in the place of the network of ads.
#include "app/services/ads/ad_service.h"
#include "platform/devices/vendors.h"
#include "platform/world/engine.h"

class FakeAds : public IAdAdapter {
  public:
    enum class Does { Rewards, Fails, StaysSilent } Next = Does::Rewards;
    bool Ready = true;
    std::vector<std::string> Shown;  // placements

    // From now on the network, until the next test sets its own; also in a game that runs.
    static std::shared_ptr<FakeAds> Use() {
        auto ads = std::make_shared<FakeAds>();
        Use(ads);
        return ads;
    }
    static void Use(std::shared_ptr<IAdAdapter> ads) {
        Vendors::Get().Ads = std::move(ads);
        IArchitecture* game = IArchitecture::Running();
        if (!game) return;
        game->UnregisterService<IAdService>();
        game->RegisterService<IAdService>(Object::New("ads", &game->Host())->Add<AdService>());
    }
    Answer<bool> Initialize(const std::string&) override { return {}; }
    Answer<std::string> Bid(const std::string&) override { return {}; }
    void Load(AdFormat, const std::string&, const std::string&) override {}
    bool IsReady(const std::string&) const override { return Ready; }
    void Show(const std::string& unit, const std::string& placement) override {
        latest = unit;
        Shown.push_back(placement);
        if (Next == Does::StaysSilent) return;
        Engine::Post([this, rewards = Next == Does::Rewards] {
            if (!rewards) return Tell(AdNews::ShowFailed);
            if (latest == "rewarded") Tell(AdNews::Rewarded);
            Tell(AdNews::Closed);
        });
    }
    // For one that stayed silent.
    void Tell(AdNews news) { ::Tell(OnNews, {.News = news, .Unit = latest, .Placement = Shown.back()}); }

  private:
    std::string latest;
};

// Ads and nothing else, for tests without the whole game.
class AdsAlone : public Architecture<AdsAlone> {
  protected:
    void InstallServices() override { Install<IAdService, AdService>(); }
};
