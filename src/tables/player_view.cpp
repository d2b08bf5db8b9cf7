/*
 * Holds the one view that Player() answers from, and derives the current map from its mode.
 */
#include "tables/player_view.h"

namespace {
const PlayerView newcomer;
const PlayerView* current = &newcomer;
}  // namespace

UniversePlace PlayerView::CurrentUniverse() const {
    return Universe(Mode() == GameMode::Universe ? GameModeUniverse::Event1 : GameModeUniverse::Event2);
}

MapPlace PlayerView::CurrentMap() const {
    if (Mode() == GameMode::Normal) return Map();
    UniversePlace place = CurrentUniverse();
    // World 3, for example, gives zone 300.
    return {ZoneOfWorld(place.Universe), place.Level};
}

void SetPlayerView(const PlayerView* view) {
    // The view is not owned, so it must outlive its use here.
    current = view ? view : &newcomer;
}
const PlayerView& Player() {
    return *current;
}
