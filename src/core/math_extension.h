#pragma once
// Amounts, which may grow far beyond whole numbers, the texts in which players see them, and draws by weight.
#include <span>
#include <string>
#include <vector>

#include "platform/datetime.h"

namespace MathExtension {
// "999", "12.3k", "1.2M", "15aa".
std::string Show(double amount);

// "1d 2h 3m", " 1m 5s", "0.5s": what comes first but is no day begins with a space.
std::string Show(TimeSpan span);
// The two largest units: "1D 2H", "2M 0S".
std::string ShowLess(TimeSpan span);
// The same without a unit of which there is none: "1D", "2M".
std::string ShowLength(TimeSpan span);
// "1:02:03:04", "02:03:04", "03:04".
std::string ShowTime(TimeSpan span);
// What is left: a clock, but nobody counts the seconds of a day.
std::string ShowLeft(TimeSpan span);

// Whether one who holds `amount` can pay `price`.
constexpr bool Compare(double amount, double price) {
    return amount >= price;
}
// Crossed bounds give the upper one.
constexpr double Clamp(double value, double min, double max) {
    return value > max ? max : value < min ? min : value;
}
// The sum, never above Constant::Max. What is not a number adds nothing.
double AddCapped(double amount, double more);

// Weights as running sums, the form in which tables keep them for drawing.
std::vector<float> ToRateArray(std::span<const float> weights);
// An index drawn by weight: from running sums, or from the weights themselves. Without any weight above zero
// it is 0, of an empty list -1.
int RandomIndexRateArray(std::span<const float> sums);
int RandomIndexRate(std::span<const float> weights);
}  // namespace MathExtension
