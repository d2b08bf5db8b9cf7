/*
 * Draws particles without storing any: place, size, turn and opacity follow from the age, the rule
 * and the particle's number alone. Particles remembers only when it was started, and hands its age
 * to DrawParticles for each picture, so a skipped picture changes nothing in the movement.
 */
#include "platform/drawing/particles.h"

#include "platform/screen/theme.h"
#include "platform/world/time.h"

namespace {
// Always the same chances for the same particle.
class Chance {
  public:
    // A state of 0 would stay 0 for good; the added number keeps seed 0 away from it.
    explicit Chance(uint32_t seed) : state(seed * 2654435761u + 12345) {}
    float Next() {  // 0 to 1
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        // The upper 24 bits fit a float exactly, so the result stays below 1.
        return static_cast<float>(state >> 8) / 16777216.f;
    }
    float Around() { return Next() * 2 - 1; }
    Vec2 Inside() {  // a circle of 1
        // The root spreads the points evenly over the area; without it they would crowd in the
        // middle.
        float angle = Next() * 2 * Pi, far = std::sqrt(Next());
        return {std::cos(angle) * far, std::sin(angle) * far};
    }

  private:
    uint32_t state;
};
}  // namespace

ParticleRule ParticleRule::Steam() {
    // Five in 1.2 seconds: one rises every 0.24 seconds. Negative speeds lead up and left.
    return {.Colors = {Color::Hex(0xFFFFFF, 0.6f)},
            .Size = 30,
            .Growth = 0.5f,
            .Count = 5,
            .Life = 1.2f,
            .Endless = true,
            .Area = {24, 8},
            .Speed = {-12, -58},
            .Burst = 8};
}
ParticleRule ParticleRule::Sparkles() {
    return {.Glyphs = {"✨"},
            .Size = 44,
            .Count = 4,
            .Life = 1,
            .Endless = true,
            .Area = {120, 70},
            .Speed = {0, -12}};
}
ParticleRule ParticleRule::Hearts() {
    return {.Glyphs = {"❤️"},
            .Size = 36,
            .Growth = 0.7f,
            .Count = 4,
            .Life = 1.3f,
            .Area = {50, 20},
            .Speed = {0, -90},
            .Burst = 30,
            .Turn = 20};
}
ParticleRule ParticleRule::Confetti() {
    // Without the burst, a piece rises for about 0.54 seconds and 188 units before it falls.
    return {.Colors = {Theme::Green.Top, Theme::Blue.Top, Theme::Orange.Top, Theme::Red.Top, Theme::Plum.Top,
                       Theme::Yellow.Bottom},
            .Paper = true,
            .Size = 24,
            .Count = 70,
            .Life = 2.2f,
            .Area = {200, 40},
            .Speed = {0, -700},
            .Burst = 620,
            .Fall = 1300,
            .Turn = 500,
            .RealTime = true};
}

void DrawParticles(Painter& painter, const ParticleRule& rule, double age) {
    for (int i = 0; i < rule.Count; i++) {
        // Endless ones follow each other at equal distances.
        double own = rule.Endless ? age - rule.Life * i / rule.Count : age;
        // An endless stream fills up during its first Life, as later particles have not started
        // yet.
        if (own < 0 || (!rule.Endless && own >= rule.Life)) continue;
        // With a Life of 1.2 and an age of 3, the first particle is in flight 2, 0.6 seconds
        // along.
        auto flight = static_cast<uint32_t>(own / rule.Life);
        auto time = static_cast<float>(own - flight * static_cast<double>(rule.Life));
        // Each flight gets other chances; seeds stay distinct between flights up to a Count of
        // 1000.
        Chance chance(flight * 1000 + static_cast<uint32_t>(i) + 1);

        float part = time / rule.Life, size = 0.7f + 0.6f * chance.Next();
        Vec2 at = chance.Inside() * rule.Area / 2 + (rule.Speed + chance.Inside() * rule.Burst) * time;
        at.y += rule.Fall * time * time / 2;
        // Swells up in the first eighth of its life, while Growth acts evenly until the end: 0.5
        // gives 0.75 at half time.
        size *= std::min(1.f, part * 8) * (1 + (rule.Growth - 1) * part);
        // Full opacity lasts for 60 percent of the life; at 80 percent half is left. Sizes vary by
        // the scope, so the particles can share images.
        Painter::Scope scope(painter, at, {size, size}, rule.Turn * chance.Around() * time,
                             std::min(1.f, (1 - part) * 2.5f));
        // Glyphs take precedence over colours; without glyphs the rule needs at least one colour.
        auto number = static_cast<size_t>(i);
        if (!rule.Glyphs.empty())
            painter.Glyph(rule.Glyphs[number % rule.Glyphs.size()], {0, 0}, rule.Size);
        else if (rule.Paper)
            painter.Fill({0, 0}, Shape::Box({rule.Size, rule.Size * 0.55f}, 3,
                                            rule.Colors[number % rule.Colors.size()]));
        else
            painter.Fill({0, 0},
                         Shape::Ellipse({rule.Size, rule.Size}, rule.Colors[number % rule.Colors.size()]));
    }
}

double Particles::Age() const {
    // Has to read the same clock as Play.
    return (rule.RealTime ? Time::Real() : Time::Now()) - started;
}

void Particles::Play() {
    started = rule.RealTime ? Time::Real() : Time::Now();
}

void Particles::Draw(Painter& painter) {
    if (Playing()) DrawParticles(painter, rule, Age());
}
