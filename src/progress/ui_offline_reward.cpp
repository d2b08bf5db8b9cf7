#include "progress/ui_offline_reward.h"

#include "app/services/ads_manager.h"
#include "core/math_extension.h"
#include "platform/devices/store.h"
#include "platform/screen/terms.h"
#include "save/currency_utils.h"
#include "save/datasave_manager.h"
#include "save/time_save.h"
#include "save/user_save.h"

void UIOfflineReward::Init() {
    currency.Type = Utils::SetCurrency();
    txtTitle->SetTerm(DataManager::Save->Mode == GameMode::Normal ? "HI BOSS" : "Offline Earnings");
    icon->Set("OfflineReward", Utils::GetCurrency(CurrencyType::Coin));
}

void UIOfflineReward::Show(std::any reward) {
    auto earned = std::any_cast<OfflineReward>(reward);
    currency.Value = earned.Coins;
    mul = 1;
    UIView::Show();
    uiCurrency->Set(currency.Type);
    uiCurrency->Set(currency.Value);
    static_cast<Button*>(Element("Double"))->SetLabel(Terms::Translate("Claim") + " X2");
    txtTime->Set(Terms::Translate("You are away for:") + " " + MathExtension::Show(earned.Minutes) + " m/" +
                 MathExtension::Show(earned.Cap) + " m");
    Store::Batch both;
    DataManager::Save->Time->SetLastTimeOut();
    DataManager::Save->Time->Save();
    Receive("Free");
}

void UIOfflineReward::Receive(const std::string& locationId) {
    UserSave& user = DataManager::Save->User;
    user.AddCurrency(currency.Type, currency.Value, "OfflineReward", locationId);
    user.Save();
}

void UIOfflineReward::Claim() {
    Hide();
}

void UIOfflineReward::Double() {
    AdsManager::S().ShowRewardedAd({this, &UIOfflineReward::Watched}, "R_OfflineReward");
}

void UIOfflineReward::Watched() {
    if (!IsShow()) return;
    Receive("Ads");
    mul = 2;
    Hide();
}

void UIOfflineReward::Hide() {
    if (!IsShow()) return;
    UIView::Hide();
    MainGameScene::S()->Fix->Fly({currency.Type, currency.Value * mul});
    MainGameScene::S()->ShowStartPopup();
}
