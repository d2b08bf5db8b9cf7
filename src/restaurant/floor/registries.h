#pragma once
// Where the people and stations of the running map find each other, and the channels on which they tell what
// happens to one of them. They are empty when there is none.
#include "core/channels.h"
#include "core/so_dictionary.h"
#include "restaurant/floor/records.h"

class BaseSkill;
class Chef;
class GiftBox;
class Human;
class Machines;
class Staff;
class Waiter;
class Worker;
struct HelperData;

// The value of every stat: 1 and the bonuses added, the product of the factors of Constant::MulStat, or for
// the chances of Constant::RateStat their sum.
class DictionaryStat {
  public:
    DictionaryStat() { Clear(); }
    void Clear();  // without any bonus
    float Get(Stat stat) const {
        return static_cast<float>(values[static_cast<size_t>(static_cast<int>(stat) + 1)]);
    }
    float operator[](Stat stat) const { return Get(stat); }

    // Tells ChangeStat. What was added is taken back by the same value.
    void AddStat(const StatData& data);
    void RemoveStat(const StatData& data);
    void Equip(int id);  // the bonus that a piece of equipment has at its level
    void UnEquip(int id);

  private:
    void Change(const StatData& data, bool add);
    double values[EnumCount<Stat>];  // from None on; a float would not come back to where it was
};

class DictionaryHuman : public SODictionary<std::string, Human*> {
  public:
    std::vector<Human*> Get(Vec2 point, float radius, int limit) const;
    using SODictionary::Get;
    void StopChat();  // nobody speaks any more
    void ResumeChat();
};

class DictionaryCustomer : public SODictionary<std::string, ICustomer*> {
  public:
    std::vector<ICustomer*> Get(Vec2 point, float radius, int limit) const;
    std::vector<ICustomer*> Get(bool isInside, int limit) const;  // the restaurant
    using SODictionary::Get;
};

// Workers of a kind.
template <class V>
class ADictionaryWorker : public SODictionary<std::string, V*> {
  public:
    using SODictionary<std::string, V*>::Get;

    // Who gets the next job: special staff first. Null: all are busy.
    virtual V* GetFree() const;
    bool IsFree(const V& worker) const;
    V* Get(int index) const { return this->GetIndex(index); }
    std::vector<V*> Get(Vec2 point, float radius, int limit) const;
    std::pair<V*, V*> FindSameLevel() const;  // two that can be merged, or nulls
    std::vector<V*> GetNormal() const;        // neither hired helpers nor special staff
    V* GetRandomNormal() const;
    // From now on all of this kind have at least this level.
    void Recruit(HumanType type, int level);
    void Collider(bool on);  // whether they can be touched
    void ForceDestroy();
};
using DictionaryWaiter = ADictionaryWorker<Waiter>;
using DictionaryChef = ADictionaryWorker<Chef>;
using DictionaryStaff = ADictionaryWorker<Staff>;

class DictionaryWorker : public ADictionaryWorker<Worker> {
  public:
    Worker* GetEvolution(int id) const;    // with this special staff; no helper
    Worker* IsExistSpecial(int id) const;  // the same, or a helper
    BaseSkill* IsSpecialPlaying(int id) const;
    Worker* FindCanPlay() const;  // whose skill can be played now
};

// Stations, by dish. Levels given here are those that players see.
class DictionaryMachine : public SODictionary<int, Machines*> {
  public:
    void Set();  // all of them, when the game starts
    bool CheckAllLevelMax() const;
    void Profit(float by);
    void Profit(int id, float by);
    void CookingTime(int id, float by);
    void Upgrade(int id, float by);
    double AllCurrency() const;  // what a dish of every open station brings together
    double AllCurrencyUpgrade() const;
    // Whether these lessons are due.
    bool CheckTutShop() const;
    bool CheckTutBooster() const;
    bool CheckTutCreative() const;
    bool CheckAllMachine(int level) const;
    int CheckCountMachineUpdateTo(int level) const;
    int CheckIdMachineLevelLess(int level) const;  // the first one's dish, or 0
    bool CheckIfMachineNull() const;

  private:
    bool AnyLevel(int tutorial, int level) const;
};

namespace Registry {
extern DictionaryStat Stats;
extern DictionaryHuman Humans;
extern DictionaryCustomer Customers;
extern DictionaryWorker Workers;
extern DictionaryWaiter Waiters;
extern DictionaryChef Chefs;
extern DictionaryStaff Staffs;
extern DictionaryMachine Machines;
}  // namespace Registry

// --- Channels.

using GameEventHuman = GameEvent<Human*>;
using GameEventHumanType = GameEvent<HumanType>;
using GameEventConditionMerge = GameEvent<const ConditionMergeHumanData&>;
using GameEventMachine = GameEvent<const MachineData&>;
using GameEventHelperData = GameEvent<const HelperData&>;
using GameEventGiftBox = GameEvent<GiftBox*>;

inline GameEventHuman evtSelectHuman;        // touched
inline GameEventHuman evtDragHuman;          // once per drag
inline GameEventHuman evtDeselectHuman;      // dropped, wherever
inline GameEventHuman evtMergeHumanSuccess;  // who has risen
inline GameEventHumanType evtBuyHumanSuccess;
inline GameEventHumanType evtIncreaseSlotHuman;
inline GameEventConditionMerge evtMergeHumanSuccessMax;  // refused
inline GameEventMachine evtUpgradeMachine;
inline GameEventHelperData evtHelper, evtUnHelper;  // hired, left
inline GameEventGiftBox evtGiftBox;
inline GameEvent<int> evtOpenMachine;  // a cooking spot of this dish's station has opened
inline GameEvent<> evtHideChat;        // a speech bubble has gone
