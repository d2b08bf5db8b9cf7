/*
 * Prepares rewards for giving and books currencies and keys into the player's save.
 */
#include "rewards/granting.h"

#include "save/datasave_manager.h"

std::vector<LootData> Granting::Prepare(const std::vector<LootData>& rewards) {
    std::vector<LootData> prepared = Utils::Merge(rewards);
    std::erase_if(prepared, [](const LootData& reward) { return reward.Type == LootType::Chest; });
    return prepared;
}

bool Granting::Keeps(const LootData& reward) {
    // Has to name the same types that Give can book; any other ends there in an error.
    return reward.As<CurrencyData>() || reward.As<KeyData>();
}

void Granting::Give(const LootData& reward, const std::string& location, const std::string& locationId) {
    UserSave& user = DataManager::Save->User;
    if (const auto* currency = reward.As<CurrencyData>())
        user.AddCurrency(currency->Type, currency->Value, location, locationId);
    else if (const auto* key = reward.As<KeyData>())
        user.IncreaseKey(*key);
    else
        return Log::Error("Nobody keeps the reward " + reward.Text());
    // Reached only if something was booked, since the error branch returns before it.
    user.Save();
}
