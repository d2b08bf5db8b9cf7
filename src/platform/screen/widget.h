#pragma once
// What every element of a screen has in common, and the simple ones. All setters work from the moment a
// widget exists, also while it is switched off. A hidden or empty widget takes no room: whatever it stands in
// arranges itself anew as soon as one appears, goes or changes its size.
#include <string>
#include <string_view>

#include "platform/describe.h"
#include "platform/drawing/sprites.h"
#include "platform/drawing/visual.h"
#include "platform/screen/terms.h"
#include "platform/screen/theme.h"

class Panel;
struct Layout;

// How an element is arranged when its screen has no layout of its own; neighbours of one kind form a block.
ENUM(Sort, Free, Title, Countdown, Text, Image, Pill, Line, Bar, Cells, Tile, Row, Column, Field, Tabs,
     Button, Close, Mark)

class Widget : public Visual {
  public:
    const std::string& Name() const { return Host().Name; }
    void SetActive(bool on) { Host().SetActive(on); }

    virtual ::Sort Sort() const { return As ? *As : ::Sort::Free; }
    virtual bool Empty() const { return false; }
    // The room it needs within a width, and the room it gets.
    virtual Vec2 Wanted(float /*width*/) { return Host().Size; }
    virtual void Resize(Vec2 size) { Host().Size = size; }
    // Takes over what the layout file says about it.
    virtual void Apply(const Layout& layout);
    // Its place may have to change.
    void Changed();

    std::optional<::Sort> As;  // overrules what it looks like by itself
    Ref<Panel> In;             // the one that declares it
    bool Placed = false;       // the layout gives its place: no rule moves it
    bool Own = false;          // the layout gives its size
    bool Hidden = false;       // the layout shows it only on demand
    Vec2 At;                   // where it is placed, from the panel's upper left corner
    int Beside = 0;            // those of one number stand side by side; 0: alone

  protected:
    void Creating() override {}
    void Enabling() override { Changed(); }
    void Disabled() override { Changed(); }
    // Takes touches from now on; their places are measured from its centre.
    void TakeTouches();
    virtual void Touched(bool /*down*/) {}
    virtual void Dragged(Vec2 /*by*/) {}
    virtual void Tapped(Vec2 /*at*/) {}
    virtual bool WantsDrag() const { return false; }

  private:
    friend class WidgetTouch;
};

// May hold <color=#RRGGBB>...</color> and glyphs. Made narrower or mirrored by Host().Scale.x.
class Text : public Widget {
  public:
    void Set(Words newText);
    void SetTerm(std::string newTerm) { Set(Words::Term(std::move(newTerm))); }
    const std::string& Get() const { return text.Get(); }
    void SetColor(Color color);

    ::Sort Sort() const override;
    bool Empty() const override { return Get().empty(); }
    bool Short() const;  // up to 12 letters
    Vec2 Wanted(float width) override;
    void Apply(const Layout& layout) override;
    void Draw(Painter& painter) override;
    std::string Says() const override { return Get(); }

    TextStyle Style;                   // as arranged; one line shrinks to Smallest before it is cut
    float Smallest = 28, OwnSize = 0;  // a size given by the layout
    bool Pill = false;                 // on a light ground of its own
    std::optional<Paint> Plate;        // of a title; else orange

  private:
    Words text;
    std::optional<Color> color;
};

// A picture.
class Image : public Widget {
  public:
    void Set(std::string_view atlas, std::string_view name);
    void SetGlyph(std::string_view glyph);
    void SetColor(Color color) { look.Tint = color; }

    ::Sort Sort() const override;
    bool Empty() const override { return !sprite; }
    Vec2 Wanted(float width) override;
    void Apply(const Layout& layout) override;
    void Draw(Painter& painter) override;
    std::string Says() const override { return spriteName; }  // atlas/name

    bool Round = false;  // stands on a round inset

  private:
    const Sprite* sprite = nullptr;
    std::string spriteName;
    GlyphLook look;
};

// What a button is for.
ENUM(ButtonRank, Close, Main, Ad, Danger, Other)

// What it does is bound by name (see panel.h), or set as OnTap.
class Button : public Widget {
  public:
    Callback<> OnTap, OnPress, OnRelease;  // released also when it is switched off meanwhile
    static Callback<Button&> OnAnyTap;     // before its own: the click that all make

    void SetLabel(Words newLabel);
    void SetIcon(std::string_view atlas, std::string_view name);
    void SetIcon(std::string_view glyph);
    void SetPrice(std::string_view atlas, std::string_view name,
                  std::string amount);  // after the label; "": none
    // Shows the amount below a round button's picture.
    void SetAmount(std::string newAmount) { amount = std::move(newAmount); }
    // Shows at its corner how many the player owns.
    void SetCount(std::string newCount) { count = std::move(newCount); }
    void SetInteractable(bool on) { interactable = on; }
    bool Interactable() const { return interactable; }
    void SetPaint(const Paint& newPaint) { ownPaint = newPaint; }
    bool Plain() const { return ownPaint == Theme::Cream; }  // never the main one among its neighbours
    void SetBadge(std::string newBadge) { badge = std::move(newBadge); }  // at its corner
    void SetRound() { form = Form::Round; }
    bool Pressed() const { return pressed; }
    virtual float Foot() const;  // how far a round one reaches down from its middle, with its label
    void Tap();                  // as if a finger did it

    // Read from its name and label.
    ButtonRank Rank() const;

    ::Sort Sort() const override;
    Vec2 Wanted(float width) override;
    void Apply(const Layout& layout) override;
    void Draw(Painter& painter) override;
    std::string Says() const override;

    Paint Suggested = Theme::Cream;  // by its rank among its neighbours
    bool Covered = false;            // a price stands on it instead of its name

  protected:
    void Creating() override { TakeTouches(); }
    void Touched(bool down) override;
    void Tapped(Vec2) override { Tap(); }

  private:
    Words label;
    std::string badge, price, amount, count;
    bool labelled = false;  // else its label comes from its name
    mutable std::optional<ButtonRank> rank;
    std::string ShownName() const;
    Vec2 Pill() const;  // below a round one, around its label
    mutable struct {
        std::string Text;
        Vec2 Size;
    } measured;  // the last one
    void DrawRound(Painter& painter, const Paint& paint, float sunk) const;

    const Sprite *icon = nullptr, *priceIcon = nullptr;
    std::optional<Paint> ownPaint;
    enum class Form { Box, Round, Clear } form = Form::Box;
    bool interactable = true, pressed = false;
    double pressedAt = -1;
};

class ProgressBar : public Widget {
  public:
    void Set(float newPart, float seconds = 0, Callback<> done = {});  // 0 to 1; glides there
    float Value() const { return part; }                               // as it is shown just now
    void SetText(std::string text) { inside = std::move(text); }       // "12 / 20"
    void SetLabel(Words text);                                         // above it, left
    void SetRemark(Words text);                                        // above it, right
    void SetReward(std::string_view sprite);  // "atlas/name" or a glyph, in a disc over the right end
    void SetPaint(const Paint& newPaint) { paint = newPaint; }

    ::Sort Sort() const override { return As.value_or(::Sort::Bar); }
    Vec2 Wanted(float width) override;
    void Apply(const Layout& layout) override;
    void Draw(Painter& painter) override;
    std::string Says() const override { return inside; }

  private:
    void Step(float value) { part = value; }
    float part = 0;
    std::string inside;
    Words label, remark;
    const Sprite* reward = nullptr;
    Paint paint = Theme::Green;
};

// A line with a label at its left.
class Field : public Widget {
  public:
    void SetLabel(Words newLabel) { label = std::move(newLabel); }
    ::Sort Sort() const override { return As.value_or(::Sort::Field); }
    Vec2 Wanted(float width) override { return {width, 88}; }
    void Apply(const Layout& layout) override;
    void Draw(Painter& painter) override;

  protected:
    void Creating() override;
    bool Labelled() const { return !label.Empty(); }
    virtual float ControlWidth() const = 0;  // at its right end
    Vec2 ControlPlace() const { return {(Host().Size.x - ControlWidth()) / 2, 0}; }

  private:
    Words label;
};

class Switch : public Field {
  public:
    Callback<bool> OnChange;  // by the player
    void Set(bool newOn) { on = newOn; }
    bool IsOn() const { return on; }
    void Draw(Painter& painter) override;
    std::string Says() const override { return on ? "on" : "off"; }

  protected:
    void Tapped(Vec2) override;
    float ControlWidth() const override { return 112; }

  private:
    bool on = false;
};

class InputField : public Field {
  public:
    Callback<const std::string&> OnChange, OnDone;
    size_t Limit = 64;  // letters
    void Set(std::string newText) { text = std::move(newText); }
    const std::string& Get() const { return text; }
    void Type(const std::string& letters);  // "\b" erases the last one, "\n" ends
    void Apply(const Layout& layout) override;
    void Draw(Painter& painter) override;
    std::string Says() const override { return text; }

  protected:
    void Creating() override { TakeTouches(); }
    void Tapped(Vec2) override;
    void Disabled() override;
    float ControlWidth() const override;

  private:
    std::string text;
    Words hint;
    bool typing = false;
};

// Choices in a row of pills, one of them chosen.
class Tabs : public Widget {
  public:
    Callback<int> OnSelect;  // every change, also by code
    void SetItems(std::vector<Words> labels);
    void Select(int index);
    int Selected() const { return selected; }

    ::Sort Sort() const override { return As.value_or(::Sort::Tabs); }
    bool Empty() const override { return items.empty(); }
    Vec2 Wanted(float width) override { return {width, 76}; }
    void Resize(Vec2 size) override;
    void Apply(const Layout& layout) override;
    void Draw(Painter& painter) override;
    std::string Says() const override;

  protected:
    void Creating() override { TakeTouches(); }
    void Tapped(Vec2 at) override;
    void Dragged(Vec2 by) override;
    bool WantsDrag() const override { return items.size() > 4; }

  private:
    void Reveal();
    float ItemWidth() const;
    std::vector<Words> items;
    int selected = 0;
    float scrolled = 0;
};

// A field that shows one of a few values; a tap goes on to the next.
class DropDown : public Field {
  public:
    Callback<int> OnSelect;
    void SetItems(std::vector<Words> labels) { items = std::move(labels); }
    void Select(int index);
    int Selected() const { return selected; }
    void Apply(const Layout& layout) override;
    void Draw(Painter& painter) override;
    std::string Says() const override;

  protected:
    void Tapped(Vec2) override;
    float ControlWidth() const override { return 320; }

  private:
    std::vector<Words> items;
    int selected = 0;
};
