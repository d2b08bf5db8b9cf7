/*
 * Starts the social kit where there is one, reports the activation once it runs, and stops the
 * game's time while the kit hides the game.
 */
#include "app/services/facebook_manager.h"

#include "platform/devices/vendors.h"
#include "platform/world/time.h"

void FacebookManager::OnStart() {
    if (Vendors::Get().Social) Routines::StartFor(this, Activate(), Segment::Real);
}

Routine FacebookManager::Activate() {
    const auto kit = Vendors::Get().Social;
    kit->OnHide = {this, [](bool hidden) { Time::SetScale(hidden ? 0 : 1); }};
    const bool runs = co_await kit->Start();
    runs ? kit->ActivateApp() : Log::Error("Failed to Initialize the Facebook SDK");
}
