#pragma once
// Small helpers that people and screens share. Those for rewards stand in core/rewards.h, those that ask
// where the player is beside the records.
#include <functional>
#include <optional>

#include "platform/geometry.h"

namespace Utils {
// A place near `start` where one can walk to: on a circle around it that shrinks until `floorAt` answers a
// point, or the last place tried when it never does.
Vec2 GetRandomPosition(Vec2 start, float radius, const std::function<std::optional<Vec2>(Vec2)>& floorAt);
Vec2 GetRandomPositionInCollider(const Rect& area);
}  // namespace Utils
