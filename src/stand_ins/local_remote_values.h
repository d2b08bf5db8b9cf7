#pragma once
// Stands in for the server of remote values: a JSON file {"name": "text"}.
#include <map>

#include "platform/devices/vendors.h"

class LocalRemoteValues : public RemoteValueKit {
  public:
    explicit LocalRemoteValues(std::string file) : file(std::move(file)) {}

    void SetDefaults(std::vector<std::pair<std::string, std::string>> values) override;
    Answer<bool> Fetch() override;
    std::string Get(const std::string& key) override;

  private:
    std::string file;
    std::map<std::string, std::string> defaults, fetched;
};
