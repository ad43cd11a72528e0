#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/ref.h"

namespace engine {

class Clock;
class Component;
enum class CallClock;

// Calls that components have put off. They run in frames after the one that asked, in the order of their due
// times.
class DelayedCalls {
public:
    explicit DelayedCalls(const Clock& clock) : clock_(clock) {}

    // With a period, the call repeats, first after one full period.
    void Add(Component& owner, double delay, double period, std::function<void()> call, CallClock clock,
             std::string name);
    void Cancel(Component& owner, const std::string* name);
    void Frame();

private:
    struct Entry {
        Ref<Component> owner;
        std::string name;
        std::function<void()> call;
        CallClock clock;
        double due;
        double period;
        uint64_t since_frame;
    };
    const Clock& clock_;
    std::vector<std::shared_ptr<Entry>> entries_;
};

}  // namespace engine
