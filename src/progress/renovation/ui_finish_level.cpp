/*
 * Shows what the player leaves, brings along and earns, and carries out the move on a tap. Show
 * takes the photo before the view opens, Fill reads the save and the tables, and NextLevel makes
 * the move first and reports it afterwards.
 */
#include "progress/renovation/ui_finish_level.h"

#include <algorithm>

#include "app/boot/main_game_manager.h"
#include "app/services/analytics/adjust_manager.h"
#include "app/services/analytics/analytics.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "platform/screen/terms.h"
#include "progress/renovation/photo.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "tables/database_manager.h"

void UIFinishLevel::Show() {
    Photo::Take();
    UIView::Show();
}

void UIFinishLevel::Fill() {
    const MapSave& map = DataManager::Save->Map;
    imgHouse->Set({map.Zone, map.Level});
    txtLevel->Set(RestaurantName(map.Zone, map.Level));
    // Without an open next restaurant its picture is hidden and the title keeps just the present
    // name; RestaurantAfter is not asked then.
    imgNext->SetActive(map.IsNextOpen());
    if (map.IsNextOpen()) {
        const MapPlace next = RestaurantAfter(map);
        imgNext->Set(next);
        txtLevel->Set(txtLevel->Get() + " ➡️ " + RestaurantName(next.Zone, next.Level));
    }
    auto stations = std::ranges::count_if(DataManager::Base->ZoneB.Level().Machine.Keys(), [](int dish) {
        return DataManager::Save->Machine->Get(dish).IsOpen;
    });
    reached->Set(Words::Term("What you have built"),
                 {{"🧑‍🤝‍🧑", Terms::Translate("{0} guests", {MathExtension::Show(map.Guests)})},
                  {"🍳", Terms::Translate("{0} stations", {static_cast<int>(stations)})}});
    txtCoins->SetTerm("Your coins stay with the old house");
    along->Set(Words::Term("You bring along"), BroughtAlong());
    const LootData& reward = DataManager::Base->ZoneB.Level().Chest;
    // A reward of value 0 hides both the caption and the item, and the item is left unset.
    const bool pays = reward.GetValue() > 0;
    txtReward->SetTerm("Your reward for a finished house");
    txtReward->SetActive(pays);
    item->SetActive(pays);
    if (pays) item->Set(reward);
}

void UIFinishLevel::NextLevel() {
    // Both names are read before the move, because it changes which restaurant is the current one.
    const std::string finished = Analytics::Level('_'), milestone = Analytics::Level('.');
    if (!MainGameManager::S()->NextLevel()) return;  // tapped twice
    GeneralSave& general = DataManager::Save->General;
    Analytics::Log(FirebaseTracking::level_period{finished, std::to_string(general.Countperiod)});
    AdjustManager::TrackingCompleteLevel(milestone);
    // Must follow the log entry above, which sends the count of the finished restaurant.
    general.ResetCountperiod();
    PostEvent<EventID::NextLevel>();
}
