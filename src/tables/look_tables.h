#pragma once
// What guests and cars of a zone look like.
#include "tables/zoned_table.h"

struct CustomerEntity {
    int Zone = 0;
    int Skin = 0;            // the figure
    std::vector<int> Color;  // those that it wears
};
MEMBERS(CustomerEntity, Zone, Skin, Color)
using DB_Customer = RowsOf<"Customer">;

struct CustomerTable : IDataTable {
    // One row a figure and zone.
    ::Dictionary<std::string, CustomerEntity> Dictionary;

    void GetDatabase() override;
    // Draws a skin of the player's zone; 0 without a row for it.
    int GetRandomSkin() const;
    int GetRandomColor(int skin) const;
};

struct VehicleLevelEntity {
    int Level = 0;
    std::string Skin;
    std::vector<int> Color;
    std::string Type;

    int GetRandomColor() const;
};
MEMBERS(VehicleLevelEntity, Level, Skin, Color, Type)
using VehicleEntity = ZoneOf<VehicleLevelEntity>;
using DB_Vehicle = RowsOf<"Vehicle">;

struct VehicleTable : ZonedTable<VehicleLevelEntity> {
    void GetDatabase() override;
    // Draws a vehicle of the player's zone; null when no cars drive there.
    const VehicleEntity* GetVehicle() const;
};
