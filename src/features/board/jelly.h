#pragma once
// The pieces of the merge board: jellies in paper cases, with what they taste of on their heads.
#include <optional>

#include "core/enums.h"
#include "platform/screen/theme.h"

const Paint& FlavourPaint(DishCreativeType flavour);

struct JellyPose {
    enum class Mood { Asleep, Awake, Happy, Amazed };
    std::optional<Mood> Face{};  // none: as its level has it
    float Hop = 0;               // pixels above its place
    float Lean = 0;              // degrees
    Vec2 Scale{1, 1};
    bool InHand = false;  // above all others
};
// Draws around the middle of a cell, which is 139 wide.
void DrawJelly(Painter& painter, DishCreativeType flavour, int level, const JellyPose& pose = {});
