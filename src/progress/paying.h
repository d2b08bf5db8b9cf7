#pragma once
// How the player pays for what a map sells.
#include <string>

#include "core/enums.h"

namespace Paying {
double Has(CurrencyType type);
// False: the player can't pay, and is told so.
bool Check(CurrencyType type, double price);
// "Upgrade_012": thing 2 of map 0.1, as the analytics know it.
std::string LocationId(const std::string& what, int thing);
}  // namespace Paying
