#pragma once
// The special staff that came to help for a while.
#include <optional>

#include "platform/datetime.h"
#include "save/base_data_save.h"

struct HelperData {
    int Name = 0;  // position in DB_RandomName
    int Minestone = 0, Star = 0;
    int Special = 0;
};
MEMBERS(HelperData, Name, Minestone, Star, Special)

class HelperSave : public BaseDataSave, public IClock {
  public:
    int Free = -1;                     // invitations left that need no ad
    DateTime LastTimeExistSpecial;     // when the invited one leaves
    std::optional<HelperData> Helper;  // who was invited last
    int CountHelper = 0;               // how often the helper has offered to stay on

    void Fix() override;
    void FixClock(DateTime left) override;
    void OpenFree() { Free--; }
    void SetHelper(const HelperData& data);  // the helper comes, or stays on
    void ReusedHelper() { CountHelper++; }
    void ResetHelper() { CountHelper = 0; }
};
MEMBERS(HelperSave, Free, LastTimeExistSpecial, Helper, CountHelper, key)
