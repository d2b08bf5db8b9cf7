#include "restaurant/stations/machine.h"

#include "app/art/layers.h"
#include "core/observer.h"
#include "platform/drawing/painter.h"
#include "restaurant/floor/effect.h"
#include "restaurant/floor/registries.h"
#include "restaurant/stations/machines.h"

void Machine::Set(PositionCook* newCook) {
    cook = newCook;
    style = &StationStyle::Of(cook->Dish().Id);
    auto spot = static_cast<size_t>(cook->Station()->Data.Machine);
    tool = style->Tools[spot % style->Tools.size()];
    steam = Object::New("steam", &Host(), false);
    steam->Place = {0, 0.7f};  // behind the heads
    steam->Order = Layer::Standing;
    steam->Add<Particles>(ParticleRule::Steam());
    player = Host().Add<ClipPlayer>("Machine");
    player->OnEnd.push_back({this, &Machine::OnEnd});
    player->SetSkin(cook->Skin);
}

void Machine::Unlock(bool force) {
    if (!force) ShowEffect(Host().Position(), ParticleRule::Confetti());
    Idle();
    RegisterListener<EventID::ChangeStat>({this, &Machine::OnChangeStat});
}

void Machine::OnChangeStat(Stat stat) {
    if (stat == Stat::SpeedUp) player->SetSpeed(Registry::Stats[stat] > 1 ? 1.5f : 1);
}

void Machine::Play(const std::string& clip, bool loop) {
    player->Play(style->Skinned ? cook->Skin + "_" + clip : clip, loop);
}

void Machine::Idle() {
    steam->SetActive(false);
    Play("Idle");
}

void Machine::Atk() {
    steam->SetActive(style->Hot);
    if (style->Starts)
        Play("Idle_to_Atk", false);
    else
        Play("Atk");
}

void Machine::OnEnd(const std::string& clip) {
    if (clip == "Idle_to_Atk") Play("Atk");
}

void Machine::Complete() {
    Idle();
    ShowGlint(Host().Position());
}

void Machine::Draw(Painter& painter) {
    painter.Glyph(tool, {}, 48);
}

void Animal::Set(PositionCook* newCook) {
    Machine::Set(newCook);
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
    Machine::Idle();
}

void Animal::SetDirection(float x) {
    Host().Scale.x = x > 0 ? 1.f : -1.f;
}

void Animal::Draw(Painter& painter) {
    painter.Fill({0, 2}, Shape::Ellipse({92, 20}, Theme::Ink.Faded(0.14f)));
    painter.Glyph(style->Animal, {0, -44}, 96, {.Mirrored = true});  // glyphs look to the left
}
