/*
 * Shows a popup whose title and text are looked up by the name of the event it was asked for.
 */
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
        // The enum's name completes both keys, so renaming a value needs matching terms.
        txtTitle->SetTerm("Title " + std::string(EnumName(Asked.Event)));
        txtDesc->SetTerm("Information Event " + std::string(EnumName(Asked.Event)));
    }
};
class UIInforEventNoel : public Named<UIInforEvent, EventType::Noel> {};
class UIInforEventJerwelry : public Named<UIInforEvent, EventType::Jerwelry> {};
class UIInfoThanksGiving : public Named<UIInforEvent, EventType::ThanksGiving> {};
