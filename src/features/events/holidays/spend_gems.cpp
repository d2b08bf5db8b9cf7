/*
 * Runs an event that counts spent gems: reaching an amount opens a gift, and a mystic shop sells
 * goods that change each day. The window's refresh goes through Changed, which rebuilds both views
 * and the tab labels from the save; a sale or a claimed gift leads back there. Renew does the same
 * after bringing the shop up to date, and starts the countdown that calls it again. When the event
 * is over, End hands out the gifts that were reached but not taken.
 */
#include "features/events/holidays/spend_gems.h"

#include <algorithm>

#include "app/blocks/ui_item.h"
#include "app/hud/ui_fix_main.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "core/math_extension.h"
#include "core/positions.h"
#include "features/events/season.h"
#include "features/events/ui_event_pack.h"
#include "platform/devices/store.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/events/spend_gem_save.h"
#include "tables/database_manager.h"

namespace {
SpendGem1Save& Saved() {
    return DataManager::Save->SpendGem1;
}
const std::vector<SpendGemMerchantGiftEntity>& Gifts() {
    return DataManager::Base->SpendGem1.MerchantGifts;
}
bool CanClaim(int gift) {
    // The position must lie within the gift table, for it is not checked here. Reaching the amount
    // exactly is enough: 200 spent opens a gift at 200.
    return Saved().GemSpentAmount >= Gifts()[static_cast<size_t>(gift)].SpendAmount &&
           !Saved().IsReceived(gift);
}
std::vector<int> AllGifts() {
    return Positions(Gifts().size());
}
// The stall keeps a pointer to this look instead of a copy, so it has to live as long as the
// window does.
const StallLook Look{Theme::Plum,
                     Color::Hex(0x1C1450),
                     Color::Hex(0x8A3F8E),
                     {.Head = "👳", .Skin = 2, .Shirt = Theme::Teal},
                     {"🔮", "💎", "🕯️", "🏺"}};
}  // namespace

bool SpendGems::GiftWaits() {
    return std::ranges::any_of(AllGifts(), &CanClaim);
}

// A gift joins the list only when the save reports its claim as successful, so one that was
// already taken is not given again.
void SpendGems::End() {
    Store::Batch all;
    std::vector<LootData> late;
    for (int gift : AllGifts())
        if (CanClaim(gift) && Saved().ClaimMerchantGift(gift))
            late.push_back(Gifts()[static_cast<size_t>(gift)].Reward);
    Season::GiveLate(late, {"SpendGem1", ""});
}

// --- A gift.

void UIMerchantGiftItem::Set(const int& newGift) {
    gift = newGift;
    const SpendGemMerchantGiftEntity& row = Gifts()[static_cast<size_t>(gift)];
    SetIcon(*imgIcon, row.Reward);
    txtName->Set(AmountOf(row.Reward) + " " + NameOf(row.Reward));
    // Spending beyond the goal is cut off for display: 500 spent on a goal of 200 reads 200 / 200
    // and fills the bar.
    const int spent = std::min(Saved().GemSpentAmount, row.SpendAmount);
    // The lower bound of 1 keeps a goal of zero from dividing by zero.
    progress->Set(static_cast<float>(spent) / static_cast<float>(std::max(row.SpendAmount, 1)));
    progress->SetText(Format("{0} / {1}", {spent, row.SpendAmount}));
    progress->SetActive(!Saved().IsReceived(gift));
    btnClaim->SetActive(CanClaim(gift));
    objTick->SetActive(Saved().IsReceived(gift));
    Rearrange();
}

void UIMerchantGiftItem::OnClick() {
    ShowInfoEntityReward(Gifts()[static_cast<size_t>(gift)].Reward);
}

void UIMerchantGiftItem::Claim() {
    // The state is checked again at the tap, because the button may still show what was true when
    // the cell was last set.
    if (!CanClaim(gift)) return;
    // The claim is noted from within the reward call, so giving and noting are one operation. The
    // result is kept before the refresh below, which sorts the gifts anew and may put another one
    // into this cell.
    const auto got =
        Loot::Reward({Gifts()[static_cast<size_t>(gift)].Reward}, "SpendGem1", std::to_string(gift),
                     {.Also = [this] { Saved().ClaimMerchantGift(gift); }});
    Above<UIEventSpendGem1>()->Changed();
    evtClaimEvent.Raise();
    MainGameScene::S()->Show<UILoot>({got});
}

// --- The window.

void UIEventSpendGem1::Init() {
    tabs->OnSelect = {this, &UIEventSpendGem1::ChangeStatus};
    stall->Set(Look);
    txtRenewal->Phrase = "Time_Product_Renewal";
}

void UIEventSpendGem1::OnShow() {
    // Hidden while the window is open; OnHide has to bring it back.
    MainGameScene::S()->Fix->ShowHideStatProfit(false);
    tabs->Select(0);
}

void UIEventSpendGem1::OnHide() {
    MainGameScene::S()->Fix->ShowHideStatProfit(true);
}

void UIEventSpendGem1::Fill() {
    SetTime(DataManager::Save->RemoteConfig.LastEventTime(EventType::SpendGem1));
    Renew();
}

void UIEventSpendGem1::ChangeStatus(int tab) {
    txtRenewal->SetActive(tab == 0);
    items->SetActive(tab == 0);
    merchantGift->SetActive(tab == 1);
    if (tab == 1) merchantGift->gifts->ScrollToItem(0);
}

// Each day brings other goods.
void UIEventSpendGem1::Renew() {
    Saved().Fix();
    txtRenewal->Run(Saved().Renewal(), {this, &UIEventSpendGem1::Renew});
    // Minus one matches neither tab, so the countdown and both views are switched off before the
    // selected one returns.
    ChangeStatus(-1);  // a finger that is on its way meant what was there before
    ChangeStatus(tabs->Selected());
    Changed();
}

void UIEventSpendGem1::Changed() {
    // The callback makes a sale refresh the whole window, not just the good that was sold.
    items->SetMysticShop({this, &UIEventSpendGem1::Changed});
    merchantGift->SetMerchantGifts();
    tabs->SetItems(
        {Words::Term("Mystic shop"), Terms::Translate("Gifts") + (SpendGems::GiftWaits() ? " ❗" : "")});
}

void UIMysticShopView::SetMysticShop(const Callback<>& sold) {
    std::vector<StallGood> goods;
    for (const MysticShopItemSave& item : Saved().MysticShopItems) {
        const SpendGemMysticShopEntity* row = DataManager::Base->SpendGem1.GetMysticShopEntity(item.Id);
        // A saved item whose id has no row in the table is left out of the shop.
        if (!row) continue;
        // The change captures the id and looks the item up again at the sale, so it holds no
        // reference into a saved list that may have been renewed meanwhile.
        goods.push_back(
            {.Deal = {.Price = CurrencyData{CurrencyType::Diamond, static_cast<double>(row->Price)},
                      .Rewards = {row->Reward},
                      .Location = "SpendGem1"},
             .Change =
                 [id = item.Id] {
                     Saved().GetMysticShopItem(id)->SetSoldOut();
                     Saved().Save();
                 },
             .Sold = sold,
             .Out = item.IsSoldOut});
    }
    Set(std::move(goods));
}

void UIMerchantGiftView::SetMerchantGifts() {
    txtSpent->Set(Terms::Translate("Spend Gems during the event", {Saved().GemSpentAmount}));
    std::vector<int> all = AllGifts();  // first those that can still be had
    // The stable partition keeps the table's order within both groups: with gifts 0 and 2 received
    // out of four, the list becomes 1, 3, 0, 2.
    std::ranges::stable_partition(all, [](int gift) { return !Saved().IsReceived(gift); });
    gifts->Set(std::move(all));
}

void UIEventSpendGem1::Infor() {
    MainGameScene::S()->Show<UIInforEvent>({EventType::SpendGem1});
}
