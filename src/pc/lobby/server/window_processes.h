#pragma once

#include <map>

#include "pc/lobby/server/open_close_lock.h"
#include "pc/lobby/server/table_places.h"
#include "pc/lobby/server/window_records.h"

namespace pc {

class ChildProcesses;
class PCLobbyNetworkManager;
struct StartArguments;

// Starts and ends the windows. However a window ends, everything that hangs on it goes with its record: the
// process, the connection, the waiting packets and the table's relay session.
class WindowProcesses {
public:
    WindowProcesses(PCLobbyNetworkManager& lobby, ChildProcesses& children);

    // See pc_lobby_network_manager.h for these.
    int32_t GetEmptyTableIndex() const;
    void ExcuteTableProcess(int64_t gcKey, double excuteDelay);
    void ExcuteSlotProcess(int64_t gcKey, int32_t slotId, const std::string& title, int32_t vertical,
                           double excuteDelay);
    bool RemoveProcess(ProcessId process, bool isDisconnected);
    void CloseAllTable();
    void CloseAllSlotTable();

    // Ends the table's window, or the waiting for one.
    void CloseTable(int64_t gcKey);
    // The windows that haven't connected, and those that aren't started yet.
    void CloseUnconnected();
    // Ends a window that hasn't completed its handshake a minute after its start.
    bool CheckTableDisconnectTimeOver(int64_t gcKey);
    // The window ends by itself when its link has gone. One that doesn't is ended.
    void OnLinkLost(ProcessId process);
    // It hangs, and is ended.
    void OnSilence(ProcessId process);

    void Update();  // each frame, after the link was polled

    OpenCloseLock lock;

private:
    using Record = WindowRecords::Record;

    StartArguments TableArguments(int64_t gcKey) const;
    bool Launch(ProcessInfo info, StartArguments arguments, double excuteDelay);
    void GiveUp(int64_t gcKey);
    void LetGo(const Record& slot);
    // Of a window that nobody here has ended. If it died, the player may go back to its table.
    void TakeLeave(const Record& window, bool died);
    void Remove(const Record& window);
    void Discard(const Record& window);
    void KillProcess(const ProcessInfo& window);

    PCLobbyNetworkManager& lobby_;
    ChildProcesses& children_;
    TablePlaces places_;
    std::map<ProcessId, int64_t> mKillProcDic;  // the keys of killed processes that haven't gone yet
    int32_t mSlot_Vertical = 0;
};

}  // namespace pc
