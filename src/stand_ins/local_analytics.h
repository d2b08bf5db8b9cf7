#pragma once
// Stands in for the vendors of analytics and attribution, and for the social network: writes what they would
// be told into one file, a line each.

namespace LocalAnalytics {
void Offer();  // when ZESTORIA_ANALYTICS names the file
}
