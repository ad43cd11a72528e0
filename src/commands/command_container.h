#pragma once

#include <deque>

#include "commands/command.h"

namespace commands {

// The commands of one server, which wait for their turn.
class CommandContainer {
public:
    void Push(Command command);
    // What one frame takes: of those that were put off, of the direct and of the ordinary ones one each.
    void ProcessCommand();

    void ClearAllCommand() { delayed_.clear(), direct_.clear(), waiting_.clear(); }
    void ClearDirect() { direct_.clear(); }
    size_t GetPacketCount() const { return delayed_.size() + direct_.size() + waiting_.size(); }
    bool HasDue() const { return !direct_.empty() || !waiting_.empty(); }

    // By what their rows are for: see CommandManager.
    bool FindCommandType(const Row* type) const;
    void SkipAtCommandType(const Row* type);

private:
    std::deque<Command> delayed_, direct_, waiting_;
};

}  // namespace commands
