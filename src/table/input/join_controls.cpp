/*
 * Keeps two toggles opposite to each other and tells the server which one the player clicked.
 * Clicks go through SetOnWaitForBB with sending on; Show uses the same path with sending off, so
 * drawing the state never reports it back.
 */
#include "table/input/join_controls.h"

#include "app/sound/sound_manager.h"
#include "net/session/send.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/seat_info.h"

namespace table {

void JoinControls::Show(bool isShow, bool isOnWaitForBB) {
    const SeatPtr seat = MySeat();
    // While the seat's flag is up, hiding does nothing. SetControls hides these controls at each
    // call, and would otherwise take them away from a player who still has to choose.
    if (!isShow && seat && seat->mIsShowWaitForBBButton) return;
    InputPart::Show(isShow);
    if (!isShow) return;
    SetOnWaitForBB(isOnWaitForBB, false);
    Panel().ShowComebackButton(false);
}

void JoinControls::SetOnWaitForBB(bool isOn, bool sendPacket) {
    _toggleWaitForBB->SetSilent(isOn);
    _toggleDirectJoin->SetSilent(!isOn);
    if (!sendPacket || !MySeat()) return;
    packets::P_Change_User_Option_REQ request;
    request._changeTy = NHPLOInputController::ChangeType_t::WaitForBB;
    request._flag = isOn;
    session::SendTo(Panel().GetGCKey(), request);
}

void JoinControls::OnClickWaitForBBButton() {
    app::SoundManager::Instance()->PlaySound(0);
    SetOnWaitForBB(true, true);
}

void JoinControls::OnClickDirectJoinButton() {
    app::SoundManager::Instance()->PlaySound(0);
    SetOnWaitForBB(false, true);
}

}  // namespace table
