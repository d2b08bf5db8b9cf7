#pragma once
// What the people of other worlds wear over their shirts; drawn around their feet.
#include <string>

#include "platform/drawing/painter.h"

void DrawOutfit(Painter& painter, const std::string& kind, Color shirt);
