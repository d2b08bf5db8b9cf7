#pragma once
// Odds and ends for lists that the standard library lacks. Whatever returns a list leaves its argument alone.
#include <algorithm>
#include <vector>

#include "platform/random.h"

namespace foundation {
template <class T>
std::vector<T> Append(std::vector<T> list, const std::vector<T>& items) {
    list.insert(list.end(), items.begin(), items.end());
    return list;
}
// The place of the first element that equals a value, or -1.
template <class T>
int IndexOf(const std::vector<T>& list, const T& value) {
    auto found = std::ranges::find(list, value);
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}
// The first of the largest or smallest elements; a default one for an empty list.
template <class T>
T Max(const std::vector<T>& list) {
    return list.empty() ? T{} : *std::ranges::max_element(list);
}
template <class T>
T Min(const std::vector<T>& list) {
    return list.empty() ? T{} : *std::ranges::min_element(list);
}
// Each entry takes away one element that equals it.
template <class T>
void RemoveRange(std::vector<T>& list, const std::vector<T>& entries) {
    for (const T& entry : entries)
        if (auto found = std::ranges::find(list, entry); found != list.end()) list.erase(found);
}
// No element keeps its place. Random::Shuffle gives every order.
template <class T>
void Shuffle(std::vector<T>& list) {
    for (int i = static_cast<int>(list.size()) - 1; i > 0; i--)
        std::swap(list[i], list[Random::IntBelow(0, i)]);
}
}  // namespace foundation
