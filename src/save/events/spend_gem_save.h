#pragma once
// The event that thanks for spent diamonds: how many there were, which gifts the player took for them, and
// what its mystic shop sells today.
#include "save/base_data_save.h"
#include "save/deeds.h"

struct MysticShopItemSave {
    int Id = 0;  // of its row
    bool IsSoldOut = false;

    void SetSoldOut() { IsSoldOut = true; }
};
MEMBERS(MysticShopItemSave, Id, IsSoldOut)

class SpendGem1Save : public BaseDataSave, public IClock, public ICounts {
  public:
    int GemSpentAmount = 0;
    std::vector<int> MerchantGiftsReceived;           // by position in their table
    int64_t MysticShopRenewalLastTime = 0;            // Unix seconds; 0: never
    std::vector<MysticShopItemSave> MysticShopItems;  // one for each box

    void Fix() override;
    void FixClock(DateTime left) override;
    void Clear() override;

    DateTime Renewal() const;    // the end of the day for which the shop was filled
    bool HasNewDay() const;      // since then
    void CreateNewMysticShop();  // saves
    MysticShopItemSave* GetMysticShopItem(int itemId);
    void SentGem(int amount);  // spent while the event runs; saves
    void Spent(CurrencyType type, double value) override;
    bool ClaimMerchantGift(int id);  // saves; false: it was claimed before
    bool IsReceived(int id) const;
};
MEMBERS(SpendGem1Save, GemSpentAmount, MerchantGiftsReceived, MysticShopRenewalLastTime, MysticShopItems, key)
