/*
 * Puts a particle effect above the floor and lets the pool take it away once the rule's Life has
 * passed, 0.5 for a glint.
 */
#include "restaurant/floor/effect.h"

#include "art/layers.h"
#include "platform/world/templates.h"

void ShowEffect(Vec2 at, ParticleRule rule) {
    rule.Endless = false;
    Object* effect = Object::New("effect");
    effect->SetPosition(at);
    effect->Order = Layer::Over;
    effect->Add<Particles>(rule);
    PoolManager::Despawn(effect, rule.Life);
}

void ShowGlint(Vec2 at) {
    ShowEffect(at, {.Glyphs = {"✨"}, .Size = 26, .Count = 3, .Life = 0.5f, .Area = {50, 20}});
}
