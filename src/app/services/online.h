#pragma once
// The game's own share of the online services: which start, and when, says app/boot/app_manager.h.
void OfferOnlineServices();
