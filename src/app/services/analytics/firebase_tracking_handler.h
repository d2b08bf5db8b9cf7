#pragma once
// Brings an event from whoever sends it to analytics, with what the player has reached by then.
#include "app/services/analytics/analytic_tracker.h"
#include "core/command_bus.h"

struct FirebaseTrackingCommand : ICommand<> {
    explicit FirebaseTrackingCommand(IEventData event) : EventData(std::move(event)) {}
    IEventData EventData;
};

// What analytics know of the player, as texts.
struct FirebaseUserProperty {
    std::string player_id, online_time, iaa_count, iap_count, level, iap_revenue, remaining_gold,
        remaining_gem;
};
MEMBERS(FirebaseUserProperty, player_id, online_time, iaa_count, iap_count, level, iap_revenue,
        remaining_gold, remaining_gem)

class FirebaseTrackingHandler : public ICommandHandler<FirebaseTrackingCommand> {
  public:
    void Execute(const FirebaseTrackingCommand& command) override;

  private:
    void UpdateUserProperties();
};
