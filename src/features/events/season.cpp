/*
 * Holds the rules shared by the seasonal events, with a table that says how they differ. A season
 * turns its currency into progress: Pour moves single points into the current step, Take pays out
 * a full free step, and End settles what the player could still have had when the event is over.
 * Gifts from End wait in one list, shared by all seasons, until TakeLate collects them. Functions
 * that change both the event record and the purse do so inside a Store::Batch, which must live
 * until the last of those changes.
 */
#include "features/events/season.h"

#include <algorithm>

#include "app/screens/loot.h"
#include "app/services/analytics/analytics.h"
#include "core/date_time.h"
#include "platform/devices/store.h"
#include "platform/drawing/hex.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
// Gives every tracking event a plain function with the same signature, so that the table can hold
// a pointer to it. The event type must be constructible from one int.
template <class Event>
void Tell(int number) {
    Analytics::Log(Event{number});
}

// One row for each season. Record is a function, and PerPage and AdsPerDay are member pointers, so
// save and config are looked up when used and not while this array is built. A season without
// daily gifts has an empty Daily and a null TellDay, which has to be checked before a call.
const Season Seasons[]{
    {.Event = EventType::Valentine,
     .Point = Point::Valentine,
     .Record = []() -> MilestoneEventSave& { return DataManager::Save->Valentine; },
     .PerPage = &GameConfig::NumberMilestoneInPage_Valentine,
     .AdsPerDay = &GameConfig::MaxTimeWatchAd_Valentine,
     .Name = "Title Valentine",
     .Lacks = "You don't have enough heart",
     .Step = {"Valentine", "Milestone"},
     .Buy = {"Valentine", "Shop"},
     .Watch = {"Valentine", "Shop"},
     .Exchange = {},
     .Daily = {},
     .Ad = "R_WatchAdValentine",
     .Bundles = {PackageType::Heart_Bundle_1, PackageType::Heart_Bundle_2, PackageType::Heart_Bundle_3},
     .TellStep = &Tell<FirebaseTracking::valentine_reward>,
     .TellDay = nullptr,
     .Look = {.SkyTop = Hex(0xFF7FB0),
              .SkyBottom = Hex(0xFFD3DC),
              .HillTop = Hex(0xF6699B),
              .HillBottom = Hex(0xE24C84),
              .Far = Hex(0xFFB3CB),
              .Sun = Hex(0xFFF3C4),
              .Panel = Hex(0xFFF4F6),
              .Inset = Hex(0xFFDDE7),
              .Line = Hex(0xF9AFC6),
              .Accent = {Hex(0xFF78A8), Hex(0xE8417E), Hex(0xA31E55)},
              .Point = "💝",
              .Falling = {"🌹", "💗", "💗"},
              .Garland = {"❤️", "🩷", "❤️", "💛"},
              .Things = {{{"💐", 120, 0, 150}, {"🧸", 300, 6, 132}, {"🌹", 470, 4, 84}}}}},
    {.Event = EventType::Noel_New,
     .Point = Point::None,
     .Record = []() -> MilestoneEventSave& { return DataManager::Save->HollyJolly; },
     .PerPage = &GameConfig::NumberMilestoneInPage_HollyJolly,
     .AdsPerDay = &GameConfig::MaxTimeWatchAd_HollyJolly,
     .Name = "Title HollyJolly",
     .Lacks = "You don't have enough sock",
     .Step = {"HollyJolly", "Milestone"},
     .Buy = {"HollyJolly", ""},
     .Watch = {"HollyJolly", "Ads"},
     .Exchange = {},
     .Daily = {},
     .Ad = "R_WatchAdHollyJolly",
     .Bundles = {PackageType::Socks_Bundle},
     .TellStep = &Tell<FirebaseTracking::holly_jolly_reward>,
     .TellDay = nullptr,
     .Look = {.SkyTop = Hex(0x153D6B),
              .SkyBottom = Hex(0x5E9CC4),
              .HillTop = Hex(0xFFFFFF),
              .HillBottom = Hex(0xD8EAF5),
              .Far = Hex(0xA9CDE2),
              .Sun = Hex(0xFFF6CF),
              .Panel = Hex(0xF4FAF7),
              .Inset = Hex(0xDCEFE3),
              .Line = Hex(0x9CCDB2),
              .Accent = {Hex(0xF2665A), Hex(0xCC3333), Hex(0x861C1C)},
              .Point = "🧦",
              .Falling = {"❄️", "❄️", "❄️"},
              .Garland = {"🔴", "🟡", "🟢", "🔵"},
              .Things = {{{"🎄", 128, 26, 196}, {"⛄", 300, 4, 138}, {"🎁", 460, 2, 90}}}}},
    {.Event = EventType::Easter,
     .Point = Point::Easter,
     .Record = []() -> MilestoneEventSave& { return DataManager::Save->Easter; },
     .PerPage = &GameConfig::NumberMilestoneInPage_Easter,
     .AdsPerDay = &GameConfig::MaxTimeWatchAd_Easter,
     .Name = "Title Easter",
     .Lacks = "You don't have enough carrot",
     .Step = {"Easter", "Milestone"},
     .Buy = {"Easter", "Shop_Carrot"},
     .Watch = {"Easter", "Shop_Carrot"},
     .Exchange = {"Easter", "Exchange"},
     .Daily = {"Easter", "Exchange"},
     .Ad = "R_WatchAdEaster",
     .Bundles = {PackageType::Carrot_Bundle_1, PackageType::Carrot_Bundle_2, PackageType::Carrot_Bundle_3},
     .TellStep = &Tell<FirebaseTracking::easter_reward>,
     .TellDay = &Tell<FirebaseTracking::happy_easter>,
     .Look = {.SkyTop = Hex(0x8ADDF5),
              .SkyBottom = Hex(0xE6F9DC),
              .HillTop = Hex(0x9BDB6C),
              .HillBottom = Hex(0x6DB944),
              .Far = Hex(0xC4ECA0),
              .Sun = Hex(0xFFF3A8),
              .Panel = Hex(0xFCFFF1),
              .Inset = Hex(0xE8F5CC),
              .Line = Hex(0xBADB88),
              .Accent = {Hex(0xB892EE), Hex(0x8C5FD0), Hex(0x57328C)},
              .Point = "🥕",
              .Falling = {"🌸", "🌸", "🦋"},
              .Garland = {"🥚", "🌷", "🥚", "🌼"},
              .Things = {{{"🌷", 110, 0, 120}, {"🐣", 216, -8, 96}, {"🧺", 350, 4, 140}}}}},
    {.Event = EventType::HelloSummer,
     .Point = Point::HelloSummer,
     .Record = []() -> MilestoneEventSave& { return DataManager::Save->HelloSummer; },
     .PerPage = &GameConfig::NumberMilestoneInPage_HelloSummer,
     .AdsPerDay = &GameConfig::MaxTimeWatchAd_HelloSummer,
     .Name = "Title HelloSummer",
     .Lacks = "You don't have enough watermelon",
     .Step = {"HelloSummer", "HelloSumer_Milestone"},
     .Buy = {"HelloSummerShop", "Shop_Currency"},
     .Watch = {"HelloSummerShop", "Ads"},
     .Exchange = {"HelloSummer", "HelloSumer_Milestone"},
     .Daily = {"HelloSummer", "HelloSummer_Daily"},
     .Ad = "R_WatchAdEaster",
     .Bundles = {PackageType::Watermelon_Bundle_1, PackageType::Watermelon_Bundle_2,
                 PackageType::Watermelon_Bundle_3},
     .TellStep = &Tell<FirebaseTracking::summer_reward>,
     .TellDay = &Tell<FirebaseTracking::happy_summer>,
     .Look = {.SkyTop = Hex(0x25AEEA),
              .SkyBottom = Hex(0xBFF1F7),
              .HillTop = Hex(0xFFE2A0),
              .HillBottom = Hex(0xF3C269),
              .Far = Hex(0x3FC4D8),
              .Sun = Hex(0xFFE36B),
              .Panel = Hex(0xFFFCEC),
              .Inset = Hex(0xD6F3F4),
              .Line = Hex(0x8DD6DB),
              .Accent = {Hex(0x35CBC6), Hex(0x159AA3), Hex(0x0A5F69)},
              .Point = "🍉",
              .Falling = {"🫧", "🫧", "🌺"},
              .Garland = {"🍋", "🍓", "🥝", "🍍"},
              .Things = {{{"🌴", 120, 44, 214}, {"⛱️", 300, 4, 146}, {"🐚", 452, 4, 72}}}}},
};

// Filled by GiveLate and emptied by TakeLate. It lives in memory only, and several ended seasons
// may add to it.
std::vector<Given> late;
}  // namespace

// Null means that the event is not a season of this table. Other results point into a static
// array, so they stay valid and need no owner.
const Season* Season::Find(EventType event) {
    auto found = std::ranges::find(Seasons, event, &Season::Event);
    return found == std::end(Seasons) ? nullptr : found;
}

CurrencyType Season::Currency() const {
    // The member Point hides the enum of the same name inside the class, hence the leading colons.
    // A season without a point type is paid in socks.
    return Point == ::Point::None ? CurrencyType::Sock : Utils::GetPointType(Point);
}
double Season::Held() const {
    return DataManager::Save->User.Currency[Currency()];
}
int Season::PageSize() const {
    // At least 1 even if the config says 0, so that page arithmetic always moves forward.
    return std::max(1, DataManager::Live->GameConfig.*PerPage);
}
EventShop Season::Shop() const {
    // The values follow the order of the fields in EventShop. Shop table and record go in by
    // address, so the result sees later changes to them.
    return {Currency(), &Table().Shop, &Saved(), DataManager::Live->GameConfig.*AdsPerDay,
            Buy,        Watch,         Ad,       Bundles};
}
DateTime Season::Ends() const {
    return DataManager::Save->RemoteConfig.LastEventTime(Event);
}
LootData Season::Reward(LootData reward) const {
    return Utils::ConvertCurrencyPoint(reward, Point);
}

// --- Its ladder.

namespace {
// Of the summer there is a variant that is paid with ads.
bool ForAds(const Season& season) {
    // Any answer but "a" selects the variant with ads; other seasons never have it.
    return season.Event == EventType::HelloSummer &&
           DataManager::Save->RemoteConfig.SummerEventTier3() != "a";
}
}  // namespace

std::vector<LootData> Season::Gifts(int step) const {
    // A copy, because the points in it are converted in place and the table must keep its own
    // values.
    std::vector<LootData> gifts = ForAds(*this) ? RowOf(step).RewardsAds : RowOf(step).Rewards;
    for (LootData& gift : gifts) gift = Reward(gift);
    return gifts;
}

// AdsFor and Product exclude each other: in the ads variant the product is empty, otherwise the
// count of ads is 0. A step with neither is free.
int Season::AdsFor(int step) const {
    return ForAds(*this) ? RowOf(step).CountAds : 0;
}

std::string Season::Product(int step) const {
    return ForAds(*this) ? "" : RowOf(step).Product;
}

int Season::StepOf(const std::string& product) const {
    const auto& steps = Table().Packs;
    auto found = std::ranges::find(steps, product, &EventPackEntity::Product);
    // Free steps have an empty product in the table, so an empty name would match the first of
    // them; it yields -1 like an unknown one.
    return product.empty() || found == steps.end() ? -1 : static_cast<int>(found - steps.begin());
}

bool Season::CanTake(int step) const {
    return Saved().IsCollectedFull(step) && !Saved().IsReceived(step);
}

// Both records are written together, so that a kill neither takes points nor gives them back.
bool Season::Pour() const {
    MilestoneEventSave& saved = Saved();
    // Nothing moves without a whole point or once the step is full. With a target of 10 and 9
    // collected, one more call succeeds and the next returns false until the step is taken.
    if (Held() < 1 || saved.IsCollectedFull(saved.Milestone)) return false;
    Store::Batch both;
    DataManager::Save->User.SubtractCurrency(Currency(), 1, Step.Location, "");
    saved.Collect(1);
    saved.StackSave(0.2f);
    DataManager::Save->User.StackSave(0.2f);
    return true;
}

std::vector<LootData> Season::Take(int step) const {
    // An empty result means that nothing was taken: the step is not full, was received before, or
    // has to be bought.
    if (!CanTake(step) || !Product(step).empty()) return {};
    Store::Batch all;
    // The step is marked as received before its gifts are made, and the batch ties both together.
    // A second call then fails in CanTake.
    Took(step);
    DataManager::Save->User.Save();
    const std::vector<LootData> given = Loot::Reward(Gifts(step), Step.Location, Step.Id);
    Granting::KeepAtHome(given, Step.Location, Step.Id);
    return given;
}

// Marks and announces the step but gives no gifts; that is left to the caller. Steps are reported
// from 1, so step 0 is told as 1.
void Season::Took(int step) const {
    Saved().BuySuccess(step);
    TellStep(step + 1);
    evtClaimEvent.Raise();
}

const EventPackEntity& Season::RowOf(int step) const {
    return Table().Packs[static_cast<size_t>(step)];
}

int Season::GetSpecialId(int page) const {
    // The last step of the page, or of the whole ladder if the page is not full: with 5 to a page
    // and 8 steps, page 1 ends at step 7. Only that step is searched for a card, and -1 means it
    // has none. The ladder must not be empty.
    const int last = std::min((page + 1) * PageSize(), Saved().Steps()) - 1;
    for (const LootData& gift : Gifts(last))
        if (const auto* card = gift.As<SpecialRwData>()) return card->Id;
    return -1;
}

// --- What waits in it.

bool Season::Waits() const {
    const MilestoneEventSave& saved = Saved();
    // If the current step is already received, the ladder is finished and nothing can wait.
    if (saved.Steps() == 0 || saved.IsReceived(saved.Milestone)) return false;
    // Counts points not yet poured: with a target of 20 and 15 collected, 5 in the purse are
    // enough. A full step needs 0 and so waits as well.
    return Held() >= saved.Target(saved.Milestone) - saved.Collected(saved.Milestone);
}

bool EventShop::AdWaits() const {
    // LastOpenTime is compared with UTC, so it has to be stored in UTC too; the exact moment
    // already counts as open.
    return Saved->LastOpenTime <= DateTimeStatic::UtcNow() && !OutTimeWatchAds();
}

void Season::End() const {
    MilestoneEventSave& saved = Saved();
    UserSave& user = DataManager::Save->User;
    std::vector<LootData> gifts;
    Store::Batch all;
    // Takes steps in order for as long as the purse can fill them. With 25 points and steps of 10
    // each, two are taken and 5 points remain. The loop relies on BuySuccess to move Milestone on
    // or to mark the last step as received, otherwise it would not end.
    while (saved.Steps() > 0 && !saved.IsReceived(saved.Milestone)) {
        const int step = saved.Milestone;
        const double needed = saved.Target(step) - saved.Collected(step);
        // A step that costs money or ads ends the loop, and later free steps are not reached past
        // it.
        if (Held() < needed || !Product(step).empty() || AdsFor(step) > 0) break;
        user.SubtractCurrency(Currency(), needed, Step.Location, "");
        for (LootData& gift : Gifts(step)) gifts.push_back(std::move(gift));
        // Called directly instead of Took, so no step is reported and no claim event is raised
        // here.
        saved.BuySuccess(step);
    }
    // Extra gifts of days before the current one that were never collected. The exchange tests and
    // marks in one go, and it runs only if the day is over, so the current day stays untouched.
    for (DailyExtraRewardSave& extra : saved.ListExtraDaily)
        if (extra.Id < saved.DayCurrent && !std::exchange(extra.isReceived, true))
            for (const EventDailyEntity& day : Table().Dailies)
                if (day.Id == extra.Id) gifts.push_back(Reward(*day.ExtraReward));
    saved.Save();
    user.Save();
    // Still inside the batch, so the gifts are stored together with the records that say they were
    // taken.
    GiveLate(gifts, Step);
}

void Season::GiveLate(const std::vector<LootData>& gifts, const EventPlace& place) {
    // Adds to the list rather than replacing it, so gifts of a season that ended earlier are kept.
    for (Given& given : Granting::Give(Utils::Extract(gifts), place.Location, place.Id))
        late.push_back(std::move(given));
}

std::vector<Given> Season::TakeLate() {
    // Hands the list over and leaves it empty, so that each gift is shown once; a second call
    // returns nothing.
    return std::exchange(late, {});
}
