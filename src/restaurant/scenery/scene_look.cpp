/*
 * Reads the scene files once, keeps them as long as the program runs and answers questions about
 * them: the look of a level, the dress of guests and workers, and where stations and tables go in
 * a house. HousesOf caches one Country per zone for the SceneLook functions, while SceneMeasures
 * holds the house plans, which belong to no zone. What is returned by reference points into these
 * stores, so callers may keep it.
 */
#include "restaurant/scenery/scene_look.h"

#include <algorithm>
#include <map>

#include "art/pen.h"
#include "core/constant.h"
#include "platform/screen/theme.h"
#include "tables/settings.h"

namespace {
struct Country {
    std::vector<SceneLook> Houses;
    // What every third one wears: its place beside the head, its size, and the first level; the shirts.
    Sketch Guests;
    // Worlds have people of their own: heads with the colour of their hands, what they wear, cook and waiter.
    std::vector<Sketch> Heads;
    std::string Outfit;
    Sketch Chef, Waiter;
    Sketch Apron;   // of the waiters
    Sketch Colors;  // of all screens while one is there, as Theme::Dress takes them
};
MEMBERS(Country, Houses, Guests, Heads, Outfit, Chef, Waiter, Apron, Colors)

const Country& HousesOf(int number) {
    // A failed load throws before anything is stored, so the next call tries again. Adding zones
    // to a std::map leaves earlier references valid.
    static std::map<int, Country> zones;
    auto known = zones.find(number);
    if (known == zones.end())
        known =
            zones.emplace(number, Settings::Load<Country>("../scenes/Zone" + std::to_string(number))).first;
    return known->second;
}

template <class T>
const T& Named(const std::vector<T>& list, const std::string& name, auto nameOf) {
    auto found = std::ranges::find(list, name, nameOf);
    if (found == list.end()) throw std::runtime_error("The scenes know no '" + name + "'");
    return *found;
}
}  // namespace

// Gives one spot per dish in the order of `dishes`, which must not repeat a dish. With two rows
// and room for five in each, seven dishes split into four in front and three behind; five or fewer
// stay in one row.
std::vector<HousePlan::Spot> HousePlan::Stations(const std::vector<int>& dishes) const {
    const size_t count = dishes.size(), most = Columns.size(),
                 front = Rows.size() < 2 || count <= most ? count : std::min(most, (count + 1) / 2);
    std::vector<int> order = dishes;
    std::ranges::stable_partition(order, [](int dish) { return !Constant::Dependent.Has(dish); });
    for (int dish : dishes)
        if (const int* base = Constant::Dependent.Find(dish)) {
            // The place behind a base is its index plus the length of the front row: index 1 with
            // four in front gives 5. With a single row, or a base that is not among the dishes,
            // this lies past the end and nothing is swapped.
            const auto behind = std::ranges::find(order, *base) - order.begin() + static_cast<int64_t>(front);
            if (behind < std::ssize(order))
                std::swap(*std::ranges::find(order, dish), order[static_cast<size_t>(behind)]);
        }
    std::vector<Spot> spots(count);
    auto next = order.begin();
    for (size_t row = 0; next != order.end(); row++) {
        size_t here = row ? count - front : front;
        // Columns[n - 1] must hold the n places of a row of n. Behind replaces it when the front
        // row is full and the counts match.
        bool behind = row && front == most && here == Behind.size();
        for (float x : behind ? Behind : Columns.at(here - 1))
            spots[static_cast<size_t>(std::ranges::find(dishes, *next++) - dishes.begin())] = {
                {x, Rows.at(row)}, front == most ? Crowded : Worktop};
    }
    return spots;
}

const TablePlan& HousePlan::TablesFor(int seats) const {
    // Two seats to a table: seven seats need four tops. The first match wins, so the order of the
    // plans matters; when none is large enough, the last one serves.
    auto enough = std::ranges::find_if(Tables, [seats](const TablePlan& plan) {
        return plan.Tops.size() * 2 >= static_cast<size_t>(seats);
    });
    return enough == Tables.end() ? Tables.back() : *enough;
}

Vec2 HousePlan::Place(const std::string& name) const {
    const Sketch& place = Named(Places, name, &Sketch::Kind);
    return {place.Number(0), place.Number(1)};
}

const SceneMeasures& SceneMeasures::Get() {
    static const auto measures = Settings::Load<SceneMeasures>("../scenes/Measures");
    return measures;
}

const HousePlan& SceneMeasures::Plan(const std::string& name) const {
    return Named(Plans, name, &HousePlan::Name);
}

Thing::Thing(std::string_view line) {
    size_t first = line.find(' ');
    Place = line.substr(0, first);
    std::string_view rest = first == line.npos ? "" : line.substr(first + 1);
    // "246 510 Oven" leaves {246, 510} in At, Oven in What and Place empty, by which
    // Builder::Things knows that it must use At.
    if (auto x = ReadNumber<float>(Place)) {
        size_t second = rest.find(' ');
        At = {*x, ReadNumber<float>(rest.substr(0, second)).value_or(0)};
        Place.clear();
        rest = second == rest.npos ? "" : rest.substr(second + 1);
    }
    What = Sketch(rest);
}

PersonLook SceneLook::Guest(MapPlace map, int number, int shirt) {
    PersonLook look = PersonLook::Guest(number);
    const Country& country = HousesOf(map.Zone);
    const Sketch& guests = country.Guests;
    // This also keeps the modulo below from dividing by zero.
    if (guests.Colors.empty()) return look;
    Color color = guests.Paint(static_cast<size_t>(shirt) % guests.Colors.size());
    look.Shirt = {color, Darker(color, 0.14f), Darker(color, 0.18f)};
    // Adding number / 100 moves the head on by one for each hundred: with five heads, 3, 103 and
    // 203 get heads 3, 4 and 0 instead of the same one.
    if (!country.Heads.empty()) {
        // The same shirt comes with every head: numbers are a hundred for each figure.
        const Sketch& head = country.Heads[static_cast<size_t>(number / 100 + number) % country.Heads.size()];
        look.Head = head.Kind;
        look.Hands = head.Paint(0);
        look.Skin = -1;
        look.Size = 1;
        look.Outfit = country.Outfit;
        return look;
    }
    if (number % 3 || static_cast<float>(map.Level) < guests.Number(3)) return look;
    look.Worn = guests.Kind;
    look.WornAt = {guests.Number(0), guests.Number(1)};
    look.WornSize = guests.Number(2);
    return look;
}

PersonLook SceneLook::Worker(MapPlace map, bool chef, int number) {
    PersonLook look = chef ? PersonLook::Chef(number) : PersonLook::Waiter(number);
    const Country& country = HousesOf(map.Zone);
    const Sketch& own = chef ? country.Chef : country.Waiter;
    if (own.Kind.empty()) return look;
    look.Head = own.Kind;
    look.Shirt = {own.Paint(0), own.Paint(1), Darker(own.Paint(1), 0.06f)};
    look.Apron = chef ? Color{0, 0, 0, 0} : country.Apron.Paint(0, {0, 0, 0, 0});
    if (own.Colors.size() > 2) {  // no skin tone
        look.Hands = own.Paint(2);
        look.Skin = -1;
    }
    if (!own.Words.empty()) look.Outfit = own.Words.front();
    return look;
}

void SceneLook::Dress(int zone) {
    Theme::Dress(HousesOf(zone).Colors.Colors);
}

void SceneLook::Check(int zone) {
    HousesOf(zone);
}

const SceneLook& SceneLook::Of(int zone, int level) {
    const auto& houses = HousesOf(zone).Houses;
    // A negative level becomes a huge size_t here, so it throws as well.
    if (static_cast<size_t>(level) >= houses.size())
        throw std::runtime_error("The scenes of zone " + std::to_string(zone) + " have no level " +
                                 std::to_string(level));
    return houses[static_cast<size_t>(level)];
}
