/*
 * Leads from the explanation to the typed confirmation, and only after that starts the deletion
 * and shows its information window.
 */
#include "features/accounts/ui_delete_account.h"

#include "app/screens/main_game_scene.h"
#include "platform/texts.h"
#include "save/datasave_manager.h"
#include "save/purse/user_save.h"

namespace {
std::string Plain(std::string text) {
    return Lower(Trimmed(std::move(text)));
}
}  // namespace

void UIDeleteAccount::DeleteAccount() {
    Hide();
    MainGameScene::S()->Show<UIDeleteAccountConfirm>();
}

void UIDeleteAccountConfirm::Fill() {
    textInput->Set("");
}

bool UIDeleteAccountConfirm::CheckInput() const {
    // Case and outer blanks don't count: " ok " passes for "OK". The word is compared in its
    // translation, so it follows the language.
    return !textInput->Get().empty() && Plain(textInput->Get()) == Plain(Terms::Translate("OK"));
}

void UIDeleteAccountConfirm::ConfirmDelete() {
    if (!CheckInput()) return Toast("Please type OK");
    Hide();
    DataManager::Save->User.StartDelete();
    MainGameScene::S()->Show<UIDeleteAccountInfo>();
}
