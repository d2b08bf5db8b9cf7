#pragma once
// A piece on the merge board. Every change is stored at once: whoever comes back finds it where it lay.
#include "core/game_event.h"
#include "core/so_dictionary.h"
#include "features/board/grid_2d.h"
#include "features/board/jelly.h"
#include "platform/drawing/visual.h"

class DishCreativeManager;
struct DishSave;

struct DishCreativeData {
    std::string Identity;
    DishCreativeType Type = DishCreativeType::Sour;
};

class LevelDish {
  public:
    explicit LevelDish(DishBase& dish) : dish(dish) {}
    void Up();  // after a merge

  private:
    DishBase& dish;
};

class HighlightDish {
  public:
    explicit HighlightDish(DishBase& dish) : dish(dish) {}
    void Enable();      // the piece was picked up
    void TrickMerge();  // beats once: the piece could be merged

  private:
    DishBase& dish;
};

class DishBase : public Visual {
  public:
    static constexpr int TopLevel = 4;
    DishBase(DishCreativeManager& board, DishCreativeData data) : Data(std::move(data)), board(board) {}

    const DishCreativeData Data;
    LevelDish Rise{*this};
    HighlightDish Highlight{*this};

    int Level() const;
    void SetLevel(int level);
    Node* GetNode() const { return node; }
    void SetNode(Node* newNode);                // lives there from now on
    void ForceDestroy();                        // leaves the board for good
    bool IsAlike(const DishBase& other) const;  // the two can be merged

    void GoHome(float seconds);  // glides to its cell
    void Leap(Vec2 from);        // leaps to its cell from a place on the canvas
    void Squash();               // the piece was touched
    void Pull(Vec2 by);          // is dragged
    void Draw(Painter& painter) override;
    std::string Says() const override;

  protected:
    void OnCreate() override;
    void OnFrame() override;

  private:
    DishSave& Save() const;

    DishCreativeManager& board;
    Node* node = nullptr;
    double touched = -10;  // real time
    float pull = 0;        // to the side, while it is dragged
};

// All that lie on the board, by their identity.
class DictionaryDish : public SODictionary<std::string, DishBase*> {
  public:
    std::pair<DishBase*, DishBase*> FindSameLevel() const;  // the first two alike; null: there are none
    void ForceDestroy();
};

using GameEventDish = GameEvent<const DishBase&>;
inline GameEventDish evtSelectDish, evtMergeDish;
