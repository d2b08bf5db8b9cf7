#pragma once
// Events of a few days without a ladder: two point shops, thanks for spent diamonds, the Thanksgiving wheel.
void OfferHolidays();
