#include "restaurant/scenery/zone_scene.h"

#include <functional>

#include "app/art/figures.h"
#include "app/art/layers.h"
#include "app/art/scenery.h"
#include "app/boot/main_game_manager.h"
#include "app/screens/main_game_scene.h"
#include "app/services/config_camera.h"
#include "platform/screen/placing.h"
#include "platform/world/templates.h"
#include "platform/world/time.h"
#include "platform/world/walk.h"
#include "restaurant/crew/gift_box.h"
#include "restaurant/crew/hand_merge.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/crew/touch_human.h"
#include "restaurant/floor/position_manager.h"
#include "restaurant/floor/stat_manager.h"
#include "restaurant/floor/touch_detection.h"
#include "restaurant/floor/ui_ice.h"
#include "restaurant/floor/ui_progress.h"
#include "restaurant/floor/upgrade_manager.h"
#include "restaurant/people/chef.h"
#include "restaurant/people/customer.h"
#include "restaurant/people/staff.h"
#include "restaurant/people/vehicle.h"
#include "restaurant/people/waiter.h"
#include "restaurant/scenery/scene_look.h"
#include "restaurant/stations/machine.h"
#include "restaurant/stations/machines.h"
#include "restaurant/stations/station_style.h"
#include "restaurant/stations/tip.h"
#include "tables/database_manager.h"

namespace {
// The world's place of a point of the screen while the camera is at rest, and the same for areas.
Vec2 World(Vec2 pixels) {
    return (pixels - CanvasSize / 2) / UnitPixels;
}
Rect WorldArea(Rect pixels) {
    Vec2 corner = World({pixels.x, pixels.y + pixels.h});
    return {corner.x, corner.y, pixels.w / UnitPixels.x, pixels.h / UnitPixels.x};
}
Vec2 Offset(Vec2 pixels) {
    return pixels / UnitPixels;
}

class Scenery : public Visual {
  public:
    explicit Scenery(std::function<void(Painter&)> draw) : draw(std::move(draw)) {}
    void Draw(Painter& painter) override { draw(painter); }

  private:
    std::function<void(Painter&)> draw;
};

template <class T>
T* Put(const std::string& name, Object* parent, Vec2 offset) {
    Object* object = Object::New(name, parent);
    object->Place = Offset(offset);
    return object->Add<T>();
}

// Builds one restaurant. All numbers are pixels.
class Builder {
  public:
    explicit Builder(Object& root)
        : root(root),
          map(DataManager::Base->ZoneB.Level()),
          zone(DataManager::Base->ZoneB.Zone().Zone),
          look(SceneLook::Of(zone)) {}
    void Build();

  private:
    // Something on the floor, in front of all that stands higher.
    Object* Stand(const std::string& name, Vec2 feet, Object* parent = nullptr) {
        Object* object = Object::New(name, parent ? parent : &root);
        object->Place = World(feet);
        object->Order = Layer::Standing;
        return object;
    }
    void Block(Rect area) { obstacles.push_back(WorldArea(area)); }

    void Room();
    void Stations();
    void Counter();
    void Tables();
    void Table(Vec2 feet, int number);
    void Entrance();
    void People();
    Rect Lane(int stops);  // where its cars drive
    void Traffic(bool lane);
    void Spawn(HumanType type, const std::vector<Vec2>& points, Rect walk);

    Object& root;
    const LevelEntity& map;
    int zone;
    const SceneLook& look;
    const SceneMeasures& measures = SceneMeasures::Get();
    const DiningPlan* plan = nullptr;
    Object* floor = nullptr;
    HumanManager* crew = nullptr;
    std::vector<Rect> obstacles;
    bool counter = false;  // waiters and chefs share the work
    int seats = 0, openSeats = 0;
    float top = 0;  // of the kitchen's floor
};

int SpotsOf(const MachineEntity& station) {
    float spots = 1;
    for (const auto& milestone : station.Reward)
        for (const UpgradeMachineData& reward : milestone)
            if (reward.Type == UpgradeMachineType::Machine) spots += reward.Value;
    return static_cast<int>(spots);
}

void Builder::Build() {
    const MapStart& start = look.Maps.at(static_cast<size_t>(map.Level));
    counter = map.Buy[static_cast<size_t>(HumanType::Staff)] <= 0;
    seats = openSeats = start.Seats;
    int stops = 0;
    for (const UpgradeEntity& upgrade : map.Upgrade) {
        if (upgrade.Type != UpgradeType::Human) continue;
        HumanType kind = UpgradeManager::Brings(upgrade);
        if (kind == HumanType::Customer) seats += upgrade.Value;
        if (kind == HumanType::Car) stops += upgrade.Value;
    }
    plan = &*std::ranges::find_if(measures.Dining, [this](const DiningPlan& one) {
        return one.Tables.size() * 2 >= static_cast<size_t>(seats);
    });

    Object::New("stats", &root)->Add<StatManager>();
    Object* game = Object::New("game", &root);
    game->Add<MainGameManager>();
    game->Add<MainGameScene>();
    game->Add<TouchDetection>();
    Object* ice = Object::New("ice", &root);
    ice->Canvas = true;
    ice->Order = Layer::Around - 1;
    ice->Add<UIIce>();
    floor = Object::New("floor", &root);
    floor->Add<PositionManager>();
    floor->Add<UpgradeManager>();
    crew = Object::New("crew", &root)->Add<HumanManager>();
    crew->Host().Add<HandMerge>();
    for (int i = 0; i < start.Staff; i++)
        crew->FirstStaff.push_back(!counter ? HumanType::Staff : i % 2 ? HumanType::Chef : HumanType::Waiter);

    Room();
    Stations();
    if (counter) Counter();
    Tables();
    Entrance();
    People();
    Traffic(stops > 0);
    std::vector<Rect> walkable{WorldArea({30, top + 20, 1020, measures.Hedge - top - 20}),
                               WorldArea({plan->Door - 75, measures.Hedge - 20, 150, 160}),
                               WorldArea({-250, 1500, 1580, 90})};
    if (stops > 0) walkable.push_back(Lane(stops));
    Floor::Build(walkable, obstacles);
}

// Floor and walls; nobody stands behind them.
void Builder::Room() {
    size_t rows = (map.Machine.Count() + measures.Stations.size() - 1) / measures.Stations.size();
    top = measures.KitchenTop - static_cast<float>(rows - 1) * measures.KitchenStep;
    auto draw = [&look = look, &measures = measures, door = plan->Door, top = top,
                 name = "room " + std::to_string(zone) + " " + std::to_string(map.Level)](Painter& painter) {
        float sky = top - 500, width = CanvasSize.x;
        painter.Cached(name, 0, {0, sky, width, 2100 - sky}, [&] {
            DrawWall(painter, {0, sky, width, top - sky}, look.WallTop, look.WallBottom);
            DrawFloor(painter, {0, top, width, measures.DiningTop - top},
                      {KitchenTiles.Size, look.KitchenLight, look.KitchenDark});
            DrawFloor(painter, {0, measures.DiningTop, width, measures.Street - measures.DiningTop},
                      {look.DiningTile, look.DiningLight, look.DiningDark});
            painter.Fill({width / 2, measures.DiningTop},
                         Shape::Box({width, 10}, 0, Theme::Ink.Faded(0.14f)));
            DrawStreet(painter, {0, measures.Street, width, 2100 - measures.Street});
            Painter::Scope above(painter, {0, top - measures.KitchenTop});
            for (const Decoration& one : look.Decorations)
                if (one.Hangs) painter.Glyph(one.Glyph, {one.x, one.y}, one.Width);
        });
        {
            Painter::Scope above(painter, {0, top - measures.KitchenTop});
            Painter::Scope lights(painter, {0, 128});
            if (look.Lights) DrawLights(painter, static_cast<float>(Time::Now()));
        }
        {
            Painter::Scope board(painter, {width / 2, top - measures.KitchenTop + 190});
            DrawNameBoard(painter, look.Name);
        }
        Painter::Scope opening(painter, {door, measures.Street});
        DrawDoorway(painter);
    };
    Object* room = Object::New("room", &root);
    room->Place = World(Vec2{});
    room->Add<Scenery>(draw);
    // What is built higher up can be dragged into view.
    room->Add<ConfigCamera>()->Clamp = {0, (measures.KitchenTop - top) / UnitPixels.x};
    for (const Decoration& one : look.Decorations) {
        if (one.Hangs || std::abs(one.x - plan->Door) < 190) continue;  // the door stays free
        Stand("decoration", {one.x, one.y})->Add<Scenery>([one](Painter& painter) {
            painter.Fill({0, 0}, Shape::Box({one.Width * 0.8f, 20}, 10, Theme::Ink.Faded(0.14f)));
            painter.Glyph(one.Glyph, {0, -one.Width * 0.46f}, one.Width);
        });
    }
}

void Builder::Stations() {
    size_t built = 0;
    for (const auto& row : map.Machine) {
        Vec2 feet = measures.Stations[built % measures.Stations.size()];
        feet.y -= static_cast<float>(built++ / measures.Stations.size()) * measures.KitchenStep;
        Object* object = Stand("station" + std::to_string(row.Key), feet, floor);
        auto* station = object->Add<Machines>();
        station->Data.Dish.Id = row.Key;
        Block({feet.x - 60, feet.y - 62, 120, 62});
        auto spots = std::min(static_cast<size_t>(SpotsOf(row.Value)), measures.Chefs.size());
        for (size_t i = 0; i < spots; i++) {
            Vec2 chef = measures.Chefs[i];
            auto* cook = Put<PositionCook>("cook", object, {});
            cook->PosChef = Put<Position>("chef", &cook->Host(), chef);
            cook->PosMachine = Put<Position>("machine", &cook->Host(), {chef.x * 0.84f, -139});
            cook->PosMachine->Host().SetActive(false);
            cook->Progress = Put<UIProgress>("progress", &cook->Host(), {chef.x, chef.y - 212});
            cook->Progress->Host().Order = Layer::Over;
            cook->Progress->Host().Scale = {0.6f, 0.6f};
            station->Cooks.push_back(cook);
        }
    }
}

void Builder::Counter() {
    const Rect& area = measures.Counter;
    Vec2 feet{area.x + area.w / 2, area.y + area.h};
    Object* board = Stand("counter", feet, floor);
    board->Add<Scenery>([area, feet, places = measures.Dishes](Painter& painter) {
        DrawCounter(painter, {area.x - feet.x, area.y - feet.y, area.w, area.h});
        for (float x : places) DrawPlate(painter, {x - feet.x, area.y + 30 - feet.y}, "");
    });
    Block({area.x + 10, feet.y - 54, area.w - 20, 54});
    for (float x : measures.Dishes) {
        auto* place = Put<PositionCounter>("place", board, {x - feet.x, 0});
        place->Open = true;
        place->PosDish = Put<Position>("dish", &place->Host(), {0, area.y + 8 - feet.y});
        place->PosWaiter = Put<Position>("waiter", &place->Host(), {0, 62});
        place->PosChef = Put<Position>("chef", &place->Host(), {0, -76});
    }
}

void Builder::Tables() {
    for (size_t i = 0; i < plan->Tables.size(); i++) Table(plan->Tables[i], static_cast<int>(i));
}

void Builder::Table(Vec2 feet, int number) {
    constexpr float height = 89, aside = 51;  // of the top's centre; of a seat
    Object* object = Stand("table", feet, floor);
    auto* table = object->Add<PositionDinner>();
    // Seats open table by table, and only then the second ones.
    int tables = static_cast<int>(plan->Tables.size());
    table->Open = number < openSeats;
    for (float side : {-aside, aside}) {
        auto* seat = Put<Position>("seat", object, {side, 32 - height});
        seat->Open = number + static_cast<int>(table->PosCustomers.size()) * tables < openSeats;
        table->PosCustomers.push_back(seat);
    }
    table->PosWaiter = Put<Position>("waiter", object, {feet.x > 900 ? -134.f : 134.f, -75});
    table->PosTip = Put<PositionTip>("tip", object, {0, -height - 42});
    Block({feet.x - 80, feet.y - 45, 160, 45});

    object->Add<Scenery>([table](Painter& painter) {
        if (!table->Open) return;
        Painter::Scope top(painter, {0, -height});
        DrawTable(painter, {"", ""});
    });
    const Hue& color = look.Chairs[static_cast<size_t>(number) % look.Chairs.size()];
    Stand("chairs", feet - Vec2{0, height + 12}, floor)->Add<Scenery>([table, color](Painter& painter) {
        if (!table->Open) return;
        for (size_t i = 0; i < table->PosCustomers.size(); i++) {
            if (!table->PosCustomers[i]->Open) continue;
            Painter::Scope chair(painter, {i ? aside : -aside, -42});
            DrawChair(painter, {color, color.Darker(0.92f), color.Darker(0.8f)});
        }
    });
}

void Builder::Entrance() {
    float hedge = measures.Hedge, street = measures.Street, door = plan->Door;
    for (Rect part :
         {Rect{0, hedge, door - 120, 116}, Rect{door + 120, hedge, CanvasSize.x - door - 120, 116}}) {
        if (part.w <= 0) continue;
        Stand("hedge", {part.x, street})->Add<Scenery>([part, street](Painter& painter) {
            DrawHedge(painter, {0, part.y - street, part.w, part.h});
        });
    }
    Stand("door", {door, street})->Add<Scenery>([this_look = &look](Painter& painter) {
        DrawAwning(painter, this_look->Sign, this_look->Awning);
    });
    for (auto [name, y] : {std::pair{"TriggerInside", hedge + 30}, {"TriggerHello", hedge - 40}}) {
        Object* strip = Object::New(name, &root);
        strip->Place = World({door, y});
        strip->Add<Area>(Vec2{1.6f, 0.3f});
    }
}

void Builder::People() {
    float pavement = measures.Street + 35;
    Spawn(HumanType::Customer, {{1150, pavement}, {1190, pavement}}, measures.Aisle);
    for (HumanType type : {HumanType::Staff, HumanType::Waiter, HumanType::Chef})
        Spawn(type, {{90, pavement}, {240, pavement}, {390, pavement}, {540, pavement}},
              type == HumanType::Chef ? measures.BehindStations : measures.Aisle);
}

// Cars come from the right and stop at the kerb.
Rect Builder::Lane(int stops) {
    const Vec2 foremost = measures.Lane;
    constexpr float step = 235, half = 30;  // between the stops; of the lane's breadth
    for (int i = 0; i < stops; i++) {
        Object* object = Stand("stop", foremost + Vec2{static_cast<float>(i) * step, 0}, floor);
        auto* stop = object->Add<PositionDinnerOrder>();
        stop->Index = stops - 1 - i;
        stop->PosCustomers = {Put<Position>("car", object, {})};
        stop->PosWaiter = Put<Position>("waiter", object, {100, -92});
        stop->PosTip = Put<PositionTip>("tip", object, {-118, -84});
    }
    // The next one may come when one has passed here: before the stops, and too long for a slow frame.
    float gate = foremost.x + static_cast<float>(stops) * step, start = std::max(1300.f, gate + 130);
    for (const char* name : {"TriggerSpawnVehicle", "TriggerHello"}) {
        Object* strip = Object::New(name, &root);
        strip->Place = World({gate, foremost.y});
        strip->Add<Area>(Vec2{1.2f, 0.3f});
    }
    Spawn(HumanType::Car, {{start, foremost.y}, {-250, foremost.y}}, {});
    return WorldArea({-300, foremost.y - half, start + 350, 2 * half});
}

// Where cars stop, none pass.
void Builder::Traffic(bool lane) {
    auto* traffic = Object::New("traffic", &root)->Add<OutSideManager>();
    for (OutSideData group : measures.Traffic) {
        if (lane) std::erase_if(group.Spawns, [this](Vec2 point) { return point.y == measures.Lane.y; });
        for (Vec2& point : group.Spawns) point = World(point);
        if (!group.Spawns.empty()) traffic->Spawns.push_back(group);
    }
}

void Builder::Spawn(HumanType type, const std::vector<Vec2>& points, Rect walk) {
    SpawnHumanData data;
    data.Type = type;
    data.Template = Template::Find(std::string(EnumName(type)));
    data.Walk = WorldArea(walk);
    for (Vec2 point : points) {
        Object* parent = Object::New("spawn", &crew->Host());
        parent->Place = World(point);
        data.Parents.push_back(parent);
    }
    crew->DicSpawn.Add(type, std::move(data));
}

template <class T>
void OfferWorker(const std::string& name) {
    Template::Offer(name, [](Object& made, auto&) {
        made.Add<T>();
        made.Add<TouchHuman>();
    });
}

void OfferTemplates() {
    Template::Offer("Customer", [](Object& made, auto&) { made.Add<Customer>(); });
    Template::Offer("Car", [](Object& made, auto&) { made.Add<Vehicle>(); });
    OfferWorker<Waiter>("Waiter");
    OfferWorker<Chef>("Chef");
    OfferWorker<Staff>("Staff");
    Template::Offer("Prefabs/OutSide/*", [](Object& made, const std::string& kind) {
        made.Add<OutSide>(*EnumParse<OutSideType>(kind));
    });
    Template::Offer("Prefabs/GiftBox", [](Object& made, auto&) { made.Add<GiftBox>(); });
    Template::Offer("Prefabs/Machine/*", [](Object& made, auto&) { made.Add<Machine>(); });
    Template::Offer("Prefabs/Tip/*", [](Object& made, auto&) {
        made.Scale = {0.7f, 0.7f};  // guests look over it
        made.Add<TipPrb>();
    });
}
}  // namespace

void ZoneScene::Load() {
    SceneMeasures::Get();
    StationStyle::Of(0);
    for (const auto& [zone, maps] : DataManager::Base->ZoneB.Dictionary)
        if (zone < 100) SceneLook::Of(zone);  // universes have no scenes yet
    OfferTemplates();
}

std::unique_ptr<Scenes::Source> ZoneScene::Find(const std::string& name) {
    int zone = 0, level = 0;
    if (std::sscanf(name.c_str(), "Zone%d_%d", &zone, &level) != 2 ||
        !DataManager::Base->ZoneB.FindLevel(zone, level))
        return nullptr;
    return std::make_unique<Scenes::Source>(Scenes::Source{{}, [](Object& root) { Builder(root).Build(); }});
}
