#pragma once
// Which device this is, and whether a tester plays on it.
#include <string>
#include <vector>

#include "core/mono_singleton.h"
#include "platform/describe.h"

// The ids of the testers' devices: content/settings/BlackListDevice.yaml, with what is added and removed from
// outside.
struct BlackListDevice {
    std::vector<std::string> data;

    void CheckData();                             // cleans the list as written: every id once, in lower case
    void UpdateData(const std::string& content);  // "Add_id|Remove_id"
    bool InBlacklist(const std::string& deviceId) const;
};
MEMBERS(BlackListDevice, data)

class DeviceManager : public MonoSingleton<DeviceManager> {
  public:
    std::string Id;
    bool InBlackList = false;

    // An id for this game alone: the machine's own id never leaves it. Empty when the machine has none.
    static std::string GetDeviceId();

  protected:
    void OnCreate() override;

  private:
    void Look();
};
