/*
 * Fills the popups that tell what a feature brought and runs their count. Initialize stores the
 * amount and the share action, shows 0 and starts Counting. While a count runs countEnds is not 0,
 * and OnConfirm reads it to tell a press that ends the count from one that closes.
 */
#include "slots/framework/popups/result_popups.h"

#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/popups/popup_system.h"

namespace slots {

void ResultWinPopup::Initialize(int64 winCoins, bool enableAutoClose, std::function<void()> onShare) {
    FeaturePopup::Initialize(enableAutoClose, false);
    coins = winCoins;
    // The question also stores the amount, so it is asked once for a popup, and before Counting,
    // which drops its duration when the coins are known.
    isKnown = PopupSystem::Get()->TellsWinAgain(coins);
    shareAction = std::move(onShare);
    if (share) share->Show(bool(shareAction));
    PlaySound(beginSound);
    if (coinsText) SetNumber(*coinsText, 0);
    if (autoCounting) Counting(countingDuration);
}

void ResultWinPopup::SetSpinCount(int32 freeSpins) {
    if (spinCountText) spinCountText->Set(std::to_string(freeSpins));
}

void ResultWinPopup::Counting(float duration) {
    CancelCall(std::exchange(countEnds, 0));
    if (isKnown) duration = 0;
    if (duration > 0) countEnds = After(duration, [this] { countEnds = 0; });
    if (coinsText)
        SetNumber(*coinsText, SlotMachineUtils::CurrencyExchange(coins),
                  {.comma = true, .countingTime = duration, .useKMB = useKMB});
}

void ResultWinPopup::OnConfirm() {
    // Read first, because Counting(0) cancels the timer and sets countEnds to 0.
    const bool counts = countEnds != 0;
    Counting(0);
    if (!twoPresses || !counts) Close();
}

void ResultWinPopup::OnShare() {
    if (!isClosing && shareAction) shareAction();
}

void ResultLosePopup::Initialize(int64 /*coins*/, bool enableAutoClose) {
    FeaturePopup::Initialize(enableAutoClose, false);
    PlaySound(beginSound);
}

}  // namespace slots
