#pragma once
// Upgrades of a restaurant, and how many titles there are for each kind.
#include <variant>

#include "core/enums.h"
#include "tables/data_table.h"

// What an upgrade acts on.
struct UpgradeTarget {
    // Depends on the type: the dish of Profit and CookingTime, the kind of staff of Recruit, what Open adds,
    // the text of Human; a plain 0 for AllProfit.
    using Target = std::variant<int, DishType, HumanType, OpenType, std::string>;

    std::string Key;  // "Profit-Pizza", "AllProfit-0": titles are found by it
    UpgradeType Type = UpgradeType::Profit;
    Target Desc;

    explicit UpgradeTarget(const Row& row);
};

struct UpgradeEntity : UpgradeTarget {
    int Value = 0;  // a factor, a number of people, a level, or a cut in percent
    double Price = 0;
    double Piggy = 0;  // what the piggy bank gets

    explicit UpgradeEntity(const Row& row);
};
MEMBERS(UpgradeEntity, Value, Price, Piggy)
using DB_Upgrade_B = RowsOf<"Upgrade_B">;

struct TitleUpgradeEntity : UpgradeTarget {
    int Max = 0;  // number of titles

    explicit TitleUpgradeEntity(const Row& row) : UpgradeTarget(row), Max(row.Get<int>("Max")) {}
};
using DB_TitleUpgrade = RowsOf<"TitleUpgrade">;
using TitleUpgradeTable = KeyedTable<DB_TitleUpgrade, TitleUpgradeEntity, &TitleUpgradeEntity::Key>;
