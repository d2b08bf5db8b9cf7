/*
 * Translates the records of two digging mini games between the form they are played in and the
 * form they are stored in, and keeps their boards playable. Each Stored is built from a record and
 * adds fields that are worked out from it; Restore turns what was read back into the played form.
 * In play a hidden or found thing is one number, with -1 for none. The shared base class holds the
 * rules for repair, clock and progress.
 */
#include "save/events/event_dig_save.h"

#include <algorithm>
#include <optional>

#include "core/date_time.h"
#include "core/record.h"
#include "save/waits.h"
#include "tables/datalive_manager.h"

struct MiniGameEasterSave::Stored : MiniGameEasterSave {
    int Point = 0;  // eggs found
    int EggsPresent = -1;

    // Point is counted before the list is filled up. With two eggs found, Point is 2 and the list
    // gets three more entries of -1; Restore removes these again.
    explicit Stored(const MiniGameEasterSave& record)
        : MiniGameEasterSave(record), Point(static_cast<int>(ListEggs.size())), EggsPresent(Hidden()) {
        constexpr size_t basket = 5;
        // The larger of both sizes, so that a longer list is never cut.
        ListEggs.resize(std::max(basket, ListEggs.size()), -1);
    }
    void Restore() { std::erase(ListEggs, -1); }
};
MEMBERS(MiniGameEasterSave::Stored, Dictionary, ListEggs, Point, Milestone, EggsPresent, TimeAddShovel,
        LastOpenTime, TimeWatchAdInDay, LastOpenTimeShop, key)
RECORD(MiniGameEasterSave)

struct SummerData {
    HelloSummerType Type = HelloSummerType::StarFish;
    int Id = -1;  // its colour; -1: not found yet
};
MEMBERS(SummerData, Type, Id)

struct LandPlotSummerSave {
    LandPlotType Type = LandPlotType::Lock;
    std::optional<SummerData> Summer;
    bool MarkEgg = false;
    int Reward = LandPlotSave::Nothing;
};
MEMBERS(LandPlotSummerSave, Type, Summer, MarkEgg, Reward)

struct MiniGameHelloSummerSave::Stored : MiniGameHelloSummerSave {
    ::Dictionary<int, LandPlotSummerSave> Dictionary;
    std::vector<SummerData> ListSummer;  // a place for each kind
    int CountSummer = 0;
    std::optional<SummerData> Present;

    explicit Stored(const MiniGameHelloSummerSave& record)
        : MiniGameHelloSummerSave(record),
          CountSummer(static_cast<int>(ListEggs.size())),
          Present(DataOf(Hidden())) {
        for (const auto& [id, plot] : record.Dictionary)
            Dictionary.Add(id, {plot.Type, DataOf(plot.Egg), plot.MarkEgg, plot.Reward});
        // Each kind starts with Id -1, which ThingOf turns into -1 and Restore leaves out.
        for (HelloSummerType type : EnumValues<HelloSummerType>()) ListSummer.push_back({type});
        for (size_t i = 0; i < std::min(ListEggs.size(), ListSummer.size()); i++)
            if (const auto data = DataOf(ListEggs[i])) ListSummer[i] = *data;
    }
    void Restore() {
        for (const auto& [id, plot] : Dictionary) {
            // The member of the same name in Stored hides the played board, so the base class has
            // to be named. A missing plot is created.
            LandPlotSave& own = MiniGamePointSave::Dictionary[id];
            // If the text names no thing for a plot, the one already in the record stays.
            const auto summer = plot.Summer ? plot.Summer : DataOf(own.Egg);
            own = {id, plot.Type, summer ? ThingOf(*summer) : -1, plot.MarkEgg, plot.Reward};
        }
        ListEggs.clear();
        for (const SummerData& data : ListSummer)
            if (const int thing = ThingOf(data); thing != -1) ListEggs.push_back(thing);
    }

  private:
    static std::optional<SummerData> DataOf(int thing) {
        if (thing < 0) return std::nullopt;
        // Reverses ThingOf. If Colors were 5, type 2 with colour 3 would be stored as 13, and 13 /
        // 5 = 2 with remainder 3 leads back.
        return SummerData{static_cast<HelloSummerType>(thing / Colors), thing % Colors};
    }
    static int ThingOf(const SummerData& data) {
        // A colour equal to Colors would read back as colour 0 of the next type, so the range is
        // checked along with the type's name.
        const bool known = !EnumName(data.Type).empty() && data.Id >= 0 && data.Id < Colors;
        return known ? static_cast<int>(data.Type) * Colors + data.Id : -1;
    }
};
MEMBERS(MiniGameHelloSummerSave::Stored, Dictionary, ListSummer, CountSummer, Milestone, Present,
        TimeAddShovel, LastOpenTime, TimeWatchAdInDay, LastOpenTimeShop, key)
RECORD(MiniGameHelloSummerSave)

void MiniGamePointSave::Fix() {
    Milestone = std::max(Milestone, 0);
    // A board without anything to find would never end.
    bool hides = false, fits = true;
    for (const auto& [id, plot] : Dictionary) {
        hides |= plot.Egg >= 0 && plot.Type == LandPlotType::Lock;
        fits &= id >= 0 && id < Plots;
    }
    // An empty board hides nothing and is reset too; a single plot outside the range gives up the
    // whole board.
    if (!hides || !fits) Reset();
}

void MiniGamePointSave::FixClock(DateTime) {
    const DateTime now = DateTimeStatic::UtcNow();
    // If the clock was set back, the wait is at most one full interval from now.
    TimeAddShovel = std::min(TimeAddShovel, now.AddSeconds(DataManager::Live->GameConfig.TimeAddShovel));
    LastOpenTime = std::min(LastOpenTime, now.AddDays(1));
}

void MiniGamePointSave::Clear() {
    Dictionary.Clear();
    ListEggs.clear();
    Milestone = TimeWatchAdInDay = 0;
    TimeAddShovel = LastOpenTime = LastOpenTimeShop = {};
}

// Returns the first thing on the board, whether its plot is still locked or not.
int MiniGamePointSave::Hidden() const {
    for (const auto& [id, plot] : Dictionary)
        if (plot.Egg >= 0) return plot.Egg;
    return -1;
}

void MiniGamePointSave::OpenEgg(int egg) {
    ListEggs.push_back(egg);
    Reset();
}
void MiniGamePointSave::NextMilestone(int last) {
    // Stops at last: with last at 4, a Milestone of 4 stays 4, but the finds are still cleared.
    Milestone = std::min(Milestone + 1, last);
    ListEggs.clear();
}
void MiniGamePointSave::SetLastTime(double seconds) {
    TimeAddShovel = In(seconds);
}

// Doesn't save; the rollover in DatasaveManager stores the record after this step.
void MiniGamePointSave::NextDay() {
    TimeWatchAdInDay = 0;
    LastOpenTime = DateTimeStatic::UtcNow();
}
