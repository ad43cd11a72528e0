/*
 * Connects the test's process with the children that it starts as windows. Reception listens at an
 * address made from its process id and leaves that id in the environment. A child finds it in
 * ReportToReception and connects, and both sides ask the kernel who is at the other end. The
 * remaining functions wait for a child's end, keep the processes on one core and wait for
 * datagrams on loopback.
 */
#include "tests/harness/windows/sockets.h"

#include <fmt/format.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <system_error>

namespace harness {
namespace {

constexpr char kParentVariable[] = "CARDROOM_HARNESS";  // holds the id of the test's process

int Checked(int result, const char* what) {
    if (result < 0) throw std::system_error(errno, std::generic_category(), what);
    return result;
}

// The name begins with a zero, so no file is left behind.
sockaddr_un AddressOf(pid_t parent) {
    sockaddr_un address{.sun_family = AF_UNIX, .sun_path = {}};
    fmt::format_to(address.sun_path + 1, "cardroom-harness-{}", parent);
    return address;
}

pid_t ProcessBehind(int socket) {
    ucred other{};
    socklen_t size = sizeof other;
    Checked(getsockopt(socket, SOL_SOCKET, SO_PEERCRED, &other, &size), "getsockopt");
    return other.pid;
}

bool HasEnded(pid_t child) {
    siginfo_t end{};
    // WNOWAIT leaves the end to be collected by others. While the child runs, WNOHANG returns 0
    // with si_pid at 0. A failing call, as for a process that is no child of this one, counts as
    // ended.
    return waitid(P_PID, child, &end, WEXITED | WNOHANG | WNOWAIT) != 0 || end.si_pid != 0;
}

int SocketToItself() {
    const int own = Checked(socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0), "socket");
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    const auto general = reinterpret_cast<sockaddr*>(&address);
    // Port 0 lets the system choose a free port, which getsockname then reads. Connected to its
    // own address, the socket receives just what it has sent itself.
    Checked(bind(own, general, size), "bind");
    Checked(getsockname(own, general, &size), "getsockname");
    Checked(connect(own, general, size), "connect");
    return own;
}

}  // namespace

Reception::Reception() : socket_(Checked(socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0), "socket")) {
    const sockaddr_un address = AddressOf(getpid());
    // For a name that begins with a zero the whole length counts, trailing zeros included. So bind
    // here and connect in the child must both pass the full size.
    Checked(bind(socket_, reinterpret_cast<const sockaddr*>(&address), sizeof address), "bind");
    Checked(listen(socket_, SOMAXCONN), "listen");
    // Set only once the socket listens, so a child that inherits the variable can connect at once.
    setenv(kParentVariable, std::to_string(getpid()).c_str(), 1);
}

Reception::~Reception() {
    unsetenv(kParentVariable);
    close(socket_);
}

int Reception::Admit(pc::ProcessId child) {
    constexpr int kBetweenLooks = 100;  // milliseconds
    while (!HasEnded(child)) {
        pollfd waiting{socket_, POLLIN, 0};
        // After 100 milliseconds without a visitor the loop checks again whether the child still
        // runs. Otherwise a child that fails at its start would be waited for without end.
        if (poll(&waiting, 1, kBetweenLooks) <= 0) continue;
        const int visitor = Checked(accept4(socket_, nullptr, nullptr, SOCK_CLOEXEC), "accept");
        // Another process may know the address too. It is turned away, and the wait for the child
        // goes on.
        if (ProcessBehind(visitor) == child) return visitor;
        close(visitor);
    }
    throw std::runtime_error("a window's process has ended at its start: " + AwaitEnd(child));
}

OneCore::OneCore() {
    cpu_set_t own;
    CPU_ZERO(&own);
    CPU_SET(sched_getcpu(), &own);
    // The old set is stored first, and without it nothing is changed. Children inherit the new
    // set, so they must be started while this object lives.
    if (sched_getaffinity(0, sizeof before_, &before_) == 0) sched_setaffinity(0, sizeof own, &own);
}

OneCore::~OneCore() { sched_setaffinity(0, sizeof before_, &before_); }

int ReportToReception() {
    const char* parent = getenv(kParentVariable);
    // The variable is also passed on to children of a child, but their parent has another id, so
    // they get -1.
    if (!parent || parent != std::to_string(getppid())) return -1;
    const int own = Checked(socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0), "socket");
    const sockaddr_un address = AddressOf(getppid());
    Checked(connect(own, reinterpret_cast<const sockaddr*>(&address), sizeof address), "connect");
    if (ProcessBehind(own) != getppid()) throw std::runtime_error("a stranger listens in the test's place");
    return own;
}

std::string AwaitEnd(pc::ProcessId child) {
    siginfo_t end{};
    while (waitid(P_PID, child, &end, WEXITED | WNOWAIT) != 0 && errno == EINTR) {
    }
    // A child that didn't exit by itself was ended by a signal, and si_status then holds its
    // number. An exit with 3 gives "exit code 3".
    if (end.si_code != CLD_EXITED) return strsignal(end.si_status);
    return end.si_status == 0 ? "" : fmt::format("exit code {}", end.si_status);
}

void AwaitLoopback() {
    static const int own = SocketToItself();
    char last = 0;
    // This byte is sent after the process's earlier datagrams and can't overtake them, so once it
    // has come back they have arrived as well.
    Checked(int(send(own, &last, 1, 0)), "send");
    while (recv(own, &last, 1, 0) < 0 && errno == EINTR) {
    }
}

}  // namespace harness
