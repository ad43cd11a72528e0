/*
 * Runs each started routine as a Run, a stack of coroutine frames in which the innermost one is
 * stepped. Awaiting a routine pushes its frame, and awaiting anything else stores a wait, which
 * ResumeDue tests until it is due. A run whose own code is on the stack is only flagged when
 * stopped, and is ended once that code has returned. Runs and frames also count in their
 * component's routines_, so what raises that count must be matched when they end.
 */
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
    // If the start is refused, the slot stays empty.
    Stop();
    World::Get().routines.Start(owner, std::move(next), {}, &handle_);
}

void RoutineSlot::RestartNext(Component& owner, Routine next) {
    Stop();
    World::Get().routines.StartNext(owner, std::move(next), {}, &handle_);
}

bool RoutineSlot::Clear(const Component& owner) {
    Stop();
    return owner.IsActive();
}

// The slot is emptied first, so that a guard which restarts it while the old run ends doesn't have
// its new handle wiped.
void RoutineSlot::Stop() { std::exchange(handle_, {}).Stop(); }

Run::Run(Component& owner, std::string name) : owner_(owner), name_(std::move(name)) { owner.routines_++; }

Run::~Run() { End(); }

void Run::Push(Routine::Handle routine) {
    frames_.push_back(routine);
    if (Component* self = routine.promise().self) self->routines_++;
}

void Run::Pop() {
    const Routine::Handle innermost = frames_.back();
    // Read now, because the promise goes with the frame. The frame also leaves the list before it
    // is destroyed, or a nested End would destroy it again.
    Component* self = innermost.promise().self;
    frames_.pop_back();
    innermost.destroy();  // its guards may do anything, even stop this run
    if (self) self->routines_--;
}

void Run::Stop() {
    stopped_ = true;
    // A coroutine can't be destroyed while it executes, so a running one is ended by Resume or
    // ConditionHolds.
    if (!running_) End();
}

// Frees the frames from the inside out, so that their guards release what they hold.
void Run::End() {
    if (ended_) return;
    // Set before the guards run, so that a nested End returns at once.
    ended_ = true;
    while (!frames_.empty()) Pop();
    wait_.condition = nullptr;  // handles may keep this run for long, but not what its condition holds
    owner_.routines_--;
}

void Run::Leave(const Component& destroyed) {
    for (const Routine::Handle frame : frames_)
        if (frame.promise().self == &destroyed) frame.promise().abandoned = true;
    // While the run is running, the marks are enough: the frames are popped after the current step
    // or condition.
    if (running_ || !PopAbandoned()) return;
    if (frames_.empty()) return End();
    // The stored wait belonged to a popped frame.
    SetWait(NextFrame());  // who waited for it goes on
}

bool Run::PopAbandoned() {
    const auto outermost = std::find_if(frames_.begin(), frames_.end(),
                                        [](Routine::Handle frame) { return frame.promise().abandoned; });
    // An abandoned frame takes along all those inside it. With frames A, B, C and B abandoned,
    // kept is 1: C and B are popped and A stays.
    const auto kept = static_cast<size_t>(outermost - frames_.begin());
    if (kept == frames_.size()) return false;
    while (frames_.size() > kept) Pop();
    return true;
}

void Run::Resume() {
    waiting_ = false;
    running_ = true;
    // After a push or a pop nothing is waiting, so the loop goes straight on with the new
    // innermost frame. That is why a nested routine without waits costs no frame.
    while (!stopped_ && !waiting_ && !frames_.empty()) {
        const Routine::Handle routine = frames_.back();
        routine.promise().run = this;
        routine.resume();
        if (routine.done()) Pop();
        // The wait may have been set by a popped frame, so the one that remains goes on at once.
        if (PopAbandoned()) waiting_ = false;
    }
    running_ = false;
    // An exception normally passes to the awaiting frame when that is resumed. Here none is left
    // to take it. This comes before End because Name may need the owner.
    if (thrown_ && (stopped_ || frames_.empty()))
        RunGuarded(Name(), [&] { std::rethrow_exception(std::exchange(thrown_, nullptr)); });
    if (stopped_ || frames_.empty()) End();
}

std::string Run::Name() const { return name_.empty() ? owner_.GetClass().Name() + "'s routine" : name_; }

void Run::SetWait(const Wait& wait) {
    const Clock& clock = World::Get().clock;
    wait_ = wait;
    waiting_ = true;
    since_frame_ = clock.FrameNumber();
    // Seconds(1) awaited at game time 10 is due at 11.
    due_ = wait.seconds + (wait.kind == Wait::Kind::RealTime ? clock.RealTime() : clock.GameTime());
}

bool Run::Due(const Clock& clock, bool end_of_frame) {
    // A successor that hasn't begun isn't waiting, so it can't be resumed from here ahead of its
    // turn.
    if (!waiting_ || end_of_frame != (wait_.kind == Wait::Kind::EndOfFrame)) return false;
    if (end_of_frame) return true;
    // Keeps Seconds(0) from being over in the frame in which it began. End-of-frame waits have
    // returned above and may end in that same frame.
    if (since_frame_ == clock.FrameNumber()) return false;
    switch (wait_.kind) {
        case Wait::Kind::GameTime:
            // While game time stands still, even a wait that has reached its time goes on.
            return clock.GameStep() > 0 && clock.GameTime() >= due_ - Clock::kGrace;
        case Wait::Kind::RealTime:
            return clock.RealTime() >= due_ - Clock::kGrace;
        case Wait::Kind::Condition:
            return ConditionHolds();
        default:
            return true;
    }
}

bool Run::ConditionHolds() {
    bool holds = false;
    // Without this, Stop would reach End, which clears the very function that is being called.
    running_ = true;  // the condition may stop its own routine
    try {
        holds = wait_.condition();
    } catch (...) {
        LogCaught(Name());
        // A condition that throws here ends the whole run; the routine can't catch it.
        stopped_ = true;
    }
    running_ = false;
    if (stopped_) End();
    // If the waiting frame was abandoned during the test, the run resumes for the frames outside
    // it, whatever the condition answered.
    return !stopped_ && (PopAbandoned() || holds);
}

Routine::promise_type::WaitAwaiter Routine::promise_type::await_transform(const Wait& wait) {
    // In this first test an exception is thrown into the routine itself, which may catch it.
    if (wait.kind == Wait::Kind::Condition && wait.condition()) return {true};
    run->SetWait(wait);
    return {false};
}

Routine::promise_type::NestedAwaiter Routine::promise_type::await_transform(Routine nested) {
    // The run now owns the frame, and its loop in Resume steps it once the outer routine has
    // suspended.
    run->Push(nested.Release());
    return {run};
}

Routine::promise_type::WaitAwaiter Routine::promise_type::await_transform(const RoutineHandle& other) {
    // The handle is captured by copy, because the wait is kept after this call.
    return await_transform(Wait{Wait::Kind::Condition, 0, [other] { return !other.Running(); }});
}

// Null where the owner can't start one.
std::shared_ptr<Run> Scheduler::Add(Component& owner, Routine routine, std::string name,
                                    RoutineHandle* slot) {
    // A refused routine is freed by its destructor without having run.
    if (owner.destroyed_ || !owner.GetObject().ActiveInTree()) return {};
    if (slot && !owner.IsActive()) return {};
    const auto run = std::make_shared<Run>(owner, std::move(name));
    run->Push(routine.Release());
    runs_.push_back(run);
    if (slot) *slot = RoutineHandle(run);
    return run;
}

RoutineHandle Scheduler::Start(Component& owner, Routine routine, std::string name, RoutineHandle* slot) {
    const auto run = Add(owner, std::move(routine), std::move(name), slot);
    if (!run) return {};
    depth_++;
    run->Resume();
    // Only the outermost step starts the successors, so a chain of them runs in one loop instead
    // of nesting.
    if (--depth_ == 0) StartWaitingSuccessors();
    return RoutineHandle(run);
}

RoutineHandle Scheduler::StartNext(Component& owner, Routine routine, std::string name, RoutineHandle* slot) {
    const auto run = Add(owner, std::move(routine), std::move(name), slot);
    if (!run) return {};
    successors_.push_back(run);
    if (depth_ == 0) StartWaitingSuccessors();
    return RoutineHandle(run);
}

void Scheduler::StartWaitingSuccessors() {
    while (!successors_.empty()) {
        const std::shared_ptr<Run> next = std::move(successors_.front());
        successors_.pop_front();
        // It may have been stopped while it was queued.
        if (next->Ended()) continue;
        depth_++;  // what it starts in turn waits for this loop
        next->Resume();
        depth_--;
    }
}

// What ends may start more, and that isn't visited.
template <class Visit>
void Scheduler::ForEachRunning(const Visit& visit) {
    const size_t count = runs_.size();
    // The copied pointer keeps the run alive during the visit, and the index stays valid if runs_
    // grows.
    for (size_t i = 0; i < count; ++i)
        if (const std::shared_ptr<Run> run = runs_[i]; !run->Ended()) visit(*run);
}

// Unlike Destroyed, this leaves the owner's functions that other components' runs wait for.
void Scheduler::StopAll(const Component& owner) {
    ForEachRunning([&](Run& run) {
        if (&run.owner_ == &owner) run.Stop();
    });
}

void Scheduler::Stop(const Component& owner, const std::string& name) {
    ForEachRunning([&](Run& run) {
        if (&run.owner_ == &owner && run.name_ == name) run.Stop();
    });
}

void Scheduler::Destroyed(const Component& owner) {
    ForEachRunning([&](Run& run) { &run.owner_ == &owner ? run.Stop() : run.Leave(owner); });
}

void Scheduler::ResumeDue(bool end_of_frame) {
    const size_t count = runs_.size();  // those started meanwhile have had their first step
    for (size_t i = 0; i < count; ++i) {
        Run& run = *runs_[i];  // stays in the list until the end of this call
        if (run.Ended() || !run.Due(clock_, end_of_frame)) continue;
        depth_++;
        run.Resume();
        if (--depth_ == 0) StartWaitingSuccessors();
    }
    // Ended runs are removed only here, after the loop, so that its indexes hold.
    std::erase_if(runs_, [](const auto& run) { return run->Ended(); });
}

}  // namespace engine
