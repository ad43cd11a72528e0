#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "slots/framework/popups/popup_behaviour.h"

namespace slots {

// A title, a text and a button, which is hidden when it has no text.
class MessagePopup : public PopupBackable {
public:
    void Initialize(const std::string& title, const std::string& message, const std::string& button);
    bool CanBack() const override { return buttonText && buttonText->GetObject().ActiveInTree(); }

private:
    engine::Ref<engine::Text> titleText, messageText, buttonText;
    EXPOSE(MessagePopup, titleText, messageText, buttonText)
};

}  // namespace slots
