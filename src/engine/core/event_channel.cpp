/*
 * Finds channels by name, creating them on first use, and passes each broadcast to the listeners
 * registered at that time. Channels are never erased, and a std::map doesn't move its elements, so
 * the references given out stay valid.
 */
#include "engine/core/event_channel.h"

#include "engine/base/log.h"

namespace engine {

EventChannel& EventChannel::Named(const std::string& name) {
    static std::map<std::string, EventChannel> all;
    return all[name];
}

void EventChannel::RegisterListener(EventListener& listener) { listeners_.push_back(listener); }

void EventChannel::UnregisterListener(EventListener& listener) {
    const auto known = std::find(listeners_.begin(), listeners_.end(), Ref<EventListener>(listener));
    if (known != listeners_.end()) listeners_.erase(known);
}

void EventChannel::Broadcast(const Value& item) const {
    // Walks a copy because listeners may register or unregister meanwhile; the check against the
    // live list skips those that an earlier one took out.
    const auto heard_by = listeners_;
    for (auto listener = heard_by.rbegin(); listener != heard_by.rend(); ++listener)
        if (std::find(listeners_.begin(), listeners_.end(), *listener) != listeners_.end())
            RunGuarded("event channel", [&] { (*listener)->OnEventBroadcast(item); });
}

void EventListener::OnEventBroadcast(const Value& item) {
    if (!GetObject().Perform(response, item))
        LogError("{}: nothing here has {}", GetObject().Name(), response);
}

}  // namespace engine
