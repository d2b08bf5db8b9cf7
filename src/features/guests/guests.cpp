/*
 * Offers the main scene the guests' manager and reward window, and the main screen a button for
 * each of six kinds of guest.
 */
#include "features/guests/guests.h"

#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "features/guests/ui_button_vip.h"
#include "features/guests/ui_rewards.h"
#include "features/guests/vip_manager.h"

void OfferGuests() {
    // The manager gets an object of its own; until it exists, the buttons take their guests as
    // absent.
    MainGameScene::OfferPart([](MainGameScene&) { Object::New("guests")->Add<VipManager>(); });
    MainGameScene::Offer<UIRewards>();
    UIMainGame::Offer<UIButtonVipMiner>("btnMiner");
    UIMainGame::Offer<UIButtonVipRexmond>("btnRexmond");
    UIMainGame::Offer<UIButtonVipEvent<TypeVip::Santa>>("btnSanta");
    UIMainGame::Offer<UIButtonVipEvent<TypeVip::LottoVip>>("btnLottoVip");
    UIMainGame::Offer<UIButtonVipEvent<TypeVip::Jewelry>>("btnJewelry");
    UIMainGame::Offer<UIButtonVipEvent<TypeVip::Noel_New>>("btnNoelNew");
}
