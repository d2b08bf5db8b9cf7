/*
 * Reads the station styles once, on the first call, and hands out references into that lasting
 * map.
 */
#include "restaurant/stations/station_style.h"

#include <map>

#include "core/enums.h"
#include "tables/settings.h"

const StationStyle& StationStyle::Of(int dish) {
    static const auto styles = [] {
        std::map<std::string, StationStyle, std::less<>> read;
        for (const auto& line : cells::ReadObject(Settings::Read("../scenes/Stations")))
            ReadMembers(line.Value, read[line.Name]);
        return read;
    }();
    auto own = styles.find(EnumName(static_cast<DishType>(dish)));
    // The table must have a line "Any", or at() throws here.
    return own == styles.end() ? styles.at("Any") : own->second;
}
