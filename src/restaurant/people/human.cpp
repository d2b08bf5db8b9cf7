/*
 * Moves people about the floor and keeps figure, legs and registry in step. Move stores a goal and
 * a callback, Tick follows the goal every frame and turns the figure, and on arrival the callback
 * starts the next step of the role's job. Stop and Resume freeze and continue a walk, while Cancel
 * forgets it. Set must run before a human can be found in the registry, and OnDisable takes the
 * entry out again.
 */
#include "restaurant/people/human.h"

#include "art/layers.h"
#include "core/observer.h"
#include "platform/world/templates.h"
#include "platform/world/time.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/registries.h"

Direction Facing(Vec2 offset) {
    // An offset of exactly 0 counts as left and as down, so {0, 1} gives II and {0, 0} gives III.
    if (offset.x > 0) return offset.y > 0 ? Direction::I : Direction::IV;
    return offset.y > 0 ? Direction::II : Direction::III;
}

// --- Legs.

void AIHuman::Play(bool on) {
    paused = !on;
    SetSpeed(speed);
}

void AIHuman::SetSpeed(float newSpeed) {
    speed = newSpeed;
    // A speed set during a pause is only remembered; Play(true) passes it on to the walker.
    walker->Speed = paused ? 0 : speed;
}

void AIHuman::SetDestination(Vec2 end) {
    // Dropped while the legs are off. The goal is not lost, since MoveHuman keeps it and sends it
    // again in Resume.
    if (IsEnable()) walker->GoTo(end);
}

// --- Ways.

void MoveHuman::Move(Object& newTarget, Callback<> whenThere) {
    target = &newTarget;
    end = newTarget.Position();
    Start(std::move(whenThere));
}

void MoveHuman::Move(Vec2 newEnd, Callback<> whenThere) {
    target = nullptr;
    end = newEnd;
    Start(std::move(whenThere));
}

void MoveHuman::Start(Callback<> whenThere) {
    // Replaces the callback of a walk still under way, which is then never called.
    complete = std::move(whenThere);
    underWay = true;
    Resume();
}

void MoveHuman::Cancel() {
    tick.RemoveTick();
    human.Ai.ResetPath();
    target = nullptr;
    complete = {};
    underWay = false;
}

void MoveHuman::Stop() {
    // Goal, target and callback stay as they are, so that Resume can take up the same walk.
    human.Ai.Play(false);
    tick.RemoveTick();
    wandering.Pause();
}

void MoveHuman::Resume() {
    human.Ai.Play(true);
    human.Ai.SetSpeed(human.Data.MoveSpeed);
    if (underWay) {
        human.Ai.SetDestination(end);
        tick.RegisterTick();
    }
    wandering.Resume();
}

void MoveHuman::Tick() {
    // A target that moves, such as furniture being placed anew, gets a new path only when its
    // position has changed.
    if (target && !(target->Position() == end)) {
        end = target->Position();
        human.Ai.SetDestination(end);
    }
    if (human.Ai.Walking()) {
        Vec2 way = human.Ai.DesiredVelocity();
        Direction now = human.Data.Direction;
        bool left = now == Direction::II || now == Direction::III;
        // Walking nearly straight up or down, the figure would turn round at every corner.
        bool keeps = std::abs(way.y) > 0.98f && std::abs(way.x) <= 0.1f && left == (way.y < 0);
        if (!isChange) human.Set(HumanStatus::Move, keeps ? now : Facing(way));
        return;
    }
    // The player has put the worker elsewhere.
    if ((human.Host().Position() - end).LengthSquared() > 0.01f) return human.Ai.SetDestination(end);
    // Taken out before Cancel, which empties it, and called last, because it may start the next
    // walk, which a later Cancel would wipe out.
    Callback<> there = std::move(complete);
    Cancel();
    there();
}

void MoveHuman::Idle(std::optional<Vec2> lookAt) {
    // Cancel forgets the walk, so that a later Resume does not set off again; Stop then halts the
    // legs and pauses the wandering.
    Cancel();
    Stop();
    human.Set(HumanStatus::Idle, lookAt ? Facing(*lookAt - human.Host().Position()) : human.Data.Direction);
}

Vec2 MoveHuman::Goal() const {
    return underWay ? end : human.Host().Position();
}

void MoveHuman::Walk() {
    Cancel();
    // Ends an earlier wandering, so that two routines do not send the same human to different
    // places.
    wandering.Kill();
    wandering = Routines::StartFor(&human, Wander());
}

Routine MoveHuman::Wander() {
    co_yield Seconds(0.5);
    if (auto* roster = HumanManager::S())
        Move(roster->GetRandomWalk(human.Host().Position(), human.Data.Type), {this, &MoveHuman::Sleep});
}

void MoveHuman::Sleep() {
    human.Set(HumanStatus::Sleep, human.Data.Direction);
}

void MoveHuman::WakeUp() {
    // A wandering still in its half second of waiting would otherwise call Move and replace the
    // walk of a new job.
    wandering.Kill();
    if (human.Data.Status == HumanStatus::Sleep) human.Set(HumanStatus::Idle, human.Data.Direction);
}

// --- Areas.

namespace {
// A room's area is as large as the room, so that nobody passes it between two frames.
bool IsRoom(const Object& area) {
    return area.Name.starts_with("TriggerInside");
}
}  // namespace

void ColliderHuman::Init(Object& host) {
    body = host.Add<Body>();
    body->OnEnter.push_back({this, &ColliderHuman::OnEnter});
    body->OnLeave.push_back({this, &ColliderHuman::OnLeave});
}

void ColliderHuman::RegisterTrigger(const std::string& name, Callback<> action) {
    RemoveTrigger(name, action);
    triggers.emplace_back(name, std::move(action));
}

void ColliderHuman::RemoveTrigger(const std::string& name, const Callback<>& action) {
    std::erase(triggers, std::pair(name, action));
}

void ColliderHuman::OnEnter(Object& area) {
    // Goes through a copy, since an action may add or remove triggers. Names match by their
    // beginning, so one trigger can serve several areas.
    for (auto& [name, action] : std::vector(triggers))
        if (area.Name.starts_with(name)) action.Try();
    // Set after the actions, which therefore still see IsInside as it was before this area was
    // entered.
    if (IsRoom(area)) inside = true;
}

void ColliderHuman::OnLeave(Object& area) {
    if (IsRoom(area)) inside = false;
}

void SpeedUpHuman::Check() {
    bool fast = Registry::Stats[Stat::SpeedUp] > 1;
    human.Anim.Person().Fast = fast;
    human.Anim.Scale(fast);
}

// --- All together.

void Human::OnCreate() {
    Host().Order = Layer::Standing;
    Content = Object::New("content", &Host());
    Anim.Init(*Content);
    Canvas = Object::New("canvas", &Host());
    Canvas->Canvas = true;
    Canvas->Order = Layer::Over;
    Chat.Init(*Canvas);
    Ai.Init(Host());
    Cl.Init(Host());
}

void Human::Set(const InitHumanData& init) {
    // Comes first because it settles the identity, under which the registry files this human.
    InitData(init);
    Registry::Humans.Add(Data.Identity, this);
    Run();
    RegisterListener<EventID::ChangeStat>({this, &Human::OnChangeStat});
}

void Human::InitData(const InitHumanData& init) {
    Data.Identity = init.Identity;
    // Two may come in the same moment.
    for (int64_t moment = Time::DeviceUtc().Ticks; Data.Identity.empty(); moment++) {
        // An identity given by the caller is kept. Otherwise the ticks are counted up until the
        // name is free: if the one ending in 100 is taken, 101 is tried.
        std::string name = std::string(EnumName(Data.Type)) + "-" + std::to_string(moment);
        if (!Registry::Humans.ContainKey(name)) Data.Identity = name;
    }
    Data.Play(true);
}

void Human::Run() {
    SpeedUp.Check();
    Anim.Scale(false);
}

void Human::OnChangeStat(Stat stat) {
    if (stat == Stat::SpeedUp) SpeedUp.Check();
    if (stat == Stat::SpeedUp || stat == Stat::WorkerSpeed) ApplySpeed();
}

void Human::ApplySpeed() {
    // The derived class writes Data.MoveSpeed here; the legs get it at once, and MoveHuman reads
    // it again at each Resume.
    CalculatorSpeed();
    Ai.SetSpeed(Data.MoveSpeed);
}

void Human::Set(HumanStatus status, Direction direction) {
    // Tick calls this every frame of a walk; without the early return the animation would be set
    // anew each time.
    if (Data.Status == status && Data.Direction == direction) return;
    Data.Status = status;
    Data.Direction = direction;
    bool front = direction == Direction::III || direction == Direction::IV;
    if (status == HumanStatus::Idle) Anim.SetAnim(front ? "Idle_F" : "Idle_B", true, true);
    if (status == HumanStatus::Move) Anim.SetAnim(front ? "Move_F" : "Move_B", true, true);
    if (status == HumanStatus::Sleep) Anim.SetAnim("Sleep", true, true);
    if (status == HumanStatus::Change) Anim.SetAnim(front ? "Change_L" : "Change", false, true);
    Flip(direction);
}

void Human::Flip(Direction direction) {
    Anim.Person().Pose.Left = direction == Direction::II || direction == Direction::III;
}

void Human::Stop() {
    Ai.Enable(false);
    Anim.Play(false);
    Move.Stop();
    Data.Play(false);
}

void Human::Resume() {
    // The legs have to be on before Move.Resume, because SetDestination ignores a goal while they
    // are off.
    Ai.Enable(true);
    Anim.Play(true);
    Move.Resume();
    Data.Play(true);
}

void Human::TelePort(Vec2 position) {
    Ai.Place(position);
}

void Human::ForceDestroy() {
    PoolManager::Despawn(&Host());
}

void Human::OnDisable() {
    Registry::Humans.Remove(Data.Identity);
}
