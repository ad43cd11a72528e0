// What the layers below ask of the two models, and the packets that only fill them.
#include "app/signal_manager.h"
#include "app/spin_and_go_hooks.h"
#include "commands/command_row.h"
#include "commands/lobby/login_hooks.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/system/login.h"
#include "net/packets/lobby/system/state.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

using namespace packets;
using commands::For;

// Lets the session layer ask about registrations without knowing the tournament models. The
// constructor announces the object under session::Registrations by its own address, which is why
// the one instance below lives as long as the program.
class SessionsRegistrations final : public session::RegistrationHost {
public:
    SessionsRegistrations() { session::Registrations.Set(this); }

    bool IsRegistered(int32 tournament) override {
        return TournamentManager::Instance()->IsRegistTournament(tournament);
    }
    // Both models have to forget together, or one would go on showing registrations that the other
    // has dropped.
    void ForgetRegistrations() override {
        TournamentManager::Instance()->ClearRegistList();
        SpinAndGoManager::Instance()->OnLinkLost();
    }
};

SessionsRegistrations sessions_registrations;
const studio::Receiver registrations_port(session::Registrations);

// Gold and poker chips have separate filter limits in the login reply. SpinAndGoManager hears of
// the login last, when both filters are in place.
const studio::Receiver take_filter(commands::SetTournamentFilter, [](const P_CONN_Login_RES& reply) {
    TournamentManager::Instance()->SetFilterValue(reply.low_value, reply.high_value);
    TournamentManager::Instance()->SetFilterValue_PokerChip(reply.low_value_pokerchip,
                                                            reply.high_value_pokerchip);
    SpinAndGoManager::Instance()->OnSignedIn();
});
const studio::Receiver note_game(app::AddSpinAndGoRegistList, [](int32 tournament) {
    SpinAndGoManager::Instance()->AddRegistList(tournament);
});
const studio::Receiver to_come(app::SpinAndGosToCome,
                               [] { return SpinAndGoManager::Instance()->GamesToCome(); });
const studio::Receiver buy_in(session::BuyIntoPickAndGo, [](int32 option) {
    SpinAndGoManager::Instance()->SendBuyin(option, 1, false, false);
});

// The model takes the list before the PC windows are sent their tournaments, so that they get the
// new state. Without PC windows of the lobby the pointer is null and only the model changes.
void TakeLiveEvents(const P_Live_Event_RES& reply) {
    TournamentManager::Instance()->SetLiveEventList(reply.list);
    if (commands::PcWindows* windows = commands::PcWindows::OfLobby()) windows->SendTournaments();
}

// Passes the tickets on by signal and not by a call on the model, so the manager and any other
// listener get the same list. The manager must exist before the signal goes out, or the first list
// would pass it by.
void TakeTickets(const P_TicketBox_RES_V2& reply) {
    TournamentManager::Instance();  // it listens from its first use on
    app::SignalManager::Instance()->EmitUpdateTicket(reply.ticket_list);
}

// Ties each packet to the model call that takes it in. P_CONN_TourList_INFO sets the list of
// registrations, while P_CONN_Tour_Update_INFO adds to it. Errors of the last two rows show no
// message of their own; for tickets, TicketsRefused is raised instead, so that whoever waits for
// them can stop waiting.
const commands::Rows model_rows{
    For<P_CONN_TourList_INFO>().Does(
        [](const P_CONN_TourList_INFO& info) { TournamentManager::Instance()->SetRegistList(info.lists); }),
    For<P_CONN_Tour_Update_INFO>().Does(
        [](const P_CONN_Tour_Update_INFO& info) { TournamentManager::Instance()->AddRegistList(info.data); }),
    For<P_Tour_TagIcon_INFO>().Does(
        [](const P_Tour_TagIcon_INFO& info) { TournamentManager::Instance()->Update_TagIcons(info.datas); }),
    For<P_Tour_TagIdName_INFO>().Does([](const P_Tour_TagIdName_INFO& info) {
        TournamentManager::Instance()->Update_TagLists(info.datas);
    }),
    For<P_Live_Event_RES>().SilentErrors().Does(TakeLiveEvents),
    For<P_TicketBox_RES_V2>()
        .SilentErrors()  // a page that shows tickets says so itself
        .OnError([] { TournamentManager::Instance()->TicketsRefused.Raise(); })
        .Does(TakeTickets),
};

}  // namespace
}  // namespace tournament
