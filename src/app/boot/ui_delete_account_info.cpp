/*
 * Handles the two buttons of the deletion notice: one withdraws the request by clearing its start
 * time and saving, the other restarts the game, or just closes the window when there is no main
 * scene.
 */
#include "app/boot/ui_delete_account_info.h"

#include "app/boot/game_manager.h"
#include "app/screens/main_game_scene.h"
#include "save/datasave_manager.h"
#include "save/purse/user_save.h"

void UIDeleteAccountInfo::CancelDelete() {
    UserSave& user = DataManager::Save->User;
    user.TimeStartDelete.clear();
    user.Save();
    Hide();
}

void UIDeleteAccountInfo::BackToLoading() {
    Hide();
    if (MainGameScene::S()) GameManager::Restart();
}
