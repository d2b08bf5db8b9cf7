#pragma once
// What the player does is said once, by whoever sees it happen, to all records that count such things:
//
//     DataManager::Save->Happened(Deed::Serve);
//
// A list of missions is an ICounts and knows which deeds are its own. So a new list touches nobody who does
// something, and what happens in the restaurant knows no list. The purse tells what comes and goes by itself.
#include "core/enums.h"

enum class Deed {
    Serve,  // a dish is paid for
    OpenStation,
    ImproveStation,  // by a level that was bought
    BuyUpgrade,      // of the map
    WatchAd,
    OpenChest,  // of any kind
    OpenGoldenChest,
    OpenSeasonChest,
    FindEquipment,  // a card of any kind
    FindRareEquipment,
    FindEpicEquipment,
    ImproveEquipment,  // counts as the level that it reached
    FinishRestaurant,  // the player moves on; the map is still the old one
    FinishCountry,
};

class ICounts {
  public:
    virtual ~ICounts() = default;
    virtual void Happened(Deed /*deed*/, double /*count*/) {}
    virtual void Earned(CurrencyType /*type*/, double /*value*/) {}
    virtual void Spent(CurrencyType /*type*/, double /*value*/) {}
};
