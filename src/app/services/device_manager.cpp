/*
 * Works out an id for the device and whether it stands on the list of testers. The id is made
 * once, before the first look, since the look compares against it. Each look starts again from the
 * settings file and then applies the saved remote value, so a later config replaces the effect of
 * an earlier one instead of adding to it.
 */
#include "app/services/device_manager.h"

#include <algorithm>

#include "core/fields.h"
#include "core/observer.h"
#include "platform/devices/crypto.h"
#include "platform/devices/files.h"
#include "platform/texts.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "tables/settings.h"

// --- The list.

void BlackListDevice::CheckData() {
    // The list is emptied before the loop, so InBlacklist sees only what has been kept: "AB", "ab"
    // leaves one "ab".
    for (const std::string& written : std::exchange(data, {}))
        if (std::string id = Lower(written); !id.empty() && !InBlacklist(id)) data.push_back(std::move(id));
}

void BlackListDevice::UpdateData(const std::string& content) {
    for (std::string_view entry : Split(content, '|')) {
        const auto pieces = Split(entry, '_');
        // Entries are applied in turn, so "Add_x|Remove_x" ends without x.
        if (pieces.size() < 2) continue;
        const std::string id = Lower(std::string(pieces[1]));
        if (pieces[0] == "Remove") std::erase(data, id);
        if (pieces[0] == "Add" && !InBlacklist(id)) data.push_back(id);
    }
}

bool BlackListDevice::InBlacklist(const std::string& deviceId) const {
    return !deviceId.empty() && std::ranges::find(data, deviceId) != data.end();
}

// --- The device.

void DeviceManager::OnCreate() {
    Id = GetDeviceId();
    Look();
    RegisterListener<EventID::RemoteConfigComplete>({this, &DeviceManager::Look});
}

void DeviceManager::Look() {
    BlackListDevice testers;
    Log::Guard(typeid(*this), [&] { testers = Settings::Load<BlackListDevice>("BlackListDevice"); });
    testers.CheckData();
    testers.UpdateData(DataManager::Save->RemoteConfig.BlacklistConfigValue());
    InBlackList = testers.InBlacklist(Id);
}

std::string DeviceManager::GetDeviceId() {
    constexpr size_t length = 32;
    const std::string machine = Files::Read("/etc/machine-id").value_or("").substr(0, length);
    // A short machine id gives an empty one, which InBlacklist refuses.
    return machine.size() < length ? "" : Crypto::Sha256("Zestoria " + machine).substr(0, length);
}
