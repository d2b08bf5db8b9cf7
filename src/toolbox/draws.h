#pragma once
// More ways to draw by chance, sums, and what else can be done with amounts, for whoever has a list at hand.
#include <iterator>
#include <numeric>
#include <span>
#include <vector>

#include "core/math_extension.h"
#include "platform/geometry.h"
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
template <class List>
void Swap(List& list, int a, int b) {
    std::swap(list[a], list[b]);
}
template <class List>
void Shuffle(List& list) {
    Random::Shuffle(list);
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
// Draws from running sums; the first index has one chance more than its weight.
inline int RandomIndexRateArray(const std::vector<int>& sums) {
    if (sums.empty()) return -1;
    const int drawn = RandomTo(0, sums.back());
    for (size_t i = 0; i < sums.size(); i++)
        if (sums[i] >= drawn) return static_cast<int>(i);
    return 0;
}
inline int RandomIndexRate(const std::vector<int>& weights) {
    return RandomIndexRateArray(ToRateArray(weights));
}

// --- Amounts and times.
constexpr double Clamp(double value, Vec2 range) {
    return Clamp(value, range.x, range.y);
}
constexpr double Max(double value, double target) {
    return value >= target ? value : target;
}
constexpr double Min(double value, double target) {
    return value >= target ? target : value;
}
// Follows a pattern of d, h, m, s and f, doubled for leading zeros; other letters stand behind a backslash:
// "hh\:mm" -> "07:30".
inline std::string Show(TimeSpan span, std::string_view format) {
    struct Part {
        char Letter;
        int64_t Value;
    };
    const int64_t ticks = std::abs(span.Ticks);
    const Part parts[] = {{'d', ticks / TimeSpan::Day},
                          {'h', ticks / TimeSpan::Hour % 24},
                          {'m', ticks / TimeSpan::Minute % 60},
                          {'s', ticks / TimeSpan::Second % 60},
                          {'f', ticks / (TimeSpan::Second / 10) % 10}};
    std::string text;
    while (!format.empty()) {
        const char letter = format.front();
        const size_t count = std::min(format.find_first_not_of(letter), format.size());
        const Part* part = std::ranges::find(parts, letter, &Part::Letter);
        if (part == std::end(parts)) {
            const size_t used = letter == '\\' && format.size() > 1 ? 2 : 1;
            text += format[used - 1];
            format.remove_prefix(used);
            continue;
        }
        const std::string digits = std::to_string(part->Value);
        text.append(count - std::min(count, digits.size()), '0') += digits;
        format.remove_prefix(count);
    }
    return text;
}
}  // namespace MathExtension
