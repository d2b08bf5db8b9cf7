/*
 * Declares the one call that adds these features to the game.
 */
#pragma once
void OfferRookie();
