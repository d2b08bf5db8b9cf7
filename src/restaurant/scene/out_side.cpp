/*
 * Sends traffic across the street. When the game has started, the manager trims each group to the
 * types the level allows and gives every group that still has some a timer, which spawns one
 * pooled object per tick. OutSide::Set looks up the speed and starts a tick of its own; Move then
 * carries the object to its end, stops that tick and returns the object to the pool. Subclasses
 * choose their look in Set, so a reused object can look different.
 */
#include "restaurant/scene/out_side.h"

#include "core/observer.h"
#include "platform/random.h"
#include "platform/templates.h"
#include "platform/time.h"
#include "restaurant/floor/layers.h"
#include "tables/database_manager.h"

namespace {
// Compared with a squared length, so an object counts as arrived within 0.1 of its end.
constexpr float Distance = 0.01f;  // squared: there

std::string PathOf(OutSideType type) {
    return "Prefabs/OutSide/" + std::string(EnumName(type));
}
}  // namespace

void OutSideManager::OfferTemplates() {
    using enum OutSideType;
    for (auto& [type, looks] :
         std::vector<std::pair<OutSideType, std::vector<std::string>>>{{Taxi, {"🚕", "🚗", "🚙"}},
                                                                       {Bus, {"🚌"}},
                                                                       {Police, {"🚓"}},
                                                                       {Moto, {"🛵"}},
                                                                       {Boat, {"⛵", "🚤"}},
                                                                       {Dinghy, {"🛶"}},
                                                                       {BoatVN, {"🛶", "🚣", "⛵"}}})
        Template::Offer(PathOf(type), [type, looks](Object& made, auto&) { made.Add<Ride>(type, looks); });
    // The using enum above brings in an enumerator called NewCustomer, so the class needs its
    // leading colons.
    for (OutSideType type : {Customer, NewCustomer})
        Template::Offer(PathOf(type), [type](Object& made, auto&) { made.Add<::NewCustomer>(type); });
}

void OutSideManager::OnCreate() {
    RegisterListener<EventID::StartGameSuccess>({this, &OutSideManager::OnStartGameSuccess});
}

void OutSideManager::OnStartGameSuccess() {
    const auto& allowed = DataManager::Base->ZoneB.Level().OutSide;
    // Trims the stored groups themselves. The timers keep references into Spawns, so that vector
    // must not grow or be replaced once they run.
    for (OutSideData& group : Spawns) {
        std::erase_if(group.Types,
                      [&](OutSideType type) { return std::ranges::find(allowed, type) == allowed.end(); });
        if (!group.Types.empty())
            ticks
                .emplace_back(TimerType::Update, group.Delay,
                              Callback<>(this, [this, &group] { Spawn(group); }))
                .RegisterTick();
    }
}

void OutSideManager::Spawn(const OutSideData& group) {
    // Types holds something here, because empty groups get no timer; the group needs at least one
    // starting point as well.
    OutSideType type = *Random::Pick(group.Types);
    Vec2 start = *Random::Pick(group.Spawns);
    auto* one = Pool::Spawn<OutSide>(Template::Find(PathOf(type)), &Host());
    one->Host().SetPosition(start);
    // The end mirrors the start: from {-700, 300} it goes to {700, 300}. The position has to be
    // set first, since Set compares it with the end to choose the side to face.
    one->Set({-start.x, start.y});
}

void OutSide::OnCreate() {
    Host().Order = Layer::Standing;
}

void OutSide::Set(Vec2 newEnd) {
    entity = DataManager::Base->OutSide.Dictionary.Find(type);
    end = newEnd;
    Flip(end.x < Host().Position().x);
    tick.RegisterTick();
}

void OutSide::Move() {
    Vec2 way = end - Host().Position();
    float step = entity->Speed * static_cast<float>(Time::Delta());
    // With 100 to go and a step of 10 it covers a tenth of the way; with 8 to go it lands exactly
    // on the end. A way of length zero takes the second branch too, so nothing is divided by zero.
    Host().SetPosition(step < way.Length() ? Host().Position() + way * (step / way.Length()) : end);
    if ((end - Host().Position()).LengthSquared() > Distance) return;
    // Stopped before the object goes back to the pool, where it must not keep moving.
    tick.RemoveTick();
    Pool::Despawn(&Host());
}

// --- What crosses the street.

class RideVisual : public Visual {
  public:
    std::string Glyph;
    bool Left = true;  // as glyphs look by themselves
    void Draw(Painter& painter) override {
        constexpr float width = 170;
        float bounce = 1.5f * std::sin(static_cast<float>(Time::Now()) * 18);
        painter.Fill({0, -4}, Shape::Box({width * 1.25f, 22}, 11, Color::Hex(0x4A2A1A, 0.16f)));
        // The glyph looks left by itself, so it is mirrored for the way to the right.
        painter.Glyph(Glyph, {0, bounce - width * 0.36f}, width, {.Mirrored = !Left});
    }
};

void Ride::OnCreate() {
    OutSide::OnCreate();
    picture = Host().Add<RideVisual>();
}
void Ride::Set(Vec2 newEnd) {
    picture->Glyph = *Random::Pick(looks);
    OutSide::Set(newEnd);
}
void Ride::Flip(bool left) {
    picture->Left = left;
}

void NewCustomer::OnCreate() {
    OutSide::OnCreate();
    anim.Init(Host());
}
void NewCustomer::Set(Vec2 newEnd) {
    // The person is set up first, since OutSide::Set calls Flip, which writes to its pose.
    anim.Set("Customer/" + std::to_string(Random::IntBelow(0, 4)));
    anim.RandomSkin(7);
    OutSide::Set(newEnd);
    anim.SetAnim("Move_F", true, true);
}
