/*
 * Asks the player to confirm a change of the streaming mode and carries it out. Both popups end in
 * SwitchBroadcast, which sets the mode, logs it and then opens or closes the lobby's live popup to
 * match. LiveOnPopup can go either way, by the value that ShowPopup reads, while
 * StreamingHandClosePopup just switches off.
 */
#include "pc/lobby/streaming/live_on_popup.h"

#include "app/streaming_mode.h"
#include "engine/store/preferences.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/streaming/broadcast_log.h"
#include "pc/lobby/streaming/lobby_live_popup.h"
#include "pc/window/frame/question_keys.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace pc {
namespace {

const ui::PopupClass<LiveOnPopup> box(ui::PopupType::LiveOn);
const ui::PopupClass<StreamingHandClosePopup> end_box(ui::PopupType::StreamingHandClose);

void SwitchBroadcast(bool on) {
    app::StreamingMode::Instance()->SetStreamingMode(on);
    LogBroadcast(BroadcastSwitch::Mode, on);
    // Switching on while the live popup is already open leaves that one as it is, with its rows.
    if (!on)
        ui::PopupManager::Instance()->ClosePopup(ui::PopupType::LobbyLive);
    else if (!LobbyLivePopup::Find())
        ui::ShowLobbyLivePopup();
}

}  // namespace

bool LiveOnPopup::ShowPopup() {
    _on = GetParam().GetInt("on") == 0;
    _goLiveOn->SetActive(_on);
    _goLiveOff->SetActive(!_on);
    const auto lobby = PCLobbyNetworkManager::Instance();
    _textOffContents->SetTerm(lobby && lobby->GetOpenedTableCount() > 0 ? "krv_live_end_main" : "krv_tvmods");
    return InstantiatePopup::ShowPopup();
}

void LiveOnPopup::OnLateFrame() {
    const auto popups = ui::PopupManager::Instance()->GetPopupController();
    // Keys count for the topmost popup alone, so one press can't answer two questions.
    if (popups && popups->GetLastInstantiatePopup() == this && !IsClose()) AnswerByKeys(*this);
}

void LiveOnPopup::OnClickCheck() {
    _check = !_check;
    _goCheck->SetActive(_check);
}

void LiveOnPopup::OnClickOK() {
    // A second press while the popup closes must not switch and log again.
    if (IsClose()) return;
    SwitchBroadcast(_on);
    // The tick is stored on OK, so ticking the box and leaving another way changes no preference.
    if (_check) engine::StoredPreferences().SetInteger(kDontAsk, 1);
    ClosePopup();
}

void StreamingHandClosePopup::OnClickConfirm() {
    if (IsClose()) return;
    SwitchBroadcast(false);
    ClosePopup();
}

}  // namespace pc
