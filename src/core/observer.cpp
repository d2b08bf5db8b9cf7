/*
 * Fills the bus with one typed listener list per event and serves callers who know the event only
 * at run time.
 */
#include "core/observer.h"

Observer::Observer() {
    // The list at an index has that event's own type, on which the cast in Of relies.
    [this]<size_t... ids>(std::index_sequence<ids...>) {
        ((listeners[ids] = std::make_unique<EventListeners<static_cast<EventID>(ids)>>()), ...);
    }
    (std::make_index_sequence<EnumCount<EventID>>());
}

void RegisterListener(EventID id, Callback<> listener) {
    if (auto* bus = Observer::S()) bus->Of(id).AddPlain(std::move(listener));
}

void RemoveListener(EventID id, const Callback<>& listener) {
    if (auto* bus = Observer::S()) bus->Of(id).RemovePlain(listener);
}
