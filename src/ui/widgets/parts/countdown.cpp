#include "ui/widgets/parts/countdown.h"

#include <cmath>

#include "app/real_time.h"
#include "app/text/server_time.h"

namespace ui {

void Countdown::Start(double remain, double total, Action draw, Action at_zero, double step) {
    Stop();
    end_ = app::QNRealTime::time() + remain;
    total_ = total;
    draw_ = std::move(draw);
    at_zero_ = std::move(at_zero);
    call_ = owner_.Every(
        step, [this] { Step(); }, engine::CallClock::Real);
    if (const Action first = draw_) first();
}

void Countdown::Until(std::string_view utc, std::function<void(int)> draw, Action at_zero) {
    const double left = app::GetLeftSecondByUTCTimeString(utc);
    if (left <= 0) {
        Stop();
        return draw(0);
    }
    // A second is shown until it is over, so the last thing drawn before the end is 1.
    Start(
        left, left, [this, draw = std::move(draw)] { draw(int(std::ceil(Left()))); }, std::move(at_zero),
        0.25);
}

void Countdown::Stop() {
    if (call_) owner_.CancelCall(std::exchange(call_, 0));
    draw_ = at_zero_ = {};
}

double Countdown::Left() const {
    const double left = end_ - app::QNRealTime::time();
    return left > engine::Clock::kGrace ? left : 0;
}

int Countdown::Seconds() const { return int(std::nearbyint(Left())); }

float Countdown::Part() const { return total_ > 0 ? float(std::min(Left() / total_, 1.0)) : 0; }

// The actions are copied, since they may stop or restart the countdown.
void Countdown::Step() {
    if (const Action draw = draw_) draw();
    if (!Running() || Left() > 0) return;
    const Action at_zero = at_zero_;
    Stop();
    if (at_zero) at_zero();
}

}  // namespace ui
