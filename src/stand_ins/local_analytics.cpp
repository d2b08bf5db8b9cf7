#include "stand_ins/local_analytics.h"

#include <cstdlib>

void LocalAnalytics::Offer() {
    const char* path = std::getenv("ZESTORIA_ANALYTICS");
    if (!path || !*path) return;
    auto kit = std::make_shared<LocalAnalytics>(path);
    Vendors::Get().Analytics = kit;
    Vendors::Get().Attribution = kit;
}

Answer<bool> LocalAnalytics::Start() {
    Answer<bool> started;
    started.Give(file.good());
    return started;
}

// Told before each event, but only worth a line when it has changed.
void LocalAnalytics::SetUserProperty(const std::string& name, const std::string& value) {
    if (std::exchange(properties[name], value) != value) file << "  " << name << '=' << value << '\n';
}

void LocalAnalytics::LogEvent(const std::string& name,
                              const std::vector<std::pair<std::string, Value>>& parameters) {
    file << name;
    for (const auto& parameter : parameters)
        std::visit([&](const auto& value) { file << ' ' << parameter.first << '=' << value; },
                   parameter.second);
    file << std::endl;
}

void LocalAnalytics::Start(const std::string& appToken, TrackingEnvironment environment) {
    file << "attribution " << appToken << ' ' << EnumName(environment) << std::endl;
}

void LocalAnalytics::Track(const std::string& eventToken) {
    file << "attribution " << eventToken << std::endl;
}

void LocalAnalytics::TrackRevenue(const AdReport& paid) {
    file << "attribution " << paid.Placement << ' ' << paid.Revenue << std::endl;
}

void LocalAnalytics::TrackRevenue(const std::string& eventToken, const std::string& transaction,
                                  double amount, const std::string& currency) {
    file << "attribution " << eventToken << ' ' << transaction << ' ' << amount << ' ' << currency
         << std::endl;
}
