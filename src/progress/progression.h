#pragma once
// The screens with which the player builds a restaurant.

// Once, when the program starts: the main screen gets them.
void OfferProgression();
