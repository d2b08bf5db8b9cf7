#pragma once
// 0, 1, 2 ...: so many rows, known by their positions.
#include <cstddef>
#include <numeric>
#include <vector>

inline std::vector<int> Positions(size_t count) {
    std::vector<int> positions(count);
    std::iota(positions.begin(), positions.end(), 0);
    return positions;
}
