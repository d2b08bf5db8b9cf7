#include "tutorial/tutorial_manager.h"

#include <algorithm>
#include <optional>

#include "app/screens/main_game_scene.h"
#include "core/channels.h"
#include "restaurant/floor/records.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/worker.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/race_event_save.h"
#include "save/journeys/universe_slot.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/staff/humans_save.h"
#include "tables/datalive_manager.h"
#include "tables/player_view.h"

namespace {
const RemoteConfigSave& Remote() {
    return DataManager::Save->RemoteConfig;
}

// The race flies to the moon, while there is time for a whole one.
bool CanRace() {
    const UniverseSlot& slot = UniverseSlot::Played();
    return slot.Theme() == Universe::Moon && slot.Race.IsTimePlayEvent();
}

// Whoever has a station's window open raises it, or saves for its next level.
bool HasTimeForUpgrades() {
    const auto* scene = MainGameScene::S();
    return !scene || scene->Open().empty();
}

// When a tutorial may begin. All that is given must hold.
struct Start {
    int Tut;
    std::vector<int> After{};      // these are done
    std::optional<MapPlace> On{};  // the map
    std::optional<int> From{};     // the lowest level of zone 0
    std::optional<GameMode> Mode{};
    bool (*If)() = nullptr;
};
constexpr MapPlace First{0, 0}, Second{0, 1}, Third{0, 2}, Fourth{0, 3};
using enum GameMode;

const Start Starts[]{
    // Stations, upgrades, boosts and renovation.
    {.Tut = Lesson::OpenStation, .On = First},
    {.Tut = Lesson::RaiseStation, .After = {Lesson::OpenStation}, .On = First},
    {.Tut = Lesson::BuyUpgrade, .After = {Lesson::RaiseStation}, .On = First, .If = &HasTimeForUpgrades},
    {.Tut = Lesson::RenovateA,
     .After = {Lesson::BuyUpgrade},
     .On = First,
     .If = [] { return Remote().UiMainGameConfigValue() == "a"; }},
    {.Tut = Lesson::Boost, .After = {Lesson::BuyUpgrade}, .On = First},
    {.Tut = Lesson::GiftBox, .After = {Lesson::BuyUpgrade}, .On = First},
    {.Tut = Lesson::Tasks, .After = {Lesson::BuyUpgrade}, .On = First},
    {.Tut = Lesson::RenovateB,
     .After = {Lesson::BuyUpgrade},
     .On = First,
     .If = [] { return Remote().UiMainGameConfigValue() != "a"; }},
    {.Tut = Lesson::Renovate, .After = {Lesson::RenovateB}, .On = First},

    // Staff and tips.
    {.Tut = Lesson::FirstStaff, .After = {Lesson::Boost}, .On = Second},
    {.Tut = Lesson::Hire,
     .After = {Lesson::FirstStaff},
     .On = Second,
     .If = [] { return DataManager::Save->Human->HasRoom(); }},
    {.Tut = Lesson::HiredBox, .After = {Lesson::Hire}, .On = Second},
    {.Tut = Lesson::Merge, .After = {Lesson::HiredBox}, .On = Second},
    // Whoever pays brings the tip that it needs, so it can't wait for another lesson's end.
    {.Tut = Lesson::Tip,
     .After = {Lesson::Merge},
     .On = Second,
     .If =
         [] {
             auto* scene = MainGameScene::S();
             return Tutorials::S().Current() == 0 && !TutorialManager::S()->Resting() &&
                    (!scene || scene->Open().empty());
         }},
    {.Tut = Lesson::Rookie, .From = 1},
    {.Tut = Lesson::Hats, .From = 1, .Mode = Normal},

    // Chests, the collection and the shop.
    // Nobody learns about cards before the house has earned something.
    {.Tut = Lesson::Chest,
     .After = {Lesson::Tip},
     .On = Third,
     .If = [] { return DataManager::Save->Map.Guests > 0; }},
    {.Tut = Lesson::Collection, .After = {Lesson::Chest}, .On = Third},
    {.Tut = Lesson::Shop, .After = {Lesson::Collection}, .On = Third},
    {.Tut = Lesson::LeaveShop, .After = {Lesson::Shop}, .On = Third},
    {.Tut = Lesson::AdGifts, .On = Third},
    {.Tut = Lesson::Settings, .On = Third},
    {.Tut = Lesson::StarterPack, .On = Third},
    {.Tut = Lesson::MinerComes, .On = Third},
    {.Tut = Lesson::Events, .On = Third},
    {.Tut = Lesson::EventsSpecial, .On = Fourth},
    {.Tut = Lesson::GrowthPack, .On = Fourth},

    // VIP guests. The first one may come twice as early.
    {.Tut = Lesson::Rexmond, .After = {Lesson::Tip}, .On = Second},
    {.Tut = Lesson::Rexmond, .After = {Lesson::Collection}, .From = 2},
    {.Tut = Lesson::Miner, .After = {Lesson::Collection, Lesson::Rexmond}, .From = 2, .Mode = Normal},

    // Special staff and the helper.
    {.Tut = Lesson::Recruit, .After = {Lesson::Miner}, .From = 3, .Mode = Normal},
    {.Tut = Lesson::RecruitChest, .After = {Lesson::Recruit}, .From = 3, .Mode = Normal},
    {.Tut = Lesson::UseRecruit, .After = {Lesson::RecruitChest}, .From = 3, .Mode = Normal},
    // Who was ready when it was asked for may have played or gone while it waited.
    {.Tut = Lesson::Skill,
     .After = {Lesson::UseRecruit},
     .If = [] { return Registry::Workers.FindCanPlay() != nullptr; }},
    {.Tut = Lesson::Helper, .From = 4},
    {.Tut = Lesson::UseHelper, .After = {Lesson::Helper}, .From = 4},

    // The merge board.
    {.Tut = Lesson::MergeBoard, .On = MapPlace{1, 0}, .Mode = Normal},
    {.Tut = Lesson::MergeDishes, .After = {Lesson::MergeBoard}, .Mode = MiniGame},
    {.Tut = Lesson::CreateDish, .After = {Lesson::MergeDishes}, .Mode = MiniGame},

    // Universes, in both slots.
    {.Tut = Lesson::OpenSlots, .Mode = Universe},
    {.Tut = Lesson::UniverseTasks, .After = {Lesson::OpenSlots}},
    {.Tut = Lesson::SlotMachine, .After = {Lesson::UniverseTasks}},
    {.Tut = Lesson::LeafClover, .After = {Lesson::SlotMachine}},
    {.Tut = Lesson::UniverseOffer, .Mode = Universe},
    {.Tut = Lesson::UniverseIcon},
    {.Tut = Lesson::UniverseRanks, .After = {Lesson::UniverseOpen}},
    {.Tut = Lesson::UniverseOpen, .Mode = Universe},
    {.Tut = Lesson::SpaceRace, .Mode = Universe, .If = &CanRace},
    {.Tut = Lesson::OpenSlotsSpecial, .Mode = UniverseSpecial},
    {.Tut = Lesson::UniverseTasksSpecial, .After = {Lesson::OpenSlotsSpecial}},
    {.Tut = Lesson::SlotMachineSpecial, .After = {Lesson::UniverseTasksSpecial}},
    {.Tut = Lesson::LeafCloverSpecial, .After = {Lesson::SlotMachineSpecial}},
    {.Tut = Lesson::UniverseOfferSpecial, .Mode = UniverseSpecial},
    {.Tut = Lesson::UniverseIconSpecial},
    {.Tut = Lesson::UniverseRanksSpecial, .After = {Lesson::UniverseOpenSpecial}},
    {.Tut = Lesson::UniverseOpenSpecial, .Mode = UniverseSpecial},
    {.Tut = Lesson::SpaceRaceSpecial, .Mode = UniverseSpecial, .If = &CanRace},
    {.Tut = Lesson::HollyJolly,
     .If = [] { return DataManager::Save->Mode != Normal && Remote().Universe() == ::Universe::Noel_New; }},

    // Point events, in both slots.
    {.Tut = Lesson::PointEvent, .Mode = Normal, .If = [] { return Remote().EnablePointEvent(); }},
    {.Tut = Lesson::Digging, .After = {Lesson::PointEvent}},
    {.Tut = Lesson::Finds, .After = {Lesson::Digging}},
    {.Tut = Lesson::PointEventSpecial,
     .Mode = Normal,
     .If = [] { return Remote().EnablePointEventSpecial(); }},
    {.Tut = Lesson::DiggingSpecial, .After = {Lesson::PointEventSpecial}},
    {.Tut = Lesson::FindsSpecial, .After = {Lesson::DiggingSpecial}},

    {.Tut = 17},
    {.Tut = Lesson::Rate},
};

// At which step a tutorial ends, and what disappears then.
struct Ending {
    std::vector<int> Tuts;
    int Last;
    std::vector<int> Unhand;  // the steps that take the hand away
    bool Untext = false;      // the last one takes the text too
};
const Ending Endings[]{
    {{Lesson::OpenStation, Lesson::RenovateA, Lesson::Shop}, 3, {3}, true},
    {{Lesson::RaiseStation, Lesson::Renovate}, 2, {2}, true},
    {{Lesson::BuyUpgrade, Lesson::Collection, Lesson::Rexmond, Lesson::Miner}, 2, {2}},
    {{Lesson::Boost, Lesson::Merge, Lesson::Tip, Lesson::Finds, Lesson::GiftBox, Lesson::Tasks,
      Lesson::HiredBox, Lesson::FindsSpecial, Lesson::Hire, Lesson::Skill},
     1,
     {1},
     true},
    {{Lesson::Chest, Lesson::CreateDish, Lesson::OpenSlots, Lesson::UniverseTasks, Lesson::SlotMachine,
      Lesson::LeafClover, Lesson::Hats, Lesson::RecruitChest, Lesson::OpenSlotsSpecial,
      Lesson::UniverseTasksSpecial, Lesson::SlotMachineSpecial, Lesson::LeafCloverSpecial},
     1,
     {1}},
    {{Lesson::Recruit}, 3, {1, 3}},
    {{Lesson::MergeDishes, Lesson::Digging, Lesson::DiggingSpecial}, 3, {1, 2, 3}, true},
    {{Lesson::HollyJolly, Lesson::PointEvent, Lesson::UseRecruit, Lesson::UseHelper,
      Lesson::PointEventSpecial},
     3,
     {1, 2, 3}},
    // Done as soon as they begin: they tell others that something is open now.
    {{Lesson::Rookie, Lesson::Helper, 17, Lesson::Rate, Lesson::AdGifts, Lesson::MergeBoard,
      Lesson::RenovateB, Lesson::FirstStaff, Lesson::Settings, Lesson::StarterPack, Lesson::MinerComes,
      Lesson::Events, Lesson::EventsSpecial, Lesson::LeaveShop, Lesson::GrowthPack},
     1,
     {}},
    {{Lesson::UniverseOffer, Lesson::UniverseIcon, Lesson::UniverseRanks, Lesson::UniverseOpen,
      Lesson::SpaceRace, Lesson::UniverseOfferSpecial, Lesson::UniverseIconSpecial,
      Lesson::UniverseRanksSpecial, Lesson::UniverseOpenSpecial, Lesson::SpaceRaceSpecial},
     1,
     {}},
};

// What opens on the way as soon as a station has this level, be it bought or won.
struct Opening {
    int GameConfig::*Level;
    std::vector<int> Tuts;
    int Dish = -1;  // only the station of this one counts
};
const Opening Openings[]{
    {&GameConfig::TutorialRenovate, {Lesson::RenovateB}},
    {&GameConfig::TutorialUniverse,
     {Lesson::UniverseOffer, Lesson::UniverseOpen, Lesson::UniverseOfferSpecial,
      Lesson::UniverseOpenSpecial}},
    {&GameConfig::TutorialRookie, {Lesson::Rookie}},
    {&GameConfig::TutorialHelper, {Lesson::Helper}},
    {&GameConfig::NotiSetting, {Lesson::Settings}},
    {&GameConfig::NotiStarterPack, {Lesson::StarterPack}},
    {&GameConfig::NotiEnableEvent, {Lesson::Events}, 0},
    {&GameConfig::NotiGrowth, {Lesson::GrowthPack}, 5},
};

bool Has(const std::vector<int>& list, int number) {
    return std::ranges::find(list, number) != list.end();
}
}  // namespace

void TutorialManager::OnCreate() {
    Manager::OnCreate();
    evtUpgradeMachine.AddListener({this, &TutorialManager::CheckTutorial});
    evtOpenDish.AddListener({this, &TutorialManager::OnOpen});
}

void TutorialManager::CheckTutorial(const MachineData& station) {
    const GameConfig& config = DataManager::Live->GameConfig;
    for (const Opening& opening : Openings)
        if (station.Level >= config.*opening.Level && (opening.Dish == -1 || opening.Dish == station.Dish.Id))
            for (int tut : opening.Tuts) Mark(tut);

    const MachinesSave& stations = *DataManager::Save->Machine;
    if (!iConditionInit(Lesson::AdGifts)) return;
    for (int place = config.NotiRewardsADS.x; place < stations.CountOpen(); place++)
        if (stations.LevelOf(place) >= config.NotiRewardsADS.y) Mark(Lesson::AdGifts);
}

void TutorialManager::OnOpen(int) {
    if (DataManager::Save->Machine->CountOpen() < 2) return;
    for (int tut : {Lesson::SpaceRace, Lesson::SpaceRaceSpecial, Lesson::MinerComes}) Mark(tut);
}

bool TutorialManager::iConditionInit(int tut) {
    const int zone = DataManager::Save->Map.Zone, level = DataManager::Save->Map.Level;
    // The lesson on the shop is not disturbed by guests.
    if ((tut == Lesson::Rexmond || tut == Lesson::Miner) && Current() == Lesson::Shop) return false;
    return std::ranges::any_of(Starts, [&](const Start& start) {
        return start.Tut == tut && (!start.On || (start.On->Zone == zone && start.On->Level == level)) &&
               (!start.From || (zone == 0 && level >= *start.From)) &&
               (!start.Mode || *start.Mode == DataManager::Save->Mode) &&
               std::ranges::all_of(start.After, [&](int other) { return IsComplete(other); }) &&
               (!start.If || start.If());
    });
}

bool TutorialManager::Handler(int tut, int step) {
    auto ending = std::ranges::find_if(Endings, [&](const Ending& one) { return Has(one.Tuts, tut); });
    if (ending == std::end(Endings)) return false;
    bool last = step == ending->Last;
    // A guest who leaves asks, too, while another lesson may run.
    if (Current() != tut) return last;
    if (Has(ending->Unhand, step)) UI().HideHand();
    if (last && ending->Untext) UI().HideText();
    if (last) Complete(tut);
    return last;
}
