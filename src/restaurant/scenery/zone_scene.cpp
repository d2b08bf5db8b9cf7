/*
 * Fills a scene with one whole restaurant: managers, room, stations, tables, entrance, people and
 * traffic. ZoneScene::Load prepares files and templates, and Find then gives a source whose
 * function runs a short-lived Builder. Build makes the parent objects first, as later steps hang
 * their own below them. Those steps also collect blocked areas, from which the walkable floor is
 * made at the very end. Positions are worked out in pixels of the room and turned into world units
 * when an object is placed. Drawing functions outlive the Builder, so they hold copies, the shared
 * House or references to the look itself.
 */
#include "restaurant/scenery/zone_scene.h"

#include <functional>

#include "app/boot/main_game_manager.h"
#include "app/services/config_camera.h"
#include "art/furniture.h"
#include "art/layers.h"
#include "art/surfaces.h"
#include "art/things.h"
#include "art/views.h"
#include "art/world_furniture.h"
#include "platform/resource_manager.h"
#include "platform/screen/placing.h"
#include "platform/screen/terms.h"
#include "platform/world/templates.h"
#include "platform/world/time.h"
#include "platform/world/walk.h"
#include "restaurant/crew/hand_merge.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/crew/touch_human.h"
#include "restaurant/floor/bubble.h"
#include "restaurant/floor/position_manager.h"
#include "restaurant/floor/stat_manager.h"
#include "restaurant/floor/touch_detection.h"
#include "restaurant/floor/ui_ice.h"
#include "restaurant/floor/ui_progress.h"
#include "restaurant/floor/upgrade_manager.h"
#include "restaurant/people/shuttle.h"
#include "restaurant/people/vehicle.h"
#include "restaurant/scenery/house.h"
#include "restaurant/scenery/prefabs.h"
#include "restaurant/scenery/table_visual.h"
#include "restaurant/stations/machines.h"
#include "restaurant/stations/station_style.h"
#include "restaurant/stations/station_visual.h"
#include "tables/database_manager.h"

namespace {
// The world's place of a point of the screen while the camera is at rest, and the same for areas.
Vec2 World(Vec2 pixels) {
    // The middle of the canvas becomes the world's origin.
    return (pixels - CanvasSize / 2) / UnitPixels;
}
Rect WorldArea(Rect pixels) {
    // The corner comes from the lower edge on the screen, y + h. Both sizes are divided by
    // UnitPixels.x, the height too, so an area keeps its proportions.
    Vec2 corner = World({pixels.x, pixels.y + pixels.h});
    return {corner.x, corner.y, pixels.w / UnitPixels.x, pixels.h / UnitPixels.x};
}
// For distances, such as a child's place relative to its parent: unlike World, it does not move
// the origin.
Vec2 Offset(Vec2 pixels) {
    return pixels / UnitPixels;
}

// Turns a plain function into a Visual. The function is kept as long as the object, so whatever it
// captures by reference must last as long.
class Scenery : public Visual {
  public:
    explicit Scenery(std::function<void(Painter&)> draw) : draw(std::move(draw)) {}
    void Draw(Painter& painter) override { draw(painter); }

  private:
    std::function<void(Painter&)> draw;
};

// Draws on the canvas from the world's middle, where the camera rests.
std::function<void(Painter&)> OnCanvas(std::function<void(Painter&)> draw) {
    return [draw = std::move(draw)](Painter& painter) {
        // The camera's zoom is undone before the shift by half a canvas, so `draw` works in canvas
        // pixels counted from the top left corner, whatever the zoom.
        Painter::Zoom natural(painter, 1 / Camera::Zoom());
        Painter::Scope corner(painter, CanvasSize / -2);
        draw(painter);
    };
}

// Makes a child object with a single component and returns that component. The offset is in pixels
// from the parent, with negative y going up; the object itself is reached through Host().
template <class T>
T* Put(const std::string& name, Object* parent, Vec2 offset) {
    Object* object = Object::New(name, parent);
    object->Place = Offset(offset);
    return object->Add<T>();
}

// Builds one restaurant. All numbers are pixels of its room.
class Builder {
  public:
    explicit Builder(Object& root)
        : root(root),
          map(DataManager::Base->ZoneB.Level()),
          house(std::make_shared<House>(MapPlace{DataManager::Base->ZoneB.Zone().Zone, map.Level})) {}
    void Build();

  private:
    // Something on the floor, in front of all that stands higher.
    Object* Stand(const std::string& name, Vec2 feet, Object* parent = nullptr) {
        // `feet` is a point of the room even when a parent is given, so that parent must itself
        // rest at the origin, as `floor` and `corner` do.
        Object* object = Object::New(name, parent ? parent : &root);
        object->Place = World(feet);
        object->Order = Layer::Standing;
        return object;
    }
    // Has an effect only before Floor::Build, which gets the collected list as the last step of
    // Build.
    void Block(Rect area) { obstacles.push_back(WorldArea(area)); }

    void Room();
    void Things();
    void Stations();
    void Station(int dish, const MachineEntity& row, const HousePlan::Spot& spot);
    static PositionCook* AtWorktop(Object* station, int number, float width);
    static PositionCook* Grazing(Object* station, Vec2 feet);
    void Counter();
    void Tables();
    void Table(Vec2 top, int number, Object* parent);
    void Entrance();
    void Shuttles();
    void People();
    Rect Lane(int stops);  // where its cars drive
    void Traffic(bool lane);
    void Spawn(HumanType type, const std::vector<Vec2>& points, Rect walk);

    Object& root;
    const LevelEntity& map;
    // Members are initialised in the order of their declaration: `house` has to stay above `look`,
    // `plan` and `seen`, which read from it.
    std::shared_ptr<House> house;
    const SceneLook& look = house->Look;
    const HousePlan& plan = house->Plan;
    const SceneMeasures& measures = SceneMeasures::Get();
    const Rect seen = house->Seen();
    // This, `corner` and `crew` are null until Build makes them, before it calls the steps that
    // use them.
    Object* floor = nullptr;
    Object* corner = nullptr;  // with one more table, until an upgrade opens it
    HumanManager* crew = nullptr;
    std::vector<Rect> obstacles;
    bool counter = false;  // waiters and chefs share the work
};

// The first spot comes with the station, and each Machine reward of any milestone adds its value:
// two rewards of 1 give three spots.
int SpotsOf(const MachineEntity& station) {
    float spots = 1;
    for (const auto& milestone : station.Reward)
        for (const UpgradeMachineData& reward : milestone)
            if (reward.Type == UpgradeMachineType::Machine) spots += reward.Value;
    return static_cast<int>(spots);
}

void Builder::Build() {
    SceneLook::Dress(DataManager::Base->ZoneB.Zone().Zone);
    // Where no Staff can be bought, the work is split between waiters and chefs, who hand dishes
    // over at a counter.
    counter = map.Buy[static_cast<size_t>(HumanType::Staff)] <= 0;
    // Counts the stops that all car upgrades bring together, whether bought yet or not, since the
    // lane is built once: values 1 and 2 make three stops.
    int stops = 0;
    for (const UpgradeEntity& upgrade : map.Upgrade)
        if (upgrade.Type == UpgradeType::Human && UpgradeManager::Brings(upgrade) == HumanType::Car)
            stops += upgrade.Value;

    Object::New("stats", &root)->Add<StatManager>();
    Object* game = Object::New("game", &root);
    game->Add<MainGameManager>();
    game->Add<TouchDetection>();
    Object* ice = Object::New("ice", &root);
    ice->Canvas = true;
    ice->Order = Layer::Around - 1;
    ice->Add<UIIce>();
    floor = Object::New("floor", &root);
    floor->Add<PositionManager>();
    // Made inactive, and handed to UpgradeManager as something to open. Tables fills it if the
    // house has a corner table; otherwise it stays empty.
    corner = Object::New("corner", floor, false);
    floor->Add<UpgradeManager>()->Opens = {OpenData{{corner}}};
    crew = Object::New("crew", &root)->Add<HumanManager>();
    crew->Host().Add<HandMerge>();
    // With a counter the first workers alternate, beginning with a waiter: three of them are
    // waiter, chef, waiter.
    for (int i = 0; i < look.Staff; i++)
        crew->FirstStaff.push_back(!counter ? HumanType::Staff : i % 2 ? HumanType::Chef : HumanType::Waiter);

    Room();
    Things();
    Stations();
    if (counter) Counter();
    Tables();
    Entrance();
    if (look.Shuttles > 0) Shuttles();
    People();
    Traffic(stops > 0);
    constexpr float front = 60;  // that nobody steps into
    float top = plan.Kitchen + 20, aside = 250;
    // Three areas that must overlap so that people can pass from one to the next: the inside ends
    // 60 above the street, the doorway reaches from 80 above it to 50 below, and the pavement runs
    // from 5 to 85 below. The pavement goes on for 250 past both edges of the view, so that people
    // can come and go unseen.
    std::vector<Rect> walkable{WorldArea({seen.x + 30, top, seen.w - 60, plan.Street - front - top}),
                               WorldArea({plan.Door - 75, plan.Street - front - 20, 150, front + 70}),
                               WorldArea({seen.x - aside, plan.Street + 5, seen.w + 2 * aside, 80})};
    // Lane also makes the stops and the cars' spawn points, so it may be called just once, and
    // before the floor is built.
    if (stops > 0) walkable.push_back(Lane(stops));
    Floor::Build(walkable, obstacles);
}

// Floor and walls; nobody stands behind them.
void Builder::Room() {
    Object* room = Object::New("room", &root);
    // The lambda holds its own shared_ptr, which keeps the House alive after the Builder is gone.
    room->Add<Scenery>(OnCanvas([house = house](Painter& painter) {
        house->DrawSky(painter, static_cast<float>(Time::Now()));
        house->DrawRoom(painter);
        house->DrawBelow(painter, static_cast<float>(Time::Now()));
    }));
    if (!look.Fog.Colors.empty()) {
        Object* fog = Object::New("fog", &root);
        fog->Order = Layer::Over - 1;
        fog->Add<Scenery>(OnCanvas(
            [house = house](Painter& painter) { house->DrawFog(painter, static_cast<float>(Time::Now())); }));
    }
    // All of it is in sight.
    room->Add<ConfigCamera>()->Clamp = {0, 0};
    Object* sign = Object::New("sign", &root);
    sign->Order = Layer::Over - 1;
    // The sign's object stays at the origin, so this area is measured from the middle of the
    // canvas: 270 to either side, with the height taken from the awning and divided by the room's
    // zoom.
    sign->Add<KeptClear>(Rect{-270, (plan.Awning - 40 - CanvasSize.y / 2) / house->Zoom, 540, 110});
    sign->Add<Scenery>(OnCanvas([house = house](Painter& painter) { house->DrawSign(painter); }));
}

void Builder::Things() {
    for (const Thing& thing : look.Things) {
        Vec2 feet = thing.Place.empty() ? thing.At : plan.Place(thing.Place);
        // Only the middle 70 percent of a thing blocks the way, and 24 pixels above its feet: one
        // that is 100 wide blocks 35 to each side.
        float width = WidthOf(thing.What) * 0.7f;
        Block({feet.x - width / 2, feet.y - 24, width, 24});
        const Object* instead = house->MakesWay(thing) ? corner : nullptr;
        // `thing` is copied, and `&look = look` binds to the SceneLook that the member refers to.
        // Capturing `this` would leave a dangling pointer, as the Builder ends before the first
        // drawing.
        Stand("thing", feet)->Add<Scenery>([thing, instead, &look = look](Painter& painter) {
            // Asked at each drawing, so the thing disappears as soon as the corner table takes its
            // place.
            if (instead && instead->ActiveSelf()) return;
            DrawStanding(painter, thing.What);
            // What moves at this place is drawn after the thing and so over it. IsInside is tested
            // first, so that Words.front() is read just for the kinds that name a place.
            for (const Sketch& life : look.Life)
                if (House::IsInside(life) && life.Words.front() == thing.Place)
                    DrawLife(painter, life, static_cast<float>(Time::Now()));
        });
    }
}

void Builder::Stations() {
    auto spots = plan.Stations(map.Machine.Keys());
    // spots[n] belongs to the nth key, so this loop has to go through the machines in the same
    // order as Keys().
    size_t built = 0;
    for (const auto& row : map.Machine) Station(row.Key, row.Value, spots[built++]);
}

void Builder::Station(int dish, const MachineEntity& row, const HousePlan::Spot& spot) {
    constexpr float height = StationVisual::Height;
    Vec2 feet = spot.Top + Vec2{0, height};
    Object* object = Stand("station" + std::to_string(dish), feet, floor);
    const bool grazes = !StationStyle::Of(dish).Animal.empty();
    // From the station's feet down to 24 above the dining line: with Dining at 700 and feet at 500
    // that is 176. The animals stay children of the station, though they stand away from it.
    const Vec2 pasture{0, plan.Dining - 24 - feet.y};
    auto* station = grazes ? object->Add<MachinesF>() : object->Add<Machines>();
    if (auto* farm = dynamic_cast<MachinesF*>(station)) farm->Pasture = Offset(pasture);
    station->Data.Dish.Id = dish;
    station->Width = spot.Width;
    // Reaches from 120 above the worktop to 10 above the feet.
    object->Add<KeptClear>(Rect{-spot.Width / 2, -height - 120, spot.Width, height + 110});
    // Leaves 20 free at either end, so people can slip past the corners: a worktop 226 wide blocks
    // 186.
    Block({feet.x - spot.Width / 2 + 20, feet.y - 62, spot.Width - 40, 62});
    constexpr int most = 3;  // find room at a worktop
    // Every spot that rewards can bring is made now, up to three, with its machine's place
    // switched off; a station that adds up to five spots still gets three.
    for (int i = 0; i < std::min(SpotsOf(row), most); i++) {
        PositionCook* cook = grazes ? Grazing(object, pasture) : AtWorktop(object, i, spot.Width);
        cook->PosMachine->Host().SetActive(false);
        cook->Progress->Size = {54, 15};
        station->Cooks.push_back(cook);
    }
}

// Offsets count from the station's feet: the chef's place is 40 below the worktop's upper edge,
// the tool 18 above it. ToolPlace spreads the tools over the width by their number.
PositionCook* Builder::AtWorktop(Object* station, int number, float width) {
    constexpr float height = StationVisual::Height;
    auto* cook = Put<PositionCook>("cook", station, {});
    cook->PosChef = Put<Position>("chef", &cook->Host(), {0, 40 - height});
    cook->PosMachine = Put<Position>("machine", &cook->Host(),
                                     {ToolPlace(static_cast<size_t>(number), width), -18 - height});
    cook->Progress = Put<UIProgress>("progress", &cook->Host(), {0, 11 - height});
    return cook;
}

// The spot itself moves to the pasture, so the chef's place, 72 to the side, and the progress bar,
// 112 above, go with the animal. It needs a standing order of its own, as it is not drawn as part
// of the worktop.
PositionCook* Builder::Grazing(Object* station, Vec2 feet) {
    auto* cook = Put<PositionCookA>("animal", station, feet);
    cook->Host().Order = Layer::Standing;
    cook->PosChef = Put<Position>("chef", &cook->Host(), {72, 0});
    cook->PosMachine = Put<Position>("machine", &cook->Host(), {});
    cook->Progress = Put<UIProgress>("progress", &cook->Host(), {0, -112});
    return cook;
}

void Builder::Counter() {
    const Rect& area = plan.Counter;
    constexpr int places = 6;  // and a bell
    constexpr float edge = 70, behind = 44;
    Vec2 feet{area.x + area.w / 2, area.y + area.h};
    Object* board = Stand("counter", feet, floor);
    auto placeOf = [&](int i) {
        // Spreads six places and the bell evenly, with 70 left free at each end: a counter 740
        // wide has places from -300 to 200 in steps of 100, and the bell, as number 6, at 300.
        return edge - area.w / 2 + static_cast<float>(i) * (area.w - 2 * edge) / places;
    };
    // The bell's position is worked out now and captured as a number, because `placeOf` refers to
    // locals that are gone when this draws.
    board->Add<Scenery>([area, bell = placeOf(places), &look = look](Painter& painter) {
        Rect own{-area.w / 2, -area.h, area.w, area.h};
        painter.Cached("counter " + look.Counter.Line, 0, own.Grown(20),
                       [&] { DrawCounter(painter, own, look.Counter); });
        painter.Glyph("🛎️", {bell, -area.h - 2}, 62);
    });
    Block({area.x + 10, feet.y - 54, area.w - 20, 54});
    for (int i = 0; i < places; i++) {
        auto* place = Put<PositionCounter>("place", board, {placeOf(i), 0});
        place->Host().Add<Scenery>([y = 24 - area.h](Painter& painter) { DrawPlate(painter, {0, y}); });
        place->Open = true;
        place->PosDish = Put<Position>("dish", &place->Host(), {0, -area.h});
        // The waiter's place is 62 in front of the counter and the chef's behind it, 44 below its
        // upper edge, so both reach the same dish from opposite sides.
        place->PosWaiter = Put<Position>("waiter", &place->Host(), {0, 62});
        place->PosChef = Put<Position>("chef", &place->Host(), {0, behind - area.h});
    }
}

void Builder::Tables() {
    const auto& tops = house->Tables.Tops;
    // The other tables are numbered without a gap and the corner one comes last: with four tops
    // and Corner 1, tops 0, 2 and 3 get 0, 1 and 2, and the corner gets 3. The numbers decide
    // which seats are open at the start.
    int number = 0;
    for (size_t i = 0; i < tops.size(); i++)
        if (static_cast<int>(i) != house->Corner) Table(tops[i], number++, floor);
    if (house->Corner < 0) return;
    Table(tops[static_cast<size_t>(house->Corner)], number, corner);
    auto* table = corner->GetBelow<PositionDinner>();
    // Table left this one closed, as its number lies beyond the first tables. It can be open from
    // the start, because the inactive `corner` above it holds it back.
    table->Open = true;
    for (Position* seat : table->PosCustomers) seat->Open = true;
    table->Host().Add<EnablePositionDinner>();
}

void Builder::Table(Vec2 top, int number, Object* parent) {
    constexpr float height = TableVisual::Height;
    Vec2 feet = top + Vec2{0, height};
    Object* object = Stand("table", feet, parent);
    auto* table = object->Add<PositionDinner>();
    // Seats open table by table, and only then the second ones.
    int first = house->Tables.First, all = static_cast<int>(house->Tables.Tops.size()),
        tables = first > 0 ? first : all - (house->Corner < 0 ? 0 : 1);
    // Five seats at three tables open all three: each has its first seat, and numbers 0 and 1 also
    // the second, as 0 + 3 and 1 + 3 are below 5 but 2 + 3 is not.
    table->Open = number < std::min(look.Seats, tables);
    for (float side : {-SeatAside, SeatAside}) {
        auto* seat = Put<Position>("seat", object, {side, 32 - height});
        seat->Open =
            table->Open && number + static_cast<int>(table->PosCustomers.size()) * tables < look.Seats;
        // Must follow the test above, which takes the size of this list, 0 and then 1, for the
        // seat's turn.
        table->PosCustomers.push_back(seat);
    }
    table->PosWaiter = Put<Position>("waiter", object, {house->Tables.Waiter, 11});
    table->PosTip = Put<PositionTip>("tip", object, {0, -60 - height});
    Block({feet.x - 80, feet.y - 75, 160, 75});
    object->Add<TableVisual>(*table, look, number);
    // The chairs are an object of their own with feet 12 above the table's top, so they come
    // behind the table.
    Stand("chairs", top - Vec2{0, 12}, parent)->Add<ChairsVisual>(*table, look, number);
}

void Builder::Entrance() {
    float street = plan.Street, door = plan.Door, half = 120, right = seen.x + seen.w;
    // The front leaves a gap of 240 around the door: seen from 0 to 1080 with the door at 200, it
    // covers 0 to 80 and 320 to 1080. A stretch without width is skipped.
    for (auto [from, to] : {std::pair{seen.x, door - half}, {door + half, right}}) {
        if (to <= from || look.Front.Kind.empty()) continue;
        Stand("front", {from, street - 1})->Add<Scenery>([w = to - from, &look = look](Painter& painter) {
            painter.Cached("front " + look.Front.Line, 0, {0, -150, w, 160},
                           [&] { DrawFront(painter, 0, w, 1, look.Front); });
        });
    }
    // Where shuttles bring the guests there is neither door nor open sign.
    if (look.Shuttles == 0) {
        Object* front = Stand("door", {door, street + 4});
        front->Add<Scenery>([&look = look](Painter& painter) {
            // A roof in place of an awning lends no colours to the door, so those of the sign are
            // used.
            const Sketch& colors = look.Awning.Kind == "Roof" ? look.Sign : look.Awning;
            if (!look.Gate.empty())
                return painter.Cached("gate " + look.Gate, 0, {-170, -330, 340, 345},
                                      [&] { DrawGate(painter, look.Gate); });
            painter.Cached("door " + colors.Line, 0, {-160, -300, 320, 310},
                           [&] { DrawDoorFront(painter, colors.Paint(0), colors.Paint(1)); });
        });
        Object::New("openSign", front)
            ->Add<Scenery>([y = look.Gate.empty() ? -206.f : -236.f](Painter& painter) {
                Painter::Scope above(painter, {0, y});
                // Translated at each drawing and made part of the cache's name, so another
                // language gets a picture of its own.
                const std::string open = Terms::Translate("Name_Map/Open");
                painter.Cached("open " + open, 0, {-140, -40, 280, 80}, [&] { DrawOpenSign(painter, open); });
            });
    }
    auto area = [this](const char* name, Rect pixels) {
        Rect room = WorldArea(pixels);
        Object* object = Object::New(name, &root);
        object->Place = room.Centre();
        object->Add<Area>(room.Size());
    };
    // Ends 90 above the street, while the greeting strip below lies from 175 to 145 above it:
    // whoever comes through the door is already inside when reaching that strip.
    area("TriggerInside", {seen.x, seen.y, seen.w, street - 90 - seen.y});
    area("TriggerHello", {door - 80, street - 175, 160, 30});
}

// At the right edge; guests step out towards the tables.
void Builder::Shuttles() {
    constexpr std::array stripes{Color::Hex(0x7C8CF0), Color::Hex(0xFF9A5C), Color::Hex(0x4FC0A8)};
    // One entry for each shuttle, matched by index with `stripes`, so both lists need the same
    // length.
    constexpr std::array feet{1118.f, 1326.f, 1534.f};
    constexpr float pad = 1004, exit = 846;
    for (size_t i = 0; i < feet.size(); i++) {
        auto* shuttle = Stand("shuttle", {pad, feet[i]}, floor)->Add<Shuttle>();
        shuttle->Stripe = stripes[i];
        Block({pad - 90, feet[i] - 40, 180, 40});
        for (int place = 0; place < look.Shuttles; place++) {
            // All places of a shuttle share one point, 158 to the left of its middle; with two
            // places each, the three shuttles have room for six guests.
            auto* spot = Put<PositionShuttle>("place", &shuttle->Host(), {exit - pad, 0});
            spot->PosCustomer = Put<Position>("customer", &spot->Host(), {});
            shuttle->Positions.push_back(spot);
        }
    }
}

void Builder::People() {
    float pavement = plan.Street + 35, right = seen.x + seen.w;
    // Nearer to the edges the screen's buttons and whatever stands beside the worktops would hide them.
    const float sight = 350 / house->Zoom, left = CanvasSize.x / 2 - sight, wide = 2 * sight;
    const float tables = house->Tables.Tops.front().y - 110;
    // Without a counter all wait before the worktops, low enough that their heads hide no levels.
    float aisle = counter ? plan.Counter.y + plan.Counter.h + 20 : plan.Rows.front() + 305;
    Rect waiters{left, aisle, wide, tables - aisle},
        // In a row behind the worktops, where they hide neither tools nor levels.
        chefs{left, plan.Rows.front() - 20, wide, 50};
    // Guests start 70 and 110 past the right edge, out of sight but still on the pavement, which
    // goes on for 250.
    Spawn(HumanType::Customer, {{right + 70, pavement}, {right + 110, pavement}}, waiters);
    // All three kinds start from the same four points on the pavement; they differ in the area
    // where they walk afterwards.
    for (HumanType type : {HumanType::Staff, HumanType::Waiter, HumanType::Chef})
        Spawn(type, {{90, pavement}, {240, pavement}, {390, pavement}, {540, pavement}},
              type == HumanType::Chef ? chefs : waiters);
    // Places with other names are skipped here; Things looks those up by name.
    for (const Sketch& place : plan.Places)
        if (place.Kind == "Gift") {
            Object* gift = Object::New("gift", &crew->Host());
            gift->Place = World({place.Number(0), place.Number(1)});
            crew->GiftPlaces.push_back(gift);
        } else if (place.Kind == "Recycle") {
            Object* bin = Stand("recycle", {place.Number(0), place.Number(1)});
            bin->Add<Scenery>([](Painter& painter) { painter.Glyph("♻️", {0, -40}, 80); });
            bin->Add<Recycle>();
        }
}

// Cars come from the right and stop at the kerb.
Rect Builder::Lane(int stops) {
    // The measured lane counts from the street, so the same value fits houses whose street lies at
    // different heights.
    const Vec2 foremost = measures.Lane + Vec2{0, plan.Street};
    constexpr float step = 235, half = 30;  // between the stops; of the lane's breadth
    for (int i = 0; i < stops; i++) {
        Object* object = Stand("stop", foremost + Vec2{static_cast<float>(i) * step, 0}, floor);
        auto* stop = object->Add<PositionDinnerOrder>();
        // The foremost stop gets the highest index: three stops from left to right have 2, 1 and
        // 0.
        stop->Index = stops - 1 - i;
        stop->PosCustomers = {Put<Position>("car", object, {})};
        stop->PosWaiter = Put<Position>("waiter", object, {100, -92});
        stop->PosTip = Put<PositionTip>("tip", object, {-118, -144});
    }
    // The next one may come when one has passed here: before the stops, and too long for a slow frame.
    float gate = foremost.x + static_cast<float>(stops) * step, start = std::max(1300.f, gate + 130);
    for (const char* name : {"TriggerSpawnVehicle", "TriggerHello"}) {
        Object* strip = Object::New(name, &root);
        strip->Place = World({gate, foremost.y});
        strip->Add<Area>(Vec2{1.2f, 0.3f});
    }
    Spawn(HumanType::Car, {{start, foremost.y}, {-250, foremost.y}}, {});
    float kerb = plan.Street + 60;
    // Goes 50 past both spawn points, -250 and `start`, so that cars have floor under them from
    // one end to the other.
    return WorldArea({-300, kerb, start + 350, foremost.y + half - kerb});
}

// Where cars stop, none pass.
void Builder::Traffic(bool lane) {
    auto* traffic = Object::New("traffic", &root)->Add<OutSideManager>();
    // Each group is copied, because its points are changed below while the measures are shared by
    // all restaurants.
    for (OutSideData group : measures.Traffic) {
        // Has to come before the conversion: both heights are still pixels counted from the
        // street, and the comparison is exact. A group that loses all its points is left out.
        if (lane) std::erase_if(group.Spawns, [this](Vec2 point) { return point.y == measures.Lane.y; });
        for (Vec2& point : group.Spawns) point = World(point + Vec2{0, plan.Street});
        if (!group.Spawns.empty()) traffic->Spawns.push_back(group);
    }
}

void Builder::Spawn(HumanType type, const std::vector<Vec2>& points, Rect walk) {
    SpawnHumanData data;
    data.Type = type;
    // The type's name is also the template's, so it must match one that OfferTemplates registered,
    // such as "Car" or "Chef".
    data.Template = ResourceManager::LoadGameObject(std::string(EnumName(type)));
    data.Walk = WorldArea(walk);
    for (Vec2 point : points) {
        Object* parent = Object::New("spawn", &crew->Host());
        parent->Place = World(point);
        data.Parents.push_back(parent);
    }
    crew->DicSpawn.Add(type, std::move(data));
}
}  // namespace

void ZoneScene::Load() {
    // Reading everything now makes a missing or damaged scene file fail here, before anybody
    // enters a restaurant.
    SceneMeasures::Get();
    StationStyle::Of(0);
    for (const auto& [zone, maps] : DataManager::Base->ZoneB.Dictionary) SceneLook::Check(zone);
    // Has to be done before a Builder runs, since Spawn loads its templates by name.
    OfferTemplates();
}

std::unique_ptr<Scenes::Source> ZoneScene::Find(const std::string& name) {
    int zone = 0, level = 0;
    // "Zone2_3" gives zone 2 and level 3; "Zone2" fills just one number and finds nothing, like a
    // level that the tables do not have.
    if (std::sscanf(name.c_str(), "Zone%d_%d", &zone, &level) != 2 ||
        !DataManager::Base->ZoneB.FindLevel(zone, level))
        return nullptr;
    // The numbers from the name are not passed on: the Builder takes the current zone and level
    // from ZoneB, which must be set to this restaurant before the function runs.
    return std::make_unique<Scenes::Source>(Scenes::Source{{}, [](Object& root) { Builder(root).Build(); }});
}
