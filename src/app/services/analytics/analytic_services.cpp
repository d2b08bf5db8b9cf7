/*
 * Starts the vendors of analytics and attribution when their services are initialized; a vendor
 * that is absent is skipped.
 */
#include "app/services/analytics/analytic_services.h"

#include "app/services/analytics/adjust_manager.h"

Routine FirebaseService::OnInitialize(IArchitecture&) {
    // Started apart instead of awaited, so initialization ends without the vendor's answer.
    // Connect holds the kit by value to keep it alive meanwhile.
    if (const auto& kit = Vendors::Get().Analytics) Routines::StartFor(this, Connect(kit), Segment::Real);
    co_return;
}

Routine FirebaseService::Connect(std::shared_ptr<AnalyticsKit> kit) {
    const bool runs = co_await kit->Start();
    if (!runs) Log::Error("Analytics can't run here");
}

Routine AdjustAnalyticService::OnInitialize(IArchitecture&) {
    const auto& settings = AdjustAnalyticServiceSettings::Instance();
    if (const auto& kit = Vendors::Get().Attribution) kit->Start(settings.AppToken, settings.Environment);
    co_return;
}
