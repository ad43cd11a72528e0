#include "missions/board/mission_list_popup.h"

#include "app/game_ui_manager.h"
#include "ui/openers/rewards.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_class.h"

namespace missions {
namespace {

// Its content is its layout's.
class MissionHelpPopup : public ui::InstantiatePopup {
    EXPOSE(MissionHelpPopup)
};

const ui::PopupClass<MissionListPopup> mission_list_row(ui::PopupType::MissionListPopup);
const ui::PopupClass<MissionHelpPopup> mission_help_row(ui::PopupType::MissionHelpPopup);
// The show operation opens it under the kind of another popup.
const ui::PopupClass<MissionHelpPopup> mission_help_opened_row(
    ui::PopupType::PLOHeloPopup, "Mission/popup_instantiate_layer_MissionHelp_Popup");

}  // namespace

bool MissionListPopup::ShowPopup() {
    InstantiatePopup::ShowPopup();
    _page->Open(MissionPage::E_MISSION_TAP_TYPE(GetParam().GetInt("type")));
    return true;
}

// The home page closes this one, unless it comes too soon after the last choice.
void MissionListPopup::OnClickBack() { app::GameUIManager::Instance()->GotoMainLobby(); }

}  // namespace missions
