#pragma once

#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace slots {

// A message over the machine, which goes by itself or is closed.
class SlotNotificationView : public engine::Component {
public:
    void Initialize() { GetObject().SetActive(false); }
    // A newer message takes the older one's place.
    void Open(const std::string& message, bool autoClose, std::function<void()> onClosed = {});
    void Close();

private:
    void Fade(float opacity, float seconds, std::function<void()> done);

    engine::Ref<engine::Text> messageText;
    engine::Ref<engine::Button> closeButton;
    float openTime = 0.15f, closeTime = 0.15f, duration = 2;  // seconds
    engine::CallId closing = 0;
    bool isOpen = false;
    std::function<void()> closed;
    EXPOSE(SlotNotificationView, messageText, closeButton, openTime, closeTime, duration, Close)
};

}  // namespace slots
