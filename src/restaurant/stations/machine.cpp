/*
 * Shows a cooking spot at rest, at work and done by switching clips on one ClipPlayer. Set must
 * come first, since it supplies the cook, the style and the player that the other methods use
 * without a test. Animal overrides the resting state with walking and also starts and stops its
 * spot's legs.
 */
#include "restaurant/stations/machine.h"

#include "art/layers.h"
#include "core/observer.h"
#include "platform/drawing/painter.h"
#include "platform/screen/theme.h"
#include "restaurant/floor/effect.h"
#include "restaurant/floor/registries.h"
#include "restaurant/stations/machines.h"

void Machine::Set(PositionCook* newCook) {
    cook = newCook;
    style = &StationStyle::Of(cook->Dish().Id);
    // Tools repeat when there are more spots than tools: number 4 of 3 tools takes index 1. The
    // list must not be empty.
    auto spot = static_cast<size_t>(cook->Station()->Data.Machine);
    cook->Skin = style->Tools[spot % style->Tools.size()];
    player = Host().Add<ClipPlayer>("Machine");
}

Object* Machine::Effect(const ParticleRule& rule) {
    Object* effect = Object::New("effect", &Host(), false);
    effect->Place = {0, 0.7f};  // behind the heads
    effect->Order = Layer::Standing;
    effect->Add<Particles>(rule);
    return effect;
}

void Machine::Unlock(bool force) {
    if (!force) ShowEffect(Host().Position(), ParticleRule::Confetti());
    Idle();
    RegisterListener<EventID::ChangeStat>({this, &Machine::OnChangeStat});
}

void Machine::OnChangeStat(Stat stat) {
    // Any value above 1 gives the same 1.5, be it 2 or 3; otherwise the normal pace returns.
    if (stat == Stat::SpeedUp) player->SetSpeed(Registry::Stats[stat] > 1 ? 1.5f : 1);
}

void Machine::Idle() {
    Play("Idle");
}

void Machine::Atk() {
    Play("Atk");
}

void Machine::Complete() {
    Idle();
    ShowGlint(Host().Position());
}

void Machine::Draw(Painter& painter) {
    painter.Glyph(cook->Skin, {}, 48);
}

void Animal::Set(PositionCook* newCook) {
    Machine::Set(newCook);
    // Null for a spot that cannot walk; Move and Atk test for it.
    legs = dynamic_cast<PositionCookA*>(cook);
}

void Animal::Idle() {
    Move();
}

void Animal::Move() {
    Play("Move");
    if (legs) legs->Move();
}

void Animal::Atk() {
    if (legs) legs->StopMove();
    Play("Idle_Special");
}

void Animal::Stop() {
    // Names the base version because Animal's own Idle would set it walking again.
    Machine::Idle();
}

void Animal::SetDirection(float x) {
    Host().Scale.x = x > 0 ? 1.f : -1.f;
}

void Animal::Draw(Painter& painter) {
    painter.Fill({0, 2}, Shape::Ellipse({92, 20}, Theme::Ink.Faded(0.14f)));
    painter.Glyph(style->Animal, {0, -44}, 96, {.Mirrored = true});  // glyphs look to the left
}
