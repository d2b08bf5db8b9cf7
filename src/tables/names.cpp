/*
 * Draws names as row positions, which NameAt turns into text.
 */
#include "tables/names.h"

#include "core/positions.h"
#include "platform/random.h"

std::string NameAt(int row) {
    return DB_RandomName::GetEntity(row).Get<std::string>("Name");
}

std::vector<int> RandomNames(int count) {
    std::vector<int> names = Positions(static_cast<size_t>(DB_RandomName::CountEntities()));
    Random::Shuffle(names);
    std::vector<int> drawn;
    // Starts over when the names run out: five from three rows take the shuffled places 0, 1, 2,
    // 0, 1.
    for (int i = 0; i < count && !names.empty(); i++) drawn.push_back(names[i % names.size()]);
    return drawn;
}
