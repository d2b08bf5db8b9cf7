#include "features/guests/guests.h"

#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "features/guests/ui_button_vip.h"
#include "features/guests/ui_rewards.h"
#include "features/guests/vip_manager.h"

void OfferGuests() {
    MainGameScene::OfferPart([](MainGameScene&) { Object::New("guests")->Add<VipManager>(); });
    MainGameScene::Offer<UIRewards>();
    UIMainGame::Offer<UIButtonVipOf<TypeVip::Miner>>("btnMiner");
    UIMainGame::Offer<UIButtonVipOf<TypeVip::Rexmond>>("btnRexmond");
    UIMainGame::Offer<UIButtonVipOf<TypeVip::Santa>>("btnSanta");
    UIMainGame::Offer<UIButtonVipOf<TypeVip::LottoVip>>("btnLottoVip");
    UIMainGame::Offer<UIButtonVipOf<TypeVip::Jewelry>>("btnJewelry");
    UIMainGame::Offer<UIButtonVipOf<TypeVip::Noel_New>>("btnNoelNew");
}
