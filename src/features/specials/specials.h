#pragma once

void OfferSpecials();  // special staff: cards, skills and their games
