/*
 * Fills the restaurant with people and keeps the rules for hiring, merging and talking. Begin
 * makes the first staff or restores the stored one with its boxes; from then on BuyHuman adds
 * boxes, which become workers when opened. The stations, sorted by the level they allow, set how
 * far a merge may go, and each opened dish can raise that limit. Specials are placed again after a
 * box is opened or a merge is done, because either may change who can carry them.
 */
#include "restaurant/crew/human_manager.h"

#include <algorithm>

#include "app/services/analytics/analytics.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "core/utils.h"
#include "platform/devices/store.h"
#include "platform/drawing/visual.h"
#include "platform/random.h"
#include "platform/resource_manager.h"
#include "platform/screen/terms.h"
#include "platform/world/templates.h"
#include "platform/world/time.h"
#include "platform/world/walk.h"
#include "restaurant/crew/gift_box.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/chef.h"
#include "restaurant/people/customer.h"
#include "restaurant/people/staff.h"
#include "restaurant/people/vehicle.h"
#include "restaurant/people/waiter.h"
#include "restaurant/stations/machines.h"
#include "save/datasave_manager.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/staff/humans_save.h"
#include "save/staff/special_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
// The kinds that are hired and stored; guests and cars are not among them.
constexpr std::array WorkerTypes{HumanType::Staff, HumanType::Chef, HumanType::Waiter};

// The template must carry a T or something derived from it: Make<Worker> serves all three kinds of
// staff.
template <class T>
T* Make(const SpawnHumanData& data, Object* at) {
    Object* made = PoolManager::Spawn(data.Template);
    made->SetPosition(at->Position());
    return made->Get<T>();
}
// Squared, so limits compared with it are squared too: 0.3 means about 0.55 apart.
float DistanceTo(Vec2 position, const Object* point) {
    return (point->Position() - position).LengthSquared();
}
// Who stands here would cover the dish of a station that can still be bought.
bool HidesOffer(Vec2 position) {
    return std::ranges::any_of(Registry::Machines.Values(), [&](const Machines* station) {
        Vec2 way = station->Host().Position() - position;
        return !DataManager::Save->Machine->Get(station->Data.Dish.Id).IsOpen && std::abs(way.x) < 0.85f &&
               std::abs(way.y) < 1;
    });
}
}  // namespace

void HumanManager::OnCreate() {
    for (const auto& row : DataManager::Base->ZoneB.Level().Machine)
        machines.push_back({row.Key, row.Value.Merge});
    // The lowest level comes first, which OnOpenDish and CheckMaxLevel rely on when they look for
    // the first closed station.
    std::stable_sort(machines.begin(), machines.end(),
                     [](const Station& a, const Station& b) { return a.Merge < b.Merge; });
    // Before anything is open the limit lies one below the first station: a Merge of 5 gives 4.
    if (!machines.empty()) max = machines.front().Merge - 1;

    RegisterListener<EventID::StartGame>({this, &HumanManager::Begin});
    evtOpenMachine.AddListener({this, &HumanManager::OnOpenDish});  // also those opened on earlier days
    RegisterListener<EventID::OpenGiftBox>({this, &HumanManager::EmploySpecials});
    evtHideChat.AddListener({this, &HumanManager::OnHideChat});
    evtAppearVip.AddListener(Callback<TypeVip>(this, [this](TypeVip type) { OnVip(type, true); }));
    evtHideVip.AddListener(Callback<TypeVip>(this, [this](TypeVip type) { OnVip(type, false); }));
    evtDragHuman.AddListener({this, &HumanManager::OnDragHuman});
    evtDeselectHuman.AddListener({this, &HumanManager::OnDeselectHuman});
    evtMergeHumanSuccess.AddListener({this, &HumanManager::OnMergeHuman});

    auto& lessons = Tutorials::S();
    // Nobody can be picked up while the tip is taught; completing the lesson allows it again.
    lessons.RegisterInit(Lesson::Tip, Callback<>(this, [this] { Collider(false); }));
    for (int lesson : {Lesson::Tip, Lesson::Rexmond, Lesson::Miner})
        lessons.RegisterComplete(lesson, Callback<>(this, [this] { Collider(true); }));
}

void HumanManager::OnDisable() {
    // If this is switched off in the middle of a drag, the game would otherwise stay in slow
    // motion.
    if (dragging) Time::SetScale(1);
}

void HumanManager::Begin() {
    auto& saved = *DataManager::Save->Human;
    Store::Batch visit;  // a restaurant is entered with all its staff, or not yet
    // Goes before the count, so that kinds without work here do not pass for staff.
    DropIdle();
    // A record without any staff is treated like a first visit, or the restaurant would stand
    // empty.
    bool nobody =
        std::ranges::all_of(WorkerTypes, [&](HumanType type) { return saved.CountHuman(type) == 0; });
    if (DataManager::Save->Map.InitLevel() || nobody)
        FirstVisit();
    else
        LaterVisit();
    // Specials are merged into workers, so those have to be on the floor already.
    EmploySpecials();
    Tutorials::S().RegisterInit(Lesson::FirstStaff, {this, &HumanManager::TeachFirstStaff});
    Tutorials::S().Init(Lesson::FirstStaff);
    CheckTutorial7();
}

// Who was stored for another kind of restaurant, say a chef where there is no counter, has no work here.
void HumanManager::DropIdle() {
    auto& saved = *DataManager::Save->Human;
    const auto& works = DataManager::Base->ZoneB.Level().Buy;
    // A weight of 0 or less in Buy means that the kind is not hired on this level; its people,
    // slots and boxes all go.
    for (HumanType type : WorkerTypes)
        if (works[static_cast<size_t>(type)] <= 0) {
            saved.Dictionary[type].Clear();
            saved.Slot[type] = saved.GiftBox[type] = 0;
        }
}

void HumanManager::FirstVisit() {
    for (HumanType type : FirstStaff) PutInside(*SpawnWorker(type));
    auto& saved = *DataManager::Save->Human;
    // The slots are counted from the registries, so the first staff must have been spawned before.
    // Each kind begins with just as many slots as it has people.
    saved.SetSlot(HumanType::Staff, Registry::Staffs.Count());
    saved.SetSlot(HumanType::Chef, Registry::Chefs.Count());
    saved.SetSlot(HumanType::Waiter, Registry::Waiters.Count());
    saved.Save();
    Analytics::Log(FirebaseTracking::start_level{Analytics::Level('_')});
}

void HumanManager::LaterVisit() {
    auto& saved = *DataManager::Save->Human;
    saved.Synchronized(*DataManager::Save->Special);  // a damaged record may have lost one side of it
    for (HumanType type : saved.Dictionary.Keys())
        for (const std::string& identity : saved.Dictionary[type].Keys())
            PutInside(*SpawnWorker(type, {identity}));
    // SpawBox leaves the stored number alone; BuyHuman raises it itself. Three stored boxes thus
    // come back as three.
    for (const auto& box : saved.GiftBox)
        for (int i = 0; i < box.Value; i++) SpawBox(box.Key);
}

// --- People.

Worker* HumanManager::SpawnWorker(HumanType type, const InitHumanData& init) {
    // LaterVisit passes a stored identity in init; the calls that hire pass none.
    auto* worker = Make<Worker>(Spawn(type), GetRandomSpawn(type));
    worker->Set(init);
    return worker;
}

Customer* HumanManager::SpawnCustomer() {
    SpawnHumanData& data = *DicSpawn.Find(HumanType::Customer);
    auto* customer = Make<Customer>(data, data.OrderParent());
    customer->Set();
    return customer;
}

Vehicle* HumanManager::SpawnVehicle() {
    const SpawnHumanData& data = Spawn(HumanType::Car);
    // Cars start at the first point, not at a random one.
    auto* vehicle = Make<Vehicle>(data, data.Parents.front());
    vehicle->Set();
    return vehicle;
}

GiftBox* HumanManager::SpawBox(HumanType type) {
    auto* box = PoolManager::Spawn<GiftBox>(ResourceManager::LoadGameObject("Prefabs/GiftBox"));
    // The place is chosen before the box joins the list, so that it does not find its own place
    // taken.
    box->Host().SetPosition(GiftPlace(type));
    boxes.emplace_back(box);
    // Last, since Set may start a lesson that moves the box or points at it.
    box->Set(type);
    return box;
}

// Takes the first free place, or without any places a spawn point in view. When all are taken,
// boxes pile up with a shift for each full round: with 3 places and 7 boxes standing, the next
// goes to index 7 % 3 = 1, shifted by 7 / 3 = 2 steps, (0.9, 0.24).
Vec2 HumanManager::GiftPlace(HumanType type) {
    // The Refs of opened boxes are empty by now; dropping them frees their places.
    std::erase_if(boxes, [](const Ref<GiftBox>& box) { return !box; });
    if (GiftPlaces.empty()) return GetVisibleSpawn(type)->Position();
    for (Object* place : GiftPlaces)
        if (std::ranges::none_of(boxes, [&](const Ref<GiftBox>& box) {
                return DistanceTo(box->Host().Position(), place) < 0.3f;
            }))
            return place->Position();
    // All are taken: a heap.
    return GiftPlaces[boxes.size() % GiftPlaces.size()]->Position() +
           Vec2{0.45f, 0.12f} * static_cast<float>(boxes.size() / GiftPlaces.size());
}

// Who works here already does not come in from the street.
void HumanManager::PutInside(Worker& worker) {
    const Rect& area = Spawn(worker.Data.Type).Walk;
    // A kind without an area to walk in stays at its spawn point.
    if (area.w <= 0) return;
    // Random across the width at mid height; GetRandomWalk then finds a free spot near it.
    Vec2 anywhere{static_cast<float>(Random::Number(area.x, area.x + area.w)), area.Centre().y};
    worker.TelePort(GetRandomWalk(anywhere, worker.Data.Type));
}

Worker* HumanManager::Helper() {
    // Where nobody of the all-round staff works, the helper has to be a chef.
    return SpawnWorker(Registry::Staffs.Count() == 0 ? HumanType::Chef : HumanType::Staff);
}

Worker* HumanManager::Pet(HumanType type) {
    return SpawnWorker(type);
}

int HumanManager::HiringLevel(HumanType type) const {
    // Drawn anew at each call, so ask once and keep the answer. A stored level of 2 with a bonus
    // of 1 gives 3 when lucky, else 2.
    bool lucky = Random::Uniform() < Registry::Stats[Stat::SpawnHighLevel];
    return DataManager::Save->Human->Level[type] + (lucky ? DataManager::Live->GameConfig.SpawnHighLevel : 0);
}

Object* HumanManager::GetRandomSpawn(HumanType type) const {
    // The kind needs at least one spawn point, as the pick is used unchecked; the nearest and
    // furthest searches need the same.
    return *Random::Pick(Spawn(type).Parents);
}

Object* HumanManager::GetVisibleSpawn(HumanType type) const {
    Object* const* seen =
        Random::PickIf(Spawn(type).Parents, [](Object* point) { return Camera::Sees(point->Position()); });
    // With no point in view any will do.
    return seen ? *seen : GetRandomSpawn(type);
}

Object* HumanManager::GetNearestSpawn(HumanType type, Vec2 position) const {
    return *std::ranges::min_element(Spawn(type).Parents, {},
                                     [&](Object* point) { return DistanceTo(position, point); });
}

Object* HumanManager::GetFurthestSpawn(HumanType type, Vec2 position) const {
    // The sign turns the search for the smallest into one for the largest distance.
    return *std::ranges::min_element(Spawn(type).Parents, {},
                                     [&](Object* point) { return -DistanceTo(position, point); });
}

// Searches near start in up to two rounds: first for a free point that also leaves the dishes on
// offer in view, then for a merely free one. If that fails too, the result is still clamped into
// the area of this kind.
Vec2 HumanManager::GetRandomWalk(Vec2 start, HumanType type) const {
    const Rect& area = Spawn(type).Walk;
    std::vector<Vec2> others;  // where everybody else will stand
    // Goals count, not present places, since the others are still walking. A goal equal to start
    // is taken for the asker's own and does not block him.
    for (const auto& worker : Registry::Workers)
        if (Vec2 goal = worker.Value->Move.Goal(); !(goal == start)) others.push_back(goal);
    auto taken = [&](Vec2 point) {
        // A squared limit again: about 1.14 apart.
        return std::ranges::any_of(others, [&](Vec2 goal) { return (goal - point).LengthSquared() < 1.3f; });
    };
    const auto inside = [&](Vec2 point) {
        return Vec2{std::clamp(point.x, area.x, area.x + area.w),
                    std::clamp(point.y, area.y, area.y + area.h)};
    };
    // Clamped after the goals are gathered, because they are compared with start as it was given.
    start = inside(start);
    std::optional<Vec2> found;
    auto search = [&](bool anywhere) {
        return Utils::GetRandomPosition(start, 2.5f, [&](Vec2 point) {
            bool free = area.Contains(point) && !taken(point) && (anywhere || !HidesOffer(point));
            // Keeps the answer for the last point tried, which tells a real find from a search
            // that ran out. The point must also have floor within 0.1.
            return found = free ? Floor::Nearest(point, 0.1f) : std::nullopt;
        });
    };
    Vec2 place = search(false);
    return found ? place : inside(search(true));  // where all is taken, at least not behind the counter
}

Vec2 HumanManager::GetStage(Vec2 start) const {
    constexpr float middle = 0.4f, sight = 2.9f;  // further aside stand the buttons
    // Who already stands in view on the guests' floor stays there. Others are drawn to the middle:
    // x = 5 becomes 0.4 before the search for a free spot.
    if (Spawn(HumanType::Customer).Walk.Contains(start) && std::abs(start.x) < sight) return start;
    return GetRandomWalk({std::clamp(start.x, -middle, middle), start.y}, HumanType::Customer);
}

bool HumanManager::IsKitchen(Vec2 place) const {
    const Rect& floor = Spawn(HumanType::Customer).Walk;
    // The kitchen begins where the guests' floor ends: a floor from y = 2 with height 6 ends at 8,
    // so 8.5 is kitchen and 8 is not.
    return place.y > floor.y + floor.h;
}

// --- Staff.

bool HumanManager::BuyHuman() {
    auto& saved = *DataManager::Save->Human;
    // A copy, since full kinds are struck out of it. The index is the value of HumanType: weights
    // 3, 1, 1 with the first kind full become 0, 1, 1, an even chance for the other two.
    std::vector<float> weights = DataManager::Base->ZoneB.Level().Buy;
    for (size_t i = 0; i < weights.size(); i++)
        if (saved.CheckFull(static_cast<HumanType>(i))) weights[i] = 0;
    // Refuses before anything is spawned or stored. It also keeps the draw below from getting
    // weights that are all zero.
    if (std::ranges::all_of(weights, [](float weight) { return weight <= 0; })) return false;
    auto type = static_cast<HumanType>(MathExtension::RandomIndexRate(weights));
    SpawBox(type);
    saved.IncreaGiftBox(type);
    saved.Save();
    // Raised when the box stands and is saved, so that listeners find the new state.
    evtBuyHumanSuccess.Raise(type);
    return true;
}

void HumanManager::OnOpenDish(int id) {
    for (Station& station : machines)
        if (station.Id == id) station.Open = true;
    // The limit follows the unbroken run of open stations from the lowest up. With levels 3, 5 and
    // 8, of which 3 and 8 are open, it stops at the closed 5 and max is 3.
    for (const Station& station : machines) {
        if (!station.Open) break;
        max = std::max(max, station.Merge);
    }
}

// Tells whether two of this level may merge; with max 5, level 4 may and level 5 may not. A
// refusal also raises an event with the first closed station, or -1 when all are open, so call it
// for a real attempt and not as a mere query.
bool HumanManager::CheckMaxLevel(int level) {
    if (level < max) return true;
    auto closed = std::ranges::find(machines, false, &Station::Open);
    evtMergeHumanSuccessMax.Raise({closed == machines.end() ? -1 : closed->Id, level});
    return false;
}

bool HumanManager::UseSpecial(int id) {
    Worker* chosen = nullptr;
    // With all-round staff present the special goes to one of them; otherwise a chef and a waiter
    // compete.
    if (Registry::Staffs.Count() > 0) {
        chosen = Registry::Staffs.GetRandomNormal();
    } else {
        Worker *chef = Registry::Chefs.GetRandomNormal(), *waiter = Registry::Waiters.GetRandomNormal();
        // Special is the waiter's share: at 0.3 the chef is chosen in about 7 of 10 cases. If one
        // of the two is missing, the other is taken.
        bool cooks = Random::Uniform() > DataManager::Base->ZoneB.Level().Special;
        chosen = (cooks && chef) || !waiter ? chef : waiter;
    }
    if (chosen) chosen->Evolution(id);
    // False when there was no ordinary worker to take him; the next EmploySpecials tries again.
    return chosen != nullptr;
}

void HumanManager::EmploySpecials() {
    // A slot of -1 is empty, and a special who is already merged into somebody is passed over, so
    // repeated calls do no harm.
    for (const auto& slot : DataManager::Save->Special->Rend)
        if (slot.Value != -1 && !Registry::Workers.GetEvolution(slot.Value)) UseSpecial(slot.Value);
}

void HumanManager::RemoveSpecial(int id) {
    if (Worker* worker = Registry::Workers.GetEvolution(id)) worker->UnEvolution();
}

bool HumanManager::CheckCountChat() {
    // A true answer also takes one of the places, which the closing bubble gives back through
    // evtHideChat. Ask when a line is about to be shown.
    if (countChat >= DataManager::Base->ZoneB.Level().CountChat) return false;
    countChat++;
    return true;
}

void HumanManager::OnHideChat() {
    // A merge sets the count to 0 while bubbles may still be open; their later closing must not
    // take it below that.
    countChat = std::max(countChat - 1, 0);
}

void HumanManager::OnDragHuman() {
    dragging = true;
    // The game runs at a fifth of its speed while a worker is held, until OnDeselectHuman or
    // OnDisable restores it.
    Time::SetScale(0.2f);
    Tutorials::S().UI().ShowLock(LockType::Black);
}

void HumanManager::OnDeselectHuman() {
    // A worker may be let go without having been dragged; then neither time nor the lock is
    // touched.
    if (!std::exchange(dragging, false)) return;
    Time::SetScale(1);
    // The lesson on merging keeps its dark lock after a drag that did not end in a merge.
    Tutorials::S().UI().ShowLock(Tutorials::S().Current() == Lesson::Merge ? LockType::Black
                                                                           : LockType::None);
}

void HumanManager::OnMergeHuman() {
    Tutorials::S().Next(Lesson::Merge, {1});
    countChat = 0;
    // A merge changes who is on the floor, so a special left without a worker is given a new one.
    EmploySpecials();
}

void HumanManager::Collider(bool on) {
    Registry::Workers.Collider(on);
}

// --- Lessons.

// While the lesson on the first guest of a kind waits, nobody can be picked up.
void HumanManager::OnVip(TypeVip type, bool here) {
    // 0 stands for a guest without a lesson, for whom nothing is blocked.
    int lesson = type == TypeVip::Rexmond ? Lesson::Rexmond : type == TypeVip::Miner ? Lesson::Miner : 0;
    if (lesson && !Tutorials::S().IsComplete(lesson)) Collider(!here);
}

void HumanManager::TeachFirstStaff() {
    // The lesson starts from a single worker, so whoever Begin has placed among the staff makes
    // way for a new one.
    Registry::Staffs.ForceDestroy();
    SpawnWorker(HumanType::Staff);
    // After the spawn, so that the new worker is covered too.
    Collider(false);
}

void HumanManager::CheckTutorial7() {
    // Exactly two, as the lesson drags one onto the other. Begin and each opened box ask again.
    if (Registry::Staffs.Count() != 2) return;
    Tutorials::S().RegisterInit(Lesson::Merge, {this, &HumanManager::TutMergeHuman});
    Tutorials::S().Init(Lesson::Merge);
}

void HumanManager::TutMergeHuman() {
    // TeachFirstStaff may have switched picking up off, and this lesson cannot be done without it.
    Collider(true);
    // Both exist, since CheckTutorial7 starts the lesson right after it has counted two.
    Object &first = Registry::Staffs.Get(0)->Host(), &second = Registry::Staffs.Get(1)->Host();
    auto& overlay = Tutorials::S().UI();
    overlay.ShowHand({.Type = HandType::Move,
                      .Parent = &first,
                      .Lift = {&first, &second},
                      .Start = &first,
                      .End = &second});
    overlay.ShowText(Terms::Translate("Tutorial/Drag to merge"));
}
