/*
 * Holds the shared registries of the running map and answers questions about them. Stats are
 * changed by one routine that adds or multiplies and then tells the listeners. People and stations
 * are searched by walking the entries with a condition, so results come in registry order and not
 * by distance or merit. The registries hold plain pointers, and a search that finds nobody gives
 * null or an empty list. Station levels are stored from 0, which is why some comparisons take 1
 * off the level they are given.
 */
#include "restaurant/floor/registries.h"

#include <algorithm>

#include "core/constant.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/random.h"
#include "restaurant/people/chef.h"
#include "restaurant/people/staff.h"
#include "restaurant/people/waiter.h"
#include "restaurant/stations/machines.h"
#include "save/datasave_manager.h"
#include "save/machines_save.h"
#include "save/staff/collection_save.h"
#include "save/staff/helper_save.h"
#include "save/staff/humans_save.h"
#include "save/staff/special_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

DictionaryStat Registry::Stats;
DictionaryHuman Registry::Humans;
DictionaryCustomer Registry::Customers;
DictionaryWorker Registry::Workers;
DictionaryWaiter Registry::Waiters;
DictionaryChef Registry::Chefs;
DictionaryStaff Registry::Staffs;
DictionaryMachine Registry::Machines;

namespace {
// The limit is checked before an entry is tested, so a limit of 0 gives an empty list. With more
// matches than the limit, the first ones in the registry win.
template <class V, class Entries, class Condition>
std::vector<V*> Collect(const Entries& entries, int limit, Condition fits) {
    std::vector<V*> found;
    for (auto& entry : entries) {
        if (std::ssize(found) >= limit) break;
        if (fits(*entry.Value)) found.push_back(entry.Value);
    }
    return found;
}
template <class V, class Entries, class Condition>
V* First(const Entries& entries, Condition fits) {
    for (auto& entry : entries)
        if (fits(*entry.Value)) return entry.Value;
    return nullptr;
}
// Compares squares to spare the root; the edge belongs to the circle, as radius 3 takes in a
// distance of 3 (9 <= 9). The values are captured by copy because the condition is used after this
// function has returned.
auto Near(Vec2 point, float radius) {
    return [=](const Component& one) {
        return (one.Host().Position() - point).LengthSquared() <= radius * radius;
    };
}
}  // namespace

// --- Stats.

void DictionaryStat::Clear() {
    // Chances are sums and start at 0; the others start at 1, which leaves a product unchanged and
    // is the base for added bonuses. The index is shifted by 1 so that None takes slot 0.
    for (Stat stat : EnumValues<Stat>())
        values[static_cast<int>(stat) + 1] = Constant::RateStat.Has(stat) ? 0 : 1;
}

void DictionaryStat::Change(const StatData& data, bool add) {
    double& value = values[static_cast<int>(data.Stat) + 1];
    bool multiplies = Constant::MulStat.Has(data.Stat);
    // A factor of 0 could never be taken back.
    if (data.Value == -1 || (multiplies && data.Value == 0)) return;
    // Adding 0.5 to 1 gives 1.5, and removing 0.5 leads back to 1; a factor of 2 turns 1.5 into 3
    // and is divided out again. Removal knows nothing of what was added, so the caller must pass
    // the same value.
    if (multiplies)
        value = add ? value * data.Value : value / data.Value;
    else
        value += add ? data.Value : -data.Value;
    // Posted after the value is stored, so listeners read the new one. Ignored values return
    // earlier and post nothing.
    PostEvent<EventID::ChangeStat>(data.Stat);
}

namespace {
// A value of -1 changes nothing.
StatData OfEquipment(int id) {
    const EquipmentEntity* row = DataManager::Base->ZoneUniverse.LevelMode().Equipment.Find(id);
    const EquipmentSave* piece = DataManager::Save->Collection->Equipment.Find(id);
    // A piece that has no row, is not in the collection or has a negative level yields the value
    // that Change ignores.
    if (!row || !piece || piece->Level < 0) return {Stat::None, -1};
    // Levels past the end of the list use its last entry: with 3 entries, level 5 reads index 2.
    return {row->Stat, row->Config[std::min(static_cast<size_t>(piece->Level), row->Config.size() - 1)]};
}
}  // namespace
void DictionaryStat::Equip(int id) {
    AddStat(OfEquipment(id));
}
void DictionaryStat::UnEquip(int id) {
    // The amount is looked up again here, so the piece must still have the level it had when it
    // was equipped for the same amount to come off.
    RemoveStat(OfEquipment(id));
}

void DictionaryStat::AddStat(const StatData& data) {
    Change(data, true);
}

void DictionaryStat::RemoveStat(const StatData& data) {
    Change(data, false);
}

// --- People.

std::vector<Human*> DictionaryHuman::Get(Vec2 point, float radius, int limit) const {
    return Collect<Human>(data, limit, Near(point, radius));
}

void DictionaryHuman::StopChat() {
    for (auto& entry : data) {
        entry.Value->Chat.ChatStop = true;
        entry.Value->Chat.Hide();
    }
}

// Lifts the ban only; what StopChat has hidden is not shown again here.
void DictionaryHuman::ResumeChat() {
    for (auto& entry : data) entry.Value->Chat.ChatStop = false;
}

std::vector<ICustomer*> DictionaryCustomer::Get(Vec2 point, float radius, int limit) const {
    return Collect<ICustomer>(data, limit, [&](const ICustomer& customer) {
        return (customer.GetTransform().Position() - point).LengthSquared() <= radius * radius;
    });
}

std::vector<ICustomer*> DictionaryCustomer::Get(bool isInside, int limit) const {
    return Collect<ICustomer>(data, limit, [&](const ICustomer& customer) {
        // The role does not know about places, so the guest is cast across to Human. A customer
        // that is no Human would throw std::bad_cast.
        return dynamic_cast<const Human&>(customer).Cl.IsInside() == isInside;
    });
}

// --- Workers.

template <class V>
bool ADictionaryWorker<V>::IsFree(const V& worker) const {
    const auto& data = worker.Worker::WorkerData;
    // Waiting alone is not enough: a worker who gets no jobs or whose Ai is disabled is passed
    // over as well.
    return data.Status == WorkerStatus::Wait && data.Listener && worker.Ai.IsEnable();
}

template <class V>
V* ADictionaryWorker<V>::GetFree() const {
    V* free = nullptr;
    for (auto& entry : this->data) {
        if (!IsFree(*entry.Value)) continue;
        if (entry.Value->Save->Special != -1) return entry.Value;
        // An ordinary worker is only remembered, since a special one may still follow. With a free
        // ordinary worker first and a free special one third, the third is returned.
        if (!free) free = entry.Value;
    }
    return free;
}

template <class V>
std::vector<V*> ADictionaryWorker<V>::Get(Vec2 point, float radius, int limit) const {
    return Collect<V>(this->data, limit, Near(point, radius));
}

template <class V>
std::pair<V*, V*> ADictionaryWorker<V>::FindSameLevel() const {
    std::vector<V*> all = this->Values();
    std::erase_if(all, [](const V* worker) { return worker->Save->Helper; });
    // Compares each pair once, by level alone. Levels 1, 2, 3, 2 give the second and the fourth
    // worker.
    for (size_t i = 0; i < all.size(); i++)
        for (size_t j = i + 1; j < all.size(); j++)
            if (all[i]->Save->Level == all[j]->Save->Level) return {all[i], all[j]};
    return {};
}

template <class V>
std::vector<V*> ADictionaryWorker<V>::GetNormal() const {
    // The registry's own count as the limit means that nobody is cut off.
    return Collect<V>(this->data, this->Count(),
                      [](const V& worker) { return !worker.Save->Helper && worker.Save->Special == -1; });
}

template <class V>
V* ADictionaryWorker<V>::GetRandomNormal() const {
    std::vector<V*> normal = GetNormal();
    // The pick points into this vector, so it is read before the vector goes away. Without a pick
    // the result is null.
    V** picked = Random::Pick(normal);
    return picked ? *picked : nullptr;
}

template <class V>
void ADictionaryWorker<V>::Recruit(HumanType type, int level) {
    HumansSave& saves = *DataManager::Save->Human;
    // The stored level never falls: with 3 stored, a call with 2 ends here and touches neither the
    // workers nor the save.
    if (int* known = saves.Level.Find(type); known && *known >= level) return;
    saves.SetLevel(type, level);
    for (V* worker : this->Values())
        if (worker->Data.Type == type) worker->Level.Recruit(level);
    saves.Save();
}

template <class V>
void ADictionaryWorker<V>::Collider(bool on) {
    for (auto& entry : this->data) entry.Value->Cl.Enable(on);
}

template <class V>
void ADictionaryWorker<V>::ForceDestroy() {
    for (V* worker : this->Values()) worker->ForceDestroy();
}

// The bodies of the template stand in this source file, so a further kind of worker needs its own
// line here or its users will not link.
template class ADictionaryWorker<Worker>;
template class ADictionaryWorker<Waiter>;
template class ADictionaryWorker<Chef>;
template class ADictionaryWorker<Staff>;

Worker* DictionaryWorker::GetEvolution(int id) const {
    return First<Worker>(
        data, [&](const Worker& worker) { return !worker.Save->Helper && worker.Save->Special == id; });
}

Worker* DictionaryWorker::IsExistSpecial(int id) const {
    return First<Worker>(data, [&](const Worker& worker) { return worker.Save->Special == id; });
}

// Only the first worker found with this id is asked. No such worker, no playable skill and a skill
// at rest all give null.
BaseSkill* DictionaryWorker::IsSpecialPlaying(int id) const {
    Worker* worker = IsExistSpecial(id);
    BaseSkill* skill = worker ? worker->Playable() : nullptr;
    return skill && skill->Playing ? skill : nullptr;
}

Worker* DictionaryWorker::FindCanPlay() const {
    return First<Worker>(data, [](const Worker& worker) {
        return worker.Save->Special != -1 && worker.Playable() && worker.Playable()->CanPlay();
    });
}

// --- Stations.

namespace {
// std::invoke lets callers pass a member function such as IsMaxLevel as well as a lambda.
template <class Condition>
int CountStations(const DictionaryMachine& stations, Condition fits) {
    return static_cast<int>(std::ranges::count_if(
        stations.Values(), [&](Machines* station) { return std::invoke(fits, *station); }));
}
// A station without a save counts as level 0, the same as one that was never upgraded.
int LevelOf(const Machines& station) {
    return station.Save() ? station.Save()->Level : 0;
}
}  // namespace

void DictionaryMachine::Set() {
    for (Machines* station : Values()) station->Set();
}

bool DictionaryMachine::CheckAllLevelMax() const {
    // Without the first test an empty registry would pass, as 0 equals 0.
    return Count() > 0 && CountStations(*this, &Machines::IsMaxLevel) == Count();
}

void DictionaryMachine::Profit(float by) {
    for (auto& entry : data) entry.Value->Data.IncreaseProfit(by);
}
void DictionaryMachine::Profit(int id, float by) {
    if (Machines* station = Get(id)) station->Data.IncreaseProfit(by);
}
// Divides the time: 6 seconds with a factor of 2 become 3. An id without a station is ignored.
void DictionaryMachine::CookingTime(int id, float by) {
    if (Machines* station = Get(id)) station->Data.DecreaseCookingTime(by);
}
void DictionaryMachine::Upgrade(int id, float by) {
    if (Machines* station = Get(id)) station->Data.DecreaseUpgrade(by);
}

double DictionaryMachine::AllCurrency() const {
    double sum = 0;
    for (auto& entry : data) {
        if (!entry.Value->Save() || !entry.Value->Save()->IsOpen) continue;
        // The stored price may predate the latest level or stat, so it is renewed before it is
        // summed.
        entry.Value->Data.UpdatePrice();
        sum += entry.Value->Data.Dish.Price;
    }
    return sum;
}

double DictionaryMachine::AllCurrencyUpgrade() const {
    double sum = 0;
    for (auto& entry : data)
        if (entry.Value->Save() && entry.Value->Save()->IsOpen) sum += entry.Value->Data.GetUpgrade();
    return sum;
}

bool DictionaryMachine::CheckTutShop() const {
    Machines* soda = Get(static_cast<int>(DishType::Soda));
    return !Tutorials::S().IsComplete(Lesson::Shop) && soda &&
           LevelOf(*soda) >= DataManager::Live->GameConfig.TutorialShop;
}
bool DictionaryMachine::CheckTutBooster() const {
    return AnyLevel(Lesson::Boost, DataManager::Live->GameConfig.TutorialBooster);
}
bool DictionaryMachine::CheckTutCreative() const {
    return AnyLevel(Lesson::MergeBoard, DataManager::Live->GameConfig.TutCreative);
}
// Compares the stored level directly, without taking 1 off. A completed lesson ends the check
// before any station is counted.
bool DictionaryMachine::AnyLevel(int tutorial, int level) const {
    return !Tutorials::S().IsComplete(tutorial) &&
           CountStations(*this, [&](Machines& station) { return LevelOf(station) >= level; }) > 0;
}

bool DictionaryMachine::CheckAllMachine(int level) const {
    return CheckCountMachineUpdateTo(level) == Count();
}
// For level 25 a stored level of 24 is enough.
int DictionaryMachine::CheckCountMachineUpdateTo(int level) const {
    return CountStations(*this, [&](Machines& station) { return LevelOf(station) >= level - 1; });
}
// A station without a save can be the answer from level 2 on, since its 0 is then below level - 1.
int DictionaryMachine::CheckIdMachineLevelLess(int level) const {
    for (auto& entry : data)
        if (LevelOf(*entry.Value) < level - 1) return entry.Key;
    return 0;
}
// True when every station has a save, and also when there are no stations.
bool DictionaryMachine::CheckIfMachineNull() const {
    return CountStations(*this, [](Machines& station) { return station.Save() != nullptr; }) == Count();
}
