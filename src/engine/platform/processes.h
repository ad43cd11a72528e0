#pragma once
#include <string>
#include <vector>

#include "engine/platform/platform.h"

namespace engine {

// Our own child processes, by numbers of our own: the system uses its ids again.
class Processes {
public:
    static Processes& Native();
    virtual ~Processes() = default;
    // The first argument is the program; no shell reads the others. 0 when it can't be started.
    virtual int Start(const std::vector<std::string>& arguments) = 0;
    virtual bool Alive(int number) = 0;                    // false for an unknown one too
    virtual bool Failed(int /*number*/) { return false; }  // it has ended, with an exit code of failure
    virtual void End(int number) = 0;
    virtual int OwnId() = 0;  // the system's
};

}  // namespace engine
