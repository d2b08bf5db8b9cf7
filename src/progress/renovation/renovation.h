#pragma once
// How far the player has built the restaurant, and whether the next one is open to the player.

class UIView;

namespace Renovation {
float Progress();  // 0 to 1: the levels of all stations, and the upgrades that are bought
bool CheckEnoughCurrency();
bool CheckAllUpgrades();  // all upgrades are bought
bool CheckRenovate();     // coins, upgrades and stations are as far as they must be, and there is a next one
// Says what is still missing. Where there is a way to it, it leads there and closes the window.
void LeadOn(UIView& asked);
bool HasBar();  // the button to renovate comes early, with a bar that shows Progress; tuned from outside
void Offer();   // the screens; once, when the program starts
}  // namespace Renovation
