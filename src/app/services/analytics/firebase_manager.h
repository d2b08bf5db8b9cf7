#pragma once
// Counts what becomes of the special guests. Stored with the record's next save.
#include "save/datasave_manager.h"
#include "save/general_save.h"

namespace FirebaseManager {
inline void OnAppearVip(TypeVip type) {
    DataManager::Save->General.AppearVip(type);
}
inline void OnPopupVip(TypeVip type) {  // the guest's offer was looked at
    DataManager::Save->General.PopupVip(type);
}
inline void OnRewardVip(TypeVip type) {
    GeneralSave& general = DataManager::Save->General;
    DataManager::Save->Mode == GameMode::Normal ? general.RewardVip(type) : general.RewardVipUniverse(type);
}
}  // namespace FirebaseManager
