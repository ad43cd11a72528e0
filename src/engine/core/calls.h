#pragma once

#include <functional>
#include <memory>
#include <optional>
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
    uint64_t Add(Component& owner, double delay, std::optional<double> period, std::function<void()> call,
                 CallClock clock, std::string name);
    void Cancel(uint64_t id);
    void Cancel(const Component& owner, const std::string* name);
    void Frame();

private:
    struct Entry {
        uint64_t id;
        Ref<Component> owner;  // empty once done or cancelled
        std::string name;
        std::function<void()> call;
        CallClock clock;
        double due;
        std::optional<double> period;
        uint64_t since_frame;
    };
    const Clock& clock_;
    std::vector<std::shared_ptr<Entry>> entries_;
    uint64_t last_id_ = 0;
};

}  // namespace engine
