#include "progress/ui_offline_reward.h"

#include <cmath>

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/shop.h"
#include "app/services/ads_manager.h"
#include "core/math_extension.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "platform/screen/terms.h"
#include "restaurant/floor/registries.h"
#include "save/currency_utils.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/shop_save.h"
#include "save/time_save.h"
#include "save/universe_save.h"
#include "save/universe_slot.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

Request<UIOfflineReward> UIOfflineReward::Earned() {
    const DatasaveManager& save = *DataManager::Save;
    const GameConfig& config = DataManager::Live->GameConfig;
    const LevelEntity& level = DataManager::Base->ZoneB.Level();
    Request<UIOfflineReward> earned;
    earned.Cap =
        std::max(config.SumTimeOfflineRw * Registry::Stats[Stat::OfflineTime], config.MaxTimeOffline);
    earned.Minutes = std::min(static_cast<float>(save.Time->TimeOut().TotalSeconds() / 60), earned.Cap);
    float shortest = save.LastMode == GameMode::MiniGame ? config.TimeOfflineReward : config.WaitingTime;
    if (save.Mode != GameMode::MiniGame && earned.Minutes >= shortest)
        earned.Coins = level.BaseOffline +
                       Registry::Machines.AllCurrency() * level.IncreOffline * std::floor(earned.Minutes);
    return earned;
}

void UIOfflineReward::CheckOffline(MainGameScene& scene) {
    // How to renovate, in either layout of the screen: a newcomer sees nothing else before.
    if (!Tutorials::S().IsComplete(Lesson::RenovateA) && !Tutorials::S().IsComplete(Lesson::RenovateB))
        return;
    if (UniverseSlot::IsAway() && DataManager::Save->Universe->IsWellcome) return;  // he was never there
    if (auto earned = Earned(); earned.Coins > 0) scene.Show<UIOfflineReward>(earned);
}

void UIOfflineReward::Init() {
    currency.Type = Utils::SetCurrency();
    txtTitle->SetTerm(DataManager::Save->Mode == GameMode::Normal ? "HI BOSS" : "Offline Earnings");
    icon->Set("OfflineReward", Utils::GetCurrency(CurrencyType::Coin));
    btnDouble->SellForAd("R_OfflineReward", {this, &UIOfflineReward::Watched});
    RegisterListener<EventID::PurchaseRewardSuccess>({this, &UIOfflineReward::Fill});
}

void UIOfflineReward::Show() {
    currency.Value = Asked.Coins;
    UIView::Show();
    Store::Batch both;
    DataManager::Save->Time->SetLastTimeOut();
    DataManager::Save->Time->Save();
    payout.Give(currency, "OfflineReward", "Free");
}

void UIOfflineReward::Fill() {
    uiCurrency->Set(currency.Type);
    uiCurrency->Set(currency.Value);
    NoAdsButton->SetActive(DataManager::Save->Shop.CanBuy(PackageType::RemoveAllAds) &&
                           Tutorials::S().IsComplete(Lesson::StarterPack));
    IncreaseButton->SetActive(Tutorials::S().IsComplete(Lesson::Collection));
    btnDouble->SetLabel(Terms::Translate("Claim") + " X2");
    auto time = [](float minutes) { return MathExtension::ShowLess(TimeSpan::FromSeconds(minutes * 60)); };
    txtTime->Set(Terms::Translate("You are away for:") + " " + time(Asked.Minutes) + " / " + time(Asked.Cap));
}

// Grey while the ad is still on its way.
void UIOfflineReward::OnFrame() {
    btnDouble->SetInteractable(!DataManager::Save->General.IsShowRewardAds() ||
                               AdsManager::S().IsRewardedAdReady());
}

void UIOfflineReward::Claim() {
    Hide();
}

void UIOfflineReward::NoAds() {
    MainGameScene::S()->Show<UIRemoveAllAdsPackage>();
}

// What makes the restaurant earn longer.
void UIOfflineReward::Increase() {
    for (const auto& [id, piece] : DataManager::Base->ZoneUniverse.LevelMode().Equipment)
        if (piece.Stat == Stat::OfflineTime)
            MainGameScene::S()->Show<UIInforEquipment>({.Id = id, .Preview = true});
}

void UIOfflineReward::Watched() {
    payout.Give(currency, "OfflineReward", "Ads");  // he has earned it, whatever has become of the window
    IsShow() ? Hide() : payout.Fly();
}

void UIOfflineReward::Hide() {
    if (!IsShow()) return;
    UIView::Hide();
    payout.Fly();
}
