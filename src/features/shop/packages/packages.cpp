/*
 * Shows package offers as laid tables in a window and as cards, and turns the window from one
 * offer to the next. Fill reads the request in Asked, hands the tables their offers and starts the
 * timer; OnShow then lets them swell. Arrows and timer both end in Turn, which asks the scene for
 * the window of the next offer. A sale, the end of an offer's time and the close button lead to
 * Hide, which stops the timer. On table and card alike, an unsold offer can be bought from a fill
 * of 0.5 on.
 */
#include "features/shop/packages/packages.h"

#include <algorithm>
#include <cmath>

#include "app/blocks/ui_item.h"
#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/accounts.h"
#include "app/services/ads_manager.h"
#include "art/pen.h"
#include "core/observer.h"
#include "features/shop/packages/buttons.h"
#include "features/shop/packages/laid_table.h"
#include "features/shop/packages/piggy.h"
#include "platform/drawing/sprites.h"
#include "platform/world/tween.h"
#include "save/datasave_manager.h"
#include "save/shop/shop_save.h"
#include "tables/datalive_manager.h"

namespace {
void DrawBought(Painter& painter, Vec2 at, float size) {
    Painter::Scope place(painter, at, {size, size});
    Theme::FillRaised(painter, {}, {560, 116}, 38, Theme::Cream);
    Theme::DrawDone(painter, {-150, -4}, 68);
    painter.Write(Terms::Translate("Bought"), {30, -4}, {.Size = 54, .Ink = Theme::Green.Lip});
}

void DrawPriceBefore(Painter& painter, const std::string& price, Vec2 at, float size) {
    Painter::Scope place(painter, at, {size, size});
    painter.Fill({}, Theme::SmallShadow(Shape::Box({292, 88}, 44, Theme::White)));
    Pen(painter).StruckOut(price, {}, {.Size = 48, .Ink = Theme::SoftInk});
}

// What is in a piggy bank.
void DrawSavings(Painter& painter, const PackageOffer& offer, Vec2 at, float width) {
    Theme::FillBar(painter, at, {width, 48}, offer.Full, Theme::Pink);
    painter.Write(offer.Savings(), at, Theme::OnPaint(Theme::Pink, 34));
}

// A red rosette.
void DrawSale(Painter& painter, int sale, Vec2 at, float size) {
    Painter::Scope place(painter, at, {size, size});
    Pen pen(painter);
    // The first pass lies 8 lower in the darker red and shows as an edge beneath the yellow leaves
    // of the second. Fourteen steps of Pi / 7 make one full turn, so the ring closes.
    for (const auto& [leaf, down] : {std::pair{Theme::Red.Lip, 8.f}, {Color::Hex(0xFFD447), 0.f}})
        for (float i = 0; i < 14; i++)
            pen.Disc(std::cos(i / 7 * Pi) * 79, std::sin(i / 7 * Pi) * 79 + down, 24, leaf);
    pen.Disc(0, 0, 84, {Theme::Red.Top, Theme::Red.Bottom});
    Painter::Scope turned(painter, {}, {1, 1}, -8);
    painter.Write("-" + std::to_string(sale) + "%", {0, -2}, Theme::OnPaint(Theme::Red, 58, 6));
}
}  // namespace

// --- The laid table.

void UILaidTable::Set(OnOffer type, Callback<> newOver) {
    offer = PackageOffer::Of(type);
    if (stamp) stamp->Destroy();
    stamp = BestValueAnimation(Host(), offer);
    txtTime->Run(offer.End, std::move(newOver));
    btnBuy->SellProduct(offer.Product, offer.Special);
    // Below half full the button gives way to the sentence that Draw writes there: 0.4 hides it,
    // 0.5 shows it.
    btnBuy->SetActive(!offer.Sold && offer.Full >= 0.5f);
    btnBuy->At.x = offer.Sale > 0 ? 638 : 480;  // beside the old price
    PutPlaced(LaidTableSize);
}

void UILaidTable::Open() {
    age.Begin();
    OnFrame();
}

void UILaidTable::OnFrame() {
    age.Tick();
    Swell(Host(), age.Part(0, SwellTime), Full);
}

void UILaidTable::OnClick() {
    // The touch is measured from the middle of the table, the plates from its corner, so half the
    // table is taken off and the rest scaled like the table. At a scale of 0.85 a plate 200 right
    // of the middle is looked for at 170; the reach of 100 is not scaled.
    const Vec2 at = Touch::Where() - CanvasPlace(Host());
    for (size_t i = 0; i < offer.Rewards.size(); i++) {
        const Vec2 plate = PlateAt(i, offer.Rewards.size()) - LaidTableSize / 2 - Vec2{0, 30};
        if (std::abs(plate.x * Host().Scale.x - at.x) < 100 &&
            std::abs(plate.y * Host().Scale.y - at.y) < 110)
            return ShowInfoEntityReward(offer.Rewards[i]);
    }
}

void UILaidTable::Draw(Painter& painter) {
    Panel::Draw(painter);
    Painter::Scope corner(painter, LaidTableSize / -2);
    DrawLaidTable(painter, offer, age);
    Theme::WriteFitted(painter, offer.Promise(), {480, 612},
                       Theme::OnPaint(PackageLook::Of(offer.Name).Paint(), 44), 860);
    const std::string before = offer.PriceBefore();
    // The order matters: a sold bank no longer shows its savings, and the old price appears only
    // with a full offer. At 0.4 there are bar and sentence, at 0.7 the bar and the buy button.
    if (offer.Sold) {
        DrawBought(painter, {480, 714}, 1);
    } else if (offer.Full < 1) {
        DrawSavings(painter, offer, {480, 616}, 640);
        if (offer.Full < 0.5f)
            Theme::WriteFitted(painter, Terms::Translate("It breaks as soon as it is half full."), {480, 712},
                               {.Size = 42}, 860);
    } else if (!before.empty()) {
        DrawPriceBefore(painter, before, {186, 714}, 1);
    }
}

void UILaidTable::DrawOver(Painter& painter) {
    Painter::Scope corner(painter, LaidTableSize / -2);
    // The rosette waits until 0.4 after the opening and lands within 0.25. OutBack passes 1 before
    // it settles, so it briefly grows too large; when landed is 0.5 it has half its size and is
    // turned by 10.
    if (const float landed = Eased(Ease::OutBack, age.Part(0.4f, 0.25f)); offer.Sale > 0 && landed > 0) {
        Painter::Scope lands(painter, {838, 190}, {landed, landed}, 20 * (1 - landed));
        DrawSale(painter, offer.Sale, {}, 1);
    }
    const Paint accent = PackageLook::Of(offer.Name).Paint();
    const std::string name = offer.Title();
    TextStyle style = Theme::OnPaint(accent, 60, 6);
    // The plate follows the name, between 440 and 700. A name 400 wide gets a plate of 530 and has
    // 450 to stand in; one 800 wide is fitted into 620.
    const float wide = std::min(std::max(440.f, Painter::Measure(name, style).x + 130), 700.f);
    painter.Fill({480, 2}, Theme::MediumShadow(Shape::Box({wide, 112}, 44, accent.Lip)));
    painter.Fill({480, -3},
                 Shape::Box({wide, 102}, 44, accent.Top, accent.Bottom).WithBorder(4, Theme::White));
    Theme::WriteFitted(painter, name, {480, -3}, style, wide - 80);
}

// --- Its window.

void UINavigation::Set(const std::vector<OnOffer>& newPages, int newPage) {
    pages = newPages;
    page = newPage;
    SetActive(pages.size() > 1);
}

void UINavigation::Draw(Painter& painter) {
    Pen pen(painter);
    const float edge = Host().Size.x / 2 - 50;
    for (const int way : {-1, 1}) {
        if (!Has(way)) continue;
        const float x = static_cast<float>(way) * edge, tip = x + static_cast<float>(way) * 12,
                    end = x - static_cast<float>(way) * 10;
        Theme::FillRaised(painter, {x, 0}, {96, 96}, 48, Theme::Cream);
        for (const float y : {-22.f, 22.f}) pen.Line(end, y - 4, tip, -4, 13, Theme::Ink);
        if (UIButtonPackage::IsNew(pages[static_cast<size_t>(page + way)]))
            Theme::DrawBadge(painter, {x + 34, -34}, "!");
    }
    Theme::DrawDots(painter, {}, static_cast<int>(pages.size()), page);
}

void UINavigation::Tapped(Vec2 at) {
    // Either half of the widget counts as its arrow. Has stops at both ends, so a tap never leads
    // from the last page round to the first; the timer does.
    if (const int way = at.x < 0 ? -1 : 1; Has(way)) OnTurn(way);
}

void UIPackageItem::Init() {
    content->Add<Veil>();
    btnClose->Host().SetParent(&table->Host());  // at its corner, whatever its size
    navigation->OnTurn = {this, &UIPackageItem::Turn};
    RegisterListener<EventID::PurchaseRewardSuccess>({this, &UIPackageItem::OnPurchaseRewardSuccess});
    LookAgain({EventID::NextDay}, {this, &UIPackageItem::OnNextDay});
}

void UIPackageItem::Fill() {
    pages = Asked.Others ? UIButtonPackage::Now() : std::vector<OnOffer>{};
    const auto page = std::ranges::find(pages, Asked.Type);
    if (page == pages.end()) pages.clear();
    navigation->Set(pages, static_cast<int>(page - pages.begin()));
    // Fill runs again on a new day with the window open, and a timer left from before would turn
    // the page as well.
    turning.Kill();
    if (pages.size() > 1) turning = Routines::StartFor(this, TurnLater(), Segment::Real);

    const auto beside = PackageOffer::Beside(Asked.Type);
    Put(*table, Asked.Type);
    second->SetActive(beside.has_value());
    if (beside) Put(*second, *beside);
    second->txtTime->SetActive(false);  // the first table shows the time of both
    const float scale = beside ? 0.85f : 1;
    table->At.y = beside ? 596 : 860;
    navigation->At.y = beside ? 1808 : 1360;
    for (UILaidTable* laid : {table.Get(), second.Get()}) laid->Full = scale;
    PutPlaced(CanvasSize);
}

void UIPackageItem::OnShow() {
    for (UILaidTable* laid : {table.Get(), second.Get()}) laid->Open();
}

void UIPackageItem::Put(UILaidTable& where, const OnOffer& type) {
    where.Set(type, {this, &UIPackageItem::Close});
    // The player has seen the offer.
    if (const auto* package = std::get_if<PackageType>(&type))
        DataManager::Save->Shop.SetNoti(*package, false);
}

// Each page is the window of its offer, which may have gone meanwhile.
void UIPackageItem::Turn(int by) {
    // Needs Asked.Type among the pages. Adding count keeps the remainder from going below zero: of
    // 3 pages, one back from page 0 gives (0 - 1 + 3) % 3 = 2, and one on from page 2 gives 0.
    const auto count = static_cast<int>(pages.size());
    const auto page = static_cast<int>(std::ranges::find(pages, Asked.Type) - pages.begin());
    const OnOffer next = pages[static_cast<size_t>((page + by + count) % count)];
    if (!PackageOffer::Of(next).Stands()) return Hide();
    turning.Kill();
    // Show may answer with this very window, which then has to stay, or with another one meant for
    // that offer. UIView::Hide leaves out the flight to the button, as the player is still among
    // the offers.
    if (MainGameScene::S()->Show<UIPackageItem>({next, true}) != this) UIView::Hide();
}

// Good for one turn; Fill starts the next. While another window lies on top, the whole time is
// waited again.
Routine UIPackageItem::TurnLater() {
    do co_yield Seconds(DataManager::Live->GameConfig.TimeScrollOffer);
    while (MainGameScene::S()->Open().back() !=
           this);  // the player is paying, or reads what is in the package
    Turn(1);
}

// Some offers change overnight.
void UIPackageItem::OnNextDay() {
    Fill();
}

void UIPackageItem::OnPurchaseRewardSuccess(const std::string& product) {
    // A hidden second table still holds the offer it was last given, so only a visible one may
    // close the window.
    for (UILaidTable* laid : {table.Get(), second.Get()})
        if (laid->Host().ActiveSelf() && laid->Offer().Product == product) return Hide();
}

void UIPackageItem::Hide() {
    // Sale, countdown and tap can each arrive after the window has gone, and must not start a
    // second flight.
    if (!IsShow()) return;
    turning.Kill();
    UIView::Hide();
    UIButtonPackage::FlyThere(Asked.Type);
}

void UIPackageItem::Close() {
    Hide();
}

void UIPackageItem::CloseBeside() {
    Hide();
}

// --- The card.

void UIPackageCard::Set(const OnOffer& newType) {
    type = newType;
    offer = PackageOffer::Of(type);
    piggy.Set(offer.Full);
    txtTime->Run(offer.End);
    btnBuy->SellProduct(offer.Product, offer.Special);
    // A piggy bank shows its price before it can be opened.
    btnBuy->SetActive(!offer.Sold);
    // Unlike the table, the card keeps its button in sight below half full and only stops it from
    // being pressed.
    btnBuy->SetInteractable(offer.Full >= 0.5f);
}

void UIPackageCard::OnClick() {
    MainGameScene::S()->Show<UIPackageItem>({type});
}

void UIPackageCard::Draw(Painter& painter) {
    Panel::Draw(painter);
    const Vec2 size = Host().Size;
    if (offer.Most > 0) {
        Painter::Scope corner(painter, size / -2);
        return piggy.Draw(painter, offer, size);
    }
    const Paint accent = PackageLook::Of(offer.Name).Paint();
    painter.Fill({}, Shape::Box(size, 48, accent.Lip));
    painter.Fill({0, -5}, Shape::Box(size - Vec2{0, 10}, 48, accent.Top, accent.Bottom)
                              .WithBorder(6, Lighter(accent.Top, 0.5f)));
    Painter::Scope corner(painter, size / -2);
    TextStyle title = Theme::OnPaint(accent, 52, 6);
    title.Across = Align::Left;
    Theme::WriteFitted(painter, offer.Title(), {38, 60}, title, size.x - (offer.End.Set() ? 460 : 190));

    Pen pen(painter);
    pen.Box(26, 114, size.x - 52, 176, Theme::White.Faded(0.22f), 36);
    const auto count = static_cast<float>(offer.Rewards.size());
    // The plates share the width less 80 for margins and 14 between neighbours, up to 220 each. On
    // a card 960 wide, five get (960 - 80 - 56) / 5 = 164.8; three stay at 220, the first centred
    // at 246. Without rewards, the 1 prevents a division by zero.
    const float wide = std::min((size.x - 80 - 14 * (count - 1)) / std::max(count, 1.f), 220.f);
    float x = (size.x - count * wide - 14 * (count - 1)) / 2 + wide / 2;
    for (const LootData& reward : offer.Rewards) {
        painter.Fill({x, 202}, Shape::Box({wide, 148}, 28, Theme::Panel));
        DrawReward(painter, reward, {x, 180}, 92);
        painter.Write(AmountOf(reward), {x, 248}, {.Size = 36});
        x += wide + 14;
    }
    Theme::WriteFitted(painter, offer.Promise(), {size.x / 2, 202}, Theme::OnPaint(accent, 46), size.x - 100);
    const std::string before = offer.PriceBefore();
    if (offer.Sold)
        DrawBought(painter, {size.x - 238, 360}, 0.75f);
    else if (!before.empty())
        DrawPriceBefore(painter, before, {size.x - 600, 362}, 0.85f);
    if (offer.Sale > 0) DrawSale(painter, offer.Sale, {size.x - 70, 66}, 0.58f);
}

void OfferPackages() {
    UIMainGame::Offer<UIButtonOffer>("btnOffer");
    UIMainGame::Offer<UIButtonPackage>("btnPackage");
    AdsManager::S().OfferRemoveAds = &ShowPackageAfterAd;
    MainGameScene::OfferPart([](MainGameScene& scene) { scene.Host().Add<OfferOnTheWay>(); });
    MainGameScene::OfferStart(MainGameScene::Start::Package, &CheckPackage);
    // The code above asks for UIPackageItem; the package in the request decides which of these
    // windows is meant, so Turn can end in another one.
    MainGameScene::Offer<UIStarterPack, UIStarterPack2, UIDailyPackage, UIRemoveAllAdsPackage, UIX2Profit,
                         UIOfferLotto, UIOfferBlackFriday, UIThanksGivingBundle, UIPiggyBank_Universe,
                         UICharacterHelper, UIOfferUniverse>();
}
