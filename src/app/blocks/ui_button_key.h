#pragma once
// Opens something with a key, which it spends. Not there while the player has none.
#include "core/enums.h"
#include "platform/screen/widgets.h"

class UIButtonKey : public Button {
  public:
    // `success` opens it; the key and what comes of it are stored together.
    void SetButton(KeyType newType, Callback<> newSuccess);

  protected:
    void OnCreate() override;

  private:
    void OnClick();
    void OnChangeKey(KeyType changed);
    KeyType type = KeyType::Silver;
    Callback<> success;
};
