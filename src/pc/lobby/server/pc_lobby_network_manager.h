#pragma once

#include <memory>
#include <set>
#include <string>

#include "engine/core/component.h"
#include "pc/link/codec.h"
#include "pc/link/messages/windows.h"
#include "pc/lobby/server/attention.h"
#include "pc/lobby/server/window_records.h"

namespace pc {

class PopupWindows;
class WindowLink;
class WindowProcesses;
class WindowQueues;

// The lobby process's server for its windows: it starts them, passes them their tables' packets, and sends
// their requests. README.md names the parts behind this front.
//
//     if (const auto lobby = PCLobbyNetworkManager::Instance()) lobby->Broadcast(P_SAVE_TABLE_REQ_PC{});
class PCLobbyNetworkManager : public engine::Component {
public:
    PCLobbyNetworkManager();
    ~PCLobbyNetworkManager() override;

    // The lobby process calls it when it starts. The server listens on return, and outlives the scenes.
    static engine::Ref<PCLobbyNetworkManager> Create();
    // Empty in every other process.
    static engine::Ref<PCLobbyNetworkManager> Instance();

    void SetupServer();  // begins anew, without windows
    void Disconnect();   // ends all windows, and stops listening until the next one starts
    bool Listen();       // quits the program when no port is free
    void GameExit();
    inline static uint16_t Port = 7777;  // where it listens, and where the next search begins

    // --- The windows
    WindowRecords records;  // table::PcTables::Changed tells when a table comes or goes
    Attention attention{*this};
    int32 GetOpenedTableCount() const { return records.GetOpenedTableCount(); }
    int32 GetEmptyTableIndex() const;  // the lowest free key from 1, or -1 with eight tables

    // For a table whose game server has answered, and whose session hasn't ended since. The delay moves the
    // window forward among the display numbers.
    void ExcuteTableProcess(int64 gcKey, double excuteDelay = 0);
    // A negative slot_vertical keeps the orientation.
    void ExcuteSlotProcess(int64 gcKey, int32 slotId, const std::string& slot_title, int32 slot_vertical,
                           double excuteDelay = 0);
    // False also when the end only has to wait for a window that is starting.
    bool RemoveProcess(ProcessId processId, bool isDisconnected = false);
    void CloseAllTable();  // the slot window too
    void CloseAllProcess() { CloseAllTable(); }
    void CloseAllSlotTable();

    void TableSort(Table_Sort_Type type);

    // --- Sending: a record of pc/link/messages, or a server's packet, of which the copy goes. What is sent
    // to a window that hasn't completed its handshake is lost.
    template <class Content>
    bool SendClient(int64 gcKey, const Content& content) {
        return SendFrame(gcKey, FrameOf(content, gcKey));
    }
    template <class Content>
    void Broadcast(const Content& content) {
        BroadcastFrame(FrameOf(content, 0));
    }

    // What the lobby holds. The key 0 means every window.
    void Send_P_Setting_Change_RES_PC(const std::string& settingData, int64 gcKey = 0);
    void Send_P_Account_Data_INFO_PC(int64 gcKey = 0);
    void SendBalances(int64 gcKey = 0);  // also to all after each change
    void Send_P_HotKey_Data_INFO_PC(int64 gcKey = 0);
    void Send_P_Tournament_Data_INFO_PC(int64 gcKey = 0);

    void Send_P_Config_INFO_PC(int64 gcKey);
    void Send_P_Agent_Recommend_INFO_PC(int64 gcKey);  // if there is one
    void BroadCast_P_Get_Card_List_RES_PC(int32 cardIndex);
    void BroadCast_P_Table_Display_Number_INFO_PC();

    void BroadCast_P_SAVE_TABLE_REQ_PC();
    void Broadcast_P_Table_Custom_Layout_REQ_PC(int32 layoutIndex);  // and tells the player
    void Broadcast_P_RIT_OFF(int64 gcKey);
    void Send_P_Table_Focus_REQ_PC(int64 gcKey, bool isAsked = false);

    // --- Streaming mode
    // All that the windows and the live popup must hear when the mode has been switched.
    void OnStreamingMode(bool on);
    void RefreshStreamingPopup();
    void OnConfirmCloseStreamingHandPopupMessageBox(int buttonType);
    void Broadcast_P_Streaming_Bar_Toggle_REQ_PC(bool on);
    void BroadCast_P_Streaming_OnOff_INFO_PC(bool isOn, int64 gcKey = 0);
    void Send_P_Hand_OnOff_INFO_LobbyToTable_PC(int64 gcKey, bool isOn);
    void BroadCast_P_Table_Highlight_RES_PC(int64 highlightGCKey, bool isHighlight, bool stayHighlight,
                                            bool inputFocus);

    // Ends a window that hasn't answered for 30 s. Nobody starts it: the link notices a silent window too.
    engine::Routine DoCheckConnect();

    // --- For the files of this folder
    WindowLink& Link() const;
    WindowProcesses& Processes() const;
    WindowQueues& Queues() const;
    PopupWindows& Popups() const;
    // Tables where somebody has acted, by this frame's news. An answer that a window has sent before it heard
    // of that belongs to a turn that is over.
    std::set<int64> has_gone_on;

    void OnCreated() override;
    void OnDestroyed() override;

private:
    struct Parts;

    template <class Content>
    static std::optional<Frame> FrameOf(const Content& content, int64 gcKey) {
        if constexpr (std::is_base_of_v<packets::Packet, Content>)
            return WriteCopy(content, gcKey, Direction::kToWindow);
        else
            return Write(content);
    }
    template <class Content>
    void SendToOneOrAll(int64 gcKey, const Content& content) {
        gcKey == 0 ? Broadcast(content) : void(SendClient(gcKey, content));
    }
    bool SendFrame(int64 gcKey, const std::optional<Frame>& frame);
    void BroadcastFrame(const std::optional<Frame>& frame);
    void Receive(ProcessId process, ConnectionId connection, const Message& message);
    void SendAnswers();  // that have waited for the news
    void Step();

    std::unique_ptr<Parts> parts_;
};

}  // namespace pc
