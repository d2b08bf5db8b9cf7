#pragma once
// Which prizes of the Thanksgiving wheel are won. Each can be won once, until the wheel is filled anew.
#include "save/base_data_save.h"

class ThanksGivingSave : public BaseDataSave {
  public:
    std::vector<bool> List;  // by position in the table

    void Fix() override;
    void Clear() override { ResetSpin(); }
    void ResetSpin();
    void Set(int id) { List[static_cast<size_t>(id)] = true; }
};
MEMBERS(ThanksGivingSave, List, key)
