/*
 * Shows every piece of equipment as a card with its level and its progress to the next one.
 * UICollection sorts the ids and gives them to the list, whose UIEquipment cells read the save
 * anew at each drawing and open the details when tapped. A lesson holds the list still while a
 * hand points at the first card.
 */
#include "features/rewards/ui_collection.h"

#include <algorithm>

#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "features/rewards/ui_chest.h"
#include "features/rewards/ui_infor_equipment.h"
#include "platform/screen/terms.h"
#include "save/datasave_manager.h"
#include "save/staff/collection_save.h"
#include "tables/database_manager.h"

namespace {
// The result of Find is used untested, so each id in the equipment table needs an entry in the
// save, owned or not.
const EquipmentSave& Piece(int id) {
    return *DataManager::Save->Collection->Equipment.Find(id);
}
}  // namespace

// --- A card.

void UIEquipment::Set(const int& newId) {
    id = newId;
    // Level is -1 for a piece not yet owned. Owned ones count from 0, which is why 1 is added
    // wherever a level is shown.
    look = CardLook::OfEquipment(id, Piece(id).Level == -1);
}

void UIEquipment::Draw(Painter& painter) {
    const CollectionSave& collection = *DataManager::Save->Collection;
    const EquipmentSave& piece = Piece(id);
    Vec2 size = Host().Size;
    float width = size.x - 8, height = width * 1.27f;
    {
        Painter::Scope card(painter, {0, (height - size.y) / 2});
        look.Draw(painter, {width, height});
        Vec2 corner{0, -height / 2 + 8};
        if (piece.Level != -1) {
            painter.Fill(corner, Shape::Box({118, 44}, 22, look.Paint().Lip));
            painter.Write("Lv." + std::to_string(piece.Level + 1), corner, {.Size = 32, .Ink = Theme::White});
        }
        if (piece.Level != -1 && !piece.New)
            Theme::DrawBadge(painter, {width / 2 - 10, -height / 2 + 10}, "!");
    }
    Vec2 foot{0, size.y / 2 - 40};  // nearer to its card than to the one below
    bool max = collection.IsMax(id);
    int needed = collection.Cards(id);
    // At the highest level the bar is simply full and needed isn't used. Otherwise 3 of 4 gives
    // 0.75 in blue, and 6 of 4 stops at 1 in green.
    float part = max ? 1 : std::min(1.f, static_cast<float>(piece.Count) / static_cast<float>(needed));
    Theme::FillBar(painter, foot, {width - 12, 40}, part, part < 1 ? Theme::Blue : Theme::Green);
    std::string says = max ? Terms::Translate("Max") : Format("{0}/{1}", {piece.Count, needed});
    painter.Write(says, foot, Theme::OnPaint(part < 1 ? Theme::Blue : Theme::Green, 30));
    if (UIInforEquipment::CanLevelUp(id)) {
        Painter::Scope arrow(painter, foot + Vec2{width / 2 - 22, -6}, {0.7f, 0.7f});
        DrawUpgradeArrow(painter);
    }
}

std::string UIEquipment::Says() const {
    return look.Name + " " + std::to_string(Piece(id).Level + 1);
}

void UIEquipment::OnClick() {
    MainGameScene::S()->Show<UIInforEquipment>({id});
}

// --- The screen.

void UICollection::Init() {
    LookAgain({evtLootReward, evtLevelUpEquip, evtOpenChestSuccess});
    Tutorials::S().RegisterComplete(Lesson::Collection, {this, &UICollection::EndLesson});
}

void UICollection::OnShow() {
    PostEvent<EventID::HideLeanUI>();
    equipments->SetOffset(0);
    Tutorials::S().Check(Lesson::Collection, 2, {this, &UICollection::Teach});
}

void UICollection::SetEquipments() {
    const auto& rows = DataManager::Base->ZoneUniverse.LevelMode().Equipment;
    std::vector<int> order = rows.Keys();
    // Owned, then the rarest, then the highest.
    auto rank = [&](int id) {
        int level = Piece(id).Level;
        // Compared from left to right with the greatest first: an owned common piece comes before
        // a legendary one not owned, and level counts only within a rarity. The stable sort keeps
        // equal ones in table order.
        return std::tuple(level != -1, rows.Find(id)->Rarity, level);
    };
    std::stable_sort(order.begin(), order.end(), [&](int a, int b) { return rank(a) > rank(b); });
    auto owned = std::ranges::count_if(order, [](int id) { return Piece(id).Level != -1; });
    txtCards->Set(Format("{0} {1}/{2}", {Terms::Translate("Cards found"), owned, order.size()}));
    equipments->Set(std::move(order));
}

void UICollection::Teach() {
    equipments->SetScrolling(false);
    // Lays out the cells first, so the hand has a first card to point at. EndLesson frees the
    // scrolling again once the lesson is complete.
    Arrange();
    if (Panel* first = equipments->CellAt(0)) Tutorials::S().UI().ShowHand({.Parent = &first->Host()});
}
void UICollection::EndLesson() {
    equipments->SetScrolling(true);
}
