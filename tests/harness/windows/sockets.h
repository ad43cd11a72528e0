// The system calls behind the windows of the harness.
#pragma once

#include <sched.h>

#include <string>

#include "pc/channel/link_message.h"

namespace harness {

// While it lives, a copy of this program that this process starts becomes a window, and reports here.
class Reception {
public:
    Reception();
    ~Reception();

    // Waits for that child, and answers its socket. Throws std::runtime_error where it has ended instead.
    int Admit(pc::ProcessId child);

private:
    int socket_;
};

// While it lives, this process and those that it starts keep to one core. Only one of them runs at a time,
// and handing over on the same core takes half as long.
class OneCore {
public:
    OneCore();
    ~OneCore();

private:
    cpu_set_t before_{};
};

// In such a child: the socket to its parent. In any other process -1.
int ReportToReception();

// Returns once the child has ended. Its end stays to be noticed by whoever started it. Answers how it
// ended; nothing for an exit with 0.
std::string AwaitEnd(pc::ProcessId child);

// A busy system may put off the delivery of datagrams on loopback, though never change their order. Returns
// once those that this process has sent have arrived.
void AwaitLoopback();

}  // namespace harness
