/*
 * Fetches the remote values at the start, unless the settings switch that off, and copies them
 * into RemoteValues. The request runs as its own routine, so the start of the game does not wait
 * for it.
 */
#include "app/services/remote_config_service.h"

#include "platform/devices/store.h"
#include "tables/settings.h"

struct RemoteConfigServiceSettings : ServiceSettingsSingleton<RemoteConfigServiceSettings> {
    bool AutomateFetching = true;
};
MEMBERS(RemoteConfigServiceSettings, AutomateFetching)

Routine RemoteConfigService::OnInitialize(IArchitecture&) {
    if (RemoteConfigServiceSettings::Instance().AutomateFetching) Fetch();
    co_return;
}

void RemoteConfigService::Fetch() {
    // Without a provider nothing starts, and neither event is raised.
    if (const auto& provider = Vendors::Get().RemoteValues)
        Routines::StartFor(this, Ask(provider), Segment::Real);
}

Routine RemoteConfigService::Ask(std::shared_ptr<IConfigProvider> provider) {
    const bool fetched = co_await provider->Fetch();
    if (!fetched) co_return OnFetchError.Raise();
    // Goes before the event, so that listeners already read the new values.
    UpdateDefaultConfigs(*provider);
    OnFetchSuccess.Raise();
}

// Only what the server says is kept: a default of today must not outlive the version that it came with.
void RemoteConfigService::UpdateDefaultConfigs(const IConfigProvider& provider) {
    // Lives to the end of the function, so the whole loop falls into one batch.
    Store::Batch all;
    for (const std::string& name : RemoteValues::Names())
        if (const auto said = provider.GetValue(name))
            RemoteValues::Keep(name, *said);
        else
            RemoteValues::Forget(name);
}
