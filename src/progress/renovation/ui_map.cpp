/*
 * Lists the restaurants of the current zone and borrows the shop button of the main screen
 * meanwhile. HoldShop(true) moves the real button into this view and HoldShop(false) gives it
 * back, so Show and Hide must stay a pair.
 */
#include "progress/renovation/ui_map.h"

#include "progress/renovation/photo.h"
#include "progress/renovation/restaurant_parts.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "tables/database_manager.h"

void UIItemLevel::Set(int index) {
    const MapSave& map = DataManager::Save->Map;
    ShowRestaurant(*imgIcon, map.Zone, index);
    // A level that the tables do not hold gets a number in place of a name: index 4 reads "Level
    // 5".
    txtName->Set(DataManager::Base->ZoneB.FindLevel(map.Zone, index)
                     ? RestaurantName(map.Zone, index)
                     : Terms::Translate("Level") + Format(" {0}", {index + 1}));
    SetState(index == map.Level  ? CellState::Current
             : index < map.Level ? CellState::Done
                                 : CellState::Locked);
}

void UIMap::Show() {
    Photo::Take();
    UIView::Show();
    Arrange();
    levels->ScrollToItem(DataManager::Save->Map.Level, true);
    HoldShop(true);
}

void UIMap::Hide() {
    if (!IsShow()) return;
    HoldShop(false);
    UIView::Hide();
}

void UIMap::HoldShop(bool here) {
    UIMainGame* around = UIMainGame::S();
    UIButton* shop = around ? around->Find("btnShop") : nullptr;
    if (!shop) return;
    // The ground is made once and kept; its size, place and visibility are taken anew from the bar
    // and the button at each call.
    if (!ground) {
        ground = ::Object::New("ground", content)->Add<NavigationBar>();
        ground->Width = 236;
    }
    const ::Object& bar = around->bar->Host();
    ground->Host().Size = bar.Size;
    // At.x counts from the left edge and Place.x from the middle, hence half the canvas.
    ground->Host().Place = {shop->At.x - CanvasSize.x / 2, bar.Place.y};
    ground->SetActive(shop->ActiveSelf());
    shop->Host().SetParent(here ? content : around->objBelow);
}

void UIMap::Fill() {
    const int zone = DataManager::Save->Map.Zone;
    txtTitle->Set(Format("{0}. {1}", {zone + 1, ZoneName(zone)}));
    imgFlag->Set("Nation", std::to_string(zone));
    levels->SetCount(static_cast<int>(DataManager::Base->ZoneB.Zone().Dictionary.Count()));
}
