/*
 * Runs the lotto window: a wheel with its level progress, goals that pay tickets, and a merchant.
 * The save holds the truth; pages are filled from it, and Changed refills both lists after
 * something is taken or the day turns. A turn of the wheel is stored when it starts, while the
 * lamps and the level gift are shown only after the wheel has stopped. That is why the lamps are
 * set by Show and by the routine after a turn, and not by Fill.
 */
#include "features/events/lotto/ui_event_lotto.h"

#include "app/blocks/ui_item.h"
#include "app/hud/ui_fix_main.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/shop.h"
#include "app/services/audio_manager.h"
#include "core/observer.h"
#include "core/positions.h"
#include "features/events/lotto/lotto.h"
#include "features/events/lotto/ui_daily.h"
#include "features/events/ui_event_pack.h"
#include "save/datasave_manager.h"
#include "save/events/lotto_save.h"
#include "save/events/remote_config_save.h"
#include "save/shop/shop_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
// Each goal type that is asked for must have a row in the table, because the result of Find is
// dereferenced at once.
const AchievementLottoEntity& GoalOf(LottoMissionType type) {
    return *DataManager::Base->AchievementLotto.Dictionary.Find(type);
}

const char* GlyphOf(LottoMissionType type) {
    switch (type) {
        case LottoMissionType::Ads:
            return "🎬";
        case LottoMissionType::Online:
            return "⏰";
        case LottoMissionType::Ticket:
            return "🎟️";
        case LottoMissionType::Customer:
            return "😋";
        case LottoMissionType::Upgrade:
            return "🛠️";
        case LottoMissionType::OpenChest:
            return "🎁";
        case LottoMissionType::Diamond:
            return "💎";
        case LottoMissionType::OpenEquipment:
            return "🍳";
    }
    return "";
}

}  // namespace

// --- A goal.

// A goal whose steps are all reached goes on showing the last one.
MissionSlip UIItemAchievementLotto::Slip() const {
    const AchievementLottoSave& saved = DataManager::Save->AchievementLotto;
    const AchievementLottoEntity& goal = GoalOf(type);
    // Milestone counts the steps already claimed. With 5 of 5 claimed, step becomes 4, the last
    // valid index, and over is true. A goal needs at least one step, or the index would be -1.
    const int reached = *saved.Milestone.Find(type), step = std::min(reached, goal.Steps() - 1);
    const bool over = reached >= goal.Steps();
    const int target = goal.Target(step);
    const std::string term = MissionTerm(EnumName(type), target);
    return {.Icon = GlyphOf(type),
            .Text = type == LottoMissionType::Online
                        ? Terms::Translate(term, {target, goal.Online[static_cast<size_t>(step)].Minute})
                        : Terms::Translate(term, {target}),
            .Current = over ? target : *saved.Mission.Find(type),
            .Target = static_cast<double>(target),
            .Pays = {{"🎟️", "+" + std::to_string(goal.Ticket[static_cast<size_t>(step)])}},
            .Paid = over};
}

// Only the button is set here; the rest of the row comes from Slip, which reads the save by type.
void UIItemAchievementLotto::Set(const LottoMissionType& newType) {
    type = newType;
    btnClaim->SetActive(DataManager::Save->AchievementLotto.CanClaim(GoalOf(type)));
}

void UIItemAchievementLotto::OnClick() {
    // While the button is there it does the claiming, so the row speaks only when there is nothing
    // to claim.
    if (!btnClaim->Host().ActiveSelf()) Toast(Slip().Paid ? "You've done it all" : "In process");
}

void UIItemAchievementLotto::Claim() {
    AchievementLottoSave& saved = DataManager::Save->AchievementLotto;
    const AchievementLottoEntity& goal = GoalOf(type);
    // Asked again because the button shows the state at the last Set, and the save may have moved
    // on since.
    if (!saved.CanClaim(goal)) return;
    // Read before Close, whose callback updates the record that this index comes from.
    const double tickets = goal.Ticket[static_cast<size_t>(saved.Milestone[type])];
    const Deal deal{.Rewards = {CurrencyData{CurrencyType::Ticket, tickets}},
                    .Location = "MerchantLotto",
                    .LocationId = "Achievement"};
    const auto given = deal.Close([&] {
        saved.Claim(goal);
        saved.Save();
    });
    // The flight starts from this row's button, so it is launched before Changed fills the rows
    // anew.
    Loot::Fly(given->front().Reward, &btnClaim->Host());
    Above<UIEventLotto>()->Changed();
}

// --- What the merchant has.

int UIItemMerchantLotto::Left() const {
    // A limit of 3 with 1 bought leaves 2. Callers test for less than 1 or more than 0, so a count
    // above the limit also reads as sold out.
    return DataManager::Base->MerchantLotto.List[static_cast<size_t>(offer)].Limit -
           DataManager::Save->MerchantLotto.GetCount(offer);
}

void UIItemMerchantLotto::Set(const int& newOffer) {
    offer = newOffer;
    const MerchantLottoEntity& row = DataManager::Base->MerchantLotto.List[static_cast<size_t>(offer)];
    // A row without a product is free: the button closes the deal itself, and the purchase is
    // counted in the callback. The callback holds its own copy of offer, so it counts the right
    // row even if this cell is given another one meanwhile.
    if (row.Product.empty()) {
        btnBuy->Sell({.Rewards = row.Rewards, .Location = "MerchantLotto", .LocationId = "Free"},
                     {this, &UIItemMerchantLotto::Took}, [offer = offer] {
                         DataManager::Save->MerchantLotto.Buy(offer);
                         DataManager::Save->MerchantLotto.Save();
                     });
        btnBuy->SetLabel(Words::Term("Free"));
    } else {
        // No callback is passed for a store product; the window refills on PurchaseRewardSuccess,
        // which Init listens to.
        btnBuy->SellProduct(row.Product);
    }
    btnBuy->SetActive(Left() > 0);
}

void UIItemMerchantLotto::Took() {
    for (const LootData& reward : Loot::Bought(btnBuy->Got())) Loot::Fly(reward, &btnBuy->Host());
    Above<UIEventLotto>()->Changed();
}

void UIItemMerchantLotto::OnClick() {
    // The button is hidden once nothing is left, and a tap on the row then gives the reason.
    if (Left() < 1) Toast("You have run out of purchases");
}

void UIItemMerchantLotto::Draw(Painter& painter) {
    const MerchantLottoEntity& row = DataManager::Base->MerchantLotto.List[static_cast<size_t>(offer)];
    const Vec2 size = Host().Size - Vec2{0, 12};
    const bool out = Left() < 1;
    painter.Fill({0, 5}, Shape::Box(size, 32, Theme::Cream.Lip));
    painter.Fill({}, Shape::Box(size, 32, out ? Theme::Inset : Theme::White, Theme::Panel));
    // Moves the origin from the centre to the top left corner, so that x can run on from the left
    // and size.y / 2 is the middle line. It also fades what follows when the offer is sold out.
    Painter::Scope corner(painter, size / -2, {1, 1}, 0, out ? 0.55f : 1);
    float x = 24;
    for (const LootData& reward : row.Rewards) {
        painter.Fill({x + 100, size.y / 2}, Shape::Box({200, 112}, 28, Theme::Inset));
        DrawReward(painter, reward, {x + 52, size.y / 2}, 78);
        Theme::WriteFitted(painter, AmountOf(reward), {x + 98, size.y / 2},
                           {.Size = 44, .Across = Align::Left}, 94);
        // Tiles are 200 wide with a gap of 14: the first begins at 24, the second at 238, and the
        // text after two rewards at 452 + 14.
        x += 214;
    }
    Theme::WriteFitted(painter, Terms::Translate("Remaining", {Left()}), {x + 14, size.y / 2},
                       {.Size = 34, .Ink = Theme::SoftInk, .Across = Align::Left}, size.x - x - 300);
}

// --- The window.

void UIEventLotto::Init() {
    PutBehind(*scene);
    const auto opens = [this](TabEventLottoStatus page) {
        return Callback<>(this, [this, page] { ChangeStatus(page); });
    };
    tabSpin->OnTap = opens(TabEventLottoStatus::Spin);
    tabAchievement->OnTap = opens(TabEventLottoStatus::Achievement);
    tabMerchant->OnTap = opens(TabEventLottoStatus::Merchant);
    LookAgain({EventID::NextDay, EventID::PurchaseRewardSuccess}, {this, &UIEventLotto::Changed});
    // Guests are served all the time: new rows at each of them would cut taps off.
    LookAgain({EventID::TrackingAchievementLotto}, Callback<>(this, [this] {
                  // The number of reached goals is compared with the one Changed kept. Going from
                  // 2 to 3 refills the lists; progress that leaves it at 2 does not.
                  if (reached != Lotto::GoalsReached()) Changed();
              }));
}

void UIEventLotto::Show() {
    // Set before UIView::Show, because Fill opens whichever page status names.
    status = TabEventLottoStatus::Spin;
    // Lamps are set here and not in Fill, so a refill while the wheel turns does not give the
    // result away.
    spin->SetProgress();
    UIView::Show();
    // The currency is added to the HUD only for a window that is really open; OnHide takes it off
    // again.
    if (!IsShow()) return;  // the event has just ended
    MainGameScene::S()->Fix->ShowExtraCurrency(CurrencyType::Ticket);
    PostEvent<EventID::HideLeanUI>();
}

void UIEventLotto::OnHide() {
    MainGameScene::S()->Fix->RemoveExtraCurrency();
}

void UIEventLotto::Fill() {
    SetTime(DataManager::Save->RemoteConfig.LastEventTime(EventType::Lotto));
    spin->SetSpin();
    // This also runs Changed, so the lists need no call of their own.
    ChangeStatus(status);
}

void UIEventLotto::ChangeStatus(TabEventLottoStatus newStatus) {
    status = newStatus;
    const bool spins = status == TabEventLottoStatus::Spin;
    tabSpin->Active(spins);
    tabAchievement->Active(status == TabEventLottoStatus::Achievement);
    tabMerchant->Active(status == TabEventLottoStatus::Merchant);
    spin->SetActive(spins);
    btnInfor->SetActive(spins);
    scene->Sights = spins;
    achievement->SetActive(status == TabEventLottoStatus::Achievement);
    merchant->SetActive(status == TabEventLottoStatus::Merchant);
    Changed();
}

// Both lists are filled even when their page is hidden, and reached is renewed first so that the
// listener in Init compares against what the rows now show.
void UIEventLotto::Changed() {
    reached = Lotto::GoalsReached();
    achievement->SetAchievement();
    merchant->SetMerchant();
    evtClaimEvent.Raise();
}

void UIEventLotto::Daily() {
    MainGameScene::S()->Show<UIDaily>();
}
void UIEventLotto::Infor() {
    MainGameScene::S()->Show<UIInforEventLotto>();
}

// --- Its pages.

void UIAchievementLotto::SetAchievement() {
    std::vector<LottoMissionType> goals;
    // Only the types are passed on; each row finds its own goal and progress by them.
    for (const auto& [type, goal] : DataManager::Base->AchievementLotto.Dictionary) goals.push_back(type);
    Set(std::move(goals));
}

void UIMerchantLotto::SetMerchant() {
    Set(Positions(DataManager::Base->MerchantLotto.List.size()));
}

void UISpinLotto::OnCreate() {
    progress->OnTap = {this, &UISpinLotto::InforReward};
}

void UISpinLotto::SetSpin() {
    std::vector<WheelPrize> prizes;
    for (const SpinLottoEntity& row : DataManager::Base->SpinLotto.List) prizes.push_back({row.Reward});
    wheel->Set(std::move(prizes));
    // The price is taken from the deal of cabin 0 and stands for the whole wheel, so it must not
    // differ between cabins. It has to be a CurrencyData, as the cast is dereferenced unchecked.
    btnSpin->Set(Words::Term("Spin"), *Lotto::Turn(0).Price.As<CurrencyData>());
}

void UISpinLotto::SetProgress() {
    const SpinLottoSave& saved = DataManager::Save->SpinLotto;
    progress->Set(saved.Level, saved.Count);
}

void UISpinLotto::InforReward() {
    MainGameScene::S()->Show<UIInforLotto>();
}

void UISpinLotto::Spin() {
    // The result is drawn before the wheel moves; the wheel only travels to it.
    const int cabin = Lotto::Draw();
    // The last callback stores the turn and keeps the gift of a reached level, empty if there is
    // none. Keep reads gift right after Spin, so that callback must have run by the time Spin
    // returns true.
    if (wheel->Spin(cabin, Lotto::Turn(cabin), {this, &UISpinLotto::Turned},
                    [this] { gift = Lotto::CountTurn(); }))
        return held.Keep(gift);
    // Reached only when the wheel has refused the turn: the ticket offer comes up while it can
    // still be bought, otherwise just a toast.
    if (DataManager::Save->Shop.CanBuy(PackageType::Lotto))
        MainGameScene::S()->Show<UIOfferLotto>();
    else
        Toast("You don't have enough ticket");
}

void UISpinLotto::Turned() {
    const SpinLottoSave& saved = DataManager::Save->SpinLotto;
    // Level and count are passed by value, so the routine shows this turn even if another is
    // stored while it waits. The exchange empties gift, so that the next turn cannot show it
    // again.
    Routines::StartFor(this, CountTurn(saved.Level, saved.Count, std::exchange(gift, {})), Segment::Real);
}

// Shows the progress that a turn has brought; it is stored already.
Routine UISpinLotto::CountTurn(int level, int count, std::vector<LootData> won) {
    co_yield Seconds(0.5);
    AudioManager::Play("Star");
    if (won.empty()) {
        progress->Set(level, count);
        co_return;
    }
    // The save already holds the new level, so the old one is shown first with all its lamps lit.
    // With level 3 stored, that is level 2 at the full MilestoneRewardLotto count; Strike then
    // opens the lid, and the stored values follow.
    progress->Set(level - 1, DataManager::Live->GameConfig.MilestoneRewardLotto);
    co_yield Seconds(0.6);
    progress->Strike();
    co_yield Seconds(1.5);
    co_await Until{[this] { return !wheel->Runs(); }};  // the player may have spun it again
    // The gift was held back since Spin; it is let go just before the loot window shows it.
    held.Release();
    progress->Set(level, count);
    MainGameScene::S()->Show<UILoot>({won});
}

// --- What it is about.

void UIInforEventLotto::Fill() {
    txtTitle->SetTerm("Title Lotto");
    txtDesc->Set(
        Terms::Translate("Information Event Lotto", {DataManager::Live->GameConfig.TicketSpinLotto}));
}

void UIInforLottoItem::Set(const int& newLevel) {
    level = newLevel;
    const LootData& gift = DataManager::Base->SpinLotto.ListGacha[static_cast<size_t>(level)].Reward;
    // Levels count from 0 here and from 1 on screen. With 2 reached, "Level 1" and "Level 2" are
    // ticked and "Level 3" is selected; past the last level all are ticked and none is selected.
    const int reached = DataManager::Save->SpinLotto.Level;
    levelTxt->Set(Terms::Translate("Level") + " " + std::to_string(level + 1));
    SetIcon(*imgIcon, gift);
    amountTxt->Set(AmountOf(gift));
    objTick->SetActive(level < reached);
    objSelect->SetActive(level == reached);
    Rearrange();
}

void UIInforLottoItem::OnClick() {
    ShowInfoEntityReward(DataManager::Base->SpinLotto.ListGacha[static_cast<size_t>(level)].Reward);
}

void UIInforLotto::Fill() {
    txtTitle->SetTerm("Levels");
    dsc->Set(Positions(DataManager::Base->SpinLotto.ListGacha.size()));
    // Comes after Set, since the row to scroll to must be in the list first.
    dsc->ScrollToItem(DataManager::Save->SpinLotto.Level, true);
}
