#include "features/events/ui_event_shop.h"

#include <algorithm>
#include <array>

#include "app/art/figures.h"
#include "app/blocks/ui_item.h"
#include "app/screens/main_game_scene.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "features/events/season_scene.h"
#include "features/events/ui_digging.h"
#include "platform/devices/store.h"
#include "platform/world/time.h"
#include "save/datasave_manager.h"
#include "save/shop_save.h"
#include "save/user_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

CurrencyData UIEventOffer::Points() const {
    return {row.Of.Currency, row.Row->Rewards.front().GetValue()};
}

void UIEventOffer::Set(const SeasonOffer& newOffer) {
    row = newOffer;
    SetIcon(*imgIcon, Points());
    txtAmount->Set("+" + MathExtension::Show(Points().Value));
    const bool ad = row.Row->Own.Type == OwnType::Ads;
    btnBuy->SetActive(!ad);
    btnWatch->SetActive(ad);
    txtTime->SetActive(false);
    if (ad) {
        btnWatch->SellForAd(row.Of.Ad, {this, &UIEventOffer::Watched});
        SetButtonAds();
    } else if (row.Row->Own.Price) {
        btnBuy->Sell({.Price = *row.Row->Own.Price,
                      .Rewards = {Points()},
                      .Location = row.Of.Buy.Location,
                      .LocationId = row.Of.Buy.Id},
                     Callback<>(this, [this] { Fly(*btnBuy); }));
    } else {
        btnBuy->Withdraw();
    }
}

void UIEventOffer::SetButtonAds() {
    const EventShopSave& saved = *row.Of.Saved;
    const bool later = !row.Of.OutTimeWatchAds() && !row.Of.AdWaits();
    const int left = std::max(0, row.Of.AdsPerDay - saved.TimeWatchAdInDay);
    btnWatch->SetLabel(later ? Words::Term("Not Ready") : Format("{0}/{1}", {left, row.Of.AdsPerDay}));
    btnWatch->SetPaint(row.Of.AdWaits() ? Theme::Blue : Theme::Grey);
    if (later) txtTime->Run(saved.LastOpenTime, {this, &UIEventOffer::SetButtonAds});
}

void UIEventOffer::OnClick() {
    ShowInfoEntityReward(Points());
}

void UIEventOffer::WatchAds() {
    if (row.Of.OutTimeWatchAds()) return Toast("WatchAdsRunOut");
    if (row.Of.AdWaits()) btnWatch->Pay();
}

void UIEventOffer::Watched() {
    {
        Store::Batch both;
        UserSave& user = DataManager::Save->User;
        user.AddCurrency(Points().Type, Points().Value, row.Of.Watch.Location, row.Of.Watch.Id);
        user.Save();
        row.Of.Saved->WatchAd(row.Row->Own.Seconds);
    }
    SetButtonAds();
    Fly(*btnWatch);
    evtClaimEvent.Raise();
}

void UIEventOffer::Fly(PriceButton& from) {
    MainGameScene::S()->Fix->Fly(Points(), {.Start = &from.Host()});
}

// --- Bundles.

namespace {
// Few, many and a mountain, around the middle of the plate; x, y and width.
struct Coin {
    float X, Y, Wide;
};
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

struct TableLook {
    int Special;
    Color Cloth;
};
TableLook TableOf(EventType event) {
    switch (event) {
        case EventType::Easter:
            return {22, Color::Hex(0xB7E08C)};
        case EventType::HelloSummer:
            return {16, Color::Hex(0x8FE0E0)};
        case EventType::Valentine:
            return {21, Color::Hex(0xFFB6CC)};
        default:
            return {11, Color::Hex(0xA7DDBC)};
    }
}
}  // namespace

void UIPackageEventItem::Set(const PackageType& type) {
    const ShopSave& shop = DataManager::Save->Shop;
    left = shop.CanBuy(type);
    rewards = shop.Rewards(type);
    btnBuy->SellProduct(DataManager::Base->Package.Dictionary.Find(type)->Product);
    btnBuy->SetActive(left);
}

void UIPackageEventItem::Draw(Painter& painter) {
    if (Unarranged()) Arrange();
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
    for (const Coin& coin : Heaps[static_cast<size_t>(Size)]) {
        Painter::Scope turned(painter, plate + Vec2{coin.X, coin.Y - 10}, {1, 1}, coin.X * 0.28f);
        DrawReward(painter, rewards.front(), {}, coin.Wide);
    }
    const TextStyle style{.Size = 56};
    const std::string amount = AmountOf(rewards.front());
    Theme::FillRaised(painter, {150, 161}, {std::max(150.f, Painter::Measure(amount, style).x + 56), 74}, 24,
                      Theme::Cream);
    painter.Write(amount, {150, 158}, style);
    if (rewards.size() > 1) {
        pen.Box(20, 224, 260, 104, Theme::White.Faded(0.9f), 34);
        const LootData& more = rewards[1];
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
    for (size_t i = 0; i < all.size(); i++) {
        const bool there = i >= first && i - first < bundles.size();
        all[i]->SetActive(there);
        all[i]->Size = static_cast<int>(i);
        all[i]->Accent = accent;
        if (there) all[i]->Set(bundles[i - first]);
    }
}

void UIPackageEvent::OnFrame() {
    const std::array all{few.Get(), many.Get(), most.Get()};
    const auto turn =
        static_cast<size_t>(Time::Real() / DataManager::Live->GameConfig.TimeScrollPackage) % all.size();
    for (size_t i = 0; i < all.size(); i++) {
        const float wanted = i == turn ? 1.06f : 1, now = all[i]->Host().Scale.x;
        const float scale = now + (wanted - now) * std::min(1.f, 8 * static_cast<float>(Time::RealDelta()));
        all[i]->Host().Scale = {scale, scale};
    }
}

void UIEventTable::Draw(Painter& painter) {
    if (!season) return;
    Painter::Scope corner(painter, Host().Size / -2 - Vec2{8, 8});  // the window's own places
    painter.Cached("table of " + std::string(EnumName(season->Event)), 0, {8, 8, 944, 1180},
                   [&] { DrawTable(painter); });
}

void UIEventTable::DrawTable(Painter& painter) const {
    constexpr float top = 408;
    const SeasonLook& look = season->Look;
    const TableLook table = TableOf(season->Event);
    Pen pen(painter);
    Painter::Window inside(painter, {8, 8, 944, 1180});
    pen.Box(8, 8, 944, 1180, {look.SkyTop, look.SkyBottom}, 48);
    DrawSeasonLand(pen, look, {-10, 62}, top + 10);
    for (const SeasonLook::Thing& thing : look.Things)
        pen.Glyph(thing.Glyph, thing.X < 480 ? thing.X : 846, top + 8 - thing.Size * 0.44f, thing.Size);
    pen.Glow(480, 260, 200, Theme::White, 0.85f);
    {
        Painter::Scope place(painter, {480, 470}, {1.86f, 1.86f});
        DrawPerson(painter, PersonLook::Of(table.Special));
    }
    const Color light = Lighter(table.Cloth, 0.8f);
    pen.Box(8, top, 944, 200, {Theme::White, light}, 60);
    pen.Box(8, top + 150, 944, 1188 - top - 150, table.Cloth, 48);
    pen.Box(8, top + 150, 944, 100, table.Cloth);
    pen.Box(0, top + 90, 960, 106, light);
    for (float x = 0; x <= 960; x += 60) pen.Disc(x, top + 196, 30, light);
    for (float x = 0; x <= 960; x += 60) pen.Disc(x, top + 196, 9, look.Accent.Top.Faded(0.55f));
    for (float x = 110; x < 900; x += 120)
        pen.Box(x, top + 230, 56, 1188 - top - 230, Theme::White.Faded(0.16f));
    pen.Box(30, 940, 900, 236, Theme::White.Faded(0.55f), 44);
}

// --- The window.

void UIEventShop::Init() {
    RegisterListener(EventID::PurchaseRewardSuccess, {this, &UIEventShop::Refresh});
    RegisterListener(EventID::NextDay, {this, &UIEventShop::Refresh});
}

void UIEventShop::Refresh() {
    if (IsShow()) Fill();
}

EventShop UIEventShop::Shop() const {
    return Asked.Digging ? Digging::Of(Asked.Event).Shop() : Season::Of(Asked.Event).Shop();
}

void UIEventShop::Show() {
    UIView::Show();
    ShowPurse(true);
    MainGameScene::S()->Fix->ShowExtraCurrency(Shop().Currency);
    closing.Set(*this, Season::Of(Asked.Event).Ends());
}

void UIEventShop::Hide() {
    UIView::Hide();
    MainGameScene::S()->Fix->RemoveExtraCurrency();
    ShowPurse(false);
}

// The bed below has no room for it.
void UIEventShop::ShowPurse(bool value) {
    MainGameScene* scene = MainGameScene::S();
    if (scene->IsShow<UIDigging>()) scene->ShowFixed(scene->View<UIDigging>(), value);
}

void UIEventShop::Fill() {
    txtTitle->Set(Terms::Translate("More {0}", {Terms::Translate(TermOf(CurrencyData{Shop().Currency, 0}))}));
    std::vector<SeasonOffer> offers;  // one for a currency, one for ads
    for (const EventShopEntity& row : *Shop().Rows)
        if (!std::ranges::count(offers, row.Own.Type, [](const auto& offer) { return offer.Row->Own.Type; }))
            offers.push_back({Shop(), &row});
    listExchanges->Set(std::move(offers));
    listExchanges->Wanted(860);
    listExchanges->Resize(listExchanges->Host().Size);
    const Season& season = Season::Of(Asked.Event);
    table->Set(season);
    bundles->Set(Shop().Bundles, season.Look.Accent);
}
