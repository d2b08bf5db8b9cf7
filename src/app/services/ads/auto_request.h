#pragma once
// Keeps an ad of each format loaded, without anybody asking for it: after one is closed at once, after one
// that could not be loaded when the strategy says so.
#include "app/services/ads/ad_adapters.h"
#include "platform/world/routine.h"

class IRequestStrategy : public Owner {
  public:
    GameEvent<> OnRequest;       // the ads of all formats are to be loaded now
    virtual void Request() = 0;  // an ad could not be loaded, or none was asked for yet
    virtual void MarkSuccess() = 0;
};

// Waits for the base to the power of how often ads have failed; one wait serves all formats.
class ExponentialCooldown : public IRequestStrategy {
  public:
    ExponentialCooldown(int maxRetryAttempt, int baseSeconds)
        : maxRetryAttempt(maxRetryAttempt), baseSeconds(baseSeconds) {}
    void Request() override;
    void MarkSuccess() override { retryAttempt = 0; }

  private:
    Routine Wait();
    int maxRetryAttempt, baseSeconds, retryAttempt = 0;
    bool cooldown = false;  // a wait runs
};

template <class Decorator>
class AutoRequest : public Decorator {
  public:
    AutoRequest(IRequestStrategy& strategy, typename Decorator::Link inner) : Decorator(inner) {
        strategy.OnRequest.AddListener({this, &AutoRequest::Load});
        inner->OnLoadSucceeded.AddListener({&strategy, &IRequestStrategy::MarkSuccess});
        inner->OnLoadFailed.AddListener({&strategy, &IRequestStrategy::Request});
        inner->OnShowFailed.AddListener({this, &AutoRequest::Load});
        inner->OnClosed.AddListener({this, &AutoRequest::Load});
    }
};
using AutoRequestBanner = AutoRequest<BannerDecorator>;
using AutoRequestInterstitial = AutoRequest<InterstitialDecorator>;
using AutoRequestRewardVideo = AutoRequest<RewardVideoDecorator>;
using AutoRequestAppOpen = AutoRequest<AppOpenDecorator>;
