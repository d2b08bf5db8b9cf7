/*
 * Turns bought upgrades into effects on stations, workers, areas and guest places. A purchase goes
 * through Upgrade without force. When the game starts, Begin replays each saved purchase with
 * force, which leaves out what must happen just once. OnCreate has to list the stations before
 * that, since the replay changes them through the registry.
 */
#include "restaurant/floor/upgrade_manager.h"

#include "core/observer.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/collections.h"
#include "restaurant/floor/registries.h"
#include "restaurant/stations/machines.h"
#include "save/datasave_manager.h"
#include "save/staff/humans_save.h"
#include "save/upgrades_save.h"
#include "tables/database_manager.h"

namespace {
bool IsStaff(HumanType kind) {
    return kind != HumanType::Customer && kind != HumanType::Car;
}
}  // namespace

void UpgradeManager::OnCreate() {
    Registry::Machines.Clear();
    for (Machines* station : Host().AllBelow<Machines>())
        Registry::Machines.Add(station->Data.Dish.Id, station);
    RegisterListener<EventID::StartGame>({this, &UpgradeManager::Begin});
}

void UpgradeManager::OnDisable() {
    // The registry is shared, so the stations of this map must not stay listed in it.
    Registry::Machines.Clear();
}

void UpgradeManager::Begin() {
    Registry::Machines.Set();
    auto& saved = *DataManager::Save->Upgrade;
    saved.Init();
    for (size_t i = 0; i < saved.Bought.size(); i++)
        if (saved.Bought[i]) Upgrade(static_cast<int>(i), true);
}

void UpgradeManager::Upgrade(int index, bool force) {
    const UpgradeEntity& upgrade = DataManager::Base->ZoneB.Level().Upgrade[static_cast<size_t>(index)];
    auto value = static_cast<float>(upgrade.Value);
    // std::get throws when Desc holds another type, so this is called just in the cases that name
    // a dish.
    auto dish = [&] { return static_cast<int>(std::get<DishType>(upgrade.Desc)); };
    switch (upgrade.Type) {
        case UpgradeType::Profit:
            return Registry::Machines.Profit(dish(), value);
        case UpgradeType::AllProfit:
            return Registry::Machines.Profit(value);
        case UpgradeType::CookingTime:
            // Turns a cut in percent into a factor: 20 gives 100 / 80 = 1.25. The value has to
            // stay below 100.
            return Registry::Machines.CookingTime(dish(), 100 / (100 - value));
        case UpgradeType::Recruit:
            // A recruitment happens at the purchase and is not repeated by the replay.
            if (!force) Registry::Workers.Recruit(std::get<HumanType>(upgrade.Desc), upgrade.Value);
            return;
        case UpgradeType::Open:
            // Value is the position in Opens here, not an amount; at() throws if there is no such
            // area.
            for (Object* object : Opens.at(static_cast<size_t>(upgrade.Value)).Item) object->SetActive(true);
            return;
        case UpgradeType::Human:
            return Hire(upgrade, force);
    }
}

// What names nobody opens drive-in stops, as cars do.
HumanType UpgradeManager::Brings(const UpgradeEntity& upgrade) {
    return EnumParse<HumanType>(std::get<std::string>(upgrade.Desc)).value_or(HumanType::Car);
}

bool UpgradeManager::HasPlacesForSale() {
    const auto& upgrades = DataManager::Base->ZoneB.Level().Upgrade;
    const auto& bought = DataManager::Save->Upgrade->Bought;
    // The save's list and the table may differ in length; only positions found in both are looked
    // at.
    for (size_t i = 0; i < std::min(upgrades.size(), bought.size()); i++)
        if (!bought[i] && upgrades[i].Type == UpgradeType::Human && IsStaff(Brings(upgrades[i]))) return true;
    return false;
}

void UpgradeManager::Hire(const UpgradeEntity& upgrade, bool force) {
    HumanType kind = Brings(upgrade);
    bool staff = IsStaff(kind);
    // Slots and boxes of staff are kept in the save, so a replay would add them a second time.
    // Places for guests and cars are not saved here and have to be opened again.
    if (staff && force) return;
    auto& saved = *DataManager::Save->Human;
    for (int i = 0; i < upgrade.Value; i++) {
        if (kind == HumanType::Customer) {
            Registry::Dinners.Open();
        } else if (kind == HumanType::Car) {
            Registry::Dinners.OpenVehicle();
        } else {
            saved.IncreaseSlot(kind, 1);
            saved.IncreaGiftBox(kind);
            HumanManager::S()->SpawBox(kind);
            evtIncreaseSlotHuman.Raise(kind);
        }
    }
    // Once after the loop, when all slots and boxes have been counted.
    if (staff) saved.Save();
}
