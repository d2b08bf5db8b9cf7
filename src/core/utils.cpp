/*
 * Picks random points, either on shrinking circles that a callback tests or inside a rectangle.
 */
#include "core/utils.h"

#include "platform/random.h"

Vec2 Utils::GetRandomPosition(Vec2 start, float radius,
                              const std::function<std::optional<Vec2>(Vec2)>& floorAt) {
    Vec2 tried = start;
    int first = Random::IntBelow(0, 360);
    // Each circle is tried in whole degrees from one random start. Radius 1.2 gives circles of
    // 1.2, 0.7 and 0.2; radius 0 returns the start untested.
    for (; radius > 0; radius -= 0.5f)
        for (int degrees = first; degrees < first + 360; degrees++) {
            const float angle = static_cast<float>(degrees) * Degree;
            tried = start + Vec2{std::cos(angle), std::sin(angle)} * radius;
            if (auto floor = floorAt(tried)) return *floor;
        }
    return tried;
}

Vec2 Utils::GetRandomPositionInCollider(const Rect& area) {
    auto x = static_cast<float>(Random::Number(area.x, area.x + area.w));
    return {x, static_cast<float>(Random::Number(area.y, area.y + area.h))};
}
