/*
 * Loads the cloud server's side first, then offers the main scene the five windows for waiting,
 * deleting an account and entering a gift code.
 */
#include "features/accounts/accounts.h"

#include "app/boot/login_manager.h"
#include "app/boot/ui_delete_account_info.h"
#include "app/screens/main_game_scene.h"
#include "app/services/cloud/cloud_server.h"
#include "features/accounts/ui_delete_account.h"
#include "features/accounts/ui_gift_code.h"
#include "features/accounts/ui_waitting.h"

void OfferAccounts() {
    CloudServer::Load();
    MainGameScene::Offer<UIWaitting, UIDeleteAccount, UIDeleteAccountConfirm, UIDeleteAccountInfo,
                         UIGiftCode>();
}
