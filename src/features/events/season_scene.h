#pragma once
// What the window of a ladder is painted with, in the season's colours.
#include "art/pen.h"
#include "features/events/season.h"
#include "platform/screen/widgets.h"

// Sun, hills up to the foot, and a garland that begins at its left end; the sky is there already.
void DrawSeasonLand(Pen& pen, const SeasonLook& look, Vec2 garland, float foot);

// The ground of the whole window, its title, and a landscape where the guest stands whom the page brings.
class UISeasonScene : public Widget {
  public:
    void Set(const Season& newSeason) { season = &newSeason; }
    void CreateSpecial(int id) { guest = id; }  // -1: nobody
    void Hop();                                 // the guest is glad
    void Draw(Painter& painter) override;
    std::string Says() const override { return season ? Terms::Translate(season->Name) : ""; }

  private:
    void DrawLandscape(Painter& painter) const;
    void DrawTitle(Painter& painter) const;
    const Season* season = nullptr;
    int guest = -1;
    double hopped = -9;  // real time
};

// A view of the season for its smaller windows: its picture stands there in the light.
class UISeasonView : public Image {
  public:
    const Season* Of = nullptr;  // null: an evening sky
    ::Sort Sort() const override { return As.value_or(::Sort::Free); }
    Vec2 Wanted(float width) override { return {width, 400}; }
    void Draw(Painter& painter) override;

  protected:
    virtual void DrawThing(Painter& painter, const Sprite& thing) const;  // around the light's middle

  private:
    void DrawGround(Painter& painter, Vec2 size) const;
};

// A small disc with an i or an arrow.
class UISeasonDisc : public Button {
  public:
    const Season* Of = nullptr;
    bool Arrow = false;
    void Draw(Painter& painter) override;
};

// The player's points. Held down, the purse pours them into the next step of the ladder.
class UISeasonPurse : public Button {
  public:
    const Season* Of = nullptr;
    void Draw(Painter& painter) override;
    std::string Says() const override;
};

// How full that step is.
class UISeasonBar : public Widget {
  public:
    const Season* Of = nullptr;
    void IconAnimation();  // another point is on its way, and lands with a bump
    void Draw(Painter& painter) override;
    std::string Says() const override;

  private:
    std::vector<double> flying;  // since when
};
