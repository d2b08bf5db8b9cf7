#pragma once
// Listens in the place of the vendors of analytics and attribution.
#include <map>
#include <sstream>

#include "app/services/analytics/analytics.h"

class FakeAnalytics : public AnalyticsKit, public AttributionKit {
  public:
    std::map<std::string, std::string> Player;
    std::vector<std::string> Purchases;  // as many as the player had made by each event
    Answer<bool> Started;

    // From now on both vendors. They run once Started is given.
    static std::shared_ptr<FakeAnalytics> Use() {
        auto kit = std::make_shared<FakeAnalytics>();
        Vendors::Get().Analytics = kit;
        Vendors::Get().Attribution = kit;
        return kit;
    }
    // Since the last look, a line each.
    std::vector<std::string> Told() { return std::exchange(events, {}); }

    Answer<bool> Start() override { return Started; }
    bool IsReady() const override { return Started.Given() && Started.Value(); }
    void SetUserId(const std::string& id) override { Player["id"] = id; }
    void SetUserProperty(const std::string& name, const std::string& value) override { Player[name] = value; }
    void Track(const std::string& event, const ITrackingProvider::Values& parameters) override {
        std::ostringstream line;
        line << event;
        for (const auto& parameter : parameters)
            std::visit([&](const auto& value) { line << ' ' << parameter.first << '=' << value; },
                       parameter.second);
        events.push_back(line.str());
        Purchases.push_back(Player["iap_count"]);
    }
    void Start(const std::string&, TrackingEnvironment) override {}
    void TrackRevenue(const std::string& source, const ImpressionData& paid) override {
        events.push_back(source + " paid by " + paid.AdNetwork);
    }
    void TrackRevenue(const std::string& token, const std::string&, double, const std::string&) override {
        events.push_back(token);
    }

  private:
    std::vector<std::string> events;
};
