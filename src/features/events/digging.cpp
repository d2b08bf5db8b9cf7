/*
 * Runs both digging games with shared methods, fed by the rows of Games; NextThing alone asks
 * which event it is. Lay fills an empty board with one hidden thing, its prints and reward
 * indexes. Open spends a shovel, turns indexes into loot through RewardOf and moves the basket on
 * when the thing is found, while Refill brings shovels back over time. Board, basket and shovel
 * clock live in the record behind Saved(), so the const methods still change the player's
 * progress. Teach needs a board that Lay has filled.
 */
#include "features/events/digging.h"

#include <algorithm>

#include "app/screens/loot.h"
#include "app/services/analytics/analytics.h"
#include "core/date_time.h"
#include "core/lessons.h"
#include "core/specials.h"
#include "platform/devices/store.h"
#include "platform/drawing/hex.h"
#include "platform/random.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/purse/user_save.h"
#include "tables/config.h"
#include "tables/database_manager.h"

namespace {
const Digging Games[]{
    {.Event = EventType::Easter,
     .Rows = &EventTables::MiniGameEaster,
     .Record = []() -> MiniGamePointSave& { return DataManager::Save->MiniGameEaster; },
     .Shovel = CurrencyType::Shovel_Easter,
     .Name = "Egg hunt",
     .Size = 5,
     .Kinds = 10,
     .AdsPerDay = &GameConfig::MaxTimeWatchAd_MiniGameEaster,
     .Dig = {"DiggingHolesEaster", "Spawn"},
     .Reward = {"MiniGameEaster", "LandPlot"},
     .Buy = {"MiniGameEaster", "MiniGameEaster_Shop"},
     .Watch = {"MiniGameEaster", "MiniGameEaster_Shop"},
     .Ad = "R_MiniGameEasterWatchAd",
     .Bundles = {PackageType::Shovel_Bundle_1, PackageType::Shovel_Bundle_2, PackageType::Shovel_Bundle_3},
     .TellBasket = [](int number) { Analytics::Log(FirebaseTracking::easter_egg_reward{number}); },
     .Look = {.SkyTop = Hex(0x8EDCF3),
              .SkyBottom = Hex(0xEAF9DC),
              .FarTop = Hex(0xC8EC9F),
              .FarBottom = Hex(0xA9DA78),
              .NearTop = Hex(0xA5D874),
              .NearBottom = Hex(0x6FB64A),
              .Blade = Hex(0x5DA53C),
              .Rail = Hex(0xFFFFFF),
              .PlotTop = Hex(0xAEE57F),
              .PlotBottom = Hex(0x86CC58),
              .OtherTop = Hex(0x9BDB6C),
              .OtherBottom = Hex(0x74BE49),
              .Lip = Hex(0x4E8F32),
              .Soil = Hex(0x6B4026),
              .SoilBottom = Hex(0x85522F),
              .Pit = Hex(0x57321B),
              .PitBottom = Hex(0x6B4026),
              .Edge = Hex(0x4A2815),
              .Accent = Theme::Plum,
              .Baskets = {{Hex(0xE9BE86), Hex(0xC98A4E), Hex(0x8A5228)},
                          Theme::Pink,
                          Theme::Blue,
                          Theme::Green,
                          Theme::Orange,
                          Theme::Teal,
                          Theme::Plum,
                          Theme::Gold},
              .Grows = {"🌱", "🌷", "🥬"},
              .Thinker = SpecialStaff::Hopsel}},
    {.Event = EventType::HelloSummer,
     .Rows = &EventTables::MiniGameHelloSummer,
     .Record = []() -> MiniGamePointSave& { return DataManager::Save->MiniGameHelloSummer; },
     .Shovel = CurrencyType::Shovel_HelloSummer,
     .Name = "Beach treasures",
     .Size = 6,
     .Kinds = 18,
     .AdsPerDay = &GameConfig::MaxTimeWatchAd_HelloSummer,
     .Dig = {"DiggingHolesHelloSummer", "Spawn"},
     .Reward = {"MiniGameHelloSummer", "LandPlot"},
     .Buy = {"MiniGameHelloSummerShop", "Shop_Currency"},
     .Watch = {"MiniGameHelloSummerShop", "Ads"},
     .Ad = "R_WatchAdEaster",
     .Bundles = {PackageType::Shovel_HelloSummer_1, PackageType::Shovel_HelloSummer_2,
                 PackageType::Shovel_HelloSummer_3},
     .TellBasket = [](int number) { Analytics::Log(FirebaseTracking::summer_sand_reward{number}); },
     .Look = {.SkyTop = Hex(0x25AEEA),
              .SkyBottom = Hex(0xBFF1F7),
              .FarTop = Hex(0x3FC4D8),
              .FarBottom = Hex(0x2AA5BE),
              .NearTop = Hex(0xFFE9B8),
              .NearBottom = Hex(0xF0C478),
              .Blade = Hex(0xD9A552),
              .Rail = Hex(0xF0705E),
              .PlotTop = Hex(0xFFEFC8),
              .PlotBottom = Hex(0xF6D591),
              .OtherTop = Hex(0xFFE6B0),
              .OtherBottom = Hex(0xEFC878),
              .Lip = Hex(0xCE9A4C),
              .Soil = Hex(0xC08A4E),
              .SoilBottom = Hex(0xD9A566),
              .Pit = Hex(0xA87440),
              .PitBottom = Hex(0xB9834A),
              .Edge = Hex(0x9A6A3A),
              .Accent = {Hex(0x35CBC6), Hex(0x159AA3), Hex(0x0A5F69)},
              .Baskets = {Theme::Blue},
              .Grows = {"🐚", "🌿", "🪨"},
              .Thinker = SpecialStaff::Marenka}},
};

UserSave& User() {
    return DataManager::Save->User;
}
}  // namespace

// Null means that the event has no digging, which the event calendar relies on. Of dereferences
// the result unchecked, so it needs an event with a row in Games.
const Digging* Digging::Find(EventType event) {
    auto found = std::ranges::find(Games, event, &Digging::Event);
    return found == std::end(Games) ? nullptr : found;
}

// The lesson on what the event's points are for comes first.
bool Digging::IsOpen() const {
    constexpr double learned = 5;  // points in the second step
    return DataManager::Save->RemoteConfig.CheckEnableEvent(Event) &&
           Season::Of(Event).Saved().Collected(1) >= learned;
}

const MiniGamePointTable& Digging::Table() const {
    return DataManager::Base->*Rows;
}
double Digging::Held() const {
    return User().Currency[Shovel];
}
int Digging::Lesson() const {
    return EventSlot::Of(Event).Lessons.Digging;
}
int Digging::FindsLesson() const {
    return EventSlot::Of(Event).Lessons.Finds;
}
EventShop Digging::Shop() const {
    return {Shovel, &Table().Shop, &Saved(), Config().*AdsPerDay, Buy, Watch, Ad, Bundles};
}

// A basket past the end of the list gets the last gift: with 4 gifts, basket 7 reads index 3. The
// list must not be empty.
LootData Digging::Gift(int basket) const {
    const auto& gifts = Table().List;
    return Season::Of(Event).Reward(gifts[std::min(static_cast<size_t>(basket), gifts.size() - 1)].Reward);
}

namespace {
// The list depends on the milestone and on how much is in the basket, so one index can mean
// different loot before and after a find. Milestones past the last region stay with that region.
// Five or more things found use key 0, as happens for the sixth of the summer. A missing key gives
// the empty list.
const std::vector<LootData>& RewardsOf(const Digging& game) {
    static const std::vector<LootData> none;
    const int last = static_cast<int>(game.Table().RewardsPerRegion.Count()) - 1;
    const auto* levels = game.Table().RewardsPerRegion.Find(std::min(game.Saved().Milestone, last));
    const auto* level = levels ? levels->Dictionary.Find(game.Found() < 5 ? game.Found() : 0) : nullptr;
    return level ? level->Rewards : none;
}
}  // namespace

// Lay stores indexes, but Teach stores the Diamond marker, so that is tested first. An index
// outside the list gives 0 diamonds instead of reading past its end.
LootData Digging::RewardOf(const LandPlotSave& plot) const {
    if (plot.Reward == LandPlotSave::Diamond) return CurrencyData{CurrencyType::Diamond, 1};
    const auto& rewards = RewardsOf(*this);
    return static_cast<size_t>(plot.Reward) < rewards.size()
               ? Season::Of(Event).Reward(rewards[static_cast<size_t>(plot.Reward)])
               : CurrencyData{CurrencyType::Diamond, 0};
}

// Counts steps along rows and columns. Plots 7 and 14 are 1 + 1 = 2 apart; plots 5 and 6 are 5 + 1
// = 6 apart, because the end of a row doesn't touch the next row.
int Digging::Apart(int plot, int other) {
    return std::abs(plot % Side - other % Side) + std::abs(plot / Side - other / Side);
}

// Eggs are all different; beach things come in their order, each in one of three colours.
int Digging::NextThing() const {
    // For the summer this is 18 / 6 = 3, so with 2 things found the result is 6, 7 or 8.
    const int variants = Kinds / Size;
    if (Event == EventType::HelloSummer) return Found() * variants + Random::IntBelow(0, variants);
    std::vector<int> left;
    for (int thing = 0; thing < Kinds; thing++)
        if (!std::ranges::count(Saved().ListEggs, thing)) left.push_back(thing);
    // Needs at least one egg left. Lay keeps at most 4 in the basket before it asks, so 6 or more
    // of the 10 remain.
    return *Random::Pick(left);
}

void Digging::Lay() const {
    MiniGamePointSave& saved = Saved();
    if (!saved.Dictionary.Empty()) return;
    // One place must be free for the new thing. With a full summer basket of 6, NextThing would
    // count from 18, past the last kind, 17.
    saved.ListEggs.resize(std::min(saved.ListEggs.size(), static_cast<size_t>(Size - 1)));
    std::vector<int> free;
    for (int id = 0; id < Plots; id++) {
        saved.Dictionary[id].Id = id;
        free.push_back(id);
    }
    Random::Shuffle(free);
    const int egg = free.back();
    saved.Dictionary[egg].Egg = NextThing();
    // The test also writes the prints, on the plots one step from the egg: for plot 7 these are 1,
    // 6, 8 and 13. They leave the list together with the egg, so no reward lands there. The rest
    // stays shuffled, so its first plots are random.
    std::erase_if(free, [&](int id) {
        saved.Dictionary[id].MarkEgg = Apart(id, egg) == 1;
        return Apart(id, egg) <= 1;
    });
    const size_t rewards = std::min(RewardsOf(*this).size(), free.size());
    for (size_t i = 0; i < rewards; i++) saved.Dictionary[free[i]].Reward = static_cast<int>(i);
    saved.Save();
}

// A closed plot that already has a diamond is returned again, so repeated calls don't add more.
// Otherwise a random closed plot without egg, print or reward gets one. If there is none, the
// first plot is returned unchanged.
int Digging::Teach() const {
    std::vector<int> empty;
    for (const auto& [id, plot] : Saved().Dictionary) {
        if (plot.Type == LandPlotType::Open) continue;
        if (plot.Reward == LandPlotSave::Diamond) return id;
        if (plot.Egg < 0 && !plot.MarkEgg && plot.Reward == LandPlotSave::Nothing) empty.push_back(id);
    }
    const int* chosen = Random::Pick(empty);
    if (!chosen) return Saved().Dictionary.First()->Key;
    Saved().Dictionary[*chosen].Reward = LandPlotSave::Diamond;
    Saved().Save();
    return *chosen;
}

std::optional<Dug> Digging::Open(int id) const {
    MiniGamePointSave& saved = Saved();
    LandPlotSave* plot = saved.Dictionary.Find(id);
    if (!plot || plot->Type == LandPlotType::Open || !HasShovel()) return std::nullopt;
    Dug dug;
    Store::Batch all;
    // The next one takes its time from now on; whoever hears of the payment may ask for it at once.
    const double most = Config().MaxCurrencyShovel;
    // Holds just when this shovel brings the count below the limit. With a limit of 10, going from
    // 10 to 9 restarts the clock, but going from 12 to 11 doesn't.
    if (Held() >= most && Held() - 1 < most) saved.SetLastTime(Config().TimeAddShovel);
    User().SubtractCurrency(Shovel, 1, Dig.Location, Dig.Id);
    plot->OpenLand();
    // Finding the egg also pays what lies in the plots that are still locked. The dug plot has
    // been opened above, so it is matched by its id. This must precede OpenEgg, since RewardOf
    // depends on the number of things found.
    for (auto& [other, land] : saved.Dictionary)
        if ((other == id || (plot->Egg >= 0 && land.Type == LandPlotType::Lock)) &&
            land.Reward != LandPlotSave::Nothing)
            dug.Rewards.push_back({other, RewardOf(land)});
    if (plot->Egg >= 0) {
        saved.OpenEgg(plot->Egg);
        // Number, basket and gift are taken before NextMilestone moves the record on. Milestone 0
        // is told to the analytics as basket 1.
        dug.Number = saved.Milestone;
        dug.Basket = saved.ListEggs;
        if (Found() >= Size) {
            dug.Gift = Gift(saved.Milestone);
            TellBasket(saved.Milestone + 1);
            saved.NextMilestone(static_cast<int>(Table().List.size()) - 1);
        }
    }
    saved.Save();
    User().Save();
    std::vector<LootData> rewards;
    for (const Dug::Reward& reward : dug.Rewards) rewards.push_back(reward.What);
    if (dug.Gift) rewards.push_back(*dug.Gift);
    Loot::Give(rewards, Reward.Location, Reward.Id);
    return dug;
}

void Digging::Refill() const {
    MiniGamePointSave& saved = Saved();
    if (Held() < 0) {  // the event has just begun
        User().SetCurrency(Shovel, Config().BaseCurrencyShovel);
        User().Save();
    }
    const double room = Config().MaxCurrencyShovel - Held();
    const DateTime now = DateTimeStatic::UtcNow();
    // A full store leaves the clock alone; Open restarts it when the count drops below the limit.
    if (room <= 0 || saved.TimeAddShovel > now) return;
    const int each = std::max(1, Config().TimeAddShovel);
    // The saved time is when the next shovel is due, so one is owed once it is reached, plus one
    // for each full interval since. With 600 seconds each and 1500 late, 2 + 1 = 3 are due and the
    // next comes in 600 - 300 = 300 seconds. An unset clock pays nothing and starts a full
    // interval.
    const bool begins = !saved.TimeAddShovel.Set();
    const double late = begins ? 0 : (now - saved.TimeAddShovel).TotalSeconds(),
                 due = begins ? 0 : std::floor(late / each) + 1;
    saved.SetLastTime(each - std::fmod(late, each));
    Store::Batch both;
    saved.Save();
    // What exceeds the room is lost: 3 due with room for 1 adds 1.
    User().AddCurrency(Shovel, std::min(due, room), "AddShovel", due > 1 ? "Offline" : "Online");
    User().Save();
}
