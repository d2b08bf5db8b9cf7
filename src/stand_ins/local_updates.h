#pragma once
// Stands in for the store's updates: a JSON file {"version": "1.1.0"} says which one is out. It downloads
// nothing, but takes its seconds, and fails when the file is gone by then; installing it closes the game.
#include "platform/devices/vendors.h"

class LocalUpdates : public AppUpdateKit, public Owner {
  public:
    explicit LocalUpdates(std::string file) : file(std::move(file)) {}

    Answer<std::optional<AppUpdate>> CheckUpdate() override;
    Answer<AppUpdateError> StartUpdate(AppUpdateType type, Callback<float> progress) override;
    Answer<AppUpdateError> CompleteUpdate() override;

  private:
    bool IsOut() const;  // a newer version
    Routine Download(Callback<float> progress, Answer<AppUpdateError> ended);

    std::string file;
};
