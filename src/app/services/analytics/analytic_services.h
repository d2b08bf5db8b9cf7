#pragma once
// The services that tell others how the game is played: analytics, and attribution, which knows the campaign
// that brought the player.
#include "app/services/analytics/analytic_tracker.h"
#include "core/architecture.h"

// Starts the vendor of analytics. Nobody waits for the vendor's answer.
class IFirebaseService : public IService, public IInitializable {};
class IFirebaseAnalyticService : public IService, public IInitializable, public AnalyticTracker {};
class IAdjustAnalyticService : public IService, public IInitializable, public AnalyticTracker {};

class FirebaseService : public Component, public IFirebaseService {
  public:
    Routine OnInitialize(IArchitecture& architecture) override;

  private:
    Routine Connect(std::shared_ptr<AnalyticsKit> kit);
};

class FirebaseAnalyticService : public Component, public IFirebaseAnalyticService {
  public:
    int Priority() const override { return 1; }

  protected:
    ITrackingProvider* Provider() const override { return Vendors::Get().Analytics.get(); }
};

class AdjustAnalyticService : public Component, public IAdjustAnalyticService {
  public:
    Routine OnInitialize(IArchitecture& architecture) override;

  protected:
    ITrackingProvider* Provider() const override { return Vendors::Get().Attribution.get(); }
};
