/*
 * Shows the player's stock of one key type against a price of one, and on a tap spends a key and
 * runs the callback. SetButton has to come first, since it sets both the type and the callback.
 */
#include "app/blocks/ui_button_key.h"

#include "core/math_extension.h"
#include "core/observer.h"
#include "platform/devices/store.h"
#include "save/datasave_manager.h"
#include "save/user_save.h"

void UIButtonKey::OnCreate() {
    OnTap = {this, &UIButtonKey::OnClick};
    RegisterListener<EventID::ChangeKey>({this, &UIButtonKey::OnChangeKey});
}

void UIButtonKey::SetButton(KeyType newType, Callback<> newSuccess) {
    type = newType;
    success = std::move(newSuccess);
    SetActive(true);
    OnChangeKey(type);
}

void UIButtonKey::OnChangeKey(KeyType changed) {
    // The event comes for other key types as well.
    if (changed != type) return;
    double keys = DataManager::Save->User.Keys[type];
    SetPrice("ChestKey", EnumName(type), MathExtension::Show(keys) + "/1");
    if (keys < 1) SetActive(false);
}

void UIButtonKey::OnClick() {
    UserSave& user = DataManager::Save->User;
    if (user.Keys[type] < 1) return;
    Store::Batch both;
    user.DecreaseKey(type, 1);
    user.Save();
    success();
}
