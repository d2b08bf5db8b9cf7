#pragma once
// Who gives something each day, one thing after the other, keeps here how far the player is.
#include "save/base_data_save.h"

class DailySave : public BaseDataSave, public INextDay {
  public:
    int Day = 0;            // gifts taken so far, so also the next one
    bool Rewarded = false;  // today's is taken

    void Clear() override;
    void Recive();  // saves
    void NextDay() override { Rewarded = false; }
};
MEMBERS(DailySave, Day, Rewarded, key)
