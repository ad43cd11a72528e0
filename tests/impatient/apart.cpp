/*
 * Spreads numbered pieces of work over forked processes and collects their answers through pipes.
 * Start forks a child that runs the work, writes the answer and exits, while the parent keeps the
 * reading end. RunApart polls these pipes and, once one has reached its end, lets AnswerOf reap
 * the child and passes the result on.
 */
#include "tests/impatient/apart.h"

#include <fmt/format.h>
#include <poll.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstring>
#include <memory>
#include <stdexcept>
#include <vector>

#include "engine/base/files.h"

namespace impatient {
namespace {

struct Process {
    int number;
    pid_t id;
    int pipe;
    // For all that it stores. It clears nothing away itself, as it ends at once.
    std::unique_ptr<engine::TempFolder> files;
    std::string answer;
};

Process Start(int number, const std::function<std::string(int)>& work) {
    int ends[2];
    auto files = std::make_unique<engine::TempFolder>();
    std::fflush(nullptr);  // or both would write what waits
    if (pipe(ends) != 0) throw std::runtime_error("no pipe is left");
    const pid_t id = fork();
    if (id < 0) throw std::runtime_error("no process can be started");
    // The parent must give up its writing end: while a copy is open, read reports no end, and
    // children forked later would inherit it.
    if (id > 0) return close(ends[1]), Process{number, id, ends[0], std::move(files), {}};
    close(ends[0]);
    setenv("TMPDIR", files->Path().c_str(), 1);
    const std::string answer = work(number);
    // write may take only a part of a long answer, so the next one goes on from where it stopped.
    for (size_t sent = 0; sent < answer.size();) {
        const ssize_t written = write(ends[1], answer.data() + sent, answer.size() - sent);
        if (written <= 0) _exit(1);
        sent += size_t(written);
    }
    _exit(0);
}

// False at the end.
bool Receive(Process& process) {
    char bytes[4096];
    const ssize_t size = read(process.pipe, bytes, sizeof bytes);
    if (size > 0) process.answer.append(bytes, size_t(size));
    return size > 0;
}

std::string AnswerOf(const Process& process) {
    close(process.pipe);
    int status = 0;
    waitpid(process.id, &status, 0);
    // What a crashed or failed child has sent is dropped, and the reason takes its place.
    if (WIFSIGNALED(status)) return fmt::format("it crashes: {}", strsignal(WTERMSIG(status)));
    return status == 0 ? process.answer : fmt::format("it ends with {}", WEXITSTATUS(status));
}

}  // namespace

void RunApart(int count, int jobs, const std::function<std::string(int)>& work,
              const std::function<void(int number, const std::string& answer)>& done) {
    std::vector<Process> running;
    for (int next = 0; next < count || !running.empty();) {
        while (next < count && std::ssize(running) < jobs) running.push_back(Start(next++, work));
        std::vector<pollfd> pipes;
        for (const Process& process : running) pipes.push_back({process.pipe, POLLIN, 0});
        // A signal can interrupt the wait; then the list is built and polled anew.
        if (poll(pipes.data(), pipes.size(), -1) < 0) continue;
        // Backwards, so that erasing keeps pipes[i] and running[i] in step: with 2 gone out of 0
        // to 2, 0 and 1 still match.
        for (size_t i = running.size(); i-- > 0;) {
            if (pipes[i].revents == 0 || Receive(running[i])) continue;
            done(running[i].number, AnswerOf(running[i]));
            running.erase(running.begin() + ptrdiff_t(i));
        }
    }
}

}  // namespace impatient
