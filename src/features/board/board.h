#pragma once
// The merge board: a scene of its own, to which a button of the restaurant leads.
#include "platform/world/scenes.h"

void OfferBoard();
// The scene "Creative"; null for any other.
std::unique_ptr<Scenes::Source> FindBoard(const std::string& name);
