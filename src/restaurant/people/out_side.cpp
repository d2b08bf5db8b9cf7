/*
 * Once the game has started, each group loses the kinds that the level does not allow, and a group
 * with some left gets a timer. On its tick a random kind is taken from the pool, put at a random
 * start and sent to the point mirrored in x. From then on it moves itself at its table speed and
 * returns to the pool on arrival.
 */
#include "restaurant/people/out_side.h"

#include "art/layers.h"
#include "core/observer.h"
#include "platform/random.h"
#include "platform/world/templates.h"
#include "platform/world/time.h"
#include "restaurant/scenery/prefabs.h"
#include "tables/database_manager.h"

void OutSideManager::OnCreate() {
    RegisterListener<EventID::StartGameSuccess>({this, &OutSideManager::OnStartGameSuccess});
}

void OutSideManager::OnStartGameSuccess() {
    const auto& allowed = DataManager::Base->ZoneB.Level().OutSide;
    for (OutSideData& group : Spawns) {
        std::erase_if(group.Types,
                      [&](OutSideType type) { return std::ranges::find(allowed, type) == allowed.end(); });
        // The callback keeps a reference to the group, so Spawns must not be resized from here on.
        if (!group.Types.empty())
            ticks
                .emplace_back(TimerType::Update, group.Delay,
                              Callback<>(this, [this, &group] { Spawn(group); }))
                .RegisterTick();
    }
}

void OutSideManager::Spawn(const OutSideData& group) {
    OutSideType type = *Random::Pick(group.Types);
    Vec2 start = *Random::Pick(group.Spawns);
    auto* one = PoolManager::Spawn<OutSide>(ResourceManager::LoadOutSide(type), &Host());
    one->Host().SetPosition(start);
    // One that starts at {-12, 3} ends at {12, 3}.
    one->Set({-start.x, start.y});
}

void OutSide::OnCreate() {
    Host().Order = Layer::Standing;
    anim.Init(Host());
}

void OutSide::Set(Vec2 newEnd) {
    entity = DataManager::Base->OutSide.Dictionary.Find(type);
    end = newEnd;
    anim.Set(figure);
    anim.RandomSkin(skins + 1);
    anim.SetAnim("Move_F", true, true);
    anim.Person().Pose.Left = end.x < Host().Position().x;
    tick.RegisterTick();
}

void OutSide::Move() {
    constexpr float distance = 0.01f;  // squared: there
    Vec2 way = end - Host().Position();
    float step = entity->Speed * Time::Delta();
    // A step of 0.1 with 0.08 left lands exactly on the end. This branch also keeps a way of
    // length zero out of the division.
    Host().SetPosition(step < way.Length() ? Host().Position() + way * (step / way.Length()) : end);
    if ((end - Host().Position()).LengthSquared() > distance) return;
    PoolManager::Despawn(&Host());
}

NewCustomer::NewCustomer(OutSideType type)
    : OutSide(type, "Customer/" + std::to_string(Random::IntBelow(0, 4)), 6) {}
