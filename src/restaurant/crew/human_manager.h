#pragma once
// The roster: brings people onto the floor, knows where each kind comes in and may walk, keeps the staff of
// the map from visit to visit, hires, and says how far staff can be merged.
#include "core/game_event.h"
#include "restaurant/floor/places.h"

class Customer;
class GiftBox;
class Vehicle;
class Worker;

class HumanManager : public Component {
  public:
    HumanManager() { running = this; }
    static HumanManager* S() { return running; }  // of the running map

    // --- Filled by the scene.
    Dictionary<HumanType, SpawnHumanData> DicSpawn;
    std::vector<HumanType> FirstStaff;  // who works here when the player comes for the first time
    std::vector<Object*> GiftPlaces;    // where a box can be seen and tapped

    // --- People.
    Worker* SpawnWorker(HumanType type, const InitHumanData& init = {});
    Customer* SpawnCustomer();
    Vehicle* SpawnVehicle();
    GiftBox* SpawBox(HumanType type);
    Worker* Helper();                       // of the kind that works here
    Worker* Pet(HumanType type);            // one more, as long as a skill plays
    int HiringLevel(HumanType type) const;  // of who comes now; luck may raise it

    Object* GetRandomSpawn(HumanType type) const;
    Object* GetVisibleSpawn(HumanType type) const;  // on the screen, if there is one
    Object* GetNearestSpawn(HumanType type, Vec2 position) const;
    Object* GetFurthestSpawn(HumanType type, Vec2 position) const;
    Vec2 GetRandomWalk(Vec2 start, HumanType type) const;  // near by
    Vec2 GetStage(Vec2 start) const;  // in full sight: between the counter and the tables
    bool IsKitchen(Vec2 place) const;

    // --- Staff.
    bool BuyHuman();  // brings a box with a new member; false: there is no room for one
    // Whether two of this level can be merged. If not, says why on evtMergeHumanSuccessMax.
    bool CheckMaxLevel(int level);
    // Special staff works as one of the others. False: there is nobody for it yet; it begins as soon as
    // somebody comes.
    bool UseSpecial(int id);
    void RemoveSpecial(int id);
    bool CheckCountChat();  // true: one more may speak now
    void CheckTutorial7();  // the lesson on merging, as soon as there are two

  protected:
    void OnCreate() override;
    void OnDisable() override;

  private:
    const SpawnHumanData& Spawn(HumanType type) const { return *DicSpawn.Find(type); }
    Vec2 GiftPlace(HumanType type);  // where no other box stands
    void PutInside(Worker& worker);
    void Begin();
    void DropIdle();
    void FirstVisit();
    void LaterVisit();
    void OnOpenDish(int id);
    void OnHideChat();
    void OnVip(TypeVip type, bool here);
    void OnDragHuman();
    void OnDeselectHuman();
    void OnMergeHuman();
    void EmploySpecials();  // those that have a place, but nobody to work as
    void Collider(bool on);
    void TeachFirstStaff();
    void TutMergeHuman();

    struct Station {
        int Id, Merge;
        bool Open = false;
    };
    std::vector<Station> machines;  // in the order in which they raise the limit
    int max = 999;                  // below this level staff can be merged
    int countChat = 0;
    bool dragging = false;
    std::vector<Ref<GiftBox>> boxes;
    inline static Ref<HumanManager> running;
};

// A guest of honour has come or left.
using GameEventVip = GameEvent<TypeVip>;
inline GameEventVip evtAppearVip, evtHideVip;
