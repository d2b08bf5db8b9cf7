#pragma once
// A list whose cells are given their rows. See widgets.h.
#include <vector>

#include "platform/screen/scroll.h"

template <class T>
class RowList : public ListView {
  public:
    void Set(std::vector<T> newRows) {
        rows = std::move(newRows);
        SetCount(static_cast<int>(rows.size()));
    }
    const std::vector<T>& All() const { return rows; }

  private:
    std::vector<T> rows;
};

// A cell can stand alone, too, and is then set by whoever shows it.
template <class T>
class Cell : public Panel {
  public:
    using Row = T;
    virtual void Set(const T& row) = 0;
    void onUpdateItem(int index) override {
        if (auto* list = Above<RowList<T>>()) Set(list->All()[static_cast<size_t>(index)]);
    }
};

template <class C>
class Rows : public RowList<typename C::Row> {
  public:
    C* operator[](int index) const { return static_cast<C*>(this->CellAt(index)); }
    // Cells of this kind from now on.
    template <class Kind>
    void MadeOf() {
        make = [](Object* host) -> C* { return host->Add<Kind>(); };
    }

  protected:
    Panel* NewCell(Object* host) override { return make(host); }

  private:
    C* (*make)(Object* host) = [](Object* host) { return host->Add<C>(); };
};

// Has as many rows as kinds, each in a cell of its own kind.
template <class C, class... Kinds>
class RowEach : public Rows<C> {
  protected:
    Panel* NewCell(Object* host) override {
        constexpr Panel* (*make[])(Object*){[](Object* at) -> Panel* { return at->Add<Kinds>(); }...};
        return make[made++](host);
    }

  private:
    size_t made = 0;
};
