#pragma once
// When what is stored is damaged: what comes back from the store's copy, and what begins anew.
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "core/save_service.h"
#include "save/base_data_save.h"

namespace Recovery {
struct Place {
    std::string Path, Password;
};
// A row that was changed is mended; when nothing opens the records, the copy takes the store's place. Throws
// one clear sentence when there is none.
Place FindRecords();

// Loads all of them. A damaged one comes back alone, unless it belongs to another restaurant than the copy:
// then all do, so that two restaurants never mix. False: some were damaged.
bool Load(SaveService& service, std::span<const std::unique_ptr<BaseDataSave>> records);
// A restaurant begins anew, and with it the records that belong to it. Part of the same batch.
void BeginRestaurant();

// What has happened since the game started, until somebody has told the player.
struct Report {
    bool All = false;                         // everything is as it was in the copy
    std::vector<std::string> Restored, Lost;  // keys of single records; lost ones begin anew
    bool Empty() const { return !All && Restored.empty() && Lost.empty(); }
};
Report TakeReport();
}  // namespace Recovery
