#include "ui/widgets/parts/countdown.h"

#include <cmath>
#include <map>

#include "app/lives.h"
#include "app/real_time.h"
#include "app/text/server_time.h"
#include "studio/singleton.h"

namespace ui {
namespace {

// The moments whose end was told. Not each countdown's own: a list that is drawn anew has new ones.
class ToldMoments : public studio::QNMonoSingleton<ToldMoments> {
public:
    void OnCreated() override {
        app::PlayerGone.Add(this, [this] { told_.clear(); });
    }

    double PauseBefore(const std::string& utc) const {
        const auto told = told_.find(utc);
        return told == told_.end() ? 0 : std::max(0.0, told->second.again_at - app::QNRealTime::time());
    }
    void Note(const std::string& utc) {
        constexpr double kLongestPause = 60;  // seconds
        Told& told = told_[utc];
        const double now = app::QNRealTime::time();
        if (told.again_at > now + engine::Clock::kGrace) return;  // another countdown to the same moment
        told.pause = std::min(told.pause * 2, kLongestPause);
        told.again_at = now + told.pause;
    }

private:
    struct Told {
        double pause = 1, again_at = 0;
    };
    std::map<std::string, Told> told_;
};

}  // namespace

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
    constexpr double kStep = 0.25;
    const double left = app::GetLeftSecondByUTCTimeString(utc);
    if (left <= 0 && !at_zero) {
        Stop();
        return draw(0);
    }
    if (at_zero)
        at_zero = [moment = std::string(utc), at_zero = std::move(at_zero)] {
            ToldMoments::Instance()->Note(moment);
            at_zero();
        };
    if (left <= 0)
        return Start(
            ToldMoments::Instance()->PauseBefore(std::string(utc)), 0, [draw = std::move(draw)] { draw(0); },
            std::move(at_zero), kStep);
    // A second is shown until it is over, so the last thing drawn before the end is 1.
    Start(
        left, left, [this, draw = std::move(draw)] { draw(int(std::ceil(Left()))); }, std::move(at_zero),
        kStep);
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
