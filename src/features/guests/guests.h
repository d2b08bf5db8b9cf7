#pragma once

void OfferGuests();  // guests of honour
