// What a table tells of missions. Its sequencer gives it its turn.
#include "commands/command_row.h"
#include "missions/model/completed.h"
#include "net/packets/game/players.h"
#include "net/packets/lobby/system/missions.h"
#include "table/screen/table_lookups.h"
#include "table/sequencer/nhplo_fx_controller.h"
#include "table/sequencer/open_ends.h"
#include "table/sequencer/ranking_notice.h"
#include "ui/openers/rewards.h"
#include "ui/popup/notice_line.h"

namespace missions {
namespace {

using namespace packets;
using commands::For;
namespace tables = table::TableCommonFuction;

// Only hands the mission to the table's sequencer; the popup comes later, when PlayMissionClear
// reaches the receiver below. A table without a sequencer is reported and the mission isn't shown.
void QueueMission(std::shared_ptr<const P_Mission_Clear_INFO> mission, int64 gcKey) {
    const auto sequencer = tables::GetFXController(gcKey);
    if (!sequencer) return tables::ReportMissing("Cmd_P_Mission_Clear_INFO", "FxController");
    sequencer->Push_P_Mission_Clear_INFO(std::move(mission), gcKey);
}

void QueueRoadStep(std::shared_ptr<const P_Mission_Shark_Complete_NTF> step) {
    // Copied before the step is moved into the sequencer, since the key is still needed in that
    // same call.
    const int64 gcKey = step->gc_key_;
    if (gcKey < 1) {  // not at a table
        RefreshMissions();
        // The callback holds a share of the message, so the step is still there when the line gets
        // to it, however late that is.
        return ui::NoticeLine::Instance()->Tell(ui::PopupType::SharkRoadMissionAchievePopup, [step] {
            ui::ShowSharkRoadMissionAchievePopup(step->step_, step->mission_difficulty_, false);
        });
    }
    const auto sequencer = tables::GetFXController(gcKey);
    if (!sequencer) return tables::ReportMissing("Cmd_P_Mission_Shark_Complete_NTF", "FxController");
    sequencer->Push_P_Mission_Shark_Complete_NTF(std::move(step), gcKey);
}

// The first message has a handler of its own for the lobby. The second has one for both places,
// which is why QueueRoadStep looks at the key itself.
const commands::Rows rows{
    For<P_Mission_Clear_INFO>().IgnoresErrors().InLobby(RefreshMissions).Does(QueueMission),
    For<P_Mission_Shark_Complete_NTF>().Does(QueueRoadStep),
};

// The message itself isn't needed here, as the popup takes no details of the mission.
const studio::Receiver mission_step(table::PlayMissionClear, [](int64 gcKey, auto) {
    RefreshMissions();
    table::TellInFront(gcKey, ui::PopupType::MissionAchievePopup, [] { ui::ShowMissionAcheivePopup(true); });
});

// The counterpart of the branch without a table above: the same popup, but with true as its last
// argument and told in front of the table.
const studio::Receiver road_step(table::PlaySharkRoadStep, [](int64 gcKey, auto step) {
    RefreshMissions();
    table::TellInFront(gcKey, ui::PopupType::SharkRoadMissionAchievePopup, [step] {
        ui::ShowSharkRoadMissionAchievePopup(step->step_, step->mission_difficulty_, true);
    });
});

}  // namespace
}  // namespace missions
