/*
 * Loads the looks of guests and cars and draws among those of the player's zone. Player() is asked
 * at every draw, so no zone is stored here. GetRandomColor finds its row by zone and skin, so a
 * skin drawn before a change of zone may have no row and then gets color 0.
 */
#include "tables/look_tables.h"

#include "platform/random.h"
#include "tables/player_view.h"

namespace {
// The underscore keeps pairs apart: zone 1 with skin 12 is "1_12", zone 11 with skin 2 is "11_2".
std::string KeyOf(int zone, int skin) {
    return std::to_string(zone) + "_" + std::to_string(skin);
}
int PickColor(const std::vector<int>& colors) {
    const int* color = Random::Pick(colors);
    return color ? *color : 0;
}
}  // namespace

void CustomerTable::GetDatabase() {
    LoadTable(DB_Customer::Name, Dictionary,
              [](const CustomerEntity& look) { return KeyOf(look.Zone, look.Skin); });
}

int CustomerTable::GetRandomSkin() const {
    int zone = Player().CurrentMap().Zone;
    auto* picked = Random::PickIf(Dictionary, [&](const auto& entry) { return entry.Value.Zone == zone; });
    return picked ? picked->Value.Skin : 0;
}

int CustomerTable::GetRandomColor(int skin) const {
    const CustomerEntity* look = Dictionary.Find(KeyOf(Player().CurrentMap().Zone, skin));
    return look ? PickColor(look->Color) : 0;
}

int VehicleLevelEntity::GetRandomColor() const {
    return PickColor(Color);
}

void VehicleTable::GetDatabase() {
    ForEachNewLevelRow(DB_Vehicle::Name, [](VehicleLevelEntity&, const Row&) {});
}

const VehicleEntity* VehicleTable::GetVehicle() const {
    return FindZone(Player().CurrentMap().Zone);
}
