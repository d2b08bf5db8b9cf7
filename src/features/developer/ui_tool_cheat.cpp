#include "features/developer/ui_tool_cheat.h"

#include "app/boot/game_manager.h"
#include "app/boot/mono_scene.h"
#include "app/services/device_manager.h"
#include "app/services/feature_controller.h"
#include "app/services/user_tier.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "save/remote_config_save.h"
#include "save/remote_values.h"
#include "save/rookie_save.h"

namespace {
const std::vector<std::string> Variants{"a", "b", "c"};

void Offer(DropDown& choice, size_t count, const std::string& current) {
    choice.SetItems({Variants.begin(), Variants.begin() + static_cast<std::ptrdiff_t>(count)});
    for (size_t i = 0; i < count; i++)
        if (Variants[i] == current) choice.Select(static_cast<int>(i));
}
const std::string& Chosen(const DropDown& choice) {
    return Variants[static_cast<size_t>(choice.Selected())];
}

void Reload() {
    DatasaveManager& records = *DataManager::Save;
    records.Save();
    GameManager::KillAll();
    records.Mode = GameMode::Normal;
    records.UpdateGameMode();
    MonoScene::Load(MonoScene::Restaurant(records.Map.Zone, records.Map.Level));
}
}  // namespace

void UIToolCheat::Init() {
    featureInput->Limit = 10'000;
}

void UIToolCheat::Fill() {
    const RemoteConfigSave& remote = DataManager::Save->RemoteConfig;
    txtDevice->Set(
        Terms::Translate("Device {0}, tier {1}", {DeviceManager::S()->Id, UserTierDefinition::S()->Tier()}));
    Offer(*dropSevenDays, 3, RookieSave::Ab_7_Days_Value());
    Offer(*dropEventTier3, 2, remote.EventTier3());
    Offer(*dropStarterPack, 2, remote.StarterPack());
}

void UIToolCheat::ChangeRemoteConfig() {
    RookieSave::TestAB(Chosen(*dropSevenDays));
    RemoteValues::Set(RemoteConfigKey::event_tier3, Chosen(*dropEventTier3));
    RemoteValues::Set(RemoteConfigKey::ab_stater_pack, Chosen(*dropStarterPack));
    if (!featureInput->Get().empty()) FeatureController::S()->TestFeatureConfig(featureInput->Get());
    Reload();
}
