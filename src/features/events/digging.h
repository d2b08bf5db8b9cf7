#pragma once
// Two games of digging, one for Easter's eggs and one for what the summer has buried.
#include "features/events/season.h"
#include "save/events/event_dig_save.h"

struct DiggingLook {
    Color SkyTop, SkyBottom, FarTop, FarBottom, NearTop, NearBottom, Blade, Rail, PlotTop, PlotBottom,
        OtherTop, OtherBottom, Lip, Soil, SoilBottom, Pit, PitBottom, Edge;
    Paint Accent;
    std::vector<Paint> Baskets;  // one after the other
    std::array<const char*, 3> Grows;
    int Thinker;  // who has hidden it all
};

// What a shovel brought to light.
struct Dug {
    struct Reward {
        int Plot;
        LootData What;
    };
    std::vector<Reward> Rewards{};
    int Number = 0;                  // of the basket
    std::vector<int> Basket{};       // with the thing that this board hid; empty: it was not found
    std::optional<LootData> Gift{};  // the basket is full
};

struct Digging {
    static constexpr int Side = 6, Plots = MiniGamePointSave::Plots;

    EventType Event;
    MiniGamePointTable EventTables::*Rows;
    MiniGamePointSave& (*Record)();
    CurrencyType Shovel;
    const char* Name;  // a term
    int Size;          // of a basket
    int Kinds;         // of things to find; the summer has three of each, in their order
    int GameConfig::*AdsPerDay;
    EventPlace Dig, Reward, Buy, Watch;
    const char* Ad;
    std::vector<PackageType> Bundles;
    void (*TellBasket)(int number);  // to the analytics, when it is full
    DiggingLook Look;

    static const Digging* Find(EventType event);
    static const Digging& Of(EventType event) { return *Find(event); }

    bool IsOpen() const;  // to the player
    const MiniGamePointTable& Table() const;
    MiniGamePointSave& Saved() const { return Record(); }
    double Held() const;  // shovels
    bool HasShovel() const { return Held() >= 1; }
    bool AdWaits() const { return Shop().AdWaits(); }
    int Lesson() const;
    int FindsLesson() const;  // the one after it
    EventShop Shop() const;
    int Found() const { return static_cast<int>(Saved().ListEggs.size()); }
    static int Apart(int plot, int other);  // steps from one to the other; the thing's prints are in one
    LootData Gift(int basket) const;        // the last one comes again and again
    LootData RewardOf(const LandPlotSave& plot) const;

    void Lay() const;   // a new board, when there is none
    int Teach() const;  // a plot with a diamond for a beginner
    // Takes a shovel, and gives all that is found at once. None: there is no shovel, or the plot is dug up.
    std::optional<Dug> Open(int plot) const;
    // Shovels come back by themselves, also while the game is closed.
    void Refill() const;

    int NextThing() const;  // to hide
};
