#pragma once
// Asks once a run for the values by which the game is tuned from outside. Until they come, and when they
// don't, the last ones hold. Records, which know no services, read them as save/remote_values.h says.
#include "core/architecture.h"
#include "core/game_event.h"
#include "platform/devices/vendors.h"
#include "save/remote_values.h"

class IRemoteConfigService : public IService, public IInitializable {
  public:
    GameEvent<> OnFetchSuccess, OnFetchError;  // the new values hold; the last values stay
    virtual IConfigValue GetValue(const std::string& key) const = 0;
    virtual void Fetch() = 0;
};

class RemoteConfigService : public Component, public IRemoteConfigService {
  public:
    int Priority() const override { return 1; }
    Routine OnInitialize(IArchitecture& architecture) override;
    IConfigValue GetValue(const std::string& key) const override { return {RemoteValues::Get(key)}; }
    void Fetch() override;

  private:
    Routine Ask(std::shared_ptr<IConfigProvider> provider);
    void UpdateDefaultConfigs(const IConfigProvider& provider);
};
