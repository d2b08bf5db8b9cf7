#pragma once
// The one source of chance. Upper bounds are told by the names: "To" includes it, "Below" does not.
#include <cstdint>
#include <functional>
#include <iterator>
#include <utility>

#include "platform/geometry.h"

namespace Random {
// The same seed gives the same draws. Without one, every start of the program has its own.
void Seed(uint64_t seed);
// Draws come from here until the next Seed: numbers from 0 up to, but never, 1.
void Use(std::function<double()> source);

double Uniform();
// A number from `from` up to, but never, `to`; `from` itself when there is nothing between them.
double Number(double from, double to);
inline double Number(Vec2 range) {
    return Number(range.x, range.y);
}
int IntTo(int from, int to);
int IntBelow(int from, int below);
// Never at 0, always at 1.
bool Chance(double rate);

// A pointer to any one element; null when there is none.
template <class List>
auto Pick(List&& list) -> decltype(&*std::begin(list)) {
    if (std::empty(list)) return nullptr;
    return &*std::next(std::begin(list), IntBelow(0, static_cast<int>(std::size(list))));
}
// The same among those that fulfil a condition.
template <class List, class Condition>
auto PickIf(List&& list, Condition&& fits) -> decltype(&*std::begin(list)) {
    decltype(&*std::begin(list)) picked = nullptr;
    int seen = 0;
    for (auto& item : list)
        if (fits(item) && IntBelow(0, ++seen) == 0) picked = &item;
    return picked;
}
// One drawn by weight, which `rate` says of each: a member, or a function. Where nothing weighs anything it
// is the first.
template <class List, class Rate>
auto PickBy(List&& list, Rate&& rate) -> decltype(&*std::begin(list)) {
    if (std::begin(list) == std::end(list)) return nullptr;
    float sum = 0, passed = 0;
    for (auto& item : list) sum += std::invoke(rate, item);
    // Above zero and up to the sum, so that nothing without a weight is ever drawn.
    const auto drawn = static_cast<float>(sum * (1 - Uniform()));
    for (auto& item : list)
        if ((passed += std::invoke(rate, item)) >= drawn) return &item;
    return &*std::begin(list);
}
template <class List>
void Shuffle(List& list) {
    for (int i = static_cast<int>(std::size(list)) - 1; i > 0; i--) std::swap(list[i], list[IntTo(0, i)]);
}
}  // namespace Random
