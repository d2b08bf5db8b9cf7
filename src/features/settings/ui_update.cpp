/*
 * Opens the update window only when both update flags are set, and saves the game before the
 * installation is completed.
 */
#include "features/settings/ui_update.h"

#include "app/services/in_app_update.h"
#include "save/datasave_manager.h"

void UIUpdate::Show() {
    const InAppUpdate& update = *InAppUpdate::S();
    if (update.HasUpdate && update.HasCompleteUpdate) UIView::Show();
}

// Installing ends the game.
void UIUpdate::OnClickUpdate() {
    DataManager::Save->Save();
    InAppUpdate::S()->CompleteUpdate();
    Hide();
}

void UIATT::OnContinue() {
    Hide();
}
