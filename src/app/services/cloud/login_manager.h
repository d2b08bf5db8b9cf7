#pragma once
// The player's account: signing in, which may bring back his progress, and giving it up.
#include "app/services/cloud/cloud_save_manager.h"

struct LoginData;

class LoginManager : public MonoSingleton<LoginManager> {
  public:
    // Tells when it is known who he is. A newer copy of his progress then takes the place of this one; he is
    // asked before that costs him anything.
    void Login(Callback<> answered);
    void Logout();

    void DeleteProgress();  // asks first
    void DeleteAccount();   // opens the way to it

    // At the start: carries out what he asked for some time ago. As long as the server does not know of it,
    // it stays asked for.
    RoutineHandle FinishDeletion();
    // The title again, and from there whatever is stored by then.
    static void Restart();

  private:
    Routine SignIn(Callback<> answered);
    void SetDataLogin(const LoginData& data);
    void Restore(const UserDataCloud& copy);
    void Keep(int code);
    void EraseProgress();
    Routine Erase();
    Routine OpenDeletion();
    Routine Finish();
};
