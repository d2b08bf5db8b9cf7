#pragma once
// A mission on a slip of paper: what it pays on the stub, then what to do and how far it is. There is room
// for a button at its right end.
#include <string>
#include <vector>

#include "platform/screen/widgets.h"

// "Mission/Ads"; a target of one thing has a term of its own.
std::string MissionTerm(std::string_view type, double target);

struct MissionSlip {
    struct Pay {
        const char* Glyph;
        std::string Amount;
        bool Past = false;  // crossed out: just now the mission pays more
    };
    std::string Icon;  // a glyph, or atlas/name
    std::string Text;
    double Current = 0, Target = 1;
    std::vector<Pay> Pays{};
    bool Paid = false;

    bool Complete() const { return Current >= Target; }
    std::string Progress() const;  // "3/20"
    void Draw(Painter& painter, Vec2 size) const;
};

// The row of a list that shows a mission's slip.
template <class T>
class SlipCell : public Cell<T> {
  public:
    Vec2 Wanted(float width) override { return {width, 138}; }
    void Draw(Painter& painter) override { Slip().Draw(painter, this->Host().Size - Vec2{0, 12}); }
    void DrawOver(Painter&) override {}
    std::string Says() const override {
        const MissionSlip slip = Slip();
        return slip.Text + " " + slip.Progress();
    }

  protected:
    virtual MissionSlip Slip() const = 0;
};

// For lists that are told of every guest: rows that have not changed stay, and so does a tap on one of them
// that is under way.
template <class C>
void Follow(Rows<C>& list, std::vector<typename C::Row> rows) {
    if (list.All() != rows) return list.Set(std::move(rows));
    for (Panel* cell : list.Cells()) cell->Bind(cell->getIndex());
}
