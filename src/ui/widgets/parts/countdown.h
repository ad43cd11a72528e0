#pragma once

#include <functional>
#include <string_view>

#include "engine/core/component.h"

namespace ui {

// Time that runs out, in seconds of real time: for an answer, an offer, a period. It runs on while its screen
// is hidden, as the server's clock does.
//
//     countdown_.Start(remain, total, [this] { _gauge->SetShown(countdown_.Part()); }, [this] { Skip(); });
//     countdown_.Until(info.expire_dt, [this](int seconds) { mTextTime->Set(...); }, [this] { Reload(); });
class Countdown {
public:
    using Action = std::function<void()>;

    explicit Countdown(engine::Component& owner) : owner_(owner) {}
    Countdown(const Countdown&) = delete;

    // Replaces what runs. `draw` comes at once, then after every step, the last time with nothing left.
    // `at_zero` follows once, when the countdown has stopped; it may start the next one. Both may be empty.
    void Start(double remain, double total, Action draw, Action at_zero, double step = 1. / 30);
    // The same for a moment as a server writes it, in whole seconds. When it has passed already, `draw` comes
    // with 0 and `at_zero` soon after. A server that is late names the same moment again: then the pause
    // before `at_zero` doubles each time, so that it is asked anew, but seldom.
    void Until(std::string_view utc, std::function<void(int)> draw, Action at_zero);
    // Nothing more is called.
    void Stop();
    // Time that the program's clock didn't see, such as a suspension.
    void Skip(double seconds) { end_ -= seconds; }

    bool Running() const { return call_ != 0; }
    double Left() const;  // never below 0
    int Seconds() const;  // the nearest whole one, halves to even
    float Part() const;   // of the total that is left, 0 to 1: for gauges

private:
    void Step();

    engine::Component& owner_;
    engine::CallId call_ = 0;
    double end_ = 0;
    double total_ = 0;
    Action draw_, at_zero_;
};

}  // namespace ui
