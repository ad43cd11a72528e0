// The clock of a turn, time chips, and the hand's number.
#include "net/packets/game/jackpots.h"
#include "table/sequencer/stage.h"

namespace table {

using engine::Ref;
using namespace packets;

void NHPLOFXController::CorP_Time_INFO(const Stage& stage, const P_Time_INFO& info) {
    const P_Time_Data& timer = info._rTD;
    // A turn for a number outside the ring is dropped before the gauges are stopped, so a clock
    // that is running goes on. Past this point the old clocks end, even if nobody sits in the
    // seat.
    if (timer._e_timeTy == _e_time::turnWaitTime && !stage.IsSeat(timer._byte_seatIdx)) return;
    stage.view->StopAllTimeGauge();
    const SeatPtr seat = stage.Seat(timer._byte_seatIdx);
    if (!seat) return;

    stage.SetTimer(*seat, timer);

    const Ref<PlayerSeat> seat_view = stage.SeatView(timer._byte_seatIdx);
    if (!seat_view) return;
    if (timer._e_timeTy == _e_time::turnWaitTime) {
        seat_view->_playerStatusPanel->DisplayActionText({}, true, 0, 0);
        // Needs the flag of the seat's last action to know which icon to hide, so it has to come
        // before the flag is cleared below.
        stage.ring->HideBlindIcon(seat->mSelectFlag);
    }
    seat->mSelectFlag = {};
    // A seat that sits out keeps the timer set above, but neither uses time chips nor shows a
    // gauge.
    if (!seat->IsSitout()) {
        stage.ContinueTimeChips(timer);
        seat_view->_timeGauge->UpdateUI(seat);
    }
    seat_view->Refresh(0);
}

void NHPLOFXController::CorP_Time_Chip_INFO(const Stage& stage, const P_Time_Chip_INFO& info) {
    stage.table->mTimeChipInfo.Init(info.time_chip_type, info.max_count, info.cur_count,
                                    info.remain_time_count);
    if (stage.view) stage.view->OnUpdateTimeChipInfoCallback();
}

void NHPLOFXController::CorP_Time_Chip_Charge_INFO(const Stage& stage, const P_Time_Chip_Charge_INFO& info) {
    // A charge changes the counts only; the type and the maximum stay as CorP_Time_Chip_INFO has
    // set them.
    stage.table->mTimeChipInfo.SetCount(info.ingame_time_chip_count, info.remain_time_count);
}

void NHPLOFXController::CorP_Time_Chip_Use_INFO(const Stage& stage, const P_Time_Chip_Use_INFO& info) {
    const Ref<PlayerSeat> seat_view = stage.SeatView(info.seatIdx);
    if (!seat_view) return;
    stage.view->ShowTimeChipIcon(seat_view->_playerPortraitFX->GetObject().WorldPosition());
    const int32 granted = info.total_use_remain_time_count;
    stage.table->SetTimeChipGaugeInfo(info.seatIdx, granted, granted, false, false);
}

void NHPLOFXController::CorP_Stage_Number_INFO(const Stage& stage, const P_Stage_Number_INFO& info) {
    using enum P_Stage_Number_INFO::StageNo_t;
    TableInfo& table = *stage.table;
    table.mHandNumber = info._long_stageNo;
    if (info._byte_stageNoTy == StageNo_HandStart) stage.view->StartHand();
    if (info._byte_stageNoTy == StageNo_HandEnd) {
        // A break announced during the hand was only noted by CorP_TGM_BreakTime_NOTI. It is shown
        // now, but with the start noted then, so the time the hand took is already off the break.
        if (table.mTourIsBreakTime) {
            stage.view->UpdateUIInfo(stage.table);
            stage.view->ShowTournamentBreakTimeUI(true, stage.gcKey, table.mTourBreakStartTime,
                                                  table.mTourBreakTimeSeconds);
        }
        stage.view->ResetSeatActionDisplay(false);
    }
    stage.view->UpdateUIHandNumber(info._long_stageNo);
}

}  // namespace table
