/*
 * Loads event tables whose rows are grouped by a column as they are read.
 */
#include "tables/event_tables.h"

void RewardsPerRegionMilestoneEntity::AddLevel(const Row& row) {
    AddRow(Dictionary, row, &RewardsPerRegionEntity::Level);
}

void MiniGamePointTable::GetDatabase() {
    LoadTable(gifts, List);
    LoadTable(shovels, Shop);
    // Rows with the same Milestone share one entry, and each adds its level there.
    Table(regions).ForEachEntity(
        [&](const Row& row) { RewardsPerRegion[row.Get<int>("Milestone")].AddLevel(row); });
}

void MiniGameEasterEggTable::GetDatabase() {
    Table(DB_EasterEgg_Skill::Name).ForEachEntity([&](const Row& row) {
        auto eggs = row.As<MiniGameEggEntity>();
        DictEgg[eggs.Id].push_back(std::move(eggs));
    });
}
