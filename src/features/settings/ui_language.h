#pragma once
// The languages of the game, each by its own name.
#include "app/screens/requests/settings.h"
#include "app/screens/ui_view.h"

class UILanguageItem : public Cell<std::string> {
  public:
    SHOWS(Image, imgFlag)
    SHOWS(Text, txtLanguage)
    SHOWS(Object, mask)  // the current one
    TAPS(OnClick)

    void Set(const std::string& newLanguage) override;

  private:
    std::string language;
};

class UILanguage : public UIView, public IPopup {
  public:
    SHOWS(Rows<UILanguageItem>, listLanguages)

    void Choose(const std::string& language);

  protected:
    void Fill() override;
};
