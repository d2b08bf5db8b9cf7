#include "features/accounts/ui_delete_account.h"

#include <algorithm>

#include "app/screens/main_game_scene.h"
#include "save/datasave_manager.h"
#include "save/user_save.h"

namespace {
// Without blanks around it, and in lower case.
std::string Plain(std::string text) {
    auto blank = [](unsigned char letter) { return std::isspace(letter); };
    text.erase(text.begin(), std::ranges::find_if_not(text, blank));
    while (!text.empty() && blank(text.back())) text.pop_back();
    std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return text;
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
    return !textInput->Get().empty() && Plain(textInput->Get()) == Plain(Terms::Translate("OK"));
}

void UIDeleteAccountConfirm::ConfirmDelete() {
    if (!CheckInput()) return Toast("Please type OK");
    Hide();
    DataManager::Save->User.StartDelete();
    MainGameScene::S()->Show<UIDeleteAccountInfo>();
}
