#pragma once
// The growth pass: each restaurant brings gifts on three tracks, two of which are bought for a whole country.
#include "save/base_data_save.h"
#include "tables/player_view.h"

struct MissionGrowthSave {
    int Mission = -1;                                // 0: its restaurant is reached
    bool Free = false, Normal = false, Vip = false;  // taken
};
MEMBERS(MissionGrowthSave, Mission, Free, Normal, Vip)

struct AreaSave {
    int Zone = -1;
    int Open = -1;                        // 1: reached
    std::vector<MissionGrowthSave> List;  // by level
    bool BoughtNormal = false, BoughtVip = false;

    void OpenArea() { Open = 1; }
};
MEMBERS(AreaSave, Zone, Open, List, BoughtNormal, BoughtVip)

class GrowthPackSave : public BaseDataSave, public INextMap {
  public:
    ::Dictionary<int, AreaSave> DicArea;  // by zone
    bool First = false;                   // the player has looked at the pass once
    int Buying = 0;                       // ordered by an earlier version: the zone whose track it was

    void Fix() override { Init(); }
    void NextMap() override { Init(); }
    // Other worlds bring gifts of their own.
    static bool Counts(int zone) { return WorldOf(zone) == Universe::None; }
    void Init();  // opens the gifts of all restaurants that the player has reached
    void ShowFirst();
    bool HasGift(int zone) const;  // a gift can be taken now
};
MEMBERS(GrowthPackSave, DicArea, First, Buying, key)
