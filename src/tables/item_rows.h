#pragma once
// Chests and what they hold: equipment, and the economy of each rarity.
#include "core/cells.h"
#include "core/math_extension.h"
#include "tables/data_table.h"

// A list of weights, kept as running sums for MathExtension::RandomIndexRateArray.
struct RateArray : std::vector<float> {
    RateArray() = default;
    explicit RateArray(std::string_view text)
        : vector(MathExtension::ToRateArray(ReadCell<std::vector<float>>(text))) {}
};

struct ChestEntity {
    ChestType Type = ChestType::Wooden;
    std::vector<float> Equipment;  // weights by rarity; wooden chests take those of their level
    std::vector<float> Special;
    int Amount = 0;  // of things in it
    OwnData Own;     // price; for wooden ones the seconds between two free ones
    float Sale = 0;  // percent
};
MEMBERS(ChestEntity, Type, Equipment, Special, Amount, Own, Sale)

// A level of the wooden chest.
struct GachaEntity {
    std::vector<float> Wooden;  // weights of equipment by rarity
};
MEMBERS(GachaEntity, Wooden)

using DB_Chest = RowsOf<"Chest">;
using DB_Gacha = RowsOf<"Gacha">;
struct ChestTable : KeyedTable<DB_Chest, ChestEntity, &ChestEntity::Type> {
    std::vector<GachaEntity> List;  // levels of the wooden chest

    void GetDatabase() override;
};
using DB_Chest_Resource = RowsOf<"Chest_Resource">;

struct EquipmentEntity {
    int Id = 0;
    std::string Name;
    ::Stat Stat = ::Stat::GoldReward;
    std::vector<float> Config;  // what it adds to the stat, by level
    ::Rarity Rarity = ::Rarity::Common;

    explicit EquipmentEntity(const Row& row);
};
MEMBERS(EquipmentEntity, Id, Stat, Config, Rarity)
using DB_Equipment = RowsOf<"Equipment">;

struct RarityEntity {
    ::Rarity Rarity = ::Rarity::Common;
    int DiamondEquipment = 0;            // instead of equipment that can rise no further
    int MaxEquipment = 0;                // most pieces in a chest; -1: any number
    std::vector<double> PriceEquipment;  // diamonds for each level; as long as there are levels
    std::vector<int> CardEquipment;      // cards for each level
    std::vector<int> CardSpecial;        // cards for a star, by milestone
    int DiamondSpecial = 0;              // instead of special staff that can rise no further
};
MEMBERS(RarityEntity, Rarity, DiamondEquipment, MaxEquipment, PriceEquipment, CardEquipment, CardSpecial,
        DiamondSpecial)
using DB_Rarity = RowsOf<"Rarity">;
using RarityTable = KeyedTable<DB_Rarity, RarityEntity, &RarityEntity::Rarity>;

// A pack of the shop in universes.
struct ResourceEntity {
    int Quantity = 0;  // price in diamonds
    int Reward = 0;    // tickets of the slot machine; -1: a silver chest, -2: a golden one
};
MEMBERS(ResourceEntity, Quantity, Reward)
using DB_Resource = RowsOf<"Resource">;
using ResourceTable = ListTable<DB_Resource, ResourceEntity>;
