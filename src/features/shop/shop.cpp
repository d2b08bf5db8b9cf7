#include "features/shop/shop.h"

#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "features/shop/ui_shop.h"

void OfferShop() {
    OfferBoosts();
    UIMainGame::Offer<UIButtonShop, UINotiShop>("btnShop");
    UIMainGame::Offer<UIButtonRecruitmentSeason>("btnSeason");
    MainGameScene::Offer<UIShop>();
}
