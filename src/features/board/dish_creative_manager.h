#pragma once
// The tray of the merge board, seven cells wide and high, and the pieces on it. Every change is stored at
// once: whoever comes back finds them where they lay.
#include <array>

#include "core/game_event.h"
#include "features/board/jelly.h"
#include "platform/drawing/visual.h"
#include "platform/world/routine.h"

class DishBase;
struct DishSave;

class DishCreativeManager : public Visual {
  public:
    static constexpr int Side = 7;  // cells
    static constexpr int TopLevel = 4;

    // Something new leaps from there to the first free cell. False: there is none.
    bool Spawn(DishCreativeType flavour, Vec2 from);
    bool Empty() const { return Pieces().empty(); }
    const DishBase* Held() const { return held; }

    void Draw(Painter& painter) override;  // the tray

  protected:
    void OnCreate() override;

  private:
    friend class DishBase;
    friend class TouchDish;
    struct Node {
        int X = -1, Y = -1;  // the row, the column
        bool operator==(const Node&) const = default;
    };
    static Vec2 PlaceOf(Node node);
    std::optional<Node> NodeAt(Vec2 place) const;
    std::optional<Node> Available() const;
    Ref<DishBase>& At(Node node) { return nodes[static_cast<size_t>(node.X)][static_cast<size_t>(node.Y)]; }
    std::vector<DishBase*> Pieces() const;
    bool Alike(const DishBase& one, const DishBase& other) const;
    DishBase* TwinBelow(const DishBase& piece) const;  // which it would merge with, if it were let go

    DishBase& Put(DishCreativeType flavour, const std::string& identity, Node node);
    void Settle(DishBase& piece, Node node);  // it lives there from now on
    void Pick(DishBase& piece);
    void Drop(DishBase& piece);
    void Merge(DishBase& piece, DishBase& target);
    void MergeMax(DishBase& piece, DishBase& target);
    void Remove(DishBase& piece);

    void CheckTrickMerge();
    Routine HighLight(Ref<DishBase> one, Ref<DishBase> other);
    void Clear();
    void TutMergeDish();

    std::array<std::array<Ref<DishBase>, Side>, Side> nodes;
    Ref<DishBase> held;
    RoutineHandle hint;
};

// A piece.
class DishBase : public Visual {
  public:
    DishBase(DishCreativeManager& tray, DishCreativeType flavour, std::string identity)
        : Flavour(flavour), Identity(std::move(identity)), tray(tray) {}
    const DishCreativeType Flavour;
    const std::string Identity;

    int Level() const;
    void Squash();         // it was touched
    void Leap(Vec2 from);  // to its cell
    void Draw(Painter& painter) override;
    std::string Says() const override;

  protected:
    void OnCreate() override;
    void OnFrame() override;

  private:
    friend class DishCreativeManager;
    friend class TouchDish;
    DishSave& Save() const;
    void Pull(Vec2 by);

    DishCreativeManager& tray;
    DishCreativeManager::Node node;
    double touched = -10;  // real time
    float pull = 0;        // to the side, while it is dragged
};

inline GameEvent<const DishBase&> evtSelectDish, evtMergeDish;
// Two of the top level became an essence of this flavour, there on the canvas.
inline GameEvent<DishCreativeType, Vec2> evtMergeMax;
