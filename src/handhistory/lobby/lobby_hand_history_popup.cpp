#include "handhistory/lobby/lobby_hand_history_popup.h"

#include "app/game_ui_manager.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_class.h"

namespace handhistory {

static const ui::PopupClass<LobbyHandHistoryPopup> lobby_hand_history_popup_row(
    ui::PopupType::LobbyHandHistory);

bool LobbyHandHistoryPopup::ShowPopup() {
    InstantiatePopup::ShowPopup();
    _browser->Open();
    return true;
}

void LobbyHandHistoryPopup::ClosePopup() {
    // Going to the lobby closes the popups above it, this one too.
    if (IsClose()) return;
    InstantiatePopup::ClosePopup();
    app::GameUIManager::Instance()->GotoMainLobby();
}

}  // namespace handhistory
