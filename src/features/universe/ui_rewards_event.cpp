/*
 * Shows what a journey's event pays, on two pages: gifts for coins earned and the ranking of the
 * board. The request says which slot is meant and whether its event is over; small helpers turn
 * that into the level, world and coin, so that the pages need not care whether they show the
 * running event or the last one. The window sets up the board, then fills the page whose tab is
 * chosen. While it is open, changes of currency go straight to the milestone page, which rebuilds
 * its rows when another step is reached.
 */
#include "features/universe/ui_rewards_event.h"

#include <algorithm>

#include "app/blocks/ui_item.h"
#include "app/screens/main_game_scene.h"
#include "art/pen.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/resource_manager.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/leader_board_save.h"
#include "save/journeys/milestone_universe_save.h"
#include "save/journeys/universe_save.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"
#include "tables/datalive_manager.h"

namespace {
enum TabEventRewards { Milestone, LeaderBoard };

const UniverseSlot& SlotOf(const Request<UIRewardsEvent>& asked) {
    return UniverseSlot::Of(asked.Special);
}
// An ended event must be shown with the level it was played on, since the slot may have moved on
// to another. Mixing old coins with the present level would give wrong steps and prizes.
const LevelUniverseEntity& LevelOf(const Request<UIRewardsEvent>& asked) {
    return asked.End ? SlotOf(asked).LevelOld() : SlotOf(asked).Level();
}
Universe WorldOf(const Request<UIRewardsEvent>& asked) {
    return asked.End ? SlotOf(asked).OldTheme() : SlotOf(asked).Theme();
}
const Sprite* CoinOf(const Request<UIRewardsEvent>& asked) {
    return ResourceManager::LoadSprite("Currency", Utils::GetUniverseCurrency(WorldOf(asked)));
}

// The plate of a row, with a disc at its left.
void DrawPlate(Painter& painter, Vec2 size, const Paint& disc, const std::string& number, bool bright) {
    Pen pen(painter);
    if (bright) {
        painter.Fill(size / 2, Theme::SmallShadow(Shape::Box(size, 32, disc.Bottom)));
        pen.Box(4, 4, size.x - 8, size.y - 8, {Color::Hex(0xFFFBEA), Color::Hex(0xFFE9A0)}, 28);
    } else {
        painter.Fill(size / 2, Shape::Box(size, 32, Theme::White).WithBorder(4, Theme::Line));
    }
    const Vec2 at{62, size.y / 2};
    painter.Fill(at + Vec2{0, 4}, Shape::Ellipse({74, 74}, disc.Lip));
    painter.Fill(at, Pen::Round(74, {disc.Top, disc.Bottom}).WithBorder(4, Theme::White));
    // Three digits would not fit the disc at full size: place 100 is written at 30, place 99 at
    // 40.
    const float high = number.size() > 2 ? 30 : 40;
    painter.Write(number, at, disc == Theme::Cream ? TextStyle{.Size = high} : Theme::OnPaint(disc, high, 3));
}

// Rewards from the right edge, the last one first.
float DrawGifts(Painter& painter, const std::vector<LootData>& gifts, Vec2 right) {
    // Works leftwards, so the last gift stands at the edge and the list still reads in order. If
    // an amount is 60 wide and ends at 500, its picture is centred at 404 and the next amount ends
    // at 350. The returned x tells the caller where free room for text ends.
    for (auto gift = gifts.rbegin(); gift != gifts.rend(); ++gift) {
        const std::string amount = AmountOf(*gift);
        const TextStyle style{.Size = 36, .Across = Align::Right};
        painter.Write(amount, right, style);
        right.x -= Painter::Measure(amount, style).x + 36;
        DrawReward(painter, *gift, right, 58);
        right.x -= 54;
    }
    return right.x;
}
}  // namespace

void UIItemMilestoneRewardsEvent::Creating() {
    Cell::Creating();
    TakeTouches();
}
void UIItemMilestoneRewardsEvent::Tapped(Vec2) {
    ShowInfoEntityReward(row.Step->Reward);
}
std::string UIItemMilestoneRewardsEvent::Says() const {
    return row.Step ? std::to_string(row.Step->Id + 1) : "";
}

void UIItemMilestoneRewardsEvent::Draw(Painter& painter) {
    // A cell holds an empty row until Set is called, and then there is no step to read.
    if (!row.Step) return;
    const Vec2 size = Host().Size;
    const bool reached = row.Reached >= row.Step->Milestone;
    Painter::Scope corner(painter, size / -2);
    DrawPlate(painter, size, reached ? Theme::Green : Theme::Grey, std::to_string(row.Step->Id + 1), reached);
    row.Coin->Draw(painter, {148, size.y / 2}, 52);
    painter.Write(MathExtension::Show(row.Step->Milestone), {186, size.y / 2},
                  {.Size = 42, .Across = Align::Left});
    // A reached row keeps room for its tick: that is 52 wide around size.x - 48, so it begins at
    // size.x - 74, and the gifts end before it at size.x - 92.
    DrawGifts(painter, {row.Step->Reward}, {size.x - (reached ? 92 : 32), size.y / 2});
    if (reached) Theme::DrawDone(painter, {size.x - 48, size.y / 2}, 52);
}

std::string UIRankItemNormal::Says() const {
    return std::to_string(row.Place + 1) + " " + row.Name;
}

void UIRankItemNormal::Draw(Painter& painter) {
    if (!row.Coin) return;
    const std::array medals{Theme::Gold, Theme::Grey, Theme::Orange};
    const Vec2 size = Host().Size;
    const auto place = static_cast<size_t>(row.Place);
    Painter::Scope corner(painter, size / -2);
    // The first three places take their medal colour even if the row is the player's own; blue
    // marks the player from the fourth place on. The bright plate is separate: it goes to the
    // player's row and to the first place.
    DrawPlate(painter, size,
              place < medals.size() ? medals[place]
              : row.Own             ? Theme::Blue
                                    : Theme::Cream,
              std::to_string(row.Place + 1), row.Own || place == 0);
    if (place == 0) painter.Glyph("👑", {62, 6}, 52);
    // Without a prize the name may run on to the right edge. It starts at 118, so a width of right
    // - 130 leaves a gap of 12 before the gifts.
    const float right =
        row.Prize ? DrawGifts(painter, row.Prize->Rewards, {size.x - 28, size.y / 2}) : size.x;
    Theme::WriteFitted(painter, row.Name, {118, size.y / 2 - 22}, {.Size = 38, .Across = Align::Left},
                       right - 130);
    row.Coin->Draw(painter, {136, size.y / 2 + 26}, 36);
    painter.Write(MathExtension::Show(row.Coins), {162, size.y / 2 + 26},
                  {.Size = 34, .Ink = Theme::SoftInk, .Across = Align::Left});
}

// --- The pages.

void UIMilestone::Set(const Request<UIRewardsEvent>& newAsked) {
    asked = newAsked;
    // No count of reached steps equals -1, so SetProgress sees a change and builds the rows, even
    // when the new request has as many steps reached as the one before.
    reached = -1;
    SetProgress();
    // Puts the last reached step in view: with 3 reached that is index 2. With none reached, the
    // max keeps the index at 0.
    milestones->ScrollToItem(std::max(reached - 1, 0));
}

// Coins come all the time: new rows at each of them would cut taps off.
void UIMilestone::SetProgress() {
    const auto& steps = LevelOf(asked).Milestone;
    const double coins = asked.End ? SlotOf(asked).Rank().Milestone : SlotOf(asked).Milestones.Milestone;
    const MilestoneUniverseEntity* next = nullptr;
    // Takes the first step above the coins, which is the nearest one as long as the table is in
    // rising order. With steps at 100 and 500 and 250 coins, next is the 500 step and the bar
    // stands at 0.5. Coins equal to a milestone count as reached.
    for (const auto& [id, step] : steps)
        if (!next && coins < step.Milestone) next = &step;
    if (const int now = Journey::Reached(LevelOf(asked), coins); std::exchange(reached, now) != now)
        UpdadeUI(coins);
    progress->Set(next ? static_cast<float>(coins / next->Milestone) : 1);
    progress->SetText(next ? MathExtension::Show(coins) + "/" + MathExtension::Show(next->Milestone) : "");
    progress->SetLabel(Words::Term(next ? "Next gift" : "All gifts are yours!"));
    progress->SetRemark(Format("{0}/{1}", {reached, steps.Count()}));
}

void UIMilestone::UpdadeUI(double coins) {
    std::vector<JourneyMilestone> rows;
    // Rows keep pointers to the steps, not copies, so the level's table has to outlive the list.
    for (const auto& [id, step] : LevelOf(asked).Milestone) rows.push_back({&step, coins, CoinOf(asked)});
    milestones->Set(std::move(rows));
}

// The others on the board go on earning while the player looks.
void UILeaderBoardNormal::UpdateRank(const Request<UIRewardsEvent>& asked) {
    const UniverseSlot& slot = SlotOf(asked);
    // The others' coins move on before the list is read, so that the order below is up to date. A
    // board that has ended stays as it was stored.
    if (!asked.End) Journey::FollowRanks(slot);
    const bool open = asked.End ? slot.Old.OpenLeaderBoard : slot.LeaderBoard.OpenLeaderBoard;
    const std::vector<UserFarmSave>& users = asked.End ? slot.Old.Users : slot.LeaderBoard.Users;
    std::vector<JourneyRank> rows;
    // Order gives indexes into users, best first, and index 0 of users is the player. An order of
    // 2, 0, 1 puts the player at place 1, which the row writes as 2.
    for (int user : LeaderBoardSave::Order(users)) {
        const UserFarmSave& who = users[static_cast<size_t>(user)];
        const auto place = static_cast<int>(rows.size());
        rows.push_back(
            {who.Name, place, who.Coin, user == 0, CoinOf(asked), Journey::PrizeOf(LevelOf(asked), place)});
        // The player's own row is set here because the list is moved away further down.
        if (user == 0) own->Set(rows.back());
    }
    txtLock->SetActive(!open);
    Element("imgLock")->SetActive(!open);
    txtLock->Set(
        Terms::Translate("Condition Unlock Leaderboard", {DataManager::Live->GameConfig.TutorialUniverse}));
    ranks->SetActive(open);
    own->SetActive(open);
    ranks->Set(std::move(rows));
    ranks->ScrollToItem(0);
}

// --- The window.

void UIRewardsEvent::Init() {
    tabs->OnSelect = {this, &UIRewardsEvent::ChangeStatus};
    LookAgain({EventID::ChangeCurrency}, {viewMilestone.Get(), &UIMilestone::SetProgress});
}

void UIRewardsEvent::Show() {
    PostEvent<EventID::HideLeanUI>();
    // The board has to be set up before a tab is chosen, since filling the pages and marking the
    // tabs read it.
    SlotOf(Asked).LeaderBoard.Init();
    tabs->Select(Milestone);
    UIView::Show();
}
void UIRewardsEvent::OnHide() {
    Asked.Closed();
}

void UIRewardsEvent::Fill() {
    txtTime->Phrase = "Event end in:";
    // The slot's end belongs to the event that runs now, so a look back at an ended one gets an
    // empty time instead.
    txtTime->Run(Asked.End ? DateTime{} : SlotOf(Asked).Event.Ends(), {this, &UIRewardsEvent::Hide});
    ChangeStatus(tabs->Selected());
}

void UIRewardsEvent::ChangeStatus(int tab) {
    viewMilestone->SetActive(tab == Milestone);
    viewLeaderBoard->SetActive(tab == LeaderBoard);
    if (tab == Milestone) {
        viewMilestone->Set(Asked);
    } else {
        Tutorials::S().Mark(SlotOf(Asked).Lessons.Ranks);
        viewLeaderBoard->UpdateRank(Asked);
    }
    MarkTabs();
}

// The badge that led the player here may have meant the board: its tab is marked.
void UIRewardsEvent::MarkTabs() {
    // No mark is needed on a board that is already open, and one that has ended no longer calls.
    const bool calls = tabs->Selected() != LeaderBoard && !Asked.End && Journey::BoardCalls(SlotOf(Asked));
    tabs->SetItems({Words::Term("Milestones"), Terms::Translate("Leaderboard") + (calls ? " ❗" : "")});
}

void UIRewardsEvent::ShowInfor() {
    MainGameScene::S()->Show<UIInfoRewardUniverse>({WorldOf(Asked)});
}
