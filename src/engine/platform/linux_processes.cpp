/*
 * Starts other programs and keeps track of them by numbers of its own, which, unlike process ids,
 * aren't given out twice. Start records the child, and Ended asks the system about it without
 * waiting. Whoever hears that a child has ended must take it out of running_, as Start and Alive
 * do, because its id may then belong to another process.
 */
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <map>
#include <set>

#include "engine/base/log.h"
#include "engine/platform/processes.h"

namespace engine {
namespace {

class LinuxProcesses : public Processes {
public:
    int Start(const std::vector<std::string>& arguments) override {
        for (auto it = running_.begin(); it != running_.end();)
            it = Ended(it->first) ? running_.erase(it) : ++it;
        if (arguments.empty()) return 0;
        std::vector<char*> pointers;
        for (const std::string& argument : arguments) pointers.push_back(const_cast<char*>(argument.c_str()));
        pointers.push_back(nullptr);
        pid_t pid = 0;
        // posix_spawnp returns the error instead of setting errno. 0 is free to mean failure, as
        // numbers start at 1.
        if (const int error = posix_spawnp(&pid, pointers[0], nullptr, nullptr, pointers.data(), environ)) {
            LogWarning("{} can't be started: {}", arguments[0], std::strerror(error));
            return 0;
        }
        running_[++last_] = pid;
        return last_;
    }

    bool Alive(int number) override {
        const auto found = running_.find(number);
        if (found == running_.end()) return false;
        if (!Ended(number)) return true;
        running_.erase(found);
        return false;
    }

    // Alive goes first, because asking it is what notes a failure in failed_.
    bool Failed(int number) override { return !Alive(number) && failed_.contains(number); }

    void End(int number) override {
        if (Alive(number)) kill(running_[number], SIGTERM);
    }

    int OwnId() override { return getpid(); }

private:
    // Until this has answered true, the system keeps the id for this child.
    bool Ended(int number) {
        int status = 0;
        if (waitpid(running_.at(number), &status, WNOHANG) == 0) return false;
        // A child that a signal killed doesn't count as failed; only an exit code other than 0
        // does.
        if (WIFEXITED(status) && WEXITSTATUS(status) != 0) failed_.insert(number);
        return true;
    }

    std::map<int, pid_t> running_;
    std::set<int> failed_;
    int last_ = 0;
};

}  // namespace

Processes& Processes::Native() {
    static LinuxProcesses processes;
    return processes;
}

}  // namespace engine
