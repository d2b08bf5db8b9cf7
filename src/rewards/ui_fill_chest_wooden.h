#pragma once
// The level of the wooden chest, which rises as they are opened, and what each level may bring.
#include "app/views/ui_view.h"

class UIFillChestWooden : public Panel {
  public:
    SHOWS(ProgressBar, fill)
    SHOWS(Button, btnInfor)
    TAPS(ShowPopupInfor)

    void Set();
};

class UIInforChestWoodenItem : public Panel {
  public:
    SHOWS(Text, levelTxt, rateTxt)
    SHOWS(Object, objSelect)
    void onUpdateItem(int index) override;
};

class UIInforChestWooden : public UIView, public IPopup {
  public:
    SHOWS(List<UIInforChestWoodenItem>, dsc)
    void Show(std::any obj = {}) override;
};
