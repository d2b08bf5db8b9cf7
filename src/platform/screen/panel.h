#pragma once
// Whatever is made of widgets: screens, cells of a list, price tags. It declares what it shows; the rest
// follows. See widgets.h.
#include <functional>
#include <vector>

#include "platform/screen/widget.h"
#include "platform/world/routine.h"

ENUM(CellState, Normal, Done, Current, Special, Locked)

class ScrollView;

class Panel : public Widget {
  public:
    // Tells a cell of a list or reel that it shows this row from now on.
    virtual void onUpdateItem(int /*index*/) {}
    int getIndex() const { return index; }
    void Bind(int newIndex);

    void SetState(CellState newState);
    // Its own, else what its marks say: a shown objTick, objSelect, objLock ...
    CellState State() const;

    template <class T>
    T* Above() const {
        return Host().GetAbove<T>();
    }
    // A declared one or one of the layout file, by its name.
    Widget* Element(std::string_view name) const;
    std::vector<Widget*> Elements() const;

    // Makes what is declared. Happens by itself: at once when a panel declares it, else before OnCreate.
    // Everything declared is there before any of it is created.
    void Build();
    // Arranges at once, instead of before the next drawing.
    void Arrange();
    void Rearrange();  // some element has changed
    bool Unarranged() const { return changed; }

    ::Sort Sort() const override { return As ? *As : Natural(); }
    ::Sort Natural() const;  // what it looks like by what it holds
    bool Empty() const override { return Visible().empty(); }
    Vec2 Wanted(float width) override;
    void Resize(Vec2 size) override;
    void Draw(Painter& painter) override;
    void DrawOver(Painter& painter) override;

    std::optional<Paint> Over;  // a price on a button of this paint

    // SHOWS and TAPS use these.
    using Make = Widget* (*)(::Object* host, void* member);
    void Declare(const char* name, void* member, Make make) {
        declared.push_back({name, member, make, {}, nullptr});
    }
    void Declare(const char* name, std::function<void()> operation, Ref<Button>* button) {
        declared.push_back({name, nullptr, nullptr, std::move(operation), button});
    }
    // Makes the declared member in another way, for SHOWS_AS.
    void Remake(void* member, Make make) {
        for (Declared& item : declared)
            if (item.Member == member) item.Make = make;
    }

  protected:
    void Creating() override;
    void Tapped(Vec2) override { tap(); }
    virtual void Prepare() {}
    // Where its elements stand.
    virtual ::Object& Ground() { return Host(); }
    const Layout& File() const { return *file; }
    Words TypeWords() const;               // "Daily Reward" of UIDailyReward
    std::vector<Widget*> Visible() const;  // those that take room, in order
    void PutPlaced(Vec2 size);             // those with a place of their own
    Widget& Adopt(::Object& host, Make make, void* member = nullptr);

  private:
    struct Declared {
        const char* Name;
        void* Member;
        ::Panel::Make Make;
        std::function<void()> Operation;
        Ref<Button>* Tapped;  // what runs the operation, wherever the layout file puts it
    };
    void BindOperation(const Declared& operation);
    void AddFromFile();
    void Rebind(std::string_view operation, Widget& element);
    Routine ArrangeLater();

    std::vector<Declared> declared;  // until it is built
    std::vector<Ref<Widget>> elements;
    const Layout* file = nullptr;
    Callback<> tap;  // of the whole panel
    // The look in which it was last arranged.
    ::Sort look = ::Sort::Column;
    CellState looksLike = CellState::Normal;
    Ref<Text> caption;
    bool pale = false;
    int index = -1;
    std::optional<CellState> state;
    bool built = false, changed = false;
};

constexpr float SwellTime = 0.22f;
// How a window opens: `part` of that time has passed, and `full` is its size in the end.
void Swell(::Object& window, float part, float full = 1);

// A window, or full of widgets at places of their own when its layout file says `window: none`. Inside
// another panel it is a part of it. `content` is switched on and off to show and hide it; it starts hidden.
// What stands between its head and its buttons scrolls when it has to; a declared ScrollView is the handle
// for that.
class Screen : public Panel {
  public:
    Ref<::Object> content;
    Vec2 Centre{540, 1016};  // of the window, on the canvas
    float Width = 960;

    // The window's area on the canvas.
    Rect Area() const { return Rect::Around(Centre, size); }
    ::Sort Sort() const override { return As.value_or(::Sort::Column); }
    Vec2 Wanted(float width) override;
    void Resize(Vec2 size) override;
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    void TapBeside(Vec2 at);
    void Opened();

  protected:
    // The red cross, where no operation closes the screen.
    virtual void Dismiss() { content->SetActive(false); }
    ::Object& Ground() override;
    void Prepare() override;

  private:
    friend class WindowFrame;
    bool Embedded() const { return In; }
    void TakeBody(ScrollView& declared);
    void PrepareTitle();
    void PrepareClose();
    void ArrangeWindow();

    Ref<::Object> frame;
    Ref<ScrollView> body;
    Ref<Button> close, agree;  // the cross, and the same below a mere message
    Vec2 size;
    bool window = true;
    double opened = 0, left = -1;  // real time when its window opened and closed
};

// A reference to a widget that its panel makes. An Object is a mark or a group, switched on and off.
template <class T>
class Shown : public Ref<T> {
  public:
    Shown(Panel* panel, const char* name) { panel->Declare(name, this, &Made<T>); }
    template <class Kind>
    bool As(Panel* panel) {
        panel->Remake(this, &Made<Kind>);
        return true;
    }

  private:
    // A list is made with cells of the kind, everything else is the kind itself.
    template <class Kind>
    static Widget* Made(::Object* host, void* member) {
        auto& self = *static_cast<Shown*>(member);
        if constexpr (std::is_same_v<T, ::Object>) {
            self.Point(host);
        } else if constexpr (std::is_base_of_v<T, Kind>) {
            T* made = host->template Add<Kind>();
            self.Point(made);
            if constexpr (std::is_base_of_v<Widget, T>) return made;
        } else {
            T* made = host->template Add<T>();
            made->template MadeOf<Kind>();
            self.Point(made);
            return made;
        }
        return nullptr;
    }
    void Point(T* to) { Ref<T>::operator=(Ref<T>(to)); }
};

// The button of an operation; null for a tap on the whole cell, and for a switch.
struct DeclaredTap : Ref<Button> {
    DeclaredTap(Panel* panel, const char* name, std::function<void()> operation) {
        panel->Declare(name, std::move(operation), this);
    }
};

#define SHOWS(Type, ...) DESCRIBE_EACH(SHOWS_ONE, Type, __VA_ARGS__)
#define SHOWS_ONE(Type, name) Shown<Type> name{this, #name};
#define SHOWS_AS(Kind, name) [[maybe_unused]] bool name##Kind = name.template As<Kind>(this);
#define TAPS(...) DESCRIBE_EACH(TAPS_ONE, , __VA_ARGS__)
#define TAPS_ONE(none, name) \
    void name();             \
    TAPS_OLD(none, name)
#define TAPS_ALSO(...) DESCRIBE_EACH(TAPS_OLD, , __VA_ARGS__)
#define TAPS_OLD(none, name) DeclaredTap name##Button{this, #name, [this] { name(); }};
