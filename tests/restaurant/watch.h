#pragma once
// Watches a running restaurant.
#include <map>

#include "restaurant/floor/records.h"

// What guests get, and how long they wait for it.
struct Watch {
    std::map<DishPtr, int> Owed;
    std::map<std::string, double> Since;
    int Sold = 0;
    double Worth = 0, Longest = 0;

    void Look();
    void Pass(double seconds);  // of game time, which flies
};

// Lets the restaurant work for some minutes, with ZESTORIA_HOURS=1 for an hour, while the staff is dragged,
// interrupted, merged and replaced at random moments. Nobody waits for ever, the coins agree with what was
// sold, and at closing time every seat, station, counter and worker is free again.
void ExpectNothingLost(double minutes);
