#pragma once
// What the game asks of its players, each once. Without a page to lead to nothing is asked.
#include "app/blocks/ui_currency.h"
#include "app/screens/requests/settings.h"
#include "app/screens/ui_view.h"

class UIRate : public UIView, public IPopup {
  public:
    SHOWS(Image, imgStars)
    SHOWS(Text, txtAsk)
    TAPS(Rate)

    void Show() override;
};

class UIDiscordJoin : public UIView, public IPopup {
  public:
    SHOWS(Image, imgChat)
    SHOWS(Text, txtAsk)
    SHOWS(UICurrency, reward)
    TAPS(OnJoin)

    void Show() override;

    // Opens the players' chat; the first time brings diamonds, which fly from there.
    static void Join(Object* from = nullptr);
    static std::string Reward();  // "+50"
};
