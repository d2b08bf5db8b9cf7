#pragma once
// Stands in for the device's notifications: keeps the one that is to come, and shows none.
#include "platform/devices/vendors.h"

class LocalNotifications : public NotificationKit {
  public:
    std::optional<LocalNotification> Pending;

    void Send(const LocalNotification& notification) override {
        Pending = notification;
        Log::Info("Notification: " + notification.Title);
    }
    void CancelAll() override { Pending.reset(); }
    std::string LastIntent() override { return ""; }
};
