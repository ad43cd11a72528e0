// What the packets of the beginners' road do.
#include "app/sound/sound_manager.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "missions/model/beginners_road.h"
#include "missions/model/mission_board.h"
#include "net/packets/lobby/system/lobby.h"
#include "ui/openers/rewards.h"
#include "ui/popup/notice_line.h"

namespace missions {
namespace {

using namespace packets;
using commands::For;
using enum _e_lcs_err_t;

void DropRoad() { BeginnersRoad::Instance()->Take(nullptr); }

bool IsRoadInSight() { return BeginnersRoad::Instance()->IsOn() && MissionBoard::Instance()->IsOpen(); }

// Mostly the lobby asks. Who has the road in sight reads why it goes, and then may try again.
void OnRefused(const P_Mission_Shark_List_RES& reply) {
    const bool looks = IsRoadInSight();
    DropRoad();
    if (looks)
        app::ShowError(reply.error_code_, "P_Mission_Shark_List_RES", {}, [](int) { BeginnersRoad::Ask(); });
}

// Another account of the same person is on the road. Who looks at it hears so once.
void TellOfOtherRoad() {
    const bool looks = IsRoadInSight();
    DropRoad();
    if (looks)
        commands::Tell(app::Say("sharkroad_error_ci_duplication"), BeginnersRoad::AcknowledgeEnd,
                       app::Say("sharkroad_start_notice_popup_title"));
}

void TakeRoad(std::shared_ptr<const P_Mission_Shark_List_RES> reply) {
    const bool new_step = reply->start_date_ > 0 && reply->is_new_step_;
    const int step = reply->current_step_;
    BeginnersRoad::Instance()->Take(std::move(reply));
    if (!new_step) return;
    ui::NoticeLine::Instance()->Tell(ui::PopupType::SharkRoadMissionDayStartPopup,
                                     [step] { ui::ShowSharkRoadMissionDayStartPopup(step, false); });
}

void CelebrateReward() {
    app::SoundManager::Instance()->PlaySound(42);
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("inbox_gift_reception"), 0.5,
                                                 app::Toast::Icon::Check);
    session::Send(P_Get_Lobby_Info_REQ{});
}

const commands::Rows road_commands{
    For<P_Mission_Shark_List_RES>()
        .SilentErrors()
        .On(shark_road_already_activated_on_other_01, TellOfOtherRoad)
        .On(shark_road_already_activated_on_other_02, DropRoad)
        .OnError(OnRefused)
        .Does(TakeRoad),
    For<P_Mission_Shark_Reward_RES>().Does(CelebrateReward),
};

}  // namespace
}  // namespace missions
