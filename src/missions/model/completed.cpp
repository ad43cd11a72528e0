/*
 * Reacts to completed missions by queueing a notice or reloading what is on show, and asks for the
 * lobby's marks in both cases.
 */
#include "missions/model/completed.h"

#include "app/process_role.h"
#include "missions/model/beginners_road.h"
#include "missions/model/mission_board.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/session/send.h"
#include "ui/openers/rewards.h"
#include "ui/popup/notice_line.h"

namespace missions {

void NoteCompleted(packets::int32 mission_complete) {
    if (mission_complete != 1) return;
    ui::NoticeLine::Instance()->Tell(ui::PopupType::MissionAchievePopup,
                                     [] { ui::ShowMissionAcheivePopup(false); });
    session::SendQuietly(packets::P_Get_Lobby_Info_REQ{});
}

void RefreshMissions() {
    if (app::ProcessRole::IsChild()) return;
    session::SendQuietly(packets::P_Get_Lobby_Info_REQ{});
    // Load does nothing while the board is closed, and the road is likewise asked for only while
    // it is open.
    MissionBoard::Instance()->Load();
    if (MissionBoard::Instance()->IsOpen()) BeginnersRoad::Ask();
}

}  // namespace missions
