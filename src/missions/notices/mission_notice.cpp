/*
 * Shows short notices about missions and leads from them to the mission pages. The base class
 * handles the showing, the timed closing and the press; a derived notice only fills in its texts
 * through Write. A press closes the notice and hands a tab, chosen by the popup's type, to
 * GoToMissions, which finds the way that suits the running process and lobby.
 */
#include "missions/notices/mission_notice.h"

#include "app/game_ui_manager.h"
#include "app/process_role.h"
#include "app/text/term.h"
#include "lobby/home/lobby_base.h"
#include "missions/model/completed.h"
#include "net/packets/lobby/system/missions.h"
#include "ui/openers/rewards.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_host.h"

namespace missions {

using Tab = ui::enums::MissionListPopup::E_MISSION_TAP_TYPE;

void GoToMissions(Tab tab) {
    using lobby::LobbyBase;
    // A child process has to be sorted out first: it passes the wish on to the lobby, and the
    // checks below are for the process that has the lobby itself.
    if (app::ProcessRole::IsChild()) return AskLobbyForMissions();
    if (ui::Host().Scene() == ui::SceneType::GameRoom) return;
    const auto any_lobby = app::GameUIManager::Instance()->GetLobby();
    if (!any_lobby) return;
    const auto phone = app::GameUIManager::Instance()->GetLobby<LobbyBase>();
    // A lobby that isn't a LobbyBase is told by the name of a method, and of the tab it only
    // learns whether it is SHARKROAD. On a LobbyBase, a mission list that is already open stays on
    // the tab it has.
    if (!phone)
        any_lobby->Perform(tab == Tab::SHARKROAD ? "ShowSharkRoad" : "OnClick_Mission");
    else if (!LobbyBase::IsOpen(ui::PopupType::MissionListPopup))
        phone->SelectButton(lobby::BottomMenuType::Mission, int(tab));
}

bool MissionNotice::ShowPopup() {
    constexpr double kSeconds = 2.5;
    Write();
    // Shown again while it is still up, the notice drops the old call and gets its full 2.5
    // seconds; otherwise the first call would close it early.
    CancelCall(end_);
    end_ = After(kSeconds, [this] { ClosePopup(); });
    return InstantiatePopup::ShowPopup();
}

void MissionNotice::OnClick() {
    ClosePopup();
    // A notice of any type but these two leads to SHARKROAD, so a new kind about plain missions
    // has to be added here.
    GoToMissions(GetPopupType() == ui::PopupType::MissionAchievePopup ||
                         GetPopupType() == ui::PopupType::MissionAchievePopup_PC
                     ? Tab::DAY
                     : Tab::SHARKROAD);
}

namespace {

class MissionAchievePopup : public MissionNotice {
    EXPOSE(MissionAchievePopup)
};

class SharkRoadMissionAchievePopup : public MissionNotice {
    void Write() override {
        const auto* difficulty = GetParam().GetObject<packets::SharkRoadDifficulty>("difi");
        // Without the "difi" parameter the step counts as hard: the main text is the hard one and
        // the second line is hidden.
        const bool normal = difficulty && *difficulty == packets::SharkRoadDifficulty::kNormal;
        const int step = GetParam().GetInt("day");
        _textMain->Set(app::FillTerm(normal ? "sharkroad_mission_easy_ingame_notice_text"
                                            : "sharkroad_mission_hard_ingame_notice_text",
                                     step));
        _textSub->Set(app::FillTerm("sharkroad_ingame_hard_open_text", step));
        _textSub->Show(normal);
    }
    EXPOSE(SharkRoadMissionAchievePopup)
};

class SharkRoadMissionDayStartPopup : public MissionNotice {
    void Write() override {
        _textMain->Set(app::FillTerm("sharkroad_login_mission_open_notice", GetParam().GetInt("day")));
    }
    EXPOSE(SharkRoadMissionDayStartPopup)
};

const ui::PopupClass<MissionAchievePopup> mission_achieve_row(ui::PopupType::MissionAchievePopup);
const ui::PopupClass<MissionAchievePopup> mission_achieve_pc_row(ui::PopupType::MissionAchievePopup_PC);
const ui::PopupClass<SharkRoadMissionAchievePopup> road_achieve_row(
    ui::PopupType::SharkRoadMissionAchievePopup);
const ui::PopupClass<SharkRoadMissionDayStartPopup> road_day_row(
    ui::PopupType::SharkRoadMissionDayStartPopup);

}  // namespace
}  // namespace missions
