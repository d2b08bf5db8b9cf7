/*
 * Registers, under path names, small functions that add the right components to a fresh object,
 * and loads those templates again by the same paths. OfferTemplates must run before a Load
 * function asks for one of its names. Where a path ends in "*", the function gets the rest of the
 * name and picks the component from it: a dish number for a station, a type name for the street.
 */
#include "restaurant/scenery/prefabs.h"

#include <map>

#include "platform/resource_manager.h"
#include "platform/world/templates.h"
#include "restaurant/crew/gift_box.h"
#include "restaurant/crew/touch_human.h"
#include "restaurant/people/chef.h"
#include "restaurant/people/customer.h"
#include "restaurant/people/out_side.h"
#include "restaurant/people/staff.h"
#include "restaurant/people/vehicle.h"
#include "restaurant/people/waiter.h"
#include "restaurant/stations/machine_looks.h"
#include "restaurant/stations/tip.h"

namespace {
const std::string MachinePath = "Prefabs/Machine/", StreetPath = "Prefabs/OutSide/", TipPath = "Prefabs/Tip/";

template <class T>
void Offer(const std::string& path) {
    Template::Offer(path, [](Object& made, auto&) { made.Add<T>(); });
}

// A worker also gets the two touch components, which the plain Offer leaves out for guests, cars
// and gift boxes.
template <class T>
void OfferWorker(const std::string& name) {
    Template::Offer(name, [](Object& made, auto&) {
        made.Add<T>();
        made.Add<TouchHuman>();
        made.Add<TouchHumanHandler>();
    });
}

template <class T>
void Add(Object& made) {
    made.Add<T>();
}

// `dish` is the number that LoadMachine put behind the path; std::stoi throws when the text does
// not begin with one.
void MakeMachine(Object& made, const std::string& dish) {
    static const std::map<std::string, void (*)(Object&)> looks{
        {"Machine", Add<Machine>},           {"Animal", Add<Animal>}, {"MachineRamen", Add<MachineRamen>},
        {"MachineHoney", Add<MachineHoney>}, {"Rod", Add<Rod>},       {"Tree", Add<Tree>}};
    // A look that is not in this table adds nothing: the object stays without a station component.
    if (auto look = looks.find(StationStyle::Of(std::stoi(dish)).LookOf()); look != looks.end())
        look->second(made);
}
}  // namespace

void OfferTemplates() {
    Offer<Customer>("Customer");
    Offer<Vehicle>("Car");
    OfferWorker<Waiter>("Waiter");
    OfferWorker<Chef>("Chef");
    OfferWorker<Staff>("Staff");
    Offer<GiftBox>("Prefabs/GiftBox");
    Template::Offer(MachinePath + "*", MakeMachine);
    Template::Offer(StreetPath + "*", [](Object& made, const std::string& name) {
        // LoadOutSide wrote the name with EnumName, so parsing it gives the same type back.
        const OutSideType type = *EnumParse<OutSideType>(name);
        const bool walks = type == OutSideType::Customer || type == OutSideType::NewCustomer;
        walks ? made.Add<NewCustomer>(type) : made.Add<OutSide>(type);
    });
    Offer<Boat>(StreetPath + "Boat");
    Offer<BoatVN>(StreetPath + "BoatVN");
    Offer<GoldPrb>(TipPath + "Coin");
    Offer<TipEventPrb>(TipPath + "*");
}

const Template* ResourceManager::LoadMachine(int dish) {
    return LoadGameObject(MachinePath + std::to_string(dish));
}

const Template* ResourceManager::LoadOutSide(OutSideType type) {
    return LoadGameObject(StreetPath + std::string(EnumName(type)));
}

const Template* ResourceManager::LoadTip(const std::string& currency) {
    return LoadGameObject(TipPath + currency);
}
