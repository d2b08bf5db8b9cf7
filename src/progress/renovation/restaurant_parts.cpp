#include "progress/renovation/restaurant_parts.h"

#include <algorithm>

#include "platform/drawing/particles.h"
#include "platform/screen/terms.h"

void DishRow::Set(const LevelEntity& level) {
    dishes.clear();
    for (int dish : level.Machine.Keys())
        dishes.push_back(Sprites::Find("Upgrade", EnumName(static_cast<DishType>(dish))));
    Changed();
}

void DishRow::Draw(Painter& painter) {
    Vec2 size = Host().Size;
    auto count = static_cast<float>(dishes.size());
    float step = std::min(size.y * 1.1f, size.x / count),
          x = Centred ? (1 - count) / 2 * step : (step - size.x) / 2;
    for (const Sprite* dish : dishes) {
        dish->Draw(painter, {x, 0}, std::min(size.y, step * 0.95f));
        x += step;
    }
}

void Celebrate(const Widget& window) {
    ParticleRule rule = ParticleRule::Confetti();
    Object* confetti = Object::New("confetti", &window.Host());
    confetti->Add<Particles>(rule);
    confetti->DestroyAfter(rule.Life);
}

void ShowRestaurant(Image& picture, int zone, int level) {
    picture.Set("Renovate", Format("{0}_{1}", {zone, level}));
}

std::string RestaurantName(int zone, int level) {
    return Terms::Translate(Format("Name_Map/Renovate_{0}_{1}", {zone, level}));
}
