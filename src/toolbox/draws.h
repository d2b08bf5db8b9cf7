#pragma once
// More ways to draw by chance, and sums, for whoever has a list at hand.
#include <iterator>
#include <numeric>
#include <span>
#include <vector>

#include "core/math_extension.h"
#include "platform/random.h"

namespace MathExtension {
// Both ends included; `from` itself when there is nothing between them.
inline int RandomTo(int from, int to) {
    return from >= to ? from : Random::IntTo(from, to);
}
inline double RandomTo(double from, double to) {
    return Random::Number(from, to);
}
inline bool RandomBool() {  // once in three times
    return RandomTo(0, 2) == 0;
}
inline bool RandomInRange(double range) {
    return Random::Uniform() <= range;
}
inline bool RandomOutRange(double range) {
    return !RandomInRange(range);
}
template <class List>
int RandomIndex(const List& list) {
    return RandomTo(0, static_cast<int>(std::size(list)) - 1);
}
// A default one of an empty list.
template <class List>
auto RandomOf(const List& list) -> std::iter_value_t<decltype(std::begin(list))> {
    const auto* picked = Random::Pick(list);
    return picked ? *picked : std::iter_value_t<decltype(std::begin(list))>{};
}
template <class List, class Condition>
auto GetRandomValueSatisfyingCondition(const List& list, Condition fits)
    -> std::iter_value_t<decltype(std::begin(list))> {
    const auto* picked = Random::PickIf(list, fits);
    return picked ? *picked : std::iter_value_t<decltype(std::begin(list))>{};
}

// Whole numbers begin anew when they grow too large.
template <class T>
T Sum(std::span<const T> list) {
    if constexpr (std::is_same_v<T, int>)
        return static_cast<int>(std::accumulate(list.begin(), list.end(), 0u));
    else
        return std::accumulate(list.begin(), list.end(), T{});
}
template <class T>
T Sum(const std::vector<T>& list) {
    return Sum(std::span<const T>(list));
}
inline std::vector<int> ToRateArray(std::vector<int> weights) {
    std::partial_sum(weights.begin(), weights.end(), weights.begin());
    return weights;
}
// From running sums; the first index has one chance more than its weight.
inline int RandomIndexRateArray(const std::vector<int>& sums) {
    if (sums.empty()) return -1;
    const int drawn = RandomTo(0, sums.back());
    for (size_t i = 0; i < sums.size(); i++)
        if (sums[i] >= drawn) return static_cast<int>(i);
    return 0;
}
}  // namespace MathExtension
