#pragma once
// What stands around a restaurant in another world.
void OfferJourneyButtons();
