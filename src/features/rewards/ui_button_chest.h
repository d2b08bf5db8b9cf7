#pragma once
// The way to chests and to what they hold.
#include "app/hud/ui_button.h"
#include "app/hud/ui_noti.h"
#include "core/timer.h"

// A wooden chest: free every few hours, else for a key or an ad. Away while there is none to be had.
class UIButtonFreeChest : public UIButton {
  protected:
    void OnCreate() override;
    void OnClick() override;

  private:
    void OnStartGameSuccess();
    void Teach();
    void UpdateIcon();
    bool IsFree() const;
    void OpenWithAds();
    void Open();
    TickData tick{TimerType::RealtimeUpdate, 1, {this, &UIButtonFreeChest::UpdateIcon}};
};

// The equipment.
class UIButtonCollection : public UIButton {
  protected:
    void OnCreate() override;
    void OnClick() override;

  private:
    void OnStartGameSuccess();
    void Teach();
};

// Something can rise, or is new.
class UINotiCollection : public UINoti {
  protected:
    void OnCreate() override;
    bool HasNoti() override;
};
