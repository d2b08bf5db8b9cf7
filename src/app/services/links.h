#pragma once
// Where players find more of the game: content/settings/Links.yaml. What has no address there is not offered.
#include <string>

#include "platform/describe.h"

struct Links {
    std::string Store;      // the page where players rate the game, and which they share
    std::string Social;     // the game's page in a social network
    std::string Community;  // an invitation to the players' chat
    std::string Support;    // a mail address

    static Links& Get() {
        static Links links;
        return links;
    }
};
MEMBERS(Links, Store, Social, Community, Support)
