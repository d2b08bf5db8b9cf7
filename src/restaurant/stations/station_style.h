#pragma once
// How the station of a dish looks: content/scenes/Stations.yaml has a line a dish.
#include <string>
#include <vector>

#include "platform/describe.h"
#include "restaurant/scenery/hue.h"

struct StationStyle {
    Hue Front;
    std::vector<std::string> Tools;  // on the worktop, one for each cooking spot
    bool Hot = false;                // they steam while somebody cooks
    bool Starts = false;             // cooking begins with a clip of its own, Idle_to_Atk
    bool Skinned = false;            // the names of its clips begin with the spot's skin
    std::string Animal;              // stands for each cooking spot, and walks about the pasture

    static const StationStyle& Of(int dish);
};
MEMBERS(StationStyle, Front, Tools, Hot, Starts, Skinned, Animal)
