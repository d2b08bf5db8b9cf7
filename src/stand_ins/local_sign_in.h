#pragma once
// Stands in for the vendor of accounts: asks for a name, and whoever gives the same name is the same player.
#include "app/screens/requests/request.h"
#include "app/screens/ui_view.h"
#include "platform/devices/vendors.h"

class LocalSignIn : public SignInKit {
  public:
    LocalSignIn();
    Answer<std::optional<LoginData>> SignIn() override;
    void SignOut() override {}  // each sign-in asks anew
};

template <>
struct Request<class UILocalSignIn> {
    Answer<std::optional<LoginData>> Login;
};

class UILocalSignIn : public UIView {
  public:
    SHOWS(Text, txtInfo)
    SHOWS(InputField, inputName)
    TAPS(SignIn)
    Request<UILocalSignIn> Asked;

    void Hide() override;

  protected:
    void Fill() override;
    void OnDisable() override;  // gone with the restaurant: cancelled
};
