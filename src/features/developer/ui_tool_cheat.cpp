/*
 * Lets a tester pick the variants of three experiments and try a feature config, then restarts the
 * game with them. Each drop-down is a UIToolVariant with its own way to read and write a value;
 * Fill shows the current choices, and ChangeRemoteConfig writes them back before Reload.
 */
#include "features/developer/ui_tool_cheat.h"

#include "app/boot/game_manager.h"
#include "app/boot/mono_scene.h"
#include "app/services/device_manager.h"
#include "app/services/feature_controller.h"
#include "app/services/user_tier.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/events/rookie_save.h"
#include "save/map_save.h"
#include "save/remote_values.h"

namespace {
const std::vector<std::string> Variants{"a", "b", "c"};

// The save is written first, so that the new choices are stored before KillAll. The mode is set
// back to normal before the restaurant is loaded, whichever mode the tester came from.
void Reload() {
    DatasaveManager& records = *DataManager::Save;
    records.Save();
    GameManager::KillAll();
    records.Mode = GameMode::Normal;
    records.UpdateGameMode();
    MonoScene::Load(MonoScene::Restaurant(records.Map.Zone, records.Map.Level));
}
}  // namespace

void UIToolVariant::Offer() {
    // Takes the first count variants: 2 gives a and b, 3 gives all. count must not exceed the size
    // of Variants.
    SetItems({Variants.begin(), Variants.begin() + static_cast<std::ptrdiff_t>(count)});
    for (size_t i = 0; i < count; i++)
        if (Variants[i] == current()) Select(static_cast<int>(i));
}
void UIToolVariant::ChangeRemoteConfig() const {
    change(Variants[static_cast<size_t>(Selected())]);
}

UIToolSevenDays::UIToolSevenDays() : UIToolVariant(3, &RookieSave::Ab_7_Days_Value, &RookieSave::TestAB) {}
UIToolEventTier3::UIToolEventTier3()
    : UIToolVariant(
          2, [] { return DataManager::Save->RemoteConfig.EventTier3(); },
          [](const std::string& variant) { RemoteValues::Set(RemoteConfigKey::event_tier3, variant); }) {}
UIToolStarterPack::UIToolStarterPack()
    : UIToolVariant(
          2, [] { return DataManager::Save->RemoteConfig.StarterPack(); },
          [](const std::string& variant) { RemoteValues::Set(RemoteConfigKey::ab_stater_pack, variant); }) {}

void UIToolCheat::Init() {
    featureInput->Limit = 10'000;
}

void UIToolCheat::Fill() {
    txtDevice->Set(
        Terms::Translate("Device {0}, tier {1}", {DeviceManager::S()->Id, UserTierDefinition::S()->Tier()}));
    dropSevenDays->Offer();
    dropEventTier3->Offer();
    dropStarterPack->Offer();
}

void UIToolCheat::ChangeRemoteConfig() {
    dropSevenDays->ChangeRemoteConfig();
    dropEventTier3->ChangeRemoteConfig();
    dropStarterPack->ChangeRemoteConfig();
    // An empty field means no feature config to try, so only the variants are applied.
    if (!featureInput->Get().empty()) FeatureController::S()->TestFeatureConfig(featureInput->Get());
    Reload();
}
