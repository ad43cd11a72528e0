/*
 * Counts the free game's win up from zero; the id of the pending call doubles as the sign that the
 * count still runs.
 */
#include "slots/machines/1082/result_win_popup.h"

#include "slots/framework/info/slot_machine_utils.h"

namespace slots::machine1082 {

void ResultWinPopup1082::SetInfo(int64 win, int32 spinNum, bool enableAutoClose) {
    FeaturePopup::Initialize(enableAutoClose, false);
    PlaySound(beginSound);
    spinNumText->Set(std::to_string(spinNum));
    totalWinText->startValue = 0;
    totalWinText->endValue = SlotMachineUtils::CurrencyExchange(win);
    totalWinText->Play();
    // A call left from an earlier SetInfo would otherwise clear the new id too soon.
    CancelCall(countEnds);
    countEnds = After(totalWinText->duration, [this] { countEnds = 0; });
}

void ResultWinPopup1082::OnClickCloseButton() {
    if (countEnds == 0) return Close();
    // The id becomes zero here, so the next press closes.
    CancelCall(std::exchange(countEnds, 0));
    totalWinText->Stop(false);
}

}  // namespace slots::machine1082
