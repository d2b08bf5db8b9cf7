#include "features/board/dish_creative_manager.h"

#include <cmath>

#include "app/art/pen.h"
#include "app/blocks/burst.h"
#include "app/services/audio_manager.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "platform/random.h"
#include "platform/screen/terms.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "save/creative_save.h"
#include "save/datasave_manager.h"
#include "save/user_save.h"
#include "tables/datalive_manager.h"

namespace {
constexpr float Pitch = 145, Square = 139;
constexpr Vec2 Corner{36, 394};  // of the first cell, on the canvas

CreativeSave& Saved() {
    return DataManager::Save->Creative;
}
bool Learnt() {
    return Tutorials::S().IsComplete(Lesson::MergeDishes);
}
}  // namespace

// --- Cells.

Vec2 DishCreativeManager::PlaceOf(Node node) {
    return Corner + Vec2{static_cast<float>(node.Y), static_cast<float>(node.X)} * Pitch +
           Vec2{Square / 2, Square / 2 + 6} - CanvasSize / 2;
}

std::optional<DishCreativeManager::Node> DishCreativeManager::NodeAt(Vec2 place) const {
    const Vec2 cell = (place + CanvasSize / 2 - Corner) / Pitch;
    const Node node{static_cast<int>(std::floor(cell.y)), static_cast<int>(std::floor(cell.x))};
    const bool inside = node.X >= 0 && node.X < Side && node.Y >= 0 && node.Y < Side;
    return inside ? std::optional(node) : std::nullopt;
}

std::optional<DishCreativeManager::Node> DishCreativeManager::Available() const {
    for (int x = 0; x < Side; x++)
        for (int y = 0; y < Side; y++)
            if (!nodes[static_cast<size_t>(x)][static_cast<size_t>(y)]) return Node{x, y};
    return std::nullopt;
}

std::vector<DishBase*> DishCreativeManager::Pieces() const {
    std::vector<DishBase*> pieces;
    for (const auto& row : nodes)
        for (const Ref<DishBase>& piece : row)
            if (piece) pieces.push_back(piece);
    return pieces;
}

bool DishCreativeManager::Alike(const DishBase& one, const DishBase& other) const {
    return &one != &other && one.Flavour == other.Flavour && one.Level() == other.Level();
}

// Who lets go of it a little beside its twin meant the twin.
DishBase* DishCreativeManager::TwinBelow(const DishBase& piece) const {
    DishBase* nearest = nullptr;
    float least = 0.75f * Pitch;
    for (DishBase* other : Pieces()) {
        const float away = (PlaceOf(other->node) - piece.Host().Place).Length();
        if (!Alike(piece, *other) || away >= least) continue;
        nearest = other;
        least = away;
    }
    return nearest;
}

// --- The visit begins.

void DishCreativeManager::OnCreate() {
    Host().Size = CanvasSize;
    for (auto flavour : EnumValues<DishCreativeType>())
        for (const std::string& identity : Saved().Dictionary[flavour].Keys()) {
            const DishSave& stored = Saved().GetDish(flavour, identity);
            Node node{stored.NodeX, stored.NodeY};
            const bool fits = node.X >= 0 && node.X < Side && node.Y >= 0 && node.Y < Side && !At(node);
            if (!fits) node = Available().value_or(Node{});
            if (node.X >= 0) Put(flavour, identity, node);
        }
    auto& lessons = Tutorials::S();
    lessons.RegisterInit(Lesson::MergeDishes, {this, &DishCreativeManager::Clear});
    lessons.RegisterNext(Lesson::MergeDishes, 2, {this, &DishCreativeManager::TutMergeDish});
    CheckTrickMerge();
}

DishBase& DishCreativeManager::Put(DishCreativeType flavour, const std::string& identity, Node node) {
    Object* object = Object::New("piece", &Host());
    auto* piece = object->Add<DishBase>(*this, flavour, identity);
    Settle(*piece, node);
    object->Place = PlaceOf(node);
    return *piece;
}

void DishCreativeManager::Settle(DishBase& piece, Node node) {
    if (piece.node.X >= 0 && At(piece.node) == &piece) At(piece.node) = nullptr;
    piece.node = node;
    At(node) = &piece;
    piece.Save().SetNode(node.X, node.Y);
    Saved().Save();
}

void DishCreativeManager::Clear() {
    Store::Batch all;
    for (DishBase* piece : Pieces()) Remove(*piece);
}

void DishCreativeManager::Remove(DishBase& piece) {
    At(piece.node) = nullptr;
    Saved().DestroyDish(piece.Flavour, piece.Identity);
    Saved().Save();
    piece.Host().Destroy();
}

// --- Something new.

bool DishCreativeManager::Spawn(DishCreativeType flavour, Vec2 from) {
    // The first two are for the lesson: far enough apart to be dragged.
    const size_t before = Pieces().size();
    const std::optional<Node> node = Learnt()     ? Available()
                                     : before < 2 ? std::optional(Node{2, before ? 5 : 1})
                                                  : std::nullopt;
    if (!node || At(*node)) return false;
    Store::Batch both;
    const std::string name(EnumName(flavour));
    std::string identity;
    do {
        identity = name + "-" + std::to_string(Random::IntBelow(0, 1'000'000'000));
    } while (Saved().Dictionary[flavour].Has(identity));
    Put(flavour, identity, *node).Leap(from);
    if (Learnt()) {
        UserSave& user = DataManager::Save->User;
        user.SubtractCurrency(CurrencyType::Water, 1, "BuyWater", "Spawn");
        user.Save();
    } else {
        Tutorials::S().Next(Lesson::MergeDishes, {static_cast<int>(before) + 1});
    }
    CheckTrickMerge();
    return true;
}

// --- Moving.

void DishCreativeManager::Pick(DishBase& piece) {
    held = &piece;
    Tweens::Kill(&piece.Host());  // it may still be on its way
    piece.Host().Scale = {1, 1};
    piece.Host().SetLast();
    piece.Squash();
    AudioManager::Play("Btn_Click");
    evtSelectDish.Raise(piece);
}

void DishCreativeManager::Drop(DishBase& piece) {
    held = nullptr;
    piece.pull = 0;
    if (DishBase* twin = TwinBelow(piece))
        return piece.Level() < TopLevel ? Merge(piece, *twin) : MergeMax(piece, *twin);
    const std::optional<Node> to = NodeAt(piece.Host().Place);
    if (to && Learnt()) {
        Store::Batch both;
        const Node from = piece.node;
        DishBase* target = At(*to);
        Settle(piece, *to);
        if (target && target != &piece) {
            Settle(*target, from);
            Tweens::Move(&target->Host(), PlaceOf(from), 0.2f).Ease(Ease::OutCubic).RealTime();
        }
    }
    Tweens::Move(&piece.Host(), PlaceOf(piece.node), 0.15f).Ease(Ease::OutCubic).RealTime();
}

void DishCreativeManager::Merge(DishBase& piece, DishBase& target) {
    {
        Store::Batch both;
        target.Save().SetLevel(target.Level() + 1);
        Remove(piece);
    }
    Object& risen = target.Host();
    risen.SetLast();
    Tweens::Kill(&risen);
    Tweens::Scale(&risen, {1, 1}, 0.3f).From(Vec2{0.3f, 0.3f}).Ease(Ease::OutBack).RealTime();
    Burst(Host(), ParticleRule::Confetti(), risen.Place);
    for (DishBase* other : Pieces())  // its neighbours are pleased
        if (std::abs(other->node.X - target.node.X) + std::abs(other->node.Y - target.node.Y) == 1)
            other->Squash();
    AudioManager::Play("Levelup");
    evtMergeDish.Raise(target);
    hint.Kill();
    CheckTrickMerge();
    Tutorials::S().Next(Lesson::MergeDishes, {3});
    Tutorials::S().Init(Lesson::CreateDish);
}

void DishCreativeManager::MergeMax(DishBase& piece, DishBase& target) {
    const DishCreativeType flavour = piece.Flavour;
    const Vec2 at = target.Host().Place;
    {
        Store::Batch all;
        Remove(target);
        Remove(piece);
        Saved().IncreaseCurrency(flavour, 1);
        Saved().Save();
    }
    Burst(Host(), ParticleRule::Confetti(), at);
    AudioManager::Play("NewDish");
    evtMergeMax.Raise(flavour, at + CanvasSize / 2);
}

// --- Who could be merged.

void DishCreativeManager::CheckTrickMerge() {
    if (hint.Alive()) return;
    const std::vector<DishBase*> pieces = Pieces();
    for (size_t i = 0; i < pieces.size(); i++)
        for (size_t j = i + 1; j < pieces.size(); j++)
            if (Alike(*pieces[i], *pieces[j])) {
                hint = Routines::StartFor(this, HighLight(pieces[i], pieces[j]), Segment::Real);
                return;
            }
}

Routine DishCreativeManager::HighLight(Ref<DishBase> one, Ref<DishBase> other) {
    co_yield Seconds(Learnt() ? DataManager::Live->GameConfig.TimeShowTrickMerge : 0.05);
    while (one && other && Alike(*one, *other)) {
        co_yield Seconds(1);
        for (const Ref<DishBase>& piece : {one, other})
            if (piece && piece != held)
                Tweens::Scale(&piece->Host(), {1.2f, 1.2f}, 0.4f)
                    .Ease(Ease::InOutSine)
                    .Loops(2, true)
                    .RealTime();
    }
}

void DishCreativeManager::TutMergeDish() {
    const std::vector<DishBase*> pieces = Pieces();
    if (pieces.size() != 2) return;
    Object *from = &pieces[0]->Host(), *to = &pieces[1]->Host();
    TutorialOverlay& overlay = Tutorials::S().UI();
    overlay.ShowHand({.Type = HandType::Move, .Parent = from, .Lift = {from, to}, .Start = from, .End = to});
    overlay.ShowText(Terms::Translate("Tutorial/Drag to merge dish"), to);
}

// --- The tray.

void DishCreativeManager::Draw(Painter& painter) {
    Painter::Scope corner(painter, CanvasSize / -2);
    painter.Cached("merge board", 0, {0, 360, 1080, 1100}, [&] {
        Pen pen(painter);
        constexpr Color wood = Color::Hex(0x8A4B28);
        pen.Box(12, 376, 1056, 1062, wood, 52);
        pen.Box(12, 372, 1056, 1050, {Color::Hex(0xF2BE82), Color::Hex(0xD58A4C)}, 52);
        pen.Box(24, 384, 1032, 1028, Color::Hex(0xA8653A), 42);
        for (int row = 0; row < Side; row++)
            for (int column = 0; column < Side; column++) {
                const Vec2 at = Corner + Vec2{static_cast<float>(column), static_cast<float>(row)} * Pitch;
                pen.Box(at.x, at.y + 5, Square, Square, Color::Hex(0xD9AE72), 30);
                pen.Box(at.x, at.y, Square, Square - 1,
                        (row + column) % 2 ? Gradient{Color::Hex(0xFFF8E8), Color::Hex(0xFFEFD2)}
                                           : Gradient{Color::Hex(0xFFEBC6), Color::Hex(0xFADDAE)},
                        30);
            }
    });
    if (!held) return;
    for (const DishBase* piece : Pieces()) {  // its twins wait for it
        if (!Alike(*piece, *held)) continue;
        const Vec2 at = PlaceOf(piece->node) + CanvasSize / 2 - Vec2{0, 6};
        painter.Fill(at, Shape::Box({Square, Square}, 30, Color::Hex(0xFFF6C4), Color::Hex(0xFFDB5E))
                             .WithBorder(6, Color::Hex(0xFF9A3D))
                             .WithShadow(0, 50, Color::Hex(0xFFD447, 0.9f)));
    }
}

// --- A piece.

class TouchDish : public Touchable {
  public:
    explicit TouchDish(DishBase& piece) : piece(piece) {}
    bool Contains(Vec2 at) const override { return Rect::Around({}, {Square, Square}).Contains(at); }
    bool PassesDrag() const override { return false; }
    void OnPress(Vec2) override { piece.tray.Pick(piece); }
    void OnDrag(Vec2 by) override { piece.Pull(by); }
    void OnRelease(Vec2) override { piece.tray.Drop(piece); }

  private:
    DishBase& piece;
};

void DishBase::OnCreate() {
    Host().Size = {Square, Square};
    Host().Add<TouchDish>(*this);
}

DishSave& DishBase::Save() const {
    return Saved().GetDish(Flavour, Identity);
}
int DishBase::Level() const {
    const DishSave* stored = Saved().Dictionary[Flavour].Find(Identity);
    return stored ? std::clamp(stored->Level, 0, DishCreativeManager::TopLevel) : 0;
}

void DishBase::Squash() {
    touched = Time::Real();
}
void DishBase::Pull(Vec2 by) {
    Host().Place = Host().Place + by;
    pull = std::clamp(pull + by.x, -60.f, 60.f);
}
void DishBase::OnFrame() {
    pull *= std::exp(-8 * Time::RealDelta());
}

void DishBase::Leap(Vec2 from) {
    const Vec2 to = Host().Place;
    Host().Place = from - CanvasSize / 2;
    Tweens::Jump(&Host(), to, 220, 1, 0.4f).RealTime().OnComplete({this, &DishBase::Squash});
    Tweens::Scale(&Host(), {1, 1}, 0.4f).From(Vec2{0.3f, 0.3f}).RealTime();
}

std::string DishBase::Says() const {
    return std::string(EnumName(Flavour)) + "_" + std::to_string(Level());
}

void DishBase::Draw(Painter& painter) {
    const auto now = static_cast<float>(Time::Real());
    const auto age = static_cast<float>(Time::Real() - touched);
    JellyPose pose;
    if (age < 0.4f) {  // 115 x 85 %, and it wobbles out
        const float swing = 0.15f * std::cos(age * 5 * Pi) * (1 - age / 0.4f);
        pose.Scale = {1 + swing, 1 - swing};
        pose.Face = JellyPose::Mood::Amazed;
    }
    const DishBase* inHand = tray.held;
    if (inHand == this) {
        pose.InHand = true;
        pose.Face = JellyPose::Mood::Amazed;
        pose.Scale = pose.Scale * 1.34f;
        pose.Lean = -pull / 3;
        pose.Hop = 16;
    } else if (inHand && tray.Alike(*this, *inHand)) {
        pose.Face = JellyPose::Mood::Amazed;
        pose.Hop = 16 * std::abs(std::sin(now * 6));
        pose.Lean = inHand->Host().Place.x < Host().Place.x ? -8.f : 8.f;
    }
    DrawJelly(painter, Flavour, Level(), pose);
}
