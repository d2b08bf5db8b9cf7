/*
 * Gives rewards to the player and shows them. Loot and Reward book them at once and let their
 * icons fly, without a window. Show and Add put a request in a queue, whose front is the one on
 * screen; Hide closes it, runs its callback and displays the next.
 */
#include "rewards/ui_loot.h"

#include "app/views/main_game_scene.h"
#include "platform/store.h"
#include "restaurant/progression/ui_main_game.h"
#include "rewards/granting.h"
#include "save/currency_utils.h"

namespace {
// Coins may count by what the restaurant earns.
LootData OfIncome(const LootData& reward, bool allCurrencyMachine) {
    const auto* currency = reward.As<CurrencyData>();
    // Anything but a currency passes unchanged, whatever the flag says.
    return currency && allCurrencyMachine ? UIFixMain::OfIncome(*currency) : reward;
}
}  // namespace

void UILootItem::onUpdateItem(int index) {
    Set(Above<UILoot>()->Rewards()[static_cast<size_t>(index)]);
}

void UILoot::Offer() {
    MainGameScene::Offer([](MainGameScene& scene) {
        ::Object* layer = scene.NewLayer("rewards", Layer::Popups + 1);
        scene.Loot = ::Object::New("UILoot", layer)->Add<UILoot>();
    });
}

// --- Giving.

void UILoot::Loot(const LootData& reward, const std::string& location, const std::string& locationId,
                  LootOptions options) {
    // Converted once, so that the purse and the flying icon get the same amount.
    LootData given = OfIncome(reward, options.AllCurrencyMachine);
    Granting::Give(given, location, locationId);
    Fly(given, nullptr);
    evtLootReward.Raise(given.Type);
}

void UILoot::Loot(const std::vector<LootData>& rewards, const std::string& location,
                  const std::string& locationId, LootOptions options) {
    // Each Give saves on its own; within the batch a kill leaves either all of the rewards or
    // none.
    Store::Batch all;
    for (const LootData& reward : rewards) Loot(reward, location, locationId, options);
}

void UILoot::Reward(const std::vector<LootData>& rewards, const std::string& location,
                    const std::string& locationId, LootOptions options) {
    // Unlike Loot, this merges the rewards and drops chests first.
    Loot(Granting::Prepare(rewards), location, locationId, options);
}

bool UILoot::Keeps(const LootData& reward) const {
    return Granting::Keeps(reward);
}

// --- Showing.

void UILoot::Show(std::any request) {
    // The request must hold a UILootData, or the cast throws.
    Add(std::any_cast<UILootData>(request), false);
}

void UILoot::Add(const UILootData& request, bool vfxAfterClose) {
    std::vector<LootData> rewards = Granting::Prepare(request.Rewards);
    for (LootData& reward : rewards) reward = OfIncome(reward, request.AllCurrencyMachine);
    // These are booked when they are queued, not when their turn on screen comes. Without
    // ShowInfor nothing is booked here.
    if (request.ShowInfor) {
        Store::Batch all;
        for (const LootData& reward : rewards) {
            Granting::Give(reward, request.Location, request.LocationId);
            evtLootReward.Raise(reward.Type);
        }
    }
    queue.push_back({std::move(rewards), request.HideCallback, request.ShowInfor, vfxAfterClose});
    // With a size of 1 nothing else was on screen. Otherwise Hide gets to it later.
    if (queue.size() == 1) Display();
}

void UILoot::Display() {
    UIView::Show();
    const Request& shown = queue.front();
    listItems->SetCount(static_cast<int>(shown.Rewards.size()));
    Arrange();  // icons start from where the cells stand
    if (!shown.IsShowVfx || shown.IsShowVfxAfterClose) return;
    for (size_t i = 0; i < shown.Rewards.size(); i++) {
        Panel* cell = listItems->CellAt(static_cast<int>(i));
        Fly(shown.Rewards[i], cell ? &cell->Host() : nullptr);
    }
}

void UILoot::Collect() {
    Hide();
}

void UILoot::Hide() {
    // Guards front() below: a second call while the view is closed does nothing.
    if (!IsShow()) return;
    UIView::Hide();
    // The request stays at the front while its callback runs. If that adds another, the size
    // becomes 2, so Add does not display it; the end of this method does.
    Callback<> hidden = queue.front().HideCallback;
    hidden();  // what it asks for waits behind the others
    // Moved out before the pop, as its rewards may still have to fly.
    Request closed = std::move(queue.front());
    queue.pop_front();
    if (closed.IsShowVfx && closed.IsShowVfxAfterClose)
        for (const LootData& reward : closed.Rewards) Fly(reward, nullptr);
    if (!queue.empty()) Display();
}

void UILoot::Fly(const LootData& reward, Object* from) {
    UIFixMain* bar = MainGameScene::S()->Fix;
    if (const auto* key = reward.As<KeyData>())
        if (auto* main = UIMainGame::S())  // to where the chests are
            bar->Fly(key->Value, std::string(EnumName(key->Type)), {from, &main->btnShop->Host(), {}, {}});
    if (const auto* currency = reward.As<CurrencyData>()) {
        UIFixItem* slot = bar->Slot(currency->Type);
        bar->Fly(currency->Value, Utils::GetCurrency(currency->Type),
                 {from, slot ? &slot->Host() : nullptr, {}, {}});
    }
}
