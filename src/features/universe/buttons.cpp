/*
 * Builds the HUD buttons around a restaurant in another world, and some of the badges on them. A
 * button passes its icon, place, condition and click action to UIButton as one set of settings;
 * those with changing content override Look, which runs the base Look first and then sets the
 * label from the journey's slot or from the race. Some also remember what the last Look saw, so
 * that only a change since then counts as news. OfferJourneyButtons ties the buttons to their keys
 * and, for three of them, to a badge.
 */
#include "features/universe/buttons.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "app/boot/main_game_manager.h"
#include "app/hud/ui_main_game.h"
#include "app/hud/ui_noti.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/universes.h"
#include "core/channels.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "features/universe/badges.h"
#include "features/universe/journey.h"
#include "features/universe/slot_machine.h"
#include "features/universe/ui_space_race.h"
#include "features/universe/ui_tasks_universe.h"
#include "platform/world/time.h"
#include "restaurant/floor/registries.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/leader_board_save.h"
#include "save/journeys/milestone_universe_save.h"
#include "save/journeys/race_event_save.h"
#include "save/journeys/tasks_universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/user_save.h"
#include "tables/datalive_manager.h"

namespace {
const std::vector<GameMode> Away{GameMode::Universe, GameMode::UniverseSpecial};
}  // namespace

// The player's place on the board, and word of each gift that is reached.
class UIButtonRank : public UIButton {
  public:
    UIButtonRank()
        : UIButton({.Icon = "🏆",
                    .Side = HudSide::Right,
                    .Rank = 2,
                    .Paint = Theme::Yellow,
                    .Modes = Away,
                    .Condition = FirstStationOpen,
                    .Looks = {EventID::MaxMilestoneUniverse, EventID::StartGameSuccess},
                    .Open = [] { MainGameScene::S()->Show<UIRewardsEvent>({{Slot().Special()}}); }}) {}
    void Look() override {
        UIButton::Look();
        if (!ActiveSelf()) return;
        // True only on the Look at which the board turns from closed to open. The exchange stores
        // the new value and returns the old one: with false stored and true in the save, the left
        // side is true and open is true by the time the right side reads it. The next Look gets
        // true back and skips the block. A board that was open before the button was made does not
        // count as a change.
        if (!std::exchange(open, Slot().LeaderBoard.OpenLeaderBoard) && open) {
            Journey::FollowRanks(Slot());
            Host().Get<UINoti>()->UpdateNoti();
        }
        // The place counts from zero, so the first of the board reads 1.
        SetLabel(open ? Words(std::to_string(LeaderBoardSave::PlaceIn(Slot().LeaderBoard.Users) + 1))
                      : Words("–"));
        const int now = Journey::Reached(Slot().Level(), Slot().Milestones.Milestone);
        // At the first Look there is nothing to compare with, so milestones reached earlier are
        // not announced. A count that falls is stored as well, and the next rise is news again.
        if (reached && now > *reached) told = Time::Real();
        reached = now;
    }
    void Draw(Painter& painter) override {
        UIButton::Draw(painter);
        // The bubble stays for TimeToolTip seconds of real time after the last new milestone.
        if (!reached || Time::Real() > told + DataManager::Live->GameConfig.TimeToolTip) return;
        const std::string text = Terms::Translate("Another gift is yours!");
        const TextStyle style{.Size = 36};
        const float wide = Painter::Measure(text, style).x + 56;
        // Keeps the right edge of the bubble 78 to the left of the button's centre, however long
        // the translation is. A text 300 wide gives a box of 356 centred at -256, which spans -434
        // to -78.
        const Vec2 at{-78 - wide / 2, 0};
        painter.Fill(at,
                     Theme::SmallShadow(Shape::Box({wide, 76}, 38, Theme::Panel)).WithBorder(4, Theme::Line));
        painter.Write(text, at, style);
    }

  private:
    bool open = Slot().LeaderBoard.OpenLeaderBoard;  // the board
    std::optional<int> reached;
    // Far enough in the past that no bubble shows before the first new milestone, as long as
    // TimeToolTip stays below 100.
    double told = -100;
};

class UIButtonTask : public UIButton {
  public:
    UIButtonTask()
        : UIButton({.Icon = "📋",
                    .Side = HudSide::Right,
                    .Rank = 1,
                    .Paint = Theme::Blue,
                    .Modes = Away,
                    .Hands = {Slot().Lessons.OpenSlots},
                    .Says = "Do tasks, and win tickets for the slot machine!",
                    .Teach = [] { return std::ranges::any_of(Slot().Tasks.top, &JourneyTasks::IsDone); },
                    .Condition = FirstStationOpen,
                    .Looks = {EventID::TrackingTaskUniverse, evtUpgradeMachine, evtOpenDish},
                    .Open = [] { MainGameScene::S()->Show<UITasksUniverse>(); }}) {}
    void Look() override {
        UIButton::Look();
        // Asks for the world and not for ActiveSelf, so a Look at a hidden button still follows
        // the tasks.
        if (!UniverseSlot::IsAway()) return;
        // Rounded, because a share such as 0.29 times 100 comes out just below 29 and would be cut
        // to 28. Without a race the label is emptied.
        SetLabel(SpaceRace::Runs()
                     ? Format("+{0}%", {std::lround(DataManager::Live->GameConfig.SaleProfitTask * 100)})
                     : "");
        // Compares the tasks themselves and not their number: if task 4 was done before and now
        // only task 7 is, both lists have one entry, yet 7 is missing from the old one and the
        // toast shows.
        std::vector<int> now;
        std::ranges::copy_if(Slot().Tasks.top, std::back_inserter(now), &JourneyTasks::IsDone);
        // What was done before this restaurant opened is no news.
        if (done && std::ranges::any_of(now, [&](int task) { return !std::ranges::count(*done, task); }))
            MainGameScene::S()->Toast->ShowTaskEvent();
        done = std::move(now);
    }

  private:
    std::optional<std::vector<int>> done;
};
class UINotiTaskUniverse : public UINoti {
  public:
    UINotiTaskUniverse()
        : UINoti(
              [] {
                  return UniverseSlot::IsAway() &&
                         std::ranges::any_of(Slot().Tasks.top, &JourneyTasks::IsDone);
              },
              {EventID::TrackingTaskUniverse, evtLootRewardUniverse, evtUpgradeMachine, evtOpenDish}) {}
};

class UIButtonSlotMachine : public UIButton {
  public:
    UIButtonSlotMachine()
        : UIButton({.Icon = "🎰",
                    .Side = HudSide::Right,
                    .Rank = 2,
                    .Paint = Theme::Plum,
                    .Modes = Away,
                    .Condition = [] { return Tutorials::S().IsComplete(Slot().Lessons.Tasks); },
                    .Open = [] { MainGameScene::S()->Show<UISlotMachine>(); }}) {}
};
class UINotiCurrencyMachine : public UINoti {
  public:
    UINotiCurrencyMachine() : UINoti(&SlotMachine::CanPull, {EventID::ChangeCurrency}) {}
};

namespace {
// Settings shared by both race buttons. They have the same side and rank, which works because one
// condition needs a running race and the other needs that none runs. Only function pointers are
// taken, so the lambdas passed in can't capture anything.
HudButton RaceButton(bool (*condition)(), void (*open)()) {
    return {.Icon = "🛸",
            .Side = HudSide::Right,
            .Rank = 3,
            .Paint = Theme::Red,
            .Modes = Away,
            .Condition = condition,
            .Looks = {SpaceRace::evtStartRaceEvent},
            .Open = [open] {
                if (!SpaceRace::CheckEndLeaderBoardRaceEvent()) open();  // the race may just have ended
            }};
}
}  // namespace

// The player's place, while the race runs.
class UIButtonRareEvent : public UIButton {
  public:
    UIButtonRareEvent()
        : UIButton(RaceButton(&SpaceRace::Runs, [] { MainGameScene::S()->Show<UISpaceShipRace>({}); })) {}
    void Look() override {
        UIButton::Look();
        if (!ActiveSelf()) return;
        RaceEventSave& race = Slot().Race;
        // The rank has to be brought up to date before the label reads it. With no racers there is
        // no front entry, and the label stays as it was.
        race.UpdateRank();
        if (!race.UserRaceEvents.empty())
            SetLabel(Format("#{0} {1}", {race.UserRaceEvents.front().Rank + 1,
                                         MathExtension::ShowTime(race.TimeCoolDown())}));
    }
};

// Invites to the race, and shows how it has ended.
class UIButtonTaskAmplifier : public UIButton {
  public:
    UIButtonTaskAmplifier()
        : UIButton(
              RaceButton([] { return !SpaceRace::Runs() && (SpaceRace::IsDue() || SpaceRace::Offered()); },
                         [] { MainGameScene::S()->Show<UITaskSpaceShipRace>(); })) {}
    void Look() override {
        UIButton::Look();
        // With a window open the check is left to a later Look, so the end of the race does not
        // come up over it.
        if (ActiveSelf() && MainGameScene::S()->Open().empty()) SpaceRace::CheckEndLeaderBoardRaceEvent();
    }

  private:
    void OnCreate() override {
        UIButton::OnCreate();
        // The invitation hangs on the space race lesson of the slot that is current when the
        // button is created. The routine is bound to this button and runs on real time.
        Tutorials::S().RegisterInit(Slot().Lessons.SpaceRace, Callback<>(this, [this] {
                                        Routines::StartFor(this, Invite(), Segment::Real);
                                    }));
    }
    // The new station that brings the race has its confetti first.
    Routine Invite() {
        co_yield Seconds(3);
        // After the pause it still waits until the scene is clear.
        MainGameScene::S()->WhenClear(Callback<>(this, &SpaceRace::CheckTaskAmplifier));
    }
};

// The one button here without a condition of its own: the game mode alone decides.
class UIButtonExit : public UIButton {
  public:
    UIButtonExit()
        : UIButton({.Icon = "🏠",
                    .Side = HudSide::Left,
                    .Rank = 1,
                    .Paint = Theme::Green,
                    .Modes = Away,
                    .Open = [] { MainGameManager::S()->ExitUniverse(); }}) {}
};

void OfferJourneyButtons() {
    UIMainGame::Offer<UIButtonExit>("btnExit");
    UIMainGame::Offer<UIButtonRank, UINotiRankUniverse>("btnRank");
    UIMainGame::Offer<UIButtonTask, UINotiTaskUniverse>("btnTask");
    UIMainGame::Offer<UIButtonSlotMachine, UINotiCurrencyMachine>("btnSlotMachine");
    // The invitation and the running race have separate keys, since they are two buttons that take
    // turns.
    UIMainGame::Offer<UIButtonTaskAmplifier>("btnRace");
    UIMainGame::Offer<UIButtonRareEvent>("btnRaceRank");
}
