/*
 * Runs the tray: it restores the stored pieces, adds new ones, and turns a drop into a merge, a
 * swap or a glide home. OnCreate rebuilds the pieces from the save; afterwards Spawn, Pick and
 * Drop change them, and changes that belong together share one Store::Batch. A merge removes the
 * dragged piece and raises its twin, or at the top level removes both and adds one unit of their
 * flavour's currency. After each spawn or merge CheckTrickMerge looks for a pair to hint at. Until
 * the lesson MergeDishes is complete, pieces cost nothing and only merging moves them off their
 * cells.
 */
#include "features/board/dish_creative_manager.h"

#include "app/blocks/burst.h"
#include "app/services/audio_manager.h"
#include "art/pen.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "platform/random.h"
#include "platform/screen/terms.h"
#include "save/creative_save.h"
#include "save/datasave_manager.h"
#include "save/purse/user_save.h"
#include "tables/datalive_manager.h"

namespace {
CreativeSave& Saved() {
    return DataManager::Save->Creative;
}
bool Learnt() {
    return Tutorials::S().IsComplete(Lesson::MergeDishes);
}
std::string NewIdentity(DishCreativeType type) {
    std::string identity;
    // Draws again until the identity is unused among the stored pieces of this flavour; a
    // duplicate would share another piece's record.
    do {
        identity = std::string(EnumName(type)) + "-" + std::to_string(Random::IntBelow(0, 1'000'000'000));
    } while (Saved().Dictionary[type].Has(identity));
    return identity;
}
}  // namespace

// --- The visit begins.

void DishCreativeManager::OnCreate() {
    Host().Size = CanvasSize;
    for (auto type : EnumValues<DishCreativeType>())
        for (const std::string& identity : Saved().Dictionary[type].Keys()) SpawnDishSave({identity, type});
    auto& lessons = Tutorials::S();
    // The lesson begins with an empty tray, because SpawnTutMerge counts the pieces to choose
    // their cells. Step 2 is the one it reports with the second piece, when there is something to
    // drag.
    lessons.RegisterInit(Lesson::MergeDishes, Callback<>(this, [this] { Dishes.ForceDestroy(); }));
    lessons.RegisterNext(Lesson::MergeDishes, 2, {this, &DishCreativeManager::TutMergeDish});
    CheckTrickMerge();
}

// A stored piece lies where it lay, or in a free cell if that one is taken.
void DishCreativeManager::SpawnDishSave(const DishCreativeData& data) {
    const DishSave& stored = Saved().GetDish(data.Type, data.Identity);
    // GetNode gives null for stored coordinates outside the grid, which is handled like a taken
    // cell.
    Node* node = grid.GetNode(stored.NodeX, stored.NodeY);
    if (!node || !node->Available()) node = grid.GetAllyAvaiableNode();
    // With no cell left the piece is not shown, but its record is not touched.
    if (node) SpawnDish(*node, data);
}

DishBase& DishCreativeManager::SpawnDish(Node& node, DishCreativeData data) {
    Object* object = Object::New("piece", &Host());
    auto* piece = object->Add<DishBase>(*this, std::move(data));
    // The cell comes first: it marks the node as taken, so that the next search for a free one
    // passes it over.
    piece->SetNode(&node);
    object->Place = node.Target;
    // The data was moved into the piece, so the identity has to be read from there.
    Dishes.Add(piece->Data.Identity, piece);
    return *piece;
}

// --- Something new.

bool DishCreativeManager::Spawn(DishCreativeType type, Vec2 from) {
    if (!Learnt()) return SpawnTutMerge(type, from);
    Node* node = grid.GetAllyAvaiableNode();
    // Leaves before anything is paid, so a full tray costs no water.
    if (!node) return false;
    Store::Batch both;
    SpawnDish(*node, {NewIdentity(type), type}).Leap(from);
    UserSave& user = DataManager::Save->User;
    user.SubtractCurrency(CurrencyType::Water, 1, "BuyWater", "Spawn");
    user.Save();
    CheckTrickMerge();
    return true;
}

bool DishCreativeManager::SpawnTutMerge(DishCreativeType type, Vec2 from) {
    const int before = Dishes.Count();
    // Row 2, column 1 for the first piece and column 5 for the second: four cells, or 580 units,
    // apart. Both lie inside the grid, so the node is not null.
    Node* node = grid.GetNode(2, before ? 5 : 1);  // far enough apart to be dragged
    if (before >= 2 || !node->Available()) return false;
    Store::Batch both;
    SpawnDish(*node, {NewIdentity(type), type}).Leap(from);
    // Reports step 1 after the first piece and step 2 after the second; the merge itself reports
    // step 3.
    Tutorials::S().Next(Lesson::MergeDishes, {before + 1});
    CheckTrickMerge();
    return true;
}

// --- Moving.

void DishCreativeManager::Pick(DishBase& piece) {
    held = &piece;
    piece.Highlight.Enable();
    AudioManager::Play("Btn_Click");
    evtSelectDish.Raise(piece);
}

// A piece that is let go a little beside its twin was meant for the twin; on its own cell, for nothing.
DishBase* DishCreativeManager::TwinBelow(const DishBase& piece) {
    if (grid.GetNode(piece.Host().Place) == piece.GetNode()) return nullptr;
    DishBase* nearest = nullptr;
    // The reach is 0.75 * 145 = 108.75 units from the middle of the twin's cell. Each hit lowers
    // it, so the nearest twin wins, and of two equally near ones the first.
    float least = 0.75f * Grid2d::Pitch;
    for (const auto& [identity, other] : Dishes) {
        const float away = (other->GetNode()->Target - piece.Host().Place).Length();
        if (!piece.IsAlike(*other) || away >= least) continue;
        nearest = other;
        least = away;
    }
    return nearest;
}

void DishCreativeManager::Drop(DishBase& piece) {
    // Let go first, as a merge may destroy the piece.
    held = nullptr;
    // The twin is tried before the cell below, so a piece dropped over a neighbouring cell still
    // merges if its twin is within reach.
    if (DishBase* twin = TwinBelow(piece))
        return piece.Level() < DishBase::TopLevel ? OnMergeDish(piece, *twin) : MergeMax(piece, *twin);
    Node* to = grid.GetNode(piece.Host().Place);
    if (to && Learnt()) {
        Store::Batch both;
        // Both the old cell and whoever lies in the new one must be read before SetNode, which
        // overwrites them.
        Node* from = piece.GetNode();
        DishBase* other = to->Dish;
        piece.SetNode(to);
        // Dropped on its own cell, the piece finds itself here and must not be swapped.
        if (other && other != &piece) {
            other->SetNode(from);
            other->GoHome(0.2f);
        }
    }
    // Glides to the new cell after a move, or back to the old one if it was dropped outside the
    // grid or during the lesson.
    piece.GoHome(0.15f);
}

void DishCreativeManager::OnMergeDish(DishBase& piece, DishBase& target) {
    {
        // The inner block ends the batch before the effects and events begin, so listeners run
        // outside it.
        Store::Batch both;
        piece.ForceDestroy();
        target.Rise.Up();
    }
    const Node& at = *target.GetNode();
    for (auto [x, y] : {std::pair{-1, 0}, {1, 0}, {0, -1}, {0, 1}})  // its neighbours are pleased
        if (Node* beside = grid.GetNode(at.X + x, at.Y + y); beside && beside->Dish) beside->Dish->Squash();
    AudioManager::Play("Levelup");
    evtMergeDish.Raise(target);
    // The running hint may name a piece that is gone or has risen. CheckTrickMerge does nothing
    // while a hint is alive, so it has to be stopped first.
    hint.Kill();
    CheckTrickMerge();
    Tutorials::S().Next(Lesson::MergeDishes, {3});
    Tutorials::S().Init(Lesson::CreateDish);
}

void DishCreativeManager::MergeMax(DishBase& piece, DishBase& target) {
    // Flavour and place are copied now, because both pieces are gone by the time the effects need
    // them.
    const DishCreativeType type = piece.Data.Type;
    const Vec2 at = target.Host().Place;
    {
        Store::Batch all;
        target.ForceDestroy();
        piece.ForceDestroy();
        Saved().IncreaseCurrency(type, 1);
        Saved().Save();
    }
    Burst(Host(), ParticleRule::Confetti(), at);
    AudioManager::Play("NewDish");
    // Listeners get a place counted from the canvas corner, hence the added half canvas.
    evtMergeMax.Raise(type, at + CanvasSize / 2);
    hint.Kill();
    CheckTrickMerge();
}

// --- What could be merged.

void DishCreativeManager::CheckTrickMerge() {
    if (hint.Alive()) return;
    if (auto [one, other] = Dishes.FindSameLevel(); one)
        hint = Routines::StartFor(this, TrickMerge(one, other), Segment::Real);
}

Routine DishCreativeManager::TrickMerge(Ref<DishBase> one, Ref<DishBase> other) {
    // During the lesson the hint comes almost at once, otherwise after the time set in the tables.
    co_yield Seconds(Learnt() ? DataManager::Live->GameConfig.TimeShowTrickMerge : 0.05);
    // The references are tested again on each round, because the pieces may be destroyed or change
    // level during the wait. Then the routine ends and a later check can start a new one.
    while (one && other && one->IsAlike(*other)) {
        co_yield Seconds(1);
        // A piece in hand does not beat, as the tween would disturb its scale.
        for (const Ref<DishBase>& piece : {one, other})
            if (piece && piece != held) piece->Highlight.TrickMerge();
    }
}

void DishCreativeManager::TutMergeDish() {
    if (Dishes.Count() != 2) return;
    Object *from = &Dishes.GetIndex(0)->Host(), *to = &Dishes.GetIndex(1)->Host();
    TutorialOverlay& overlay = Tutorials::S().UI();
    overlay.ShowHand({.Type = HandType::Move, .Parent = from, .Lift = {from, to}, .Start = from, .End = to});
    overlay.ShowText(Terms::Translate("Tutorial/Drag to merge dish"), to);
}

// --- The tray.

void DishCreativeManager::Draw(Painter& painter) {
    // Moves the origin to the canvas corner, the system in which Grid2d::Corner is given.
    Painter::Scope corner(painter, CanvasSize / -2);
    // The tray looks the same whatever lies on it, so it can be cached; the glow below depends on
    // the held piece and stays outside.
    painter.Cached("merge board", 0, {0, 360, 1080, 1100}, [&] {
        Pen pen(painter);
        constexpr float Square = Grid2d::Square;
        constexpr Color wood = Color::Hex(0x8A4B28);
        pen.Box(12, 376, 1056, 1062, wood, 52);
        pen.Box(12, 372, 1056, 1050, {Color::Hex(0xF2BE82), Color::Hex(0xD58A4C)}, 52);
        pen.Box(24, 384, 1032, 1028, Color::Hex(0xA8653A), 42);
        for (int row = 0; row < Grid2d::Side; row++)
            for (int column = 0; column < Grid2d::Side; column++) {
                const Vec2 at = Grid2d::Corner +
                                Vec2{static_cast<float>(column), static_cast<float>(row)} * Grid2d::Pitch;
                pen.Box(at.x, at.y + 5, Square, Square, Color::Hex(0xD9AE72), 30);
                pen.Box(at.x, at.y, Square, Square - 1,
                        (row + column) % 2 ? Gradient{Color::Hex(0xFFF8E8), Color::Hex(0xFFEFD2)}
                                           : Gradient{Color::Hex(0xFFEBC6), Color::Hex(0xFADDAE)},
                        30);
            }
    });
    if (!held) return;
    for (const auto& [identity, piece] : Dishes) {  // the twins of the held piece shine
        if (!piece->IsAlike(*held)) continue;
        // Taking away 6 undoes the shift that Grid2d adds to Target, so the glow sits exactly on
        // the cell.
        const Vec2 at = piece->GetNode()->Target + CanvasSize / 2 - Vec2{0, 6};
        painter.Fill(
            at, Shape::Box({Grid2d::Square, Grid2d::Square}, 30, Color::Hex(0xFFF6C4), Color::Hex(0xFFDB5E))
                    .WithBorder(6, Color::Hex(0xFF9A3D))
                    .WithShadow(0, 50, Color::Hex(0xFFD447, 0.9f)));
    }
}
