/*
 * Fills a message box's title, text and button; an empty button label hides the button, and
 * CanBack then refuses the back key too.
 */
#include "slots/framework/popups/message_popup.h"

namespace slots {

void MessagePopup::Initialize(const std::string& title, const std::string& message,
                              const std::string& button) {
    if (titleText) titleText->Set(title);
    if (messageText) messageText->Set(message);
    if (!buttonText) return;
    buttonText->Set(button);
    if (const auto above = buttonText->GetObject().GetAbove<engine::Button>()) above->Show(!button.empty());
}

}  // namespace slots
