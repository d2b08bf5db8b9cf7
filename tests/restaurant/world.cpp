#include "restaurant/world.h"

#include "core/observer.h"
#include "platform/clips.h"
#include "platform/engine.h"
#include "platform/random.h"
#include "platform/store.h"
#include "platform/templates.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/ui_progress.h"
#include "restaurant/stations/machine.h"
#include "restaurant/stations/tip.h"
#include "save/currency_utils.h"
#include "save/datasave_manager.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
template <class T>
T* Put(const std::string& name, Object* parent, Vec2 place) {
    Object* object = Object::New(name, parent);
    object->Place = place;
    return object->Add<T>();
}

// The farm of a universe, with corn and what is made of it as its only dishes.
void EnterFarm() {
    EventLoopSave& event = DataManager::Save->EventLoop;
    event.CurrentEvent = static_cast<int>(EventType::Farm);
    event.CurrentEventLastTime = 1LL << 40;
    DataManager::Save->Mode = GameMode::Universe;
    DataManager::Save->UpdateGameMode();
    auto& stations = const_cast<LevelEntity&>(DataManager::Base->ZoneB.Level()).Machine;
    MachineEntity station = stations.First()->Value;
    stations.Clear();
    for (int dish : {2007, 2010}) stations.Add(dish, station);
}

// Opens the stations and lets the staff in when the day begins.
struct Crew : HumanManager {
    explicit Crew(const Restaurant& size) : Size(size) {}
    Restaurant Size;

    void OnCreate() override { RegisterListener<EventID::StartGame>({this, &Crew::Begin}); }
    void Begin() {
        Registry::Machines.Set();
        for (int i = 0; i < Size.Waiters; i++) Put<Waiter>("waiter", nullptr, {0, 1})->Set();
        for (int i = 0; i < Size.Chefs; i++) Put<Chef>("chef", nullptr, {0, 3})->Set();
        for (int i = 0; i < Size.Staffs; i++) Put<Staff>("staff", nullptr, {0, 1})->Set();
    }
};

void BuildTable(Object* floor, Vec2 at, int seats) {
    auto* table = Put<PositionDinner>("table", floor, at);
    Object* host = &table->Host();
    table->Open = true;
    table->PosTip = Put<PositionTip>("tip", host, {0, 0.2f});
    table->PosWaiter = Put<Position>("waiter", host, {0, 1});
    for (int i = 0; i < seats; i++)
        table->PosCustomers.push_back(Put<Position>("seat", host, {static_cast<float>(i) - 0.5f, 0}));
}

void BuildStation(Object* floor, int dish, Vec2 at, int spots) {
    auto* station = Put<Machines>("station", floor, at);
    station->Data.Dish.Id = dish;
    for (int i = 0; i < spots; i++) {
        auto* cook = Put<PositionCook>("cook", &station->Host(), {static_cast<float>(i), 0});
        Object* host = &cook->Host();
        cook->PosChef = Put<Position>("chef", host, {0, 0.5f});
        cook->PosMachine = Put<Position>("machine", host, {0, 0});
        cook->Progress = host->Add<UIProgress>();
        station->Cooks.push_back(cook);
    }
    DataManager::Save->Machine->Get(dish).IsOpen = true;
    Registry::Machines.Add(dish, station);
}
}  // namespace

void Restaurant::Open() const {
    Engine::Reset();
    Random::Seed(7);
    if (!DataManager::Base) {
        DataliveManager::Init();
        DatabaseManager::Init();
        ClipPlayer::Load("content/clips");
        Template::Offer("Customer", [](Object& made, auto&) { made.Add<Customer>(); });
        Template::Offer("Prefabs/Machine/*", [](Object& made, auto&) { made.Add<Machine>(); });
        Template::Offer("Prefabs/Tip/*", [](Object& made, auto&) { made.Add<TipPrb>(); });
    }
    Store::Open("");
    DatasaveManager::Init();
    DatasaveManager& records = *DataManager::Save;
    records.Mode = records.LastMode = GameMode::Normal;
    records.Map.Zone = Map.Zone;
    records.Map.Level = Map.Level;
    if (Farm) EnterFarm();
    records.User.Currency[Utils::SetCurrency()] = 0;
    Registry::Stats.Clear();
    Registry::Humans.Clear();
    Registry::Customers.Clear();
    Registry::Workers.Clear();
    Registry::Waiters.Clear();
    Registry::Chefs.Clear();
    Registry::Staffs.Clear();
    Registry::Machines.Clear();

    Object* floor = Object::New("floor", nullptr, false);
    floor->Add<PositionManager>();
    floor->Add<Crew>(*this);
    for (int i = 0; i < Tables; i++)
        BuildTable(floor, {static_cast<float>(i % 5) * 2 - 4, -2.f - 2.5f * static_cast<float>(i / 5)},
                   Seats);
    int built = 0;
    for (auto& row : DataManager::Base->ZoneB.Level().Machine) {
        if (built == Stations) break;
        BuildStation(floor, row.Key, {static_cast<float>(built++) * 2 - 4, 5}, Spots);
    }
    for (int i = 0; i < Counters; i++) {
        auto* counter = Put<PositionCounter>("counter", floor, {static_cast<float>(i) * 2 - 4, 2});
        counter->Open = true;
        counter->PosWaiter = Put<Position>("waiter", &counter->Host(), {0, -0.5f});
        counter->PosDish = Put<Position>("dish", &counter->Host(), {0, 0});
        counter->PosChef = Put<Position>("chef", &counter->Host(), {0, 0.5f});
    }
    floor->SetActive(true);
}
