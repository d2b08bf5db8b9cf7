#pragma once
// Restaurants stand in zones, their levels. Maps, universes and cars are all kept by zone and level.
#include "tables/table.h"

template <class Level>
struct ZoneOf {
    int Zone = 0;
    ::Dictionary<int, Level> Dictionary;
};

template <class Level>
struct ZonedTable {
    ::Dictionary<int, ZoneOf<Level>> Dictionary;

    const ZoneOf<Level>* FindZone(int zone) const { return Dictionary.Find(zone); }
    const Level* FindLevel(int zone, int level) const {
        const ZoneOf<Level>* found = FindZone(zone);
        return found ? found->Dictionary.Find(level) : nullptr;
    }

  protected:
    // Hands each row of a table to the level that its columns Zone and Level name.
    template <class Action>
    void ForEachLevelRow(std::string_view table, Action action) {
        Table(table).ForEachEntity([&](const Row& row) {
            const Level* level = FindLevel(row.Get<int>("Zone"), row.Get<int>("Level"));
            if (!level) throw std::invalid_argument("columns Zone and Level: there is no such level");
            action(const_cast<Level&>(*level), row);
        });
    }
    // The same, where the first row of a level also describes the level itself.
    template <class Action>
    void ForEachNewLevelRow(std::string_view table, Action action) {
        Table(table).ForEachEntity([&](const Row& row) {
            int number = row.Get<int>("Zone");
            ZoneOf<Level>& zone = Dictionary[number];
            zone.Zone = number;
            int level = row.Get<int>("Level");
            if (!zone.Dictionary.Has(level)) zone.Dictionary.Add(level, Describe(table, row));
            action(*zone.Dictionary.Find(level), row);
        });
    }

  private:
    // Without it the next row would describe the level, and the things of this one would be missing.
    static Level Describe(std::string_view table, const Row& row) {
        try {
            return row.As<Level>();
        } catch (const std::invalid_argument& error) {
            throw std::runtime_error("The table " + std::string(table) + " does not describe level " +
                                     std::to_string(row.Get<int>("Zone")) + "." +
                                     std::to_string(row.Get<int>("Level")) + ": " + error.what());
        }
    }
};
