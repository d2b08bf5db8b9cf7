#pragma once
// Stands in for the vendors of analytics and attribution: writes what they would be told into a file, a line
// each.
#include <fstream>
#include <map>

#include "platform/devices/vendors.h"

class LocalAnalytics : public AnalyticsKit, public AttributionKit {
  public:
    explicit LocalAnalytics(const std::string& path) : file(path, std::ios::app) {}
    static void Offer();  // when ZESTORIA_ANALYTICS names the file

    Answer<bool> Start() override;
    void SetUserId(const std::string& id) override { SetUserProperty("user_id", id); }
    void SetUserProperty(const std::string& name, const std::string& value) override;
    void LogEvent(const std::string& name,
                  const std::vector<std::pair<std::string, Value>>& parameters) override;

    void Start(const std::string& appToken, TrackingEnvironment environment) override;
    void Track(const std::string& eventToken) override;
    void TrackRevenue(const AdReport& paid) override;
    void TrackRevenue(const std::string& eventToken, const std::string& transaction, double amount,
                      const std::string& currency) override;

  private:
    std::ofstream file;
    std::map<std::string, std::string> properties;
};
