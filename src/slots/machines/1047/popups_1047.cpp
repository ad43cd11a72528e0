#include "slots/machines/1047/popups_1047.h"

namespace slots::machine1047 {

using engine::Tween;

void FeaturePopup1047::StartFreeSpin(int32 count, bool enableAutoClose, bool useVibrate) {
    Initialize(enableAutoClose, useVibrate);
    PlaySound(beginSound);
    start->Hide();
    freeSpinCount->Set("");
    currentFreeSpinValue = 0;
    targetFreeSpinValue = count;
    counting.Stop();
    counting = Animate(
        *this, Tween::Number(0, count, [this](double value) { SetFreeSpinCount(int32(value)); }),
        {.seconds = freeSpinTimePerCount * float(count), .delay = freeSpinCountingDelay, .done = [this] {
             PlaySound(sfxFreeSpinCountStop);
             start->Show();
         }});
}

void FeaturePopup1047::SetFreeSpinCount(int32 count) {
    if (count == currentFreeSpinValue) return;
    currentFreeSpinValue = count;
    freeSpinCount->Set(std::to_string(count));
    if (count == targetFreeSpinValue || count % 5 == 0) PopText(count == targetFreeSpinValue);
}

void FeaturePopup1047::PopText(bool strong) {
    freeSpinCount->GetObject().SetScale(strong ? popTextScale : (1 + popTextScale) / 2);
    Animate(*freeSpinCount, Tween::Scale(1),
            {.seconds = popTextScaleDuration, .ease = engine::Ease::OutQuad});
}

}  // namespace slots::machine1047
