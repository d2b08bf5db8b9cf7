/*
 * Lists the restaurants of the zone and lets the player leave the current one when Renovation
 * allows it. Fill sets the number of cells, onUpdateItem fills a cell by its index, and
 * CheckNextMap keeps the button of the current cell in step with the coins. NextLevel acts on the
 * answer that CheckNextMap stored in renovate.
 */
#include "progress/renovation/ui_renovate.h"

#include "app/screens/main_game_scene.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/screen/terms.h"
#include "progress/renovation/photo.h"
#include "progress/renovation/renovation.h"
#include "progress/renovation/ui_finish_level.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "tables/database_manager.h"

void UIRenovateItem::OnCreate() {
    dishs->Centred = false;
    RegisterListener<EventID::ChangeCurrency>({this, &UIRenovateItem::OnChangeCurrency});
}

void UIRenovateItem::onUpdateItem(int index) {
    const MapSave& map = DataManager::Save->Map;
    // Used without a null check, so index must name a level of this zone; Fill takes the number of
    // cells from the same zone.
    const LevelEntity& level = *DataManager::Base->ZoneB.FindLevel(map.Zone, index);
    current = index == map.Level;
    ShowRestaurant(*iconMap, map.Zone, index);
    nameMapTxt->Set(Terms::Translate("Level Map", {index + 1, RestaurantName(map.Zone, index)}));
    dishs->Set(level);
    // Finished restaurants show no chest; the current one and those after it do if the chest is
    // worth something.
    chest->SetActive(index >= map.Level && level.Chest.GetValue() > 0);
    chest->Set(level.Chest);
    progress->SetActive(current);
    progress->Set(Renovation::Progress());
    // The cast cuts off and does not round: 0.999 reads 99 %, so 100 % stands for full progress.
    progress->SetText(Format("{0} %", {static_cast<int>(Renovation::Progress() * 100)}));
    NextLevelButton->SetActive(current);
    // After the last restaurant there is nothing to pay for yet.
    const bool leads = map.IsNextOpen();
    NextLevelButton->SetLabel(leads ? Words() : Words::Term("Coming soon"));
    NextLevelButton->SetPrice("Currency", "Coin", leads ? MathExtension::Show(level.Renovate) : "");
    SetState(index < map.Level ? CellState::Done : current ? CellState::Current : CellState::Locked);
    // Comes last, as it depends on current, which is set above.
    CheckNextMap();
}

void UIRenovateItem::Resize(Vec2 size) {
    Panel::Resize(size);
    // The player sees what there is to work for, and what was left behind.
    if (State() != CellState::Current) iconMap->Host().Alpha = 0.85f;
}

void UIRenovateItem::OnChangeCurrency(CurrencyType type) {
    if (type == CurrencyType::Coin) CheckNextMap();
}

void UIRenovateItem::CheckNextMap() {
    if (!current) return;
    renovate = Renovation::CheckRenovate();
    NextLevelButton->SetPaint(renovate ? Theme::Green : Theme::Grey);
    NextLevelButton->SetBadge(renovate ? "!" : "");
}

void UIRenovateItem::NextLevel() {
    // The order matters: without a next restaurant there is a notice, without permission to
    // renovate LeadOn takes over, and after both checks the lessons advance and the finish screen
    // replaces this one.
    if (!DataManager::Save->Map.IsNextOpen()) return Toast("Coming soon");
    if (!renovate) return Renovation::LeadOn(*Above<UIRenovate>());
    Tutorials::S().Next(Lesson::Renovate, {2});
    Tutorials::S().Next(Lesson::RenovateA, {2, 3});
    MainGameScene::S()->Show<UIFinishLevel>();
    MainGameScene::S()->Hide<UIRenovate>();
}

void UIProgressRenovate::Draw(Painter& painter) {
    // Progress is read anew at each drawing, so the bar needs no call to update it.
    Theme::FillBar(painter, {0, 16 - Host().Size.y / 2}, {132, 18}, Renovation::Progress(), Theme::Green);
}

void UIRenovate::Show() {
    Photo::Take();  // the player's own restaurant as it is now
    UIView::Show();
    PostEvent<EventID::HideLeanUI>();
    Arrange();
    listMaps->ScrollToItem(DataManager::Save->Map.Level, true);
    // Follows the scrolling, since ShowHand looks up the cell of the current level and uses it
    // unchecked.
    for (int lesson : {Lesson::Renovate, Lesson::RenovateA})
        Tutorials::S().Check(lesson, 2, {this, &UIRenovate::ShowHand});
}

void UIRenovate::Fill() {
    const MapSave& map = DataManager::Save->Map;
    txtName->Set(Terms::Translate("Map {0}. {1}", {map.Zone + 1, ZoneName(map.Zone)}));
    listMaps->SetCount(static_cast<int>(DataManager::Base->ZoneB.Zone().Dictionary.Count()));
}

void UIRenovate::ShowHand() {
    auto* own = static_cast<UIRenovateItem*>(listMaps->CellAt(DataManager::Save->Map.Level));
    Tutorials::S().UI().ShowHand({.Parent = &own->NextLevelButton->Host(), .Lift = {&own->Host()}});
    Tutorials::S().UI().ShowText(Terms::Translate("Move into a new house!"), &own->Host());
}
