#pragma once
// A mission on a slip of paper: what it pays on the stub, then what to do and how far it is. There is room
// for a button at its right end.
#include <string>
#include <vector>

#include "platform/drawing/painter.h"

// "Mission/Ads"; of one thing it is said otherwise.
std::string MissionTerm(std::string_view type, double target);

struct MissionSlip {
    struct Pay {
        const char* Glyph;
        std::string Amount;
    };
    std::string Glyph;
    std::string Text;
    double Current = 0, Target = 1;
    std::vector<Pay> Pays{};
    bool Paid = false;

    bool Complete() const { return Current >= Target; }
    std::string Progress() const;  // "3/20"
    void Draw(Painter& painter, Vec2 size) const;
};
