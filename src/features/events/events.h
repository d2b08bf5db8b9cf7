/*
 * Declares the call that registers the live events with the game.
 */
#pragma once
void OfferEvents();
