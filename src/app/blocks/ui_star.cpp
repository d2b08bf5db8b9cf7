/*
 * Chooses a star picture by number: 0 is the star that is off, the others repeat in turn.
 */
#include "app/blocks/ui_star.h"

#include "tables/datalive_manager.h"

void UIStar::Set(bool active) {
    // At least 1, since the remainder below divides by it. With MaxStars at 5 there are 4 colours,
    // and milestone 5 gets 5 % 4 + 1 = 2.
    int colors = std::max(DataManager::Live->GameConfig.MaxStars - 1, 1);
    Image::Set("Star", std::to_string(active ? milestone % colors + 1 : 0));
}

void UIStar::SetStarSpecial(bool active, int mile) {
    Image::Set("StarSpecial", std::to_string(active ? mile + 1 : 0));
}
