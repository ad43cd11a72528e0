/*
 * Opens, refreshes and closes the popup around an information pane. ShowPopup hands the pane the
 * list entry found among the popup's parameters, a receiver refreshes the popup if one is open,
 * and closing brings the list popups back into view. The pane can end the popup itself through its
 * CalledOff event.
 */
#include "tournament/info/popup/mtt_info_popup.h"

#include "table/commands/open_ends.h"
#include "tournament/parts/open_screens.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace tournament {
namespace {

const ui::PopupClass<MTT_InfoPopup> info_popup_row(ui::PopupType::MTT_InfoPopup);

const studio::Receiver update_info_popup(table::UpdateTournamentInfoPopup, [](bool askAgain) {
    const auto popup = ui::PopupManager::Instance()->Find<MTT_InfoPopup>();
    if (!popup) return;
    if (askAgain) popup->Page_Info()->REQ_DetailInfo();
    popup->UpdateInfo();
});

void BringBackLists() {
    for (const ui::PopupKind* kind : {&ui::PopupType::MTT_ListPopup, &ui::PopupType::MultiTablePopup})
        if (const auto list = ui::PopupManager::Instance()->GetInstantiatePopup(*kind))
            list->GetObject().SetActive(true);
    UpdateShownListPage();
    UpdateUsableTickets();
}

}  // namespace

void MTT_InfoPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _pane->CalledOff.Add(this, &MTT_InfoPopup::ClosePopup);
}

bool MTT_InfoPopup::ShowPopup() {
    const auto* entry = GetParam().GetObject<ui::TournamentListInfo>("MTT_ListInfo");
    const auto* panel = GetParam().GetObject<E_PANEL_TYPE>("panel");
    InstantiatePopup::ShowPopup();
    // A popup opened without an entry still shows, unfilled; MTT_InfoSeperatePopup gets its
    // content from Set instead.
    if (entry) _pane->Show(*entry, panel ? *panel : E_PANEL_TYPE::Info);
    return true;
}

void MTT_InfoPopup::ClosePopup() {
    // Tested before the base class closes the popup, so that closing it twice leaves the lists
    // alone.
    if (!IsClose()) BringBackLists();
    InstantiatePopup::ClosePopup();
}

void MTT_InfoPopup::ForceClose() {
    // Closed before ClosePopup runs, because BringBackLists would otherwise set this list active
    // again.
    if (const auto list = ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::MTT_ListPopup))
        list->ClosePopupImmediate();
    ClosePopup();
}

}  // namespace tournament
