#pragma once
// Short messages that rise and fade, over everything else: between the purse and the titles of windows.
#include "platform/drawing/visual.h"

struct CurrencyData;

class UIToast : public Component {
  public:
    void Show(const std::string& content);            // already translated
    void ShowCurrency(const CurrencyData& currency);  // what the player got, where no icon can fly from
    void ShowTaskEvent();                             // a task of the journey is done

  private:
    template <class Item, class Content>
    void Rise(const Content& content);
};

// Tells the player something in the chosen language, wherever a restaurant runs.
void Toast(const std::string& term);
