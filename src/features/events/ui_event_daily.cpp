/*
 * Lists a season's daily gifts and hands them out. Fill sets the title and both countdowns, then
 * makes one cell per row of the season's table, and a second for a day with an extra reward. A
 * cell works out its state from the season's save whenever asked, so a claim changes the save
 * first and then has the window above fill again. The info window only puts texts together.
 */
#include "features/events/ui_event_daily.h"

#include <algorithm>

#include "app/blocks/ui_item.h"
#include "app/hud/ui_fix_main.h"
#include "app/screens/loot.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "features/events/digging.h"
#include "platform/devices/store.h"
#include "save/datasave_manager.h"

LootData UIEventDailyItem::Gift() const {
    return row.Of->Reward(row.Extra ? *row.Row->ExtraReward : row.Row->Reward);
}

// The result points into the saved list itself, so setting isReceived through it changes the save.
DailyExtraRewardSave* UIEventDailyItem::Extra() const {
    auto& extras = row.Of->Saved().ListExtraDaily;
    auto found = std::ranges::find(extras, row.Row->Id, &DailyExtraRewardSave::Id);
    return row.Extra && found != extras.end() ? &*found : nullptr;
}

// An ordinary day has no flag of its own. With DayCurrent at 3, ids 0 to 2 count as received and 3
// onwards do not.
bool UIEventDailyItem::Received() const {
    return row.Extra ? Extra()->isReceived : row.Row->Id < row.Of->Saved().DayCurrent;
}

// An extra gift can be fetched late, a day's own gift cannot. With DayCurrent at 3, an unclaimed
// extra of day 1 can be taken, while those of day 3 also need IsReceivableDaily.
bool UIEventDailyItem::CanTake() const {
    const MilestoneEventSave& saved = row.Of->Saved();
    const bool today = row.Row->Id == saved.DayCurrent && saved.IsReceivableDaily;
    return !Received() && (today || (row.Extra && row.Row->Id < saved.DayCurrent));
}

void UIEventDailyItem::Set(const SeasonDay& newDay) {
    row = newDay;
    dayTxt->Set(Terms::Translate("Day") + " " + std::to_string(row.Row->Id + 1));
    SetIcon(*imgIcon, Gift());
    amountTxt->Set(MathExtension::Show(Gift().GetValue()));
    objTick->SetActive(Received());
    objToday->SetActive(CanTake());
    // The three marks exclude each other, and an ordinary day still to come shows none.
    objSpecial->SetActive(!Received() && !CanTake() && row.Extra);
    Rearrange();
}

void UIEventDailyItem::OnClick() {
    if (!CanTake()) return ShowInfoEntityReward(Gift());
    std::vector<LootData> got;
    {
        // The batch spans both the mark in the save and the reward, and ends before the window is
        // filled again.
        Store::Batch both;
        MilestoneEventSave& saved = row.Of->Saved();
        if (DailyExtraRewardSave* extra = Extra()) {
            extra->isReceived = true;
        } else {
            saved.ReceiveDaily();
            row.Of->TellDay(row.Row->Id + 1);
        }
        saved.Save();
        got = Loot::Reward({Gift()}, row.Of->Daily.Location, row.Of->Daily.Id);
    }
    Above<UIEventDaily>()->Fill();
    evtClaimEvent.Raise();
    Loot::Present(got, &Host());
}

void UIEventDaily::Init() {
    LookAgain({EventID::NextDay});
}

void UIEventDaily::Fill() {
    const Season& season = Season::Of(Asked.Event);
    txtTitle->SetTerm("A gift a day");
    txtTitle->Plate = season.Look.Accent;
    const MilestoneEventSave& saved = season.Saved();
    // Counts down only when today's gift is gone and the table has another day: with 7 rows it
    // stops at DayCurrent 7.
    txtTime->RunDay(!saved.IsReceivableDaily &&
                    saved.DayCurrent < static_cast<int>(season.Table().Dailies.size()));
    txtEnd->Phrase = "End in:";
    txtEnd->Run(season.Ends(), {this, &UIEventDaily::Hide});
    CreateItems();
}

void UIEventDaily::CreateItems() {
    const Season& season = Season::Of(Asked.Event);
    std::vector<SeasonDay> days;
    for (const EventDailyEntity& day : season.Table().Dailies) {
        days.push_back({&season, &day, false});
        if (day.ExtraReward) days.push_back({&season, &day, true});
    }
    grid->Set(std::move(days));
}

void UIEventInfo::Fill() {
    const Season& season = Season::Of(Asked.Event);
    const std::string about = Asked.Digging ? "Dig info " : "Event info ";
    txtTitle->SetTerm(Asked.Digging ? Digging::Of(Asked.Event).Name : season.Name);
    txtTitle->Plate = season.Look.Accent;
    txtPoints->Set(Terms::Translate(about + "points", {season.Look.Point}));
    txtSteps->Set(Terms::Translate(about + "steps", {season.Look.Point}));
    txtEnd->SetTerm(about + "end");
}
