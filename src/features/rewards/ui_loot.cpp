/*
 * Queues reward requests and shows the front one. Show holds back the currencies in their purse
 * slots when effects are wanted, and Fly releases them as the icons set off. OnHide finishes the
 * front request and displays the next, if there is one.
 */
#include "features/rewards/ui_loot.h"

#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "core/constant.h"
#include "save/datasave_manager.h"
#include "save/staff/collection_save.h"

float LootStrip::Zoom() const {
    return Constant::ScaleReward.Get(Count(), 1);
}
Vec2 LootStrip::Wanted(float width) {
    // The base lays out in unscaled units: at a zoom of 1.5 a width of 600 asks it for 400, and
    // the size it wants is multiplied by 1.5.
    return RewardStrip::Wanted(width / Zoom()) * Zoom();
}
void LootStrip::Resize(Vec2 size) {
    Host().Scale = {Zoom(), Zoom()};
    RewardStrip::Resize(size / Zoom());
}

void UILoot::Show() {
    Shown& shown = queue.emplace_back(std::move(Asked));
    for (const LootData& reward : shown.Rewards) {
        const auto* currency = shown.IsShowVfx ? reward.As<CurrencyData>() : nullptr;
        UIFixItem* slot = currency ? MainGameScene::S()->Fix->Slot(currency->Type) : nullptr;
        if (!slot) continue;
        slot->Hold(currency->Value);
        // Kept so that Fly can release exactly this amount with a negative Hold.
        shown.Held.push_back({slot, currency->Value});
    }
    // Later requests only wait here; OnHide displays them.
    if (queue.size() == 1) Display();
}

void UILoot::Display() {
    UIView::Show();
    appeared.Now();
}

void UILoot::Fill() {
    txtHint->SetTerm(queue.front().Why);
    listItems->Set(queue.front().Rewards);
}

void UILoot::Collect() {
    if (!appeared.Just()) Hide();
}

// Icons start from where the cells stand.
void UILoot::Fly(const Shown& shown) {
    if (!shown.IsShowVfx) return;
    for (size_t i = 0; i < shown.Rewards.size(); i++) {
        Panel* cell = listItems->CellAt(static_cast<int>(i));
        Loot::Fly(shown.Rewards[i], cell ? &cell->Host() : nullptr);
    }
    for (const OnItsWay& held : shown.Held)
        if (held.Slot) held.Slot->Hold(-held.Amount);
}

void UILoot::OnHide() {
    Fly(queue.front());  // to buttons that were hidden behind it, too
    if (CollectionSave& collection = *DataManager::Save->Collection; collection.TargetRewards) {
        collection.TargetRewards.reset();  // the player has seen all of it
        collection.Save();
    }
    Callback<> hidden = queue.front().HideCallback;
    // The finished request is still in the queue, so a reward asked for in the callback finds two
    // or more there and does not display itself early.
    hidden();  // what it asks for waits behind the others
    queue.pop_front();
    if (!queue.empty()) Display();
}
