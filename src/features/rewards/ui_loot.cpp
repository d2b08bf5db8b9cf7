#include "features/rewards/ui_loot.h"

#include "app/screens/loot.h"

void UILoot::Show() {
    queue.push_back(std::move(Asked));
    if (queue.size() == 1) Display();
}

void UILoot::Display() {
    UIView::Show();
    appeared.Now();
    Arrange();  // icons start from where the cells stand
    const UILootData& shown = queue.front();
    if (!shown.IsShowVfx || shown.IsShowVfxAfterClose) return;
    for (size_t i = 0; i < shown.Rewards.size(); i++) {
        Panel* cell = listItems->CellAt(static_cast<int>(i));
        Loot::Fly(shown.Rewards[i], cell ? &cell->Host() : nullptr);
    }
}

void UILoot::Fill() {
    listItems->Set(queue.front().Rewards);
}

void UILoot::Collect() {
    if (!appeared.Just()) Hide();
}

void UILoot::Hide() {
    if (!IsShow()) return;
    UIView::Hide();
    Callback<> hidden = queue.front().HideCallback;
    hidden();  // what it asks for waits behind the others
    UILootData closed = std::move(queue.front());
    queue.pop_front();
    if (closed.IsShowVfx && closed.IsShowVfxAfterClose) Loot::Fly(closed.Rewards);
    if (!queue.empty()) Display();
}
