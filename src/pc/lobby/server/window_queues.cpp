#include "pc/lobby/server/window_queues.h"

#include "engine/base/log.h"
#include "pc/lobby/server/window_records.h"

namespace pc {

void WindowQueues::PushCommand(const commands::Command& command) {
    const auto queue = mCmdContainerDic.find(command.GetGCKey());
    if (queue != mCmdContainerDic.end()) queue->second.push_back(command);
}

bool WindowQueues::IsSendableToTable(int64_t gcKey) const {
    const auto table = records_.GetTable(gcKey);
    const auto queue = mCmdContainerDic.find(gcKey);
    return table && table->_connectComplete && (queue == mCmdContainerDic.end() || queue->second.empty());
}

// Out of the queues first: a command that throws must not come again, and one may remove its own queue.
void WindowQueues::UpdatePacketCommandProcess() {
    std::vector<commands::Command> due;
    for (auto& [gcKey, queue] : mCmdContainerDic) {
        if (queue.empty() || !records_.IsProcessConnected(gcKey)) continue;
        due.push_back(std::move(queue.front()));
        queue.pop_front();
    }
    for (const commands::Command& command : due)
        engine::RunGuarded(command.Name(), [&] { command.RunCommand(true); });
}

}  // namespace pc
