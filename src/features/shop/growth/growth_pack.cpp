/*
 * Hands out diamonds for the restaurants of each country, on one free track and two bought ones.
 * UIAreaPack lists the countries, and a click on a cell opens UIGrowthPack, whose UIGrowthTracks
 * draws the board and finds a tapped gift through the same PlaceOf. UIGrowthItem is a short-lived
 * view of one gift, built anew for drawing, tapping or summing, while what is taken or bought
 * lives in the save. Taking a gift or completing a purchase raises evtLootRewardGrowth, which the
 * list and the notification of the button listen to.
 */
#include "features/shop/growth/growth_pack.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "app/blocks/ui_item.h"
#include "app/hud/ui_fix_main.h"
#include "app/hud/ui_main_game.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/services/purchases/purchase_reward.h"
#include "art/figures.h"
#include "art/pen.h"
#include "art/views.h"
#include "core/tutorials.h"
#include "progress/renovation/photo.h"
#include "progress/renovation/restaurant_parts.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "save/shop/growth_pack_save.h"
#include "tables/database_manager.h"

namespace {
using enum GrowthTrack;
// The same two products serve whichever country is open: UIGrowthPack::Fill passes the zone beside
// them.
const std::string NormalId = IdOf(PurchaseProductKey::Growth_normal_0),
                  VipId = IdOf(PurchaseProductKey::Growth_vip_0);

GrowthPackSave& Saved() {
    return DataManager::Save->GrowthPack;
}
// Returns the save's own entry, so a write through it, as in UIGrowthItem::Clamp, changes what
// gets saved.
AreaSave& AreaOf(int zone) {
    return Saved().DicArea[zone];
}

// What sets one track apart from the others. Gift and Taken are pointers to members, so the same
// code reads the right column of the table and the right flag of the save without a branch for
// each track. X is the middle of the carpet on the canvas.
struct Track {
    float X;
    const char *Glyph, *Name;
    Paint Head;
    Color Top, Bottom, Edge;
    LootData GrowthPackEntity::*Gift;
    bool MissionGrowthSave::*Taken;
};
// The order must follow GrowthTrack, since Of takes the enum value as the index: Vip is 2 and
// finds the carpet at 908.
const std::array<Track, 3> Tracks{
    {{404, "🙂", "Free", Theme::Green, Color::Hex(0xC9EBA4), Color::Hex(0xAEDD82), Color::Hex(0x8FCB5E),
      &GrowthPackEntity::Free, &MissionGrowthSave::Free},
     {656, "⭐", "Normal", Theme::Blue, Color::Hex(0xBFE6F8), Color::Hex(0x97D2F0), Color::Hex(0x5FB4DF),
      &GrowthPackEntity::Normal, &MissionGrowthSave::Normal},
     {908, "👑", "VIP", Theme::Gold, Color::Hex(0xE4574B), Color::Hex(0xC43A3A), Color::Hex(0xFFD447),
      &GrowthPackEntity::Vip, &MissionGrowthSave::Vip}}};
const Track& Of(GrowthTrack track) {
    return Tracks[static_cast<size_t>(track)];
}
// The free track needs no purchase. The other two are bought country by country, because their
// flags sit in the AreaSave.
bool Owns(const AreaSave& area, GrowthTrack track) {
    return track == Free || (track == Normal ? area.BoughtNormal : area.BoughtVip);
}

// A gift of a restaurant.
class UIGrowthItem {
  public:
    // The level counts from 0 and must be an index of the area's List; the callers get it by
    // looping over that list.
    UIGrowthItem(int zone, int level, GrowthTrack track)
        : area(AreaOf(zone)), mission(area.List[static_cast<size_t>(level)]), level(level), track(track) {}
    // Null: this restaurant has none.
    const LootData* Gift() const {
        // The table is keyed by the level alone, so restaurants with the same number hold the same
        // gift in each country.
        const auto* row = DataManager::Base->GrowthPack.Dictionary.Find(level);
        return row ? &(row->*Of(track).Gift) : nullptr;
    }
    bool IsOpen() const { return mission.Mission == 0; }  // the restaurant is reached
    // A reference into the save, so Clamp can assign to it. A const method may return it because
    // mission is a reference, and const does not reach through that.
    bool& Taken() const { return mission.*Of(track).Taken; }
    bool CanTake() const { return IsOpen() && Owns(area, track) && !Taken(); }
    void Clamp() const;  // takes the gift
    void Draw(Painter& painter, Vec2 at) const;

  private:
    AreaSave& area;
    MissionGrowthSave& mission;
    int level;
    GrowthTrack track;
};

// The diamonds that wait on a track, in the restaurants that the player has reached.
double LeftIn(int zone, GrowthTrack track) {
    // Ownership is left out on purpose of the sum: a track not yet bought counts too, so its
    // number tells what buying it would release at once.
    double left = 0;
    for (int level = 0; level < static_cast<int>(AreaOf(zone).List.size()); level++) {
        const UIGrowthItem item(zone, level, track);
        if (item.IsOpen() && !item.Taken() && item.Gift()) left += item.Gift()->GetValue();
    }
    return left;
}
}  // namespace

// --- The carpets. All places are measured from the corner of a canvas in whose middle the window stands.

namespace {
constexpr Vec2 Middle{540, 1046};
}

int UIGrowthTracks::Reached() const {
    // Counts the entries whose Mission is 0. PlaceOf, DrawPhoto and the rope use this count as a
    // border, so the reached restaurants must come first in the list; UIGrowthItem::IsOpen looks
    // at its own entry instead.
    const auto& list = AreaOf(zone).List;
    return static_cast<int>(std::ranges::count(list, 0, &MissionGrowthSave::Mission));
}

Vec2 UIGrowthTracks::PlaceOf(int level, float x) const {
    // Rows from the first unreached restaurant on move down by the height kept for the rope. With
    // 2 reached, level 1 stands at 712 + 172 = 884, and level 2 at 712 + 344 + 46 = 1102.
    constexpr float first = 712, pitch = 172, rope = 46;
    return {x, first + pitch * static_cast<float>(level) + (level >= Reached() ? rope : 0)};
}

void UIGrowthTracks::Tapped(Vec2 at) {
    // The touch is measured from the middle of the window, the places from the corner of the
    // canvas. Draw shifts by the same Middle the other way, so both must change together.
    at = at + Middle;
    for (int level = 0; level < static_cast<int>(AreaOf(zone).List.size()); level++)
        for (GrowthTrack track : {Free, Normal, Vip}) {
            // The box that takes the touch is 220 by 168, a little larger than the 190 by 142 that
            // is drawn. Rows are 172 apart and columns 252, so two boxes never overlap and the
            // first hit is the only one.
            const Vec2 place = PlaceOf(level, Of(track).X);
            if (std::abs(at.x - place.x) < 110 && std::abs(at.y - place.y) < 84)
                return UIGrowthItem(zone, level, track).Clamp();
        }
}

void UIGrowthItem::Clamp() const {
    // Asked first, so a tap on a track that is not bought gets the hint even where the restaurant
    // is still out of reach. A gift that is taken, unreached or absent from the table ends
    // silently below.
    if (!Owns(area, track)) return Toast("Unlock the Premium!");
    if (!CanTake() || !Gift()) return;
    const LootData& gift = *Gift();
    // Empty stands for the free track, which has no product. Its loot is then labelled with the
    // level, \"Free3\" for level 3, and the resource tracking below is left out.
    const std::string product = track == Free ? "" : track == Normal ? NormalId : VipId;
    Loot::Fly(Loot::Give({gift}, "GrowthPack", product.empty() ? "Free" + std::to_string(level) : product,
                         {.Also = [this] {
                             // The flag goes up before the save is written, so that the gift is
                             // stored as taken.
                             Taken() = true;
                             Saved().Save();
                         }}));
    if (!product.empty()) PurchaseReward::TrackingBuyResource({gift}, product, "Diamond");
    evtLootRewardGrowth.Raise();
}

// Paints one gift around its middle. The card glows if it can be taken; otherwise its white fades
// to 0.5 when taken, stays full when reached, and drops to 0.72 when still ahead.
void UIGrowthItem::Draw(Painter& painter, Vec2 at) const {
    if (!Gift()) return;
    const bool open = IsOpen(), taken = Taken(), can = CanTake();
    constexpr Vec2 size{190, 142};
    if (can) {
        painter.Fill(at, Theme::MediumShadow(Shape::Box(size + Vec2{14, 14}, 40, Theme::Orange.Bottom)));
        painter.Fill(at, Shape::Box(size, 34, Theme::Chosen.Top, Theme::Chosen.Bottom));
    } else {
        painter.Fill(at, Shape::Box(size, 34, Theme::White.Faded(taken ? 0.5f : open ? 1 : 0.72f)));
    }
    {
        Painter::Scope faded(painter, at, {1, 1}, 0, taken ? 0.4f : open ? 1 : 0.5f);
        // Free shows one diamond, Normal two, VIP three, from the enum value plus one. They are
        // painted from the last to the first, so the upper middle one ends up in front; a lone
        // diamond is larger and has its own place.
        constexpr std::array<Vec2, 3> heap{{{0, -34}, {-36, -16}, {36, -16}}};
        const size_t count = static_cast<size_t>(track) + 1;
        for (size_t i = count; i-- > 0;)
            painter.Glyph("💎", count == 1 ? Vec2{0, -26} : heap[i], count == 1 ? 92 : 78);
        painter.Write(std::to_string(std::llround(Gift()->GetValue())), {0, 46}, {.Size = 46});
    }
    // The marks share the upper right corner. CanTake needs ownership and an untaken gift, so the
    // \"!\" never meets the lock or the done mark.
    const Vec2 corner = at + Vec2{size.x / 2 - 14, 14 - size.y / 2};
    if (taken) Theme::DrawDone(painter, corner, 52);
    if (can) Theme::DrawBadge(painter, corner, "!");
    if (!Owns(area, track)) painter.Glyph("🔒", corner, 50);
}

// Pins up the picture of a restaurant, or a grey card with a lock if it is not reached. Odd and
// even levels tilt opposite ways, and the restaurant being played is larger and has a glow.
void UIGrowthTracks::DrawPhoto(Painter& painter, int level, Vec2 at) const {
    const MapSave& map = DataManager::Save->Map;
    const bool open = level < Reached(), now = zone == map.Zone && level == map.Level;
    const Paint& paint = open ? Theme::Green : Theme::Grey;
    {
        Painter::Scope hangs(painter, at, {now ? 1.08f : 1, now ? 1.08f : 1}, level % 2 ? 2.5f : -2.5f);
        if (now) painter.Fill({}, Theme::MediumShadow(Shape::Box({220, 164}, 18, Theme::Orange.Bottom)));
        painter.Fill({}, Theme::SmallShadow(Shape::Box({204, 148}, 12, Theme::White)));
        if (open) {
            Painter::Window paper(painter, {-92, -62, 184, 124});
            // The photo is drawn at a width of 1080 and shrunk to the 184 of the paper. Moving it
            // up by 190 of its own units hides its top: the paper shows about 190 to 918 of its
            // height.
            constexpr float small = 184 / 1080.f;
            Painter::Scope corner(painter, {-92, -62 - 190 * small}, {small, small});
            Photo::Draw(painter, {zone, level});
        } else {
            painter.Fill({}, Shape::Box({184, 124}, 6, Color::Hex(0xB7AFA4), Color::Hex(0x978D81)));
            painter.Glyph("🔒", {}, 64);
        }
        painter.Glyph("📌", {0, -72}, 40);
    }
    // Placed from the untilted point, outside the scope above, so the number stays upright and
    // keeps its size.
    const Vec2 number = at - Vec2{94, 60};
    painter.Fill(number, Shape::Ellipse({60, 60}, paint.Bottom).WithBorder(4, Theme::White));
    painter.Write(std::to_string(level + 1), number, Theme::OnPaint(paint, 36, 3));
}

// A rope closes the way to the restaurants that the player has yet to reach.
void UIGrowthTracks::DrawRope(Painter& painter, float y) const {
    // The posts stand 126 to either side of the carpet middles, so each of the three spans crosses
    // one carpet: 404 lies between 278 and 530.
    constexpr std::array posts{278.f, 530.f, 782.f, 1034.f};
    Pen pen(painter);
    for (size_t i = 0; i + 1 < posts.size(); i++)
        for (const auto& [thick, up, color] :
             {std::tuple{22.f, 0.f, Color::Hex(0xA3203A)}, {7.f, 5.f, Color::Hex(0xE4657A)}})
            for (int part = 0; part < 14; part++) {
                auto hang = [&](int at) {
                    const float along = static_cast<float>(at) / 14;
                    return Vec2{posts[i] + (posts[i + 1] - posts[i]) * along,
                                y - 34 - up + std::sin(along * Pi) * 40};
                };
                pen.Line(hang(part).x, hang(part).y, hang(part + 1).x, hang(part + 1).y, thick, color);
            }
    // After the spans, so the posts cover the rope's ends.
    for (float x : posts) {
        pen.Box(x - 8, y - 40, 16, 80, {Color::Hex(0xFFE588), Color::Hex(0xD9930F)}, 8);
        pen.Box(x - 24, y + 26, 48, 14, {Color::Hex(0xFFE070), Color::Hex(0xC98A08)}, 7);
        pen.Disc(x, y - 46, 17, Color::Hex(0xF0A51C));
    }
}

// Paints from back to front: hills, carpets, string, photos and gifts, rope, and last the sign and
// the track heads, which cover the upper ends of the carpets. Everything is clipped to the window.
void UIGrowthTracks::Draw(Painter& painter) {
    const AreaSave& area = AreaOf(zone);
    Painter::Scope canvas(painter, Middle * -1);
    Painter::Window inside(painter, Rect::Around(Middle, Host().Size));
    Pen pen(painter);
    // Nothing in this picture depends on the zone, so a constant key is enough.
    painter.Cached("growth country", 0, {42, 216, 996, 346}, [&] {
        pen.Box(42, 216, 996, 346, {Color::Hex(0x74CBEF), Color::Hex(0xFFF3CF)}, 46);
        for (float x : {140.f, 420.f, 700.f, 930.f}) pen.Oval(x, 560, 460, 260, Color::Hex(0xB9D98A));
        for (float x : {60.f, 300.f, 560.f, 820.f, 1010.f}) pen.Oval(x, 600, 420, 240, Color::Hex(0x93C468));
    });
    for (const Track& track : Tracks) {
        pen.Box(track.X - 118, 500, 236, 1400, {track.Top, track.Bottom});
        for (float side : {-1.f, 1.f}) pen.Box(track.X + side * 109 - 4, 500, 8, 1400, track.Edge);
    }
    pen.Line(156, 560, 156, 1884, 7, Color::Hex(0xC98A4E));
    for (int level = 0; level < static_cast<int>(area.List.size()); level++) {
        DrawPhoto(painter, level, PlaceOf(level, 156));
        for (GrowthTrack track : {Free, Normal, Vip})
            UIGrowthItem(zone, level, track).Draw(painter, PlaceOf(level, Of(track).X));
    }
    // Stands in the gap that PlaceOf leaves. With 2 reached it is 1102 - 94 = 1008, between the
    // rows at 884 and 1102. With all reached there is no next row and no rope.
    if (Reached() < static_cast<int>(area.List.size())) DrawRope(painter, PlaceOf(Reached(), 0).y - 94);

    const std::string goal = Terms::Translate("Complete to get more gem",
                                              {Terms::Translate("Map {0}- {1}", {zone + 1, ZoneName(zone)})});
    TextStyle style{
        .Size = 42, .Ink = Color::Hex(0xFFF3D6), .Outline = 5, .OutlineColor = Color::Hex(0x5B2C14)};
    // The sign grows with its text up to 960; beyond that WriteFitted has to fit the text into the
    // sign less 50.
    const float wide = std::min(Painter::Measure(goal, style).x + 70, 960.f);
    painter.Fill({540, 326}, Theme::MediumShadow(Shape::Box({wide, 84}, 30, Color::Hex(0x7F4526))));
    painter.Fill({540, 323}, Shape::Box({wide, 78}, 30, Color::Hex(0xB96A3A), Color::Hex(0x9C5530)));
    Theme::WriteFitted(painter, goal, {540, 322}, style, wide - 50);
    for (GrowthTrack which : {Free, Normal, Vip}) {
        const Track& track = Of(which);
        Theme::FillRaised(painter, {track.X, 544}, {248, 136}, 38, track.Head);
        // The free head has nothing below its name, so the name sits in the middle. The paid ones
        // write it higher, which leaves room for the \"Bought\" plate.
        const bool alone = which == Free;
        painter.Write(std::string(track.Glyph) + " " + Terms::Translate(track.Name),
                      {track.X, alone ? 540.f : 512.f}, Theme::OnPaint(track.Head, 40));
        if (!alone && Owns(area, which)) {
            painter.Fill({track.X, 568}, Shape::Box({190, 48}, 24, Theme::Panel));
            painter.Write(Terms::Translate("Bought"), {track.X, 568}, {.Size = 34, .Ink = Theme::Green.Lip});
        }
    }
    Painter::Scope waiter(painter, {158, 560}, {1.15f, 1.15f});
    DrawPerson(painter, PersonLook::Waiter(1), {.Carried = "💎"});
}

// --- Its window.

void UIGrowthPack::Init() {
    RegisterListener<EventID::PurchaseRewardSuccess>({this, &UIGrowthPack::OnPurchaseRewardSuccess});
}

// Also runs after a purchase, when the button of a track that is now bought goes away.
void UIGrowthPack::Fill() {
    const AreaSave& area = AreaOf(Asked.Zone);
    tracks->Set(Asked.Zone);
    btnNormal->SellProduct(NormalId, Asked.Zone);
    btnNormal->SetActive(!area.BoughtNormal);
    btnVip->SellProduct(VipId, Asked.Zone);
    btnVip->SetActive(!area.BoughtVip);
}

void UIGrowthPack::OnPurchaseRewardSuccess() {
    Fill();
    // The list of countries and the notification listen to this event, not to the purchase itself.
    evtLootRewardGrowth.Raise();
}

// --- The countries.

void UIAreaItem::Set(const int& newZone) {
    zone = newZone;
    // Countries before the player's own count as full, the own one shows map.Level, and later ones
    // are locked. With the player in zone 1 at level 3, zone 0 reads full, zone 1 reads 3 and zone
    // 2 shows the lock. FindZone must find the zone, which holds for the keys UIAreaPack::Fill
    // takes from the same table.
    const MapSave& map = DataManager::Save->Map;
    const bool locked = zone > map.Zone;
    const auto levels = static_cast<int>(DataManager::Base->ZoneB.FindZone(zone)->Dictionary.Count());
    const int stage = locked ? 0 : zone < map.Zone ? levels : map.Level;
    imgBanner->Set("BannerArea", std::to_string(zone));
    txtName->Set(Format("{0}. {1}", {zone + 1, ZoneName(zone)}));
    progress->SetActive(!locked);
    progress->Set(static_cast<float>(stage) / static_cast<float>(levels));
    progress->SetText(Format("{0}/{1}", {stage, levels}));
    // Each track shows the diamonds still to be had in reached restaurants, or a tick when that
    // sum is 0.
    std::string gifts;
    for (GrowthTrack track : {Free, Normal, Vip}) {
        const double left = LeftIn(zone, track);
        gifts += Format("{0} {1}   ", {Of(track).Glyph,
                                       left > 0 ? AmountOf(CurrencyData{CurrencyType::Diamond, left}) : "✅"});
    }
    txtGifts->Set(locked ? "" : gifts + "💎");
    txtLock->Set(locked ? Terms::Translate("Complete map to unlock", {zone}) : "");
    objLock->SetActive(locked);
    SetState(locked ? CellState::Locked : Saved().HasGift(zone) ? CellState::Current : CellState::Normal);
}

void UIAreaItem::Click() {
    // The same border as in Set, so a locked country does not open.
    if (zone <= DataManager::Save->Map.Zone) MainGameScene::S()->Show<UIGrowthPack>({zone});
}

void UIAreaPack::Init() {
    LookAgain({evtLootRewardGrowth});
}

void UIAreaPack::Fill() {
    std::vector<int> zones = DataManager::Base->ZoneB.Dictionary.Keys();
    // Drops the zones for which GrowthPackSave::Counts says no, so the list can be shorter than
    // the table.
    std::erase_if(zones, [](int zone) { return !GrowthPackSave::Counts(zone); });
    list->Set(std::move(zones));
}

// --- The way in.

UIButtonGrowthPack::UIButtonGrowthPack()
    : UIButton({.Icon = "🌱",
                .Side = HudSide::Right,
                .Rank = 9,
                .Paint = Theme::Green,
                .Modes = {GameMode::Normal},
                .Lesson = Lesson::GrowthPack,
                .Open = [] {
                    MainGameScene::S()->Show<UIAreaPack>();
                    Saved().ShowFirst();
                }}) {}

UINotiRewardGrowth::UINotiRewardGrowth()
    : UINoti(
          [] {
              // First is tested before the countries, so while it is unset the notification shows
              // even without a gift to take.
              return !Saved().First || std::ranges::any_of(Saved().DicArea.Keys(),
                                                           [](int zone) { return Saved().HasGift(zone); });
          },
          {EventID::StartGameSuccess, evtLootRewardGrowth}) {}

void OfferGrowthPack() {
    UIMainGame::Offer<UIButtonGrowthPack, UINotiRewardGrowth>("btnGrowthPack");
    MainGameScene::Offer<UIAreaPack, UIGrowthPack>();
}
