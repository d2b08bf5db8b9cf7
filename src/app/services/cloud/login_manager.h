#pragma once
// The player's account: signing in, which may bring back his progress, and giving it up.
#include "app/services/cloud/cloud_save_manager.h"
#include "core/game_event.h"

struct LoginData;

class LoginManager : public MonoSingleton<LoginManager> {
  public:
    GameEvent<> OnLogin, OnLogout;  // the player is known by now, and no longer
    // A newer copy of the player's progress takes the place of this one; the player is asked before that
    // costs anything.
    void Login();
    void Logout();

    void DeleteProgress();  // asks first
    void DeleteAccount();   // opens the way to it

    // At the start: carries out what he asked for some time ago. As long as the server does not know of it,
    // it stays asked for.
    RoutineHandle FinishDeletion();

  private:
    Routine SignIn();
    void SetDataLogin(const LoginData& data);
    void Restore(const UserDataCloud& copy);
    void Keep(int code);
    void EraseProgress();
    Routine Erase();
    Routine OpenDeletion();
    Routine Finish();
};
