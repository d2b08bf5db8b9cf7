/*
 * Lets small swarms of glyphs fly up while the player is in the world of magic. One routine, bound
 * to the scene, waits, spawns one or two swarms and waits again. It ends for good at the first
 * check outside that world, so it has to be started anew for a later visit.
 */
#include "features/universe/earth_fly.h"

#include "app/screens/main_game_scene.h"
#include "platform/drawing/particles.h"
#include "platform/random.h"
#include "platform/world/templates.h"
#include "platform/world/tween.h"
#include "save/journeys/universe_slot.h"

namespace {
bool Magic() {
    return UniverseSlot::IsAway() && UniverseSlot::Played().Theme() == Universe::Magic;
}

void Spawn(MainGameScene& scene) {
    Object* sky = scene.NewLayer("earthFly", Layer::Around - 1);
    Object* swarm = Object::New("swarm", sky);
    swarm->Place = {static_cast<float>(Random::Number(-400, 400)),
                    static_cast<float>(Random::Number(-500, 600))};
    ParticleRule rule = ParticleRule::Sparkles();
    rule.Glyphs = {"✨", "🦋", "⭐"};
    rule.Speed = {30, -110};
    rule.Life = 3;
    rule.Endless = false;
    swarm->Add<Particles>(rule);
    // The particles do not repeat, so the layer goes after one life and takes the swarm with it.
    PoolManager::Despawn(sky, rule.Life);
}

Routine Fly(Ref<MainGameScene> scene) {
    co_yield Seconds(5);
    while (Magic()) {
        Spawn(*scene);
        if (Random::Chance(0.5)) Spawn(*scene);
        co_yield Seconds(Random::IntBelow(3, 20));
    }
}
}  // namespace

void SpawnEarthFly(MainGameScene& scene) {
    Routines::StartFor(&scene, Fly(&scene));
}
