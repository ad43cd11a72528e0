#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"

namespace engine {

class EventListener;

// Carries notices from who sends them to whatever the layouts bound to the channel's name, such as red dots
// and badges. Who is hidden during a broadcast doesn't hear of it.
class EventChannel {
public:
    static EventChannel& Named(const std::string& name);

    void RegisterListener(EventListener& listener);
    void UnregisterListener(EventListener& listener);
    // The last registered listener hears of it first.
    void Broadcast(const Value& item) const;

private:
    std::vector<Ref<EventListener>> listeners_;
};

// Listens to its channel while it is shown, and hands what it hears to the operation that the layout names.
class EventListener : public Component {
public:
    std::string eventChannel;
    std::string response;

    void OnEventBroadcast(const Value& item);

    void OnShown() override { EventChannel::Named(eventChannel).RegisterListener(*this); }
    void OnHidden() override { EventChannel::Named(eventChannel).UnregisterListener(*this); }
    EXPOSE(EventListener, eventChannel, response)
};

}  // namespace engine
