/*
 * Runs the main window of a seasonal event: points are poured into steps, full steps give gifts,
 * and an exchange may follow once all are collected. PageCurrentId decides what is on view, with
 * -1 for the exchange, and Changed rebuilds the view from it and the save. A cell's claim goes up
 * to the window, which sells the step, shows an ad or gives the gifts at once. These ways meet
 * again in Taken, which moves the lesson on and turns the page after its last step. The cells keep
 * only pointers to the season, so they have to be set or drawn again when the save changes.
 */
#include "features/events/ui_event_pack.h"

#include <algorithm>

#include "app/blocks/button_long_press_listener.h"
#include "app/blocks/figure.h"
#include "app/blocks/ui_item.h"
#include "app/hud/ui_fix_main.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/services/ads_manager.h"
#include "app/services/audio_manager.h"
#include "app/services/purchases/purchase_service.h"
#include "art/figures.h"
#include "art/pen.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "features/events/digging.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "save/events/event_slot.h"
#include "save/purse/currency_utils.h"
#include "tables/database_manager.h"

// --- A step.

namespace {
constexpr float Ribbon = 46, Card = 96;  // from the left
// Together they give the pitch of 128 by which gifts are drawn and by which Tapped finds them
// again.
constexpr float Gift = 116, GiftGap = 12;

// Joins the steps: each draws its own piece, which reaches over those beside it.
void DrawRibbon(Pen& pen, const SeasonLook& look, float from, float length) {
    // Sixteen wide and centred on Ribbon, so it runs behind the middle of the number discs.
    pen.Box(Ribbon - 8, from, 16, length, Mix(look.Panel, look.Accent.Top, 0.35f));
}
void DrawGift(Painter& painter, const SeasonLook& look, const LootData& gift, Vec2 at) {
    painter.Fill(at, Shape::Box({Gift, 124}, 26, Theme::White, look.Inset).WithBorder(4, look.Line));
    DrawReward(painter, gift, at - Vec2{0, 12}, 76);
    painter.Write(AmountOf(gift), at + Vec2{0, 38}, {.Size = 34});
}
}  // namespace

void UIEventMilestone::Creating() {
    Cell::Creating();
    TakeTouches();
}

void UIEventMilestone::Set(const SeasonStep& newStep) {
    row = newStep;
    const bool can = row.Of->CanTake(row.Step);
    const int ads = row.Of->AdsFor(row.Step);
    btnClaim->SetActive(can);
    btnClaim->SetPaint(ads > 0 ? Theme::Blue : Theme::Green);
    // Ads come before a price, and a step with neither is free. After one of three ads the label
    // reads 1/3.
    btnClaim->SetLabel(ads > 0           ? "🎬 " + Format("{0}/{1}", {row.Of->Saved().CountAds, ads})
                       : Price().empty() ? Words::Term("Free")
                                         : Price());
    btnClaim->SetBadge(can ? "!" : "");
    // The pulse loops without end, so it is stopped here first: the cell may now show a step that
    // can't be taken, or start a second pulse on top.
    Tweens::Kill(&btnClaim->Host());
    if (can) ReceiveButtonVFX();
    Changed();
}

void UIEventMilestone::ReceiveButtonVFX() {
    // A pulse that was stopped midway leaves the button enlarged, and the new one would grow from
    // there.
    btnClaim->Host().Scale = {1, 1};
    Tweens::Scale(&btnClaim->Host(), {1.06f, 1.06f}, 0.6f).Loops(-1, true).RealTime();
}

// Empty for a step that isn't sold for money. Set and WriteNeeded both use that to choose what
// they write.
std::string UIEventMilestone::Price() const {
    const std::string product = row.Of->Product(row.Step);
    return product.empty() ? "" : GetService<IPurchaseService>()->GetPriceString(product);
}

void UIEventMilestone::WriteNeeded(Painter& painter, Vec2 at) const {
    const SeasonLook& look = row.Of->Look;
    const MilestoneEventSave& saved = row.Of->Saved();
    const TextStyle style = Theme::OnPaint(look.Accent, 44);
    // A step sold for money shows its price here, even while points are still missing.
    if (const std::string price = Price(); !price.empty())
        return Theme::WriteFitted(painter, price, at, style, 210);
    painter.Glyph(look.Point, at - Vec2{52, 0}, 58);
    // What is still missing, not the whole target: 20 collected of 50 shows 30.
    painter.Write(MathExtension::Show(saved.Target(row.Step) - saved.Collected(row.Step)), at + Vec2{26, 0},
                  style);
}

void UIEventMilestone::OnClickReceive() {
    Above<UIEventPack>()->Claim(row.Step, btnClaim->Host());
}

void UIEventMilestone::Tapped(Vec2 at) {
    const std::vector<LootData> gifts = row.Of->Gifts(row.Step);
    // Taps are measured from the middle of the cell, gifts from its left edge. The 26 is the same
    // margin DrawGifts leaves before the first gift.
    const float x = at.x + Host().Size.x / 2 - Card - 26;
    // A negative float must not be cast to an unsigned type, so it is raised to 0 here and turned
    // away by the next line. An x of 300 gives 300 / 128, the gift at index 2; a gap belongs to
    // the gift on its left.
    const auto gift = static_cast<size_t>(std::max(x, 0.f) / (Gift + GiftGap));
    if (x >= 0 && gift < gifts.size()) return ShowInfoEntityReward(gifts[gift]);
    if (!row.Of->Saved().IsCollectedFull(row.Step)) Toast("You need to unlock this milestone!");
}

void UIEventMilestone::Draw(Painter& painter) {
    if (!row.Of) return;
    const Vec2 size = Host().Size;
    // Puts the origin in the top left corner, which the drawing methods below count on.
    Painter::Scope corner(painter, size / -2);
    Pen pen(painter);
    DrawRibbon(pen, row.Of->Look, -7, size.y + 14);  // halfway to its neighbours
    Received() ? DrawReceived(painter) : DrawGifts(painter);
    DrawNumber(painter);
}

void UIEventMilestone::DrawReceived(Painter& painter) const {
    const Vec2 size = Host().Size;
    const float middle = size.y / 2;
    Pen(painter).Box(Card, 0, size.x - Card, size.y, row.Of->Look.Inset, 32);
    // The first gift stands at 96 + 56 = 152 and each further one 170 to the right, closer to its
    // amount than on an open card.
    float x = Card + 56;
    for (const LootData& gift : row.Of->Gifts(row.Step)) {
        DrawReward(painter, gift, {x, middle}, 45);
        painter.Write(AmountOf(gift), {x + 32, middle},
                      {.Size = 36, .Ink = Theme::SoftInk, .Across = Align::Left});
        x += 170;
    }
    painter.Write(Terms::Translate("Received"), {size.x - 36, middle},
                  {.Size = 34, .Ink = Theme::SoftInk, .Across = Align::Right});
}

void UIEventMilestone::DrawGifts(Painter& painter) const {
    const SeasonLook& look = row.Of->Look;
    const Vec2 size = Host().Size;
    const float middle = size.y / 2, wide = size.x - Card;
    const bool full = row.Of->Saved().IsCollectedFull(row.Step);
    const Vec2 centre{Card + wide / 2, middle};
    if (full) {
        painter.Fill(centre, Theme::MediumShadow(Shape::Box({wide, size.y}, 38, look.Accent.Bottom)));
        Pen(painter).Box(Card + 4, 4, wide - 8, size.y - 8, {Color::Hex(0xFFFBEA), Color::Hex(0xFFE9A0)}, 34);
    } else {
        painter.Fill(centre, Shape::Box({wide, size.y}, 36, Theme::White).WithBorder(4, look.Line));
    }
    const std::vector<LootData> gifts = row.Of->Gifts(row.Step);
    for (size_t i = 0; i < gifts.size(); i++)
        DrawGift(painter, look, gifts[i],
                 {Card + 26 + Gift / 2 + static_cast<float>(i) * (Gift + GiftGap), middle});
    // Beside a single gift there is room for its name.
    if (gifts.size() == 1)
        Theme::WriteFitted(painter, NameOf(gifts[0]), {Card + Gift + 50, middle},
                           {.Size = 36, .Ink = Theme::SoftInk, .Across = Align::Left}, size.x - 620);
    // A full step needs no lock or price; Set shows the claim button when the gift can be taken.
    if (full) return;
    // Half of the plate's 258 is 129, so its right edge stays 24 inside the card.
    const Vec2 price{size.x - 24 - 129, middle};
    painter.Fill(price, Shape::Box({258, 84}, 32, look.Accent.Top, look.Accent.Bottom));
    painter.Fill(price, Shape::Box({258, 84}, 32, look.Panel.Faded(0.4f)));
    WriteNeeded(painter, price);
    painter.Glyph("🔒", {size.x - 24 - 290, middle}, 48);
}

void UIEventMilestone::DrawNumber(Painter& painter) const {
    const bool full = row.Of->Saved().IsCollectedFull(row.Step);
    // Grey means the step still lacks points; the accent marks it as full or already taken.
    const Paint& disc = Received() || full ? row.Of->Look.Accent : Theme::Grey;
    const Vec2 at{Ribbon, Host().Size.y / 2};
    Pen(painter).Disc(at.x, at.y + 4, 35, disc.Lip);
    painter.Fill(at, Pen::Round(70, {disc.Top, disc.Bottom}).WithBorder(4, Theme::White));
    if (Received())
        Theme::DrawMark(painter, Theme::Mark::Tick, at, 36);
    else
        painter.Write(Says(), at, Theme::OnPaint(disc, 38, 3));
}

// --- The last step of a page.

namespace {
constexpr float NextToGuest = 196, GiftStep = 190;  // gifts that come with the guest stand beside
constexpr float PriceWide = 330;                    // from the right

// Null for any other kind of gift, and also for a special with a negative id, which is then drawn
// as an ordinary reward.
const SpecialRwData* GuestOf(const LootData& gift) {
    const auto* card = gift.As<SpecialRwData>();
    return card && card->Id >= 0 ? card : nullptr;
}
TextStyle OnAccent(const Paint& accent, float size, float outline) {
    TextStyle style = Theme::OnPaint(accent, size, outline);
    style.Across = Align::Left;
    return style;
}
}  // namespace

void UIEventLastMilestone::Tapped(Vec2 at) {
    if (Received()) return Toast("You're already received this milestone");
    // From the top left corner, while at itself stays measured from the middle and so tells the
    // lower half by at.y > 0.
    const Vec2 from = at + Host().Size / 2;
    if (from.x > Host().Size.x - PriceWide) return Toast("You need to unlock this milestone!");
    const std::vector<LootData> gifts = row.Of->Gifts(row.Step);
    // Walks the gifts just as Draw does: a guest takes no place in the row, so the first other
    // gift covers 196 to 386 and the second 386 to 576. Change both loops together, or taps will
    // name the wrong gift.
    float x = NextToGuest;
    for (const LootData& gift : gifts) {
        if (GuestOf(gift)) continue;
        if (at.y > 0 && from.x >= x && from.x < x + GiftStep) return ShowInfoEntityReward(gift);
        x += GiftStep;
    }
    // A tap on the guest, or beside the row, tells about the first gift.
    if (!gifts.empty()) ShowInfoEntityReward(gifts.front());
}

void UIEventLastMilestone::Draw(Painter& painter) {
    if (!row.Of) return;
    const Paint& accent = row.Of->Look.Accent;
    const Vec2 size = Host().Size;
    Painter::Scope corner(painter, size / -2);
    Pen pen(painter);
    // Starts 20 above the card and ends 20 inside it, where the card, drawn next, covers it.
    // Nothing follows below, so it goes no further.
    DrawRibbon(pen, row.Of->Look, -20, 40);
    painter.Fill(size / 2, Theme::MediumShadow(Shape::Box(size, 44, accent.Lip)));
    // The face is 9 shorter than the card and moved up by half of that, which leaves a 9 high lip
    // showing at the bottom.
    painter.Fill({size.x / 2, size.y / 2 - 4.5f},
                 Shape::Box({size.x, size.y - 9}, 44, accent.Top, accent.Bottom).WithBorder(5, Theme::White));
    const std::vector<LootData> gifts = row.Of->Gifts(row.Step);
    float x = NextToGuest;
    for (const LootData& gift : gifts) {
        if (const SpecialRwData* guest = GuestOf(gift)) {
            DrawGuest(painter, *guest, gifts.size() == 1);
            continue;
        }
        DrawReward(painter, gift, {x + 28, 124}, 58);
        painter.Write(AmountOf(gift), {x + 64, 124}, OnAccent(accent, 46, 4));
        x += GiftStep;
    }
    DrawPrice(painter);
    painter.Fill({size.x - 8, 8},
                 Theme::SmallShadow(Shape::Ellipse({64, 64}, accent.Lip)).WithBorder(4, Theme::White));
    painter.Write(Says(), {size.x - 8, 8}, {.Size = 34, .Ink = Theme::White});
}

// The special of a gift, framed and with a name. Alone there is also room for the skill.
void UIEventLastMilestone::DrawGuest(Painter& painter, const SpecialRwData& guest, bool alone) const {
    const Vec2 size = Host().Size;
    const Paint& frame = PaintOf(DataManager::Base->Special.Dictionary.Find(guest.Id)->Rarity);
    Pen pen(painter);
    pen.Box(22, 18, 150, size.y - 46, frame.Lip, 28);
    pen.Box(22, 18, 150, size.y - 52, {frame.Top, frame.Bottom}, 28);
    pen.Box(29, 25, 136, size.y - 66, {Lighter(frame.Top, 0.5f), frame.Top}, 22);
    {
        Painter::Window inside(painter, {4, -40, 190, size.y + 12});
        Painter::Scope feet(painter, {93, size.y + 6});
        DrawPerson(painter, PersonLook::Of(guest.Id),
                   {.How = Pose::Kind::Stand, .Time = static_cast<float>(Time::Real())});
    }
    // The amount is added only from two upwards.
    const std::string name = NameOfSpecial(guest.Id) + (guest.Value > 1 ? " " + AmountOf(guest) : "");
    Theme::WriteFitted(painter, name, {NextToGuest, 54}, OnAccent(row.Of->Look.Accent, 52, 5), 460);
    if (!alone) return;
    Utils::SkillIcon(guest.Id)->Draw(painter, {224, 124}, 58);
    Theme::WriteFitted(painter, Terms::Translate("Skill_Special/" + std::to_string(guest.Id)), {264, 124},
                       {.Size = 36, .Ink = Theme::White, .Across = Align::Left}, 380);
}

void UIEventLastMilestone::DrawPrice(Painter& painter) const {
    const Vec2 size = Host().Size;
    const Vec2 price{size.x - 144, size.y / 2 - 4};
    // Three cases: taken shows the done mark, full but not taken leaves the place empty, and
    // otherwise the lock and what is needed are drawn.
    if (Received()) return Theme::DrawDone(painter, price, 84);
    if (row.Of->Saved().IsCollectedFull(row.Step)) return;
    painter.Fill(price, Shape::Box({236, 92}, 34, row.Of->Look.Accent.Lip.Faded(0.45f)));
    WriteNeeded(painter, price);
    painter.Glyph("🔒", {size.x - 300, price.y}, 52);
}

// --- The exchange.

void UIEventExchange::Set(const SeasonGood& newGood) {
    row = newGood;
    btnBuy->Sell({.Price = CurrencyData{row.Of->Currency(), row.Row->Price},
                  .Rewards = {row.Row->Reward},
                  .Location = row.Of->Exchange.Location,
                  .LocationId = row.Of->Exchange.Id},
                 {this, &UIEventExchange::Bought});
}

void UIEventExchange::Draw(Painter& painter) {
    const Vec2 size = Host().Size;
    const SeasonLook& look = row.Of->Look;
    painter.Fill({}, Shape::Box(size, 36, Theme::White).WithBorder(4, look.Line));
    Painter::Scope corner(painter, size / -2);
    DrawGift(painter, look, row.Row->Reward, {26 + Gift / 2, size.y / 2});
    Theme::WriteFitted(painter, NameOf(row.Row->Reward), {Gift + 56, size.y / 2},
                       {.Size = 40, .Across = Align::Left}, size.x - Gift - 380);
}

void UIEventExchange::OnClick() {
    ShowInfoEntityReward(row.Row->Reward);
}
void UIEventExchange::Buy() {
    // Checked before the button may take payment, so that a player who is short of points is led
    // to the shop.
    if (row.Of->Held() < row.Row->Price) return Above<UIEventPack>()->LackPoints();
    btnBuy->Pay();
}
void UIEventExchange::Bought() {
    MainGameScene::S()->Show<UILoot>({Loot::Bought(btnBuy->Got())});
}

// --- The window.

namespace {
// For a list whose rows have changed, and with them their heights.
void LayOut(ListView& list) {
    // Read first and handed back at the end: the list keeps its own size while its rows are
    // measured anew.
    const Vec2 size = list.Host().Size;
    list.Wanted(size.x);
    list.Resize(size);
}
}  // namespace

void UIEventPack::Init() {
    // The scene lies behind everything else, also the cross that closes the window.
    PutBehind(*scene);
    btnNextPage->Arrow = true;
    btnCollect->Host().Add<ButtonLongPressListener>()->Set({this, &UIEventPack::ActionCollect},
                                                           [this] { return ConditionCollect(); });
    // A purchase answers through this event and not to Claim, so the step is finished in OnBought.
    RegisterListener<EventID::PurchaseRewardSuccess>({this, &UIEventPack::OnBought});
}

int UIEventPack::PageCount() const {
    // Rounds up, so a last page that is only partly filled counts too: 10 steps at 4 a page give
    // (10 + 3) / 4 = 3 pages.
    return (Of().Saved().Steps() + Of().PageSize() - 1) / Of().PageSize();
}
bool UIEventPack::Exchanges() const {
    return Of().Saved().IsCollectAllMilestones() && !Of().Table().Exchanges.empty();
}
int UIEventPack::GetCurrentPage() const {
    // The page with the current step: step 5 at 4 a page is on page 1. The value -1 stands for the
    // exchange throughout this class.
    return Exchanges() ? -1 : Of().Saved().Milestone / Of().PageSize();
}
int UIEventPack::Lesson() const {
    return Of().Point == Point::None ? Lesson::HollyJolly : EventSlot::Of(Of().Event).Lessons.Points;
}

void UIEventPack::Show() {
    // Has to be set before the view is shown, since Fill ends in Changed, which chooses the panel
    // by it.
    PageCurrentId = GetCurrentPage();
    UIView::Show();
    if (!IsShow()) return;  // the event has just ended
    PostEvent<EventID::HideLeanUI>();
    Routines::StartFor(this, Teach(), Segment::Real);
    const int step = Of().Saved().Milestone;
    // A full step that is sold for money gets its offer at once, on top of this window.
    if (Asked.Event == EventType::HelloSummer && Of().CanTake(step) && !Of().Product(step).empty())
        MainGameScene::S()->Show<UIPopupMilestoneHelloSummer>();
}

void UIEventPack::Fill() {
    SetTime(Of().Ends());
    // These parts read the season through a pointer, so they must have it before they are drawn.
    btnInfo->Of = btnNextPage->Of = btnCollect->Of = bar->Of = &Of();
    btnShop->SetPaint(Of().Look.Accent);
    btnDaily->SetPaint(Of().Look.Accent);
    btnMiniGame->SetPaint(Of().Look.Accent);
    btnDaily->SetActive(!Of().Table().Dailies.empty());
    scene->Set(Of());
    Changed();
}

void UIEventPack::LookForGame() {
    // Null for an event without a garden, which then has no button for it either.
    const Digging* game = Digging::Find(Asked.Event);
    btnMiniGame->SetActive(game && game->IsOpen());
}

// Call this after anything that changes the page or the save. It sets all rows anew, so the cells
// show the new state.
void UIEventPack::Changed() {
    LookForGame();
    milestones->SetActive(PageCurrentId >= 0);
    lastMilestone->SetActive(PageCurrentId >= 0);
    exchange->SetActive(PageCurrentId < 0);
    PageCurrentId < 0 ? OnExchangePanel() : OnMilestonePanel();
}

void UIEventPack::OnExchangePanel() {
    // The exchange has no special of its own and keeps that of the last page.
    scene->CreateSpecial(Of().GetSpecialId(PageCount() - 1));
    std::vector<SeasonGood> goods;
    for (const PointEntity& row : Of().Table().Exchanges) goods.push_back({&Of(), &row});
    exchange->Set(std::move(goods));
    LayOut(*exchange);
}

void UIEventPack::OnMilestonePanel() {
    scene->CreateSpecial(Of().GetSpecialId(PageCurrentId));
    const MilestoneEventSave& saved = Of().Saved();
    // The last step of the page is kept out of the list and goes to lastMilestone. With 10 steps
    // at 4 a page, page 2 has first 8 and last min(12, 10) - 1 = 9, so the list holds step 8
    // alone.
    const int first = PageCurrentId * Of().PageSize(),
              last = std::min(first + Of().PageSize(), saved.Steps()) - 1;
    std::vector<SeasonStep> steps;
    for (int step = first; step < last; step++) steps.push_back({&Of(), step});
    milestones->Set(std::move(steps));
    LayOut(*milestones);
    lastMilestone->Set({&Of(), last});
    // False on another page and also when the current step is the page's last, which has no row to
    // scroll to; the list then goes to its top.
    const bool here = saved.Milestone >= first && saved.Milestone < last;
    milestones->ScrollToItem(here ? saved.Milestone - first : 0, true, 0.7f);
}

void UIEventPack::OnInfoClick() {
    MainGameScene::S()->Show<UIEventInfo>({{Asked.Event}});
}
void UIEventPack::OnShopClick() {
    MainGameScene::S()->Show<UIEventShop>({{Asked.Event}});
}
void UIEventPack::OnDailyClick() {
    MainGameScene::S()->Show<UIEventDaily>({Asked.Event});
}
void UIEventPack::OnMiniGameClick() {
    // Copied because it is still needed after this window has been hidden.
    const EventType event = Asked.Event;
    Tutorials::S().Next(Digging::Of(event).Lesson(), {1});
    Hide();
    MainGameScene::S()->Show<UIDigging>({event});
}
void UIEventPack::OnNextPageClick() {
    // Goes round: with three pages 0, 1, 2, then -1 if there is an exchange, then 0 again, since
    // -1 + 1 is 0.
    PageCurrentId = PageCurrentId + 1 < PageCount() ? PageCurrentId + 1 : Exchanges() ? -1 : 0;
    Changed();
}

void UIEventPack::LackPoints() {
    OnShopClick();
    Toast(Of().Lacks);
}

// --- Points.

// One press has just filled the step, or poured all points: that is no mistake to point out.
bool UIEventPack::Pours() const {
    return btnCollect->Host().Get<ButtonLongPressListener>()->Acted() > 0;
}

// Decides whether the press may pour, and tells the player why not. The order matters: Milestone
// is read as a step only once it is known that steps are left, and points held count only while
// that step isn't full.
bool UIEventPack::ConditionCollect() {
    const MilestoneEventSave& saved = Of().Saved();
    const Digging* game = Digging::Find(Asked.Event);
    // While the digging lesson is at this step, the press must not pour.
    if (game && Tutorials::S().Check(game->Lesson(), 1)) return false;
    if (saved.IsCollectAllMilestones()) {
        Toast("All gifts are yours!");
        return false;
    }
    if (!saved.IsCollectedFull(saved.Milestone)) {
        if (Of().Held() >= 1) return true;
        if (!Pours()) LackPoints();
        return false;
    }
    if (!Pours()) {
        AudioManager::Play("Upgrade_A");
        Toast("You need to unlock the current milestone");
    }
    // The player may have leafed to another page, so go back to the one whose gift is waiting.
    PageCurrentId = GetCurrentPage();
    Changed();
    return false;
}

void UIEventPack::ActionCollect() {
    if (!Of().Pour()) return;
    LookForGame();
    bar->IconAnimation();
    scene->Hop();
    // While the step isn't full its cells can stay as they are. Once it is, they are rebuilt to
    // show the claim button, and Teach can point at it.
    if (!Of().Saved().IsCollectedFull(Of().Saved().Milestone)) return TeachDigging();
    Changed();
    Routines::StartFor(this, Teach(), Segment::Real);
}

// A product goes before ads and ads before a free gift. Only the free gift is taken here and now;
// the other two finish later, in OnBought or after the ad.
void UIEventPack::Claim(int step, Object& from) {
    if (!Of().CanTake(step)) return;
    if (const std::string product = Of().Product(step); !product.empty())
        return GetService<IPurchaseService>()->Purchase(product);
    if (Of().AdsFor(step) > 0) return OnClickReceiveAds(step, from);
    Take(step, &from);
}

void UIEventPack::OnClickReceiveAds(int step, Object& from) {
    // Runs when the ad is over, long after this call has returned, so it holds a Ref and not the
    // plain reference.
    const Callback<> watched(this, [this, step, from = Ref(&from)] {
        MilestoneEventSave& saved = Of().Saved();
        saved.SetCountAds();
        // With three ads needed, the first two only bring the new count to the button, and the
        // third takes the gift without another press.
        saved.CountAds >= Of().AdsFor(step) ? Take(step, from) : Changed();
    });
    AdsManager::S().ShowRewardedAd(watched, "R_Tier3EventAdsMilestoneAd");
}

void UIEventPack::Take(int step, Object* from) {
    const std::vector<LootData> gifts = Of().Take(step);
    // Nothing was given, so nothing is presented and the page and lesson stay.
    if (gifts.empty()) return;
    Loot::Present(gifts, from);
    Taken(step);
}

void UIEventPack::OnBought(const std::string& product) {
    // StepOf gives a negative number for a product that belongs to no step here, and a hidden
    // window leaves its page alone.
    const int step = IsShow() ? Of().StepOf(product) : -1;
    if (step >= 0) Taken(step);
}

void UIEventPack::Taken(int step) {
    AudioManager::Play("Levelup");
    Tutorials::S().Next(Lesson(), {3});
    const int last = Of().Saved().Steps() - 1;
    const bool stays = step == last && Asked.Event == EventType::Valentine;  // nothing comes after it
    // The page turns after its own last step. On page 2 of 10 steps at 4 a page that is min(11, 9)
    // = 9, so a short last page turns too.
    if (step == std::min((PageCurrentId + 1) * Of().PageSize() - 1, last) && !stays)
        OnNextPageClick();
    else
        Changed();
}

// The lesson that follows: the event has a garden, where something is buried.
void UIEventPack::TeachDigging() {
    const Digging* game = Digging::Find(Asked.Event);
    // Begins only when there is a shovel to dig with and no other lesson is running.
    if (!game || !game->IsOpen() || !game->HasShovel() || Tutorials::S().Current() != 0) return;
    // Registered before Init, so that the lesson finds its opening step when it starts.
    Tutorials::S().RegisterInit(game->Lesson(), {this, &UIEventPack::PointToDigging});
    Tutorials::S().Init(game->Lesson(), true);
}
void UIEventPack::PointToDigging() {
    // The hand hangs on this button, so it is made visible first.
    btnMiniGame->SetActive(true);
    Tutorials::S().UI().ShowHand({.Parent = &btnMiniGame->Host()});
}

// The lesson: hold the purse until the step is full, then take its gift.
Routine UIEventPack::Teach() {
    // Lets the caller finish first, such as the rest of Show.
    co_yield NextFrame();
    if (Tutorials::S().Current() != Lesson()) co_return TeachDigging();
    const int step = Of().Saved().Milestone;
    // The step may be full already, when the window opens or after the last pour; there is nothing
    // left to hold for, so the lesson moves on.
    if (Of().Saved().IsCollectedFull(step)) Tutorials::S().Next(Lesson(), {2});
    // The row within the page: step 5 at 4 a page is row 1. The page's last step has no row in the
    // list, and the next line takes lastMilestone for it.
    UIEventMilestone* cell = (*milestones)[step % Of().PageSize()];
    if (!cell) cell = lastMilestone;
    // One flag chooses the button under the hand and whether the text is needed.
    const bool full = Tutorials::S().Check(Lesson(), 3);
    TutorialOverlay& overlay = Tutorials::S().UI();
    overlay.ShowHand({.Parent = full ? &cell->btnClaim->Host() : &btnCollect->Host()});
    full ? overlay.HideText()
         : overlay.ShowText(Terms::Translate("Hold it until the step is full!"), &btnCollect->Host());
}

// --- The gifts of a full step, for money.

void UIPopupMilestoneHelloSummer::Init() {
    RegisterListener<EventID::PurchaseRewardSuccess>({this, &UIPopupMilestoneHelloSummer::OnBought});
}

// Something else may have been paid for long ago, and arrive just now.
void UIPopupMilestoneHelloSummer::OnBought(const std::string& product) {
    if (IsShow() && Season::Of(EventType::HelloSummer).StepOf(product) >= 0) Hide();
}

void UIPopupMilestoneHelloSummer::Fill() {
    const Season& season = Season::Of(EventType::HelloSummer);
    // The offer ends together with the season.
    closing.Set(*this, season.Ends());
    const int step = season.Saved().Milestone;
    txtTitle->Set(Terms::Translate("Step {0} is full!", {step + 1}));
    txtTitle->Plate = season.Look.Accent;
    // The special belongs to the page and not to the step, so step 5 at 4 a page shows that of
    // page 1.
    special->SpawnSkin(season.GetSpecialId(step / season.PageSize()));
    rewards->Set(season.Gifts(step));
    // The window isn't closed by the button but by OnBought, once the purchase has been reported.
    btnBuy->SellProduct(season.Product(step));
}
