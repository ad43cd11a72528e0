/*
 * Starts programs as child processes and keeps track of them until their end is collected. Start
 * puts a fresh token into a pipe, which the child empties with TakeLaunchToken; when the token
 * comes back, Redeem tells which child it belongs to, once. A child's entry in children_ stays
 * after its death until TakeExits reports it, so its process number can't pass to another process
 * in the meantime.
 */
#include "pc/channel/child_processes.h"

#include <fcntl.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <csignal>
#include <cstdlib>
#include <system_error>
#include <utility>

#include "engine/base/crypto.h"
#include "engine/data/numbers.h"

namespace pc {
namespace {

// Names the pipe that holds the token. The token itself is in neither the arguments nor the environment,
// since other programs can read both for as long as the child lives.
constexpr char kTokenPipeVariable[] = "CARDROOM_TOKEN_PIPE";

[[noreturn]] void Fail(int error, const std::string& what) {
    throw std::system_error(error, std::generic_category(), what);
}

// `call` must report failure with a negative result and errno, as system calls do.
template <class Call>
auto Uninterrupted(Call call) {
    auto result = call();
    while (result < 0 && errno == EINTR) result = call();
    return result;
}

struct Pipe {
    Pipe() {
        int ends[2];
        // The flag is set as the pipe is made, so a program that another thread starts at this
        // moment doesn't inherit the ends.
        if (pipe2(ends, O_CLOEXEC) != 0) Fail(errno, "pipe");
        reading = ends[0];
        writing = ends[1];
    }
    ~Pipe() {
        close(reading);
        CloseWriting();
    }
    Pipe(const Pipe&) = delete;
    Pipe& operator=(const Pipe&) = delete;

    void CloseWriting() {
        // The -1 keeps the destructor from closing the number again, when it may already belong to
        // another file.
        if (writing >= 0) close(std::exchange(writing, -1));
    }

    int reading;
    int writing;
};

std::vector<std::string> EnvironmentWith(int token_pipe) {
    const std::string prefix = std::string(kTokenPipeVariable) + "=";
    std::vector<std::string> entries{prefix + std::to_string(token_pipe)};
    for (char** entry = environ; *entry; ++entry)
        if (!std::string_view(*entry).starts_with(prefix)) entries.emplace_back(*entry);
    return entries;
}

// The pointers lead into `texts`, which must stay unchanged while they are in use. The null marks
// the end for execve.
std::vector<char*> Pointers(std::vector<std::string>& texts) {
    std::vector<char*> pointers;
    for (std::string& text : texts) pointers.push_back(text.data());
    pointers.push_back(nullptr);
    return pointers;
}

// A child that held the lobby's sockets would keep its connection to the server open.
void KeepDescriptorsFromProgram() {
    constexpr int kFirst = STDERR_FILENO + 1;
    constexpr int kUsualLimit = 1024;
    // Marks the descriptors instead of closing them, since the failure pipe is still needed if
    // execve fails. Where the system doesn't support the call, the loop does the same for 3 to
    // 1023.
    if (close_range(kFirst, ~0u, CLOSE_RANGE_CLOEXEC) == 0) return;
    for (int descriptor = kFirst; descriptor < kUsualLimit; ++descriptor)
        fcntl(descriptor, F_SETFD, FD_CLOEXEC);
}

// Runs between fork and exec, where another thread's locks may be held for ever: system calls only.
[[noreturn]] void BecomeProgram(char** arguments, char** environment, pid_t parent, int token_pipe,
                                int failure_pipe) {
    // The system kills the child when the parent ends, even a child that hangs. The parent may have ended
    // just before that was asked for.
    if (prctl(PR_SET_PDEATHSIG, SIGKILL) == 0 && getppid() == parent) {
        KeepDescriptorsFromProgram();
        // Has to come after the marking, which includes this pipe.
        fcntl(token_pipe, F_SETFD, 0);
        execve(arguments[0], arguments, environment);
    }
    const int error = errno;
    [[maybe_unused]] const auto written = write(failure_pipe, &error, sizeof error);
    // Skips the exit handlers and the buffered output copied from the parent, which exit would run
    // and write a second time.
    _exit(127);
}

void AwaitEnd(ProcessId process) {
    Uninterrupted([&] { return waitpid(process, nullptr, 0); });
}

}  // namespace

// Kill calls the observer from here too, so an observer has to outlive this object or be unset
// before.
ChildProcesses::~ChildProcesses() {
    KillAll();
    for (const Child& child : children_) AwaitEnd(child.process);
}

ProcessId ChildProcesses::Start(const std::filesystem::path& program,
                                const std::vector<std::string>& arguments) {
    const std::string token = engine::RandomBytes(kLaunchTokenSize);
    Pipe token_pipe;
    if (write(token_pipe.writing, token.data(), token.size()) != std::ssize(token)) Fail(errno, "pipe");
    // Closed before the fork, so that the child doesn't hold a writing end of the pipe it reads
    // from.
    token_pipe.CloseWriting();

    std::vector<std::string> words{program.string()};
    words.insert(words.end(), arguments.begin(), arguments.end());
    // The texts and pointers are made before the fork, as the child must not allocate memory.
    std::vector<std::string> environment = EnvironmentWith(token_pipe.reading);
    std::vector<char*> word_pointers = Pointers(words);
    std::vector<char*> environment_pointers = Pointers(environment);

    Pipe failure;
    const pid_t parent = getpid();
    const pid_t process = fork();
    if (process < 0) Fail(errno, program.string());
    if (process == 0)
        BecomeProgram(word_pointers.data(), environment_pointers.data(), parent, token_pipe.reading,
                      failure.writing);

    // A successful exec closes the pipe with nothing in it.
    failure.CloseWriting();
    int error = 0;
    if (Uninterrupted([&] { return read(failure.reading, &error, sizeof error); }) > 0) {
        // The failed child is collected at once and gets no entry.
        AwaitEnd(process);
        Fail(error, program.string());
    }
    children_.push_back({process, engine::Sha256(token)});
    if (observer) observer->OnStarted(process);
    return process;
}

std::optional<ProcessId> ChildProcesses::Redeem(std::string_view token) {
    // Digests are compared, so that the time of a refusal tells nothing about a token.
    const auto child = std::ranges::find(children_, engine::Sha256(token), &Child::token_digest);
    if (child == children_.end() || !IsRunning(child->process)) return std::nullopt;
    // No digest is empty, so a second try with the same token finds nothing.
    child->token_digest.clear();
    return child->process;
}

bool ChildProcesses::Kill(ProcessId process) {
    if (!IsRunning(process) || kill(process, SIGKILL) != 0) return false;
    if (observer) observer->OnKilled(process);
    return true;
}

void ChildProcesses::KillAll() {
    for (const Child& child : children_) Kill(child.process);
}

bool ChildProcesses::IsRunning(ProcessId process) const {
    if (std::ranges::find(children_, process, &Child::process) == children_.end()) return false;
    siginfo_t end{};
    // WNOWAIT leaves the end for TakeExits to collect. With WNOHANG, si_pid stays 0 while the
    // child runs.
    return waitid(P_PID, process, &end, WEXITED | WNOHANG | WNOWAIT) == 0 && end.si_pid == 0;
}

std::vector<ChildExit> ChildProcesses::TakeExits() {
    std::vector<ChildExit> exits;
    std::erase_if(children_, [&](const Child& child) {
        int status = 0;
        if (waitpid(child.process, &status, WNOHANG) == 0) return false;
        // An exit with code 3 gives 3 and 0; an end by SIGKILL gives 0 and 9.
        exits.push_back({child.process, WIFEXITED(status) ? WEXITSTATUS(status) : 0,
                         WIFSIGNALED(status) ? WTERMSIG(status) : 0});
        return true;
    });
    return exits;
}

std::optional<std::string> TakeLaunchToken() {
    const char* named = getenv(kTokenPipeVariable);
    const auto descriptor = named ? engine::ReadNumber<int32_t>(named) : std::nullopt;
    // Programs started from here don't inherit the name, and a second call finds nothing. The
    // number is read first, since `named` may not outlast this.
    unsetenv(kTokenPipeVariable);
    if (!descriptor) return std::nullopt;
    std::string token(kLaunchTokenSize, '\0');
    const auto count = Uninterrupted([&] { return read(*descriptor, token.data(), token.size()); });
    close(*descriptor);
    return count == std::ssize(token) ? std::optional(token) : std::nullopt;
}

std::filesystem::path OwnProgram() { return std::filesystem::read_symlink("/proc/self/exe"); }

}  // namespace pc
