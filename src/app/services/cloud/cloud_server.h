#pragma once
// Where the game's own server is, and how the game logs in there: content/settings/Cloud.yaml, with the
// password from the environment.
#include <string>

#include "platform/describe.h"

struct CloudServer {
    std::string Address, User, Password;

    // Whether there is a server. The password never leaves this machine in the clear.
    bool Known() const {
        return !User.empty() && !Password.empty() &&
               (Address.starts_with("https://") || Address.starts_with("http://127.0.0.1:"));
    }
    static void Load();
    static CloudServer& Get() {
        static CloudServer server;
        return server;
    }
};
MEMBERS(CloudServer, Address, User)
