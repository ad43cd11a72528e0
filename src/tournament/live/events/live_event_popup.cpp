/*
 * Hosts a LeagueBrowser in a registered popup, starting it over each time the popup is shown and
 * passing its opened history on to a popup of its own.
 */
#include "tournament/live/events/live_event_popup.h"

#include "app/game_ui_manager.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"

namespace tournament {

static const ui::PopupClass<LiveEventPopup> live_event_popup_row(ui::PopupType::LiveEventPopup);

void LiveEventPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _browser->HistoryOpened.Add(this, [](const packets::KRV_EVENTHISTORY_LIST_RES& reply,
                                         const std::string& title) {
        // The reply is only lent for the call, so the history popup gets a shared copy.
        ui::ShowLiveEventListHistoryPopup(std::make_shared<packets::KRV_EVENTHISTORY_LIST_RES>(reply), title);
    });
}

bool LiveEventPopup::ShowPopup() {
    _browser->Open();
    return InstantiatePopup::ShowPopup();
}

void LiveEventPopup::OnClickBack() {
    ClosePopup();
    app::GameUIManager::Instance()->GotoMainLobby();
}

}  // namespace tournament
