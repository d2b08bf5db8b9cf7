/*
 * Draws up candidates for temporary staff, saves and starts the chosen one, and runs the button
 * that brings the offers. Cycle alternates between a pause and an invitation; Offer stops it and
 * opens the page. Open is the way back in, handed on as the callback for when the page closes or
 * the helper has gone: it puts a helper with time left back to work, or starts a new cycle.
 */
#include "features/specials/helpers/helpers.h"

#include <algorithm>
#include <set>

#include "app/blocks/figure.h"
#include "app/screens/main_game_scene.h"
#include "core/constant.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/random.h"
#include "platform/world/time.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/helper_human.h"
#include "restaurant/people/worker.h"
#include "save/datasave_manager.h"
#include "save/events/event_slot.h"
#include "save/staff/special_save.h"
#include "tables/config.h"
#include "tables/database_manager.h"
#include "tables/names.h"

namespace {
HelperSave& Saved() {
    return DataManager::Save->Helper;
}

std::vector<int> InitHelperEvent() {
    std::vector<int> ids = EventSlot::Staff();
    // An event may name somebody who isn't in the Special table; Candidates dereferences what Find
    // returns, so such ids go out here.
    std::erase_if(ids, [](int id) { return !DataManager::Base->Special.Dictionary.Has(id); });
    return ids;
}
}  // namespace

std::vector<HelperData> Helpers::Candidates() {
    const DatabaseManager& tables = *DataManager::Base;
    std::vector<int> pool = Config().RandomSpecialHelper, seasonal = InitHelperEvent(),
                     names = RandomNames(static_cast<int>(tables.Helper.List.size()));
    const SpecialSave& cards = *DataManager::Save->Special;
    Random::Shuffle(pool);
    Random::Shuffle(seasonal);
    // The partitions are stable, so the shuffled order survives within each part, and the last one
    // weighs most. Say A is owned, B is not, and C belongs to the event but is at work: A, B
    // becomes B, A, then C, B, A, and finally B, A, C.
    std::ranges::stable_partition(pool, [&](int id) { return cards.Dictionary.Find(id)->Level == -1; });
    pool.insert(pool.begin(), seasonal.begin(), seasonal.end());
    std::ranges::stable_partition(pool, [&](int id) { return !cards.Works(id); });
    std::vector<HelperData> candidates;
    std::set<int> taken;
    for (int id : pool) {
        // The place is an index into both the names and the rows of the Helper table, so the loop
        // ends when the names run out.
        const size_t place = candidates.size();
        if (place == names.size()) break;
        // An id can come from the event and from the pool. The double is skipped without using up
        // a place.
        if (!taken.insert(id).second) continue;
        candidates.push_back(
            {.Name = names[place],
             .Minestone = MathExtension::RandomIndexRateArray(tables.Helper.List[place].Star),
             .Star = Random::IntBelow(1, 5),
             .Special = id});
    }
    auto rank = [&](const HelperData& one) {
        return std::tuple(tables.Special.Dictionary.Find(one.Special)->Rarity, one.Minestone, one.Star);
    };
    // Sorting waits until the end because each Minestone is rolled from the row of the place where
    // the candidate was drawn. Rarity decides first; Minestone and Star only break ties.
    std::ranges::stable_sort(candidates, [&](auto& a, auto& b) { return rank(a) > rank(b); });
    return candidates;
}

std::string Helpers::NameOf(const HelperData& helper) {
    return Terms::Translate("{0}'s {1}", {NameAt(helper.Name), NameOfSpecial(helper.Special)});
}

bool Helpers::Working() {
    constexpr double gone = 0.2;
    // A helper with 0.1 seconds left already counts as gone, so nobody is brought back for a last
    // instant.
    return Saved().Helper && (Saved().LastTimeExistSpecial - DateTimeStatic::UtcNow()).TotalSeconds() > gone;
}

void Helpers::Invite(const HelperData& helper, Callback<> left) {
    if (!Working()) {  // otherwise the helper is only back at work
        Saved().SetHelper(helper);
        Saved().Save();
    }
    Worker* worker = HumanManager::S()->Helper();
    worker->Helper(helper.Special, helper.Minestone, helper.Star, std::move(left));
    evtHelper.Raise(helper);
    PostEvent<EventID::Helper>(worker);
}

// --- The button.

void InviteHelperBallon::MoveIn(Callback<> tapped) {
    Balloon::MoveIn("✉️", {{0, -1200}, {-260, -420}, {240, -120}, {-180, 160}, {300, -300}, {700, -700}},
                    20, std::move(tapped));
}

UIButtonHelper::UIButtonHelper()
    : UIButton({.Icon = "🎈",
                .Rank = 3,
                .Paint = Theme::Red,
                .Lesson = Lesson::Helper,
                .Hands = {Lesson::UseHelper},
                .Says = "Somebody offers to help!",
                .Condition = [this] { return invites || Helpers::Working(); },
                .Part =
                    [this] {
                        // With 30 of 120 seconds left, the part is 0.25.
                        const double left = invites ? ends - Time::Now() : 0;
                        return static_cast<float>(left / Config().ExistButtonHelper);
                    },
                .Looks = {EventID::ExitHelper},
                .Calls = [this] { return invites; },
                .Open = [this] { Offer(); }}) {}

void UIButtonHelper::OnCreate() {
    UIButton::OnCreate();
    // No offers begin before the lesson is complete; if it still has to be learnt, its completion
    // calls Open instead.
    RegisterListener<EventID::StartGameSuccess>(Callback<>(this, [this] {
        if (Tutorials::S().IsComplete(Lesson::Helper)) return Open();
        Tutorials::S().RegisterComplete(Lesson::Helper, {this, &UIButtonHelper::Open});
    }));
    // The helper would like to stay.
    evtHelperOffers.AddListener(Callback<Callback<>>(this, [](Callback<> left) {
        const HelperData& helper = *Saved().Helper;
        MainGameScene::S()->Show<UIInfoHelper>({helper, left});
    }));
}

void UIButtonHelper::Open() {
    // Open can be reached by several ways, and two cycles at once would both set invites and send
    // balloons.
    cycle.Kill();
    invites = false;
    if (Helpers::Working())
        Helpers::Invite(*Saved().Helper, {this, &UIButtonHelper::Open});
    else
        cycle = Routines::StartFor(this, Cycle());
    Look();
}

Routine UIButtonHelper::Cycle() {
    // Open starts a cycle only when nobody is working, so what is still saved belongs to a helper
    // whose time is over.
    if (Saved().CountHelper > 0) {
        Saved().ResetHelper();
        Saved().Save();
    }
    while (true) {
        co_yield Seconds(Config().CooldownTimeHelper);
        invites = true;
        // This only feeds the part shown on the button. The wait below is what ends the
        // invitation.
        ends = Time::Now() + Config().ExistButtonHelper;
        Look();
        ballon = MainGameScene::S()->NewLayer("balloon", Layer::Around - 1)->Add<InviteHelperBallon>();
        ballon->MoveIn({this, &UIButtonHelper::Offer});
        Tutorials::S().Init(Lesson::UseHelper);
        co_yield Seconds(Config().ExistButtonHelper);
        // The offer waits while a lesson shows the way to it.
        co_await Until{[] { return Tutorials::S().Current() != Lesson::UseHelper; }};
        invites = false;
        Look();
        if (ballon) ballon->MoveOut();
    }
}

void UIButtonHelper::Offer() {
    // While somebody is helping, a tap shows who it is, without a way to invite.
    if (Helpers::Working()) {
        const HelperData& helper = *Saved().Helper;
        MainGameScene::S()->Show<UIIntroduceSpecial>({.Id = helper.Special,
                                                      .MilestoneStar = helper.Minestone,
                                                      .Star = helper.Star,
                                                      .Name = Helpers::NameOf(helper),
                                                      .ShowOnly = true});
        return;
    }
    // The last helper is just leaving. Only a lesson keeps its word, even when the balloon has gone by.
    if (!invites && Tutorials::S().Current() != Lesson::UseHelper) return Look();
    // A cycle left running would withdraw this invitation, or send the next balloon, while the
    // page is open.
    cycle.Kill();
    invites = false;
    Look();
    if (ballon) ballon->MoveOut();
    // The lesson moves on before the page shows, since UIHelper::OnShow checks in for step 2.
    Tutorials::S().Next(Lesson::UseHelper, {1});
    // Open is called when the page closes without a choice; otherwise it goes along with the
    // helper and is called at the end of the help.
    MainGameScene::S()->Show<UIHelper>({{this, &UIButtonHelper::Open}});
}
