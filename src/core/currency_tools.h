#pragma once
// How the money of the world is written in prices.
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace CurrencyTools {
// "EUR" -> "€". None for a code that is not known.
std::optional<std::string_view> TryGetCurrencySymbol(std::string_view isoCode);
// A price in millionths: "4.99", "5", "1,234.50".
std::string PriceShow(int64_t price);
}  // namespace CurrencyTools
