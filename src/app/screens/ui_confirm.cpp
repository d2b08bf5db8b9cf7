/*
 * Asks the player a yes-or-no question with the scene's fixed sorting switched off meanwhile, and
 * runs the chosen answer only after the window has closed.
 */
#include "app/screens/ui_confirm.h"

#include "app/screens/main_game_scene.h"

void UIConfirm::Show() {
    MainGameScene::S()->SortFixed(false);
    UIView::Show();
}

void UIConfirm::OnHide() {
    MainGameScene::S()->SortFixed(true);
}

void UIConfirm::Back() {
    Asked = {};
    Hide();
}

void UIConfirm::Fill() {
    txtTittle->SetTerm(Asked.Title);
    txtDescription->SetTerm(Asked.Description);
    buttonYes->SetPaint(Asked.Type == ConfirmType::YesNo ? Theme::Red : Theme::Green);
    buttonNo->SetPaint(Asked.Type == ConfirmType::NoYes ? Theme::Red : Theme::Green);
}

void UIConfirm::OnClickYes() {
    Answer(&Request<UIConfirm>::Yes);
}
void UIConfirm::OnClickNo() {
    Answer(&Request<UIConfirm>::No);
}

// Answers once: the answer may open the next question.
void UIConfirm::Answer(Callback<> Request<UIConfirm>::*chosen) {
    // Taken out before Hide and called last: a callback that opens another question would
    // otherwise have it cleared or closed here.
    Callback<> answer = std::exchange(Asked, {}).*chosen;
    Hide();
    answer();
}
