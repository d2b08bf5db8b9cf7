#pragma once
// When the player last left the restaurant; what it earns meanwhile counts from there.
#include "platform/datetime.h"
#include "save/base_data_save.h"

class TimeSave : public BaseDataSave, public IClock {
  public:
    DateTime LastTimeOut;

    void Fix() override;
    void FixClock(DateTime left) override;
    void Clear() override { SetLastTimeOut(); }
    TimeSpan TimeOut() const;  // how long the player has been away
    void SetLastTimeOut();
};
MEMBERS(TimeSave, LastTimeOut, key)

class TimeNormalSave : public OfRestaurant<TimeSave> {};
class TimeUniverseSave : public OfUniverse<TimeSave, IUniverse> {};
class TimeUniverseSpecialSave : public OfUniverse<TimeSave, IUniverseSpecial> {};
MEMBERS_OF(TimeNormalSave, TimeSave)
MEMBERS_OF(TimeUniverseSave, TimeSave)
MEMBERS_OF(TimeUniverseSpecialSave, TimeSave)
