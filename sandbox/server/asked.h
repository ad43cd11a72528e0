#pragma once

#include <cstdint>
#include <map>

namespace sandbox {

// Of the world: how often each request has arrived, whatever became of it. A client that asks in a loop shows
// here.
struct Asked {
    std::map<uint32_t, int> times;  // by the request's id

    template <class Request>
    int Times() {
        return times[Request::kPid];
    }
};

}  // namespace sandbox
