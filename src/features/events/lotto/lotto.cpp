/*
 * Holds the rules of a wheel turned for tickets and answers what waits for the player. Draw picks
 * a cabin, Turn makes the deal for it, and CountTurn advances the level and gives its gift. The
 * remaining checks read the save against the tables and change nothing.
 */
#include "features/events/lotto/lotto.h"

#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/events.h"
#include "features/events/lotto/ui_daily.h"
#include "features/events/lotto/ui_event_lotto.h"
#include "platform/random.h"
#include "save/datasave_manager.h"
#include "save/events/daily_save.h"
#include "save/events/lotto_save.h"
#include "save/purse/user_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

int Lotto::Draw() {
    const auto& cabins = DataManager::Base->SpinLotto.List;
    // The pick is a pointer into the table, so subtracting its start gives the cabin's position.
    return static_cast<int>(Random::PickBy(cabins, &SpinLottoEntity::Rate) - cabins.data());
}

Deal Lotto::Turn(int cabin) {
    const double price = DataManager::Live->GameConfig.TicketSpinLotto;
    return {.Price = CurrencyData{CurrencyType::Ticket, price},
            .Rewards = {DataManager::Base->SpinLotto.List[static_cast<size_t>(cabin)].Reward},
            .Location = "SpinLotto"};
}

std::vector<LootData> Lotto::CountTurn() {
    SpinLottoSave& saved = DataManager::Save->SpinLotto;
    const int before = saved.Level;
    saved.ReciveSpin();
    if (saved.Level == before) return {};
    // The level before the turn is the gift's position: going from level 0 to 1 gives the gift at
    // 0.
    const GachaLottoEntity& gift = DataManager::Base->SpinLotto.ListGacha[static_cast<size_t>(before)];
    return Loot::Reward({gift.Reward}, "LottoProgress", "");
}

bool Lotto::CanTurn() {
    return DataManager::Save->User.Currency[CurrencyType::Ticket] >=
           DataManager::Live->GameConfig.TicketSpinLotto;
}
int Lotto::GoalsReached() {
    int reached = 0;
    for (const auto& [type, goal] : DataManager::Base->AchievementLotto.Dictionary)
        reached += DataManager::Save->AchievementLotto.CanClaim(goal);
    return reached;
}
bool Lotto::MerchantWaits() {
    const auto& rows = DataManager::Base->MerchantLotto.List;
    // Only the merchant's first row counts here; an empty table means nothing waits.
    return !rows.empty() && DataManager::Save->MerchantLotto.GetCount(0) < rows[0].Limit;
}
bool Lotto::DailyWaits() {
    const DailySave& saved = DataManager::Save->DailyLotto;
    // The gift is due for the day after the saved one, and past the table's last day there is
    // none.
    return !saved.Rewarded && DataManager::Base->DailyLotto.Dictionary.Has(saved.Day + 1);
}

void OfferLotto() {
    using UIIconEventLotto = UIIconEventOf<UIEventLotto>;
    OfferEvent<UIIconEventLotto, UINotiCurrencyLotto, UINotiAchievementLotto, UINotiMerchantLotto,
               UINotiDailyLotto>(EventType::Lotto);
    MainGameScene::Offer<UIEventLotto, UIInforEventLotto, UIInforLotto, UIDaily>();
}
