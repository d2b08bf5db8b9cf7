/*
 * Counts the diamonds spent while the event runs, remembers claimed gifts and fills a shop that
 * changes daily. Spent() filters and rounds the amounts and passes them to SentGem(), which checks
 * that the event is on. The shop depends on a single stored time: Renewal() derives the end of its
 * day from it, HasNewDay() compares that with the clock, and Fix() refills the shop when it is due
 * or empty.
 */
#include "save/events/spend_gem_save.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "core/date_time.h"
#include "core/record.h"
#include "platform/random.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "tables/database_manager.h"

RECORD(SpendGem1Save)

void SpendGem1Save::Fix() {
    if (MysticShopItems.empty() || HasNewDay()) CreateNewMysticShop();
}

void SpendGem1Save::FixClock(DateTime) {
    // A time in the future would hold back the next refill until the clock had caught up.
    MysticShopRenewalLastTime =
        std::min(MysticShopRenewalLastTime, DateTimeExtensions::ToUnixTime(DateTimeStatic::UtcNow()));
}

void SpendGem1Save::Clear() {
    GemSpentAmount = 0;
    // Zero puts Renewal() at 2 January 1970, so HasNewDay() is true at once.
    MysticShopRenewalLastTime = 0;
    MerchantGiftsReceived.clear();
    MysticShopItems.clear();
}

DateTime SpendGem1Save::Renewal() const {
    return DateTimeExtensions::FromUnixTime(MysticShopRenewalLastTime).Date().AddDays(1);
}

bool SpendGem1Save::HasNewDay() const {
    // True from the last second before midnight UTC: a shop filled on the 3rd at 15:00 is due on
    // the 3rd just after 23:59:59.
    return (Renewal() - DateTimeStatic::UtcNow()).TotalSeconds() < 1;
}

void SpendGem1Save::CreateNewMysticShop() {
    constexpr int boxes = 9;
    MysticShopItems.clear();
    for (int box = 0; box < boxes; box++) {
        // Rows of other boxes weigh 0, so the whole table can be handed over for each box.
        const auto rate = [box](const auto& row) { return row.IdBox == box ? row.Rate : 0; };
        const auto* drawn = Random::PickBy(DataManager::Base->SpendGem1.MysticShops, rate);
        // A box with nothing to draw is left out. The list can thus be shorter than nine, and a
        // position in it is no box number.
        if (drawn && rate(*drawn) > 0) MysticShopItems.push_back({drawn->Id});
    }
    MysticShopRenewalLastTime = DateTimeExtensions::ToUnixTime(DateTimeStatic::UtcNow());
    Save();
}

// The pointer leads into the list and is void once the shop is refilled or cleared. Null if the
// item is not on sale.
MysticShopItemSave* SpendGem1Save::GetMysticShopItem(int itemId) {
    auto found = std::ranges::find(MysticShopItems, itemId, &MysticShopItemSave::Id);
    return found == MysticShopItems.end() ? nullptr : &*found;
}

void SpendGem1Save::SentGem(int amount) {
    if (!DataManager::Save->RemoteConfig.CheckEnableEvent(EventType::SpendGem1)) return;
    // Adds no more than still fits into an int, and nothing for a negative amount: at 2147483000
    // spent, 1000 more adds 647.
    GemSpentAmount += std::clamp(amount, 0, std::numeric_limits<int>::max() - std::max(GemSpentAmount, 0));
    Save();
}

void SpendGem1Save::Spent(CurrencyType type, double value) {
    // Limited before rounding, so that the result fits into an int.
    if (type == CurrencyType::Diamond) SentGem(static_cast<int>(std::lrint(std::clamp(value, 0., 2e9))));
}

// Whether enough was spent for the gift is not checked here.
bool SpendGem1Save::ClaimMerchantGift(int id) {
    if (IsReceived(id)) return false;
    MerchantGiftsReceived.push_back(id);
    Save();
    return true;
}

bool SpendGem1Save::IsReceived(int id) const {
    return std::ranges::count(MerchantGiftsReceived, id) > 0;
}
