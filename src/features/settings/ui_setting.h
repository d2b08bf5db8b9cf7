#pragma once
// How the player likes the game: sound, language, and the ways to its community.
#include "app/screens/requests/settings.h"
#include "app/screens/ui_view.h"

// Has the switches for music and sound.
class UIVolumes : public UIView, public IPopup {
  public:
    SHOWS(Switch, btnMusic, btnSound)
    TAPS(ToggleMusic, ToggleSound)

  protected:
    void Fill() override;
};

class UISetting : public UIVolumes {
  public:
    SHOWS(Button, btnLanguage, btnPause, btnRate, btnDiscord, btnSocial, btnShare, btnEmail)
    TAPS(ChangeLanguage, Pause, Rate, JoinDiscord, JoinSocial, Share, ContactEmail)
    // The account, where there is a server for it.
    SHOWS(Button, btnLogin, btnGiftCode, btnId, btnLogout, btnDeleteProgress, btnDeleteAccount)
    TAPS(Login, EnterGiftCode, CopyId, Logout, DeleteProgress, DeleteAccount)

  protected:
    void Init() override;
    void Fill() override;
    void OnShow() override;

  private:
    void ShowReward();
    void SetLogin();
    Ref<Object> newerCopy;  // the mark: another computer has gone on
};

// The restaurant stands still while it is shown.
class UIPause : public UIVolumes {
  public:
    SHOWS(Text, txtPause)
    TAPS(Continue)

  protected:
    void OnShow() override;
    void OnHide() override;
};
