/*
 * Keeps the list of lessons that count as seen. Fix derives from the map and the event records
 * what the player must know by now and adds it; the Clear and Next methods take lessons out again,
 * so that they can run anew. Both ways go through Add and Forget, which do not save; ClearUniverse
 * and ClearUniverseSpecial save themselves.
 */
#include "save/tutorial_save.h"

#include <algorithm>

#include "core/lessons.h"
#include "core/record.h"
#include "save/datasave_manager.h"
#include "save/events/event_dig_save.h"
#include "save/events/event_save.h"
#include "save/events/remote_config_save.h"
#include "save/events/rookie_save.h"
#include "save/map_save.h"

RECORD(TutorialSave)

void TutorialSave::Add(std::initializer_list<int> tutorials) {
    // A lesson that is already listed keeps its place, so adding it again does no harm.
    for (int tut : tutorials)
        if (!std::ranges::count(Complete, tut)) Complete.push_back(tut);
}
void TutorialSave::Forget(std::initializer_list<int> tutorials) {
    std::erase_if(Complete, [&](int tut) { return std::ranges::count(tutorials, tut) > 0; });
}

void TutorialSave::Fix() {
    CurTut = CurStep = 0;
    // Noted before the lists below are added, so that the end of Fix can tell whether Rookie came
    // in just now.
    const bool rookie = std::ranges::count(Complete, Lesson::Rookie) > 0;
    const int zone = DataManager::Save->Map.Zone, level = DataManager::Save->Map.Level;
    Add({Lesson::FirstStaff, Lesson::HiredBox, Lesson::Merge});
    // The steps in the first zone build on each other: at level 2 the lists for 1 and 2 are both
    // added, at level 0 neither.
    if (zone == 0) {
        if (level >= 1)
            Add({Lesson::OpenStation, Lesson::RaiseStation, Lesson::BuyUpgrade, Lesson::RenovateA,
                 Lesson::Boost, Lesson::GiftBox, Lesson::Tasks, Lesson::RenovateB, Lesson::Renovate});
        if (level >= 2) Add({Lesson::Tip, Lesson::Hire, Lesson::Rexmond, Lesson::Rookie, Lesson::Hats});
        if (level >= 3)
            Add({Lesson::Chest, Lesson::Collection, Lesson::Shop, Lesson::LeaveShop, Lesson::Miner,
                 Lesson::AdGifts, Lesson::Settings, Lesson::StarterPack, Lesson::MinerComes, Lesson::Events});
        if (level >= 4)
            Add({Lesson::Recruit, Lesson::RecruitChest, Lesson::UseRecruit, Lesson::Skill, Lesson::GrowthPack,
                 Lesson::EventsSpecial});
        if (level >= 5) Add({Lesson::Helper, Lesson::UseHelper});
    } else {
        // In later zones all the lists below count at once. MergeBoard alone waits: in zone 1 it
        // is added from level 1 on, in zone 2 and beyond at any level.
        if (zone == 1 && level >= 1) Add({Lesson::MergeBoard});
        Add({Lesson::OpenStation, Lesson::RaiseStation, Lesson::BuyUpgrade, Lesson::RenovateA,
             Lesson::RenovateB, Lesson::Renovate, Lesson::Boost, Lesson::GiftBox, Lesson::Tasks});
        Add({Lesson::FirstStaff, Lesson::Hire, Lesson::HiredBox, Lesson::Merge, Lesson::Tip, Lesson::Rexmond,
             Lesson::Miner, Lesson::Hats});
        Add({Lesson::Chest, Lesson::Collection, Lesson::Shop, Lesson::LeaveShop, Lesson::Recruit,
             Lesson::RecruitChest, Lesson::UseRecruit, Lesson::Skill, Lesson::Helper, Lesson::UseHelper});
        Add({Lesson::Rookie, Lesson::AdGifts, Lesson::Settings, Lesson::StarterPack, Lesson::MinerComes,
             Lesson::Events, Lesson::EventsSpecial, Lesson::GrowthPack});
        Add({6, 111});  // stored by others, and never asked for here
        if (zone >= 2) Add({Lesson::MergeBoard});
    }
    FixTutorialEventPoint();
    // Opens the rookie event just when this run added the lesson, such as on reaching level 2 of
    // the first zone. The next Fix finds it listed and does not open it again.
    if (!rookie && std::ranges::count(Complete, Lesson::Rookie)) DataManager::Save->Rookie.Open();
}

// Who has taken the first gift of a ladder, or dug once, knows how it is done.
void TutorialSave::FixTutorialEventPoint() {
    const DatasaveManager& records = *DataManager::Save;
    // Index 0 is the first gift; steps without taking it are not enough.
    const auto knows = [](const MilestoneEventSave& event) {
        return event.Steps() > 0 && event.IsReceived(0);
    };
    if (knows(records.HollyJolly)) Add({Lesson::HollyJolly});
    const auto mark = [&](EventType type, const MilestoneEventSave& event, const MiniGamePointSave& board) {
        // An event that is not enabled adds no lessons, whatever its record holds.
        if (!records.RemoteConfig.CheckEnableEvent(type)) return;
        const EventLessons& lessons = EventSlot::Of(type).Lessons;
        if (knows(event)) Add({lessons.Points});
        // One open plot is enough; Add drops the repeats from further ones.
        for (const auto& [id, plot] : board.Dictionary)
            if (plot.Type == LandPlotType::Open) Add({lessons.Digging});
    };
    mark(EventType::Easter, records.Easter, records.MiniGameEaster);
    mark(EventType::HelloSummer, records.HelloSummer, records.MiniGameHelloSummer);
}

void TutorialSave::NextMap() {
    // Fix reads zone and level from the Map record, so the lessons of the map just finished count
    // only once that record has moved on. It also ends the running tutorial.
    Fix();
}

void TutorialSave::NextUniverse() {
    Forget({Lesson::UniverseOffer, Lesson::UniverseIcon, Lesson::UniverseRanks, Lesson::UniverseOpen,
            Lesson::SpaceRace});
}
void TutorialSave::ClearUniverse() {
    // These last for the whole event, while those in NextUniverse begin again with each map, so a
    // new event has to drop both.
    Forget({Lesson::OpenSlots, Lesson::UniverseTasks, Lesson::SlotMachine, Lesson::LeafClover,
            Lesson::HollyJolly});
    NextUniverse();
    Save();
}
void TutorialSave::NextUniverseSpecial() {
    Forget({Lesson::UniverseOfferSpecial, Lesson::UniverseIconSpecial, Lesson::UniverseRanksSpecial,
            Lesson::UniverseOpenSpecial, Lesson::SpaceRaceSpecial});
}
void TutorialSave::ClearUniverseSpecial() {
    // HollyJolly is on both lists, so a new event of either kind brings it back.
    Forget({Lesson::OpenSlotsSpecial, Lesson::UniverseTasksSpecial, Lesson::SlotMachineSpecial,
            Lesson::LeafCloverSpecial, Lesson::HollyJolly});
    NextUniverseSpecial();
    Save();
}

void TutorialSave::ClearTutMiniGamePoint(bool eventSpecial) {
    const EventLessons& lessons = EventSlot::Of(eventSpecial).Lessons;
    // Fix would add Points and Digging again while the event's record still shows a first gift
    // taken or an open plot.
    Forget({lessons.Points, lessons.Digging, lessons.Finds});
}
