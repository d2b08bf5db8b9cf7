#pragma once
// What an event is about.
#include "app/screens/requests/events.h"
#include "app/screens/ui_view.h"

class UIInforEvent : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle, txtDesc)
    Request<UIInforEvent> Asked;

  protected:
    void Fill() override {
        txtTitle->SetTerm("Title " + std::string(EnumName(Asked.Event)));
        txtDesc->SetTerm("Information Event " + std::string(EnumName(Asked.Event)));
    }
};
