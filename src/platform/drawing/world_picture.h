#pragma once
// The world as a picture of its own: all that the scene draws, but for the screens over it.
#include "platform/drawing/painter.h"

void DrawWorld(Painter& painter);
