#pragma once

#include <deque>
#include <map>

#include "commands/command.h"

namespace pc {

class WindowRecords;

// A queue for each table, of the commands whose packets its window can't take yet. While one waits, all
// later ones wait behind it.
class WindowQueues {
public:
    explicit WindowQueues(const WindowRecords& records) : records_(records) {}

    void AddCommandContainer(int64_t gcKey) { mCmdContainerDic[gcKey]; }  // keeps the one that there is
    void RemoveCommandContainer(int64_t gcKey) { mCmdContainerDic.erase(gcKey); }
    void PushCommand(const commands::Command& command);  // dropped for a key without a queue
    bool IsSendableToTable(int64_t gcKey) const;

    // Each frame: one command for every window that is connected.
    void UpdatePacketCommandProcess();

private:
    using CommandContainer = std::deque<commands::Command>;

    const WindowRecords& records_;
    std::map<int64_t, CommandContainer> mCmdContainerDic;
};

}  // namespace pc
