/*
 * Turns the time left into a fixed end time, then redraws the ring from the real clock on each
 * fixed frame until nothing is left.
 */
#include "table/seats/effects/disconnect_gauge.h"

#include "studio/debug.h"
#include "table/seats/seat_tools.h"

namespace table {

void DisconnectGauge::Play(float remainTime, double startTime) {
    if (remainTime <= 0 || startTime <= 0)
        return studio::QNDebug::LogErr("DisconnectGauge",
                                       "Setting Error: RemainValue == 0 or StartTime == 0");
    end_ = startTime + remainTime;
    GetObject().SetActive(true);
    OnFixedFrame();
}

void DisconnectGauge::OnFixedFrame() {
    constexpr double kFullScale = 20;  // seconds
    const double left = end_ - RealNow();
    // With 5 seconds left a quarter shows; with 30 left the ring stays full until 20 remain.
    _imageRing->SetShown(float(std::clamp(left / kFullScale, 0.0, 1.0)));
    if (left <= 0) Stop();
}

}  // namespace table
