#pragma once
// Invites the player back each evening at eight, with what goes on in the game by then.
#include "core/mono_singleton.h"

class NotificationManager : public MonoSingleton<NotificationManager> {
  public:
    void Alert();
    // Of the texts "Title_Notification/..." and "Content_Notification/...".
    static std::string ChooseKey();
    // What the notification that opened the game carries; empty when none did.
    static std::string GetNotificationIntent();

  protected:
    void OnCreate() override;

  private:
    void OnPause(bool pause);
};
