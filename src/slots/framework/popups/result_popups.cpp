#include "slots/framework/popups/result_popups.h"

#include "slots/framework/info/slot_machine_utils.h"

namespace slots {

void ResultWinPopup::Initialize(int64 winCoins, bool enableAutoClose, std::function<void()> onShare) {
    FeaturePopup::Initialize(enableAutoClose, false);
    coins = winCoins;
    shareAction = std::move(onShare);
    if (share) share->Show(bool(shareAction));
    PlaySound(beginSound);
    if (coinsText) SetNumber(*coinsText, 0);
    if (autoCounting) Counting(countingDuration);
}

void ResultWinPopup::Counting(float duration) {
    if (coinsText)
        SetNumber(*coinsText, SlotMachineUtils::CurrencyExchange(coins),
                  {.comma = true, .countingTime = duration, .useKMB = useKMB});
}

void ResultWinPopup::OnConfirm() {
    Counting(0);
    Close();
}

void ResultWinPopup::OnShare() {
    if (!isClosing && shareAction) shareAction();
}

void ResultLosePopup::Initialize(int64 /*coins*/, bool enableAutoClose) {
    FeaturePopup::Initialize(enableAutoClose, false);
    PlaySound(beginSound);
}

}  // namespace slots
