#include "lobby/model/windowed_list.h"

#include <algorithm>
#include <utility>

#include "engine/core/world.h"

namespace lobby {
namespace {

constexpr double kWindowPatience = 10;  // seconds after which a window that was asked for counts as lost
constexpr double kRedrawTime = 0.25;    // seconds after a push in which its rows are built again

}  // namespace

ListWindow::ListWindow(engine::Component& owner, WindowRules rules, Ask ask)
    : owner_(owner), rules_(rules), ask_(std::move(ask)) {}

void ListWindow::AskAgain() { Request(start_, rules_.size); }

void ListWindow::Follow(int position) {
    const int step = rules_.step;
    if (!open_ || step == 0 || total_ < rules_.size) return;
    const bool back = position < start_ + step;
    if (back ? start_ == 0 : position < end_ - step || end_ >= total_) return;
    // A tall list shows the margins of two neighbouring windows at once, and would swing between them for
    // ever.
    const bool redrawn = engine::World::Get().clock.RealTime() - arrived_at_ < kRedrawTime;
    if (redrawn && went_back_ == !back && start_ <= position && position < end_) return;
    if (resting_) {
        missed_ = position;
        return;
    }
    // After a long fling, single steps would take many seconds to get there.
    const bool far = position < start_ - step || position >= end_ + step;
    const int start = far ? position - rules_.size / 2 : start_ + (back ? -step : step);
    const int size = back ? rules_.size_back : rules_.size_forth;
    went_back_ = back;
    Request(std::max(start, 0), size != 0 ? size : rules_.size);
}

void ListWindow::Close() {
    open_ = false;
    missed_.reset();
    Rest(0);
}

void ListWindow::Forget() {
    Close();
    start_ = end_ = total_ = 0;
    went_back_.reset();
}

void ListWindow::Arrived(int start, int end, int total) {
    start_ = start;
    end_ = end;
    total_ = total;
    arrived_at_ = engine::World::Get().clock.RealTime();
    missed_.reset();  // the rows on the screen are built again now
    Rest(rules_.rest);
}

void ListWindow::Request(int start, int size) {
    open_ = true;
    if (rules_.step != 0) Rest(kWindowPatience);
    ask_(start, start + size);
}

void ListWindow::Rest(double seconds) {
    if (resting_) owner_.CancelCall(std::exchange(resting_, 0));
    if (seconds <= 0) return;
    const auto wake = [this] {
        resting_ = 0;
        if (const std::optional<int> position = std::exchange(missed_, {})) Follow(*position);
    };
    resting_ = owner_.After(seconds, wake, engine::CallClock::Real);
}

}  // namespace lobby
