#pragma once
// Stands in for the server of remote values: a JSON file {"name": value}. Values of any kind go, also whole
// documents.
#include <map>

#include "platform/devices/vendors.h"

class LocalRemoteValues : public IConfigProvider {
  public:
    explicit LocalRemoteValues(std::string file) : file(std::move(file)) {}

    Answer<bool> Fetch() override;
    std::optional<std::string> GetValue(const std::string& key) const override;

  private:
    std::string file;
    std::map<std::string, std::string> fetched;
};
