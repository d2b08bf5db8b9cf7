/*
 * Runs the slot machine from the button to the payout, and the windows for its pay table and for
 * more tickets. A pull is decided at once; the reels then merely show it, while a routine waits
 * for them to stop, lets Rest bring back sound, touch and counters, and after that sends the
 * winnings flying and opens windows. Two members hold this together: running blocks another pull,
 * a change of stake and closing while the reels turn, and telling keeps the counters from giving
 * the result away.
 */
#include "features/universe/ui_slot_machine.h"

#include <algorithm>

#include "app/hud/ui_fix_main.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/services/audio_manager.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "features/universe/ui_tasks_universe.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/journeys/tasks_universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"
#include "tables/config.h"
#include "tables/database_manager.h"

namespace {
// The music steps back while the reels turn.
void FadeMusic(float part) {
    // The part is taken of the player's own setting: with music at 0.8, a part of 0.15 gives 0.12,
    // and music that is switched off stays silent.
    if (AudioManager* audio = AudioManager::S())
        audio->FadeMusic(part * DataManager::Save->General.Music, 0.2f);
}
}  // namespace

void UISlotMachine::Init() {
    PutBehind(*leafClover);
    PutBehind(*scene);
    RegisterListener<EventID::TrackingTaskUniverse>({this, &UISlotMachine::OnTrackingTaskUniverse});
    LookAgain({EventID::ChangeCurrency});
    // The callback copies a pointer to the button member, so it stays good after this temporary
    // list is gone.
    for (auto [lesson, button] :
         {std::pair{Slot().Lessons.SlotMachine, &btnPull}, {Slot().Lessons.LeafClover, &btnGift}})
        Tutorials::S().RegisterInit(lesson, Callback<>(this, [button] {
                                        Tutorials::S().UI().ShowHand({.Parent = &(*button)->Host()});
                                    }));
}

void UISlotMachine::Show() {
    scene->Times = 1;
    telling = true;
    finished.clear();
    UIView::Show();
    PostEvent<EventID::HideLeanUI>();
    MainGameScene::S()->ShowFixed(this, false);
    // The greeting runs the first time this view is shown; later visits go straight to the
    // lessons.
    if (std::exchange(greeted, true)) return Teach();
    running = Routines::StartFor(this, Greet(), Segment::Real);
    UpdateUI();
}
void UISlotMachine::Hide() {
    // Closing now would leave the routine to pay and open windows for a view that is gone.
    if (running.Alive()) return;  // the reels still turn
    UIView::Hide();
    MainGameScene::S()->ShowFixed(this, true);
}

void UISlotMachine::Fill() {
    UpdateUI();
}

void UISlotMachine::UpdateUI() {
    btnPull->SetPrice("Currency", "TicketMachine", MathExtension::Show(SlotMachine::Cost(scene->Times)));
    btnPull->SetPaint(running.Alive() ? Theme::Grey : Theme::Green);
    // The price and the paint may change at any time, but what follows would tell the result. A
    // change of currency can lead here while the reels still turn, so the counters wait for Rest.
    if (!telling) return;
    scene->Tickets = DataManager::Save->User.Balance(Slot().Ticket);
    leafClover->UpdateProgress();
    btnInfo->SetActive(Frenzy::Next().Open);  // hidden once all gifts are taken
    const TasksUniverseSave& tasks = Slot().Tasks;
    btnTasks->SetBadge(std::ranges::any_of(tasks.top, &JourneyTasks::IsDone) ? "!" : "");
}

// The reels turn once for whoever comes in. That costs and pays nothing.
Routine UISlotMachine::Greet() {
    Tutorials::S().UI().ShowLock(LockType::Transparent);
    // The symbols are drawn for show, without Pull, so no ticket is taken. The wait is 0.1 seconds
    // longer than the run, so that the reels stand still before Rest.
    scene->Run(SlotMachine::Draw(), 1.8f);
    co_yield Seconds(1.9f);
    Rest();
    Teach();
}

void UISlotMachine::Rest() {
    FadeMusic(1);
    AudioManager::Play("PhaoHoa");
    Tutorials::S().UI().ShowLock(LockType::None);
    // The routine that called this is still going, so its handle must be dropped before UpdateUI;
    // otherwise the button would stay grey. telling has to be true by then too, or the counters
    // would not be read again.
    running = {};
    telling = true;
    UpdateUI();
}

void UISlotMachine::Teach() {
    Tutorials::S().Init(Slot().Lessons.SlotMachine, true);
    if (Frenzy::Next().Full) Tutorials::S().Init(Slot().Lessons.LeafClover, true);
}

void UISlotMachine::ChangeTimes() {
    if (running.Alive()) return;
    scene->Times = scene->Times == 1 ? 3 : 1;
    Toast(scene->Times == 1 ? "All rewards X1" : "All rewards X3");
    UpdateUI();
}

void UISlotMachine::PullMachine() {
    if (running.Alive()) return;
    Tutorials::S().Next(Slot().Lessons.SlotMachine, {1});
    // Set before the pull, because the pull itself may change balances and finish tasks, and the
    // listeners answer at once.
    telling = false;
    std::optional<Pulled> pulled = SlotMachine::Pull(scene->Times);
    if (!pulled) {
        telling = true;
        MainGameScene::S()->Show<UINoEnoughTicket>();
        return;
    }
    // UpdateUI leaves the ticket count alone for now, so the cost is taken off by hand. The player
    // sees the price go at once, and the winnings after the reels stop.
    scene->Tickets -= SlotMachine::Cost(scene->Times);
    scene->Run(pulled->Symbols);
    FadeMusic(0.15f);
    AudioManager::Play("Run_Machine");
    running = Routines::StartFor(this, Stop(std::move(*pulled)), Segment::Real);
    UpdateUI();
}

// The pull comes by value, since PullMachine returns long before the wait is over and its own copy
// is gone by then.
Routine UISlotMachine::Stop(Pulled pulled) {
    Tutorials::S().UI().ShowLock(LockType::Transparent);
    co_yield Seconds(UIMachineScene::Length + 0.1);
    const std::vector<LootData> won = Loot::Bought(pulled.Won);
    scene->Pay(won, pulled.Line);
    Rest();
    for (const LootData& reward : won) Fly(reward);
    if (scene->Times > 1) MainGameScene::S()->Show<UILoot>({won});
    // The list is emptied before the first window opens, so a task is not announced again after
    // the next pull.
    for (int task : std::exchange(finished, {})) MainGameScene::S()->Show<UITaskComplete>({task});
    Teach();
}

void UISlotMachine::Fly(const LootData& won) {
    const auto* sum = won.As<CurrencyData>();
    // Only tickets and clovers have a counter on this view to fly to; other winnings are left out
    // here.
    if (!sum || (sum->Type != Slot().Ticket && sum->Type != Slot().Clover)) return;
    MainGameScene::S()->Fix->Fly(
        sum->Value, Utils::GetCurrency(sum->Type),
        {.Start = &btnPull->Host(), .End = sum->Type == Slot().Ticket ? &*posTicket : &btnGift->Host()});
}

void UISlotMachine::OnTrackingTaskUniverse(int task) {
    // A task can report progress several times in one pull, so it is listed once, and not before
    // it is done.
    if (IsShow() && JourneyTasks::IsDone(task) && !std::ranges::count(finished, task))
        finished.push_back(task);
}

void UISlotMachine::ShowRewardTip() {
    MainGameScene::S()->Show<UIRewardsTip>();
}
void UISlotMachine::ShowTasks() {
    Hide();
    MainGameScene::S()->Show<UITasksUniverse>();
}
void UISlotMachine::ShowFrenzyMilestone() {
    MainGameScene::S()->Show<UIFrenzyMilestone>();
}
void UISlotMachine::ShowInforFenzy() {
    MainGameScene::S()->Show<UIInforCoinFrenzy>();
}
void UISlotMachine::ClaimFrenzy() {
    const Frenzy::Step next = Frenzy::Next();
    if (!next.Open) return;
    if (!next.Full)
        return next.Rewards.size() == 1 ? ShowInfoEntityReward(next.Rewards.front()) : ShowInforFenzy();
    Tutorials::S().Next(Slot().Lessons.LeafClover, {1});
    MainGameScene::S()->Show<UILoot>({Loot::Bought(Frenzy::Claim(next.Mile))});
    UpdateUI();
}

// --- What pays what.

std::string UIRewardsTipItem::AmountText() const {
    const auto* sum = row.Reward.As<CurrencyData>();
    const bool coins = sum && sum->Type == CurrencyType::Universe;
    // For the Universe type the table's value is not the amount paid: it is converted through
    // OfIncome in the coin of the present slot, so the tip shows the converted sum.
    return coins ? MathExtension::Show(Granting::OfIncome(CurrencyData{Slot().Coin, sum->Value}).GetValue())
                 : AmountOf(row.Reward);
}
void UIRewardsTipItem::Draw(Painter& painter) {
    const Vec2 size = Host().Size;
    Painter::Scope left(painter, {size.x / -2, 0});
    painter.Fill({size.x / 2, 0}, Shape::Box(size, 30, Theme::White).WithBorder(4, Theme::Line));
    // x walks to the right with the symbols. Three of them stand at 76, 184 and 292 and leave x at
    // 400: the arrow is then at 394, the reward at 476 and the amount starts at 530, with a margin
    // of 30 at the right edge.
    float x = 76;
    for (int symbol : row.Symbols) {
        painter.Fill({x, 0}, Shape::Box({96, 88}, 22, Theme::Inset));
        DrawReward(painter, SlotMachine::Symbol(symbol), {x, 0}, 66);
        x += 108;
    }
    Theme::DrawMark(painter, Theme::Mark::Right, {x - 6, 0}, 36, Theme::SoftInk);
    const auto* sum = row.Reward.As<CurrencyData>();
    // The Universe type is drawn with the machine's symbol 0 in place of the reward itself.
    DrawReward(painter, sum && sum->Type == CurrencyType::Universe ? SlotMachine::Symbol(0) : row.Reward,
               {x + 76, 0}, 72);
    Theme::WriteFitted(painter, AmountText(), {x + 130, 0}, {.Size = 44, .Across = Align::Left},
                       size.x - x - 160);
}
void UIRewardsTip::Fill() {
    std::vector<PayLine> rows;
    for (const auto& [id, tip] : DataManager::Base->RewardsTip.Dictionary)
        rows.push_back({tip.Tip, tip.Reward});
    dsc->Set(std::move(rows));
    dsc->ScrollToItem(0);
}

// --- More tickets.

namespace {
// Built anew at each call, so the price shown, the check for enough diamonds and the sale follow
// the same settings.
Deal TicketPack() {
    return {.Price = CurrencyData{CurrencyType::Diamond, static_cast<double>(Config().BuyCurrencyTicket)},
            .Location = "Universe",
            .LocationId = "BuyTicket"};
}
}  // namespace

void UINoEnoughTicket::Fill() {
    valueTicket->Set(Terms::Translate("{0} tickets", {Config().AddValueTicket}));
    btnBuy->ShowPrice = {this, &UINoEnoughTicket::ShowPrice};
    btnBuy->Sell(TicketPack(), {this, &UINoEnoughTicket::Rewards});
}

// Only tickets can be seen above: the button also says how many diamonds there are.
void UINoEnoughTicket::ShowPrice() {
    const double price = TicketPack().Price.GetValue();
    // Reads as balance/price: 120 diamonds and a price of 50 give 120/50.
    btnBuy->SetPrice("Currency", "Diamond",
                     MathExtension::Show(DataManager::Save->User.Balance(CurrencyType::Diamond)) + "/" +
                         MathExtension::Show(price));
}

// A player who lacks diamonds is led to where they are sold.
void UINoEnoughTicket::Buy() {
    if (TicketPack().Lacks().empty()) return btnBuy->Pay();
    // Both windows close first, so that neither covers the place the player is led to.
    Hide();
    MainGameScene::S()->Hide<UISlotMachine>();
    PriceButton::BuyFailure(TicketPack());
}

void UINoEnoughTicket::Rewards() {
    Loot::Give({CurrencyData{Slot().Ticket, static_cast<double>(Config().AddValueTicket)}}, "Universe",
               "Reward");
    Hide();
    MainGameScene* scene = MainGameScene::S();
    // The machine may not be open at this point, so it is asked before its scene is touched. The
    // tickets have been given by then in either case.
    if (scene->IsShow<UISlotMachine>()) scene->View<UISlotMachine>()->scene->Receive();
}
