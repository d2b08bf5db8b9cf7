#include "app/services/user_tier.h"

#include "app/services/servers.h"
#include "core/json.h"
#include "platform/devices/http.h"
#include "platform/devices/store.h"

namespace {
constexpr const char* LocalCacheKey = "UserTier";

std::optional<UserTierModel> Read(const JsonValue& data) {
    if (!data.As<JsonValue::Object>()) return {};
    return UserTierModel{static_cast<int>(MiniJson::GetInt(data, "tier")),
                         MiniJson::GetString(data, "country"), MiniJson::GetString(data, "country_code")};
}

std::string Write(const UserTierModel& model) {
    std::string text = "{\"tier\":" + std::to_string(model.tier) + ",\"country\":";
    Json::AppendText(text, model.country);
    text += ",\"country_code\":";
    Json::AppendText(text, model.country_code);
    return text + "}";
}
}  // namespace

void UserTierDefinition::OnCreate() {
    if (auto cached = Read(MiniJson::JsonDecode(Store::GetText(LocalCacheKey))))
        known = *cached;
    else if (!Servers::Get().Tier.empty())
        Routines::StartFor(this, Fetch(), Segment::Real);
}

Routine UserTierDefinition::Fetch() {
    const Http::Response answer = co_await Http::Get(Servers::Get().Tier + "/api/user-tier/get");
    const JsonValue reply = MiniJson::JsonDecode(answer.Body);
    const JsonValue* data = reply.Find("data");
    if (MiniJson::GetInt(reply, "status") != 200 || !data) co_return;
    if (auto told = Read(*data)) {
        known = *told;
        Store::Set(LocalCacheKey, Write(known));
    }
}
