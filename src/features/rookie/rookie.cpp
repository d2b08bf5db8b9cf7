#include "features/rookie/rookie.h"

#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "features/rookie/ui_rewards_ads.h"
#include "features/rookie/ui_rookie.h"

void OfferRookie() {
    UIMainGame::Offer<UIButtonRookie, UINotiButtonRookie>("btnRookie");
    UIMainGame::Offer<UIButtonRewardsAds, UINotiRewardsAds>("btnRewardsAds");
    MainGameScene::Offer<UIRookie, UIRookieClaimReward, UIRewardsAds>();
}
