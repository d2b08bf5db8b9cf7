/*
 * Shows two workers who can be merged, with a finger that moves from one to the other. Events lead
 * to CheckMergeHand, which schedules a Hint that waits for a good moment; Explain looks for a pair
 * at once. Both go through Point, which ends the former showing and starts Show. Meanwhile the two
 * in pair stand still and raised above the rest, and End lets them go again.
 */
#include "restaurant/crew/hand_merge.h"

#include "art/hand.h"
#include "art/layers.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/screen/placing.h"
#include "platform/screen/terms.h"
#include "platform/world/tween.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/staff.h"
#include "restaurant/stations/machines.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "save/staff/humans_save.h"
#include "tables/datalive_manager.h"

namespace {
// A window or a button may lie over the worker, or a worktop with its price.
bool InSight(const Ref<Worker>& worker) {
    // A worker who is gone counts as seen, so that a wait for him ends; the callers test for null
    // themselves.
    if (!worker) return true;
    // Looks at a point above his place, moved with the zoom: 190 at a zoom of 2. Another worker
    // there does not count as cover.
    const Touchable* above = Touch::At(CanvasPlace(worker->Host()) - Vec2{0, 95 * Camera::Zoom()});
    return !above || !(OnScreen(above->Host()) || above->Host().GetAbove<Machines>());
}
}  // namespace

void HandMerge::OnCreate() {
    RegisterListener<EventID::StartGameSuccess>({this, &HandMerge::CheckMergeHand});
    RegisterListener<EventID::OpenGiftBox>({this, &HandMerge::CheckMergeHand});
    evtDeselectHuman.AddListener({this, &HandMerge::CheckMergeHand});
    evtSelectHuman.AddListener({this, &HandMerge::End});
}

void HandMerge::CheckMergeHand() {
    const MapSave& map = DataManager::Save->Map;
    int shown = DataManager::Save->Human->CountHandMerge;
    // In zone 0 the hint is left to level 1; in the other zones the level does not matter.
    if (scheduled || (map.Zone == 0 && map.Level != 1) || !Tutorials::S().IsComplete(Lesson::Tip) ||
        shown > DataManager::Live->GameConfig.CountHandMerge)
        return;
    constexpr int crowd = 4;  // fewer are better left apart
    auto [first, second] = Registry::Staffs.FindSameLevel();
    if (!first || Registry::Staffs.Count() < crowd) return;
    // Never reset here, so later events start no second hint, even when this one finds its pair
    // gone.
    scheduled = true;
    Routines::StartFor(this, Hint(first, second));
}

Routine HandMerge::Hint(Ref<Worker> first, Ref<Worker> second) {
    co_yield Seconds(DataManager::Live->GameConfig.TimeShowHandMerge);
    // A running lesson uses the same overlay, so the hint waits for it to end. The workers are
    // held as Refs because they may vanish meanwhile.
    co_await Until{
        [first, second] { return Tutorials::S().Current() == 0 && InSight(first) && InSight(second); }};
    if (!first || !second) co_return;  // they have been merged
    DataManager::Save->Human->HandMerge();
    DataManager::Save->Human->Save();
    Point(first, second);
}

bool HandMerge::Explain() {
    std::vector<Worker*> staff = Registry::Workers.Values();
    // Helpers are left out of the search.
    std::erase_if(staff, [](const Worker* worker) { return worker->Save->Helper; });
    // Those of the lowest level can be merged if anybody can.
    const auto rank = [](const Worker* worker) { return std::pair(worker->Save->Level, worker->Data.Type); };
    // Sorting by level and then by type makes equals neighbours: (2, Staff), (1, Chef), (2, Staff)
    // becomes (1, Chef), (2, Staff), (2, Staff), and the last two are found.
    std::ranges::stable_sort(staff, {}, rank);
    const auto pair = std::ranges::adjacent_find(staff, {}, rank);
    if (pair == staff.end()) return false;
    // When the level is at its limit, CheckMaxLevel itself raises the event that names the closed
    // station. The answer stays true, since a pair does exist.
    if (HumanManager::S()->CheckMaxLevel(pair[0]->Save->Level)) Point(pair[0], pair[1]);
    return true;
}

void HandMerge::Point(Ref<Worker> first, Ref<Worker> second) {
    // The killed routine will not reach its own End, so its pair is released here; otherwise they
    // would stand still for good.
    End(nullptr);
    showing.Kill();
    showing = Routines::StartFor(this, Show(first, second));
}

Routine HandMerge::Show(Ref<Worker> first, Ref<Worker> second) {
    constexpr int times = 3;
    const float shown = DataManager::Live->GameConfig.CountDownHandMove;  // seconds
    pair[0] = first, pair[1] = second;
    for (auto& worker : pair) {
        worker->Stop();
        worker->Highlight.Enable(true, Layer::Over + 1);  // also who stands behind a worktop, but no window
    }
    const Vec2 one = first->Host().Position(), other = second->Host().Position();
    hand = Object::New("hand");
    hand->Order = Layer::Over + 4;
    // Midway between the two and 2 above the higher one: (1, 5) and (3, 3) give (2, 1).
    hand->SetPosition({(one.x + other.x) / 2, std::min(one.y, other.y) - 2});  // the words stand below both
    Object* finger = Object::New("finger", hand);
    finger->Add<ObjHand>()->Set(HandType::Move);
    Tutorials::S().UI().ShowText(Terms::Translate("Drag one onto the other: a better one comes"), hand);
    // The time is shared by the sweeps, 6 seconds making three of 2. Both places are read anew at
    // each step, and the hand goes if either worker does.
    Tweens::Value(finger, 0, 1, shown / times,
                  Callback<float>(finger,
                                  [this, finger, first, second](float part) {
                                      if (!first || !second) return hand->Destroy();
                                      Vec2 from = first->Host().Position(), to = second->Host().Position();
                                      finger->SetPosition(from + (to - from) * part + Vec2{0, 0.8f});
                                  }))
        .Loops(times)
        .Ease(Ease::InOutSine);
    // What floats by, say a balloon, does not end it.
    for (float waited = 0, hidden = 0; waited < shown && hidden < 1; waited += 0.1f) {
        co_yield Seconds(0.1);
        // Counts unbroken cover: one glimpse of both sets it back to 0, and about a second without
        // one ends the showing.
        hidden = InSight(first) && InSight(second) ? 0 : hidden + 0.1f;
    }
    End(nullptr);
}

// The one whom the player holds waits on.
void HandMerge::End(Human* held) {
    // The worker in the player's hand is neither lowered nor sent on, as the drag now rules him;
    // the other one walks again.
    for (auto& worker : pair) {
        if (worker && worker.Get() != held && worker->Host().ActiveInScene()) {
            worker->Highlight.Enable(false);
            worker->Resume();
        }
        // Forgotten at once, so that a later End does not resume workers who have long been busy
        // elsewhere.
        worker = nullptr;
    }
    if (!hand) return;
    hand->Destroy();
    // During a lesson the text on the overlay belongs to that lesson and must stay.
    if (Tutorials::S().Current() == 0) Tutorials::S().UI().HideText();
}
