#pragma once
// Whom the game asks while it runs: content/settings/Servers.yaml. What has no address there is not asked.
#include <string>

#include "platform/describe.h"

struct Servers {
    std::string Time;     // a time server, "host" or "host:port"
    std::string Tier;     // https://...
    std::string Values;   // a file that stands in for the server of remote values
    std::string Updates;  // a file that stands in for the store's updates
    std::string Chat;     // https://... for the team's own messages

    static Servers& Get() {
        static Servers servers;
        return servers;
    }
};
MEMBERS(Servers, Time, Tier, Values, Updates, Chat)
