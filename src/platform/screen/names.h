#pragma once
// What the names of widgets, operations and types tell about them.
#include <string>
#include <string_view>
#include <vector>

// Lower-case words of "btnClaimAd" or "No thanks", without those that only tell the kind: claim, ad.
std::vector<std::string> WordsOf(std::string_view name);
// Makes the name a text for the player: "Claim ad".
std::string SpokenName(std::string_view name);
bool HasWord(const std::vector<std::string>& words, std::string_view spaceSeparated);
