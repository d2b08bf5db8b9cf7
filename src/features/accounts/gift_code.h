#pragma once
// What the server says that a code is worth: "Currency;Diamond;50|Key;Golden;1".
#include "core/rewards.h"

namespace GiftCode {
// Throws std::invalid_argument unless all of it is sound and known.
std::vector<LootData> Read(const std::string& value);
// Asks the server, and gives. The code is used up by then, so no window is needed for it.
void Redeem(const std::string& code);
}  // namespace GiftCode
