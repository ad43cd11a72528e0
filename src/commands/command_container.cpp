/*
 * Sorts a server's commands into three queues and runs at most one from each per call, so that a
 * long queue can't hold up the others.
 */
#include "commands/command_container.h"

#include "commands/command_row.h"
#include "engine/base/log.h"

namespace commands {
namespace {

// Out of the queue first: the command may push others, or clear the queue.
void RunNext(std::deque<Command>& queue) {
    if (queue.empty()) return;
    const Command command = std::move(queue.front());
    queue.pop_front();
    engine::RunGuarded(command.Name(), [&] { command.RunCommand(); });
}

}  // namespace

void CommandContainer::Push(Command command) {
    // A due command's row is read here and mustn't be null; CommandManager::Push drops those
    // without one.
    auto& queue = !command.IsDue() ? delayed_ : command.GetRow()->direct ? direct_ : waiting_;
    queue.push_back(std::move(command));
}

void CommandContainer::ProcessCommand() {
    // One that isn't due goes to the back, so the next call looks at another: with A not due
    // before B due, B runs in the next call.
    if (!delayed_.empty() && !delayed_.front().IsDue()) {
        delayed_.push_back(std::move(delayed_.front()));
        delayed_.pop_front();
    } else {
        RunNext(delayed_);
    }
    RunNext(direct_);
    RunNext(waiting_);
}

bool CommandContainer::FindCommandType(const Row* type) const {
    return std::any_of(waiting_.begin(), waiting_.end(),
                       [=](const Command& c) { return c.GetRow() == type; });
}

void CommandContainer::SkipAtCommandType(const Row* type) {
    while (!waiting_.empty() && waiting_.front().GetRow() != type) waiting_.pop_front();
}

}  // namespace commands
