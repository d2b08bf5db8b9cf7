#include "app/blocks/turning_pages.h"

#include "tables/datalive_manager.h"

void TurningCarousel::OnEnable() {
    Carousel::OnEnable();
    OnSelect = {this, &TurningCarousel::Turned};
    Turned(Selected());
}

// No page turns under the finger.
void TurningCarousel::Touched(bool down) {
    Carousel::Touched(down);
    down ? turning.Kill() : Turned(Selected());
}

void TurningCarousel::Turned(int) {
    turning.Kill();
    turning = Routines::StartFor(this, TurnLater(), Segment::Real);
}

Routine TurningCarousel::TurnLater() {
    co_yield Seconds(DataManager::Live->GameConfig.TimeScrollPackage);
    Next();
}
