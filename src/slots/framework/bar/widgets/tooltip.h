#pragma once

#include "engine/ui/text.h"

namespace slots {

// A short message that goes by itself.
class Tooltip : public engine::Component {
public:
    void Open(const std::string& message);
    void Close();

    void OnCreated() override;

private:
    engine::Ref<engine::Text> messageText;
    float duration = 2.5f;  // seconds of game time
    bool isOpen = false;
    EXPOSE(Tooltip, messageText, duration)
};

}  // namespace slots
