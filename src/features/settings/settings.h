#pragma once
// Offers what the player can set, and what the game asks the player. Once, when the program starts.
void OfferSettings();
