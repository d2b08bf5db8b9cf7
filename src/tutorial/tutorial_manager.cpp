#include "tutorial/tutorial_manager.h"

#include <algorithm>
#include <optional>

#include "save/datasave_manager.h"
#include "tables/player_view.h"

namespace {
const RemoteConfigSave& Remote() {
    return DataManager::Save->RemoteConfig;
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
    {.Tut = 1, .On = First},
    {.Tut = 2, .After = {1}, .On = First},
    {.Tut = 3, .After = {2}, .On = First},
    {.Tut = 4, .After = {3}, .On = First, .If = [] { return Remote().UiMainGameConfigValue() == "a"; }},
    {.Tut = 5, .After = {3}, .On = First},
    {.Tut = 31, .After = {3}, .On = First},
    {.Tut = 32, .After = {3}, .On = First},
    {.Tut = 41, .After = {3}, .On = First, .If = [] { return Remote().UiMainGameConfigValue() == "b"; }},
    {.Tut = 42, .After = {41}, .On = First},

    // Staff and tips.
    {.Tut = 61, .After = {5}, .On = Second},
    {.Tut = 611, .After = {61}, .On = Second, .If = [] { return DataManager::Save->Human->HasRoom(); }},
    {.Tut = 62, .After = {611}, .On = Second},
    {.Tut = 7, .After = {62}, .On = Second},
    // Whoever pays brings the tip that it needs, so it can't wait for another lesson's end.
    {.Tut = 8, .After = {7}, .On = Second, .If = [] { return Tutorials::S().Current() == 0; }},
    {.Tut = 15, .From = 1},
    {.Tut = 33, .From = 1, .Mode = Normal},

    // Chests, the collection and the shop.
    {.Tut = 9, .After = {8}, .On = Third},
    {.Tut = 10, .After = {9}, .On = Third},
    {.Tut = 101, .After = {10}, .On = Third},
    {.Tut = 102, .After = {101}, .On = Third},
    {.Tut = 19, .On = Third},
    {.Tut = 91, .On = Third},
    {.Tut = 92, .On = Third},
    {.Tut = 93, .On = Third},
    {.Tut = 94, .On = Third},
    {.Tut = 95, .On = Fourth},
    {.Tut = 133, .On = Fourth},

    // VIP guests. The first one may come twice as early.
    {.Tut = 11, .After = {8}, .On = Second},
    {.Tut = 11, .After = {10}, .From = 2},
    {.Tut = 12, .After = {10, 11}, .From = 2, .Mode = Normal},

    // Special staff and the helper.
    {.Tut = 13, .After = {12}, .From = 3, .Mode = Normal},
    {.Tut = 131, .After = {13}, .From = 3, .Mode = Normal},
    {.Tut = 132, .After = {131}, .From = 3, .Mode = Normal},
    {.Tut = 14, .After = {132}},
    {.Tut = 16, .From = 4},
    {.Tut = 161, .After = {16}, .From = 4},

    // The merge board.
    {.Tut = 20, .On = MapPlace{1, 0}, .Mode = Normal},
    {.Tut = 21, .After = {20}, .Mode = MiniGame},
    {.Tut = 22, .After = {21}, .Mode = MiniGame},

    // Universes, in both slots.
    {.Tut = 23, .Mode = Universe},
    {.Tut = 24, .After = {23}},
    {.Tut = 25, .After = {24}},
    {.Tut = 26, .After = {25}},
    {.Tut = 1001, .Mode = Universe},
    {.Tut = 1002},
    {.Tut = 1003, .After = {1004}},
    {.Tut = 1004, .Mode = Universe},
    {.Tut = 203, .Mode = UniverseSpecial},
    {.Tut = 204, .After = {203}},
    {.Tut = 205, .After = {204}},
    {.Tut = 206, .After = {205}},
    {.Tut = 1011, .Mode = UniverseSpecial},
    {.Tut = 1012},
    {.Tut = 1013, .After = {1014}},
    {.Tut = 1014, .Mode = UniverseSpecial},
    {.Tut = 27,
     .If = [] { return Player().Mode() != Normal && Remote().Universe() == ::Universe::Noel_New; }},

    // Point events, in both slots.
    {.Tut = 28, .Mode = Normal, .If = [] { return Remote().EnablePointEvent(); }},
    {.Tut = 29, .After = {28}},
    {.Tut = 30, .After = {29}},
    {.Tut = 281, .Mode = Normal, .If = [] { return Remote().EnablePointEventSpecial(); }},
    {.Tut = 291, .After = {281}},
    {.Tut = 301, .After = {291}},

    {.Tut = 17},
    {.Tut = 18},
};

// At which step a tutorial ends, and what disappears then.
struct Ending {
    std::vector<int> Tuts;
    int Last;
    std::vector<int> Unhand;  // the steps that take the hand away
    bool Untext = false;      // the last one takes the text too
};
const Ending Endings[]{
    {{1, 4, 101}, 3, {3}},
    {{2}, 2, {2}, true},
    {{3, 10, 11, 12, 42}, 2, {2}},
    {{5, 7, 8, 30, 31, 32, 62, 301, 611}, 1, {1}, true},
    {{9, 14, 22, 23, 24, 25, 26, 33, 131, 203, 204, 205, 206}, 1, {1}},
    {{13}, 3, {1, 3}},
    {{21, 29, 291}, 3, {1, 2, 3}, true},
    {{27, 28, 132, 161, 281}, 3, {1, 2, 3}},
    // Done as soon as they begin: they tell others that something is open now.
    {{15, 16, 17, 18, 19, 20, 41, 61, 91, 92, 93, 94, 95, 102, 133}, 1, {}},
    {{1001, 1002, 1003, 1004, 1005, 1011, 1012, 1013, 1014, 1015}, 1, {}},
};

bool Has(const std::vector<int>& list, int number) {
    return std::ranges::find(list, number) != list.end();
}
}  // namespace

bool TutorialManager::iConditionInit(int tut) {
    const auto [zone, level] = Player().Map();
    // The lesson on the shop is not disturbed by guests.
    if ((tut == 11 || tut == 12) && Current() == 101) return false;
    return std::ranges::any_of(Starts, [&](const Start& start) {
        return start.Tut == tut && (!start.On || (start.On->Zone == zone && start.On->Level == level)) &&
               (!start.From || (zone == 0 && level >= *start.From)) &&
               (!start.Mode || *start.Mode == Player().Mode()) &&
               std::ranges::all_of(start.After, [&](int other) { return IsComplete(other); }) &&
               (!start.If || start.If());
    });
}

bool TutorialManager::Handler(int tut, int step) {
    auto ending = std::ranges::find_if(Endings, [&](const Ending& one) { return Has(one.Tuts, tut); });
    if (ending == std::end(Endings)) return false;
    bool last = step == ending->Last;
    // Also asked for a guest who leaves, while another lesson may run.
    if (Current() != tut) return last;
    if (Has(ending->Unhand, step)) UI().HideHand();
    if (last && ending->Untext) UI().HideText();
    if (last) Complete(tut);
    return last;
}
