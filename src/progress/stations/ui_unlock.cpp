#include "progress/stations/ui_unlock.h"

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/settings.h"
#include "app/screens/requests/shop.h"
#include "app/services/audio_manager.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "progress/stations/active.h"
#include "restaurant/stations/machines.h"
#include "save/datasave_manager.h"
#include "save/deal.h"
#include "save/general_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/shop_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

void UIUnlock::OnCreate() {
    StationPopup::OnCreate();
    imgIcon->Round = true;
    evtShowUnlock.AddListener({this, &StationPopup::Open});
}

void UIUnlock::Fill() {
    imgIcon->Set("Upgrade", DishName());
    txtName->SetTerm("Dish/" + DishName());
    UpdateFace();
}

void UIUnlock::UpdateFace() {
    SetPrice(Station().Data.Entity->Unlock);
    bool ad = Active::OffersAd(Station());
    btnUnlock->SetActive(!ad);
    btnAd->SetActive(ad);
}

void UIUnlock::Unlock() {
    if (!IsShow() || Station().Save()->IsOpen) return;
    auto& records = *DataManager::Save;
    const MachineEntity& row = *Station().Data.Entity;
    Store::Batch batch;  // paid, open and taught, or nothing of it
    Deal deal{.Price = CurrencyData{coin, row.Unlock},
              .Location = "MachineInMap",
              .LocationId = "Unlock_" + std::to_string(row.Id)};
    if (!deal.Close([this] { Earned(Station()); })) return Toast(deal.Lacks());

    auto& lessons = Tutorials::S();
    lessons.Next(Lesson::OpenStation, {3});
    UpdateIcon(Station());  // the lesson on levels may follow at once
    lessons.Next(Lesson::FirstStaff, {1});
    lessons.Init(Lesson::Hire);
    if (records.Machine->CountOpen() >= 2)
        for (int mark : {Lesson::SpaceRace, Lesson::SpaceRaceSpecial, Lesson::MinerComes})
            Tutorials::S().Mark(mark);
    else if (records.Map.Level == 0 && records.Map.Zone >= 1)
        Rate();
}

void UIUnlock::UnlockWithAd() {
    WatchAd("R_UnlockWatchAd");
}

void UIUnlock::Earned(Machines& station) {
    if (station.Save()->IsOpen) return;
    station.Unlock(false);
    if (IsShow() && &station == &Station()) Hide();
    if (DataManager::Save->Machine->CountOpen() >= 2) CheckOffers();
    AudioManager::Play("Unlock_Machine");
}

// What comes up by itself in certain restaurants.
void UIUnlock::CheckOffers() {
    const auto& records = *DataManager::Save;
    const MapSave& map = records.Map;
    if (records.Mode != GameMode::Normal) return;
    if (map.Zone == 1 && map.Level == 1 && !records.General.Discord)
        MainGameScene::S()->Show<UIDiscordJoin>();

    ShopSave& shop = records.Shop;
    if (map.Zone != 0 || map.Level != 3 || shop.OpenNoAdsWhenUnlock ||
        !shop.CanBuy(PackageType::RemoveAllAds))
        return;
    const auto [place, level] = DataManager::Live->GameConfig.NoAdsConditionShow;
    if (records.Machine->LevelOf(place) != level) return;
    shop.OpenNoAdsWhenUnlock = true;
    shop.Save();
    Routines::StartFor(this, OfferNoAds(), Segment::Real);
}

// Once the new station has had its confetti.
Routine UIUnlock::OfferNoAds() {
    co_yield Seconds(3);
    MainGameScene::S()->WhenClear(
        Callback<>(this, [] { MainGameScene::S()->Show<UIRemoveAllAdsPackage>(); }));
}
