/*
 * Builds a season's window from a ladder of step cells, a taller cell for a page's last step,
 * exchange rows, a scene, a bar and a purse. Each cell is handed a small struct that points at the
 * season and tells which step or good it stands for. Whether a step was received is asked of the
 * season's save each time, not kept in the cell. The window finds its season through its request.
 * The packs of the single events add no behaviour of their own: they swap parts and pass an
 * EventType.
 */
#pragma once
// The window of an event with a ladder: while the purse is held its points flow into the next step. When all
// steps are taken, Easter and the summer exchange what is left.
#include "app/blocks/figure.h"
#include "app/blocks/price_button.h"
#include "app/blocks/ui_event.h"
#include "app/blocks/ui_item.h"
#include "app/screens/requests/events.h"
#include "app/screens/ui_view.h"
#include "features/events/badges.h"
#include "features/events/season_scene.h"

// Step counts from zero, and Says adds one for the player: step 0 reads "1".
struct SeasonStep {
    const Season* Of;
    int Step;
};

class UIEventMilestone : public Cell<SeasonStep> {
  public:
    SHOWS(Button, btnClaim)
    TAPS(OnClickReceive)

    void Set(const SeasonStep& newStep) override;
    // A received step shrinks from 160 to 90, so claiming changes the layout of the list and not
    // just the look of one cell.
    Vec2 Wanted(float width) override { return {width, Received() ? 90.f : 160.f}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}
    std::string Says() const override { return std::to_string(row.Step + 1); }

  protected:
    void Creating() override;
    void Tapped(Vec2 at) override;
    // Until Set has run, row is empty and Of is null; the check makes such a cell count as not
    // received instead of following the pointer.
    bool Received() const { return row.Of && row.Of->Saved().IsReceived(row.Step); }
    std::string Price() const;                          // in money; empty: none
    void WriteNeeded(Painter& painter, Vec2 at) const;  // what it still takes
    SeasonStep row{};

  private:
    void ReceiveButtonVFX();  // the button beats until it is tapped
    void DrawReceived(Painter& painter) const;
    void DrawGifts(Painter& painter) const;
    void DrawNumber(Painter& painter) const;
};

// The last step of a page brings a special.
class UIEventLastMilestone : public UIEventMilestone {
  public:
    // The height is the same before and after claiming, unlike that of a plain step.
    Vec2 Wanted(float width) override { return {width, 196}; }
    void Draw(Painter& painter) override;

  protected:
    void Tapped(Vec2 at) override;

  private:
    void DrawGuest(Painter& painter, const SpecialRwData& guest, bool alone) const;
    void DrawPrice(Painter& painter) const;
};

// Both pointers are borrowed: the season and the table row have to outlive the cell that shows
// them.
struct SeasonGood {
    const Season* Of;
    const PointEntity* Row;
};
class UIEventExchange : public Cell<SeasonGood> {
  public:
    SHOWS(PriceButton, btnBuy)
    TAPS(Buy, OnClick)

    void Set(const SeasonGood& newGood) override;
    Vec2 Wanted(float width) override { return {width, 160}; }
    void Draw(Painter& painter) override;
    void DrawOver(Painter&) override {}

  private:
    void Bought();
    SeasonGood row{};
};

class UIEventPack : public UIEvent {
  public:
    SHOWS(UISeasonScene, scene)
    SHOWS(UISeasonDisc, btnInfo, btnNextPage)
    SHOWS(Button, btnShop, btnDaily, btnMiniGame)
    SHOWS(Rows<UIEventMilestone>, milestones)
    SHOWS(UIEventLastMilestone, lastMilestone)
    SHOWS(Rows<UIEventExchange>, exchange)
    SHOWS(UISeasonBar, bar)
    SHOWS(UISeasonPurse, btnCollect)
    TAPS(OnInfoClick, OnNextPageClick, OnShopClick, OnDailyClick, OnMiniGameClick)
    Request<UIEventPack> Asked;

    void Show() override;
    void Claim(int step, Object& from);
    void LackPoints();  // leads to where there are more

  protected:
    void Init() override;
    void Fill() override;

  private:
    // Looked up anew from Asked.Event on each call, so the request has to name its event before
    // anything that needs the season runs.
    const Season& Of() const { return Season::Of(Asked.Event); }
    int PageCount() const;
    bool Exchanges() const;  // what is left, since all steps are taken
    int GetCurrentPage() const;
    int Lesson() const;
    bool ConditionCollect();
    bool Pours() const;
    void ActionCollect();
    void OnClickReceiveAds(int step, Object& from);
    void Take(int step, Object* from);
    void Taken(int step);  // its gifts are given
    void OnBought(const std::string& product);
    void Changed();
    void OnMilestonePanel();
    void OnExchangePanel();
    void LookForGame();  // whether it has opened
    Routine Teach();
    void TeachDigging();
    void PointToDigging();

    // Minus one is a mark and no index: whatever works out steps from the page has to rule out the
    // exchange first.
    int PageCurrentId = 0;  // -1: the exchange
};

// The same window under the names that each event gives to its parts.
class UIValentineMilestone : public UIEventMilestone {};
class UIValentineLastMilestone : public UIEventLastMilestone {};
// Only the steps and the shop button are replaced; exchange, btnDaily and btnMiniGame stay those
// of UIEventPack.
class UIValentinePack : public Named<UIEventPack, EventType::Valentine> {
    SHOWS_AS(UIValentineMilestone, milestones)
    SHOWS_AS(UIValentineLastMilestone, lastMilestone)
    SHOWS_WITH(UINotiAdsHeart, btnShop)
};

class UIHollyJollyMilestone : public UIEventMilestone {};
class UIHollyJollyLastMilestone : public UIEventLastMilestone {};
class UIHollyJollyPack : public Named<UIEventPack, EventType::Noel_New> {
    SHOWS_AS(UIHollyJollyMilestone, milestones)
    SHOWS_AS(UIHollyJollyLastMilestone, lastMilestone)
    SHOWS_WITH(UINotiAdsSock, btnShop)
};

class UIEasterMilestone : public UIEventMilestone {};
class UIEasterLastMilestone : public UIEventLastMilestone {};
class UIEasterExchangeItem : public UIEventExchange {};
// Stays a list of the base cell, as UIEventPack declares it, while MadeOf names the class to use
// for the cells. Done in the constructor, this is settled before rows can be set.
class UIEasterPackExchange : public Rows<UIEventExchange> {
  public:
    UIEasterPackExchange() { MadeOf<UIEasterExchangeItem>(); }
};
// The event stands here twice, as the pack's own and as the argument of the shovel badge; the two
// have to agree.
class UIEasterPack : public Named<UIEventPack, EventType::Easter> {
    SHOWS_AS(UIEasterMilestone, milestones)
    SHOWS_AS(UIEasterLastMilestone, lastMilestone)
    SHOWS_AS(UIEasterPackExchange, exchange)
    SHOWS_WITH(UINotiAdsCarrot, btnShop)
    SHOWS_WITH(UINotiDailyEaster, btnDaily)
    SHOWS_WITH(UINotiCurrencyShovel<EventType::Easter>, btnMiniGame)
};

class UIHelloSummerMilestone : public UIEventMilestone {};
class UIHelloSummerLastMilestone : public UIEventLastMilestone {};
class UIHelloSummerExchangeItem : public UIEventExchange {};
class UIHelloSummerPackExchange : public Rows<UIEventExchange> {
  public:
    UIHelloSummerPackExchange() { MadeOf<UIHelloSummerExchangeItem>(); }
};
class UIHelloSummerPack : public Named<UIEventPack, EventType::HelloSummer> {
    SHOWS_AS(UIHelloSummerMilestone, milestones)
    SHOWS_AS(UIHelloSummerLastMilestone, lastMilestone)
    SHOWS_AS(UIHelloSummerPackExchange, exchange)
    SHOWS_WITH(UINotiAdsWatermelon, btnShop)
    SHOWS_WITH(UINotiDailyHelloSummer, btnDaily)
    SHOWS_WITH(UINotiCurrencyShovel<EventType::HelloSummer>, btnMiniGame)
};

// The summer also offers the gifts of a full step by itself.
class UIPopupMilestoneHelloSummer : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(SkinSkeleton, special)
    SHOWS(RewardStrip, rewards)
    SHOWS(PriceButton, btnBuy)

  protected:
    void Init() override;
    void Fill() override;

  private:
    void OnBought(const std::string& product);
    ClosingTime closing;
};
