/*
 * Runs the page's two lists of tournaments, of which it starts only the one shown. A change of
 * panel carries the running state over: the old list stops, the other comes into view, and that
 * one starts only if the old one ran. Each panel gives the shared scrolling base the packets of
 * its own kind, and the sit and go panel its own row as well. Both panels listen from their
 * creation on, and the base drops a push that comes while its list is stopped.
 */
#include "lobby/older/shell/lobby_tournament_controller.h"

#include "lobby/tournament_rows/row_parts.h"
#include "lobby/tournament_rows/sng_list_item.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "ui/openers/games.h"

namespace lobby {

// The push comes as one signal in the lobby, and as another in the game room.
void LobbyMTTPanel::OnCreated() {
    TournamentScroll::OnCreated();
    for (const app::ESignal signal : {app::ESignal::UpdateMttList, app::ESignal::UpdateMttData})
        app::SignalManager::Instance()->AddListener(signal, this, &LobbyMTTPanel::slot_OnUpdateList);
}

void LobbyMTTPanel::End() { SendEnd(packets::P_MTT_Lists_End_REQ()); }
// Either signal ends here, and the packet's type decides what is taken out of the bag.
void LobbyMTTPanel::slot_OnUpdateList(const studio::QNVariant& bag) {
    Take<packets::P_MTT_Lists_Change_INFO>(bag);
}

void LobbySNGPanel::OnCreated() {
    TournamentScroll::OnCreated();
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateSngList, this,
                                                &LobbySNGPanel::slot_OnUpdateList);
}

void LobbySNGPanel::End() { SendEnd(packets::P_SNG_List_End_REQ()); }
void LobbySNGPanel::slot_OnUpdateList(const studio::QNVariant& bag) {
    Take<packets::P_SNG_List_Change_INFO>(bag);
}

// Takes the place of the base's row, with another layout and item. A null entry gets a row without
// an id that shows its placeholder.
engine::Ref<engine::Object> LobbySNGPanel::MakeRow(engine::ListView& list,
                                                   const packets::_s_list_info* entry) {
    const engine::Ref<engine::Object> row = entry ? list.NewRow("gridItem_SNGListItem", entry->tournament_id)
                                                  : list.NewRow("gridItem_SNGListItem");
    const auto item = row->Get<gridItem_SNGListItem>();
    entry ? item->SetItemInfo(*entry) : item->ShowPlaceholder();
    return row;
}

// --- The page

TournamentScroll& LobbyTournamentController::Panel() const {
    if (_panelType == 0) return *_mttPanel;
    return *_sngPanel;
}

void LobbyTournamentController::ShowPanel(int type) {
    // Must be read before the stop, which clears the flag.
    const bool live = Panel().IsUpdateList();
    // Panel() still means the old panel here. After the next line it would mean the new one, and
    // the old list would go on running.
    StopUpdateList();
    _panelType = type;
    // The order in the braces follows _panelType, so 0 shows the first and hides the second.
    ShowOnly({&_mttPanel->GetObject(), &_sngPanel->GetObject()}, type);
    ShowOnly(_goTabEffect, type);
    if (live) StartUpdateList();
}

void LobbyTournamentController::StartUpdateList() {
    // Both panels empty their rows on a start, so a second start of a running list would throw
    // away what it shows.
    if (!Panel().IsUpdateList()) Panel().StartUpdateList();
}

void LobbyTournamentController::StopUpdateList() { Panel().StopUpdateList(); }

void LobbyTournamentController::OnClickMTT() {
    // A tap on the tab already shown must not restart its list.
    if (_panelType != 0) ShowPanel(0);
}

void LobbyTournamentController::OnClickSNG() {
    if (_panelType != 1) ShowPanel(1);
}

void LobbyTournamentController::OnClickTicketBox() { ui::ShowTournamentTicketBoxPopup(); }
void LobbyTournamentController::OnClickFilter() { ui::ShowTournamentFilterPopup(); }
void LobbyTournamentController::OnClickSchedule() { ui::ShowTournamentSchedulePopup(); }
void LobbyTournamentController::OnClickRecord() { ui::ShowTournamentRecordPopup(); }

}  // namespace lobby
