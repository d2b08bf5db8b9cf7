#pragma once
// What the restaurants make again and again: people, cars, station looks, tips.
#include <string>

#include "core/enums.h"

class Template;

void OfferTemplates();  // once, when the program starts

namespace ResourceManager {
const Template* LoadMachine(int dish);  // what stands at its cooking spots
const Template* LoadOutSide(OutSideType type);
const Template* LoadTip(const std::string& currency);
}  // namespace ResourceManager
