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
    std::string Animal;              // stands for each cooking spot, and walks about the pasture
    std::string Look = "Machine";    // of what is neither hot nor an animal, see machine_looks.h

    std::string LookOf() const { return Hot ? "MachineRamen" : Animal.empty() ? Look : "Animal"; }

    static const StationStyle& Of(int dish);
};
MEMBERS(StationStyle, Front, Tools, Hot, Animal, Look)
