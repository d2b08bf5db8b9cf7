/*
 * Takes a view through opening and closing: Show tells the scene, switches the content on, runs
 * Init the first time and then Fill, while Hide works only on an open view.
 */
#include "app/screens/ui_view.h"

#include "app/screens/main_game_scene.h"

void UIView::Show() {
    if (auto* scene = MainGameScene::S()) scene->Shown(*this);
    content->SetActive(true);
    if (!std::exchange(isInit, true)) Init();
    Fill();
    // Fill may have hidden the view again, having found nothing to show; OnShow is then left out.
    if (IsShow()) OnShow();
}

void UIView::Hide() {
    if (!IsShow()) return;
    content->SetActive(false);
    if (auto* scene = MainGameScene::S()) scene->Hidden(*this);
    OnHide();
}

void UIView::LookAgain(const std::vector<Moment>& moments, Callback<> look) {
    if (!look) look = {this, &UIView::Fill};
    // A closed view ignores the moment, since its next Show fills it anyway.
    const Callback<> again(this, [this, look] {
        if (IsShow()) look();
    });
    for (const Moment& moment : moments) moment.Tell(this, again);
}

void UIView::PutBehind(Widget& scene) {
    scene.Host().SetParent(content->Child("window"));
    scene.Host().SetFirst();
}

// Nobody walks out of a lesson by accident.
void UIView::Dismiss() {
    if (auto* scene = MainGameScene::S(); !scene || !scene->LockTutorial) Back();
}
