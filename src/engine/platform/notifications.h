#pragma once
#include <functional>
#include <string>

#include "engine/platform/platform.h"

namespace engine {

struct Notification {
    std::string title;
    std::string text;
    std::string channel;  // players switch channels off in the system's settings
    // The caller's own, in place of what was scheduled under it. 0: one that is free.
    int number = 0;
};

class Notifications {
public:
    static Notifications& Native();
    virtual ~Notifications() = default;
    virtual void AddChannel(const std::string& id, const std::string& name,
                            const std::string& description) = 0;
    // Answers its number, never 0, to cancel it by.
    virtual int Schedule(const Notification& notification, double seconds_from_now) = 0;
    virtual void Cancel(int number) = 0;
    virtual void CancelAll() = 0;
    // The address under which servers reach this device; empty where none do.
    virtual void FindPushToken(std::function<void(std::string)> done) = 0;
};

}  // namespace engine
