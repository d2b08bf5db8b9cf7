#pragma once
// The kinds of views, a file for each topic. What moves is drawn as it is at a time in seconds.
#include <map>
#include <string_view>

#include "art/pen.h"
#include "art/sketch.h"

using ViewKinds = std::map<std::string_view, void (*)(Pen& pen, const Sketch& sketch)>;
const ViewKinds& Buildings();  // and boats
const ViewKinds& OtherWorlds();
const ViewKinds& OnPlanets();  // as they are seen from a rocket, and the rocket

using LifeKinds = std::map<std::string_view, void (*)(Pen& pen, const Sketch& sketch, float time)>;
const LifeKinds& Lives();

// Something of another size around its place.
void Sized(Pen& pen, const Sketch& sketch, size_t size, auto draw) {
    float by = sketch.Number(size, 1);
    Painter::Scope place(pen.On, {sketch.Number(0), sketch.Number(1)});
    Painter::Zoom zoom(pen.On, by);
    draw();
}
