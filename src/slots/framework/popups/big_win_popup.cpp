/*
 * Counts a big win up and closes on a timer or a button. Initialize sets the popup up afresh for
 * each showing, Land marks the end of the count, and End and Close bring it down. Delayed calls
 * are cancelled both at the start and on closing, so that none from one showing acts on the next.
 */
#include "slots/framework/popups/big_win_popup.h"

#include "engine/anim/tween.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/popups/popup_system.h"

namespace slots {

void BigWinPopup::Initialize(int64 coins, bool enableAutoClose, std::function<void()> onShare, bool vibrate,
                             bool skip) {
    CancelCalls();
    const bool isKnown = PopupSystem::Get()->TellsWinAgain(coins);
    shareAction = std::move(onShare);
    if (share) share->Show(bool(shareAction));
    for (const auto& button : {share, confirm})
        if (button) button->SetTakesInput(false);
    After(buttonActivationDelay, [this] {
        for (const auto& button : {share, confirm})
            if (button) button->SetTakesInput(true);
    });
    if (vibrate) Vibrate();
    if (coinsText) {
        // Kept from the first showing only, because the next line may write 0 over it; read again
        // later, it could lose the count for good.
        if (!countingTime) countingTime = coinsText->duration;
        coinsText->duration = skip || isKnown ? 0 : *countingTime;
        coinsText->startValue = 0;
        coinsText->endValue = SlotMachineUtils::CurrencyExchange(coins);
        coinsText->Play();
        After(coinsText->duration, [this] { Land(); });
    }
    PlaySound(winSound);
    // `skip` goes before a known win: by default 1 second, else 2.5, else 8. The first two close
    // the popup even without enableAutoClose.
    const float time = skip ? skipCloseTime : isKnown ? repeatCloseTime : autoCloseTime;
    if (enableAutoClose || skip || isKnown) After(time, [this] { End(true); });
}

// The whole amount stands there, with a jolt.
void BigWinPopup::Land() {
    if (landing) landing->Play();
    Animate(*coinsText, engine::Tween::Scale(1.15f),
            {.seconds = 0.14, .ease = engine::Ease::OutQuad, .loops = 2, .back_and_forth = true});
}

void BigWinPopup::End(bool fromAutoClose) {
    if (coinsText) coinsText->Stop(false);
    if (!fromAutoClose) PlaySound(skipSound);
    Close();
}

void BigWinPopup::OnShare() {
    if (coinsText) coinsText->Stop(false);
    if (shareAction) shareAction();
}

void BigWinPopup::Close() {
    CancelCalls();
    for (const auto& button : {share, confirm})
        if (button) button->SetTakesInput(false);
    PopupBehaviour::Close();
}

}  // namespace slots
