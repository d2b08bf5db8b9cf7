#pragma once
// What divides the houses of other worlds from their streets.
#include <string>

#include "art/pen.h"

bool DrawWorldFront(Pen& pen, Rect area, const std::string& kind);  // false: nobody knows it here
