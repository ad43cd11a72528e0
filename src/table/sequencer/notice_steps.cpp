// Notices that other features show. The sequencer gives them their turn.
#include "net/packets/game/pick_and_go.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_popup_controller.h"
#include "table/sequencer/open_ends.h"
#include "table/sequencer/stage.h"

namespace table {

using namespace packets;

#define HAND_ON(PACKET, HOOK)                                                     \
    void NHPLOFXController::Cor##PACKET(const Stage& stage, const PACKET& info) { \
        HOOK(stage.gcKey, stage.Share(info));                                     \
    }
HAND_ON(P_Mission_Clear_INFO, PlayMissionClear)
HAND_ON(P_Mission_Shark_Complete_NTF, PlaySharkRoadStep)

// The popup plays the pick by itself, and tells the server when it is over.
void NHPLOFXController::CorP_TGM_PNG_Spin_INFO(const Stage& stage, const P_TGM_PNG_Spin_INFO& info) {
    stage.table->mSngMultiple = info.multiple;
    PlaySpinAndGoWheel(stage.gcKey, stage.Share(info));
}

void NHPLOFXController::CorP_TGM_PNG_AorF_CMD(const Stage& stage, const P_TGM_PNG_AorF_CMD& info) {
    if (!stage.popups) return;
    stage.popups->ShowSpinAndGoAutoFlipAllInPopup(stage.gcKey, info.tour_no, info.table_no,
                                                  stage.table->mSngMultiple);
    stage.popups->ClosePopup(ui::PopupType::PickAndGoMatching);
}

}  // namespace table
