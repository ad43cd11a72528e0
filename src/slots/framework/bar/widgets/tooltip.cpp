/*
 * Shows a message for a set time, then hides itself.
 */
#include "slots/framework/bar/widgets/tooltip.h"

namespace slots {

// Its first opening creates it.
void Tooltip::OnCreated() {
    Component::OnCreated();
    if (!isOpen) GetObject().SetActive(false);
}

void Tooltip::Open(const std::string& message) {
    // Drops the old timer, which would close the new message early.
    Close();
    // Set before activation, because OnCreated would otherwise hide it again.
    isOpen = true;
    GetObject().SetActive(true);
    messageText->Set(message);
    After(duration, [this] { Close(); });
}

void Tooltip::Close() {
    if (!std::exchange(isOpen, false)) return;
    CancelCalls();
    GetObject().SetActive(false);
}

}  // namespace slots
