#pragma once
// One part of the shop's window, with a tab of its own.
#include "core/enums.h"
#include "platform/screen/widgets.h"

// Begins a section: its icon, its name, and a line to the edge.
class ShopHeading : public Text {
  public:
    ShopHeading() { As = ::Sort::Text; }
    std::string Icon;
    Vec2 Wanted(float width) override { return {width, 60}; }
    void Draw(Painter& painter) override;
};

class ShopSection : public Panel {
  public:
    explicit ShopSection(ShopStatus status) : Status(status) {}
    SHOWS(ShopHeading, heading)
    const ShopStatus Status;
    virtual const char* Title() const = 0;           // a term
    virtual const char* Icon() const { return ""; }  // none: it needs no heading
    virtual bool Offers() const = 0;                 // something, to this player
    virtual void Fill() = 0;

  protected:
    // A chest that was paid in some way. The shop comes back when it has closed.
    void Open(ChestType type);
};
