#pragma once
// Furniture of the other worlds. Each draws nothing and says so when it does not know the kind.
#include <string>

#include "art/pen.h"

bool DrawWorldSeat(Pen& pen, const std::string& kind, Color color);  // around the middle of its table's top
bool DrawWorldLegs(Pen& pen, const std::string& kind, Color wood);
void DrawTableEdge(Pen& pen, const std::string& kind);
bool DrawWorldStation(Pen& pen, const std::string& kind, float width, Color front);  // with its worktop
bool DrawGate(Painter& painter, const std::string& kind);  // the way in, around the middle of its foot
