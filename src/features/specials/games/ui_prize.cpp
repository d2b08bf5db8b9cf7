/*
 * Gives prizes at once and lets them fly only when the window hides, before the skill's callback
 * runs. Begin must come first, since it sets the special and empties the list that More
 * multiplies.
 */
#include "features/specials/games/ui_prize.h"

#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"

bool UIPrize::OffersAds() {
    return DataManager::Save->RemoteConfig.EventTier3() == "b";
}

bool UIPrize::GoesOn() {
    return DataManager::Save->RemoteConfig.EventTier3() == "a";
}

void UIPrize::Give(const CurrencyData& prize, const char* location) {
    payout.Give(prize, location, std::to_string(special));
}

void UIPrize::Begin(int newSpecial) {
    special = newSpecial;
    won.clear();
}

void UIPrize::Win(const CurrencyData& prize, bool ad) {
    if (prize.Value <= 0) return;
    won.push_back(prize);
    Give(prize, ad ? "Ads_SkillSpecial" : "SkillSpecial");
}

void UIPrize::More(int times) {
    // Win has already given one share: with times 3, a prize of 50 adds 100.
    for (const CurrencyData& prize : std::exchange(won, {}))
        Give({prize.Type, prize.Value * (times - 1)}, LocationOfMore(prize));
    // When the window has already closed, OnHide won't come again, so the payout flies from here.
    IsShow() ? Hide() : payout.Fly();
}

void UIPrize::OnHide() {
    payout.Fly(source);
    Closed()();
}
