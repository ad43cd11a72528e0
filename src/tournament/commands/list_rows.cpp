// The lists and pages of tournaments, sit-and-goes and spin-and-goes. Each has a start, which may be refused,
// pushes that go to the screens as signals, and an end. The PC program's windows get their copies from its
// lobby server's table of routes.
#include "app/signal_manager.h"
#include "commands/command_row.h"
#include "lobby/model/return_to_tables.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/system/state.h"
#include "net/packets/lobby/tournament/blinds_and_prizes.h"
#include "net/packets/lobby/tournament/details.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

using namespace packets;
using commands::For;
using Signals = app::SignalManager;

// Is handed on unless it brings an error, which is shown.
template <class P>
commands::RowOf<P> Result(void (Signals::*emit)(const P&)) {
    // The instance is fetched when a packet arrives and not when the row is built, since the rows
    // are static objects made at program start. The pointer's type also picks the right overload,
    // because one Emit name may serve several packets.
    return For<P>().Does([emit](const P& packet) { (*Signals::Instance().*emit)(packet); });
}
template <class P>
commands::Row Pushed(void (Signals::*emit)(const P&)) {
    // Built on Result, so a push reaches the screens in the same way as a reply and can share its
    // signal.
    return Result<P>(emit).IgnoresErrors();
}
template <class P>
commands::Row NoEffect() {
    // The packet still gets a row, though nothing is done with it. Most of these are the replies
    // that end a list.
    return For<P>().IgnoresErrors();
}

// What follows a seat that plays on without him asks by itself, and its table may be gone.
bool IsSeatKept(int32 tournament, int32 table) {
    // Both numbers have to match. Ring games are in the same list under tournament 0, so a table
    // number alone could hit the wrong kind of game.
    return std::ranges::any_of(TournamentManager::Instance()->mEnterTourInfo, [&](const auto& call) {
        return call.way._tournamentNumber == tournament && call.way._tableNumber == table;
    });
}
// Answers the lobby's question for ring games, which have no tournament and so ask with 0.
const studio::Receiver at_ring_game(lobby::IsSeatKept, [](int32 table) { return IsSeatKept(0, table); });

bool HasNobodyAsked(const P_MTT_InGame_Tables_Detail_RES& reply) {
    // True only for a refusal that concerns a kept seat. A refusal for another table is one that
    // the player should see, and a success is never held back here.
    return !Succeeded(reply.errCd) && IsSeatKept(reply.tour_no, reply.table_no);
}

// The game room has a list of its own.
void RouteList(const P_MTT_Lists_Change_INFO& push) {
    // The scene is read once, so a push goes to one of the two lists at most. In other scenes it
    // is dropped here.
    const ui::SceneType scene = app::SceneManager::Instance()->GetCurrentSceneType();
    if (scene == ui::SceneType::GameRoom) Signals::Instance()->EmitUpdateMttData(push);
    if (scene == ui::SceneType::Lobby) Signals::Instance()->EmitUpdateMttList(push);
}

// A start's reply has a bare row: it has no action of its own, but its errors are not ignored. The
// contents reach the screens with the pushes that follow, and the reply to an end does nothing.
const commands::Rows list_rows{
    For<P_MTT_Lists_Start_RES>(),
    For<P_MTT_Lists_Change_INFO>().IgnoresErrors().Does(RouteList),
    NoEffect<P_MTT_Lists_End_RES>(),

    For<P_MTT_Recommended_RES>(),
    Pushed<P_MTT_Recommended_Change_INFO>(&Signals::EmitUpdateRecommandMttList),
    NoEffect<P_MTT_Recommended_End_RES>(),

    For<P_Live_Event_Info_RES>().Does([](const P_Live_Event_Info_RES& reply) {
        // The signal takes the list and not the whole packet, so Result does not fit here.
        Signals::Instance()->EmitGetLiveEventGroupList(reply.list);
    }),
    For<P_MTT_Live_Event_Lists_Start_RES>(),
    Pushed<P_MTT_Live_Event_Lists_Change_INFO>(&Signals::EmitGetLiveEventUpdate),
    NoEffect<P_MTT_Live_Event_Lists_End_RES>(),

    NoEffect<P_MTT_Tour_Tag_Start_RES>(),
    Pushed<P_MTT_Tour_Tag_Change_Info>(&Signals::EmitGetLiveEventUpdate),
    NoEffect<P_MTT_Tour_Tag_Start_End_RES>(),

    For<P_SNG_List_Start_RES>(),
    Pushed<P_SNG_List_Change_INFO>(&Signals::EmitUpdateSngList),
    NoEffect<P_SNG_List_End_RES>(),

    For<P_MTT_Tour_Struct_RES>().Does([](const P_MTT_Tour_Struct_RES& reply) {
        // Again only the list inside the reply is handed on.
        Signals::Instance()->EmitGetMultiDayTournyList(reply.list_data);
    }),
    NoEffect<P_MTT_Lobby_Tour_List_INFO>(),
    For<P_Prize_AutoPayOut_RES>(),
    NoEffect<P_Result_Rank_RES>(),
};

// Where a start's reply is handed on, it shares its signal with the pushes, so a screen gets the
// first state and the changes through one listener. TournamentAtTablePane depends on this for the
// in-game details. Rankings and tables differ: their replies hand on nothing, and only the pushes
// become signals.
const commands::Rows page_rows{
    Result<P_MTT_Detail_Info_RES>(&Signals::EmitGetTournamentDetailUpdate),
    Pushed<P_MTT_Detail_Change_INFO>(&Signals::EmitGetTournamentDetailUpdate),
    NoEffect<P_MTT_Detail_Info_End_RES>(),

    Result<P_MTT_Prize_Start_RES>(&Signals::EmitGetTournamentPrizeUpdate),
    Pushed<P_MTT_Prize_Change_INFO>(&Signals::EmitGetTournamentPrizeUpdate),
    NoEffect<P_MTT_Prize_End_RES>(),

    Result<P_MTT_Blinds_Start_RES>(&Signals::EmitGetTournamentBlindUpdate).SilentErrors(),
    Result<P_MTT_Blind_Structure_RES>(&Signals::EmitGetMttBlindInfo),

    Result<P_MTT_InGame_Info_RES>(&Signals::EmitGetTournamentDetailInGameUpdate),
    Pushed<P_MTT_InGame_Change_INFO>(&Signals::EmitGetTournamentDetailInGameUpdate),
    NoEffect<P_MTT_InGame_Info_End_RES>(),

    For<P_MTT_InGame_Ranking_RES>(),
    Pushed<P_MTT_InGame_Ranking_Change_INFO>(&Signals::EmitGetTournamentEntryUpdate),
    NoEffect<P_MTT_InGame_Ranking_End_RES>(),

    For<P_MTT_InGame_Tables_RES>(),
    Pushed<P_MTT_InGame_Tables_Change_INFO>(&Signals::EmitGetTournamentTableUpdate),
    NoEffect<P_MTT_InGame_Tables_End_RES>(),

    For<P_MTT_InGame_Tables_Detail_RES>().First(HasNobodyAsked),
    Pushed<P_MTT_InGame_Tables_Detail_Change_INFO>(&Signals::EmitGetTournamentTableDetailUpdate),
    NoEffect<P_MTT_InGame_Tables_Detail_End_RES>(),
};

// Sit-and-go and pick-and-go have packets of their own but share the signals, so a page can listen
// once for both kinds. A change to one row of a pair usually belongs in the other too. Blinds have
// no push and no end, so there the reply itself is handed on.
const commands::Rows one_table_rows{
    For<P_SNG_Detail_Start_RES>(),
    For<P_PNG_Detail_Start_RES>(),
    Pushed<P_SNG_Detail_Change_INFO>(&Signals::EmitGetTournamentDetailUpdate),
    Pushed<P_PNG_Detail_Change_INFO>(&Signals::EmitGetTournamentDetailUpdate),
    NoEffect<P_SNG_Detail_End_RES>(),
    NoEffect<P_PNG_Detail_End_RES>(),

    For<P_SNG_Prize_Start_RES>(),
    For<P_PNG_Prize_Start_RES>(),
    Pushed<P_SNG_Prize_Change_INFO>(&Signals::EmitGetTournamentPrizeUpdate),
    Pushed<P_PNG_Prize_Change_INFO>(&Signals::EmitGetTournamentPrizeUpdate),
    NoEffect<P_SNG_Prize_End_RES>(),
    NoEffect<P_PNG_Prize_End_RES>(),

    For<P_SNG_Ranking_Start_RES>(),
    For<P_PNG_Ranking_Start_RES>(),
    Pushed<P_SNG_Ranking_Change_INFO>(&Signals::EmitGetTournamentEntryUpdate),
    Pushed<P_PNG_Ranking_Change_INFO>(&Signals::EmitGetTournamentEntryUpdate),
    NoEffect<P_SNG_Ranking_End_RES>(),
    NoEffect<P_PNG_Ranking_End_RES>(),

    Result<P_SNG_Blinds_RES>(&Signals::EmitGetTournamentBlindUpdate),
    Result<P_PNG_Blinds_RES>(&Signals::EmitGetTournamentBlindUpdate),
};

// The box itself is the model's.
const commands::Rows ticket_rows{
    For<P_TicketBox_RES>().Does(
        [](const P_TicketBox_RES& reply) { Signals::Instance()->EmitUpdateTicket(reply.ticket_list); }),
    For<P_Ticket_Tourneys_RES>().Does([](const P_Ticket_Tourneys_RES& reply) {
        // The reply and the later push end in the same signal, though the list has another name in
        // each.
        Signals::Instance()->EmitUpdateTicketDetailList(reply.list_data);
    }),
    For<P_MTT_Ticket_View_Lists_Change_INFO>().Does([](const P_MTT_Ticket_View_Lists_Change_INFO& push) {
        // The row for a used ticket raises this signal too, but passes no list, so listeners have
        // to cope with a call that brings no new contents.
        Signals::Instance()->EmitUpdateTicketDetailList(push.datas);
    }),
    NoEffect<P_MTT_Ticket_View_Lists_End_RES>(),
    For<P_MTT_Ticket_Detail_RES>(),
    For<P_MTT_Ticket_Use_RES>().IgnoresErrors().Does(
        [] { Signals::Instance()->EmitUpdateTicketDetailList(); }),
};

}  // namespace
}  // namespace tournament
