#pragma once
// Restaurants to test in: those of the game, and one built by hand, with as many tables, stations and workers
// as a test wants.
#include "restaurant/floor/position_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/chef.h"
#include "restaurant/people/customer.h"
#include "restaurant/people/staff.h"
#include "restaurant/people/waiter.h"
#include "restaurant/stations/machines.h"
#include "tables/player_view.h"

// Of all countries. Other worlds are entered as a traveller enters them.
std::vector<MapPlace> AllRestaurants();
std::string NameOf(MapPlace map);

// Empty records, of a player who has come to this map.
void BeginAnew(MapPlace map = {});
// The game is started with what is stored, and the restaurant opens as it is built from the tables.
void EnterRestaurant();
// What its player buys bit by bit. New staff waits in boxes.
void BuyAllUpgrades();
void OpenBoxes();
void FinishStations();
int OpenSeats();  // at the tables, and free

struct Restaurant {
    int Tables = 1, Seats = 1, Stations = 1, Spots = 1, Counters = 0;
    int Waiters = 0, Chefs = 0, Staffs = 0;
    MapPlace Map{};
    bool Farm = false;  // two stations: one makes corn, the other popcorn of it

    // In an empty world, with empty records.
    void Open() const;
};
