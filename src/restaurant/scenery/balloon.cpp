/*
 * Floats a balloon with its cargo along a path and bursts it into confetti. A tap and the end of
 * the path both come to MoveOut, but only the tap runs the callback given to MoveIn.
 */
#include "restaurant/scenery/balloon.h"

#include "app/services/audio_manager.h"
#include "platform/drawing/particles.h"
#include "platform/screen/theme.h"
#include "platform/world/clips.h"
#include "platform/world/tween.h"
#include "restaurant/floor/tap.h"

void DrawBalloon(Painter& painter, const std::string& cargo) {
    painter.Fill({0, 96}, Shape::Box({5, 70}, 2, Theme::Ink.Faded(0.6f)));
    painter.Glyph("🎈", {0, -20}, 190);
    painter.Glyph(cargo, {0, 146}, 84);
}

namespace {
class BalloonVisual : public Visual {
  public:
    explicit BalloonVisual(std::string cargo) : cargo(std::move(cargo)) {}
    void Draw(Painter& painter) override {
        DrawBalloon(painter, cargo);
        Theme::DrawBadge(painter, {40, 120}, "!");
    }

  private:
    const std::string cargo;
};
}  // namespace

void Balloon::MoveIn(std::string cargo, std::vector<Vec2> way, float seconds, Callback<> tapped) {
    onClickAction = std::move(tapped);
    balloon = Object::New("balloon", &Host());
    balloon->Size = {220, 330};
    // The path needs at least one point, and this must be read before the path is moved into the
    // tween.
    balloon->Place = way.front();
    balloon->Add<BalloonVisual>(std::move(cargo));
    balloon->Add<ClipPlayer>("Balloon")->Play("Idle_Special", true);
    Tap::On(*balloon, {this, &Balloon::OnClick});
    Tweens::Path(balloon, std::move(way), seconds).OnComplete({this, &Balloon::MoveOut});
}

void Balloon::OnClick() {
    // The local copy stays valid while it runs, even if the callback destroys this component.
    Callback<> then = onClickAction;
    MoveOut();
    then();
}

void Balloon::MoveOut() {
    // Later calls stop here, since the balloon object is destroyed by the first.
    if (std::exchange(popped, true)) return;
    Tweens::Kill(balloon);
    AudioManager::Play("Taper");
    ParticleRule rule = ParticleRule::Confetti();
    rule.RealTime = true;
    Object* pieces = Object::New("pieces", &Host());
    pieces->Place = balloon->Place;
    pieces->Add<Particles>(rule);
    balloon->Destroy();
    // Confetti and fade both run in real time for the rule's life; then the host goes with
    // everything on it.
    Tweens::Fade(pieces, 1, rule.Life).RealTime().OnComplete({&Host(), &Object::Destroy});
}
