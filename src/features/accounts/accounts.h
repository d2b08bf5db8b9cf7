#pragma once
// The player's account on the game's own server, and gift codes. Once, when the program starts.
void OfferAccounts();
