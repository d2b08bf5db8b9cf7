/*
 * Binds each of the two journey slots to its own records, currencies and lessons, so that callers
 * can work on a slot without asking which one it is. UniverseRecord::Own goes the other way, from
 * a record to its slot. End closes a journey by settling the board and handing the results to the
 * old record.
 */
#include "save/journeys/universe_slot.h"

#include "core/constant.h"
#include "core/lessons.h"
#include "save/datasave_manager.h"
#include "save/events/event_slot.h"
#include "save/journeys/leader_board_save.h"
#include "save/journeys/milestone_universe_save.h"
#include "save/journeys/race_event_save.h"
#include "save/journeys/tasks_universe_save.h"
#include "save/journeys/universe_save.h"
#include "save/machines_save.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"
#include "tables/database_manager.h"

// Inside this function the using line makes Universe name the currency, not the enum of themes.
const UniverseSlot& UniverseSlot::Of(GameModeUniverse slot) {
    using enum CurrencyType;
    DatasaveManager& records = *DataManager::Save;
    // Built on the first call and made of references, so DataManager::Save must be set by then and
    // its object must stay in place. The order of the entries matters, because the comparison
    // below serves as the index: Event2 gives 1, any other value 0.
    static const UniverseSlot slots[] = {
        {GameModeUniverse::Event1,
         GameMode::Universe,
         Universe,
         TicketMachine,
         LeafClover,
         records.EventLoop,
         records.universe,
         records.LeaderBoardNormal,
         records.MilestoneUniverseNormal,
         records.tasksUniverseNormal,
         records.frenzyMilestoneNormal,
         records.raceEventNormalSave,
         records.machineUniverse,
         records.OldUniverse,
         {Lesson::OpenSlots, Lesson::UniverseTasks, Lesson::SlotMachine, Lesson::LeafClover,
          Lesson::UniverseIcon, Lesson::UniverseRanks, Lesson::SpaceRace, Lesson::UniverseOffer}},
        {GameModeUniverse::Event2,
         GameMode::UniverseSpecial,
         UniverseSpecial,
         TicketMachine_UniverseSpecial,
         LeafClover_UniverseSpecial,
         records.EventLoopSpecial,
         records.universeSpecial,
         records.LeaderBoardSpecial,
         records.MilestoneUniverseSpecial,
         records.tasksUniverseSpecial,
         records.frenzyMilestoneSpecial,
         records.raceEventSpecialSave,
         records.machineUniverseSpecial,
         records.OldUniverseSpecial,
         {Lesson::OpenSlotsSpecial, Lesson::UniverseTasksSpecial, Lesson::SlotMachineSpecial,
          Lesson::LeafCloverSpecial, Lesson::UniverseIconSpecial, Lesson::UniverseRanksSpecial,
          Lesson::SpaceRaceSpecial, Lesson::UniverseOfferSpecial}}};
    return slots[slot == GameModeUniverse::Event2];
}
const UniverseSlot& UniverseSlot::Of(bool special) {
    return Of(special ? GameModeUniverse::Event2 : GameModeUniverse::Event1);
}
const UniverseSlot& UniverseSlot::Played() {
    return Of(Utils::GetGameMode() == GameMode::UniverseSpecial);
}
bool UniverseSlot::IsAway() {
    // Played returns the normal slot at home too, so code that counts only what happens on a
    // journey has to ask this as well, as TasksUniverseSave::Tracking does.
    return Constant::ModeUniverses.Has(DataManager::Save->Mode);
}

Universe UniverseSlot::Theme() const {
    return EventSlot::Of(Special()).Universe();
}
Universe UniverseSlot::OldTheme() const {
    return EventSlot::Of(Special()).OldUniverse;
}
RankDataSave& UniverseSlot::Rank() const {
    return DataManager::Save->User.Ranks[Id];
}
const LevelUniverseEntity& UniverseSlot::Level() const {
    return DataManager::Base->ZoneUniverse.LevelOf(Id);
}
const LevelUniverseEntity& UniverseSlot::LevelOld() const {
    return DataManager::Base->ZoneUniverse.LevelOld(Id);
}

void UniverseSlot::End() const {
    if (!Progress.IsInit) return;  // nobody has played there yet
    LeaderBoard.Init();            // nobody has looked at it in a house that was just opened
    LeaderBoard.Update(LeaderBoard.OldAllCurrency);
    Rank().SetMilestone(Milestones.Milestone);
    LeaderBoard.SetRank(false);
    // Override copies the users at this point, so the board is updated and ranked before it; later
    // changes would not reach the old record.
    Old.Override(LeaderBoard.Users);
    LeaderBoard.SetReceivedReward(false);
    EventSlot::Of(Special()).TargerUniverse();
}

const UniverseSlot& UniverseRecord::Own() const {
    // In a member function Slot() finds the virtual method, not the free function of that name,
    // which would give the slot being played.
    return UniverseSlot::Of(Slot());
}
