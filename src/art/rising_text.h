#pragma once
// "+50", rising from where it comes from.
#include <string>

#include "platform/world/object.h"

void RiseText(Object* parent, Vec2 from, std::string text);
