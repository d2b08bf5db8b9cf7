#pragma once
// The road of a record into the store (core/save_service.h): an end that keeps nothing, a record shown as a
// text, and the smallest example of the whole.
#include "core/record.h"
#include "core/save_service.h"
#include "platform/devices/store.h"
#include "platform/log.h"
#include "platform/random.h"
#include "platform/world/object.h"

class NullSaver : public ISaver {
  public:
    std::string Path() const override { return {}; }
    void Save(const std::string&, const std::string&) override {}
    std::string Load(const std::string&) const override { return {}; }
    bool Exists(const std::string&) const override { return false; }
    void DeleteAll() override {}
};

namespace JsonExtension {
inline std::string Serialize(const Owner& record) {
    return JsonSerializer().Serialize(record);
}
inline void Dump(const Owner& record) {
    Log::Info(Serialize(record));
}
}  // namespace JsonExtension

struct SampleSaveData : Owner {
    int id = 0;
};
MEMBERS(SampleSaveData, id)
RECORD(SampleSaveData)

// Draws a number at each start, and tells the one before.
class SaveSample : public Component {
  public:
    SampleSaveData Data;

  protected:
    void OnCreate() override {
        const std::string path = Store::GetText("SavePath", "com.tavrin.sample");
        Store::Set("SavePath", path);
        service.emplace(std::make_unique<PlayerPrefsSaver>(path), std::make_unique<JsonSerializer>());
    }
    void OnStart() override {
        service->Load("SampleSave", Data);
        Log::Info("[Save] Old: " + JsonExtension::Serialize(Data));
        Data.id = Random::IntBelow(0, 100);
        service->Save("SampleSave", Data);
        Log::Info("[Save] New: " + JsonExtension::Serialize(Data));
    }

  private:
    std::optional<SaveService> service;
};
