/*
 * Gives a SitAndGoAtTablePane the game it is to show, for a popup over a table and for a window of
 * its own. The first takes the game from its parameters and the models, and passes the table's key
 * so that the pane can show that table's level. The second is filled by a message, which a
 * receiver hands to the popup if there is one.
 */
#include "tournament/at_table/sit_and_go_info_popups.h"

#include "pc/link/messages/popup_windows.h"
#include "table/model/table_info_manager.h"
#include "table/screen/popup_kinds.h"
#include "tournament/model/pc_hooks.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace tournament {
namespace {

const ui::PopupClass<SitAndGoInfoInGamePopup> sit_and_go_in_game_row(ui::PopupType::SitAndGoInfoInGame);
const ui::PopupClass<SitAndGoInfoSeperatePopup> sit_and_go_window_row(ui::PopupType::SitAndGoInfoSeperate);

const studio::Receiver fill_sit_and_go_window(
    SetSitAndGoInfoPopup, [](const pc::P_Popup_SNG_Info_INFO_PC& message) {
        // A message that finds no such popup is dropped, not kept for a later one.
        if (const auto popup = ui::PopupManager::Instance()->Find<SitAndGoInfoSeperatePopup>())
            popup->Set(message);
    });

}  // namespace

bool SitAndGoInfoInGamePopup::ShowPopup() {
    // All three lookups come before the base class shows anything, so a missing type, tournament
    // or table refuses the popup with nothing begun.
    const auto* type = GetParam().GetObject<packets::tour::_e_tour_type>("Type");
    const TournamentInfo* running = TournamentManager::Instance()->GetTournamentInfo(GetTournamentIndex());
    if (!type || !running || !table::TableInfoManager::Instance()->GetTableInfoByGCKey(GetGCKey()))
        return false;
    TablePopup::ShowPopup();
    _pane->Show({.tournament = GetTournamentIndex(),
                 .table = GetTableNumber(),
                 .type = *type,
                 .of_club = running->clubNumber != 0},
                GetGCKey());
    return true;
}

// The table keeps a closed popup for the next time, which may be about another game.
void SitAndGoInfoInGamePopup::Remove() {
    _pane->Close();
    TablePopup::Remove();
}

void SitAndGoInfoSeperatePopup::Set(const pc::P_Popup_SNG_Info_INFO_PC& message) {
    const pc::P_Popup_SNG_Info_REQ_PC& told = message._packet;
    // There is no table key in the message, so the pane falls back on the model's level.
    _pane->Show({.tournament = told._tournamentIndex,
                 .table = told._tableNumber,
                 .type = told._tourType,
                 .of_club = told._clubNumber != 0},
                std::nullopt);
}

}  // namespace tournament
