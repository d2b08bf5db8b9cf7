#pragma once
// Fills a shape from its signed distance: how far a pixel lies inside or outside the edge decides fill,
// border, soft edge and shadow alike.
#include "platform/drawing/painter.h"
#include "platform/drawing/pixels.h"

// The shape measured in pixels of the image. Its centre (a line's start) gets this fraction of a pixel.
Bitmap ShapeImage(const Shape& shape, Vec2 fraction);
