/*
 * Runs a window's side of the link to the lobby, from the connection to the end of the process.
 * Messages sent before the link is up wait in early_, and OnClientConnect sends them on behind the
 * window's announcement. What arrives passes through Receive to client::Handle. The receivers at
 * namespace scope let shops, missions and tables ask the lobby for something without knowing this
 * class. OnFrame drives the polling and both time limits, and the process ends after a lost link
 * or an unanswered connection check.
 */
#include "pc/window/client/pc_table_network_manager.h"

#include <unistd.h>

#include "app/process_role.h"
#include "app/text/program.h"
#include "app/toasts.h"
#include "engine/base/log.h"
#include "missions/model/completed.h"
#include "net/packets/game/play.h"
#include "pc/channel/link_client.h"
#include "pc/link/messages/lifetime.h"
#include "pc/link/messages/lobby_pages.h"
#include "pc/link/messages/popup_windows.h"
#include "pc/link/messages/streaming.h"
#include "pc/window/client/handlers.h"
#include "pc/window/client/open_ends.h"
#include "pc/window/frame/pc_table_window.h"
#include "studio/debug.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/modes/table_display_number.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_lookups.h"
#include "ui/messages/png_broadcast_toast.h"
#include "ui/openers/shop.h"
#include "ui/openers/tables.h"

namespace pc {
namespace {

using Manager = PCTableNetworkManager;

// Seconds.
constexpr double kTableDue = 0.2;  // after the connection
constexpr double kAnswerDue = 3;   // to a connection check
constexpr double kClosingNotice = 5;

engine::Ref<Manager> instance;

double Now() { return engine::World::Get().clock.RealTime(); }

LinkMessage ToLinkMessage(const Frame& frame) { return {TypeOfFrame(frame), BodyOfFrame(frame)}; }

// Only types meant for a window are accepted. One that can't be read is logged and dropped, and
// the link stays up.
void Receive(LinkMessage arrived) {
    if (auto message = Read(arrived.type, arrived.body, Direction::kToWindow))
        client::Handle(*message);
    else
        engine::LogError("The lobby's message of type {} can't be read", arrived.type);
}

const studio::Receiver relay(session::LobbyProcess);
const studio::Receiver open_shop(ui::AskLobbyForShop, [](auto tab) {
    Manager::Send(P_Shop_Open_REQ_PC{Manager::GCKey, int32(tab)});
});
const studio::Receiver open_missions(missions::AskLobbyForMissions,
                                     [] { Manager::Send(P_Mission_List_REQ_PC{}); });
const studio::Receiver open_table(ui::AskLobbyToOpenTable,
                                  [](packets::_e_si_no game, int32 server, int32 tournament, int32 table) {
                                      Manager::Send(P_Table_Open_REQ_PC{game, server, tournament, table});
                                  });

}  // namespace

// --- The link

Manager::PCTableNetworkManager() = default;
// Defined here and not in the header, because unique_ptr needs the complete LinkClient to delete
// it.
Manager::~PCTableNetworkManager() = default;

engine::Ref<Manager> Manager::Instance() { return instance; }

// From here on the session hands its requests to this object, whose Relay passes them to SendCopy.
void Manager::OnCreated() {
    instance = this;
    session::LobbyProcess.Set(this);
}

void Manager::OnDestroyed() {
    if (link_) link_->Close();
    // Clears the session's pointer only while it is still this object's, so that a manager that
    // has taken the place since isn't unhooked.
    if (session::LobbyProcess.Get() == this) session::LobbyProcess.Set(nullptr);
}

int32 Manager::ProcessID() { return getpid(); }

bool Manager::IsConnected() const { return link_ && link_->IsConnected(); }

void Manager::SetupClient() {
    link_ = std::make_unique<LinkClient>(uint16(Port), std::exchange(LaunchToken, {}));
    // The callbacks hold a bare this. That holds good because this object owns the link that keeps
    // them.
    link_->on_connected = [this] { OnClientConnect(); };
    link_->on_message = Receive;
    link_->on_lost = [this] {
        // Set only for a link that broke. A Table_Disconnect message takes the same way out
        // through OnClientDisconnect but leaves this flag alone.
        HasLostLobby = true;
        OnClientDisconnect();
    };
}

void Manager::OnClientConnect() {
    mConnectionTime = Now();
    // Must come before the Send below. With the flag still false, SendFrame would put the
    // announcement at the end of early_: with two messages waiting there, the lobby would get it
    // third instead of first.
    mIsClientConnected = true;
    const auto window = WindowComponent::Instance();
    Send(Table_Connect_Complete_PC{GCKey, ProcessID(), window ? window->GetHandle() : 0});
    // Taking the list empties it, so no frame goes out twice. They leave in the order in which
    // they were sent.
    for (const Frame& frame : std::exchange(early_, {})) link_->Send(ToLinkMessage(frame));
}

void Manager::OnFrame() {
    // Polling comes before the test of the deadline, so an answer that it delivers in this very
    // frame still stops the count.
    if (link_) link_->Poll();
    if (app::ProcessRole::IsTable()) CheckConnect();
    // A check sent at 10.0 s still waits at 13.0 and ends the process in the first frame after
    // that. The flag is cleared first, so the quit is asked for once.
    if (mConnectionCheckCounting && Now() - mConnectionCheckTime > kAnswerDue) {
        mConnectionCheckCounting = false;
        app::ApplicationQuit();
    }
}

// A window whose table hasn't come asks for it, once.
void Manager::CheckConnect() {
    // The 0.2 s give the table time to come by itself. The flag is set before the look at the
    // table, so the request goes out once at most, whether or not it helps.
    if (mIsConnectCheckComeplete || !IsConnected() || Now() - mConnectionTime < kTableDue) return;
    mIsConnectCheckComeplete = true;
    if (!table::TableInfoManager::Instance()->GetTableInfo()) SendCopy(packets::P_App_GS_Front_REQ{}, GCKey);
}

// Reached both from a broken link and from the lobby's Table_Disconnect, so IsConnected in the log
// tells the two apart.
void Manager::OnClientDisconnect() {
    studio::QNDebug::Log("PCTableNetworkManager", "OnClientDisconnect !!! GCKey[{}] isConnected[{}]", GCKey,
                         IsConnected());
    client::SilenceSlot();
    mCorDoReserveTableClose.Restart(*this, DoReserveTableClose(kClosingNotice));
}

// One closeTime serves the toast and the wait, so the notice lasts as long as the process does.
engine::Routine Manager::DoReserveTableClose(double closeTime) {
    app::Toast::Wanted().Raise(
        {engine::Terms::Text("krv_soon_end_table"), closeTime, app::Toast::Icon::Info, true});
    co_await engine::RealSeconds(closeTime);
    app::ApplicationQuit();
}

// --- Sending

void Manager::SendFrame(std::optional<Frame> frame, const Row& row) {
    if (!frame) return engine::LogError("{} can't be written", row.name);
    if (!instance) return;
    // The flag means "ever connected". After a loss, messages still go to the link and not to
    // early_, which nothing would empty again, as OnClientConnect runs for the one connection
    // only.
    if (instance->mIsClientConnected)
        instance->link_->Send(ToLinkMessage(*frame));
    else
        instance->early_.push_back(std::move(*frame));
}

void Manager::SendCopy(const packets::Packet& request, int64 gcKey) {
    // A request without a row for this direction is dropped without a word. The key is written
    // with the copy, so the lobby knows for which window it sends.
    if (const Row* row = FindCopy(request, Direction::kToLobby))
        SendFrame(Write(*row, &request, gcKey), *row);
}

void Manager::Send_P_Close_REQ_PC(int64 gcKey, bool isDirectClose) {
    Send(P_Close_REQ_PC{gcKey, isDirectClose, int32(app::ProcessRole::multiClientType), ProcessID()});
}

void Manager::Send_P_Force_Table_Close_REQ_PC() { Send(P_Force_Table_Close_REQ_PC{GCKey, ProcessID()}); }

void Manager::Send_P_Table_Sort_REQ_PC(Table_Sort_Type type) {
    Send(P_Table_Sort_REQ_PC{GCKey, uint8(type)});
}

void Manager::Send_P_Table_Focus_Change_REQ_PC(bool isNext) {
    Send(P_Table_Focus_Change_REQ_PC{GCKey, isNext});
}

// Carries TableGCKey and not GCKey, as do the layout and streaming messages below: they concern
// the table, and a popup window has a key of its own.
void Manager::Send_P_Lobby_Setting_Page_REQ_PC() { Send(P_Lobby_Setting_Page_REQ_PC{TableGCKey}); }

void Manager::Send_P_Lobby_Layout_Page_REQ_PC() { Send(P_Lobby_Layout_Page_REQ_PC{TableGCKey}); }

void Manager::Send_P_Table_Custom_Layout_REQ_TableToLobby_PC(int32 layoutIndex) {
    Send(P_Table_Custom_Layout_REQ_TableToLobby_PC{TableGCKey, layoutIndex});
}

void Manager::Send_P_Streaming_State_INFO_PC(int32 liveHandState, bool addAction) {
    Send(P_Streaming_State_INFO_PC{TableGCKey, liveHandState, addAction});
}

void Manager::Send_P_Streaming_Bar_Toggle_TableToLobby_REQ_PC(bool on) {
    Send(P_Streaming_Bar_Toggle_TableToLobby_REQ_PC{TableGCKey, on});
}

void Manager::Send_P_TableToLobby_Connect_Check_REQ_PC() {
    if (!instance) return;
    // There is one count for all checks. Asked at 10 s and again at 12 s, an unanswered check ends
    // the process after 15 s, not 13, and a single answer settles both.
    instance->mConnectionCheckCounting = true;
    instance->mConnectionCheckTime = Now();
    Send(P_TableToLobby_Connect_Check_REQ_PC{GCKey});
}

void Manager::OpenSeparatePopup(int64 gcKey, const ui::PopupKind& type, const studio::QNVariant& parameters) {
    const int32 tournament = parameters.GetInt("TournamentIndex");
    // Null when the parameters hold no such type; the sit-and-go request then carries a default
    // value.
    const auto* tour_type = parameters.GetObject<packets::tour::_e_tour_type>("Type");
    if (type == ui::PopupType::MTT_InfoPopup_InGame)
        Send(P_Show_Tournament_Info_Popup_REQ_PC{gcKey, tournament});
    else if (type == ui::PopupType::SitAndGoInfoInGame)
        Send(P_Show_SitAndGo_Info_Popup_REQ_PC{gcKey, tournament, parameters.GetInt("TableNo"),
                                               tour_type ? *tour_type : packets::tour::_e_tour_type()});
}

// --- What must wait for the table

void Manager::RefreshDisplayNumber(int32 displayNumber) {
    mCorDoRefreshDisplayNumber.Restart(*this, DoRefreshDisplayNumber(displayNumber));
}

// The record comes a packet before the view, and the number goes on both.
engine::Routine Manager::DoRefreshDisplayNumber(int32 displayNumber) {
    using namespace table::TableCommonFuction;
    while (!GetHoldemGameTable(GCKey)) co_await engine::Seconds(0.5);
    // Used without a test, which relies on the record being there whenever the view is. The label
    // is optional and is tested.
    GetTableInfo(GCKey)->mDisplayNumber = displayNumber;
    if (const auto label = GetHoldemGameTable(GCKey)->_tableDisplayNumber) label->SetNumber(displayNumber);
}

void Manager::ShowStreamingBar(bool show) { mCorDoShowStreamingBar.Restart(*this, DoShowStreamingBar(show)); }

engine::Routine Manager::DoShowStreamingBar(bool show) {
    co_await engine::Seconds(0.5);
    // The window is looked up after the wait, because it may have come or gone during the half
    // second.
    if (const auto window = PCTableWindow::Instance()) window->ShowStreamingBar(show);
}

}  // namespace pc
