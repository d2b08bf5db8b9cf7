#pragma once
// The light of a skill. It goes down on walls and floor, not on people and things, so that all eyes go to
// them; tiles of the floor glow in its colours, and rings run from the special who plays it.
#include "restaurant/people/loan.h"

class Worker;

struct SkillLight {
    Color Top, Bottom;           // of the dark
    std::vector<Color> Tiles{};  // none: they stay dark
    bool Stage = false;          // the special stands tall on a round stage
    bool Dance = false;          // below a mirror ball, and everybody dances

    SkillLight OnStage() const {
        SkillLight staged = *this;
        staged.Stage = true;
        return staged;
    }
};

// The star leaps to where everybody sees it. One who cooks stays there for so many seconds and does no work;
// the light goes when the star is back in the kitchen.
float PutLight(Loan& loan, Worker& star, const SkillLight& light);
