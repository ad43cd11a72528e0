// Notices of rankings, missions and tournaments. The sequencer gives them their turn; their features show
// them.
#include "table/sequencer/open_ends.h"
#include "table/sequencer/stage.h"

namespace table {

using namespace packets;

void NHPLOFXController::CorP_GENERAL_Rank_Change_NOTI(const Stage& stage,
                                                      const P_GENERAL_Rank_Change_NOTI& info) {
    PlayRankChange(stage.gcKey, stage.Share(info), Take(mP_TGM_Reward_NOTI).packet);
}

#define HAND_ON(PACKET, HOOK)                                                     \
    void NHPLOFXController::Cor##PACKET(const Stage& stage, const PACKET& info) { \
        HOOK(stage.gcKey, stage.Share(info));                                     \
    }
HAND_ON(P_Mission_Clear_INFO, PlayMissionClear)
HAND_ON(P_Mission_Shark_Complete_NTF, PlaySharkRoadStep)
HAND_ON(P_TGM_BreakTime_NOTI, PlayBreakTime)
HAND_ON(P_TGM_Enter_Final_Table_INFO, PlayFinalTable)
HAND_ON(P_TGM_Notice_NOTI, PlayTournamentNotice)
HAND_ON(P_TGM_Rebuy_CMD, PlayRebuyOffer)
HAND_ON(P_TGM_PNG_AorF_CMD, PlaySpinAndGoOffer)
HAND_ON(P_TGM_PNG_Spin_INFO, PlaySpinAndGoWheel)

}  // namespace table
