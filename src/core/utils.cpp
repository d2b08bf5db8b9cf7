#include "core/utils.h"

#include "core/planar.h"
#include "platform/random.h"

Vec2 Utils::GetRandomPosition(Vec2 start, float radius,
                              const std::function<std::optional<Vec2>(Vec2)>& floorAt) {
    Vec2 tried = start;
    int first = Random::IntBelow(0, 360);
    for (; radius > 0; radius -= 0.5f)
        for (int degrees = first; degrees < first + 360; degrees++) {
            tried = start + Planar::Direction(static_cast<float>(degrees)) * radius;
            if (auto floor = floorAt(tried)) return *floor;
        }
    return tried;
}

Vec2 Utils::GetRandomPositionInCollider(const Rect& area) {
    auto x = static_cast<float>(Random::Number(area.x, area.x + area.w));
    return {x, static_cast<float>(Random::Number(area.y, area.y + area.h))};
}
