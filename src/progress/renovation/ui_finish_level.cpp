#include "progress/renovation/ui_finish_level.h"

#include "app/boot/main_game_manager.h"
#include "app/services/audio_manager.h"
#include "core/observer.h"
#include "progress/renovation/restaurant_parts.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/map_save.h"
#include "tables/database_manager.h"

void UIFinishLevel::Show() {
    UIView::Show();
    Celebrate(*this);
    AudioManager::Play("PhaoHoa");
}

void UIFinishLevel::Fill() {
    const MapSave& map = DataManager::Save->Map;
    ShowRestaurant(*imgHouse, map.Zone, map.Level);
    txtLevel->Set(RestaurantName(map.Zone, map.Level));
    const LootData& chest = DataManager::Base->ZoneB.Level().Chest;
    bool key = chest.As<KeyData>() && chest.GetValue() > 0;
    item->SetActive(key);
    if (key) item->Set(chest);
}

void UIFinishLevel::NextLevel() {
    if (!MainGameManager::S()->NextLevel()) return;  // tapped twice
    DataManager::Save->General.ResetCountperiod();
    PostEvent<EventID::NextLevel>();
}
