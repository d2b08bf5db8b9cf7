/*
 * Signs in through a window: SignIn passes it the same Answer that the caller gets, and confirming
 * or leaving the window fills that.
 */
#include "stand_ins/local_sign_in.h"

#include "app/screens/main_game_scene.h"
#include "platform/devices/crypto.h"

LocalSignIn::LocalSignIn() {
    MainGameScene::Offer<UILocalSignIn>();
}

Answer<std::optional<LoginData>> LocalSignIn::SignIn() {
    Answer<std::optional<LoginData>> answer;
    MainGameScene::S()->Show<UILocalSignIn>({answer});
    return answer;
}

void UILocalSignIn::Fill() {
    inputName->Set("");
}

void UILocalSignIn::SignIn() {
    const std::string& name = inputName->Get();
    if (name.empty()) return;
    LoginData login;
    login.UserId = "local-" + Crypto::Sha256(name).substr(0, 16);
    login.DisplayName = name;
    // Has to come before Hide, which gives the same Answer an empty login, as for a player who
    // cancels.
    Asked.Login.Give(login);
    Hide();
}

void UILocalSignIn::Hide() {
    UIView::Hide();
    Asked.Login.Give(std::nullopt);
}

void UILocalSignIn::OnDisable() {
    UIView::OnDisable();
    Asked.Login.Give(std::nullopt);
}
