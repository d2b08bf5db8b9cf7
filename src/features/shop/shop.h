/*
 * Declares the one call that offers the shop to the game.
 */
#pragma once

void OfferShop();
