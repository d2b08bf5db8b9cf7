/*
 * Finds the path and password under which the stored records can be read, and mends damaged
 * records from the store's copy. FindRecords tries candidates and falls back to the whole copy
 * when none opens anything; Load then reads the records and repairs the damaged ones singly or all
 * together. Both note what happened in one shared report, which gathers until TakeReport hands it
 * over. BeginRestaurant writes the mark by which Load tells whether store and copy belong
 * together.
 */
#include "save/recovery.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "platform/devices/crypto.h"
#include "platform/devices/store.h"
#include "platform/log.h"
#include "tables/settings.h"

struct SaveSettings {
    std::string Password;
};
MEMBERS(SaveSettings, Password)

namespace {
Recovery::Report report;

// A missing row and one that holds no text both read as empty, so callers test for emptiness
// alone.
std::string TextIn(const Store::Entries& entries, const std::string& key) {
    auto found = entries.find(key);
    auto text = found != entries.end() ? std::get_if<std::string>(&found->second) : nullptr;
    return text ? *text : "";
}

bool IsRecord(const std::string& key) {
    return key.find("/Save/") != std::string::npos;
}

// Whether any record can be read so. A wrong password may decode one, even to a text that begins like a
// record, but what follows is nonsense.
bool Opens(const std::vector<std::string>& keys, const Recovery::Place& place) {
    SimpleEncoder encoder(place.Password);
    // One readable record is enough: a few damaged ones must not make the right password look
    // wrong, as Load mends them later.
    return std::ranges::any_of(keys, [&](const std::string& key) {
        if (!key.starts_with(place.Path + "/Save/")) return false;
        const auto text = encoder.Decode(Store::GetText(key));
        const auto record = text ? Json::Parse(*text) : std::nullopt;
        return record && record->As<JsonValue::Object>();
    });
}

// Those that only fit the restaurant in which they were stored.
bool BelongsToRestaurant(BaseDataSave* record) {
    return record->key == "Map" || record->key == "User" || dynamic_cast<INextMap*>(record) ||
           dynamic_cast<IUniverse*>(record) || dynamic_cast<IUniverseSpecial*>(record);
}

// Loads them and answers those that are damaged. One that only the copy knows was lost.
std::vector<BaseDataSave*> Read(SaveService& service, std::span<const std::unique_ptr<BaseDataSave>> records,
                                const Store::Entries& copy) {
    std::vector<BaseDataSave*> damaged;
    for (auto& record : records) {
        const std::string key = record->key;
        // A record that fails to load but has no row in the store or the copy is new, not damaged.
        if (!service.Load(key, *record) && (service.Exists(key) || copy.contains(service.FilePath(key))))
            damaged.push_back(record.get());
        record->key = key;  // whatever the text says
    }
    return damaged;
}
}  // namespace

Recovery::Place Recovery::FindRecords() {
    const std::string given = Settings::Load<SaveSettings>("SaveSettings").Password;
    const std::string standard = "com.tavrin.zestoria";
    if (Store::CopyTaken()) report.All = true;
    // The first round tries the store as it is, the second after the copy took its place, so keys
    // and candidates are read afresh in each.
    for (bool last : {false, true}) {
        const std::vector<std::string> keys = Store::Keys();
        const Store::Entries copy = Store::ReadCopy();
        const std::string paths[] = {Store::GetText("SavePath", standard), TextIn(copy, "SavePath"),
                                     standard},
                          passwords[] = {Store::GetText("SavePassword"), TextIn(copy, "SavePassword"), given};
        for (auto& path : paths)
            for (auto& password : passwords)
                if (!password.empty() && Opens(keys, {path, password})) return {path, password};
        // With neither records nor a copy there is nothing to open, so a password is chosen: the
        // stored one, else the given one, else three random letters, where a byte of 27 gives 'B'.
        if (copy.empty() && std::ranges::none_of(keys, IsRecord)) {
            std::string password = passwords[0].empty() ? passwords[2] : passwords[0];
            if (password.empty())
                for (uint8_t byte : Crypto::Random(3)) password += static_cast<char>('A' + byte % 26);
            return {paths[0], password};
        }
        if (copy.empty() || last) break;
        Log::Error("Nothing opens the stored records: the copy of the store takes its place.");
        Store::TakeCopy();
        report.All = true;
    }
    throw std::runtime_error("Your progress in " + Store::Path() +
                             " can't be read any more, and there is no copy of it. To begin anew, move this "
                             "file away and start Zestoria again.");
}

bool Recovery::Load(SaveService& service, std::span<const std::unique_ptr<BaseDataSave>> records) {
    Store::Entries copy = Store::ReadCopy();
    std::vector<BaseDataSave*> damaged = Read(service, records, copy);
    if (damaged.empty()) return true;
    // A record must not begin anew while the disk may still give back its copy.
    if (copy.empty()) copy = Store::ReadCopy(true);
    // A copy without this row reads as empty and so differs from a store that has one.
    if (!copy.empty() && TextIn(copy, "Restaurant") != Store::GetText("Restaurant") &&
        std::ranges::any_of(damaged, BelongsToRestaurant)) {
        Store::TakeCopy();
        report.All = true;
        // The rows have changed under the objects, so all are read again, also those that had
        // loaded well.
        damaged = Read(service, records, copy);
    }
    for (BaseDataSave* record : damaged) {
        const std::string key = record->key, copied = TextIn(copy, service.FilePath(key));
        // The copied text has to be in the store before the service can load it from there.
        if (!copied.empty()) Store::Set(service.FilePath(key), copied);
        bool restored = !copied.empty() && service.Load(key, *record);
        // Loading may have overwritten the key, and the record must be saved with its own.
        record->key = key;
        if (!restored) service.Save(key, *record);
        Log::Error("The record " + key + (restored ? " comes back from the copy." : " starts anew."));
        (restored ? report.Restored : report.Lost).push_back(key);
    }
    // False also when the copy has left nothing damaged, since the records were not sound at
    // first.
    return false;
}

void Recovery::BeginRestaurant() {
    Store::Set("Restaurant", Crypto::ToBase64(Crypto::Random(9)));
}

Recovery::Report Recovery::TakeReport() {
    // Leaves an empty report behind, so that nothing is told twice.
    return std::exchange(report, {});
}
