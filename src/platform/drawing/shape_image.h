#pragma once
// Fills a shape from its signed distance: how far a pixel lies inside or outside the edge decides fill,
// border, soft edge and shadow alike.
#include "platform/drawing/painter.h"
#include "platform/drawing/pixels.h"

// The shape measured in pixels, its centre (a line's start) at a place. Alpha goes up to 256.
void PaintShape(const Ground& on, const DrawArea& clip, const Shape& shape, Vec2 centre, int alpha);
// An image of its own, in which the centre gets this fraction of a pixel.
Bitmap ShapeImage(const Shape& shape, Vec2 fraction);
// What it covers without its shadow, around its centre (a line's start).
Rect EdgesOf(const Shape& shape);
// How far a box's corners reach: between them its rows and columns are all the same, but for a gradient.
float CornerOf(const Shape& box);
