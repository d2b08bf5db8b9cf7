/*
 * Prepares the restaurants that tests run in. BeginAnew() clears the world and stores empty
 * records for a map, and EnterRestaurant() then loads that map as the game does, from what is
 * stored. Restaurant::Open() instead builds a floor by hand, with parts placed at fixed distances
 * and the stations marked open in the records. The tables behind both are loaded once and shared,
 * so changes made to them stay for later tests in the same process.
 */
#include "restaurant/world.h"

#include <set>

#include "platform/resource_manager.h"

#include "app/boot/program.h"
#include "platform/devices/store.h"
#include "platform/random.h"
#include "platform/world/engine.h"
#include "platform/world/templates.h"
#include "restaurant/crew/gift_box.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/ui_progress.h"
#include "restaurant/floor/upgrade_manager.h"
#include "restaurant/scenery/zone_scene.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"
#include "save/upgrades_save.h"
#include "tables/database_manager.h"

namespace {
// The place is set before the component is added, and it counts from the parent.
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
    // The mode has to change before Level() is asked below, since that call names no map and goes
    // by the current state.
    DataManager::Save->UpdateGameMode();
    auto& stations = const_cast<LevelEntity&>(DataManager::Base->ZoneB.Level()).Machine;
    // A copy, because Clear() destroys the entry it comes from. Both farm dishes get the same
    // values and differ in their key.
    MachineEntity station = stations.First()->Value;
    stations.Clear();
    for (int dish : {2007, 2010}) stations.Add(dish, station);
}

void BuildTable(Object* floor, Vec2 at, int seats) {
    auto* table = Put<PositionDinner>("table", floor, at);
    Object* host = &table->Host();
    table->Open = true;
    table->PosTip = Put<PositionTip>("tip", host, {0, 0.2f});
    table->PosWaiter = Put<Position>("waiter", host, {0, 1});
    // Seats stand one unit apart: two of them are at -0.5 and 0.5.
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
    // The station learns from its record that it is open, so this is written while the floor is
    // still inactive.
    MachineSave& saved = DataManager::Save->Machine->Get(dish);
    saved.IsOpen = true;
    if (spots > 1) saved.Level = 9;  // where the second one opens
}

// People come in at a place of their own.
void BuildCrew(Object* floor, const Restaurant& size) {
    auto* crew = floor->Add<HumanManager>();
    // The staff is listed by type, waiters before chefs before helpers of type Staff. HumanManager
    // creates them from this list.
    crew->FirstStaff.assign(static_cast<size_t>(size.Waiters), HumanType::Waiter);
    crew->FirstStaff.insert(crew->FirstStaff.end(), static_cast<size_t>(size.Chefs), HumanType::Chef);
    crew->FirstStaff.insert(crew->FirstStaff.end(), static_cast<size_t>(size.Staffs), HumanType::Staff);
    for (auto [type, place] : {std::pair{HumanType::Customer, Vec2{0, -9}},
                               {HumanType::Waiter, {0, 1}},
                               {HumanType::Chef, {0, 3}},
                               {HumanType::Staff, {0, 1}}}) {
        SpawnHumanData data;
        data.Type = type;
        data.Template = ResourceManager::LoadGameObject(std::string(EnumName(type)));
        data.Walk = Rect::Around(place, {4, 0.5f});
        // Each type gets a spawn point of its own, and the same place is the middle of the area it
        // may walk in.
        data.Parents = {&Put<Position>("spawn", floor, place)->Host()};
        crew->DicSpawn.Add(type, std::move(data));
    }
}
}  // namespace

std::vector<MapPlace> AllRestaurants() {
    std::vector<MapPlace> all;
    std::set<std::string> known;
    Table("ZoneB").ForEachEntity([&](const Row& row) {
        const MapPlace map{row.Get<int>("Zone"), row.Get<int>("Level")};
        // The table may name a map in several rows; the set lets the first one through, and so the
        // order of the table is kept. Maps of other worlds are not even entered into the set.
        if (WorldOf(map.Zone) == Universe::None && known.insert(NameOf(map)).second) all.push_back(map);
    });
    return all;
}

std::string NameOf(MapPlace map) {
    return std::to_string(map.Zone) + "_" + std::to_string(map.Level);
}

void BeginAnew(MapPlace map) {
    // The old world goes first, since its objects may still use the records that are replaced
    // below.
    Engine::Reset();
    Log::ClearErrors();
    // A fixed seed makes the random choices of a test the same in each run.
    Random::Seed(7);
    if (!DataManager::Base) {
        Program::LoadContent();
        ZoneScene::Load();
    }
    Store::Open("");
    DatasaveManager::Init();
    DatasaveManager& records = *DataManager::Save;
    records.Mode = records.LastMode = GameMode::Normal;
    records.Map.Zone = map.Zone;
    records.Map.Level = map.Level;
    // Stored at once, because EnterRestaurant() reads the records anew and would not see a map
    // that is set in memory alone.
    records.Map.Save();
}

void EnterRestaurant() {
    Engine::Reset();
    // Reads the records again, as at a start of the game. Changes that were not saved are lost
    // here.
    DatasaveManager::Init();
    MapPlace map = Player().Map();
    // The source has to be known before Load() asks it for a name such as Zone0_3.
    Scenes::SetSource(&ZoneScene::Find);
    Scenes::Load("Zone" + std::to_string(map.Zone) + "_" + std::to_string(map.Level));
    // One step lets the new objects start, so that callers find the registries filled.
    Engine::Step();
}

void BuyAllUpgrades() {
    UpgradesSave& upgrades = *DataManager::Save->Upgrade;
    for (size_t i = 0; i < upgrades.Bought.size(); i++) {
        // Buy() notes the upgrade in the records and Upgrade() carries it out in the running
        // restaurant; either alone would leave the two apart. The records are saved once, after
        // the loop.
        upgrades.Buy(static_cast<int>(i));
        UpgradeManager::S()->Upgrade(static_cast<int>(i), false);
    }
    upgrades.Save();
}

void OpenBoxes() {
    for (Object* root : Scenes::Roots())
        for (GiftBox* box : root->AllBelow<GiftBox>(false)) box->Open();
}

void FinishStations() {
    for (auto& station : Registry::Machines) {
        station.Value->Unlock(false);
        while (!station.Value->IsMaxLevel()) station.Value->Upgrade(false);
    }
}

int OpenSeats() {
    size_t seats = 0;
    // Drive-in stops are tables by type as well and are left out.
    for (PositionDinner* table : Registry::Dinners)
        if (!dynamic_cast<PositionDinnerOrder*>(table)) seats += table->GetBlankCustomer().size();
    return static_cast<int>(seats);
}

void Restaurant::Open() const {
    BeginAnew(Map);
    if (Farm) EnterFarm();
    // Comes after EnterFarm(), because the currency in use depends on the mode.
    DataManager::Save->User.Currency[Utils::SetCurrency()] = 0;
    // The stats are static and would otherwise carry the boosts of an earlier test into this one.
    Registry::Stats.Clear();

    // Inactive until the last line, so that no component starts before its fields, its children
    // and the records it reads are complete.
    Object* floor = Object::New("floor", nullptr, false);
    floor->Add<PositionManager>();
    floor->Add<UpgradeManager>();
    BuildCrew(floor, *this);
    // Five tables in a row, two units apart, with further rows 2.5 lower. Table 7 is in column 2
    // of row 1, at 0 and -4.5.
    for (int i = 0; i < Tables; i++)
        BuildTable(floor, {static_cast<float>(i % 5) * 2 - 4, -2.f - 2.5f * static_cast<float>(i / 5)},
                   Seats);
    int built = 0;
    for (auto& row : DataManager::Base->ZoneB.Level().Machine) {
        // Takes the first stations of the level's table. If it has fewer than are asked for, fewer
        // are built.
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
