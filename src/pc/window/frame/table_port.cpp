/*
 * Lets the table's code reach the window and the lobby through the interface behind table::Window.
 * Calls about the window are passed on to the current pc::PCTableWindow, and the sending ones fill
 * a message and hand it to the link. The port keeps no state of its own. ConnectTablePort has to
 * install it before the table's code can use it, and can take it away again.
 */
#include "pc/window/frame/table_port.h"

#include <cmath>

#include "net/packets/game/tournament.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "pc/link/messages/desktop.h"
#include "pc/link/messages/lobby_pages.h"
#include "pc/link/messages/streaming.h"
#include "pc/link/messages/windows.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "pc/window/frame/pc_table_window.h"
#include "pc/window/frame/table_caption_bar.h"
#include "table/model/table_window.h"

namespace pc {
namespace {

using Link = PCTableNetworkManager;

// The window is looked up anew for each call, so the port never keeps an old one. The callers
// below don't test the result, so a window must exist whenever they run.
auto Own() { return pc::PCTableWindow::Instance(); }

// Inside this class the plain name PCTableWindow means the interface it derives from, not the
// window in pc, which is reached through Own(). The overrides are private and can be called only
// through that interface.
class TablePort final : public table::PCTableWindow {
    // This key and the delay below come from the link, so they can be read without a window.
    int64 GCKey() const override { return Link::GCKey; }
    float TableOpenDelay() const override { return Link::TableOpenDelay; }
    int GetTableCount() const override { return Own()->GetTableCount(); }
    bool IsPlayerWanted() const override { return Own()->IsPlayerWanted(); }
    bool IsLeaving() const override { return Own()->IsLeaving(); }

    bool IsFocus() const override { return Own()->IsFocus(); }
    void SetFocus(bool isFocus) override { Own()->SetFocus(isFocus); }
    void ShowStreamingBar(bool show) override { Own()->ShowStreamingBar(show); }
    bool HasStreamingBar() const override { return Own()->HasStreamingBar(); }
    void SetDefaultSize(bool isForceDefault) override { Own()->SetDefaultSize(isForceDefault); }
    void CloseWindowProcess(bool isDirectClose) override { Own()->CloseWindowProcess(isDirectClose); }

    void RefreshWindowTitle() override { Own()->RefreshWindowTitle(); }
    void SetTableName(const std::string& text) override { Own()->GetCaptionBar().SetTableName(text); }
    void SetObserverCount(const std::string& text) override { Own()->GetCaptionBar().SetObserverCount(text); }
    void ShowPokerChipImage(bool show) override { Own()->ShowPokerChipImage(show); }

    void Send_P_Close_REQ_PC(int64 gcKey, bool isDirectClose) override {
        Link::Send_P_Close_REQ_PC(gcKey, isDirectClose);
    }
    // PCTableWindow::ExitCheck comes here through table::Window when the player closes a
    // sit-and-go that he is still registered for. The window then stays open, as ExitCheck returns
    // false.
    void Send_P_Registration_Cancel_REQ_PC(int64 gcKey, int32 tournamentID, int32 tableNumber) override {
        packets::P_Registration_Cancel_REQ request;
        request._tournament_id = tournamentID;
        request._table_no = tableNumber;
        Link::SendCopy(request, gcKey);
    }
    // When a window closes, RequestClose sends this check right after its close request.
    void Send_P_TableToLobby_Connect_Check_REQ_PC() override {
        Link::Send_P_TableToLobby_Connect_Check_REQ_PC();
    }
    void Send_P_Get_Balance_REQ_PC(int64 gcKey, int currency, int64 club_no) override {
        packets::P_Get_Balance_REQ request;
        // The currency arrives as a plain number and is cast without a test, so it must be a value
        // of the packet's enum. The club's number has to fit into 32 bits.
        request.currency = packets::_e_currency(currency);
        request.club_no = int32(club_no);
        Link::SendCopy(request, gcKey);
    }
    void Send_P_Shop_Open_REQ_PC(int64 gcKey, int tab) override {
        Link::Send(P_Shop_Open_REQ_PC{gcKey, tab});
    }
    void Send_P_Tag_Refresh_REQ_PC(int64 userNumber, int32 tag, bool refreshNote, bool isHaveNote) override {
        Link::Send(P_Tag_Refresh_REQ_PC{userNumber, tag, refreshNote, isHaveNote});
    }
    void Send_P_AchievementsInfo_REQ_PC(int64 targetAchievementNo) override {
        Link::Send(P_AchievementsInfo_REQ_PC{targetAchievementNo});
    }
    void Send_P_Live_Event_Popup_REQ_PC() override { Link::Send(P_Live_Event_Popup_REQ_PC{}); }
    void Send_P_TimeAttack_REQ_PC() override { Link::Send(P_TimeAttack_REQ_PC{}); }
    // The message is named after streaming, unlike the method. The two belong together all the
    // same.
    void Send_P_Hand_OnOff_INFO_TableToLobby_PC(int64 gcKey, bool isOn) override {
        Link::Send(P_Streaming_OnOff_INFO_PC{gcKey, isOn});
    }
    void Send_P_Streaming_Bar_Toggle_TableToLobby_REQ_PC(bool show) override {
        Link::Send_P_Streaming_Bar_Toggle_TableToLobby_REQ_PC(show);
    }
    void Send_P_Streaming_State_INFO_PC(int32 liveHandState, bool isAddAction) override {
        Link::Send_P_Streaming_State_INFO_PC(liveHandState, isAddAction);
    }
    void Send_P_Table_Highlight_REQ_PC(int64 gcKey, bool isHighlight, bool stayHighlight) override {
        Link::Send(P_Table_Highlight_REQ_PC{gcKey, isHighlight, stayHighlight});
    }
    void Send_P_Window_Want_INFO_PC(const table::Want& want) override {
        // A time that is infinite or not a number can't be sent as a remaining time and becomes
        // kNoClock. A finite one, such as 12.5, goes out as a float.
        const float left = std::isfinite(want.left) ? float(want.left) : P_Window_Want_INFO_PC::kNoClock;
        Link::Send(P_Window_Want_INFO_PC{want.kind, left, want.plays});
    }
    // The number must be one of Table_Sort_Type, since the cast doesn't test it.
    void Send_P_Table_Sort_REQ_PC(int type) override {
        Link::Send_P_Table_Sort_REQ_PC(Table_Sort_Type(type));
    }
};

const studio::Receiver receiver(table::Window);

}  // namespace

// The port is created at the first call and lives until the program ends, so the pointer stays
// valid however often the port is connected. Passing false clears the pointer but keeps the object
// for the next time.
void ConnectTablePort(bool connect) {
    static TablePort port;
    table::Window.Set(connect ? &port : nullptr);
}

}  // namespace pc
