/*
 * Loads the player's tier from the local store when created and, if that holds none and a tier
 * server is set, asks the server and stores a usable answer.
 */
#include "app/services/user_tier.h"

#include "app/services/cloud/cloud_save_manager.h"
#include "app/services/servers.h"
#include "core/record.h"
#include "platform/devices/store.h"

using ResponseModel = ResponseOf<UserTierModel>;
MEMBERS_OF(ResponseModel, BaseResponse, data)

namespace {
constexpr const char* LocalCacheKey = "UserTier";

template <class T>
T Read(const std::string& text) {
    T read;
    // Text that does not parse leaves the default values, so tier is 0.
    if (const auto json = Json::Parse(text)) records::Read(read, *json);
    return read;
}
}  // namespace

void UserTierDefinition::OnCreate() {
    known = Read<UserTierModel>(Store::GetText(LocalCacheKey));
    if (known.tier == 0 && !Servers::Get().Tier.empty()) Routines::StartFor(this, Fetch(), Segment::Real);
}

Routine UserTierDefinition::Fetch() {
    const Http::Response answer = co_await Http::Get(Servers::Get().Tier + "/api/user-tier/get");
    const auto reply = Read<ResponseModel>(answer.Body);
    // An answer without a tier is not stored, so the next creation asks again.
    if (!reply.Ok() || !reply.data || reply.data->tier == 0) co_return;
    known = *reply.data;
    std::string text;
    records::Write(known, text);
    Store::Set(LocalCacheKey, text);
}
