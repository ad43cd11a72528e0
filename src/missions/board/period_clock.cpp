/*
 * Runs a countdown to a period's end and leaves it alone when told the same end while it still
 * runs.
 */
#include "missions/board/period_clock.h"

namespace missions {

void PeriodClock::RunTo(packets::int64 end, ui::Countdown::Action at_zero) {
    // The exchange stores the new end on either path.
    if (end == std::exchange(end_, end) && countdown_.Running()) return;
    whole_->Show(end > 0);
    countdown_.Stop();
    if (end > 0)
        countdown_.Until(
            MomentText(end), [this](int seconds) { left_->Set(LeftText(seconds)); }, std::move(at_zero));
}

void PeriodClock::Stop() {
    countdown_.Stop();
    end_ = -1;
}

}  // namespace missions
