#include "features/events/ui_event_shop.h"

#include <algorithm>

#include "app/blocks/ui_item.h"
#include "app/screens/main_game_scene.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "features/events/ui_digging.h"
#include "platform/devices/store.h"
#include "save/datasave_manager.h"
#include "save/shop_save.h"
#include "save/user_save.h"
#include "tables/database_manager.h"

CurrencyData UIEventOffer::Points() const {
    return {row.Of.Currency, row.Row->Rewards.front().GetValue()};
}

void UIEventOffer::Set(const SeasonOffer& newOffer) {
    row = newOffer;
    SetIcon(*imgIcon, Points());
    txtAmount->Set("+" + MathExtension::Show(Points().Value));
    const bool ad = row.Row->Own.Type == OwnType::Ads;
    btnBuy->SetActive(!ad);
    btnWatch->SetActive(ad);
    txtTime->SetActive(false);
    if (ad)
        btnWatch->SellForAd(row.Of.Ad, {this, &UIEventOffer::Watched});
    else if (!row.Row->Own.Price)
        btnBuy->Withdraw();
    else
        btnBuy->Sell({.Price = *row.Row->Own.Price,
                      .Rewards = {Points()},
                      .Location = row.Of.Buy.Location,
                      .LocationId = row.Of.Buy.Id},
                     Callback<>(this, [this] { Fly(*btnBuy); }));
    UpdateUI();
}

void UIEventOffer::UpdateUI() {
    if (row.Row->Own.Type != OwnType::Ads) return;
    const EventShopSave& saved = *row.Of.Saved;
    const int left = std::max(0, row.Of.AdsPerDay - saved.TimeWatchAdInDay);
    const bool later = left > 0 && !row.Of.AdWaits();
    btnWatch->SetLabel(later ? Words::Term("Not Ready") : Format("{0}/{1}", {left, row.Of.AdsPerDay}));
    btnWatch->SetPaint(row.Of.AdWaits() ? Theme::Blue : Theme::Grey);
    if (later) txtTime->Run(saved.LastOpenTime, {this, &UIEventOffer::UpdateUI});
}

void UIEventOffer::OnClick() {
    ShowInfoEntityReward(Points());
}

void UIEventOffer::Watch() {
    if (row.Of.Saved->TimeWatchAdInDay >= row.Of.AdsPerDay) return Toast("WatchAdsRunOut");
    if (!row.Of.AdWaits()) return Toast("Not Ready");
    btnWatch->Pay();
}

void UIEventOffer::Watched() {
    {
        Store::Batch both;
        UserSave& user = DataManager::Save->User;
        user.AddCurrency(Points().Type, Points().Value, row.Of.Watch.Location, row.Of.Watch.Id);
        user.Save();
        row.Of.Saved->WatchAd(row.Row->Own.Seconds);
    }
    UpdateUI();
    Fly(*btnWatch);
    evtClaimEvent.Raise();
}

void UIEventOffer::Fly(PriceButton& from) {
    MainGameScene::S()->Fix->Fly(Points(), {.Start = &from.Host()});
}

void UIPackageEventItem::Set(const PackageType& type) {
    const ShopSave& shop = DataManager::Save->Shop;
    const bool left = shop.CanBuy(type);
    rewards->Set(shop.Rewards(type));
    btnBuy->SellProduct(DataManager::Base->Package.Dictionary.Find(type)->Product);
    btnBuy->SetActive(left);
    objTick->SetActive(!left);
    Rearrange();
}

void UIEventShop::Init() {
    RegisterListener(EventID::PurchaseRewardSuccess, {this, &UIEventShop::Refresh});
    RegisterListener(EventID::NextDay, {this, &UIEventShop::Refresh});
}

void UIEventShop::Refresh() {
    if (IsShow()) Fill();
}

EventShop UIEventShop::Shop() const {
    return Asked.Digging ? Digging::Of(Asked.Event).Shop() : Season::Of(Asked.Event).Shop();
}

void UIEventShop::Show() {
    UIView::Show();
    ShowPurse(true);
    MainGameScene::S()->Fix->ShowExtraCurrency(Shop().Currency);
    closing.Set(*this, Season::Of(Asked.Event).Ends());
}

void UIEventShop::Hide() {
    UIView::Hide();
    MainGameScene::S()->Fix->RemoveExtraCurrency();
    ShowPurse(false);
}

// The bed below has no room for it.
void UIEventShop::ShowPurse(bool value) {
    MainGameScene* scene = MainGameScene::S();
    if (scene->IsShow<UIDigging>()) scene->ShowFixed(scene->View<UIDigging>(), value);
}

void UIEventShop::Fill() {
    txtTitle->Set(Terms::Translate("More {0}", {Terms::Translate(TermOf(CurrencyData{Shop().Currency, 0}))}));
    std::vector<SeasonOffer> offers;  // one for a currency, one for ads
    for (const EventShopEntity& row : *Shop().Rows)
        if (!std::ranges::count(offers, row.Own.Type, [](const auto& offer) { return offer.Row->Own.Type; }))
            offers.push_back({Shop(), &row});
    listExchanges->Set(std::move(offers));
    bundles->Set(Shop().Bundles);
}
