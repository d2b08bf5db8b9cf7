#pragma once
// Tells one vendor of events and of the player. A vendor that is missing, or not ready, is told nothing: what
// happens meanwhile is lost.
#include "platform/devices/vendors.h"

// An event by its name, with all that is to be said of it. Any record of texts and numbers is one:
//
//     struct ads_click { std::string source; };
//     MEMBERS(ads_click, source)
struct IEventData {
    std::string EventName;
    ITrackingProvider::Values Parameters;

    explicit IEventData(std::string name) : EventName(std::move(name)) {}
    template <Described Event>
    IEventData(const Event& event) : EventName(TypeName<Event>()) {
        ForEachMember<Event>(
            [&](std::string_view name, auto member) { Parameters.emplace_back(name, event.*member); });
    }
};

class AnalyticTracker {
  public:
    virtual ~AnalyticTracker() = default;
    bool IsReady() const { return Provider() && Provider()->IsReady(); }
    void LogEvent(const IEventData& event) const {
        if (IsReady()) Provider()->Track(event.EventName, event.Parameters);
    }
    void SetUserId(const std::string& id) const {
        if (IsReady()) Provider()->SetUserId(id);
    }
    // Sets each member by its name; an empty text is not known yet.
    template <Described Properties>
    void SetUserProperty(const Properties& properties) const {
        if (IsReady())
            ForEachMember<Properties>([&](std::string_view name, auto member) {
                if (const std::string& value = properties.*member; !value.empty())
                    Provider()->SetUserProperty(std::string(name), value);
            });
    }

  protected:
    virtual ITrackingProvider* Provider() const = 0;  // null: there is none
};
