// What the lobby server says of one tournament: where it is, that it begins, that it is called off.
#include "app/config/game_config.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "lobby/home/widgets/links/lobby_link_navigator.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/session/join_request.h"
#include "net/session/network_manager.h"
#include "table/model/pc_tables.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "tournament/info/popup/mtt_info_popup.h"
#include "tournament/model/currencies.h"
#include "tournament/model/go_to_table.h"
#include "tournament/model/mtt_list_info.h"
#include "tournament/model/pc_hooks.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/tournament_manager.h"
#include "tournament/model/tournament_state.h"
#include "tournament/parts/open_screens.h"
#include "tournament/play/seat_calls.h"
#include "tournament/registration/mtt_confirm_popup.h"
#include "tournament/registration/tournament_confirm_popup.h"
#include "ui/openers/games.h"
#include "ui/openers/general.h"
#include "ui/openers/tables.h"
#include "ui/popup/lasting.h"

namespace tournament {
namespace {

using namespace packets;
using commands::For;
using table::PcLobby;
using table::TableInfoManager;

// --- Links to a tournament

void ShowInformation(const _s_list_info& entry, bool isUpdate) {
    // The entry's si_no decides whether the popup counts in poker chips, so both callers below get
    // the right currency without passing one.
    ui::Show_MTT_InfoPopup(
        std::make_shared<MTT_ListInfo>(entry, isUpdate, CurrencyOf(entry.si_no).IsPokerChip()),
        ui::enums::MTT_InfoPopup::E_PANEL_TYPE::Info);
}

void FollowBanner(const P_MTT_Lobby_Banner_RES& reply) {
    // The tournament asked for and the one in the entry must agree. If the reply names 812 but its
    // entry carries 0 or 813, there is nothing fitting to show, so the player is led to the
    // lobby's MTT link, and neither the background nor the popup is touched.
    if (reply.tour_no != reply.data.tournament_id)
        return lobby::LobbyLinkNavigator::Instance()->Navigate(
            {lobby::Link::Tournament, lobby::LinkType::MTT});
    TournamentManager::Instance()->Add_MTT_BG_FileName_Dic(reply.tour_no, reply.bg_filename);
    ShowInformation(reply.data, false);
}

void ShowStage(const P_MTT_Tour_Struct_Info_RES& reply) {
    // The background is kept before the entry is checked, so a reply with tournament_id 0 still
    // leaves its file name behind although no popup opens.
    TournamentManager::Instance()->Add_MTT_BG_FileName_Dic(reply.tour_no, reply.bg_filename);
    if (reply.list_info.tournament_id == 0) return;
    if (PcLobby) PcLobby->FocusLobby();  // a table's window may have asked
    ShowInformation(reply.list_info, true);
}

// --- Taking the seat

void TakeSeat(std::shared_ptr<const P_MTT_Tour_Enter_CMD> call) {
    using enum tour::_e_tour_type;
    if (call->tour_type == sng_game) return;  // its table has opened with the registration
    // A pick-and-go is entered in the list by this very call. Any other type that gets here must
    // already be registered, otherwise the call is dropped.
    if (call->tour_type == png_game)
        SpinAndGoManager::Instance()->AddRegistList(call->tour_no);
    else if (!TournamentManager::Instance()->IsRegistTournament(call->tour_no))
        return;
    // A repeated call for a seat that is already open adds nothing. The pointer is moved into
    // SeatCalls, so `call` must not be read after this line.
    if (!IsSeatOpen(call->tour_no, call->table_no)) SeatCalls::Instance()->Add(std::move(call));
}

void ConnectToTable(const P_MTT_Tour_Enter_RES& reply) {
    app::GameConfig::Current().mtt_gsIp = reply.ip;
    app::GameConfig::Current().mtt_gs_Port = reply.port;
    // A late answer may be followed by that to the same question, asked again.
    session::RelaySessions& tables = session::NetworkManager::Instance()->tables;
    // Without table data for this key there is nothing left to connect. The return also leaves the
    // popups open, since they are closed only once a connection has been asked for.
    if (!tables.GetTableDataInfo(reply.relay_client_key)) return;
    session::ConnectOnce(tables, reply.ip, reply.port, reply.relay_client_key);
    ui::CloseFinishedPopups(
        {&ui::PopupType::LobbyMainPopup, &ui::PopupType::LobbyLive, &ui::PopupType::CommonPopup});
}

// The counterpart of ConnectToTable for an error: the key is all that is needed to tell the table
// sessions which request was refused.
void RefuseTable(const P_MTT_Tour_Enter_RES& reply) {
    session::NetworkManager::Instance()->tables.OnRefused(reply.relay_client_key);
}

// --- A club's host

void ApplyDecision(const P_Tour_Apply_INFO& info) {
    // Brings the list of registrations and the host's notice in line with the decision. A
    // cancelled application leaves the list but not the notice's state changed, while a rejected
    // or approved one hides the notice too. Any other type changes nothing.
    const auto model = TournamentManager::Instance();
    switch (info.type) {
        case tour::_e_apply::calcel:
            return model->RemoveRegistList(info.tour_no);
        case tour::_e_apply::reject:
            model->RemoveRegistList(info.tour_no);
            return HideHostNotice();
        case tour::_e_apply::approve:
            if (const auto* waiting = model->GetRegistInfo(info.tour_no)) {
                // The record is only lent by the model and is const, so a copy is altered. Only
                // `author` goes to 0; everything else the registration held is handed back as it
                // was. Without a waiting record nothing is added, and just the notice goes.
                TournamentManager::Registration approved = *waiting;
                approved.author = 0;
                model->AddRegistList(approved);
            }
            HideHostNotice();
    }
}

// Applies a host's decision first and then tells the player, either in a general box or at the
// table the packet names. A type for which DecisionTerm has no text is ignored altogether, so the
// model isn't changed either.
void OnDecision(const P_Tour_Apply_INFO& info) {
    using namespace table::TableCommonFuction;
    const char* term = DecisionTerm(info.type);
    if (!term) return;
    // This comes before the table is looked up, because the returns below may end the method
    // without a message. The list of registrations is then right all the same.
    ApplyDecision(info);
    if (info.table_no == 0) return commands::TellTerm(term);
    const table::TablePtr table = TableInfoManager::Instance()->GetTableInfoByTableNumber(info.table_no);
    const auto popups = table ? GetTablePopupController(table->mGCKey) : nullptr;
    if (!popups) return;
    // An earlier notice at the table makes way before the box with the decision opens.
    popups->ClosePopup(ui::PopupType::NoticeMessage);
    // Worked out now and captured by value, because the box is confirmed after `info` has gone.
    const bool stays = info.type == tour::_e_apply::approve;
    const auto OnConfirmTourneyCancel = [stays](int, int64 gcKey) {
        // The table is looked up again by its key, as it may have been closed while the box was
        // open. Only an approved player keeps it; after a rejection or a cancellation, confirming
        // closes it.
        if (const auto view = GetHoldemGameTable(gcKey); view && !stays) view->CloseTable(false);
    };
    popups->ShowMessageBox(ui::TableMessageBoxPopup::E_MESSAGEBOX_TYPE::OK, OnConfirmTourneyCancel,
                           engine::Terms::Text(term), table->mGCKey);
}

// --- Called off

template <class Question>
bool CloseQuestion(int32 tournament) {
    // Closes the question only if it is about this tournament: when 40 is called off, a question
    // about 41 stays open. The result is noted before the popup closes, so the popup isn't asked
    // anything afterwards.
    const auto question = ui::PopupManager::Instance()->Find<Question>();
    const bool is_asked = question && question->AsksAbout(tournament);
    if (is_asked) question->ClosePopup();
    return is_asked;
}

// Answers whether the player was being asked about it.
bool LeaveInformation(int32 tournament) {
    // The second kind of question is looked for only if the first wasn't asking about this
    // tournament.
    const bool was_asked =
        CloseQuestion<MTT_ConfirmPopup>(tournament) || CloseQuestion<TournamentConfirmPopup>(tournament);
    const auto popup = ui::PopupManager::Instance()->Find<MTT_InfoPopup>();
    if (popup && popup->Pane().TournamentID() == tournament) popup->ClosePopup();
    RefreshTournamentList();
    return was_asked;
}

// Tells the player whether or not a question was open, and leaves popups and list as they are.
// OnCrash does the opposite on both counts.
void OnStopped(const P_Tour_Stop_INFO& info) {
    SeatCalls::Instance()->OnCalledOff(info.tour_no);
    commands::TellTerm("common_tourney_cancle");
}

void OnCrash(const P_MTT_Crash_Normal_INFO& info) {
    SeatCalls::Instance()->OnCalledOff(info.tour_no);
    // The condition does work of its own: it closes the tournament's popups and refreshes the list
    // even when it turns out false and no message follows.
    if (LeaveInformation(info.tour_no)) commands::TellTerm("common_tourney_cancle");
}

void OnTooFewPlayers(const P_MTT_Crash_INFO& info) {
    SeatCalls::Instance()->OnCalledOff(info.tour_no);
    TournamentManager::AskForMeans();  // the entry comes back
    // The box outlives the packet, so the number is captured by value. The table's key is looked
    // up only on confirmation, when it shows whether the table still exists; 0 means there is none
    // to disconnect.
    const auto OnConfirmKickOutTable = [tournament = info.tour_no] {
        const int64 gcKey = TableInfoManager::Instance()->GetGCKeyByTourNumber(tournament);
        if (gcKey != 0 && app::SceneManager::Instance()->GetCurrentSceneType() == ui::SceneType::GameRoom)
            session::NetworkManager::Instance()->tables.req_relay_disconnect(gcKey);
        LeaveInformation(tournament);
    };
    // The text is handed over as a function with its own copy of the name. For a tournament called
    // "Evening" it gives that name, an empty line and the term.
    const auto text = [name = info.tour_name] {
        return name + "\n\n" + engine::Terms::Text("mtt_minplayer_cancel");
    };
    commands::Tell(app::Words(text), OnConfirmKickOutTable);
    // The tournament's window goes at once, while disconnecting and closing the popups wait until
    // the box is confirmed.
    if (PcLobby) RemoveTournamentWindow(info.tour_no);
}

// Ties each packet to its handler. Only the answer to a request for a table has an error handler
// here, because the session waiting under its key has to be told.
const commands::Rows notice_rows{
    For<P_MTT_Lobby_Banner_RES>().Does(FollowBanner),
    For<P_MTT_Tour_Struct_Info_RES>().Does(ShowStage),
    For<P_MTT_Tour_Enter_CMD>().Does(TakeSeat),
    For<P_MTT_Tour_Enter_RES>().OnError(RefuseTable).Does(ConnectToTable),
    For<P_Tour_Apply_INFO>().Does(OnDecision),
    For<P_Tour_Stop_INFO>().Does(OnStopped),
    For<P_MTT_Crash_INFO>().Does(OnTooFewPlayers),
    For<P_MTT_Crash_Normal_INFO>().Does(OnCrash),
};

}  // namespace
}  // namespace tournament
