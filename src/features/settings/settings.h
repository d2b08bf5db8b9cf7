#pragma once
// What the player sets as he likes it, and what the game asks of him. Once, when the program starts.
void OfferSettings();
