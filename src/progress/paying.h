#pragma once
// How the player pays for what a map sells.
#include <string>

#include "core/enums.h"
#include "platform/world/time.h"

namespace Paying {
double Has(CurrencyType type);
// False: he can't, and is told so.
bool Check(CurrencyType type, double price);
// "Upgrade_012": thing 2 of map 0.1, as the analytics know it.
std::string LocationId(const std::string& what, int thing);
}  // namespace Paying

// Once something is taken, another thing stands in its place: a second tap right after was not meant for it.
class Took {
  public:
    void Now() { at = Time::Real(); }
    bool Just() const { return Time::Real() - at < 0.3; }

  private:
    double at = -1;
};
