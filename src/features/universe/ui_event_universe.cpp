/*
 * Shows one journey in the state it was asked for, and pays it when it is over or a level is done.
 * Show brings the board and the player's place up to date before the view opens; Fill then sets
 * texts, prizes and buttons from that state. Claim resets the state to Running as it pays, which
 * keeps a second call from paying again.
 */
#include "features/universe/ui_event_universe.h"

#include "app/boot/main_game_manager.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "features/universe/journey.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/leader_board_save.h"
#include "save/journeys/universe_save.h"
#include "save/purse/user_save.h"
#include "tables/player_view.h"

namespace {
std::vector<LootData> Sorted(const std::vector<LootData>& rewards) {
    std::vector<LootData> sorted;
    // The sort yields positions, not rewards, so the list is rebuilt in that order.
    for (size_t at : Utils::SortRarityLootDatas(rewards)) sorted.push_back(rewards[at]);
    return sorted;
}
}  // namespace

void UIEventUniverse::Show() {
    LeaderBoardSave& board = Slot().LeaderBoard;
    if (Asked.State == JourneyState::Running) {
        board.Init();
        board.SetNotiLeaderBoard();
        board.Save();
    }
    // A journey that has ended keeps the place it ended with.
    if (!EndEvent())
        Journey::FollowRanks(Slot());  // the place of now, not that of the last look at the board
    UIView::Show();
}

void UIEventUniverse::Fill() {
    const bool running = Asked.State == JourneyState::Running, away = UniverseSlot::IsAway();
    SetBannerAndTitle();
    txtTime->Phrase = "Event end in:";
    SetTime(running ? Slot().Event.Ends() : DateTime{});
    txtRewards->SetTerm(running ? "You can win" : "You have won");
    rewards->Set(Sorted(Journey::Rewards(Slot(), Asked.State)));
    SetRewardsLeaderBoard();
    // The three conditions exclude each other, so exactly one of these buttons shows.
    btnEnter->SetActive(running && !away);
    btnHome->SetActive(running && away);
    btnClaim->SetActive(!running);
}

void UIEventUniverse::SetBannerAndTitle() {
    // After the end the slot's old theme and level name the journey; otherwise the present ones
    // do.
    const Universe world = EndEvent() ? Slot().OldTheme() : Slot().Theme();
    const int level = EndEvent() ? Slot().Old.Level : Slot().Progress.Level;
    txtTitle->SetTerm(Format("Title {0}_{1}", {EnumName(world), level}));
    banner->Set({ZoneOfWorld(world), level});
}

// While the journey runs, what the player's place would bring now; later that place, whose prize is among the
// rewards.
void UIEventUniverse::SetRewardsLeaderBoard() {
    const bool running = Asked.State == JourneyState::Running;
    // Places count from 0, so 0 reads as rank 1. Without a prize row the texts say that there is
    // no ranking.
    const int place = Slot().Rank().Rank;
    const LeaderBoardEntity* row = Journey::Prize(Slot(), Asked.State);
    txtRank->SetActive(!running);
    txtRank->Set(row ? Terms::Translate("Rank {0}", {place + 1}) : Terms::Translate("No Ranking"));
    txtPrize->SetActive(running);
    txtPrize->Set(row ? Terms::Translate("Prize for place {0}", {place + 1})
                      : Terms::Translate("No Ranking"));
    prize->SetActive(running);
    prize->Set(row ? row->Rewards : std::vector<LootData>{});
}

void UIEventUniverse::Enter() {
    MainGameManager::S()->LoadUniverse(Asked.Special);
}
void UIEventUniverse::Exit() {
    MainGameManager::S()->ExitUniverse();
}
void UIEventUniverse::OpenLeaderBoard() {
    MainGameScene::S()->Show<UIRewardsEvent>({{Asked.Special}, EndEvent(), {this, &UIEventUniverse::Claim}});
}

// Also called when the board closes: while the journey runs, the player's place may have changed there.
void UIEventUniverse::Claim() {
    if (Asked.State == JourneyState::Running) return Fill();
    // The state is swapped before anything is paid or closed; a later Hide then just closes the
    // window.
    const JourneyState state = std::exchange(Asked.State, JourneyState::Running);
    const std::vector<LootData> won = Loot::Bought(Journey::Claim(Slot(), state));
    // Calls the base directly, because this class's own Hide can lead back here.
    UIView::Hide();
    if (!won.empty()) MainGameScene::S()->Show<UILoot>({won});
    if (state == JourneyState::NextLevel) evtClaimLeaderBoard.Raise();
}

// A journey that is over is paid however the window closes.
void UIEventUniverse::Hide() {
    EndEvent() ? Claim() : UIView::Hide();
}
