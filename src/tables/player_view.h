#pragma once
// Where the player is and what the player owns, as far as look-ups in the tables depend on it. They ask at
// every call, so a change of map or mode counts at once. The records answer; before they are there, a
// newcomer's answers stand here. Who knows the records asks them instead.
#include <optional>

#include "core/enums.h"

struct MapPlace {
    int Zone = 0, Level = 0;
};
// Maps of another world stand under a hundred times its theme.
constexpr int ZoneOfWorld(Universe world) {
    return static_cast<int>(world) * 100;
}
constexpr Universe WorldOf(int zone) {
    return static_cast<Universe>(zone / 100);
}
struct UniversePlace {
    ::Universe Universe = ::Universe::None;
    int Level = 0;
};

class PlayerView {
  public:
    virtual ~PlayerView() = default;

    virtual GameMode Mode() const { return GameMode::Normal; }
    // The restaurant of the normal game, also while another mode runs.
    virtual MapPlace Map() const { return {}; }
    // The event that runs in a slot, and the one before it in which the player took part.
    virtual UniversePlace Universe(GameModeUniverse) const { return {}; }
    virtual UniversePlace OldUniverse(GameModeUniverse) const { return {}; }
    // Points on the milestone track of a slot.
    virtual double MilestonePoints(GameModeUniverse) const { return 0; }
    // Special staff of the mode.
    virtual bool Owns(int /*special*/) const { return false; }
    // Whom season chests bring now.
    virtual std::optional<int> SeasonSpecial() const { return {}; }

    // The universe of the mode; modes without one of their own count as the special slot.
    UniversePlace CurrentUniverse() const;
    // The map of the mode.
    MapPlace CurrentMap() const;
};

// Null brings the newcomer back.
void SetPlayerView(const PlayerView* view);
const PlayerView& Player();
