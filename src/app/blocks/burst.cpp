/*
 * Hangs particles on a child object, which a tween of the rule's life destroys when it completes.
 */
#include "app/blocks/burst.h"

#include "platform/world/tween.h"

void Burst(Object& on, ParticleRule rule, Vec2 at) {
    rule.RealTime = true;
    Object* pieces = Object::New("burst", &on);
    pieces->Place = at;
    pieces->Add<Particles>(rule);
    Tweens::Fade(pieces, 1, rule.Life).RealTime().OnComplete({pieces, &Object::Destroy});
}
