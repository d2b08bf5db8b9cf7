/*
 * Sells rewards for a currency or a key. Lacks answers both whether the price can be paid and what
 * to tell the player, and Close goes on only when that text is empty.
 */
#include "save/purse/deal.h"

#include <algorithm>
#include <stdexcept>

#include "core/constant.h"
#include "core/math_extension.h"
#include "platform/devices/store.h"
#include "platform/texts.h"
#include "save/datasave_manager.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"

std::string Deal::Lacks() const {
    UserSave& user = DataManager::Save->User;
    const auto* currency = Price.As<CurrencyData>();
    const auto* key = Price.As<KeyData>();
    // Written as a negation so that NaN, which fails every comparison, is refused along with
    // negative prices.
    if ((!currency && !key) || !(Price.GetValue() >= 0))
        throw std::invalid_argument("Nobody pays with " + Price.Text());
    if (MathExtension::Compare(currency ? user.Currency[currency->Type] : user.Keys[key->Type],
                               Price.GetValue()))
        return "";
    std::string name = key                                          ? "key"
                       : Constant::CurrencyCoin.Has(currency->Type) ? "coin"
                                                                    : Utils::GetCurrency(currency->Type);
    return "You don't have enough " + Lower(std::move(name));
}

std::optional<std::vector<Given>> Deal::Close(const std::function<void()>& change) const {
    if (!Lacks().empty()) return std::nullopt;
    // Drawn once, before the check: a second draw could bring cards that were never checked.
    const std::vector<LootData> rewards = Utils::Extract(Rewards);
    Granting::Check(rewards);
    Store::Batch all;
    // Runs ahead of the payment, so an exception from it leaves the purse untouched.
    if (change) change();
    UserSave& user = DataManager::Save->User;
    if (const auto* currency = Price.As<CurrencyData>())
        user.SubtractCurrency(currency->Type, currency->Value, Location, LocationId);
    if (const auto* key = Price.As<KeyData>()) user.DecreaseKey(*key);
    user.Save();
    return Granting::Give(rewards, Location, LocationId);
}
