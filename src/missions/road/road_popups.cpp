// The questions of the beginners' road.
#include "missions/model/beginners_road.h"
#include "missions/notices/mission_notice.h"
#include "ui/openers/rewards.h"
#include "ui/popup/popup_class.h"

namespace missions {
namespace {

// Asks before the road begins. Begin is called from the confirm button alone, so closing this
// popup in another way starts nothing.
class SharkRoadMissionStartPopup : public ui::InstantiatePopup {
    void OnClickConfirm() {
        BeginnersRoad::Begin();
        ClosePopup();
    }
    EXPOSE(SharkRoadMissionStartPopup, OnClickConfirm)
};

// Greets a new player in the lobby.
class SharkRoadNew_UserPopup : public ui::InstantiatePopup {
    void OnClickConfirm() {
        // Closes first, so that the greeting does not stay open over the missions it leads to.
        ClosePopup();
        GoToMissions(ui::enums::MissionListPopup::E_MISSION_TAP_TYPE::SHARKROAD);
    }
    EXPOSE(SharkRoadNew_UserPopup, OnClickConfirm)
};

const ui::PopupClass<SharkRoadMissionStartPopup> road_start_row(ui::PopupType::SharkRoadMissionStartPopup);
const ui::PopupClass<SharkRoadNew_UserPopup> road_welcome_row(ui::PopupType::SharkRoadNew_UserPopup);

}  // namespace
}  // namespace missions
