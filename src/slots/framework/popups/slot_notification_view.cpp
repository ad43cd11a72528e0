/*
 * Fades one message in and out, with isOpen shared by Open and Close: a message that replaces an
 * open one keeps the present opacity, and Close acts once for an opening.
 */
#include "slots/framework/popups/slot_notification_view.h"

#include "engine/anim/tween.h"

namespace slots {

void SlotNotificationView::Open(const std::string& message, bool autoClose, std::function<void()> onClosed) {
    closed = std::move(onClosed);
    GetObject().SetActive(true);
    if (closeButton) closeButton->Hide();
    if (messageText) messageText->Set(message);
    if (!isOpen) GetObject().Get<engine::AlphaGroup>()->SetOpacity(0);
    isOpen = true;
    Fade(1, openTime, [this, autoClose] {
        if (closeButton) closeButton->Show(!autoClose);
    });
    if (!autoClose) return;
    // The timer of an earlier message would cut this one short.
    CancelCall(closing);
    closing = After(duration, [this] { Close(); });
}

void SlotNotificationView::Close() {
    if (!std::exchange(isOpen, false)) return;
    if (closeButton) closeButton->Hide();
    Fade(0, closeTime, [this] {
        if (closed) closed();
        // Asked after closed(), which may have opened the next message; the object then stays
        // active.
        if (!isOpen) GetObject().SetActive(false);
    });
}

void SlotNotificationView::Fade(float opacity, float seconds, std::function<void()> done) {
    Animate(*this, engine::Tween::Fade(opacity), {.seconds = seconds, .done = std::move(done)});
}

}  // namespace slots
