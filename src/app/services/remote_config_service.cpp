#include "app/services/remote_config_service.h"

#include "core/observer.h"
#include "platform/devices/store.h"
#include "platform/devices/vendors.h"
#include "save/remote_values.h"

void RemoteConfigService::OnCreate() {
    Routines::StartFor(this, Fetch(), Segment::Real);
}

Routine RemoteConfigService::Fetch() {
    const auto kit = Vendors::Get().RemoteValues;
    if (!kit) co_return;
    kit->SetDefaults(RemoteValues::All());
    const bool fetched = co_await kit->Fetch();
    if (!fetched) co_return;
    Store::Batch all;
    for (const auto& [name, value] : RemoteValues::All()) RemoteValues::Keep(name, kit->Get(name));
    PostEvent<EventID::RemoteConfigComplete>();
}
