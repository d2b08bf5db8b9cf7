#pragma once
// Screens, prices and rewards name coins and points in general; which ones they are depends on the kind of
// game that runs and on the events of the day.
#include "core/rewards.h"

struct Sprite;

namespace Utils {
GameMode GetGameMode();      // on the merge board, the one from which the player came
CurrencyType SetCurrency();  // the coin of the mode

// Names under which currencies have their pictures. Without a universe, that of the mode.
std::string GetUniverseCurrency(Universe universe);
std::string GetCurrency(CurrencyType type, Universe universe = Universe::None);
std::string GetOldCurrency(CurrencyType type, Universe universe = Universe::None);  // of the last events

// Equipment and special staff have other pictures and texts in each universe: "Equipment", "Equipment_Moon".
std::string OfMode(const std::string& name);
const Sprite* SkillIcon(int id);  // some skills have one for each world

int BoostRow(CurrencyType token);  // in the boost table; 0: the token is not one of a boost that lasts
CurrencyType GetPointType(Point point);
// Any currency becomes as much of the mode's coin.
LootData GetCoinToUniverse(const LootData& reward);
// Points become those of the slot in which their event runs.
LootData& ConvertCurrencyPoint(LootData& reward, Point point);
// Tickets and clovers become those of the mode's universe.
LootData& ConvertCurrencyUniverse(LootData& reward);
std::vector<LootData> ConvertListCurrencyUniverse(std::vector<LootData> rewards);
// Draws the equipment and special staff that are named by their rarity only. What there is none such for is
// dropped.
std::vector<LootData> Extract(const std::vector<LootData>& rewards);
}  // namespace Utils
