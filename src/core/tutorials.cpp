/*
 * Gives out the engine last set, or else a shared idle one, so callers needn't test for null.
 */
#include "core/tutorials.h"

namespace {
Tutorials* current = nullptr;
}

TutorialOverlay& Tutorials::UI() {
    static TutorialOverlay none;
    return none;
}

Tutorials& Tutorials::S() {
    static Tutorials none;
    return current ? *current : none;
}

void Tutorials::Set(Tutorials* engine) {
    current = engine;
}
