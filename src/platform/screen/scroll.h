#pragma once
// What scrolls: free content, lists with reused cells, pages that snap.
#include <functional>
#include <vector>

#include "platform/screen/panel.h"
#include "platform/world/tween.h"

// Whatever is put below Content() scrolls up and down in its frame.
class ScrollView : public Widget {
  public:
    Callback<> OnScroll;
    Object* Content() const;

    float Position() const;  // 1: the top, 0: the bottom
    void SetPosition(float position);
    Tween ScrollTo(float position, float seconds);
    void SetScrolling(bool on) { scrolling = on; }  // by the player
    // Pixels from the top.
    float Offset() const { return offset; }
    void SetOffset(float pixels);
    float Length() const { return length; }  // of the content
    void SetLength(float pixels);
    bool AllFit() const { return length <= Host().Size.y + 1; }

    void Resize(Vec2 size) override;
    void Draw(Painter&) override {}

  protected:
    void Creating() override { TakeTouches(); }
    void OnFrame() override;
    void Touched(bool down) override;
    void Dragged(Vec2 by) override;
    bool WantsDrag() const override { return scrolling && !AllFit(); }
    virtual void Moved();  // the content has been put elsewhere
    void Halt();           // it no longer glides

    bool scrolling = true;

  private:
    mutable Ref<Object> content;
    float offset = 0, length = 0, velocity = 0, dragged = 0;
    bool held = false;
};

// A list built from its number of rows. As many cells exist as can be seen; each is told its index whenever
// it gets another (Panel::onUpdateItem). Short lists keep all their cells. Cells stand in tiles or rows, by
// what they hold.
class ListView : public ScrollView {
  public:
    float Least = 0;              // its window keeps so much room for it, although rows go
    void SetCount(int newCount);  // and binds all cells anew
    int Count() const { return count; }
    void Refresh() { SetCount(count); }
    void ScrollToItem(int index, bool centred = false, float seconds = 0);
    int FirstShown() const;
    // Null while it is out of sight in a long list.
    Panel* CellAt(int index) const;
    std::vector<Panel*> Cells() const { return {cells.begin(), cells.begin() + held}; }

    ::Sort Sort() const override { return As.value_or(::Sort::Cells); }
    bool Empty() const override { return count == 0; }
    Vec2 Wanted(float width) override;
    void Resize(Vec2 size) override;
    void Apply(const Layout& layout) override;
    void Draw(Painter& painter) override;

  protected:
    virtual Panel* NewCell(Object* host) = 0;
    void Moved() override;

  private:
    void Hold(int cellCount);  // so many cells exist, bound to the rows that can be seen
    void Put(int slot);
    Rect AreaOf(int index) const;  // from the content's upper left corner
    float Edge() const;
    float Gap() const;

    int count = 0, held = 0, columns = 1;
    int asked = 0;              // columns that the layout asks for
    std::vector<Panel*> cells;  // the first `held` ones are in use, row i in cell i % held
    std::vector<float> heights;
    Vec2 cellSize;  // of a tile, and of each row of a long list
    float wantedLength = 0;
    bool tiles = false, bare = false;  // bare: tiles have no ground in common
};

// A list whose rows are no more than their numbers; all others are Rows.
template <class T>
class List : public ListView {
  public:
    T* operator[](int index) const { return static_cast<T*>(CellAt(index)); }

  protected:
    Panel* NewCell(Object* host) override { return host->Add<T>(); }
};

// Pages side by side, one of them chosen; snaps to the nearest.
class Carousel : public Widget {
  public:
    Callback<int> OnSelect;   // every change, also by code
    Object* Content() const;  // the pages' parent
    template <class T>
    T* AddPage() {
        T* page = Object::New("page", Content())->Add<T>();
        Collect();
        return page;
    }
    void Collect();  // again, after pages came, went or were switched on or off
    int Count() const { return static_cast<int>(pages.size()); }
    int Selected() const { return selected; }
    void GoTo(int index, float seconds = 0.3f);
    void Next() { GoTo(selected + 1 < Count() ? selected + 1 : 0); }

    ::Sort Sort() const override { return As.value_or(::Sort::Column); }
    bool Empty() const override { return pages.empty(); }
    Vec2 Wanted(float width) override;
    void Resize(Vec2 size) override;
    void Draw(Painter&) override {}
    void DrawOver(Painter& painter) override;  // a dot for each page

  protected:
    void Creating() override { TakeTouches(); }
    void Touched(bool down) override;
    void Dragged(Vec2 by) override;
    bool WantsDrag() const override { return pages.size() > 1; }

  private:
    mutable Ref<Object> content;
    std::vector<Ref<Object>> pages;
    int selected = 0;
    float swiped = 0;
    bool held = false;
    static constexpr float Dots = 40;  // their room below the pages
};
