#pragma once
// The four events with a ladder are one event in four dresses: what sets them apart stands here.
#include <array>

#include "app/services/purchases/purchase_reward.h"
#include "core/game_event.h"
#include "platform/screen/theme.h"
#include "save/events/event_save.h"
#include "save/purse/granting.h"
#include "tables/event_tables.h"
#include "tables/game_config.h"

// The colours and pictures of a season's window.
struct SeasonLook {
    struct Thing {
        const char* Glyph;
        float X, Down, Size;
    };
    Color SkyTop, SkyBottom, HillTop, HillBottom, Far, Sun, Panel, Inset, Line;
    Paint Accent;
    const char* Point;
    std::array<const char*, 3> Falling;
    std::array<const char*, 4> Garland;
    std::array<Thing, 3> Things;  // on the ground
};

// Where a player earns or spends, as the analytics know it.
struct EventPlace {
    const char *Location, *Id;
};

inline GameEvent<> evtClaimEvent;  // a gift of an event is taken

// What an event sells for another currency or for money, and gives for ads.
struct EventShop {
    CurrencyType Currency;
    const std::vector<EventShopEntity>* Rows;
    EventShopSave* Saved;
    int AdsPerDay;
    EventPlace Buy, Watch;
    const char* Ad;
    std::vector<PackageType> Bundles;

    bool OutTimeWatchAds() const { return Saved->TimeWatchAdInDay >= AdsPerDay; }  // until tomorrow
    bool AdWaits() const;
};

struct Season {
    EventType Event;
    ::Point Point;  // none: it is played for socks
    MilestoneEventSave& (*Record)();
    int GameConfig::*PerPage;
    int GameConfig::*AdsPerDay;
    const char *Name, *Lacks;  // terms
    EventPlace Step, Buy, Watch, Exchange, Daily;
    const char* Ad;
    std::vector<PackageType> Bundles;
    void (*TellStep)(int number);  // to the analytics, when its gifts are taken
    void (*TellDay)(int number);   // the same for the gift of a day
    SeasonLook Look;

    static const Season* Find(EventType event);  // null for all others
    static const Season& Of(EventType event) { return *Find(event); }

    MilestoneEventSave& Saved() const { return Record(); }
    const MilestoneEventTable& Table() const { return Saved().Table(); }
    CurrencyType Currency() const;
    double Held() const;  // of its points
    int PageSize() const;
    EventShop Shop() const;
    DateTime Ends() const;
    // The rewards of the event name its points, whichever slot they belong to.
    LootData Reward(LootData reward) const;

    // --- Its ladder.
    std::vector<LootData> Gifts(int step) const;
    int AdsFor(int step) const;                    // that its gifts cost
    std::string Product(int step) const;           // that buys them; empty: none
    int StepOf(const std::string& product) const;  // -1: none
    bool CanTake(int step) const;
    bool Pour() const;  // a point into its step; false: there is none, or the step is full
    // Gives them, once, and answers what to show. Those that cost money come with the purchase.
    std::vector<LootData> Take(int step) const;
    int GetSpecialId(int page) const;  // whom the last step of a page brings; -1: nobody

    bool Waits() const;  // a step is full, or could be
    bool DayWaits() const { return !Table().Dailies.empty() && Saved().Waits(); }
    bool AdWaits() const { return Shop().AdWaits(); }
    // The event is over: gives all that the points are worth.
    void End() const;
    static void GiveLate(const std::vector<LootData>& gifts, const EventPlace& place);
    static std::vector<Given> TakeLate();  // what the ends of events have brought since

    const EventPackEntity& RowOf(int step) const;
    void Took(int step) const;
};

// A step whose gifts cost money.
template <EventType event>
class SeasonPurchaseReward : public PurchaseReward {
  public:
    static std::unique_ptr<PurchaseReward> Of(const PurchaseOrder& order) {
        const int step = Season::Of(event).StepOf(order.Product);
        return step < 0 ? nullptr : std::make_unique<SeasonPurchaseReward>(step);
    }
    explicit SeasonPurchaseReward(int step)
        : PurchaseReward(Season::Of(event).RowOf(step).Rewards), step(step) {
        for (LootData& reward : Rewards) reward = Season::Of(event).Reward(reward);
    }

  protected:
    // The store may deliver late, when the event has begun anew and the step can't be taken yet.
    void OnCollect() override {
        if (Season::Of(event).CanTake(step)) Season::Of(event).Took(step);
    }

  private:
    int step;
};
using ValentinePurchaseReward = SeasonPurchaseReward<EventType::Valentine>;
using HollyJollyPurchaseReward = SeasonPurchaseReward<EventType::Noel_New>;
using EasterPurchaseReward = SeasonPurchaseReward<EventType::Easter>;
using HelloSummerPurchaseReward = SeasonPurchaseReward<EventType::HelloSummer>;
