/*
 * Opens the ticket box on made-up tickets by emitting the signal that the box listens to, so its
 * look can be checked without a server.
 */
#include "app/signal_manager.h"
#include "app/text/server_time.h"
#include "commands/host/client_host.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace tournament {
namespace {

const ui::PopupSample ticket_box_sample("TournamentTicketBoxPopup", [] {
    const auto in = [](int hours) {
        return engine::DateText(app::GetCurrentUTCTime() + std::chrono::hours(hours), "yyyy-MM-dd HH:mm:ss");
    };
    commands::ClientHost::Instance();  // the box asks a server, which isn't there
    ui::ShowTournamentTicketBoxPopup();
    ui::PopupManager::Instance()->HideLoadingUI();
    // Comes after the popup is opened, because the box adds its listener for this signal when it
    // is shown and removes it when hidden.
    app::SignalManager::Instance()->EmitUpdateTicket(
        packets::List<packets::P_Ticket_List_V2>{{1, "Sunday Deep Stack", 2, in(130), 0, "SD-4107-2281"},
                                                 {2, "Daily Turbo 1,100", 5, "", 0, "DT-1100-0093"},
                                                 {3, "Night Owl Bounty", 1, in(6), 0, "NO-0550-7714"}});
});

}  // namespace
}  // namespace tournament
