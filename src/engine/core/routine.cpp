#include "engine/core/routine.h"

#include "engine/base/log.h"
#include "engine/core/clock.h"
#include "engine/core/component.h"
#include "engine/core/world.h"

namespace engine {

bool RoutineHandle::Running() const { return run_ && !run_->Ended(); }

void RoutineHandle::Stop() const {
    if (run_) run_->Stop();
}

void RoutineSlot::Restart(Component& owner, Routine next) {
    Stop();
    World::Get().routines.Start(owner, std::move(next), {}, &handle_);
}

bool RoutineSlot::Clear(const Component& owner) {
    Stop();
    return owner.IsActive();
}

void RoutineSlot::Stop() { std::exchange(handle_, {}).Stop(); }

Run::Run(Component& owner, std::string name) : owner_(&owner), counted_by_(&owner), name_(std::move(name)) {
    owner.routines_++;
}

Run::~Run() { End(); }

void Run::Stop() {
    stopped_ = true;
    if (!resuming_) End();
}

// Frees the frames from the inside out, so that their guards release what they hold.
void Run::End() {
    if (ended_) return;
    ended_ = true;
    counted_by_->routines_--;
    while (!frames_.empty()) {
        const Routine::Handle innermost = frames_.back();
        frames_.pop_back();
        RunGuarded("routine", [&] { innermost.destroy(); });
    }
}

void Run::Resume() {
    const std::shared_ptr<Run> self = shared_from_this();
    waiting_ = false;
    resuming_ = true;
    while (!stopped_ && !waiting_ && !frames_.empty()) {
        const Routine::Handle routine = frames_.back();
        routine.promise().run = this;
        routine.resume();
        if (!routine.done()) continue;
        frames_.pop_back();
        routine.destroy();
    }
    resuming_ = false;
    if (thrown_ && frames_.empty())
        RunGuarded(name_.empty() ? "routine" : name_,
                   [&] { std::rethrow_exception(std::exchange(thrown_, nullptr)); });
    if (stopped_ || frames_.empty()) End();
}

void Run::SetWait(const Wait& wait) {
    const Clock& clock = World::Get().clock;
    wait_ = wait;
    waiting_ = true;
    since_frame_ = clock.FrameNumber();
    due_ = wait.seconds + (wait.kind == Wait::Kind::RealTime ? clock.RealTime() : clock.GameTime());
}

bool Run::Due(const Clock& clock, bool end_of_frame) const {
    if (!waiting_ || end_of_frame != (wait_.kind == Wait::Kind::EndOfFrame)) return false;
    if (end_of_frame) return true;
    if (since_frame_ == clock.FrameNumber()) return false;
    switch (wait_.kind) {
        // Half a microsecond of grace: sums of frame steps are never quite the number they mean.
        case Wait::Kind::GameTime:
            return clock.GameStep() > 0 && clock.GameTime() >= due_ - 5e-7;
        case Wait::Kind::RealTime:
            return clock.RealTime() >= due_ - 5e-7;
        case Wait::Kind::Condition:
            return wait_.condition();
        default:
            return true;
    }
}

Routine::promise_type::WaitAwaiter Routine::promise_type::await_transform(const Wait& wait) {
    if (wait.kind == Wait::Kind::Condition && wait.condition()) return {true};
    run->SetWait(wait);
    return {false};
}

Routine::promise_type::NestedAwaiter Routine::promise_type::await_transform(Routine nested) {
    run->Push(nested.Release());
    return {run};
}

Routine::promise_type::WaitAwaiter Routine::promise_type::await_transform(const RoutineHandle& other) {
    return await_transform(Until([other] { return !other.Running(); }));
}

RoutineHandle Scheduler::Start(Component& owner, Routine routine, std::string name, RoutineHandle* slot) {
    if (!owner.GetObject().ActiveInTree()) return {};
    if (slot && !owner.IsActive()) return {};
    const auto run = std::make_shared<Run>(owner, std::move(name));
    run->Push(routine.Release());
    runs_.push_back(run);
    if (slot) *slot = RoutineHandle(run);

    depth_++;
    run->Resume();
    if (--depth_ == 0) StartWaitingSuccessors();
    if (slot && run->Ended() && *slot == RoutineHandle(run)) *slot = {};
    return RoutineHandle(run);
}

void Scheduler::StartNext(Component& owner, Routine routine, std::string name) {
    successors_.push_back({&owner, std::move(routine), std::move(name)});
    if (depth_ == 0) StartWaitingSuccessors();
}

void Scheduler::StartWaitingSuccessors() {
    while (!successors_.empty()) {
        Successor next = std::move(successors_.front());
        successors_.erase(successors_.begin());
        if (!next.owner) continue;
        depth_++;  // what it starts in turn waits for this loop
        Start(*next.owner, std::move(next.routine), std::move(next.name));
        depth_--;
    }
}

void Scheduler::StopAll(const Component& owner) {
    for (size_t i = 0; i < runs_.size(); ++i)
        if (!runs_[i]->Ended() && runs_[i]->counted_by_ == &owner) std::shared_ptr(runs_[i])->Stop();
}

void Scheduler::Stop(const Component& owner, const std::string& name) {
    for (size_t i = 0; i < runs_.size(); ++i)
        if (!runs_[i]->Ended() && runs_[i]->counted_by_ == &owner && runs_[i]->name_ == name)
            std::shared_ptr(runs_[i])->Stop();
}

void Scheduler::ResumeDue(bool end_of_frame) {
    const size_t count = runs_.size();  // those started meanwhile have had their first step
    for (size_t i = 0; i < count; ++i) {
        const Run& next = *runs_[i];
        if (next.Ended()) continue;
        bool due = false;
        if (!RunGuarded("routine's condition", [&] { due = next.Due(clock_, end_of_frame); }))
            std::shared_ptr(runs_[i])->Stop();
        if (!due) continue;
        depth_++;
        std::shared_ptr(runs_[i])->Resume();
        if (--depth_ == 0) StartWaitingSuccessors();
    }
    std::erase_if(runs_, [](const auto& run) { return run->Ended(); });
}

}  // namespace engine
