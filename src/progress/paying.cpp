/*
 * Reads the player's purse, tests prices against it and builds ids from the current zone and
 * level.
 */
#include "progress/paying.h"

#include "app/screens/main_game_scene.h"
#include "save/datasave_manager.h"
#include "save/purse/deal.h"
#include "save/purse/user_save.h"
#include "tables/database_manager.h"

double Paying::Has(CurrencyType type) {
    return DataManager::Save->User.Currency[type];
}

bool Paying::Check(CurrencyType type, double price) {
    // A deal that holds nothing but the price names what is lacking; an empty text means it can be
    // paid.
    std::string lacks = Deal{.Price = CurrencyData{type, price}}.Lacks();
    if (!lacks.empty()) Toast(lacks);
    return lacks.empty();
}

std::string Paying::LocationId(const std::string& what, int thing) {
    const ZoneTable& zones = DataManager::Base->ZoneB;
    return what + "_" + std::to_string(zones.Zone().Zone) + std::to_string(zones.Level().Level) +
           std::to_string(thing);
}
