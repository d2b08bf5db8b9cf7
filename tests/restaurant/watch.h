#pragma once
// Watches a running restaurant.
#include <functional>
#include <map>

#include "core/observer.h"
#include "restaurant/floor/records.h"

// What guests get, how long they wait for it, and what the player earns.
struct Watch : Owner {
    Watch();

    std::map<DishPtr, int> Owed;
    std::map<std::string, double> Since;
    int Sold = 0;
    double Worth = 0, Longest = 0;
    int Paid = 0;
    double Earned = 0;  // coins, of all kinds

    void Look();
    void Pass(double seconds);  // of game time, which flies
};

// Lets the restaurant work for some minutes, with ZESTORIA_HOURS=1 for an hour, while the staff is dragged,
// interrupted, merged and replaced at random moments. Nobody waits for ever, the coins agree with what was
// sold, and at closing time every seat, station, counter and worker is free again.
// More may go on in the restaurant: that is then called again and again, and once more at closing time, to
// end.
void ExpectNothingLost(double minutes, const std::function<void(bool last)>& more = {});
