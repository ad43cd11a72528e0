// For tests against the desktop's own programs.
#pragma once
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <functional>
#include <string>
#include <thread>

namespace engine {

// A program that ends with this object, or with the test if that crashes.
class Daemon {
public:
    explicit Daemon(const std::string& command) : pid_(fork()) {
        if (pid_ != 0) return;
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        execl("/bin/sh", "sh", "-c", command.c_str(), nullptr);
        _exit(1);
    }
    ~Daemon() {
        kill(pid_, SIGKILL);
        waitpid(pid_, nullptr, 0);
    }
    void Signal(int number) const { kill(pid_, number); }

private:
    const pid_t pid_;
};

inline bool Eventually(const std::function<bool()>& holds) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!holds()) {
        if (std::chrono::steady_clock::now() > end) return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    return true;
}

}  // namespace engine
