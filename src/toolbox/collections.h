#pragma once
// Lists under short names. Whatever returns a list leaves its argument alone.
#include <algorithm>
#include <vector>

#include "toolbox/numbers.h"

namespace foundation {
template <class T>
std::vector<T> Append(std::vector<T> list, const std::vector<T>& items) {
    list.insert(list.end(), items.begin(), items.end());
    return list;
}
template <class T>
std::vector<T> Append(std::vector<T> list, const T& item) {
    list.push_back(item);
    return list;
}
template <class T>
std::vector<T> Copy(const std::vector<T>& list) {
    return list;
}
template <class T>
std::vector<T> Sub(const std::vector<T>& list, int offset, int length) {
    return {list.begin() + offset, list.begin() + offset + length};
}
template <class T>
std::vector<T> RemoveAt(std::vector<T> list, int index) {
    list.erase(list.begin() + index);
    return list;
}
// The list without the first element that equals a value.
template <class T>
std::vector<T> Remove(std::vector<T> list, const T& value) {
    if (auto found = std::ranges::find(list, value); found != list.end()) list.erase(found);
    return list;
}

// The place of the first element that equals a value or fulfils a condition, or -1.
template <class T>
int IndexOf(const std::vector<T>& list, const T& value) {
    auto found = std::ranges::find(list, value);
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}
template <class T, std::predicate<const T&> Condition>
int IndexOf(const std::vector<T>& list, Condition fits) {
    auto found = std::ranges::find_if(list, fits);
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}
template <class T>
bool Contains(const std::vector<T>& list, const T& value) {
    return IndexOf(list, value) != -1;
}
template <class Sequence>
int Count(const Sequence& sequence) {
    return static_cast<int>(std::ranges::distance(sequence));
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

// --- These change the list itself.
template <class T>
void Clear(std::vector<T>& list, int index, int count) {
    std::fill_n(list.begin() + index, count, T{});
}
template <class T>
std::vector<T>& Fill(std::vector<T>& list, const T& value) {
    std::ranges::fill(list, value);
    return list;
}
template <class T, std::invocable<int> Filler>
std::vector<T>& Fill(std::vector<T>& list, Filler filler) {
    for (int i = 0; i < Count(list); i++) list[i] = filler(i);
    return list;
}
template <class T>
void Swap(std::vector<T>& list, int i, int j) {
    std::swap(list[i], list[j]);
}
template <class T>
void Reverse(std::vector<T>& list, int from, int to) {
    std::reverse(list.begin() + from, list.begin() + to);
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
    for (int i = Count(list) - 1; i > 0; i--) Swap(list, i, Rand::Range(0, i));
}
}  // namespace foundation
