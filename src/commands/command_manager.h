#pragma once

#include <map>

#include "commands/command_container.h"
#include "commands/command_row.h"
#include "net/session/send.h"
#include "net/session/session_host.h"
#include "studio/singleton.h"

namespace commands {

// Runs what packets cause, a step per frame for each server, in the order in which they came. While the game
// stands still, so do they. Once something has waited for half a second, as after a pause, all runs at once.
//
// It must exist before the first packet comes.
class CommandManager : public studio::QNMonoSingleton<CommandManager>, private session::CommandSink {
public:
    // Into the queue of its server. Without one, as for a table that is gone, it is dropped.
    void Push(Command command);

    // --- Game servers, by the key of the table
    void AddGSCommandContainer(int64 gsKey);  // keeps the one that there is
    void RemoveGSCommandContainer(int64 gsKey);
    void ClearGSCommand();  // all

    // What waits for its turn there, by the packet's class.
    template <class P>
    bool FindCommandType(int64 gcKey) const {
        const CommandContainer* container = Find(gcKey);
        return container && container->FindCommandType(FindRow(P::kPid));
    }
    // Drops what waits before the next one of that class, or all.
    template <class P>
    void SkipAtCommandType(int64 gcKey) {
        if (CommandContainer* container = Find(gcKey)) container->SkipAtCommandType(FindRow(P::kPid));
    }
    void ClearDirect(int64 gcKey) {
        if (CommandContainer* container = Find(gcKey)) container->ClearDirect();
    }

    void OnCreated() override;
    void OnDestroyed() override;

private:
    void Push(const session::Arrival& arrival) override;
    void RemoveTable(int64 gc_key) override { RemoveGSCommandContainer(gc_key); }
    void RemoveAllTables() override { ClearGSCommand(); }

    CommandContainer* Find(int64 gc_key) const;
    void Step();
    void RunOneOfEach();
    bool HasMore() const;  // events, or commands that weren't put off

    double caught_up_at_ = 0;  // when nothing waited. By the clock that goes on in a pause
    // Shared, since a running command may remove its own container.
    std::map<int64, std::shared_ptr<CommandContainer>> containers_;
};

}  // namespace commands
