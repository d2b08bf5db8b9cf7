#pragma once
// An ad of each format as a chain of links of one kind: innermost the network's, around it those that add
// something. What is asked goes inwards, what happens goes outwards, each event first to all who stand
// outside. A link that acts on an event listens to the link within:
//
//     class LogClicks : public RewardVideoDecorator {
//       public:
//         explicit LogClicks(Link inner) : RewardVideoDecorator(inner) {
//             inner->OnClicked.AddListener({this, &LogClicks::Log});  // after the callers have heard it
//         }
//     };
#include "core/game_event.h"
#include "platform/devices/vendors.h"

struct AdPlacement {
    std::string Location;  // "R_Booster"
};

// The first four are the errors that networks tell.
ENUM(AdErrorCode, Unexpected, NoAdToShow, ServerResponseFailed, NoInternet, CannotShowWhileOtherShowing,
     CannotLoadWhileOtherShowing, ReachPlacementCapLimit, ReachAdUnitDailyCapLimit)

struct AdError {
    AdPlacement Placement;  // where an ad was to be shown last
    AdErrorCode ErrorCode;
    std::string Message;
};

struct AdEvents {
    GameEvent<> OnLoadSucceeded, OnClosed;
    GameEvent<const AdError&> OnLoadFailed, OnShowFailed;
    GameEvent<const AdPlacement&> OnShowSucceeded, OnClicked, OnRewarded;
    GameEvent<const ImpressionData&> OnImpressionSuccess;
};
MEMBERS(AdEvents, OnLoadSucceeded, OnClosed, OnLoadFailed, OnShowFailed, OnShowSucceeded, OnClicked,
        OnRewarded, OnImpressionSuccess)

template <AdFormat format>
class AdAdapter : public Owner, public AdEvents {
  public:
    virtual void Load() = 0;
    virtual bool IsReady() const { return false; }
    virtual void Show(const AdPlacement&) {}  // the game shows neither banners nor AppOpen
};
using IBannerAdapter = AdAdapter<AdFormat::Banner>;
using IInterstitialAdapter = AdAdapter<AdFormat::Interstitial>;
using IRewardVideoAdapter = AdAdapter<AdFormat::RewardedVideo>;
using IAppOpenAdapter = AdAdapter<AdFormat::AppOpen>;

template <AdFormat format>
using AdLink = std::shared_ptr<AdAdapter<format>>;

template <AdFormat format>
class AdDecorator : public AdAdapter<format> {
  public:
    using Link = AdLink<format>;
    explicit AdDecorator(Link inner) : Adapter(std::move(inner)) {
        ForEachMember<AdEvents>([this](auto, auto event) { (this->*event).Follow((*Adapter).*event, this); });
    }
    void Load() override { Adapter->Load(); }
    bool IsReady() const override { return Adapter->IsReady(); }
    void Show(const AdPlacement& placement) override { Adapter->Show(placement); }

  private:
    const Link Adapter;
};
using BannerDecorator = AdDecorator<AdFormat::Banner>;
using InterstitialDecorator = AdDecorator<AdFormat::Interstitial>;
using RewardVideoDecorator = AdDecorator<AdFormat::RewardedVideo>;
using AppOpenDecorator = AdDecorator<AdFormat::AppOpen>;

// Stands in for a format that the settings leave out.
template <AdFormat format>
class NullAdapter : public AdAdapter<format> {
  public:
    void Load() override {
        if (format == AdFormat::AppOpen) this->OnLoadSucceeded.Raise();
    }
    void Show(const AdPlacement& placement) override {
        format == AdFormat::RewardedVideo ? this->OnRewarded.Raise(placement) : this->OnClosed.Raise();
    }
};
using NullBannerAdapter = NullAdapter<AdFormat::Banner>;
using NullInterstitialAdapter = NullAdapter<AdFormat::Interstitial>;
using NullRewardVideoAdapter = NullAdapter<AdFormat::RewardedVideo>;
using NullAppOpenAdapter = NullAdapter<AdFormat::AppOpen>;
