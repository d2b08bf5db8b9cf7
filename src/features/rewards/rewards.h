#pragma once
// Chests, equipment and the reward popup. Once, when the program starts.
void OfferRewards();
