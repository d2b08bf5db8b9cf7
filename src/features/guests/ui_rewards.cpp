/*
 * Fills the window with a guest's offer, sells it for a video and passes the taken offer back to
 * VipManager. The request Asked carries guest, reward and the paid mark from opening to closing.
 */
#include "features/guests/ui_rewards.h"

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/shop.h"
#include "app/services/analytics/firebase_manager.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "features/guests/vip_manager.h"
#include "save/datasave_manager.h"
#include "save/events/event_slot.h"

void UIRewards::Init() {
    LookAgain({EventID::PurchaseRewardSuccess});
}

void UIRewards::OnShow() {
    FirebaseManager::OnPopupVip(Asked.Guest);
}

void UIRewards::OnHide() {
    VipManager* guests = VipManager::S();
    // Paid is read at closing time, so a visit that was paid for in between brings no ad.
    if (!*Asked.Paid && Asked.Guest == TypeVip::Rexmond && guests) guests->ShowInterAd();
}

void UIRewards::Fill() {
    const std::string kind(EnumName(Asked.Guest));
    titleTxt->SetTerm("Name_Vip/" + kind);
    contentTxt->SetTerm("Desc_Vip/" + kind);
    avatar->Set("Vip", kind);
    currency->Set(Asked.Reward.Type);
    currency->Set(Asked.Reward.Value);
    btnNoAds->SetActive((Asked.Guest == TypeVip::Rexmond || Asked.Guest == TypeVip::Miner) &&
                        DataManager::Save->General.Reward);
    VipManager* guests = VipManager::S();
    // The callback holds its own copy of the offer, so it doesn't depend on Asked still being the
    // same when the video ends.
    btnTake->SellForAd(VipManager::Placement(Asked.Guest),
                       Callback<>(guests, [guests, offer = VipData(Asked)] { guests->TakeSuccess(offer); }));
    const auto bonus = VipManager::Bonus();
    point->SetActive(bonus.has_value());
    if (!bonus) return;
    // Point2 belongs to the special slot; another bonus type takes the picture of the normal one.
    point->SetPoint(EventSlot::Of(bonus->Type == CurrencyType::Point2).Point());
    point->Set(Terms::Translate("Bonus + {0}", {MathExtension::Show(bonus->Value)}));
}

void UIRewards::NoAds() {
    MainGameScene::S()->Show<UIRemoveAllAdsPackage>();
}
