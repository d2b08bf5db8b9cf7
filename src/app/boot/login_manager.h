#pragma once
// The player's account: signing in, which may bring back progress, and giving the account up.
#include "app/services/cloud/cloud_save_manager.h"
#include "core/game_event.h"

struct LoginData;

class LoginManager : public MonoSingleton<LoginManager> {
  public:
    GameEvent<> OnLogin, OnLogout;  // the player has signed in; has signed out
    // A newer copy of the player's progress takes the place of this one; the player is asked before that
    // costs anything.
    void Login();
    void Logout();

    void DeleteProgress();  // asks the player first
    void DeleteAccount();   // opens the window that leads to it

    // At the start: carries out a deletion that the player asked for earlier. The request stays until the
    // server knows of it.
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
