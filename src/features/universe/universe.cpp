/*
 * Ties the journeys to other worlds into the main game. OfferUniverses registers the icons, the
 * parts added to the main scene, the checks made at its start and the windows. A finished journey
 * is paid through CheckEndSeason, which the icon's tap, the once-a-second watch and the SeasonEnd
 * step share. While the player is away, Begin prepares the board and the tasks when the game has
 * started, station upgrades may open the board, and the watch leads home when time runs out.
 */
#include "features/universe/universe.h"

#include "app/boot/main_game_manager.h"
#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "core/constant.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "features/universe/badges.h"
#include "features/universe/buttons.h"
#include "features/universe/earth_fly.h"
#include "features/universe/journey.h"
#include "features/universe/ui_event_universe.h"
#include "features/universe/ui_loading_universe.h"
#include "features/universe/ui_rewards_event.h"
#include "features/universe/ui_slot_machine.h"
#include "features/universe/ui_space_race.h"
#include "features/universe/ui_tasks_universe.h"
#include "features/universe/ui_universe_levels.h"
#include "restaurant/floor/records.h"
#include "restaurant/floor/registries.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/leader_board_save.h"
#include "save/journeys/tasks_universe_save.h"
#include "save/journeys/universe_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
// A journey that is over leads home, and is paid there.
bool CheckEndSeason(MainGameScene& scene) {
    if (DataManager::Save->Mode != GameMode::Normal) return false;
    // The ordinary slot comes before the special one. The first journey with something to pay
    // opens its window and ends the loop, so two such windows never open in one call; the other
    // slot waits for a later check.
    for (bool special : {false, true}) {
        const UniverseSlot& slot = UniverseSlot::Of(special);
        if (!Journey::IsDue(slot)) continue;
        slot.LeaderBoard.SetRank(true);  // the next board may have been looked at since
        // With nothing to hand out no window opens: the claim is made here, and the other slot
        // still gets its turn.
        if (Journey::Rewards(slot, JourneyState::End).empty()) {
            Journey::Claim(slot, JourneyState::End);
            continue;
        }
        scene.Show<UIEventUniverse>({{special}, JourneyState::End});
        return true;
    }
    return false;
}

// The journey's icon on the main screen. A tap marks the icon's lesson first, so it counts even
// when the pay window takes over, and then opens either that window or the view that belongs to
// the slot's theme.
class UIIconEventUniverse : public UIIconEventItem {
  public:
    void OpenSuccess() override {
        const UniverseSlot& slot = UniverseSlot::Of(EventSpecial);
        Tutorials::S().Mark(slot.Lessons.Icon);
        if (CheckEndSeason(*MainGameScene::S())) return;  // the pay clears the next journey's purse
        if (slot.Theme() == Universe::Noel_New)           // Santa's village has a map of its own
            MainGameScene::S()->Show<UISantaFactory>({EventSpecial});
        else
            MainGameScene::S()->Show<UIEventUniverse>({{EventSpecial}});
    }
};

// Looks once a second whether it is time to go home.
class JourneyWatch : public Component {
  protected:
    void OnCreate() override { tick.RegisterTick(); }

  private:
    void Tick() {
        const UniverseSlot& slot = UniverseSlot::Played();
        if (!UniverseSlot::IsAway()) {
            // At home the pay window must not interrupt: it waits until no view is open, no lesson
            // is current and the first station is open. If one of these fails, the next tick asks
            // again.
            if (MainGameScene::S()->Open().empty() && Tutorials::S().Current() == 0 && FirstStationOpen())
                CheckEndSeason(*MainGameScene::S());
        } else if (slot.Event.CurrentEventRemainingTime() <= TimeSpan{} || slot.Theme() == Universe::None) {
            // Open views are closed before the world changes. The tick is removed only when
            // LoadNormal reports success; otherwise the way home is tried again a second later.
            MainGameScene::S()->HideView();
            if (MainGameManager::S()->LoadNormal()) tick.RemoveTick();
        } else {
            // The others on the board earn as the player does, also while the player is away.
            slot.LeaderBoard.OldAllCurrency = Registry::Machines.AllCurrency();
        }
    }
    TickData tick{TimerType::RealtimeUpdate, 1, {this, &JourneyWatch::Tick}};
};

// The board opens with the first station that has come some way.
void OpenLeaderBoard(const MachineData& station) {
    // Called for station upgrades. A board that is already open is left alone, so later upgrades
    // don't call Init on it here; a station exactly at the TutorialUniverse level is enough to
    // open it.
    LeaderBoardSave& board = Slot().LeaderBoard;
    if (!UniverseSlot::IsAway() || board.OpenLeaderBoard ||
        station.Level < DataManager::Live->GameConfig.TutorialUniverse)
        return;
    board.Init();
    board.SetLeaderBoard(true);
}

// Runs at StartGameSuccess and does nothing at home. Ranks are followed here only if the board was
// opened earlier, and the tasks are saved last so that the record holds what Init and Upgrade made
// of them.
void Begin() {
    if (!UniverseSlot::IsAway()) return;
    Slot().LeaderBoard.Init();
    if (Slot().LeaderBoard.OpenLeaderBoard) Journey::FollowRanks(Slot());
    TasksUniverseSave& tasks = Slot().Tasks;
    tasks.Init();
    tasks.Upgrade();
    tasks.Save();
}
}  // namespace

void OfferUniverses() {
    // Each event in the table gets an icon of the same class; which slot an icon stands for is
    // read later from its EventSpecial.
    for (const auto& [event, world] : Constant::Event2Universe)
        OfferEvent<UIIconEventUniverse, UINotiWellComeUniverse>(event);
    // The listeners name the scene as their owner, though the functions they call are free ones.
    MainGameScene::OfferPart([](MainGameScene& scene) {
        scene.Host().Add<JourneyWatch>();
        RegisterListener<EventID::StartGameSuccess>({&scene, &Begin});
        evtUpgradeMachine.AddListener({&scene, &OpenLeaderBoard});
    });
    MainGameScene::OfferPart(&SpawnEarthFly);
    // The welcome needs both: the player is away, and the journey's progress still has IsWellcome
    // set.
    MainGameScene::OfferStart(MainGameScene::Start::Welcome, [](MainGameScene& scene) {
        if (UniverseSlot::IsAway() && UniverseSlot::Played().Progress.IsWellcome)
            scene.Show<UIWelcomeUniverse>({UniverseSlot::Played().Special()});
    });
    MainGameScene::OfferStart(MainGameScene::Start::RaceEnd,
                              [](MainGameScene&) { SpaceRace::CheckEndLeaderBoardRaceEvent(); });
    MainGameScene::OfferStart(MainGameScene::Start::RaceTask,
                              [](MainGameScene&) { SpaceRace::CheckTaskAmplifier(); });
    // The same check as the watch makes, but as a step of the scene's start. Its result is dropped
    // because no later step here depends on it.
    MainGameScene::OfferStart(MainGameScene::Start::SeasonEnd,
                              [](MainGameScene& scene) { CheckEndSeason(scene); });
    OfferJourneyButtons();
    OfferWays();
    MainGameScene::Offer<UIEventUniverseNormal, UIEventUniverseSpecial, UIRewardsEventSpecial,
                         UIWelcomeUniverseSpecial, UIInfoRewardUniverse, UIRenovateUniverse, UISantaFactory,
                         UISlotMachine, UIRewardsTip, UINoEnoughTicket, UIFrenzyMilestone, UIInforCoinFrenzy,
                         UITasksUniverse, UITaskComplete, UITaskSpaceShipRace, UIWelcomeRaceEvent,
                         UISpaceShipRace, UIEndSpaceShip>();
}
