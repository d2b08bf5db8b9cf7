/*
 * Turns currency codes into symbols and prices in millionths into text. The two functions share no
 * state, and neither puts symbol and number together; that is left to the caller.
 */
#include "core/currency_tools.h"

#include <cmath>

#include "core/fixed.h"
#include "platform/screen/terms.h"

std::optional<std::string_view> CurrencyTools::TryGetCurrencySymbol(std::string_view isoCode) {
    // The views point to string literals, so a returned symbol stays valid after the call.
    static const FixedMap<std::string_view, std::string_view> symbols{
        {"USD", "$"},   {"EUR", "€"},   {"GBP", "£"},   {"JPY", "¥"},  {"CNY", "¥"},  {"KRW", "₩"},
        {"VND", "₫"},   {"INR", "₹"},   {"IDR", "Rp"},  {"THB", "฿"},  {"PHP", "₱"},  {"MYR", "RM"},
        {"SGD", "$"},   {"HKD", "HK$"}, {"TWD", "NT$"}, {"AUD", "$"},  {"NZD", "$"},  {"CAD", "$"},
        {"MXN", "$"},   {"BRL", "R$"},  {"ARS", "$"},   {"CLP", "$"},  {"COP", "$"},  {"CHF", "CHF"},
        {"SEK", "kr"},  {"NOK", "kr"},  {"DKK", "kr."}, {"PLN", "zł"}, {"CZK", "Kč"}, {"HUF", "Ft"},
        {"RUB", "₽"}, {"UAH", "₴"},   {"TRY", "₺"},   {"ILS", "₪"},  {"ZAR", "R"},  {"NGN", "₦"},
    };
    const std::string_view* symbol = symbols.Find(isoCode);
    return symbol ? std::optional(*symbol) : std::nullopt;
}

std::string CurrencyTools::PriceShow(int64_t price) {
    constexpr int64_t one = 1'000'000, cent = one / 100, most = int64_t{INT32_MAX} * one;
    // Whole prices lose their decimals: 5000000 gives "5". Larger ones than an int32 can hold take
    // the path below and keep two decimals.
    if (price % one == 0 && std::abs(price) <= most) return Format("{0:N0}", {price / one});
    // Halves are rounded up here, where the price is still exact.
    const int64_t cents = (price + (price < 0 ? -cent : cent) / 2) / cent;
    // For 4985000, adding half a cent and dividing gives 499 cents, hence "4.99".
    return Format("{0:N}", {static_cast<double>(cents) / 100});
}
