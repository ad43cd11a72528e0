#pragma once

#include <coroutine>
#include <deque>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/core/ref.h"

// Routines: functions of a component that wait. Each belongs to the component that started it and ends with
// it.
//
//     Routine BuyInPopup::Countdown() {
//         for (int left = 30; left > 0; --left) {
//             mTextTime->SetNumber(left);
//             co_await Seconds(1);
//         }
//         OnClickCancel();
//     }
//     ...
//     Start(Countdown());
//
// Take parameters by value: the routine outlives the call that made it. For the same reason a lambda that
// waits must not capture anything, unless the lambda itself is kept until its routine has ended.
namespace engine {

class Component;
class Run;

// What a routine waits for. Holds only what to wait for, so several routines may wait on one object.
struct Wait {
    enum class Kind { Frame, EndOfFrame, GameTime, RealTime, Condition };
    Kind kind = Kind::Frame;
    double seconds = 0;
    std::function<bool()> condition;
};

// g++ 12 destroys twice what a lambda captures by value, or what braces build, inside a co_await expression.
// Keep such things in variables of the routine, which outlive the wait, and hand over references.
template <class T>
inline constexpr bool kSafeInAwait =
#if defined(__clang__) || __GNUC__ > 12
    true;
#else
    std::is_trivially_destructible_v<T>;
#endif

inline Wait NextFrame() { return {}; }
inline Wait EndOfFrame() { return {Wait::Kind::EndOfFrame}; }
// Zero seconds are one frame. Where no wait is meant, don't wait.
inline Wait Seconds(double game_seconds) { return {Wait::Kind::GameTime, game_seconds}; }
inline Wait RealSeconds(double seconds) { return {Wait::Kind::RealTime, seconds}; }
// Tested at once, then once a frame.
template <class Condition>
Wait Until(Condition condition) {
    static_assert(kSafeInAwait<Condition>,
                  "g++ 12 would free what this lambda holds twice: capture by reference");
    return {Wait::Kind::Condition, 0, std::move(condition)};
}

// A routine that has been written down but not started. Start it, or co_await it inside another one:
// it then belongs to that one, and costs no frame if it doesn't wait.
class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle_, other.handle_);
        return *this;
    }
    ~Routine() {
        if (handle_) handle_.destroy();
    }
    Handle Release() { return std::exchange(handle_, nullptr); }

private:
    explicit Routine(Handle handle) : handle_(handle) {}
    Handle handle_;
};

// A started routine, as its starter sees it. Empty when starting was refused.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::shared_ptr<Run> run) : run_(std::move(run)) {}

    bool Running() const;
    explicit operator bool() const { return Running(); }
    // Runs no further step. From inside, the current step goes on to its next wait.
    void Stop() const;
    friend bool operator==(const RoutineHandle&, const RoutineHandle&) = default;

private:
    std::shared_ptr<Run> run_;
};

// Holds at most one run, which leaves it by itself when it ends.
class RoutineSlot {
public:
    // Also while a successor waits for its start.
    bool Running() const { return handle_.Running(); }
    // Stops what runs here and starts `next`, which only an active and enabled component can.
    void Restart(Component& owner, Routine next);
    // The same for a step that starts its successor as it ends: see Scheduler::StartNext.
    void RestartNext(Component& owner, Routine next);
    // Answers whether the component is active, as screens ask right after clearing.
    bool Clear(const Component& owner);
    void Stop();

private:
    RoutineHandle handle_;
};

// One started routine with the routines that it waits for, innermost last.
class Run {
public:
    Run(Component& owner, std::string name);
    ~Run();

    bool Ended() const { return ended_ || stopped_; }
    void Stop();

private:
    friend struct Routine::promise_type;
    friend class Scheduler;

    void Push(Routine::Handle routine);
    void Pop();
    void Resume();
    void End();
    // The component is destroyed: ends those of its routines that this run waits for.
    void Leave(const Component& destroyed);
    bool PopAbandoned();
    bool Due(const class Clock& clock, bool end_of_frame);
    bool ConditionHolds();
    void SetWait(const Wait& wait);
    std::string Name() const;

    Component& owner_;  // valid until the run has ended
    std::string name_;
    std::vector<Routine::Handle> frames_;
    std::exception_ptr thrown_;  // by a routine that another one waits for
    Wait wait_;
    double due_ = 0;
    uint64_t since_frame_ = 0;
    bool running_ = false;  // its own code is on the stack
    bool waiting_ = false;
    bool stopped_ = false;
    bool ended_ = false;
};

struct Routine::promise_type {
    Run* run = nullptr;
    // The component whose member function this is. The routine can't go on without it, whoever started it.
    Component* self = nullptr;
    bool abandoned = false;

    promise_type() = default;
    // The compiler hands over the routine's parameters; that of a member function's object comes first.
    template <class First, class... Others>
    explicit promise_type(First& first, Others&...) {
        using Self = std::remove_cvref_t<First>;  // g++ 12 deduces a reference here
        if constexpr (std::is_base_of_v<Component, Self>) self = const_cast<Self*>(&first);
    }

    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { run->thrown_ = std::current_exception(); }

    struct WaitAwaiter {
        bool ready;
        bool await_ready() const { return ready; }
        void await_suspend(Handle) const {}
        void await_resume() const {}
    };
    struct NestedAwaiter {
        Run* run;
        bool await_ready() const { return false; }
        void await_suspend(Handle) const {}
        void await_resume() const {
            if (run->thrown_) std::rethrow_exception(std::exchange(run->thrown_, nullptr));
        }
    };

    WaitAwaiter await_transform(const Wait& wait);
    NestedAwaiter await_transform(Routine nested);
    // Goes on when that run has ended, whoever ended it: in the next frame, or now if it has ended.
    WaitAwaiter await_transform(const RoutineHandle& other);
};

// Resumes what is due, once a frame, in the order of starting.
class Scheduler {
public:
    explicit Scheduler(const Clock& clock) : clock_(clock) {}

    // Runs the body at once, up to its first wait. `slot` holds the run before the body begins.
    RoutineHandle Start(Component& owner, Routine routine, std::string name, RoutineHandle* slot = nullptr);
    // For a step that starts its successor as it ends: begins when the running step has come to its next wait
    // or end, still within this call, and without growing the stack. Until then it is stopped like any run.
    RoutineHandle StartNext(Component& owner, Routine routine, std::string name,
                            RoutineHandle* slot = nullptr);
    void StopAll(const Component& owner);
    void Stop(const Component& owner, const std::string& name);
    // Also ends its member functions that others' routines wait for.
    void Destroyed(const Component& owner);

    void Frame() { ResumeDue(false); }
    void EndOfFrame() { ResumeDue(true); }
    size_t Count() const { return runs_.size(); }

private:
    friend class Run;
    void ResumeDue(bool end_of_frame);
    std::shared_ptr<Run> Add(Component& owner, Routine routine, std::string name, RoutineHandle* slot);
    void StartWaitingSuccessors();
    template <class Visit>
    void ForEachRunning(const Visit& visit);

    const Clock& clock_;
    std::vector<std::shared_ptr<Run>> runs_;
    std::deque<std::shared_ptr<Run>> successors_;  // in runs_ too, before their first step
    int depth_ = 0;                                // of steps running inside steps
};

}  // namespace engine
