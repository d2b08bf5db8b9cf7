#include "restaurant/scenery/scene_look.h"

#include <map>

#include "tables/settings.h"

const SceneMeasures& SceneMeasures::Get() {
    static const auto measures = Settings::Load<SceneMeasures>("../scenes/Measures");
    return measures;
}

const SceneLook& SceneLook::Of(int zone) {
    static std::map<int, SceneLook> looks;
    auto known = looks.find(zone);
    if (known == looks.end())
        known = looks.emplace(zone, Settings::Load<SceneLook>("../scenes/Zone" + std::to_string(zone))).first;
    return known->second;
}
