#pragma once
// Short messages that rise and fade, over everything else: between the purse and the titles of windows.
#include "platform/drawing/visual.h"

struct CurrencyData;

class UIToast : public Component {
  public:
    void Show(const std::string& content);            // already translated
    void ShowCurrency(const CurrencyData& currency);  // that he has got
    void ShowTaskEvent();                             // a task of the journey is done
};

// Tells the player something in his language, wherever a restaurant runs.
void Toast(const std::string& term);
