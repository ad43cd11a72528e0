// The processes that this one has started for its windows.
#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "pc/channel/link_message.h"

namespace pc {

struct ChildExit {
    ProcessId process = 0;
    int code = 0;    // what it exited with
    int signal = 0;  // what ended it; 0 when it exited by itself
};

// No child outlives this object, nor this process, however that ends. Main thread only: the system ties a
// child's life to the thread that started it.
class ChildProcesses {
public:
    // For tests that step the children's frames: hears of every start and kill in this process, at once.
    struct Observer {
        virtual ~Observer() = default;
        virtual void OnStarted(ProcessId process) = 0;
        virtual void OnKilled(ProcessId process) = 0;
    };
    inline static Observer* observer = nullptr;

    ChildProcesses() = default;
    ~ChildProcesses();
    ChildProcesses(const ChildProcesses&) = delete;
    ChildProcesses& operator=(const ChildProcesses&) = delete;

    // No shell and no search path: each argument arrives as it is. The child gets a token of its own, which
    // it fetches with TakeLaunchToken. Throws std::system_error when the program can't be started.
    ProcessId Start(const std::filesystem::path& program, const std::vector<std::string>& arguments);

    // The child to which the token was given. Each token is answered once, and only while its child lives.
    std::optional<ProcessId> Redeem(std::string_view token);

    // False, and nothing happens, for any id but that of a running child of this object.
    bool Kill(ProcessId process);
    void KillAll();
    bool IsRunning(ProcessId process) const;

    // The children that have ended since the last call, killed ones too. Never waits.
    std::vector<ChildExit> TakeExits();

private:
    struct Child {
        ProcessId process;
        std::string token_digest;  // empty once it is redeemed
    };

    // The system keeps an ended child's id for us until TakeExits, so an id in here is never somebody else's.
    std::vector<Child> children_;
};

// In a child: the token that it was started with. Nothing at the second call, and in any other process.
// Call it before threads are started: it changes the environment.
std::optional<std::string> TakeLaunchToken();

// The file of the running program.
std::filesystem::path OwnProgram();

}  // namespace pc
