/*
 * Runs the numbers of two popups up: the free spins from zero, and the win from a part of it.
 * StartFreeSpin hides the button and starts a tween, whose values go through SetFreeSpinCount; the
 * button comes back when it ends. The result popup works out its first number in Initialize and
 * shows it in Counting, then leaves the rest to the base class.
 */
#include "slots/machines/1047/popups_1047.h"

#include "slots/framework/info/slot_machine_utils.h"

namespace slots::machine1047 {

using engine::Tween;

void FeaturePopup1047::StartFreeSpin(int32 count, bool enableAutoClose, bool useVibrate) {
    Initialize(false, useVibrate);
    PlaySound(beginSound);
    start->Hide();
    freeSpinCount->Set("");
    currentFreeSpinValue = 0;
    targetFreeSpinValue = count;
    // An earlier count must end first, or both would write to the same text.
    counting.Stop();
    counting =
        Animate(*this, Tween::Number(0, count, [this](double value) { SetFreeSpinCount(int32(value)); }),
                {.seconds = freeSpinTimePerCount * float(count),
                 .delay = freeSpinCountingDelay,
                 .done = [this, enableAutoClose] {
                     // Automatic closing is set here, when the full number stands.
                     PlaySound(sfxFreeSpinCountStop);
                     start->Show();
                     if (const auto closer = GetObject().Get<PopupAutoCloser>())
                         closer->SetEnabled(enableAutoClose);
                 }});
}

void FeaturePopup1047::SetFreeSpinCount(int32 count) {
    // The tween passes the same whole number many times; without this, a pop would start over and
    // over.
    if (count == currentFreeSpinValue) return;
    currentFreeSpinValue = count;
    freeSpinCount->Set(std::to_string(count));
    // For 12 spins it pops at 5 and 10, and strongly at 12.
    if (count == targetFreeSpinValue || count % 5 == 0) PopText(count == targetFreeSpinValue);
}

void FeaturePopup1047::PopText(bool strong) {
    // With a scale of 1.5, the lesser pop starts at 1.25.
    freeSpinCount->GetObject().SetScale(strong ? popTextScale : (1 + popTextScale) / 2);
    Animate(*freeSpinCount, Tween::Scale(1),
            {.seconds = popTextScaleDuration, .ease = engine::Ease::OutQuad});
}

void ResultWinPopup1047::Initialize(int64 coins, bool enableAutoClose, std::function<void()> onShare) {
    startingCoins = int64(double(coins) * double(coinStartingRate));
    ResultWinPopup::Initialize(coins, enableAutoClose, std::move(onShare));
}

void ResultWinPopup1047::Counting(float duration) {
    const auto text = GetObject().Find("coinsText");
    // Without a duration there is nothing to run up, so the starting number is left out.
    if (text && duration > 0)
        SetNumber(*text->Get<engine::Text>(), SlotMachineUtils::CurrencyExchange(startingCoins),
                  {.comma = true});
    ResultWinPopup::Counting(duration);
}

}  // namespace slots::machine1047
