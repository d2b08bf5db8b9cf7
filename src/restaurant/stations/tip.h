#pragma once
// A heap of tips on a table, until it is tapped.
#include "platform/object.h"

#include "core/enums.h"

class TipPrb : public Component {
  public:
    // Again with the new amount whenever it grows.
    void Set(CurrencyType type, double price, Callback<> collected);
};
