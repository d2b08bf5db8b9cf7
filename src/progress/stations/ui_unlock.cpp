/*
 * Sells a closed station for coins or for a watched ad. Both ways meet in Earned, which opens the
 * station: a coin purchase calls it from inside its deal, an ad calls it later with the station it
 * was started for. UpdateFace shows one of the two buttons and hides the other.
 */
#include "progress/stations/ui_unlock.h"

#include "app/screens/main_game_scene.h"
#include "app/services/audio_manager.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "progress/stations/active.h"
#include "restaurant/stations/machines.h"
#include "save/datasave_manager.h"
#include "save/machines_save.h"
#include "save/purse/deal.h"
#include "tables/database_manager.h"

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
    const MachineEntity& row = *Station().Data.Entity;
    Store::Batch batch;  // paid, open and taught, or nothing of it
    Deal deal{.Price = CurrencyData{coin, row.Unlock},
              .Location = "MachineInMap",
              .LocationId = "Unlock_" + std::to_string(row.Id)};
    // Close runs the callback that opens the station; if it returns false, the player reads what
    // is lacking and the lessons stay where they are.
    if (!deal.Close([this] { Earned(Station()); })) return Toast(deal.Lacks());

    auto& lessons = Tutorials::S();
    lessons.Next(Lesson::OpenStation, {3});
    UpdateIcon(Station());  // the lesson on levels may follow at once
    lessons.Next(Lesson::FirstStaff, {1});
    lessons.Init(Lesson::Hire);
}

void UIUnlock::UnlockWithAd() {
    WatchAd("R_UnlockWatchAd");
}

void UIUnlock::Earned(Machines& station) {
    // The station may have been bought with coins while the ad ran.
    if (station.Save()->IsOpen) return;
    station.Unlock(false);
    // By the time an ad ends, the window may be closed or show another station, which then stays
    // on the screen.
    if (IsShow() && &station == &Station()) Hide();
    AudioManager::Play("Unlock_Machine");
}
