/*
 * Lets a feature popup close once for each showing. Initialize clears isClosing, which Close sets,
 * and the time running out counts only until then.
 */
#include "slots/framework/popups/feature_popup.h"

namespace slots {

void FeaturePopup::Initialize(bool enableAutoClose, bool useVibrate) {
    isClosing = false;
    if (!popupAutoCloser) {
        popupAutoCloser = GetObject().Get<PopupAutoCloser>();
        // Subscribed only when the closer is first found, so later showings add no second handler.
        if (popupAutoCloser)
            popupAutoCloser->onTimesUp.Add(this, [this] {
                if (!isClosing) OnTimesUp();
            });
    }
    if (popupAutoCloser) popupAutoCloser->SetEnabled(enableAutoClose);
    if (useVibrate) Vibrate();
}

void FeaturePopup::Close() {
    if (std::exchange(isClosing, true)) return;
    PopupBehaviour::Close();
}

}  // namespace slots
