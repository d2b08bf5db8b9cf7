/*
 * Draws a station as furniture with its tools once it is open, and under a cloth before that.
 * Whether it is open is asked anew at each draw, from the machine it refers to. The level or price
 * is drawn by a child object of a higher order, which calls back into DrawLabel.
 */
#include "restaurant/stations/station_visual.h"

#include "art/furniture.h"
#include "art/layers.h"
#include "core/math_extension.h"
#include "platform/resource_manager.h"
#include "platform/world/time.h"
#include "restaurant/scenery/scene_look.h"
#include "restaurant/stations/station_style.h"
#include "save/datasave_manager.h"
#include "save/machines_save.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"
#include "tables/zone_table.h"

// Lies over all that stands before the station.
class StationLabel : public Visual {
  public:
    explicit StationLabel(const StationVisual& visual) : visual(visual) {}
    void Draw(Painter& painter) override { visual.DrawLabel(painter); }

  private:
    const StationVisual& visual;
};

void StationVisual::OnCreate() {
    Object* label = Object::New("label", &Host());
    label->Order = Layer::Over;
    label->Add<StationLabel>(*this);
}

// A station without a save record counts as closed.
bool StationVisual::Open() const {
    return station.Save() && station.Save()->IsOpen;
}

std::string StationVisual::Says() const {
    // Levels are stored from zero: Level 0 is shown as "1".
    if (Open()) return std::to_string(station.Data.Level + 1);
    return station.EnableOpen() ? MathExtension::Show(station.Data.Entity->Unlock) : "";
}

const std::string& StationVisual::Glyph() const {
    return ResourceManager::LoadSpriteAsset("Upgrade", static_cast<DishType>(station.Data.Dish.Id));
}

// At `up` 0 the cloth lies on the station; at 0.5 it is 80 higher.
void StationVisual::DrawCloth(Painter& painter, float up) const {
    Painter::Scope flying(painter, {0, -160 * up}, {1, 1}, 0, 1 - up);
    const std::string& dish = Glyph();
    // The lift stays out of the cached picture, as the scope above applies it; so one picture
    // serves the whole flight.
    painter.Cached("cloth " + dish, 0, {-110, -70, 220, 220},
                   [&] { DrawCover(painter, StationStyle::Of(station.Data.Dish.Id).Front, dish); });
}

void StationVisual::Draw(Painter& painter) {
    constexpr double flight = 0.35;
    Painter::Scope top(painter, {0, -Height});
    if (!Open()) return DrawCloth(painter, 0);
    const StationStyle& style = StationStyle::Of(station.Data.Dish.Id);
    const MapPlace map = Player().CurrentMap();
    StationLook look{station.Width > 0 ? station.Width : 192, style.Front, style.Tools,
                     SceneLook::Of(map.Zone, map.Level).Stations};
    // Those of the open spots move while somebody cooks.
    for (size_t i = 0; style.Animal.empty() && i < look.Tools.size() && i < station.Cooks.size(); i++)
        if (station.Cooks[i]->Open) look.Tools[i].clear();
    DrawStation(painter, look);
    double since = Time::Now() - station.Opened;
    // A negative Opened means no flight. At 0.07 after opening, `up` is 0.07 / 0.35 = 0.2 and the
    // cloth is 32 higher.
    if (station.Opened >= 0 && since < flight) DrawCloth(painter, static_cast<float>(since / flight));
}

void StationVisual::DrawOver(Painter& painter) {
    if (Host().Order > Layer::Over) DrawLabel(painter);  // it was lifted above its own label
}

void StationVisual::DrawLabel(Painter& painter) const {
    Painter::Scope top(painter, {0, -Height});
    if (Open()) return DrawLevel(painter, Glyph(), Says());
    double price = station.Data.Entity ? station.Data.Entity->Unlock : 0;
    const CurrencyType coin = Utils::SetCurrency();
    // The last argument asks for both: the station may be opened, and the purse holds at least the
    // price.
    DrawStationPrice(painter,
                     ResourceManager::LoadSpriteAsset("Currency", Utils::GetCurrency(coin)) + " " +
                         MathExtension::Show(price),
                     station.EnableOpen() && DataManager::Save->User.Currency[coin] >= price);
}
