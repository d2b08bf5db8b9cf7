#pragma once
// How special staff are shown on screens: on a stage, in the colours of their rarity, with stars.
#include "core/enums.h"
#include "platform/screen/widgets.h"

class HumanSave;

// The paint of a card, a pedestal or a name plate.
const Paint& PaintOf(Rarity rarity);
void ShowRarity(Text& text, Rarity rarity);  // its name
// The translated "Name_Special/5", or the special's name in the universe.
std::string NameOfSpecial(int id);
std::string NameOfSkill(int id);  // with its icon

// Plum wall, lamps, boards and red curtains around a centre; a beam of light for each place.
void DrawStage(Painter& painter, Vec2 size, const std::vector<float>& places);
// A row of `count` stars, so many of which are lit in the colour of their tier.
void DrawStars(Painter& painter, Vec2 centre, float size, int lit, int tier, int count);
// Cards towards the next star: "2/3".
void DrawCards(Painter& painter, Vec2 centre, Vec2 size, const HumanSave& card, float text);

// One special alone in the light: a figure, whatever the class is called.
class SkinSkeleton : public Widget {
  public:
    void SpawnSkin(int newId) { id = newId; }
    // Below the figure: its stars, and for the player's own specials how far the next one is.
    void SetStar(int newStar, int newTier, bool own) { star = newStar, tier = newTier, cards = own; }
    void Plays(bool on) { plays = on; }  // the figure moves as during its skill

    ::Sort Sort() const override { return As.value_or(::Sort::Free); }
    bool Empty() const override { return id < 0; }
    Vec2 Wanted(float width) override { return {width, 340 + Foot()}; }
    void Draw(Painter& painter) override;
    std::string Says() const override { return NameOfSpecial(id); }

  private:
    float Foot() const { return tier < 0 ? 60 : cards ? 110 : 76; }  // the room below the figure
    int id = -1, star = 0, tier = -1;
    bool cards = false;
    bool plays = false;
};
