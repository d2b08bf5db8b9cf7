#pragma once
// Invites the player back each evening at eight, with what goes on in the game by then.
#include "core/mono_singleton.h"

class NotificationManager : public MonoSingleton<NotificationManager> {
  public:
    void Alert();
    static std::string ChooseKey();  // the key of a text that suits this time: "InTheEvent_Moon_0"
    // What the notification that opened the game carries; empty when none did.
    static std::string GetNotificationIntent();

  protected:
    void OnCreate() override;

  private:
    void OnPause(bool pause);
    static void ChangeContent(std::string& title, std::string& message);
};
