#pragma once
// Features of the main screen are switched on and off from outside, and held back from versions of the game
// that are too old for them.
#include <string>

namespace FeatureController {
// Whether this game has at least that version; a part that is missing is lower than any.
bool CheckVersion(const std::string& required);
// What is not named outside keeps its own rules.
bool Shows(const std::string& feature);
}  // namespace FeatureController
