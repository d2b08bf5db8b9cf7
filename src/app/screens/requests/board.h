#pragma once
// The merge board, and the recipe book that fills there.
#include "app/screens/requests/request.h"
#include "core/enums.h"

// What a flavour becomes, level by level.
template <>
struct Request<class UIRoad> {
    DishCreativeType Flavour;
};
template <>
struct Request<class UIWaterSupplyStation> {};

template <>
struct Request<class UIInforDish> {
    int Id;
};
// A card that the player has just got.
template <>
struct Request<class UIOpenDish> {
    int Id;
    bool New;  // the first of its kind; any other brings diamonds
};
