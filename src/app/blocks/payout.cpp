/*
 * Remembers sums that are already in the save but held back in the purse's display. Every hold
 * must be undone exactly once, by Fly or Release, or the display stays off.
 */
#include "app/blocks/payout.h"

#include "app/hud/ui_fix_main.h"
#include "app/screens/main_game_scene.h"
#include "app/services/audio_manager.h"
#include "save/datasave_manager.h"
#include "save/purse/user_save.h"

namespace {
void Hold(const CurrencyData& sum, int sign) {
    auto* scene = MainGameScene::S();
    if (UIFixItem* slot = scene ? scene->Fix->Slot(sum.Type) : nullptr) slot->Hold(sign * sum.Value);
}
}  // namespace

void Payout::Give(const CurrencyData& sum, const std::string& location, const std::string& locationId) {
    UserSave& user = DataManager::Save->User;
    user.AddCurrency(sum.Type, sum.Value, location, locationId);
    user.Save();
    Keep({sum});
}

void Payout::Keep(const std::vector<LootData>& rewards) {
    for (const LootData& reward : rewards)
        if (const auto* sum = reward.As<CurrencyData>()) {
            Hold(*sum, 1);
            given.push_back(*sum);
        }
}

void Payout::Fly(Object* from) {
    // Copied first, because Release empties the list; the hold is lifted before the sums fly.
    const std::vector<CurrencyData> flying = given;
    Release();
    if (!flying.empty()) AudioManager::Play("Expense_Coin");
    for (const CurrencyData& sum : flying)
        if (auto* scene = MainGameScene::S()) scene->Fix->Fly(sum, {.Start = from});
}

void Payout::Release() {
    // The list is emptied as it is read, so a second call undoes nothing twice.
    for (const CurrencyData& sum : std::exchange(given, {})) Hold(sum, -1);
}
