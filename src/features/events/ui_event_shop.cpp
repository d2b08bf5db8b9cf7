/*
 * Sells more of an event's coin: for an ad or another currency in the offer rows, and for money as
 * bundles on a table. Fill picks the shop that the request asks for, keeps one offer of each kind
 * and hands offers, season and bundles to the parts, which draw from what they were given. A
 * watched ad ends in Watched, which books the points itself; a purchase with currency leaves that
 * to its button and only lets the coins fly. OnShow and OnHide are a pair: what the first adds to
 * the fixed bar, the second takes away.
 */
#include "features/events/ui_event_shop.h"

#include <algorithm>
#include <array>

#include "app/blocks/ui_item.h"
#include "app/hud/ui_fix_main.h"
#include "app/screens/main_game_scene.h"
#include "art/figures.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/specials.h"
#include "features/events/season_scene.h"
#include "features/events/ui_digging.h"
#include "platform/devices/store.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "save/datasave_manager.h"
#include "save/purse/user_save.h"
#include "save/shop/package.h"
#include "save/shop/shop_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

// --- Heaps of the event's coin.

namespace {
// Few, many and a mountain, around the middle of the plate; x, y and width.
struct Coin {
    float X, Y, Wide;
};
// Indexed by size, which has to be 0, 1 or 2: heaps of 3, 7 and 12 coins. They are drawn in this
// order and y grows downwards, so the bottom row comes first and the top coin, such as the one at
// -132, covers those below it.
const std::array<std::vector<Coin>, 3> Heaps{{{{-34, -8, 82}, {34, -8, 82}, {0, -40, 90}},
                                              {{-62, -8, 80},
                                               {62, -8, 80},
                                               {-22, -10, 84},
                                               {24, -10, 84},
                                               {-40, -54, 84},
                                               {38, -54, 84},
                                               {0, -84, 90}},
                                              {{-92, -8, 80},
                                               {92, -8, 80},
                                               {-48, -10, 84},
                                               {48, -10, 84},
                                               {0, -8, 86},
                                               {-70, -54, 84},
                                               {70, -54, 84},
                                               {-24, -58, 86},
                                               {26, -58, 86},
                                               {-44, -102, 84},
                                               {44, -102, 84},
                                               {0, -132, 92}}}};

// Carrots stand in a bunch, the back ones first.
void DrawBunch(Painter& painter, int size, Vec2 at) {
    struct Line {
        int Carrots;
        float Y, Apart;
    };
    const std::array<std::vector<Line>, 3> bunches{
        {{{3, -34, 40}}, {{4, -64, 42}, {5, -34, 40}}, {{5, -98, 44}, {6, -66, 42}, {7, -34, 38}}}};
    for (const auto& [carrots, y, apart] : bunches[static_cast<size_t>(size)])
        for (int i = 0; i < carrots; i++) {
            // Counts from the middle of the row: four carrots get -1.5, -0.5, 0.5 and 1.5, which
            // at 42 apart puts them from -63 to 63.
            const float aside = static_cast<float>(i) - static_cast<float>(carrots - 1) / 2;
            // The outer carrots sit lower and lean outwards. In that row of four the last one
            // drops by 10.5 and turns to -45 + 16.5 = -28.5, the first to -61.5.
            Painter::Scope turned(painter, at + Vec2{aside * apart, y + std::abs(aside) * 7}, {1, 1},
                                  -45 + aside * (size == 0 ? 17.f : 11.f));
            painter.Glyph("🥕", {}, 104);
        }
}

void DrawHeap(Painter& painter, const LootData& points, int size, Vec2 at) {
    if (SpriteOf(points)->Glyph == "🥕") return DrawBunch(painter, size, at);
    for (const Coin& coin : Heaps[static_cast<size_t>(size)]) {
        // The tilt follows the distance from the middle: a coin at -92 turns by about -26, one at
        // 0 stays upright.
        Painter::Scope turned(painter, at + Vec2{coin.X, coin.Y}, {1, 1}, coin.X * 0.28f);
        DrawReward(painter, points, {}, coin.Wide);
    }
}
}  // namespace

// --- For an ad, or diamonds.

CurrencyData UIEventOffer::Points() const {
    // The currency comes from the shop and only the amount from the row's first reward, so a row
    // needs at least one.
    return {row.Of.Currency, row.Row->Rewards.front().GetValue()};
}

void UIEventOffer::Set(const SeasonOffer& newOffer) {
    row = newOffer;
    txtAmount->Set("+" + MathExtension::Show(Points().Value));
    const bool ad = row.Row->Own.Type == OwnType::Ads;
    // Both buttons are set each time, so a cell that gets another offer doesn't keep the button of
    // the last one.
    btnBuy->SetActive(!ad);
    btnWatch->SetActive(ad);
    // The countdown isn't shown as a part of its own: DrawOver reads its text and writes it on the
    // button.
    txtTime->SetActive(false);
    if (ad) {
        btnWatch->SellForAd(row.Of.Ad, {this, &UIEventOffer::Watched});
        SetButtonAds();
    } else if (row.Row->Own.Price) {
        // The points go to the button as its rewards; the callback only plays the flight. An ad
        // has no such rewards, so Watched adds the points.
        btnBuy->Sell({.Price = *row.Row->Own.Price,
                      .Rewards = {Points()},
                      .Location = row.Of.Buy.Location,
                      .LocationId = row.Of.Buy.Id},
                     Callback<>(this, [this] { Fly(*btnBuy); }));
    } else {
        btnBuy->Withdraw();
    }
}

bool UIEventOffer::Later() const {
    // AdWaits means that an ad is ready now, since WatchAds pays only then. This is true while the
    // day still has ads but the next isn't ready; once they are used up it is false, and no
    // countdown runs.
    return row.Row->Own.Type == OwnType::Ads && !row.Of.OutTimeWatchAds() && !row.Of.AdWaits();
}

void UIEventOffer::SetButtonAds() {
    const EventShopSave& saved = *row.Of.Saved;
    // Never below zero: with 5 ads a day and 6 saved as watched, the label reads 0/5.
    const int left = std::max(0, row.Of.AdsPerDay - saved.TimeWatchAdInDay);
    btnWatch->SetLabel(Later() ? Words::Term("Not Ready") : Format("{0}/{1}", {left, row.Of.AdsPerDay}));
    btnWatch->SetPaint(row.Of.AdWaits() ? Theme::Blue : Theme::Grey);
    // The countdown is given this same method to call, so label and paint are worked out again
    // from the save.
    if (Later()) txtTime->Run(saved.LastOpenTime, {this, &UIEventOffer::SetButtonAds});
}

void UIEventOffer::Draw(Painter& painter) {
    if (Unarranged()) Arrange();
    const SeasonLook& look = row.At->Look;
    painter.Fill({}, Theme::SmallShadow(Shape::Box(Host().Size, Theme::ButtonRadius, look.Line)));
    // Smaller by 8 in both directions, which leaves a rim of 4 all round; the radius shrinks by
    // the same 4 so that the rim keeps its width at the corners.
    painter.Fill({}, Shape::Box(Host().Size - Vec2{8, 8}, Theme::ButtonRadius - 4, Theme::White, look.Inset));
    if (row.Row->Own.Type != OwnType::Ads) return DrawHeap(painter, Points(), 0, {-111, 40});
    const Sprite* one = SpriteOf(Points());
    Painter::Scope turned(painter, {-111, 20}, {1, 1}, one->Glyph == "🥕" ? -45.f : 0.f);
    one->Draw(painter, {}, 118);
}

// The button tells when the next ad can be watched.
void UIEventOffer::DrawOver(Painter& painter) {
    if (!Later()) return;
    const Vec2 at = btnWatch->Host().Place;
    // Covers the button's own face, with the "Not Ready" that SetButtonAds put there.
    Theme::FillRaised(painter, at, btnWatch->Host().Size, Theme::ButtonRadius, Theme::Grey);
    Theme::WriteFitted(painter, "⏳ " + txtTime->Get(), at - Vec2{0, 4},
                       Theme::OnPaint(Theme::Grey, Theme::BodyText), btnWatch->Host().Size.x - 30);
}

void UIEventOffer::OnClick() {
    ShowInfoEntityReward(Points());
}

void UIEventOffer::WatchAds() {
    // Only a used-up day gets a message. If the next ad just isn't ready, the tap does nothing, as
    // the button already shows the time.
    if (row.Of.OutTimeWatchAds()) return Toast("WatchAdsRunOut");
    if (row.Of.AdWaits()) btnWatch->Pay();
}

void UIEventOffer::Watched() {
    {
        // The batch spans the added points and the counted ad, and ends with these braces, before
        // the button is redone and listeners are told.
        Store::Batch both;
        UserSave& user = DataManager::Save->User;
        user.AddCurrency(Points().Type, Points().Value, row.Of.Watch.Location, row.Of.Watch.Id);
        user.Save();
        row.Of.Saved->WatchAd(row.Row->Own.Seconds);
    }
    // Has to come after WatchAd, as the label and the countdown are read from the save it was
    // called on.
    SetButtonAds();
    Fly(*btnWatch);
    evtClaimEvent.Raise();
}

void UIEventOffer::Fly(PriceButton& from) {
    MainGameScene::S()->Fix->Fly(Points(), {.Start = &from.Host()});
}

// --- Bundles.

namespace {
struct TableLook {
    int Special;
    Color Cloth;
};
// Events without a case of their own, Noel_New among them, get Niklas and the green cloth.
TableLook TableOf(EventType event) {
    switch (event) {
        case EventType::Easter:
            return {SpecialStaff::DameCluck, Color::Hex(0xB7E08C)};
        case EventType::HelloSummer:
            return {SpecialStaff::Gullet, Color::Hex(0x8FE0E0)};
        case EventType::Valentine:
            return {SpecialStaff::Amory, Color::Hex(0xFFB6CC)};
        default:
            return {SpecialStaff::Niklas, Color::Hex(0xA7DDBC)};
    }
}
}  // namespace

void UIPackageEventItem::Set(const PackageType& type) {
    const ShopSave& shop = DataManager::Save->Shop;
    // Read once here and kept for Draw, so a bundle that was just bought shows as done only after
    // the next Set.
    left = shop.CanBuy(type);
    rewards = Package::Rewards(type);
    btnBuy->SellProduct(DataManager::Base->Package.Dictionary.Find(type)->Product);
    btnBuy->SetActive(left);
}

void UIPackageEventItem::Draw(Painter& painter) {
    if (Unarranged()) Arrange();
    // Nothing is drawn before Set, and front() below needs at least one reward.
    if (rewards.empty()) return;
    Painter::Scope corner(painter, Host().Size / -2);
    Pen pen(painter);
    const float wide = std::array{232.f, 252.f, 280.f}[static_cast<size_t>(Size)];
    const Vec2 plate{150, 98};
    pen.Oval(plate.x, plate.y + 18, wide + 6, 84, Theme::Ink.Faded(0.16f));
    pen.Oval(plate.x, plate.y + 6, wide, 80, Accent.Lip);
    pen.Oval(plate.x, plate.y - 2, wide, 80, Accent.Top);
    pen.Oval(plate.x, plate.y - 3, wide - 20, 68, Theme::White);
    pen.Oval(plate.x, plate.y - 3, wide - 84, 44, Color::Hex(0xE9EEF0));
    DrawHeap(painter, rewards.front(), Size, plate - Vec2{0, 10});
    const TextStyle style{.Size = 56};
    const std::string amount = AmountOf(rewards.front());
    // Grows with the text but is at least 150 wide: a text of 120 gives 176, one of 94 or less
    // gives 150.
    Theme::FillRaised(painter, {150, 161}, {std::max(150.f, Painter::Measure(amount, style).x + 56), 74}, 24,
                      Theme::Cream);
    painter.Write(amount, {150, 158}, style);
    if (rewards.size() > 1) {
        pen.Box(20, 224, 260, 104, Theme::White.Faded(0.9f), 34);
        const LootData& more = rewards[1];
        // A single piece needs no number, so the plus and the picture move towards the middle, to
        // 84 and 170 instead of 58 and 126.
        const bool alone = more.GetValue() <= 1;
        painter.Write("+", {alone ? 84.f : 58.f, 275}, {.Size = 52, .Ink = Accent.Bottom});
        DrawReward(painter, more, {alone ? 170.f : 126.f, 276}, 88);
        if (!alone) Theme::WriteFitted(painter, AmountOf(more), {214, 278}, {.Size = 48}, 90);
    }
    if (!left) {
        Theme::FillRaised(painter, {150, 398}, {276, 104}, 36, Theme::Cream);
        Theme::DrawDone(painter, {150, 394}, 64);
    }
}

void UIPackageEvent::Set(const std::vector<PackageType>& bundles, const Paint& accent) {
    const std::array all{few.Get(), many.Get(), most.Get()};
    // A single one stands in the middle.
    const size_t first = bundles.size() == 1 ? 1 : 0;
    // One bundle takes slot 1; two take slots 0 and 1 and the third is hidden. A fourth would find
    // no slot.
    for (size_t i = 0; i < all.size(); i++) {
        const bool there = i >= first && i - first < bundles.size();
        all[i]->SetActive(there);
        // The heap follows the slot and not the amount, so bundles have to come smallest first. A
        // single one shows the middle heap.
        all[i]->Size = static_cast<int>(i);
        all[i]->Accent = accent;
        if (there) all[i]->Set(bundles[i - first]);
    }
}

void UIPackageEvent::OnFrame() {
    age.Tick();
    const std::array all{few.Get(), many.Get(), most.Get()};
    // Whole periods since the clock's start, modulo three: with a period of 3, second 7 gives 2,
    // the last slot. Hidden slots get their turn too, so a single bundle stands out a third of the
    // time. The period has to be above zero.
    const auto turn =
        static_cast<size_t>(Time::Real() / DataManager::Live->GameConfig.TimeScrollPackage) % all.size();
    for (size_t i = 0; i < all.size(); i++) {
        float& size = sizes[i];
        // Closes a part of the gap each frame, about 13% at 60 frames a second. The limit of 1
        // keeps a long frame from overshooting: 0.2 seconds would give 1.6.
        size += ((i == turn ? 1.06f : 1) - size) * std::min(1.f, 8 * static_cast<float>(Time::RealDelta()));
        // Slots start at 0.15, 0.23 and 0.31, one after the other.
        const float pop = Eased(Ease::OutBack, age.Part(0.15f + 0.08f * static_cast<float>(i), 0.2f));
        all[i]->Host().Scale = Vec2{1, 1} * std::max(size * pop, 0.01f);
    }
}

void UIEventTable::Draw(Painter& painter) {
    if (!season) return;
    Painter::Scope corner(painter, Host().Size / -2 - Vec2{8, 8});  // the window's own places
    // The event's name is in the key, so each event gets a picture of its own. DrawTable may
    // depend only on the season: anything that changes from frame to frame would stay as first
    // drawn.
    painter.Cached("table of " + std::string(EnumName(season->Event)), 0, {0, 0, 960, 1196},
                   [&] { DrawTable(painter); });
}

void UIEventTable::DrawTable(Painter& painter) const {
    constexpr float top = 408;
    const SeasonLook& look = season->Look;
    const TableLook table = TableOf(season->Event);
    Pen pen(painter);
    pen.Box(0, 0, 960, 1196, Theme::White, Theme::WindowRadius);
    Painter::Window inside(painter, {8, 8, 944, 1180});
    pen.Box(8, 8, 944, 1180, {look.SkyTop, look.SkyBottom}, 48);
    DrawSeasonLand(pen, look, {-10, 62}, top + 10);
    // Things in the left half keep their x; those from 480 on are all moved to 846, clear of the
    // special in the middle.
    for (const SeasonLook::Thing& thing : look.Things)
        pen.Glyph(thing.Glyph, thing.X < 480 ? thing.X : 846, top + 8 - thing.Size * 0.44f, thing.Size);
    pen.Glow(480, 260, 200, Theme::White, 0.85f);
    {
        // Drawn before the cloth, which then hides the lower part, so the special stands behind
        // the table.
        Painter::Scope place(painter, {480, 470}, {1.86f, 1.86f});
        DrawPerson(painter, PersonLook::Of(table.Special));
    }
    const Color light = Lighter(table.Cloth, 0.8f);
    pen.Box(8, top, 944, 200, {Theme::White, light}, 60);
    pen.Box(8, top + 150, 944, 1188 - top - 150, table.Cloth, 48);
    pen.Box(8, top + 150, 944, 100, table.Cloth);
    pen.Box(0, top + 90, 960, 106, light);
    // The band above ends at 604, which is top + 196. Discs of radius 30, set 60 apart on that
    // edge, touch each other and give it a scalloped hem.
    for (float x = 0; x <= 960; x += 60) pen.Disc(x, top + 196, 30, light);
    for (float x = 0; x <= 960; x += 60) pen.Disc(x, top + 196, 9, look.Accent.Top.Faded(0.55f));
    for (float x = 110; x < 900; x += 120)
        pen.Box(x, top + 230, 56, 1188 - top - 230, Theme::White.Faded(0.16f));
    pen.Box(30, 940, 900, 236, Theme::White.Faded(0.55f), 44);
}

// --- The window.

void UIEventShop::Init() {
    // A purchase can use up a bundle and a new day changes the count of ads; both are read only
    // when the cells are set.
    LookAgain({EventID::PurchaseRewardSuccess, EventID::NextDay});
}

EventShop UIEventShop::Shop() const {
    // Digging changes the shop alone: Fill still takes the colours, the table and the closing time
    // from the season.
    return Asked.Digging ? Digging::Of(Asked.Event).Shop() : Season::Of(Asked.Event).Shop();
}

void UIEventShop::OnShow() {
    bundles->Begin();
    ShowPurse(true);
    MainGameScene::S()->Fix->ShowExtraCurrency(Shop().Currency);
}

void UIEventShop::OnHide() {
    MainGameScene::S()->Fix->RemoveExtraCurrency();
    ShowPurse(false);
}

// Over the garden, which shows no currencies, they are shown as long as the shop is open.
void UIEventShop::ShowPurse(bool value) {
    MainGameScene* scene = MainGameScene::S();
    // Does nothing unless the digging window is open, so OnShow and OnHide can call it in either
    // case.
    if (scene->IsShow<UIDigging>()) scene->ShowFixed(scene->View<UIDigging>(), value);
}

void UIEventShop::Fill() {
    // The amount of 0 is a filler: only the name of the currency is wanted.
    txtTitle->Set(Terms::Translate("More {0}", {Terms::Translate(TermOf(CurrencyData{Shop().Currency, 0}))}));
    const Season& season = Season::Of(Asked.Event);
    closing.Set(*this, season.Ends());
    txtTitle->Plate = season.Look.Accent;
    std::vector<SeasonOffer> offers;  // one for ads, one for a currency
    // The first row of each type wins, so the order of the table matters: ads, currency, ads gives
    // two offers. Their pointers lead into the table's rows, which have to outlive the cells.
    for (const EventShopEntity& row : *Shop().Rows)
        if (!std::ranges::count(offers, row.Own.Type, [](const auto& offer) { return offer.Row->Own.Type; }))
            offers.push_back({&season, Shop(), &row});
    // Puts the ad first wherever it stood in the table, and keeps the order of the others.
    std::ranges::stable_partition(offers,
                                  [](const auto& offer) { return offer.Row->Own.Type == OwnType::Ads; });
    listExchanges->Set(std::move(offers));
    // The table keeps the address of the season, not a copy.
    table->Set(season);
    bundles->Set(Shop().Bundles, season.Look.Accent);
}
