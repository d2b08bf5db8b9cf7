#pragma once
// How the money of the world is written in prices.
#include <optional>
#include <string_view>

namespace CurrencyTools {
// "EUR" -> "€". None for a code that is not known.
std::optional<std::string_view> TryGetCurrencySymbol(std::string_view isoCode);
}  // namespace CurrencyTools
