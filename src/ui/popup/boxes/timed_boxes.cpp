/*
 * Shows two short messages that can close by themselves and holds the timer they share with other
 * popups. Each sets its text and timer before the base shows it.
 */
#include "ui/popup/boxes/timed_boxes.h"

#include "ui/popup/popup_class.h"

namespace ui {
namespace {

const PopupClass<SmallMessageBoxPopup> small(PopupType::SmallMessageBox);
const PopupClass<SystemMessagePopup> system(PopupType::SystemMessage);

}  // namespace

void CloseInTime(BasePopupMonoBehaviour& popup, bool zero_stays) {
    const char* const kName = "play time";
    // A popup shown again must not be closed by the timer of its earlier showing.
    popup.CancelCalls(kName);
    const float* given = popup.GetParam().GetObject<float>("PlayTime");
    const float play_time = given ? *given : 0;
    const auto close = [&popup] { popup.ClosePopup(); };
    // A play time of 3 closes after 4 seconds. Zero closes after 1, or sets no timer if zero_stays
    // is true.
    if (play_time > 0 || !zero_stays) popup.After(play_time + 1, close, engine::CallClock::Real, kName);
}

bool SmallMessageBoxPopup::ShowPopup() {
    _textMsg->Set(GetParam().GetString("message"));
    CloseInTime(*this, false);
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

bool SystemMessagePopup::ShowPopup() {
    NoUseOnAosBack();
    _textMsg->Set(GetParam().GetString("message"));
    CloseInTime(*this, true);
    return InstantiatePopup::ShowPopup();
}

}  // namespace ui
