#pragma once
// Restaurants stand in zones, their levels. Maps, universes and cars are all kept by zone and level.
#include "tables/data_table.h"

template <class Level>
struct ZoneOf {
    int Zone = 0;
    ::Dictionary<int, Level> Dictionary;

    // Throws when the row does not describe it. The next row would, without the things of this one.
    void AddLevel(std::string_view table, const Row& row) {
        const int number = row.Get<int>("Level");
        try {
            Dictionary.Add(number, row.As<Level>());
        } catch (const std::invalid_argument& error) {
            throw std::runtime_error("The table " + std::string(table) + " does not describe level " +
                                     std::to_string(Zone) + "." + std::to_string(number) + ": " +
                                     error.what());
        }
    }
};

template <class Level>
struct ZonedTable : IDataTable {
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
            std::invoke(action, const_cast<Level&>(*level), row);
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
            if (!zone.Dictionary.Has(level)) zone.AddLevel(table, row);
            std::invoke(action, *zone.Dictionary.Find(level), row);
        });
    }
};
