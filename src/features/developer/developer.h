#pragma once
// Tools for those who make the game. They show on the devices of testers alone: see
// app/services/device_manager.h.
void OfferDeveloper();
