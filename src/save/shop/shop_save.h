#pragma once
// What the shop remembers: what was bought, how long each offer stands, and which boosts run.
#include "core/rewards.h"
#include "save/base_data_save.h"
#include "save/purse/boost_save.h"

struct PackageSave {
    bool Open = false;        // its time of sale has begun
    int Count = 0;            // bought
    DateTime LastTime;        // end of the sale
    bool Noti = true;         // the player has not looked at the offer yet
    bool BuySuccess = false;  // ever
    bool ShowFirst = false;   // closed once, and its icon has flown to its button

    void SetLastTime(double seconds);  // once; -1: no end
    void Buy();
    bool SetShowFirst() { return !std::exchange(ShowFirst, true); }  // true: for the first time
};
MEMBERS(PackageSave, Open, Count, LastTime, Noti, BuySuccess, ShowFirst)

struct OfferSave {
    int Count = 0;  // bought

    void Buy() { Count++; }
};
MEMBERS(OfferSave, Count)

// What the player asked the store for: the payment brings this whenever it comes.
struct PurchaseOrder {
    std::string Product{};
    int Wanted = -1;                  // the special or the country, where one product is sold for several
    std::vector<LootData> Rewards{};  // as the player saw them
    DateTime Time{};                  // of the order
    int Number = 0;                   // 0: there was none
    bool Deferred = false;            // the store has said that it will be paid later
};
MEMBERS(PurchaseOrder, Product, Wanted, Rewards, Time, Number, Deferred)

// Paid for an event, and come after its end.
struct LateReward {
    EventType Event = EventType::None;  // None: any journey
    CurrencyData Goods;
};
MEMBERS(LateReward, Event, Goods)

class ShopSave : public BaseDataSave, public INextDay, public IUniverse, public IClock {
  public:
    Dictionary<PackageType, PackageSave> Packages;
    Dictionary<OfferType, OfferSave> Offers;
    Dictionary<int, BoostSave> Boosts;  // by position in the boost table
    // When a universe's packs are free again, when an ad pays for the next one, and how many ads may.
    DateTime LastOpenTime, LastOpenResourceAdTime;
    int Ads = -1;  // -1: not counted yet
    // Diamonds for those who have bought ads away.
    DateTime LastClaimAdTime;
    int CountPremiumExclusive = 0;
    int CountAllProfit = 0;                                    // how often all profits were raised for good
    int ClosetIndex = 0;                                       // whose day it is in the closet pack
    bool CheckNoti_X2Profit = false, CheckNoti_NoAds = false;  // not looked at today
    bool ShowBooster = false, ShowPiggyBank = false, ShowOffer = false;  // came up by themselves today
    bool OpenNoAdsWhenUnlock = false;                                    // came up by itself once
    std::vector<PurchaseOrder> Orders;                                   // that the store has yet to answer
    std::vector<LateReward> Late;                                        // until their event comes back
    std::vector<std::string> Receipts;  // of the latest purchases handed over
    // How earlier versions kept what was ordered and what came late. They still answer for what was open
    // then.
    int Character = -1;          // the special whose card was asked for
    bool PaidInSpecial = false;  // the journey on which something was paid for
    int PaidCloset = -1;         // the special in the closet pack
    double LateTickets = 0;

    void Fix() override;
    void NextDay() override;
    void FixClock(DateTime left) override;
    void ClearUniverse() override;
    void NextUniverse() override {}
    void ClearLotto() { Packages[PackageType::Lotto].Count = 0; }
    void BeginEvent(EventType event);  // what is sold for it can be bought again

    bool CanBuy(PackageType type) const;  // it is not sold out
    bool OnSale(PackageType type) const;  // it is not sold out, and its time has not passed
    bool& NotiOf(PackageType type);       // the player has not looked at the offer
    // These save.
    void SetNoti(PackageType type, bool noti);
    void SetShowBooster(bool shown);
    void SetShowPiggyBank(bool shown);
    void BuyAllProFit();
    // What was ordered yesterday does not use up today's offer.
    void Buy(PackageType type, DateTime ordered);

    // The player is about to pay for it.
    void Order(PurchaseOrder order);
    // What the store's answer is for: the latest order of that product while the store asks the player, else
    // the oldest that was to be paid later, else the latest one: others may have ended with the game under
    // the question. Without any the product brings what it brings now.
    PurchaseOrder OrderOf(const std::string& product, bool asking) const;
    void Defer(const std::string& product);
    // It was to be paid later, and may still be. After a day without an answer the player can order it again.
    bool IsDeferred(const std::string& product, int wanted) const;
    void Forget(const PurchaseOrder& order);  // it is answered
    // The same payment, told again, brings no more.
    void KeepReceipt(const std::string& transaction);
    bool IsGiven(const std::string& transaction) const;

    // A pack of a universe was taken, for nothing or for an ad.
    void NextOpenTime();
    void OpenAds();
    void OpenAdsPremiumExclusive();
    void UpdateCloset();
    int Closet() const { return closet; }  // the special of today's closet pack; -1: none

  private:
    std::vector<LootData> PaidBefore(const std::string& product) const;
    int closet = -1;
};
MEMBERS(ShopSave, Packages, Offers, Boosts, LastOpenTime, LastOpenResourceAdTime, LastClaimAdTime, Ads,
        CountPremiumExclusive, CountAllProfit, ClosetIndex, CheckNoti_X2Profit, CheckNoti_NoAds, ShowBooster,
        ShowPiggyBank, ShowOffer, OpenNoAdsWhenUnlock, Orders, Late, Receipts, Character, PaidInSpecial,
        PaidCloset, LateTickets, key)
