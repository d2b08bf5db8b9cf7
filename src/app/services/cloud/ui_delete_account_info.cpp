/*
 * Shows a notice about an account deletion that was asked for, and lets the player withdraw it.
 * The screen is built on first need and reused while it exists; cancelling clears the stored start
 * time before hiding.
 */
#include "app/services/cloud/ui_delete_account_info.h"

#include "app/screens/main_game_scene.h"
#include "app/services/cloud/login_manager.h"
#include "save/datasave_manager.h"
#include "save/user_save.h"

void UIDeleteAccountInfo::ShowOnTitle() {
    auto* info = Scenes::Find<UIDeleteAccountInfo>();
    if (!info) {
        ::Object* screen = ::Object::New("UIDeleteAccountInfo");
        screen->Canvas = true;
        screen->Size = CanvasSize;
        // One above the loading layer, so that the loading screen does not cover it.
        screen->Order = Layer::Loading + 1;
        info = screen->Add<UIDeleteAccountInfo>();
    }
    info->Show();
}

void UIDeleteAccountInfo::CancelDelete() {
    UserSave& user = DataManager::Save->User;
    user.TimeStartDelete.clear();
    user.Save();
    Hide();
}

void UIDeleteAccountInfo::BackToLoading() {
    Hide();
    if (MainGameScene::S()) LoginManager::Restart();
}
