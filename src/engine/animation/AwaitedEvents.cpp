/*
 * Collects the event names registered for a component's classes.
 */
#include "engine/animation/AwaitedEvents.h"

// Built at first use, since registrations run from static initialisers of other files.
std::vector<AwaitedEvents::Entry>& AwaitedEvents::All() {
    static std::vector<Entry> all;
    return all;
}

std::vector<std::string_view> AwaitedEvents::Of(const Component& component) {
    std::vector<std::string_view> events;
    for (const Entry& entry : All())
        if (entry.includes(component)) events.insert(events.end(), entry.events.begin(), entry.events.end());
    return events;
}
