#pragma once
// What is in a chest. Knows no screen: all of it is given and stored before any of it is seen.
#include "save/purse/granting.h"
#include "save/shop/chests_save.h"
#include "tables/item_rows.h"

// What comes out of the next chest of that type.
std::vector<LootData> CardsFromChest(ChestType type);
// Takes a won chest and gives what is drawn. Without one there is nothing in it.
std::vector<Given> OpenChest(ChestType type);

const ChestEntity& ChestOfMode(ChestType type);
// How likely a card is to be of a kind, those by rarity from common up.
struct ChestWeights {
    std::vector<float> Equipment, Special;
    SeasonData Season;  // one of the special staff in particular
};
// Of all cards that such chests give in the long run, with those that come for sure; they come to 1.
ChestWeights ChancesOf(ChestType type);
// What another one costs, for whoever has just opened one; wooden ones can't be bought.
std::optional<CurrencyData> PriceOfAnother(ChestType type);
