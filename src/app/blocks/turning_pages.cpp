/*
 * Turns pages with one delayed routine instead of a loop: AutoScroll waits, calls Next and ends,
 * and the change of selection starts the next wait.
 */
#include "app/blocks/turning_pages.h"

#include "tables/datalive_manager.h"

void TurningCarousel::OnEnable() {
    Carousel::OnEnable();
    OnSelect = {this, &TurningCarousel::OnSelectionChange};
    OnSelectionChange(Selected());
}

// No page turns under the finger.
void TurningCarousel::Touched(bool down) {
    Carousel::Touched(down);
    down ? turning.Kill() : OnSelectionChange(Selected());
}

void TurningCarousel::OnSelectionChange(int) {
    // Killed first, so that a selection restarts the full wait.
    turning.Kill();
    turning = Routines::StartFor(this, AutoScroll(), Segment::Real);
}

Routine TurningCarousel::AutoScroll() {
    co_yield Seconds(DataManager::Live->GameConfig.TimeScrollPackage);
    Next();
}
