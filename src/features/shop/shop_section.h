#pragma once
// One part of the shop's window, with a tab of its own.
#include "core/enums.h"
#include "platform/screen/widgets.h"

class ShopSection : public Panel {
  public:
    explicit ShopSection(ShopStatus status) : Status(status) {}
    const ShopStatus Status;
    virtual const char* Title() const = 0;  // a term
    virtual bool Offers() const = 0;        // something, to this player
    virtual void Fill() = 0;

  protected:
    // A chest that was paid in some way. The shop comes back when it has closed.
    void Open(ChestType type);
};
