/*
 * Tells a TournamentAtTablePane which tournament to show, for popups over a table and for a window
 * of its own. Over a table, the number comes from the parameters and the rest from the table
 * model; the window gets everything in one message through a receiver. MTT_InfoPopup_InGame also
 * listens to the pane and writes a start time into the table once it is known.
 */
#include "tournament/at_table/tournament_info_popups.h"

#include "pc/link/messages/popup_windows.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/screen/popup_kinds.h"
#include "tournament/model/currencies.h"
#include "tournament/model/pc_hooks.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/games.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace tournament {
namespace {

const ui::PopupClass<TournamentInfoInGamePopup> tournament_in_game_row(ui::PopupType::TournamentInfoInGame);
const ui::PopupClass<MTT_InfoPopup_InGame> mtt_in_game_row(ui::PopupType::MTT_InfoPopup_InGame);
const ui::PopupClass<TournamentInfoSeperatePopup> tournament_window_row(
    ui::PopupType::TournamentInfoSeperate);

const studio::Receiver fill_tournament_window(
    SetTournamentInfoPopup, [](const pc::P_Popup_Tournament_Info_INFO_PC& message) {
        // Without an open window of this kind the message has no effect.
        if (const auto popup = ui::PopupManager::Instance()->Find<TournamentInfoSeperatePopup>())
            popup->Set(message);
    });

}  // namespace

bool TournamentInfoInGamePopup::ShowPopup() {
    const auto tables = table::TableInfoManager::Instance();
    const table::TablePtr table = tables->GetTableInfoByGCKey(GetGCKey());
    // Checked before the base class shows the popup, so a refusal leaves nothing half open.
    if (!table || !TournamentManager::Instance()->GetTournamentInfo(GetTournamentIndex())) return false;
    TablePopup::ShowPopup();
    // The table on view is his own if he sits there, or else the model is asked where he sits. No
    // club is given, so the pane looks it up.
    _pane->Show(
        {.tournament = GetTournamentIndex(),
         .game = table->mSiNumber,
         .bounty = table->mTourIsBountyTounament,
         .shown_table = int32(table->mNumber),
         .own_table = table->IsMyPlayerInTable() ? int32(table->mNumber) : tables->GetMySeatTableNumbur()});
    return true;
}

// The table keeps a closed popup for the next time, which may be about another tournament.
void TournamentInfoInGamePopup::Remove() {
    _pane->Close();
    TablePopup::Remove();
}

void MTT_InfoPopup_InGame::OnCreated() {
    TournamentInfoInGamePopup::OnCreated();
    _pane->StartKnown.Add(this, [this](engine::UtcTime start) {
        // Looked up when the time arrives and not when the listener is added, because the popup is
        // used again with other keys and the table may be gone by then.
        if (const table::TablePtr table =
                table::TableInfoManager::Instance()->GetTableInfoByGCKey(GetGCKey()))
            table->mTourStartTime = start;
    });
}

void TournamentInfoSeperatePopup::Set(const pc::P_Popup_Tournament_Info_INFO_PC& message) {
    const pc::P_Popup_Tournament_Info_REQ_PC& told = message._packet;
    _pane->Show({.tournament = told._tournamentIndex,
                 .club = told._clubNumber,
                 .game = CurrencyOf(told._is2ndCurrencyTour).holdem,
                 .shown_table = told._tableNumber,
                 .own_table = told._mySeatTableNumber});
}

}  // namespace tournament
