#pragma once
// Stands in for the vendors of analytics and attribution, and for the social network: writes what they would
// be told into the file that ZESTORIA_ANALYTICS names, a line each.
#include <string>

namespace LocalAnalytics {
void Offer();
// What else a stand-in has to tell, with its second.
void Write(const std::string& line);
}  // namespace LocalAnalytics
