/*
 * Declares the call that adds the journeys to the main game.
 */
#pragma once
void OfferUniverses();
