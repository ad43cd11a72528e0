/*
 * Runs a routine that recolours the image about every 0.05 seconds, and keeps the earlier tint for
 * StopRepeatAlpha to restore.
 */
#include "table/seats/effects/simple_repeat_color.h"

#include "table/seats/seat_tools.h"

namespace table {

using namespace engine;

void SimpleRepeatColor::PlayRepeatAlpha(float val1, float val2, float durationTime, Color color) {
    // A second call during a pulse must not store the pulse's own colour as the one to return to.
    if (!mColor) mColor = _imgBase->Tint();
    _imgBase->SetTint(color);
    mCorRepeatAlpha.Restart(*this, Pulse(val1, val2, durationTime, color));
}

void SimpleRepeatColor::StopRepeatAlpha() {
    mCorRepeatAlpha.Stop();
    if (mColor) _imgBase->SetTint(*mColor);
    mColor.reset();
}

Routine SimpleRepeatColor::Pulse(float val1, float val2, float durationTime, Color color) {
    constexpr float kStep = 0.05f;
    for (const double start = RealNow();; co_await Seconds(kStep)) {
        // `legs` runs from 0 to 2 and folds back after 1: with a duration of 1 second, 1.5 seconds
        // in gives 0.5 on the way back. The lower limit avoids a division by zero.
        const double legs = std::fmod((RealNow() - start) / std::max(durationTime, kStep), 2);
        _imgBase->SetTint(color.WithAlpha(std::lerp(val1, val2, float(legs < 1 ? legs : 2 - legs))));
    }
}

}  // namespace table
