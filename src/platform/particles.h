#pragma once
// Little things that fly: steam, sparkles, hearts, confetti. Where each one is follows from its number and
// the time alone, so nothing is stored or moved frame by frame.
#include <string>
#include <vector>

#include "platform/visual.h"

struct ParticleRule {
    std::vector<std::string> Glyphs;  // taken in turn; none: shapes in the colours
    std::vector<Color> Colors{{255, 255, 255, 255}};
    bool Round = true;      // the shapes: discs or paper snippets
    float Size = 30;        // pixels
    float Growth = 1;       // its size at the end, in sizes
    int Count = 12;         // in the air at once
    float Life = 1;         // seconds
    bool Endless = false;   // else each flies once, all starting together
    Vec2 Area;              // they start in this ellipse
    Vec2 Speed;             // pixels a second
    float Burst = 0;        // and this much in any direction
    float Fall = 0;         // gained downwards each second
    float Turn = 0;         // up to this many degrees a second, to either side
    bool RealTime = false;  // also while the game stands still

    static ParticleRule Steam(), Sparkles(), Hearts(), Confetti();
};

class Particles : public Visual {
  public:
    explicit Particles(ParticleRule rule) : rule(std::move(rule)) {}
    void Play();  // from the beginning; also each time it is enabled
    void Clear() { started = -1e9; }
    bool Playing() const;
    void Draw(Painter& painter) override;

  protected:
    void OnEnable() override { Play(); }

  private:
    double Age() const;
    ParticleRule rule;
    double started = -1e9;
};
