/*
 * Registers the shop with the main screen and the restaurant scene: its buttons and badges, its
 * windows, the walking television and the wait for a purchase. The functions given to OfferPart
 * add their component to the scene they are handed.
 */
#include "features/shop/shop.h"

#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "app/services/purchases/purchase_waiting.h"
#include "features/shop/growth/growth_pack.h"
#include "features/shop/television.h"
#include "features/shop/ui_shop.h"

void OfferShop() {
    OfferBoosts();
    UIMainGame::Offer<UIButtonShop, UINotiShop, UINotiShopEventUniverse>("btnShop");
    UIMainGame::Offer<UIButtonRecruitmentSeason>("btnSeason");
    UIMainGame::Offer<UIButtonAdsPremium>("btnAdsPremium");
    MainGameScene::Offer<UIShop, UIPopupGem1, UIRewardNoads>();
    MainGameScene::OfferPart([](MainGameScene& scene) { scene.Host().Add<UITiviReward>(); });
    OfferPackages();
    OfferGrowthPack();
    MainGameScene::OfferPart([](MainGameScene& scene) { scene.Host().Add<PurchaseWaiting>(); }, true);
}
