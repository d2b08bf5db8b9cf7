#include "core/currency_tools.h"

#include "core/fixed.h"

std::optional<std::string_view> CurrencyTools::TryGetCurrencySymbol(std::string_view isoCode) {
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
