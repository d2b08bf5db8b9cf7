/*
 * Hooks the rookie missions and the ad gifts into the main scene, with their buttons and windows.
 * ShowEnd hands out what was left when the seven days are over. It runs at the start of the scene
 * and again from a routine that follows the days.
 */
#include "features/rookie/rookie.h"

#include "app/hud/ui_main_game.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "core/date_time.h"
#include "features/rookie/ui_rewards_ads.h"
#include "features/rookie/ui_rookie.h"
#include "save/datasave_manager.h"

namespace {
void ShowEnd(MainGameScene& scene) {
    const RookieSave& saved = DataManager::Save->Rookie;
    // Nothing is handed out before the event has opened, while it still runs, without a known time
    // or outside the normal mode.
    if (!saved.IsOpen || saved.Enable() || !DateTimeStatic::IsKnown() ||
        DataManager::Save->Mode != GameMode::Normal)
        return;
    if (const std::vector<Given> late = Missions::End(); !late.empty())
        scene.Show<UILoot>({.Rewards = Loot::Bought(late), .Why = "The seven days are over"});
}

// A day may turn, and the last one end, while the game stays open.
Routine FollowDays(Ref<MainGameScene> scene) {
    while (true) {
        DataManager::Save->Rookie.CheckDay();
        co_yield Seconds(60);
        // With a window open the popup is put off, and the next round tries again a minute later.
        if (scene->Open().empty()) ShowEnd(*scene);
    }
}
}  // namespace

void OfferRookie() {
    MainGameScene::OfferPart(
        [](MainGameScene& scene) { Routines::StartFor(&scene, FollowDays(&scene), Segment::Real); });
    MainGameScene::OfferStart(MainGameScene::Start::SeasonEnd, &ShowEnd);
    UIMainGame::Offer<UIButtonRookie, UINotiButtonRookie>("btnRookie");
    UIMainGame::Offer<UIButtonRewardsAds>("btnRewardsAds");
    MainGameScene::Offer<UIRookie, UIRookieClaimReward, UIRewardsAds>();
}
