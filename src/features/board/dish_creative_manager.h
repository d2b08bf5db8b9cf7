#pragma once
// The tray of the merge board: new pieces leap onto it, and the player moves and merges them.
#include "features/board/dish_base.h"
#include "platform/world/routine.h"

class DishCreativeManager : public Visual {
  public:
    DictionaryDish Dishes;

    // A new piece leaps from a place on the canvas to the first free cell. False: there is none.
    bool Spawn(DishCreativeType type, Vec2 from);
    void Pick(DishBase& piece);
    void Drop(DishBase& piece);
    const DishBase* Held() const { return held; }

    void Draw(Painter& painter) override;  // the tray

  protected:
    void OnCreate() override;

  private:
    DishBase& SpawnDish(Node& node, DishCreativeData data);
    void SpawnDishSave(const DishCreativeData& data);
    bool SpawnTutMerge(DishCreativeType type, Vec2 from);  // in the lesson, for nothing
    DishBase* TwinBelow(const DishBase& piece);            // the piece that this one would merge with now
    void OnMergeDish(DishBase& piece, DishBase& target);
    void MergeMax(DishBase& piece, DishBase& target);

    void CheckTrickMerge();
    Routine TrickMerge(Ref<DishBase> one, Ref<DishBase> other);
    void TutMergeDish();

    Grid2d grid;
    Ref<DishBase> held;
    RoutineHandle hint;
};

// Two pieces of the top level became an essence: its flavour, and its place on the canvas.
inline GameEvent<DishCreativeType, Vec2> evtMergeMax;
