/*
 * Passes updates, refreshes and a host's notices to whichever list or tournament popup is open.
 * Each popup is looked up anew through OpenPopup, and nothing happens if it isn't there, so
 * callers need no check. In the lobby process, updating the shown page and refreshing the list go
 * to the PC table list instead.
 */
#include "tournament/parts/open_screens.h"

#include "app/process_role.h"
#include "app/text/term.h"
#include "lobby/lists/hosts/multi_table_popup.h"
#include "lobby/lists/rings/exp_item_table_list.h"
#include "tournament/details/tournament/tournament_information_popup.h"
#include "tournament/info/popup/mtt_info_popup.h"
#include "tournament/lists/pages/mtt_list_popup.h"
#include "ui/popup/popup_manager.h"

namespace tournament {
namespace {

template <class Popup>
engine::Ref<Popup> OpenPopup() {
    return ui::PopupManager::Instance()->Find<Popup>();
}

}  // namespace

void UpdateShownListPage() {
    if (app::ProcessRole::IsLobby()) return lobby::UpdatePcTableList();
    // The multi-table popup goes first: if it is open, the tournament list isn't updated even when
    // it is open as well.
    if (const auto games = OpenPopup<lobby::MultiTablePopup>()) return games->UpdateCurrentPage();
    if (const auto list = OpenPopup<MTT_ListPopup>()) list->UpdateCurrentPage();
}

void UpdateTournamentList() {
    if (const auto list = OpenPopup<MTT_ListPopup>()) list->UpdateList();
}

void RefreshTournamentList() {
    if (app::ProcessRole::IsLobby()) return lobby::UpdatePcTableList();
    if (const auto list = OpenPopup<MTT_ListPopup>()) list->RefreshList();
}

void ShowHostNotice(const char* term) {
    if (const auto popup = OpenPopup<Tournament_InformationPopup>()) popup->SetNotice(app::FillTerm(term));
}

void HideHostNotice() {
    if (const auto popup = OpenPopup<Tournament_InformationPopup>()) popup->HideNotice();
}

void UpdateInfoPopup() {
    if (const auto popup = OpenPopup<MTT_InfoPopup>()) popup->UpdateInfo();
}

}  // namespace tournament
