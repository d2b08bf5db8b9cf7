/*
 * Supplies the pieces that the windows around moving house share: rows of dishes and facts, a
 * print of a restaurant, names, and the maps before and after. The rows keep what Set gives them,
 * ask for a new drawing through Changed and fit themselves to the size of their host. The free
 * functions hold no state; they read the save, the tables or the translations.
 */
#include "progress/renovation/restaurant_parts.h"

#include <algorithm>

#include "core/math_extension.h"
#include "platform/resource_manager.h"
#include "platform/screen/terms.h"
#include "progress/renovation/photo.h"
#include "restaurant/scenery/house.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "save/purse/user_save.h"
#include "save/staff/collection_save.h"
#include "tables/database_manager.h"

void DishRow::Set(const LevelEntity& level) {
    dishes.clear();
    for (int dish : level.Machine.Keys())
        dishes.push_back(ResourceManager::LoadSprite("Upgrade", static_cast<DishType>(dish)));
    Changed();
}

void DishRow::Draw(Painter& painter) {
    Vec2 size = Host().Size;
    auto count = static_cast<float>(dishes.size());
    // Dishes stand 1.1 heights apart, or closer if the row is too narrow. Three centred dishes
    // with a step of 110 stand at -110, 0 and 110; otherwise the first begins at the left edge.
    float step = std::min(size.y * 1.1f, size.x / count),
          x = Centred ? (1 - count) / 2 * step : (step - size.x) / 2;
    for (const Sprite* dish : dishes) {
        dish->Draw(painter, {x, 0}, std::min(size.y, step * 0.95f));
        x += step;
    }
}

void FactRow::Set(Words newCaption, std::vector<Fact> newFacts) {
    caption = std::move(newCaption);
    facts = std::move(newFacts);
    Changed();
}

void FactRow::Draw(Painter& painter) {
    const Vec2 size = Host().Size;
    if (OnPanel)
        painter.Fill({}, Theme::MediumShadow(
                             Shape::Box(size, Theme::InsetRadius, Theme::Panel).WithBorder(5, Theme::Line)));
    painter.Write(caption.Get(), {0, OnPanel ? -39.f : -40.f}, {.Size = 34, .Ink = Theme::SoftInk});
    constexpr float gap = 12, high = 68;
    // Divides what the edges leave among the boxes and the gaps between them. Three facts on a
    // panel 600 wide get (600 - 60 + 12) / 3 - 12 = 172 each.
    const float edge = OnPanel ? 30 : 0, count = static_cast<float>(facts.size()),
                wide = (size.x - 2 * edge + gap) / count - gap;
    // The middle of the first box, counted from the middle of the row: 30 + (172 - 600) / 2 =
    // -184, so the second of three stands at 0.
    float x = edge + (wide - size.x) / 2;
    for (const Fact& fact : facts) {
        painter.Fill({x, 21}, Shape::Box({wide, high}, high / 2, Theme::Inset));
        Theme::WriteFitted(painter, fact.Glyph + " " + fact.Amount, {x, 21}, {.Size = 42}, wide - 30);
        x += wide + gap;
    }
}

// Puts the row into words in the order in which it is drawn.
std::string FactRow::Says() const {
    std::string all = caption.Get() + ":";
    for (const Fact& fact : facts) all += " " + fact.Glyph + " " + fact.Amount;
    return all;
}

std::vector<FactRow::Fact> BroughtAlong() {
    const DatasaveManager& records = *DataManager::Save;
    double keys = 0;
    for (const auto& key : records.User.Keys) keys += key.Value;
    double cards = 0;
    // Adds 1 for each piece with a level of 0 or more; a negative level doesn't count.
    for (const auto& piece : records.Collection->Equipment) cards += piece.Value.Level >= 0;
    // A purse without an entry for diamonds counts as 0, and amounts of 0 are left out of the row
    // below.
    const double* diamonds = records.User.Currency.Find(CurrencyType::Diamond);
    std::vector<FactRow::Fact> all;
    for (auto [glyph, amount] : {std::pair{"💎", diamonds ? *diamonds : 0}, {"📖", cards}, {"🗝️", keys}})
        if (amount > 0) all.push_back({glyph, MathExtension::Show(amount)});
    return all;
}

void HousePrint::Draw(Painter& painter) {
    constexpr float edge = 14;
    const Vec2 size = Host().Size - Vec2{60, 20};
    painter.Fill({}, Theme::MediumShadow(Shape::Box(size, 12, Color::Hex(0xFFFDF6))));
    const Rect picture = Rect::Around({}, size - Vec2{2 * edge, 2 * edge});
    const float scale = picture.w / CanvasSize.x;
    // Moving on shrinks the picture through these sizes. Each takes a while, so they are made one by one.
    drawn++;
    // Both sizes are drawn with no opacity, at the 20th and the 35th drawing, so each is made once
    // and nobody sees it.
    for (auto [turn, part] : {std::pair{20, 0.5f}, {35, 0.25f}})
        if (drawn == turn) {
            Painter::Scope unseen(painter, {}, {part, part}, 0, 0);
            Photo::Draw(painter, map);
        }
    Painter::Window window(painter, picture);
    // Shifts the picture up until its window begins 130 canvas units above the awning. With the
    // awning at 430 and a scale of 0.5, that is 150 up.
    Painter::Scope top(painter, {picture.x, picture.y - (House(map).Plan.Awning - 130) * scale},
                       {scale, scale});
    Photo::Draw(painter, map);
}

void ShowRestaurant(Image& picture, int zone, int level) {
    picture.Set("Renovate", Format("{0}_{1}", {zone, level}));
}

std::string RestaurantName(int zone, int level) {
    return Terms::Translate(Format("Name_Map/Renovate_{0}_{1}", {zone, level}));
}

std::string ZoneName(int zone) {
    return Terms::Translate(Format("Name_Map/Renovate_{0}", {zone}));
}

MapPlace RestaurantAfter(const MapSave& map) {
    // After the last level of a zone comes level 0 of the next; whether that zone exists is not
    // tested here.
    return map.IsNextLevel() ? MapPlace{map.Zone, map.Level + 1} : MapPlace{map.Zone + 1, 0};
}

MapPlace RestaurantBefore(const MapSave& map) {
    if (map.Level > 0) return {map.Zone, map.Level - 1};
    const auto* zone = DataManager::Base->ZoneB.FindZone(map.Zone - 1);
    // Levels count from 0, so a zone with 5 of them ends at 4. A zone the tables don't know gives
    // level 0.
    return {map.Zone - 1, zone ? static_cast<int>(zone->Dictionary.Count()) - 1 : 0};
}
