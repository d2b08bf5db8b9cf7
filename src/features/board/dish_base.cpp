/*
 * Keeps a merge piece, its cell and its stored record in step, and moves and draws it. Touches go
 * through TouchDish to the board, which decides what a drop means and calls back into the piece.
 * The level is not held in the piece but read from the save each time, while the cell is held in
 * both and written by SetNode. Movement runs on tweens in real time; squash, lean and hop are
 * worked out afresh in Draw from a time stamp, the pull and the piece in hand.
 */
#include "features/board/dish_base.h"

#include <cmath>

#include "app/blocks/burst.h"
#include "features/board/dish_creative_manager.h"
#include "platform/devices/store.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "save/creative_save.h"
#include "save/datasave_manager.h"

namespace {
CreativeSave& Saved() {
    return DataManager::Save->Creative;
}

class TouchDish : public Touchable {
  public:
    TouchDish(DishCreativeManager& board, DishBase& piece) : board(board), piece(piece) {}
    bool Contains(Vec2 at) const override {
        return Rect::Around({}, {Grid2d::Square, Grid2d::Square}).Contains(at);
    }
    bool PassesDrag() const override { return false; }
    void OnPress(Vec2) override { board.Pick(piece); }
    void OnDrag(Vec2 by) override { piece.Pull(by); }
    void OnRelease(Vec2) override { board.Drop(piece); }

  private:
    DishCreativeManager& board;
    DishBase& piece;
};
}  // namespace

void DishBase::OnCreate() {
    Host().Size = {Grid2d::Square, Grid2d::Square};
    Host().Add<TouchDish>(board, *this);
}

// --- What is stored.

DishSave& DishBase::Save() const {
    return Saved().GetDish(Data.Type, Data.Identity);
}

// A piece without a record counts as level 0, and a stored level outside the range is clamped: 7
// reads as 4.
int DishBase::Level() const {
    const DishSave* stored = Saved().Dictionary[Data.Type].Find(Data.Identity);
    return stored ? std::clamp(stored->Level, 0, TopLevel) : 0;
}

void DishBase::SetLevel(int level) {
    Save().SetLevel(level);
    Saved().Save();
}

void DishBase::SetNode(Node* newNode) {
    // The old cell is cleared only if it still points here. When two pieces swap, the first has
    // already taken the second's cell, and clearing it blindly would make that cell look free.
    if (node && node->Dish == this) node->Dish = nullptr;
    node = newNode;
    node->Dish = this;
    Save().SetNode(node->X, node->Y);
    Saved().Save();
}

// Needs a cell, so SetNode must have run. The object goes last, because the lines before it still
// read this piece's data.
void DishBase::ForceDestroy() {
    node->Dish = nullptr;
    board.Dishes.Remove(Data.Identity);
    Saved().DestroyDish(Data.Type, Data.Identity);
    Saved().Save();
    Host().Destroy();
}

bool DishBase::IsAlike(const DishBase& other) const {
    return this != &other && Data.Type == other.Data.Type && Level() == other.Level();
}

// --- How it moves.

void LevelDish::Up() {
    dish.SetLevel(dish.Level() + 1);
    Object& risen = dish.Host();
    risen.SetLast();
    Tweens::Kill(&risen);
    Tweens::Scale(&risen, {1, 1}, 0.3f).From(Vec2{0.3f, 0.3f}).Ease(Ease::OutBack).RealTime();
    Burst(*risen.Parent(), ParticleRule::Confetti(), risen.Place);
}

void HighlightDish::Enable() {
    // A leap or a glide still running would pull the piece away from the finger.
    Tweens::Kill(&dish.Host());  // the piece may still be on its way
    dish.Host().Scale = {1, 1};
    dish.Host().SetLast();
    dish.Squash();
}

void HighlightDish::TrickMerge() {
    Tweens::Scale(&dish.Host(), {1.2f, 1.2f}, 0.4f).Ease(Ease::InOutSine).Loops(2, true).RealTime();
}

void DishBase::GoHome(float seconds) {
    Tweens::Move(&Host(), node->Target, seconds).Ease(Ease::OutCubic).RealTime();
}

void DishBase::Leap(Vec2 from) {
    // The canvas counts from its corner, but Place counts from its middle.
    Host().Place = from - CanvasSize / 2;
    Tweens::Jump(&Host(), node->Target, 220, 1, 0.4f).RealTime().OnComplete({this, &DishBase::Squash});
    Tweens::Scale(&Host(), {1, 1}, 0.4f).From(Vec2{0.3f, 0.3f}).RealTime();
}

void DishBase::Squash() {
    touched = Time::Real();
}

void DishBase::Pull(Vec2 by) {
    Host().Place = Host().Place + by;
    // The limit of 60 keeps the lean in Draw, a third of the pull, within 20 degrees.
    pull = std::clamp(pull + by.x, -60.f, 60.f);
}

void DishBase::OnFrame() {
    // Exponential decay makes the lean fade at the same speed at any frame rate: after 0.1 seconds
    // about 45 % is left.
    pull *= std::exp(-8 * Time::RealDelta());
}

std::string DishBase::Says() const {
    return std::string(EnumName(Data.Type)) + "_" + std::to_string(Level());
}

void DishBase::Draw(Painter& painter) {
    const auto now = static_cast<float>(Time::Real());
    // Subtracted as doubles first, since a float of a long running time would lose the fine steps.
    const auto age = static_cast<float>(Time::Real() - touched);
    JellyPose pose;
    if (age < 0.4f) {  // 115 x 85 %, and it wobbles out
        // At age 0 the swing is 0.15; at 0.2 seconds it is -0.075, so the piece is then narrower
        // and taller than at rest.
        const float swing = 0.15f * std::cos(age * 5 * Pi) * (1 - age / 0.4f);
        pose.Scale = {1 + swing, 1 - swing};
        pose.Face = JellyPose::Mood::Amazed;
    }
    const DishBase* inHand = board.Held();
    if (inHand == this) {
        pose.InHand = true;
        pose.Face = JellyPose::Mood::Amazed;
        pose.Scale = pose.Scale * 1.34f;
        pose.Lean = -pull / 3;
        pose.Hop = 16;
    } else if (inHand && IsAlike(*inHand)) {
        pose.Face = JellyPose::Mood::Amazed;
        pose.Hop = 16 * std::abs(std::sin(now * 6));
        // The twin leans towards the side where the held piece is.
        pose.Lean = inHand->Host().Place.x < Host().Place.x ? -8.f : 8.f;
    }
    DrawJelly(painter, Data.Type, Level(), pose);
}

// --- All of them.

std::pair<DishBase*, DishBase*> DictionaryDish::FindSameLevel() const {
    const std::vector<DishBase*> pieces = Values();
    // Starting j behind i compares each pair once.
    for (size_t i = 0; i < pieces.size(); i++)
        for (size_t j = i + 1; j < pieces.size(); j++)
            if (pieces[i]->IsAlike(*pieces[j])) return {pieces[i], pieces[j]};
    return {};
}

void DictionaryDish::ForceDestroy() {
    // One batch covers the saves of all pieces. Each piece removes itself from this dictionary
    // meanwhile, so the loop must not walk the dictionary directly.
    Store::Batch all;
    for (DishBase* piece : Values()) piece->ForceDestroy();
}
