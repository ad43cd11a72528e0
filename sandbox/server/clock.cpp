/*
 * Tasks wait in a map sorted by due time, and a step sets the time to each one's own before
 * calling it. A Timer gives the clock only a weak hold on its task, so dropping the pointer
 * cancels it.
 */
#include "sandbox/server/clock.h"

namespace sandbox {

void Clock::After(Duration delay, Task task) { tasks_.emplace(now_ + delay, std::move(task)); }

void Clock::Step(Duration duration) {
    const Duration end = now_ + duration;
    while (!tasks_.empty() && tasks_.begin()->first <= end) {
        // Taken out before the call, because the task may add others; one due by `end` still runs
        // in this step.
        const auto due = tasks_.extract(tasks_.begin());
        now_ = std::max(now_, due.key());
        due.mapped()();
    }
    now_ = end;
}

void Timer::Start(Clock& clock, Clock::Duration delay, Clock::Task task) {
    task_ = std::make_shared<Clock::Task>(std::move(task));
    clock.After(delay, [this, waiting = std::weak_ptr(task_)] {
        const std::shared_ptr<Clock::Task> due = waiting.lock();
        if (!due) return;
        task_.reset();  // before the call, which may start the timer anew
        (*due)();
    });
}

}  // namespace sandbox
