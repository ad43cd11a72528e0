#pragma once

#include <memory>
#include <string>

#include "engine/core/component.h"
#include "net/session/session_host.h"
#include "pc/link/codec.h"
#include "pc/link/messages/windows.h"

namespace studio {
class QNVariant;
}
namespace ui {
class PopupKind;
}

namespace pc {

class LinkClient;

// A window's end of the link to the lobby process, in table, slot and popup windows alike. The window's scene
// holds it. It connects before its first frame, announces the window, and ends the process when the lobby has
// gone. It never connects again.
//
//     session::SendTo(gcKey, P_Select_REQ{...});                 a server's request: the session relays it
//     PCTableNetworkManager::Send(P_Table_ADD_REQ_PC{gcKey});    a message of pc/link/messages
//
// What arrives goes to the handlers of handlers.h.
class PCTableNetworkManager : public engine::Component, private session::LobbyProcessHost {
public:
    // The start-up sets these before it loads the window's scene.
    inline static int64 GCKey = 0;       // under which the lobby knows this window
    inline static int64 TableGCKey = 0;  // of the table that it belongs to
    inline static int32 Port = 7777;
    inline static std::string LaunchToken;  // TakeLaunchToken's; good for one connection

    // The process then ends as failed, and the lobby offers the way back.
    inline static bool HasLostLobby = false;

    inline static float TableOpenDelay = 0;  // seconds from the start of this process to its first message

    PCTableNetworkManager();
    ~PCTableNetworkManager() override;
    static engine::Ref<PCTableNetworkManager> Instance();  // empty outside a window's scene

    static int32 ProcessID();
    bool IsConnected() const;
    bool IsClientConnected() const { return mIsClientConnected; }  // ever

    // --- To the lobby. Nothing waits for an answer. What is sent before the link is up follows the window's
    // announcement; without a link, or once it is lost, nothing is sent.
    template <class Record>
    static void Send(const Record& message) {
        SendFrame(Write(message), *FindByRecord(packets::TypeOf<Record>::value));
    }
    // The lobby sends this request in the window's place. Unlike session::Send, it never shows the overlay.
    static void SendCopy(const packets::Packet& request, int64 gcKey);

    // These fill in who is asking.
    static void Send_P_Close_REQ_PC(int64 gcKey, bool isDirectClose);
    static void Send_P_Force_Table_Close_REQ_PC();
    static void Send_P_Table_Sort_REQ_PC(Table_Sort_Type type);
    static void Send_P_Table_Focus_Change_REQ_PC(bool isNext);
    static void Send_P_Lobby_Setting_Page_REQ_PC();
    static void Send_P_Lobby_Layout_Page_REQ_PC();
    static void Send_P_Table_Custom_Layout_REQ_TableToLobby_PC(int32 layoutIndex);
    static void Send_P_Streaming_State_INFO_PC(int32 liveHandState, bool addAction);
    static void Send_P_Streaming_Bar_Toggle_TableToLobby_REQ_PC(bool on);
    // The process ends if the lobby doesn't answer within 3 s.
    static void Send_P_TableToLobby_Connect_Check_REQ_PC();
    // Asks for a tournament's popup in a window of its own. Other kinds have none.
    static void OpenSeparatePopup(int64 gcKey, const ui::PopupKind& type,
                                  const studio::QNVariant& parameters);

    // --- For the handlers
    void OnConnectCheckAnswered() { mConnectionCheckCounting = false; }
    void OnClientDisconnect();
    void RefreshDisplayNumber(int32 displayNumber);
    void ShowStreamingBar(bool show);

    void OnCreated() override;
    void OnFirstRun() override { SetupClient(); }
    void OnFrame() override;
    void OnHidden() override { StopAllRoutines(); }
    void OnDestroyed() override;

private:
    int64 WindowKey() const override { return GCKey; }
    void Relay(const packets::Packet& request, int64 key) override { SendCopy(request, key); }

    static void SendFrame(std::optional<Frame> frame, const Row& row);
    void SetupClient();
    void OnClientConnect();
    void CheckConnect();
    engine::Routine DoReserveTableClose(double closeTime);
    engine::Routine DoRefreshDisplayNumber(int32 displayNumber);
    engine::Routine DoShowStreamingBar(bool show);

    std::unique_ptr<LinkClient> link_;
    std::vector<Frame> early_;  // sent before the link was up
    bool mIsClientConnected = false;
    bool mIsConnectCheckComeplete = false;
    bool mConnectionCheckCounting = false;
    double mConnectionTime = 0, mConnectionCheckTime = 0;  // real time
    engine::RoutineSlot mCorDoReserveTableClose, mCorDoRefreshDisplayNumber, mCorDoShowStreamingBar;
    EXPOSE(PCTableNetworkManager)
};

}  // namespace pc
