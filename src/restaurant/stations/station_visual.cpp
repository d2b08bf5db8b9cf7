#include "restaurant/stations/station_visual.h"

#include "app/art/figures.h"
#include "core/math_extension.h"
#include "platform/drawing/sprites.h"
#include "restaurant/stations/station_style.h"
#include "save/currency_utils.h"
#include "save/datasave_manager.h"
#include "tables/zone_table.h"

bool StationVisual::Open() const {
    return station.Save() && station.Save()->IsOpen;
}

std::string StationVisual::Says() const {
    if (Open()) return std::to_string(station.Data.Level + 1);
    return station.EnableOpen() ? MathExtension::Show(station.Data.Entity->Unlock) : "";
}

void StationVisual::Draw(Painter& painter) {
    int dish = station.Data.Dish.Id;
    const Hue& front = StationStyle::Of(dish).Front;
    Painter::Scope top(painter, {0, -137});
    DrawStation(painter, {.Front = {front, front.Darker(0.9f), {}},
                          .Dish = Sprites::Find("Upgrade", EnumName(static_cast<DishType>(dish)))->Glyph,
                          .Level = Open() ? Says() : "",
                          .Locked = !Open(),
                          .Price = Open() ? "" : Says(),
                          .Affordable = Open() || DataManager::Save->User.Currency[Utils::SetCurrency()] >=
                                                      station.Data.Entity->Unlock});
}
