#pragma once
// Little things that fly: steam, sparkles, hearts, confetti. Where each one is follows from its number and
// the time alone, so nothing is stored or moved frame by frame.
#include <string>
#include <vector>

#include "platform/drawing/visual.h"

struct ParticleRule {
    std::vector<std::string> Glyphs{};  // taken in turn; none: shapes in the colours
    std::vector<Color> Colors{Color{}};
    bool Paper = false;     // the shapes: snippets instead of discs
    float Size = 30;        // pixels
    float Growth = 1;       // its size at the end, in sizes
    int Count = 12;         // in the air at once
    float Life = 1;         // seconds
    bool Endless = false;   // else each flies once, all starting together
    Vec2 Area{};            // they start in an ellipse of this size
    Vec2 Speed{};           // pixels a second
    float Burst = 0;        // up to this much more speed, in any direction
    float Fall = 0;         // gained downwards each second
    float Turn = 0;         // up to this many degrees a second, to either side
    bool RealTime = false;  // also while the game stands still

    static ParticleRule Steam(), Sparkles(), Hearts(), Confetti();
};

class Particles : public Visual {
  public:
    explicit Particles(ParticleRule rule) : rule(std::move(rule)) {}
    void Play();  // from the beginning; also each time it is enabled
    void Clear() { started = Never; }
    bool Playing() const { return Age() < (rule.Endless ? -Never / 2 : rule.Life); }
    void Draw(Painter& painter) override;

  protected:
    void OnEnable() override { Play(); }

  private:
    static constexpr double Never = -1e9;
    double Age() const;
    ParticleRule rule;
    double started = Never;
};

// One moment of it, without an object.
void DrawParticles(Painter& painter, const ParticleRule& rule, double age);
