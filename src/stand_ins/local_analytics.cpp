#include "stand_ins/local_analytics.h"

#include <cmath>
#include <cstdlib>
#include <fstream>
#include <map>

#include "platform/devices/vendors.h"
#include "platform/world/time.h"

namespace {
std::ofstream file;  // closed: nobody asks for it

// One vendor's share of the file: analytics write plain lines, others begin theirs with who they are.
template <class Kit>
class LocalTracking : public Kit {
  public:
    explicit LocalTracking(std::string who = "") : who(std::move(who)) {}

    // Offer opens the file before it makes the kits, so this is false if opening failed.
    bool IsReady() const override { return file.good(); }
    void SetUserId(const std::string& id) override { SetUserProperty("user_id", id); }
    // Told before each event, but only worth a line when it has changed.
    void SetUserProperty(const std::string& name, const std::string& value) override {
        // The exchange stores the new value and returns the old one. An unknown name starts out
        // empty, so setting it to an empty text first writes no line.
        if (std::exchange(properties[name], value) != value) file << "  " << name << '=' << value << '\n';
    }
    void Track(const std::string& event, const ITrackingProvider::Values& parameters) override {
        file << who << event;
        for (const auto& parameter : parameters)
            std::visit([&](const auto& value) { file << ' ' << parameter.first << '=' << value; },
                       parameter.second);
        // Ending with endl flushes, so the event is in the file even if the game dies right after.
        // Lines of properties are not flushed by themselves.
        file << std::endl;
    }

  private:
    const std::string who;
    std::map<std::string, std::string> properties;
};

class FirebaseTrackingProvider : public LocalTracking<AnalyticsKit> {
  public:
    using LocalTracking::LocalTracking;
    Answer<bool> Start() override {
        Answer<bool> started;
        started.Give(IsReady());
        return started;
    }
};

class AdjustTrackingProvider : public LocalTracking<AttributionKit> {
  public:
    using LocalTracking::LocalTracking;
    void Start(const std::string& appToken, TrackingEnvironment environment) override {
        Track("starts", {{"token", appToken}, {"environment", std::string(EnumName(environment))}});
    }
    void TrackRevenue(const std::string& source, const ImpressionData& paid) override {
        // Goes through Track, so an ad that pays 0.012 gives a line that begins "attribution ad"
        // and ends "revenue=0.012".
        Track("ad", {{"source", source},
                     {"network", paid.AdNetwork},
                     {"placement", paid.AdPlacement},
                     {"revenue", static_cast<float>(paid.Revenue)}});
    }
    void TrackRevenue(const std::string& eventToken, const std::string& transaction, double amount,
                      const std::string& currency) override {
        Track(
            eventToken,
            {{"transaction", transaction}, {"revenue", static_cast<float>(amount)}, {"currency", currency}});
    }
};

class Social : public SocialKit {
  public:
    Answer<bool> Start() override {
        Answer<bool> started;
        // Asks the stream itself, as this kit has no share in LocalTracking.
        started.Give(file.good());
        return started;
    }
    void ActivateApp() override { file << "social activated" << std::endl; }
};
}  // namespace

void LocalAnalytics::Offer() {
    const char* path = std::getenv("ZESTORIA_ANALYTICS");
    // Unset and empty are treated alike: the vendors stay as they were.
    if (!path || !*path) return;
    // Opened for appending, so the lines of earlier runs stay.
    file.open(path, std::ios::app);
    Vendors::Get().Analytics = std::make_shared<FirebaseTrackingProvider>();
    Vendors::Get().Attribution = std::make_shared<AdjustTrackingProvider>("attribution ");
    Vendors::Get().Social = std::make_shared<Social>();
}

void LocalAnalytics::Write(const std::string& line) {
    // Callers needn't know whether Offer opened a file. Seconds are rounded to the nearest, so
    // 12.6 is written as 13.
    if (file.is_open()) file << "at " << std::lround(Time::Real()) << " s: " << line << std::endl;
}
