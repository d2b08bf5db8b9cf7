/*
 * Shows a season's gifts day by day, and a text window about the event or its digging game. The
 * daily window gives each cell a SeasonDay, which says whose gift it is, and the cell reads the
 * rest from the season's save. The named classes tie these windows to one event each.
 */
#pragma once
// A gift a day while Easter or the summer lasts, and what the event is about.
#include "app/blocks/countdown.h"
#include "app/screens/requests/events.h"
#include "app/screens/ui_view.h"
#include "features/events/season.h"

// Borrows the season and its table row, so both must outlive the cell. With Extra set the row must
// have an ExtraReward, since Gift reads it unchecked.
struct SeasonDay {
    const Season* Of;
    const EventDailyEntity* Row;
    bool Extra;
};

class UIEventDailyItem : public Cell<SeasonDay> {
  public:
    SHOWS(Text, dayTxt)
    SHOWS(Image, imgIcon)
    SHOWS(Text, amountTxt)
    SHOWS(Object, objTick, objToday, objSpecial)
    TAPS(OnClick)

    void Set(const SeasonDay& newDay) override;

  private:
    LootData Gift() const;
    DailyExtraRewardSave* Extra() const;  // null for the gift of the day itself
    bool Received() const;
    bool CanTake() const;
    // Holds null pointers until Set, which must come before any question about the gift.
    SeasonDay row{};
};

class UIEventDaily : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle)
    SHOWS(UICountdown, txtTime, txtEnd)  // until the next gift, and the event's end
    SHOWS(Rows<UIEventDailyItem>, grid)
    Request<UIEventDaily> Asked;

    void Fill() override;

  protected:
    void Init() override;

  private:
    void CreateItems();
};
class UIEasterDailyItem : public UIEventDailyItem {};
class UIEasterDaily : public Named<UIEventDaily, EventType::Easter> {
    SHOWS_AS(UIEasterDailyItem, grid)
};
class UIHelloSummerDailyItem : public UIEventDailyItem {};
class UIHelloSummerDaily : public Named<UIEventDaily, EventType::HelloSummer> {
    SHOWS_AS(UIHelloSummerDailyItem, grid)
};

class UIEventInfo : public UIView, public IPopup {
  public:
    SHOWS(Text, txtTitle, txtPoints, txtSteps, txtEnd)
    Request<UIEventInfo> Asked;

  protected:
    void Fill() override;
};
class UIValentineInfo : public Named<UIEventInfo, SeasonGame{EventType::Valentine}> {};
class UIHollyJollyInfo : public Named<UIEventInfo, SeasonGame{EventType::Noel_New}> {};
class UIEasterInfo : public Named<UIEventInfo, SeasonGame{EventType::Easter}> {};
class UIHelloSummerInfo : public Named<UIEventInfo, SeasonGame{EventType::HelloSummer}> {};
// The second value picks the digging game's name and texts in UIEventInfo::Fill.
class UIMiniGameEasterInfo : public Named<UIEventInfo, SeasonGame{EventType::Easter, true}> {};
class UIMiniGameHelloSummerInfo : public Named<UIEventInfo, SeasonGame{EventType::HelloSummer, true}> {};
