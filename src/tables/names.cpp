#include "tables/names.h"

#include <numeric>

#include "platform/random.h"

std::string RandomName() {
    std::vector<int> drawn = RandomNames(1);
    return DB_RandomName::GetEntity(drawn.front()).Get<std::string>("Name");
}

std::vector<int> RandomNames(int count) {
    std::vector<int> names(DB_RandomName::CountEntities());
    std::iota(names.begin(), names.end(), 0);
    Random::Shuffle(names);
    std::vector<int> drawn;
    for (int i = 0; i < count && !names.empty(); i++) drawn.push_back(names[i % names.size()]);
    return drawn;
}
