// The player's tournaments, their pages at a table, and entering one again.
#include "app/constants.h"
#include "app/process_role.h"
#include "app/signal_manager.h"
#include "commands/boxes.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/system/state.h"
#include "net/packets/lobby/tournament/blinds_and_prizes.h"
#include "net/packets/lobby/tournament/details.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "pc/link/messages/lifetime.h"
#include "pc/link/messages/popup_windows.h"
#include "pc/link/messages/tournaments.h"
#include "pc/window/client/handlers.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/model/table_window.h"
#include "table/popups/buy_in_request.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "tournament/model/pc_hooks.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/tournament_manager.h"
#include "tournament/model/tournament_state.h"
#include "ui/openers/games.h"

namespace pc::client {
namespace {

using namespace packets;
using namespace table::TableCommonFuction;
using Signals = app::SignalManager;

// One message fills the whole tournament model. No signal is emitted here, unlike in the handler
// below.
void Recv_P_Tournament_Data_INFO_PC(const P_Tournament_Data_INFO_PC& message) {
    const auto model = tournament::TournamentManager::Instance();
    model->SetLiveEventList(message._liveEventLists);
    model->Update_TagLists(message._tagList);
    model->SetTournamentInfo(message._dicTournamentInfo);
    model->SetRegistList(message._registLists);
}

// The model is filled before the signal goes out, so that a listener that reads the manager finds
// the new values and not the last ones.
void Recv_P_SpinAndGo_INFO_PC(const P_SpinAndGo_INFO_PC& message) {
    tournament::SpinAndGoManager::Instance()->SetTimeAttack({message._timeAttackUniqueNumber,
                                                             message._currentPoint, message._rankPoint,
                                                             message._state, message._endTime});
    Signals::Instance()->EmitSngTimeAttack();
}

void Recv_P_MTT_Enter_Fail_NOTI_PC(const P_MTT_Enter_Fail_NOTI_PC&) {
    // Several windows may get this, and only the one in focus speaks, so the player reads of the
    // limit once. Without a table window nothing is shown.
    if (table::Window && table::Window->IsFocus())
        commands::Tell(app::Say("gamewindow_limit", app::MAX_TABLECOUNT_PC));
}

void Recv_P_Registration_Pending_NOTI_PC(const P_Registration_Pending_NOTI_PC&) {
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("tournament_registration_pending"));
}

void Recv_P_PNG_Multiple_INFO_PC(const P_PNG_Multiple_INFO& info) {
    // The popup gets a copy that it shares in owning, because the packet is only lent to this
    // handler and may be gone while the popup still stands.
    if (!app::ProcessRole::IsSlot())
        ui::ShowSpinAndGoBroadcastPopup(std::make_shared<const P_PNG_Multiple_INFO>(info));
}

void Recv_P_Live_Event_Info_RES_PC(const P_Live_Event_Info_RES& reply) {
    Signals::Instance()->EmitGetLiveEventGroupList(reply.list);
}

void Recv_P_Buyin_Ticket_Check_RES_PC(const P_Buyin_Ticket_Check_RES& reply) {
    // One reply goes out under two signals with the same values, one for tournament buy-ins and
    // one for sit-and-go. A listener can tell by tour_no whether the answer concerns it.
    for (const app::ESignal signal : {app::ESignal::GetTicketBuyin, app::ESignal::GetSngTicketBuyin})
        Signals::Instance()->Emit(signal, "result", reply.result, "tour_no", reply.tour_no);
}

// Opens the popup on its Info panel. As above, it gets a copy of the list entry that outlasts the
// reply.
void Recv_P_MTT_Tour_Struct_Info_RES_PC(const P_MTT_Tour_Struct_Info_RES& reply) {
    ui::ShowMTTInformationPopup(std::make_shared<const _s_list_info>(reply.list_info),
                                ui::enums::Tournament_InformationPopup::E_PANEL_TYPE::Info);
}

void Recv_P_Tour_Apply_INFO_PC(const P_Tour_Apply_INFO& info) {
    // The packet knows the table by its number, not by the window's key. The record found by that
    // number supplies the key under which the popup controller is looked up.
    const auto table = table::TableInfoManager::Instance()->GetTableInfoByTableNumber(info.table_no);
    const auto popups = table ? GetTablePopupController(table->mGCKey) : nullptr;
    const char* term = tournament::DecisionTerm(info.type);
    // DecisionTerm gives null for a type that has no text. Leaving before ClosePopup means that a
    // notice already on show is taken down only when a new one replaces it.
    if (!popups || !term) return;
    popups->ClosePopup(ui::PopupType::NoticeMessage);
    popups->ShowNoticeMessage(engine::Terms::Text(term), 2, ui::NoticeMessage::Type::Normal);
}

// The message is given no look: whichever window receives it starts the re-entry for its own
// table.
void Recv_P_MTT_ReEntry_RES_PC(const P_MTT_ReEntry_RES_PC&) { OnReEntry(OwnKey()); }

// Every window gets this, and only the one that it names may pay.
void Recv_P_ReEntry_LobbyToTable_REQ(const P_ReEntry_LobbyToTable_REQ_PC& message) {
    const table::TablePtr table = GetTableInfo(OwnKey());
    if (!table || message._gcKey != OwnKey()) return;
    // RequestBuyIn is handed nothing but the table, so the choices must be written there first. If
    // one were left out, the value of an earlier buy-in would count, for example a ticket that the
    // player didn't choose this time.
    table->mBuyinType = _e_buyin_t::buyin;
    table->mDoubbleBuyin = message._doubbleBuyin;
    table->mUseTicket = message._useTicket;
    table::RequestBuyIn(*table);
}

void Recv_P_Popup_Tournament_Info_INFO_PC(const P_Popup_Tournament_Info_INFO_PC& message) {
    // The hook fills the page of a popup window; in other windows the message is dropped. The
    // sit-and-go handler below does the same.
    if (app::ProcessRole::IsPopup()) tournament::SetTournamentInfoPopup(message);
}

void Recv_P_Popup_SNG_Info_INFO_PC(const P_Popup_SNG_Info_INFO_PC& message) {
    if (app::ProcessRole::IsPopup()) tournament::SetSitAndGoInfoPopup(message);
}

// The pages listen for these, as they do on a phone.
template <class Packet>
Handler Emits(void (Signals::*emit)(const Packet&)) {
    // The cast isn't checked. It holds because the row is made for the same Packet type that the
    // signal takes. The signal manager is looked up when a message arrives, since these rows are
    // built at program start, when it need not exist yet.
    return OnMessage<Packet>([emit](Message& message) {
        (*Signals::Instance().*emit)(static_cast<const Packet&>(*message.packet));
    });
}

// The tournament code calls a hook, and this receiver turns the call into a message to the lobby.
// The request is already a link message, so it passes unchanged.
const studio::Receiver ask_for_re_entry(tournament::Send_P_ReEntry_REQ_PC,
                                        [](const P_ReEntry_REQ_PC& request) {
                                            PCTableNetworkManager::Send(request);
                                        });

// Here the hook brings only a key, and the message is built around it. The key is the caller's,
// not necessarily this window's own.
const studio::Receiver tell_that_result_is_read(tournament::Send_P_Result_Read_INFO_PC, [](int64 gcKey) {
    PCTableNetworkManager::Send(P_Result_Read_INFO_PC{gcKey});
});

// Works as the re-entry receiver does. Nothing waits here for a reply; what the lobby decides
// arrives as a message of its own.
const studio::Receiver ask_for_table(tournament::Send_P_MTT_Open_Table_REQ_PC,
                                     [](const P_MTT_Open_Table_REQ_PC& request) {
                                         PCTableNetworkManager::Send(request);
                                     });

// Several packets share one signal: the sit-and-go and spin-and-go prize changes both go to
// EmitGetTournamentPrizeUpdate, for instance. The packet type written in each Emits row picks the
// fitting overload, so it can't be left out, and a packet that the signal doesn't take fails to
// compile. A new tournament packet needs a row here, or its handler is never reached.
const Handlers tournament_rows{
    On(Recv_P_Tournament_Data_INFO_PC),
    On(Recv_P_SpinAndGo_INFO_PC),
    On(Recv_P_MTT_Enter_Fail_NOTI_PC),
    On(Recv_P_Registration_Pending_NOTI_PC),
    On(Recv_P_PNG_Multiple_INFO_PC),
    On(Recv_P_Live_Event_Info_RES_PC),
    On(Recv_P_Buyin_Ticket_Check_RES_PC),
    On(Recv_P_MTT_Tour_Struct_Info_RES_PC),
    On(Recv_P_Tour_Apply_INFO_PC),
    On(Recv_P_MTT_ReEntry_RES_PC),
    On(Recv_P_ReEntry_LobbyToTable_REQ),
    On(Recv_P_Popup_Tournament_Info_INFO_PC),
    On(Recv_P_Popup_SNG_Info_INFO_PC),

    Emits<P_MTT_KRV_Detail_Change_INFO>(&Signals::EmitGetMttDetailInfoUpdateData),
    Emits<P_MTT_InGame_Info_RES>(&Signals::EmitGetTournamentDetailInGameUpdate),
    Emits<P_MTT_InGame_Change_INFO>(&Signals::EmitGetTournamentDetailInGameUpdate),
    Emits<P_MTT_InGame_Ranking_Change_INFO>(&Signals::EmitGetTournamentEntryUpdate),
    Emits<P_MTT_Prize_Change_INFO>(&Signals::EmitGetTournamentPrizeUpdate),
    Emits<P_MTT_InGame_Tables_Change_INFO>(&Signals::EmitGetTournamentTableUpdate),
    Emits<P_MTT_InGame_Tables_Detail_Change_INFO>(&Signals::EmitGetTournamentTableDetailUpdate),
    Emits<P_MTT_Blinds_Start_RES>(&Signals::EmitGetTournamentBlindUpdate),
    Emits<P_SNG_Detail_Change_INFO>(&Signals::EmitGetTournamentDetailUpdate),
    Emits<P_PNG_Detail_Change_INFO>(&Signals::EmitGetTournamentDetailUpdate),
    Emits<P_SNG_Prize_Change_INFO>(&Signals::EmitGetTournamentPrizeUpdate),
    Emits<P_PNG_Prize_Change_INFO>(&Signals::EmitGetTournamentPrizeUpdate),
    Emits<P_SNG_Ranking_Change_INFO>(&Signals::EmitGetTournamentEntryUpdate),
    Emits<P_PNG_Ranking_Change_INFO>(&Signals::EmitGetTournamentEntryUpdate),
    Emits<P_SNG_Blinds_RES>(&Signals::EmitGetTournamentBlindUpdate),
    Emits<P_PNG_Blinds_RES>(&Signals::EmitGetTournamentBlindUpdate),

    AsCommand<P_MTT_Registration_RES>(),  // refusals only
    AsCommand<P_MTT_Registration_Poker_Chip_RES>(),
    Ignored<P_MTT_KRV_Detail_Info_RES>(),
    Ignored<P_Show_Tournament_Info_Popup_RES_PC>(),
    Ignored<P_Show_SitAndGo_Info_Popup_RES_PC>(),
};

}  // namespace
}  // namespace pc::client
